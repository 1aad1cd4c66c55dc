/*
 * Tells which phase the pass is in, keeps its record, and opens its windows unasked when their
 * turn comes. The phase isn't stored but worked out at each call from the config's hours, the
 * server's times and the skip flags in the record. IsActivityOpened is the first gate, and the
 * phase, the times and the popups rest on it. The record is set up on first access, which is also
 * when the purses are emptied.
 */
#include "game/events/pass/battle_pass_activity_model.h"

#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/events/pass/windows/pass_offers.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::pass {

// The skins' event types must stay consecutive: skin 1 is FirstKind and skin 12 is FirstKind + 11.
constexpr int FirstKind = int(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS), SkinCount = 12;
constexpr int TicketOffers = 2;  // without and with coins

// Fractions count: 0.5 hours are 1,800,000 ms.
static int64_t MsOfHours(float hours) { return int64_t(hours * float(HourMs)); }

List<EActivityType> BattlePassActivityModel::Kinds() {
    List<EActivityType> kinds;
    for (int skin = 0; skin < SkinCount; ++skin) kinds.push_back(EActivityType(FirstKind + skin));
    return kinds;
}

// Without a row this is a shared empty one, so callers can read fields and keep the reference
// without a null check.
const BattlePassActivityConfig& BattlePassActivityModel::Config() {
    static const BattlePassActivityConfig none;
    const BattlePassActivityConfig* row = BattlePassConfigManager::Instance().GetBattlePassActivityConfig();
    return row ? *row : none;
}

bool BattlePassActivityModel::InitConfigs(TextView configJson) {
    BattlePassConfigManager& configs = BattlePassConfigManager::Instance();
    if (!configs.InitConfigs(configJson)) return false;
    // Checked after reading, because Levels() looks into the manager's tables. A config can be
    // well formed and still have no levels or a wrong number of tickets.
    if (!Levels().empty() && configs.BattlePassTicketConfigs.size() == TicketOffers) return true;
    DebugUtil::LogError("A pass needs levels, and {0} tickets", TicketOffers);
    return false;
}

// --- its phases ------------------------------------------------------------------------------------------------------

bool BattlePassActivityModel::IsActivityOpened() {
    const BattlePassActivityConfig* row = BattlePassConfigManager::Instance().GetBattlePassActivityConfig();
    // The row is checked before MeetsConditions gets it.
    return ActivityEntity::IsActivityOpened() && row && HasDecoRes() && MeetsConditions(row);
}

bool BattlePassActivityModel::IsActivityRealOpened() {
    BattlePassActivityState state = GetBattlePassActivityState();
    return state == BattlePassActivityState::Open || state == BattlePassActivityState::WillEnd;
}

// A closed pass is Ended before its record is touched, so asking for the phase doesn't create one.
// The announcement of the start goes before that of the end, and a skip flag in the record turns
// either phase into Open early.
BattlePassActivityState BattlePassActivityModel::GetBattlePassActivityState() {
    if (!IsActivityOpened()) return BattlePassActivityState::Ended;
    const StorageCookBattlePassActivity& record = GetStorageActivityData();
    if (!record.IsSkipWillOpenAnnouncement && GetActivityWillOpenLeftTime() > 0)
        return BattlePassActivityState::WillOpen;
    if (!record.IsSkipWillEndAnnouncement && GetActivityWllEndTime() > 0) return BattlePassActivityState::WillEnd;
    return BattlePassActivityState::Open;
}

// The announcement is counted from StartTime and so takes its hours from the pass's own run: with
// a PrewarmTime of 24, the first day is WillOpen unless the player skips it.
int64_t BattlePassActivityModel::GetActivityWillOpenLeftTime() {
    return IsActivityOpened() ? TimeUntil(StartTime + MsOfHours(Config().PrewarmTime)) : 0;
}

Text BattlePassActivityModel::GetActivityWillOpenLeftTimeString() {
    return CommonUtils::FormatLongToTimeStr(GetActivityWillOpenLeftTime(), false);
}

// With a WillEndTime of 48 and 30 hours left, this is 18 hours. With 60 hours left the difference
// is negative and becomes 0, which means that the end isn't announced yet.
int64_t BattlePassActivityModel::GetActivityWllEndTime() {
    return IsActivityOpened() ? std::max<int64_t>(MsOfHours(Config().WillEndTime) - GetActivityLeftTime(), 0) : 0;
}

// --- its record ------------------------------------------------------------------------------------------------------

