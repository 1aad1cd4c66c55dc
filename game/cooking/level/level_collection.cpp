/*
 * Builds the state of one play and resets it for another attempt. The constructor gathers shared
 * tables, then progress and upgrade levels, and stops before the boosts if the timeline, the
 * level's row or its restaurant is lacking. ActivityType decides, through IsMainKitchen and
 * UsesMapRows, whether rows and upgrades come from the restaurant and the player's save or from
 * the challenge that InLevelEvents finds. The constructor ends with the same two resets that a
 * retry uses.
 */
#include "game/cooking/level/level_collection.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/core/debug_util.h"
#include "game/live/activity_type.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/remote_map_ids.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"

namespace cooking {

using live::EActivityType;

constexpr int RowsOfAnUpgrade = UpgradeConfig::MaxLevel + 1;
constexpr int EndlessUnlockLevelId = 99999999, EndlessMaxLevelId = 9999999;

// --- building --------------------------------------------------------------------------------------------------------

LevelCollection::LevelCollection(int levelId, List<BoostTypeEnum> boostIds, bool extralMode, int activityLevelId,
                                 EActivityType activityType)
    : LevelId(levelId),
      MapId(CommonUtils::GetMapIdByLevelId(levelId)),
      MapConfigSet(MapConfigManager::Instance().MapConfigDict.Get(MapId)),
      ActivityType(activityType),
      ActivityLevelId(activityLevelId),
      isExtraMode(extralMode) {
    // The steps below dereference MapConfigSet unchecked, so an unknown restaurant has to stop
    // here, with isPlayable still false. The initializer of MapConfigSet reads MapId, which must
    // therefore stay declared above it in the class.
    if (!MapConfigSet) return;
    GatherSharedRows();
    GenerateManualConfig();
    const config::TimelineConfig* timeline = GetTimelineConfig();
    isPlayable = WorldMapConfig && timeline && GetLevelConfig(extralMode);
    if (!isPlayable) return;

    ResetLevelConfig(extralMode);
    TimelineConfig = *timeline;
    // With boostIds {A, A, B} the loop below adds A twice and B not at all. IsHaveFreeBoost asks
    // just for presence, so the repeat makes no difference to it.
    WinStreakBoosts = InLevelEvents::Instance().FreeBoosts();
    // One that comes twice was chosen by an event too when the player pressed Play. That may have ended since.
    for (BoostTypeEnum boost : boostIds)
        if (std::ranges::count(boostIds, boost) > 1) WinStreakBoosts.push_back(boost);
    ResetByGame(std::move(boostIds));
}

void LevelCollection::ResetLevelConfig(bool extralMode) {
    StartTimeoutAfterFirstCustomerShowOrder = PlayStartTimeoutAnimation = false;
    AddTime = 0;
    progress::ExtraModeManager::Instance().IsExtraModeRunning = extralMode && UsesMapRows();
    // An event's config may have been replaced since the level began.
    std::optional<config::CopyConfig> row = GetLevelConfig(extralMode);
    // Without a row the previous copy stays in use, though the clock flags and AddTime have been
    // cleared already.
    if (!row) return;
    CopyConfig = *row;
    if (extralMode) return;
    // Added to a fresh copy of the row, so retries don't pile up: with 20 in the table and a
    // change of 5, a second attempt gets 25 again, not 30.
    CopyConfig.OverlappedDefaultPatience += AdjustLevelManager::Instance().GetAdjustPatienceChangeValue(CopyConfig);
    DebugUtil::Log("Patience {0}, adjusted {1}", row->OverlappedDefaultPatience, CopyConfig.OverlappedDefaultPatience);
}

void LevelCollection::ResetByGame(List<BoostTypeEnum> boosts) {
    BoostIds = std::move(boosts);
    // The score sheet is built from this level, so BoostIds has to be in place first.
    LevelResult = cooking::LevelResult(*this);
    PrepareActivity();
}

static Ref<NoDieChallengeInLevel> ChallengeOf(const LevelCollection& level) {
    return InLevelEvents::Instance().ChallengeOf(level);
}

std::optional<CopyConfig> LevelCollection::GetLevelConfig(bool extralMode) const {
    if (extralMode && UsesMapRows()) return ExtraModeManager::Instance().GeneratedLevel(*MapConfigSet, LevelId);
    const config::CopyConfig* shipped = MapConfigSet->GetCopyConfig(LevelId);
    if (!shipped) return std::nullopt;
    std::optional row = *shipped;
    if (UsesMapRows()) return row;
    Ref challenge = ChallengeOf(*this);
    // The event writes into the copy, so the shipped row keeps its values. Without a challenge, or
    // when LayLevelOver refuses, the level counts as having no row.
    return challenge && challenge->LayLevelOver(*row, ActivityLevelId) ? row : std::nullopt;
}

const TimelineConfig* LevelCollection::GetTimelineConfig() const {
    if (isExtraMode) return FindRow(MapConfigSet->ExtralTimelineConfigs(), &config::TimelineConfig::LevelId, LevelId);
    if (UsesMapRows()) return MapConfigSet->GetTimeLineConfigByLvId(LevelId);
    Ref challenge = ChallengeOf(*this);
    return challenge ? challenge->TimelineOf(ActivityLevelId) : nullptr;
}

void LevelCollection::GatherSharedRows() {
    const GameConfigManager& game = GameConfigManager::Instance();
    CustomerTypeConfigs = game.CustomerTypeConfigs;
    ComboConfigs = game.ComboConfigs;
    BoostConfigs = game.BoostConfigs;

    const RoundConfig* round = CommonUtils::GetRoundIdAndConfigByLevelId(LevelId);
    // Without a round, world 0 is looked up. If that finds nothing, WorldMapConfig stays null and
    // the level is not playable.
    WorldId = round ? round->WorldId : 0;
    WorldConfig = WorldConfigManager::Instance().GetWorldConfig(WorldId);
    WorldMapConfig = WorldConfig ? WorldConfig->MapConfigMap.Get(MapId) : nullptr;
}

void LevelCollection::GenerateManualConfig() {
    // A type that fits neither branch leaves both limits at 0.
    if (IsMainKitchen() || ChallengeOf(*this)) {
        CurrentUnlockLevelId = CommonUtils::GetCurrentLevelId();
        MaxLevelId = progress::ClientMgr::Instance().MainMaxLevel();
    } else if (ActivityType == EActivityType::OPS_EVENT_TYPE_ENDLESS) {
        CurrentUnlockLevelId = EndlessUnlockLevelId;
        MaxLevelId = EndlessMaxLevelId;
    }

    const List<UpgradeConfig>& rows = MapConfigSet->UpgradeConfigs();
    // Each run of RowsOfAnUpgrade rows is taken as one upgrade, and its first row supplies the id,
    // foods and areas. An incomplete run at the end is skipped: with runs of 4 and 10 rows in all,
    // the loop reads rows 0 and 4 and stops at 8, since 12 exceeds 10.
    for (int first = 0; first + RowsOfAnUpgrade <= rows.size(); first += RowsOfAnUpgrade) {
        int level = GetUpgradeLevel(rows[first].Id);
        for (int foodId : rows[first].FoodIds) FoodLevels[foodId] = level;
        for (int areaId : rows[first].AreaIds) AreaLevels[areaId] = level;
    }
}

void LevelCollection::PrepareActivity() {
    // Emptied first, so that a retry doesn't inherit the costumes and open events of the attempt
    // before.
    IsCollectionActivity.clear();
    ShapeShiftingCustomers.clear();
    ActivityUtils::PrepareActivity(*this);
    LevelRushActived = InLevelEvents::Instance().LevelRush.IfOpen() && !CommonUtils::IsReunlockLevel(LevelId);
}

// --- questions -------------------------------------------------------------------------------------------------------

const ComboConfig* LevelCollection::GetComboConfig(int comboCount) const {
    if (const ComboConfig* row = FindRow(ComboConfigs, &ComboConfig::Id, comboCount)) return row;
    const ComboConfig* last = GetLastComboConfig();
    // If the last row has Id and ComboCount 5, a combo of 7 gets that row and a combo of 0 gets
    // null. A gap inside the table gives null too, since the fallback compares with the last row
    // alone.
    return last && comboCount > last->ComboCount ? last : nullptr;
}

const ComboConfig* LevelCollection::GetLastComboConfig() const {
    return ComboConfigs.empty() ? nullptr : &ComboConfigs.back();
}

const BoostConfig* LevelCollection::GetBoostConfig(BoostTypeEnum boost) const {
    return FindRow(BoostConfigs, &BoostConfig::Id, int(boost));
}

int LevelCollection::GetUpgradeLevel(int upgradeId) const {
    if (IsMainKitchen()) return progress::FCUpgradeManager::Instance().GetUpgradeItemLevel(MapId, upgradeId);
    Ref challenge = ChallengeOf(*this);
    return challenge ? challenge->UpgradeLevelOf(ActivityLevelId, upgradeId) : 0;
}

int LevelCollection::GetRemoteMapId() const { return CommonUtils::GetRemoteResMapId(MapId); }

ItemChangeReasonArgs LevelCollection::Reason() const { return Reason(ItemChangeReason::PlayLevel); }

ItemChangeReasonArgs LevelCollection::Reason(ItemChangeReason reason) const {
    // The id follows the owner of the level: level 1203 outside events gives "1203", while the
    // same level played as number 7 of an event gives "7".
    return {reason, ToText(ActivityType == EActivityType::NONE ? LevelId : ActivityLevelId)};
}

bool LevelCollection::IsActivityRestaurant() const { return progress::CookingDataUtils::IsActivityRestaurant(MapId); }

bool LevelCollection::IsUseActivityTimeline() const {
    return ActivityType == EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE ||
           ActivityType == EActivityType::OPS_EVENT_TYPE_ENDLESS;
}

bool LevelCollection::IsMainKitchen() const {
    return ActivityType == EActivityType::NONE || ActivityType == EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK ||
           ActivityType == EActivityType::OPS_EVENT_TYPE_SPRING_DAY ||
           ActivityType == EActivityType::OPS_EVENT_TYPE_SUMMER_DAY;
}

bool LevelCollection::UsesMapRows() const {
    // Magic hat takes the restaurant's rows without being the main kitchen, so its upgrade levels
    // still come from a challenge, or are 0 without one.
    return IsMainKitchen() || ActivityType == EActivityType::OPS_EVENT_TYPE_MAGIC_HAT;
}

bool LevelCollection::IsHaveFreeBoost(BoostTypeEnum boost) const { return WinStreakBoosts.Contains(boost); }

int LevelCollection::GetCurrentActivityCount(EActivityType type) const {
    return LevelResult.CurrentActivityCount.Get(NameOf(type));
}

}  // namespace cooking
