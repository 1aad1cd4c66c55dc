/*
 * Runs the repeating week of bonuses from three saved numbers: the last day seen, the count of
 * days and the last day claimed. Every question about a day's state goes through
 * CheckConsecutiveLoginDays, so asking also counts today. CheckIsHaveCanClaim publishes the
 * answer, AnnounceIfDue holds it back when the bonus may not show, and ClaimBonus grants and
 * publishes again.
 */
#include "game/home/daily/daily_bonus_model.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/core/debug_util.h"
#include "game/core/events/home_events.h"
#include "game/framework/red_point_center.h"
#include "game/framework/rewards.h"
#include "game/home/daily/beginner_sign_in_model.h"
#include "game/home/daily/daily_reports.h"
#include "game/home/daily/local_day.h"
#include "game/home/daily/ui_daily_bouns_controller.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/res_util.h"

namespace home {

namespace {

StorageDailyBonus& DailyBonusRecord() { return GetStorage<StorageGlobal>().DailyBonus; }

// The event and the red point are set together so that they can't disagree.
void PublishDailyBonus(bool isDue) {
    EventDispatcher::Instance().DispatchEvent(ShowDailyBonusEvent(isDue));
    RedPointCenter::Instance().Set(RedPointCenter::DailyBonusRedPointKey, isDue);
}

}  // namespace

const TableDailyBonus* DailyBonusModel::RowOf(int day) {
    const List<TableDailyBonus>& rows = GameConfigManager::Instance().DailyBonusConfigs;
    // Bounded by the week and by the table: with five rows, day 6 is null.
    return day >= 1 && day <= std::min(DailyDays, rows.size()) ? &rows[day - 1] : nullptr;
}

bool DailyBonusModel::IsOpen() const {
    return !BeginnerSignInModel::Instance().IsOpen() &&
           CommonUtils::IsLevelReached(GameConfigManager::Instance().GlobalConfig.DailyBonusUnlockLevel);
}

int DailyBonusModel::CheckConsecutiveLoginDays() {
    StorageDailyBonus& record = DailyBonusRecord();
    int today = LocalDay();
    // A second call on the same date adds nothing. The date is stored even when it is earlier than
    // the noted one, so counting goes on from the present clock.
    if (today > record.LastLoginDay) record.ConsecutiveLoginDays = record.ConsecutiveLoginDays + 1;
    record.LastLoginDay = today;
    return record.ConsecutiveLoginDays;
}

DailyBonusModel::BonusState DailyBonusModel::GetDailyBonusState(int day) {
    // Maps the count onto 1 to 7: a count of 7 gives 13 % 7 + 1 = 7, and 8 gives 14 % 7 + 1 = 1.
    int cycleDay = (CheckConsecutiveLoginDays() + DailyDays - 1) % DailyDays + 1;
    bool isTodayClaimed = DayOfPresent(DailyBonusRecord().LastClaimDailyBonusDay) >= LocalDay();
    if (day == cycleDay && !isTodayClaimed) return BonusState::CanClaim;
    // Once day 7 is claimed the next would be 8, so no day of the week answers NextDayCanClaim.
    return day == cycleDay + 1 && isTodayClaimed ? BonusState::NextDayCanClaim : BonusState::NotCanClaim;
}

bool DailyBonusModel::CheckIsHaveCanClaim() {
    bool isDue = false;
    for (int day = 1; day <= DailyDays && !isDue; ++day) isDue = GetDailyBonusState(day) == BonusState::CanClaim;
    PublishDailyBonus(isDue);
    return isDue;
}

bool DailyBonusModel::AnnounceIfDue() {
    BeginnerSignInModel& welcomeWeek = BeginnerSignInModel::Instance();
    bool isPastWelcomeWeek = !welcomeWeek.IsOpen() && DayOfPresent(welcomeWeek.Storage().ClaimLastDay) < LocalDay();
    // The order matters. During the welcome week the test ends before today is counted here; below
    // the unlock level today is counted and may be published as due, which the call below takes
    // back.
    if (isPastWelcomeWeek && CheckIsHaveCanClaim() && IsOpen()) return true;
    PublishDailyBonus(false);
    return false;
}

bool DailyBonusModel::CheckDailyBonus() {
    if (!AnnounceIfDue()) return false;
    UIDailyBounsController::Open();
    ReportDailyBonusOpened(true);
    return true;
}

bool DailyBonusModel::ClaimBonus(int day, bool disEvent, int ratio) {
    const TableDailyBonus* row = RowOf(day);
    if (!row || GetDailyBonusState(day) != BonusState::CanClaim) return false;
    // A multiplied reward is booked under Ads, a single one under DailyBonus.
    ItemChangeReason reason = ratio < 2 ? ItemChangeReason::DailyBonus : ItemChangeReason::Ads;
    if (ResUtil::IsQVBoost(ResourceId(row->rewardId)))
        StoreUIModel::Instance().AddBoost(row->rewardId, ratio * row->rewardCount, {reason, ToText(day)}, disEvent);
    else  // a bar counts when its icons have flown there, whatever the flag
        CommonUtils::AddReward(ResourceId(row->rewardId), ratio * row->rewardCount, {reason, ToText(day)}, false);
    DebugUtil::Log("Claim daily bonus {0}", row->rewardId);
    // Saved before the check below, which would otherwise still publish the day as due.
    DailyBonusRecord().LastClaimDailyBonusDay = LocalDay();
    CheckIsHaveCanClaim();
    if (disEvent) EventDispatcher::Instance().DispatchEvent(ClaimDailyBonusEvent(day));
    return true;
}

// The next question then counts today as day 1, which can be claimed at once.
void DailyBonusModel::ResetDailyBonus() {
    StorageDailyBonus& record = DailyBonusRecord();
    record.LastLoginDay = 0;
    record.ConsecutiveLoginDays = 0;
    record.LastClaimDailyBonusDay = 0;
}

}  // namespace home
