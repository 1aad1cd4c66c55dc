/*
 * Picks at most one buff for a level of the open season day and answers for its effects.
 * ActivedBuff has to run first: one roll chooses the type, a second the row of that type, and the
 * row is kept in ActivedBuffConfig. Extra patience and time are written into the level at once;
 * the other effects are asked for through the later methods, which check again that a day is open
 * and the level is on its map.
 */
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"

#include <cmath>

#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/strings.h"
#include "engine/ui/image.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/number_range.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/core/debug_util.h"
#include "game/events/season_day/season_day_model.h"
#include "game/progress/client_mgr.h"

namespace events::season_day {

constexpr int HighestRoll = 100;

static bool IsOfOpenDay(const LevelCollection& level) {
    return SeasonDayModel::Opened() && level.MapId == SeasonDayModel::BindMapId();
}

// --- choosing it -----------------------------------------------------------------------------------------------------

int SpringSummerDayActivityBuffModel::Rolled(Roll roll) const {
    // In debug mode two numbers such as 30-75 stand in for the two rolls, and a part that isn't a
    // number counts as 0. Without such a pair the roll is random.
    auto given = Split(Debug_InputProbability, "-");
    if (CanShowDebugUI() && given.size() == 2) return ParseInt(given[roll]).value_or(0);
    return SharedRandom().IntUpTo(1, HighestRoll);
}

ActivityBuffType SpringSummerDayActivityBuffModel::ChooseType(const LevelCollection& level) {
    const List<ActivityBuffTypeConfig>& rows = ActivityCommonConfigManager::Instance().ActivityBuffTypeConfigs;
    auto row = std::ranges::find_if(rows, [&](const ActivityBuffTypeConfig& candidate) {
        return candidate.LevelPassType == int(level.CopyConfig.LevelPassType) &&
               candidate.HasTimelimit == (level.CopyConfig.TimeOut > 0);
    });
    if (row == rows.end()) return ActivityBuffType::None;

    List<ActivityBuffType> types = row->ChooseBuffTypeList();
    // For the level that ClientMgr holds, the next type follows instead of a roll: of 3 types,
    // index 2 becomes 3 and wraps to 0. After a miss, -1 becomes 0, the first type.
    if (ClientMgr::Instance().ActivityLevelId == level.LevelId) {
        if (++lastBuffTypeIndex >= types.size()) lastBuffTypeIndex = 0;
    } else {
        List<Text> ranges = row->ChooseBuffTypeProbabilityList();
        int roll = Rolled(OfType);
        // The place of the range is the place of the type: with ranges 1 to 50 and 51 to 100, a
        // roll of 70 gives index 1. A roll outside them all gives -1, hence no buff.
        auto hit =
            std::ranges::find_if(ranges, [&](const Text& range) { return NumberRange::Parse(range).Contains(roll); });
        lastBuffTypeIndex = hit == ranges.end() ? -1 : int(hit - ranges.begin());
        DebugUtil::Log("春日活动 随机概率1 = {0}, buffTypeConfigId = {1}", roll, row->Id);
    }
    // Also covers a row with fewer types than ranges.
    return lastBuffTypeIndex >= 0 && lastBuffTypeIndex < types.size() ? types[lastBuffTypeIndex]
                                                                      : ActivityBuffType::None;
}

void SpringSummerDayActivityBuffModel::ActivedBuff(LevelCollection& level) {
    // Dropped first, so that an early return leaves no buff of the level before.
    ActivedBuffConfig.reset();
    ActivityBuffType type = IsOfOpenDay(level) ? ChooseType(level) : ActivityBuffType::None;
    if (type == ActivityBuffType::None) return;
    int roll = Rolled(OfRow);
    DebugUtil::Log("春日活动 随机概率2 = {0}", roll);
    const List<ActivityBuffConfig>& rows = ActivityCommonConfigManager::Instance().ActivityBuffConfigs;
    auto row = std::ranges::find_if(rows, [&](const ActivityBuffConfig& candidate) {
        return candidate.SpringDayBuffType() == type && NumberRange::Parse(candidate.BuffWeightInType).Contains(roll);
    });
    if (row == rows.end()) return;
    ActivedBuffConfig = *row;
    // Used up only when a row was found; a debug input that hit nothing stays for the next try.
    Debug_InputProbability = "";
    DebugUtil::Log("春日活动 激活的buffConfigId = {0}, buffId = {1}", row->Id, row->BuffType);

    CopyConfig& rules = level.CopyConfig;
    // Patience is multiplied, time is added, both rounded up: 1.2 on a patience of 21 gives 25.2,
    // so 26, and 15 on a time of 60 gives 75. rules refers to the level itself, so a second run on
    // the same level would build on the first.
    if (type == ActivityBuffType::AddPatience)
        rules.OverlappedDefaultPatience = int(std::ceil(row->BuffValue * float(rules.OverlappedDefaultPatience)));
    if (type == ActivityBuffType::AddTime) rules.TimeOut = int(std::ceil(row->BuffValue + float(rules.TimeOut)));
}

// --- what the level asks ---------------------------------------------------------------------------------------------

int SpringSummerDayActivityBuffModel::ActivityRestaurantId() const { return SeasonDayModel::BindMapId(); }

ActivityBuffType SpringSummerDayActivityBuffModel::ActivedBuffType() const {
    return ActivedBuffConfig ? ActivedBuffConfig->SpringDayBuffType() : ActivityBuffType::None;
}

bool SpringSummerDayActivityBuffModel::IsActivedAnyBuff(const LevelCollection& level) const {
    return ActivedBuffConfig && IsOfOpenDay(level);
}

bool SpringSummerDayActivityBuffModel::PreCheck(const LevelCollection& level, ActivityBuffType type) const {
    return ActivedBuffType() == type && IsActivedAnyBuff(level);
}

float SpringSummerDayActivityBuffModel::ValueOr(float otherwise, const LevelCollection& level,
                                                ActivityBuffType type) const {
    // Callers needn't check first: without an active buff of this type they get their own default
    // back.
    return PreCheck(level, type) ? ActivedBuffConfig->BuffValue : otherwise;
}

int SpringSummerDayActivityBuffModel::AddCustomer(const LevelCollection& level) const {
    return int(std::ceil(ValueOr(0, level, ActivityBuffType::AddCustomer)));
}

float SpringSummerDayActivityBuffModel::AddComboReward(const LevelCollection& level) const {
    return ValueOr(1, level, ActivityBuffType::AddComboReward);
}

float SpringSummerDayActivityBuffModel::AddFoodReward(const LevelCollection& level) const {
    return ValueOr(1, level, ActivityBuffType::AddFoodReward);
}

void SpringSummerDayActivityBuffModel::SetBuffIcon(Ref<Image> image, const LevelCollection& level) {
    // Whatever is missing, the image keeps the sprite that it had.
    if (!image || !IsActivedAnyBuff(level) || ActivedBuffConfig->BuffIcon.IsEmpty()) return;
    if (Ref<Sprite> icon =
            ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", ActivedBuffConfig->BuffIcon))
        image->sprite = icon;
}

void SpringSummerDayActivityBuffModel::SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection& level) {
    if (text && IsActivedAnyBuff(level)) text->SetTerm(ActivedBuffConfig->BuffDesc);
}

}  // namespace events::season_day
