/*
 * Turns what happens in a level into analytics events. The functions hold no state: each formats
 * its arguments as texts, and the place of a text in the call carries its meaning, so the order
 * must stay and an unused place is sent empty. Coins, lives and booster counts are read at the
 * moment of the call, so the order of a report and a change to the bag decides which number is
 * sent. Pass milestones go to third-party tracking instead of the game's own events.
 */
#include "game/sorting_puzzle/control/tessart_bi.h"

#include "engine/base/strings.h"
#include "game/analytics/bi_util.h"
#include "game/second_game/services/brenvik_item.h"

namespace sorting_puzzle {
namespace {

// Advertisers know them by the names in content/Settings/ThirdPartyTracking.json.
constexpr int PassMilestones[] = {5, 8, 10, 15, 20, 30};

// A purchase by ad is reported with price 0, whatever the coin price was.
Text PricePaid(bool byAd, int price) { return ToText(byAd ? 0 : price); }
TextView WayPaid(bool byAd) { return byAd ? "2" : "1"; }
TextView ContinueName(bool orderSlot) { return orderSlot ? "order_slot" : "revive"; }

}  // namespace

TextView TessartBi::BoosterName(BoosterKind kind) {
    // The kind's number is the index, so the names must keep the order of BoosterKind.
    constexpr TextView names[] = {"undo", "shuffle", "belt", "plate"};
    return names[static_cast<int>(kind)];
}

Text TessartBi::ItemName(int itemId) {
    // Item 102 becomes "belt", while an id that is no booster, such as 7, stays "7".
    std::optional<BoosterKind> kind = TessartBoosters::TryKindOfItem(itemId);
    return kind ? Text(BoosterName(*kind)) : ToText(itemId);
}

TextView TessartBi::FailName(FailReason fail) {
    // The reason with number 0 gives an empty text. The others must keep the order of FailReason.
    constexpr TextView names[] = {{}, "overflow", "deadlock", "noprogress"};
    return names[static_cast<int>(fail)];
}

Text TessartBi::BoosterList(const Function<int(BoosterKind)>& count) {
    List<int> counts;
    // The order is that of BoosterKinds, so "2,0,1,3" reads as two undos, no shuffle, one belt and
    // three plates.
    for (BoosterKind kind : BoosterKinds) counts.push_back(count(kind));
    return Join(counts, ",");
}

void TessartBi::LevelStart(int level, int attempt) {
    // Endless lives are sent as -1, which sets them apart from having none.
    int lives = BrenvikItem::IsLiveInfinite() ? -1 : BrenvikItem::GetCurrentLive();
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikLevelStart, ToText(level),
                          ToText(BrenvikItem::GetCount(BrenvikItem::Coin)), ToText(lives),
                          BoosterList(&TessartBoosters::Count), ToText(attempt));
}

void TessartBi::LevelEnd(int level, EndKind kind, FailReason fail, TextView revives, TextView used, uint64_t seconds) {
    // A win sends an empty reason, even if the caller passes one. The kind goes out as its number.
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikLevelEnd, ToText(level),
                          kind == EndKind::Win ? TextView() : FailName(fail), revives, used,
                          ToText(static_cast<int>(kind)), seconds);
}

void TessartBi::PassLevelFirstTime(int level) {
    // Only an exact match counts: level 8 sends GAME_EVENT_PASS_Loop_LV8, level 9 sends nothing.
    if (std::ranges::count(PassMilestones, level))
        BiUtil::onThirdPartyTracking(Format("GAME_EVENT_PASS_Loop_LV{0}", level));
}

void TessartBi::BoosterUse(int level, BoosterKind kind, bool onRevive) {
    // The count is read here, so a call made after the booster was taken from the bag reports what
    // is left.
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikBoosterUse, ToText(level), BoosterName(kind),
                          ToText(TessartBoosters::Count(kind)), onRevive ? "revive" : "play");
}

void TessartBi::BoosterBuy(int level, BoosterKind kind, bool byAd, int price) {
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikBoosterBuy, ToText(level), BoosterName(kind),
                          PricePaid(byAd, price), {}, WayPaid(byAd));
}

void TessartBi::OrderSlotUnlock(int level, int slotIndex, bool byAd, int price) {
    // Slots count from 0 in the code and from 1 in the report, so index 2 is sent as 3.
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikOrderSlotUnlock, ToText(level), ToText(slotIndex + 1),
                          PricePaid(byAd, price), {}, WayPaid(byAd));
}

void TessartBi::RelivePop(int level, int price, int nth, bool orderSlot, FailReason fail) {
    // This is the price as offered; it is sent in full because no way of paying has been chosen
    // yet.
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikRelivePop, ToText(level), ToText(price), ToText(nth),
                          ContinueName(orderSlot), FailName(fail));
}

void TessartBi::ReliveSuccess(int level, bool byAd, int price, int nth, bool orderSlot) {
    BiUtil::SendGameEvent(GameEventType::GameEventBrenvikReliveSuccess, ToText(level), PricePaid(byAd, price),
                          ToText(nth), ContinueName(orderSlot), WayPaid(byAd));
}

void TessartBi::Guide(bool start, TextView name, int step) {
    // The one event that starts with a name instead of the level.
    BiUtil::SendGameEvent(start ? GameEventType::GameEventBrenvikGuideStart : GameEventType::GameEventBrenvikGuideEnd,
                          name, ToText(step));
}

}  // namespace sorting_puzzle
