/*
 * Decides which ice-break pack the player is offered, when it pops up, and how it is paid for. The
 * model picks a row's lists by test group and walks their stages by the days since the start. The
 * system builds on it: TryPopup only asks, DoPopup counts and opens, and Pay runs the purchase and
 * the flights. A purchase, direct or reported by the unfulfilled-payments event, ends in
 * OnPurchase, which tells the displays to refresh.
 */
#include "game/second_game/offers/ice_break.h"

#include "game/core/debug_util.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/event_bus.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/cross_days_system.h"
#include "game/second_game/store/brenvik_iap.h"
#include "game/second_game/store/reward_flights.h"
#include "game/second_game/store/reward_lists.h"
#include "game/second_game/store/shop_model.h"

namespace second_game {

// Groups 1 and 2 have columns of their own, and any other value takes the control columns. A
// broken test column falls back to control with an error. The control lists are returned
// unchecked, so the caller has to test IsValid.
NewIceBreakModel::Stages NewIceBreakModel::GetCurrentOfferLists(const NewIceBreak& row) {
    Text group = BrenvikAbSwitch::GetAB_LowPriceIceBreakGift_1();
    if (group == "1" || group == "2") {
        Stages tested = group == "1" ? Stages{row.Days_b, row.ShopIds_b} : Stages{row.Days_c, row.ShopIds_c};
        if (tested.IsValid()) return tested;
        DebugUtil::LogError("[新破冰礼包] AB_LowPriceIceBreakGift_1 组{0}配置为空或数量不匹配，回退对照链", group);
    }
    return {row.Days, row.ShopIds};
}

int NewIceBreakModel::GetCurrentShopId() {
    const NewIceBreak* row = GetCurrentConfig();
    Stages stages = row ? GetCurrentOfferLists(*row) : Stages();
    if (!stages.IsValid()) {
        DebugUtil::LogError("[新破冰礼包] {0}", !row                     ? "当前分层配置不存在"
                                                : stages.days.empty()    ? "当前分层配置中天数配置为空"
                                                : stages.shopIds.empty() ? "当前分层配置中礼包配置为空"
                                                                         : "当前分层中礼包配置和天数配置数量没匹配");
        return 0;
    }
    // Both ends are taken as starts of days, so the hour of the first visit doesn't count: from
    // 23:00 to 01:00 is one day. Timestamps are in seconds and are scaled to milliseconds for the
    // calls.
    int64_t firstDay = BrenvikTime::GetDayStartTimestamp(BrenvikEnv::GetBrenvikStartTimestamp() * SecondMs, true);
    int daysLeft = BrenvikTime::GetTotalDays((BrenvikTime::GetServerDayStartTimestamp(true) - firstDay) * SecondMs);
    // With days {2, 3} and packs {10, 11, 12}, day 4 leaves 2 after the first stage, which is less
    // than 3, so pack 11. Day 5 uses up both stages and gives pack 12. The index can reach
    // days.size(), which IsValid covers by asking for one pack more than there are stages.
    int stage = 0;
    while (stage < stages.days.size() && daysLeft >= stages.days[stage]) daysLeft -= stages.days[stage++];
    return stages.shopIds[stage];
}

const Brenvik::Shop* NewIceBreakModel::CurrentShop() { return BrenvikConfig::GameConfig().GetShop(GetCurrentShopId()); }

// Looks through every row and all groups' columns, so a player who changes group or row isn't
// offered the pack again. Without rows it returns true, which closes the gate, the banner and the
// shop entry together.
bool NewIceBreakModel::HasPurchased() {
    const List<NewIceBreak>& rows = BrenvikEnv::GetNewIceBreakConfigs();
    for (const NewIceBreak& row : rows)
        for (const List<int>* ids : {&row.ShopIds, &row.ShopIds_b, &row.ShopIds_c})
            if (std::ranges::any_of(*ids, ShopModel::GetShopBoughtTimes)) return true;
    return rows.empty();
}

void NewIceBreakSystem::Initialize() {
    Brenvik::EventDispatcher<GameEvent::OnUnfulfilledPaymentsEvent>::AddListener(
        {this, &NewIceBreakSystem::OnUnfulfilledPayments});
    CrossDaysSystem::Instance().Register(this, &NewIceBreakSystem::OnCrossDay);
}

// Must name the same handlers as Initialize, or they stay registered.
void NewIceBreakSystem::Release() {
    Brenvik::EventDispatcher<GameEvent::OnUnfulfilledPaymentsEvent>::RemoveListener(
        {this, &NewIceBreakSystem::OnUnfulfilledPayments});
    CrossDaysSystem::Instance().Remove(this, &NewIceBreakSystem::OnCrossDay);
}

bool NewIceBreakSystem::TryPopup() {
    const NewIceBreak* row = Model::GetCurrentConfig();
    if (!row || !CanShowGate() || Model::TodayPopTimes() >= row->PopCount) return false;
    // The day's first popup ignores the cooldown. With a PopCount of 3, the second and third wait
    // for NextPopTime, and a fourth is refused above.
    return Model::TodayPopTimes() == 0 || BrenvikEnv::GetCurrentTimestampMs() >= Model::NextPopTime();
}

void NewIceBreakSystem::DoPopup() {
    const NewIceBreak* row = Model::GetCurrentConfig();
    if (!row) return;
    BrenvikEnv::Save().IceBreakTodayPopTimes = Model::TodayPopTimes() + 1;
    // The cast comes before the multiplication, so the product is computed in 64 bits.
    BrenvikEnv::Save().IceBreakNextPopMs = BrenvikEnv::GetCurrentTimestampMs() + int64_t(row->Cooldown) * SecondMs;
    BrenvikLuckyBundleController::Open();
}

void NewIceBreakSystem::TryAddForShopConfig(List<Brenvik::Shop>& shops) {
    // The purchase is checked first, so without any rows CurrentShop isn't asked and logs no
    // error.
    if (const Brenvik::Shop* row = HasPurchased() ? nullptr : Model::CurrentShop()) shops.push_back(*row);
}

void NewIceBreakSystem::Pay(const Brenvik::Shop& row, Ref<UIElement> flyHost, Vec3 flyFrom, Function<void(bool)> onDone,
                            const Text& biScene) {
    if (HasPurchased()) return onDone(false);  // a banner still shows it after it was bought in the store above
    // Captures by value, which copies the row too: the answer works on its own copy, whatever has
    // become of the caller's.
    auto answer = [=](bool success, const Text&) {
        if (!success) return onDone(false);
        // Sent before the flights. A banner that is paying ignores this refresh, and so stays up
        // while its rewards fly.
        OnPurchase(row);
        List<RewardFlyHelper::Flight> flights;
        for (auto [id, count] : ModelUtility::ShownRewards(row)) flights.push_back({flyFrom, id, count});
        RewardFlyHelper::FlyAll(flyHost, flights, [onDone] { onDone(true); });
    };
    BrenvikIap::Purchase(&row, answer, IapPlacement::PlacementUnknown, {}, biScene);
}

// Refreshes the displays as a direct purchase does, but starts no flights and has no onDone to
// call.
void NewIceBreakSystem::OnUnfulfilledPayments(const GameEvent::OnUnfulfilledPaymentsEvent& event) {
    if (IsIceGift(event.Shop)) OnPurchase(*event.Shop);
}

// Grants nothing itself; it logs and sends the refresh, on which idle ice-break banners hide.
void NewIceBreakSystem::OnPurchase(const Brenvik::Shop& shop) {
    DebugUtil::Log("[新破冰礼包] 购买完成 shopId={0}，刷新展示", shop.Id);
    EventDispatcherExtension::Invoke(GameEvent::OnRefreshShopEvent());
}

}  // namespace second_game