StorageCookBattlePassActivity& BattlePassActivityModel::GetStorageActivityData() {
    StorageCookBattlePassActivity& record =
        RecordIn(GetStorage<StorageActivity>().ActivityBattlePass, [this](auto& made) { SetUpRecord(made); });
    // Without a current activity there is no end or skin to copy, and the record keeps its own.
    if (ActivityId.IsEmpty()) return record;
    record.EndTime = EndTime;  // the server may move it
    record.TypeNum = GetTypeNum();
    return record;
}

void BattlePassActivityModel::SetUpRecord(StorageCookBattlePassActivity& record) {
    record.ThemeId = ThemeId();
    // A first level that costs nothing is reached from the start. It is stored as Unlocked, not
    // WillUnlock, so it gets no animation and Refresh charges nothing for it. Its golden reward is
    // Locked, since a new record has no ticket.
    if (!Levels().empty() && Levels().front().UpgradeNeedEventCoin == 0) {
        Store(record, Levels().front(), true, TrackState::Unlocked);
        Store(record, Levels().front(), false, TrackState::Locked);
        record.Level = Levels().front().Id;
    }
    // The purses of all twelve skins are emptied, so coins left from an earlier pass don't count
    // in this one. Their resource ids must be consecutive, like the event types.
    for (int skin = 0; skin < SkinCount; ++skin)
        UserDataMoudule::SetRes(ResourceId(int(ResourceId::BattlePassEventCoin) + skin), 0);
}

void BattlePassActivityModel::Reset() {
    // The next call of GetStorageActivityData makes a fresh record and sets it up again.
    if (IsActivityOpened()) GetStorage<StorageActivity>().ActivityBattlePass.Remove(StorageKey());
}

// --- its skin --------------------------------------------------------------------------------------------------------

int BattlePassActivityModel::GetTypeNum() const {
    // Counted from 1: FirstKind + 7 is skin 8. A type outside the twelve counts as skin 1, so
    // names built from it always have a valid number.
    int skin = int(ActivityType) - FirstKind + 1;
    return skin >= 1 && skin <= SkinCount ? skin : 1;
}

Text BattlePassActivityModel::GetActivityTypeNum() const { return GetTypeNum() == 1 ? Text("") : ToText(GetTypeNum()); }

Text BattlePassActivityModel::AtlasOf(int typeNum) {
    return typeNum > 1 ? Format("BattlePass{0}Atlas", typeNum) : Text("BattlePassAtlas");
}

bool BattlePassActivityModel::IsFixedFirstCell() const { return GetTypeNum() == 8 || GetTypeNum() >= 11; }

// --- what it does by itself ------------------------------------------------------------------------------------------

std::optional<int> BattlePassActivityModel::MaxEnergy() {
    if (!IsActivityRealOpened() || !GetStorageActivityData().IsAddEnergy) return std::nullopt;
    return Config().MaxUserEnergy;
}

// Bundles are offered only while the end is announced, and until the record has as many of them as
// the config.
bool BattlePassActivityModel::CanShowBundle() {
    return GetBattlePassActivityState() == BattlePassActivityState::WillEnd &&
           GetStorageActivityData().BundleIds.size() <
               BattlePassConfigManager::Instance().BattlePassBundleConfigs.size();
}

bool BattlePassActivityModel::TryAutoOpenAnnouncement() {
    // OnceADay is asked last: while the pass is closed, the record's day is left alone and the
    // popup keeps its turn.
    if (!IsActivityOpened() || !OnceADay(GetStorageActivityData().AutoOpenAnnouncementDay)) return false;
    BattlePassNoticeController::Open();
    return true;
}

bool BattlePassActivityModel::TryAutoOpenBundle() {
    if (!CanShowBundle() || !OnceADay(GetStorageActivityData().AutoOpenBundleDay)) return false;
    BattlePassGiftBagController::Open();
    return true;
}

// Shown once for each level that the config lists, and not to owners of the ticket. With 5 and 10
// listed, a player at level 6 sees nothing. The level is noted before the window opens, so a
// second call at the same level answers false.
bool BattlePassActivityModel::TryShowLevelPopup() {
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    int level = record.Level;
    if (record.IsActivedTicket || !Config().Levels().Contains(level) || record.ShowLevels.Contains(level)) return false;
    record.ShowLevels.Add(level);
    BattlePassRewardShowController::Open();
    return true;
}

bool BattlePassActivityModel::TryAutoOpenMain() {
    if (!CheckIfCanAutoOpenMain()) return false;
    BattlePassMainController::Open();
    return true;
}

}  // namespace events::pass
