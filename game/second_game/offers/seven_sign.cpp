/*
 * Runs a sign-in calendar in weeks of seven days, counted from the day on which the window first
 * came. The save holds that time, the week last seen and the days claimed in it.
 * TryRefreshStorages drops the claims when the week changes, so it has to run before claims are
 * read. A double present is bought with its day written into the payment's tag, and GrantDouble
 * reads that tag back from either payment event, grants the items and leaves them in
 * `lastGranted`.
 */
#include "game/second_game/offers/seven_sign.h"

#include "engine/base/numbers.h"
#include "game/core/debug_util.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/cross_days_system.h"
#include "game/second_game/store/brenvik_iap.h"

namespace second_game {

bool SevenSignModel::IsUnlocked() {
    const Config<SevenSignBase>* table = BrenvikConfig::GameConfig().SevenSignBaseConfig();
    const SevenSignBase* first = table ? table->GetById(1) : nullptr;
    return first && CoreGameModel::IsAnyArriveLv(first->UnLockLevel);
}

void SevenSignModel::NotePopup() {
    StorageBrenvik& save = BrenvikEnv::Save();
    int64_t now = BrenvikEnv::GetCurrentTimestamp();
    // Set once only. Moving it at a later popup would restart the count of days.
    if (UnlockPop() <= 0) save.SevenSignUnlockPop = now;
    save.SevenSignDayPop = now;
    save.SevenSignLastPushTs = now;
}

int64_t SevenSignModel::GetDays() {
    if (UnlockPop() <= 0) return 0;
    // The saved time is in seconds, but this call takes milliseconds. Both ends are rounded to the
    // start of their day, so a window that came an hour before the day turned gives 1 an hour
    // after it.
    int64_t firstDay = BrenvikTime::GetDayStartTimestamp(UnlockPop() * SecondMs, true);
    return std::max<int64_t>(0, (BrenvikTime::GetServerDayStartTimestamp(true) - firstDay) / BrenvikTime::DaySeconds);
}

void SevenSignModel::TryRefreshStorages() {
    StorageBrenvik& save = BrenvikEnv::Save();
    // A first day in the future, as after the clock was set back, would hold GetDays at 0 until
    // the clock caught up. It is moved to now instead.
    if (int64_t now = BrenvikEnv::GetCurrentTimestamp(); UnlockPop() > now) save.SevenSignUnlockPop = now;
    int64_t week = GetDays() / DaysOfWeek;
    // Compares for equality and not for order, so a week number that falls clears the claims as
    // well. Day 6 is in week 0 and day 7 in week 1.
    if (save.SevenSignLastRefreshedPeriod == week) return;
    save.SevenSignLastRefreshedPeriod = week;
    save.ClearSevenSignClaimedDays();
}

const SevenSignBase* SevenSignModel::GetConfig(int dayIndex, bool ofFirstWeek) {
    List<const SevenSignBase*> days;
    if (const Config<SevenSignBase>* table = BrenvikConfig::GameConfig().SevenSignBaseConfig())
        days = table->FindAll([&](const SevenSignBase& row) { return (row.Type == 1) == ofFirstWeek; });
    else
        DebugUtil::LogError("[七日签到] sevensignbase 表读不到，签到界面会是空的");
    // A day is a place in this order and not an Id. With Ids 1 to 7, day 2 is the row with Id 3.
    std::ranges::sort(days, {}, &SevenSignBase::Id);
    if (dayIndex >= 0 && dayIndex < days.size()) return days[dayIndex];
    DebugUtil::LogError("[七日签到] 第 {0} 天的奖励配置不存在（表里只有 {1} 行）", dayIndex, days.size());
    return nullptr;
}

List<ItemAmount> SevenSignModel::GetRewards(const SevenSignBase* row, int multiple) {
    if (!row) return {};
    bool isTested = BrenvikAbSwitch::IsOpen_AB_ActivityUnlockAndOutput_1();
    // Ids and counts fall back separately, so a row that fills only one of its b columns pairs it
    // with the ordinary other one.
    List<ItemAmount> rewards = PairUp(isTested && !row->ItemIds_b.empty() ? row->ItemIds_b : row->ItemIds,
                                      isTested && !row->ItemCounts_b.empty() ? row->ItemCounts_b : row->ItemCounts);
    for (auto& [id, count] : rewards) count *= multiple;
    return rewards;
}

void SevenSignSystem::Initialize() {
    // A second call would register everything twice. Release turns the flag back, so the two can
    // alternate.
    if (std::exchange(initialized, true)) return;
    CrossDaysSystem::Instance().Register(this, &SevenSignSystem::OnCrossDay);
    Brenvik::EventDispatcher<GameEvent::OnPurchaseEvent>::AddListener({this, &SevenSignSystem::OnPurchase});
    Brenvik::EventDispatcher<GameEvent::OnUnfulfilledPaymentsEvent>::AddListener(
        {this, &SevenSignSystem::OnUnfulfilledPayments});
    // The week may have changed while nothing was registered to hear of it.
    SevenSignModel::TryRefreshStorages();
}

void SevenSignSystem::Release() {
    if (!std::exchange(initialized, false)) return;
    CrossDaysSystem::Instance().Remove(this, &SevenSignSystem::OnCrossDay);
    Brenvik::EventDispatcher<GameEvent::OnPurchaseEvent>::RemoveListener({this, &SevenSignSystem::OnPurchase});
    Brenvik::EventDispatcher<GameEvent::OnUnfulfilledPaymentsEvent>::RemoveListener(
        {this, &SevenSignSystem::OnUnfulfilledPayments});
}

// The tag keeps the day: "seven_sign_double:9".
void SevenSignSystem::BuyDouble(const Brenvik::Shop& row, Function<void(bool, const List<ItemAmount>&)> onFinish) {
    // Hands on `lastGranted`, so the purchase event must have gone through GrantDouble before this
    // answer comes.
    auto answer = [this, onFinish](bool success, const Text&) {
        onFinish(success, success ? lastGranted : List<ItemAmount>());
    };
    BrenvikIap::Purchase(&row, answer, IapPlacement::PlacementUnknown,
                         Format("{0}:{1}", DoubleSignUserData, SevenSignModel::GetDays()));
}

// No window waits to fly it to its counters.
void SevenSignSystem::OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event) {
    if (!GrantDouble(event.UserData)) return;
    for (auto [id, count] : lastGranted) BrenvikCurrency::NotifyCurrencyChanged(id);
}

