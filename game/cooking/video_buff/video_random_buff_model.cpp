/*
 * Loads the table of buffs, draws one that suits a level, and applies or reports its effect.
 * ActivedBuffBeside stores the drawn row and at once changes the level's patience or time. The
 * other effects are asked for through AddCustomer, AddComboReward and AddFoodReward, which give a
 * neutral value unless PreCheck finds their kind active. The last part decides whether to offer
 * endless lives.
 */
#include "game/cooking/video_buff/video_random_buff_model.h"

#include "engine/base/json.h"
#include "engine/base/random.h"
#include "engine/base/record.h"
#include "engine/ui/image.h"
#include "game/ads/ad_logic_manager.h"
#include "game/assets/resources_manager.h"
#include "game/config/config_const.h"
#include "game/config/config_document.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/video_buff/ad_unlimited_life_controller.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"
#include "game/progress/energy_model.h"

namespace cooking {

RECORD(VideoRandomBuffConfig)

void VideoRandomBuffConfigManager::InitConfigs() {
    // Parsed into a local list, so the rows in use are replaced only after a successful read.
    List<VideoRandomBuffConfig> rows;
    Text table = LoadConfigText("Configs/Cooking/CommonConfig/videorandombuff");
    if (table.IsEmpty() || !ReadJson(table, rows, {.anyCase = true, .member = ConfigConst::C_VideoRandomBuffTableName}))
        return DebugUtil::LogError("Load videorandombuff config error!");
    VideoRandomBuffConfigs = rows;
}

// --- the draw --------------------------------------------------------------------------------------------------------

static const VideoRandomBuffConfig* GetRandomBuffConfig(const List<VideoRandomBuffConfig>& rows) {
    int total = 0;
    for (const VideoRandomBuffConfig& row : rows) total += row.RandomWeight;
    // An empty table or one without weights has nothing to draw from.
    if (total < 1) return nullptr;
    int left = SharedRandom().IntUpTo(1, total);
    // Takes weights off the drawn number until it is used up. With weights 5, 3 and 2 and a draw
    // of 7, 2 is left after the first row and -1 after the second, so the second wins. The weights
    // add up to total, so a row is found for any draw within it. A row of weight 0 is never drawn
    // here.
    return &*std::ranges::find_if(rows, [&](const auto& row) { return (left -= row.RandomWeight) <= 0; });
}

// All three conditions must hold. A level with a TimeOut of 90 counts as 1, so a row with
// LimitType "0" is refused and one with "0,1" passes.
bool IsConfigSuported(const LevelCollection& level, const VideoRandomBuffConfig& row) {
    return StringUtils::ParseToIntList(row.LevelPassType).Contains(int(level.CopyConfig.LevelPassType)) &&
           StringUtils::ParseToIntList(row.LimitType).Contains(level.CopyConfig.TimeOut > 0 ? 1 : 0) &&
           !level.BoostIds.Contains(BoostTypeEnum(row.LimitItem));
}

// As many draws as there are rows; after that the first row that suits.
static std::optional<VideoRandomBuffConfig> ChooseVideoBuff(const LevelCollection& level, ActivityBuffType ofEvent) {
    const List<VideoRandomBuffConfig>& rows = VideoRandomBuffConfigManager::Instance().VideoRandomBuffConfigs;
    // When no event buff is to be avoided, ofEvent is None, and this test then refuses only rows
    // whose own type is None.
    auto suits = [&](const auto& row) {
        return ActivityBuffType(row.BuffType) != ofEvent && IsConfigSuported(level, row);
    };
    // Drawing again, rather than filtering first, takes the weights from the whole table, so
    // unsuitable rows use up attempts.
    for (int attempt = 0; attempt < rows.size(); ++attempt)
        if (const VideoRandomBuffConfig* drawn = GetRandomBuffConfig(rows); drawn && suits(*drawn)) return *drawn;
    // The fallback goes by table order and ignores weights, so even a row of weight 0 can be
    // chosen here.
    auto first = std::ranges::find_if(rows, suits);
    return first == rows.end() ? std::nullopt : std::optional(*first);
}

// Replaces the previous buff even when nothing suits, so an old one can't carry over. The row must
// be stored before the two Add calls, which check it. They change the level's config in place, so
// a second call on the same level builds on the first.
void VideoRandomBuffModel::ActivedBuffBeside(LevelCollection& level, ActivityBuffType ofEvent) {
    ActivedBuffConfig = ChooseVideoBuff(level, ofEvent);
    if (!ActivedBuffConfig) return;
    DebugUtil::Log("The video's buff is {0}, {1}", ActivedBuffConfig->Id, NameOf(ActivedBuffType()));
    AddPatience(level);
    AddTime(level);
}

// --- its effects -----------------------------------------------------------------------------------------------------

ActivityBuffType RandomBuffModel::ActivedBuffType() const {
    return ActivedBuffConfig ? ActivityBuffType(ActivedBuffConfig->BuffType) : ActivityBuffType::None;
}

// Each effect passes through here, so a single buff never acts as two kinds. Asking for None gives
// false.
bool RandomBuffModel::PreCheck(const LevelCollection& level, ActivityBuffType type) const {
    return IsActivedAnyBuff(level) && ActivedBuffType() == type;
}

void RandomBuffModel::AddPatience(LevelCollection& level) const {
    if (!PreCheck(level, ActivityBuffType::AddPatience)) return;
    int& patience = level.CopyConfig.OverlappedDefaultPatience;
    // A factor, rounded up: 1.5 on a patience of 25 gives 37.5 and so 38.
    patience = int(std::ceil(ActivedBuffConfig->BuffValue * float(patience)));
}

void RandomBuffModel::AddTime(LevelCollection& level) const {
    if (!PreCheck(level, ActivityBuffType::AddTime)) return;
    // An amount to add, not a factor: 15 on 90 gives 105. A TimeOut of 0 stands for no clock, so
    // LimitType has to keep such rows off those levels.
    level.CopyConfig.TimeOut = int(std::ceil(ActivedBuffConfig->BuffValue + float(level.CopyConfig.TimeOut)));
}

int RandomBuffModel::AddCustomer(const LevelCollection& level) const {
    // Rounded up, so 1.5 brings two customers; without this buff it is 0.
    return PreCheck(level, ActivityBuffType::AddCustomer) ? int(std::ceil(ActivedBuffConfig->BuffValue)) : 0;
}

float RandomBuffModel::AddComboReward(const LevelCollection& level) const {
    // Without this buff the result is 1, not 0, as with the food reward below.
    return PreCheck(level, ActivityBuffType::AddComboReward) ? ActivedBuffConfig->BuffValue : 1;
}

float RandomBuffModel::AddFoodReward(const LevelCollection& level) const {
    return PreCheck(level, ActivityBuffType::AddFoodReward) ? ActivedBuffConfig->BuffValue : 1;
}

void RandomBuffModel::SetBuffIcon(Ref<Image> image, const LevelCollection&) {
    // Without a row, an icon name or a sprite, the image keeps what it had.
    if (!image || !ActivedBuffConfig || ActivedBuffConfig->BuffIcon.IsEmpty()) return;
    Ref<Sprite> icon = ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", ActivedBuffConfig->BuffIcon);
    if (icon) image->sprite = icon;
}

void RandomBuffModel::SetBuffDescription(Ref<LocalizeTextMeshUi> text, const LevelCollection&) {
    if (text && ActivedBuffConfig) text->SetTerm(ActivedBuffConfig->BuffDesc);
}

// --- endless lives ---------------------------------------------------------------------------------------------------

int VideoRandomBuffModel::Ad_unlimited_lives_duration() {
    return GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::ad_unlimited_lives_duration);
}

bool VideoRandomBuffModel::TryOpenUnlimitedLife() {
    const EnergyModel& lives = EnergyModel::Instance();
    int trigger =
        GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::ad_unlimited_lives_trigger);
    // The trigger itself is already enough lives: with a trigger of 2, a player with 1 gets the
    // offer and a player with 2 doesn't.
    if (lives.IsEnergyUnlimited() || lives.EnergyNumber() >= trigger) return false;
    // Asked last, so the ads are queried only for a player who would get the offer.
    if (!AdLogicManager::CanShowVideo(VideoPosition::UnlimitEnergy, true)) return false;
    AdUnlimitedLifeController::Open();
    return true;
}

}  // namespace cooking
