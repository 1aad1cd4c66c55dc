/*
 * Runs the streak of won levels that charges the hat, and draws the buff that a charged hat gives
 * a level. ActivedBuff begins it: OnGameStart moves the saved streak into onTinyGameStarWinCount
 * and saves 0, then a buff is drawn and applied. OnGameWin later saves the kept streak plus one,
 * while OnGameExit leaves it at 0; whichever comes first takes the kept value, and the other then
 * does nothing. In between, WinCount answers with the kept value, so the hat stays charged
 * throughout the level.
 */
#include "game/events/magic_hat/magic_hat_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/magic_hat/magic_hat_reports.h"
#include "game/events/shared/weighted_draw.h"
#include "game/home/daily/local_day.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::magic_hat {

static const MagicHatConfigManager& HatConfig() { return MagicHatConfigManager::Instance(); }

bool MagicHatActivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && !InLevelEvents::Instance().MysteryBox.IfOpen() &&
           MeetsConditions(FirstRowOf(HatConfig().ActivityConfigList));
}

Text MagicHatActivityModel::GetResFolder() const {
    return Format("Prefabs/UI/Activities/MagicHat{0}{1}", HasAdvanceHat() ? "" : "2", SubActivityType);
}

StorageCookMagicHatActivity& MagicHatActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityMagicHat);
}

void MagicHatActivityModel::InitUIModels() {
    int64_t today = CommonUtils::GetZeroTimeStamp();
    // The stored date only moves forward, so a clock set back doesn't report the entry again.
    if (today <= GetStorageActivityData().DayTimeStamp) return;
    GetStorageActivityData().DayTimeStamp = today;
    ReportEntryShown();
}

void MagicHatActivityModel::Reset() {
    GetStorage<StorageActivity>().ActivityMagicHat.Remove(StorageKey());
    // The kept streak must go too, or winning the level now running would bring the old one back.
    onTinyGameStarWinCount.reset();
    EventDispatcher::Instance().DispatchEvent(EventEnum::MAGIC_HAT_STATE_CHANGE);
}

void MagicHatActivityModel::GetRandomBuffForGM(int count) {
    // Drawing needs a level for IsConfigSuported to test the rows against; the buffs are logged,
    // not applied.
    LevelCollection level(RestaurantUtils::FindLevelNewest());
    for (int draw = 0; draw < count && IsActivityOpened(); ++draw)
        if (std::optional<MagicHatBuffConfig> buff = CalculateRandomBuffConfig(level))
            DebugUtil::Log("魔法帽 ： {0}", buff->Id);
}

// --- the streak ------------------------------------------------------------------------------------------------------

int MagicHatActivityModel::WinCount() {
    if (onTinyGameStarWinCount) return *onTinyGameStarWinCount;
    StorageCookMagicHatActivity& record = GetStorageActivityData();
    // An empty streak has to charge the hat anew, so both animations may play again. The 0 saved
    // during a level isn't seen here because of the return above, so a level that is won keeps the
    // flags.
    if (record.WinCount == 0) {
        record.IsConvertAnimation1Played = false;
        record.IsConvertAnimation2Played = false;
    }
    return record.WinCount;
}

void MagicHatActivityModel::UpdateWinCount(int count, bool isOverride) {
    if (!IsActivityOpened()) return;
    StorageCookMagicHatActivity& record = GetStorageActivityData();
    record.WinCount = isOverride ? count : record.WinCount + count;
    // Equality reports a limit on the win that reaches it. Around a level the saved streak goes 2,
    // 0, 3 and reports the normal hat; around the next it goes 3, 0, 4 and reports nothing.
    if (record.WinCount == AdvanceHatActiveLimit) ReportAdvancedHat();
    if (record.WinCount == NormalHatActiveLimit) ReportNormalHat();
    EventDispatcher::Instance().DispatchEvent(EventEnum::MAGIC_HAT_STATE_CHANGE);
}

void MagicHatActivityModel::OnGameStart() {
    // The streak must be read before the save is set to 0. If a level starts while a streak is
    // still kept, WinCount returns that one, so it isn't replaced by the saved 0.
    onTinyGameStarWinCount = WinCount();
    UpdateWinCount(0, true);
}

void MagicHatActivityModel::OnGameWin() {
    // Without a kept streak the win doesn't count. A kept 2 is saved as 3.
    if (std::optional<int> wins = std::exchange(onTinyGameStarWinCount, std::nullopt)) UpdateWinCount(*wins + 1, true);
}

void MagicHatActivityModel::OnGameExit() {
    // The save already holds 0, but the update also dispatches the state change, now that WinCount
    // no longer answers with the kept streak.
    if (std::exchange(onTinyGameStarWinCount, std::nullopt)) UpdateWinCount(0, true);
}

// --- the draw --------------------------------------------------------------------------------------------------------

const MagicHatRandomConfig& MagicHatActivityModel::Group() {
    const List<MagicHatRandomConfig>& groups = HatConfig().RandomConfigList;
    // The second group serves the advanced hat; with only one group configured, both hats draw
    // from it. InitConfigs refuses a table without groups, so a loaded one has index 0.
    return groups[IsAdvanceHatActived() && groups.size() > 1 ? 1 : 0];
}

// The draw gives a position, which fits BuffId because ids and weights run side by side. Without a
// result the first buff is taken.
int MagicHatActivityModel::GetRandomBuffId() { return Group().BuffId[DrawByWeight(Group().BuffWeight).value_or(0)]; }

// As many draws as there are buffs; after that the first of the group that suits, or else the first of all.
std::optional<MagicHatBuffConfig> MagicHatActivityModel::CalculateRandomBuffConfig(const LevelCollection& level) {
    const List<MagicHatBuffConfig>& rows = HatConfig().BuffConfigList;
    // The same id can be drawn more than once, so the tries may run out though a suitable buff
    // exists; the loops further down look for it in table order.
    for (int attempt = 0; attempt < rows.size(); ++attempt)
        if (auto* drawn = FirstRowOf(rows, &MagicHatBuffConfig::Id, GetRandomBuffId());
            drawn && IsConfigSuported(level, *drawn))
            return *drawn;
    DebugUtil::Log("魔法帽 ： no boost was drawn in so many tries");
    for (const MagicHatBuffConfig& row : rows)
        if (Group().BuffId.Contains(row.Id) && IsConfigSuported(level, row)) return row;
    DebugUtil::Log("魔法帽 ： the tables have no boost to draw");
    for (const MagicHatBuffConfig& row : rows)
        if (IsConfigSuported(level, row)) return row;
    return std::nullopt;
}

// --- in the level ----------------------------------------------------------------------------------------------------

int MagicHatActivityBuffModel::ActivityRestaurantId() const {
    const ActivityConfig* row = FirstRowOf(HatConfig().ActivityConfigList);
    return row ? row->BindMapId : 0;
}

void MagicHatActivityBuffModel::ActivedBuff(LevelCollection& level) {
    // Cleared before the returns below, so that the last level's buff can't carry over.
    ActivedBuffConfig.reset();
    if (!Hat().IsActivityOpened()) return;
    level.AddTime = 0;
    // Comes before the test of the charge, so an uncharged hat has its streak at stake too. The
    // test still sees the full streak, since WinCount now reads the kept one.
    Hat().OnGameStart();
    if (!Hat().IsHatActived()) return;
    ActivedBuffConfig = Hat().CalculateRandomBuffConfig(level);
    AddPatience(level);
    AddTime(level);
    if (PreCheck(level, ActivityBuffType::AddTime)) level.AddTime = int(ActivedBuffConfig->BuffValue);
}

}  // namespace events::magic_hat