// A day that was claimed meanwhile has had one of its two shares. Of an earlier week that is no longer known.
bool SevenSignSystem::GrantDouble(TextView tag) {
    constexpr int Week = SevenSignModel::DaysOfWeek;
    if (!tag.starts_with(DoubleSignUserData)) return false;
    // Must come before IsClaimed, or claims of a past week would cut the shares of this one.
    SevenSignModel::TryRefreshStorages();
    int today = int(SevenSignModel::GetDays());
    // A tag without a readable number counts as today. For "seven_sign_double:9" the index is 9 %
    // 7 = 2, in week 1. If today is day 10, a claimed index 2 gets one share and an unclaimed one
    // two; if today is day 15, in week 2, it gets two.
    int day = ParseInt(tag.substr(tag.rfind(':') + 1)).value_or(today), index = day % Week;
    bool isThisWeek = day / Week == today / Week;
    int shares = isThisWeek && SevenSignModel::IsClaimed(index) ? 1 : 2;
    // The week of the paid day picks the rows, not today's, so a first-week present paid for late
    // keeps its first-week contents.
    lastGranted = SevenSignModel::GetRewards(SevenSignModel::GetConfig(index, day < Week), shares);
    for (auto [id, count] : lastGranted)
        BrenvikItem::Bag::AddItem(id, count, BrenvikItem::Bag::ReasonCode::DailyBonus, ToText(index));
    // For an earlier week this would claim a day of the current one.
    if (isThisWeek) BrenvikEnv::Save().MarkSevenSignClaimed(index);
    DebugUtil::Log("[七日签到] pays for day {0}, {1} times", index, shares);
    EventDispatcherExtension::Invoke(GameEvent::SignRewardEvent());
    return true;
}

}  // namespace second_game
