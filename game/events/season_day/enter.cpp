// How the spring day and the summer day are tied into the rooms below them.
#include "engine/base/calendar.h"
#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_price.h"
#include "game/deco/deco_hooks.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/level/days_in_level.h"
#include "game/events/season_day/spring/spring_day_main_controller.h"
#include "game/events/season_day/spring/spring_day_notices.h"
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"
#include "game/events/season_day/summer/summer_day_coins.h"
#include "game/events/season_day/summer/summer_day_main_controller.h"
#include "game/events/season_day/summer/summer_day_notices.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/events/shared/event_purchase.h"
#include "game/framework/reward_owners.h"
#include "game/guide/guide_hooks.h"
#include "game/home/arrival_hooks.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/screen/event_buttons.h"
#include "game/store/product_kinds.h"

namespace events::season_day {

// The shop's product types whose sales are settled by GrantTickets.
constexpr int TicketProductTypes[] = {4, 8, 9};

// One owner serves the unlimited tickets of both days. It ignores which resource is meant, since
// the model writes to whichever day is open.
constexpr RewardOwner UnlimitedTickets{
    .grant =
        [](ResourceId, int seconds, auto& reason) {
            // Grants come in seconds, while the model counts in milliseconds.
            if (seconds > 0) ActivityTicketModel::Instance().SetTicketUnlimitedTime(seconds * SecondMs, reason);
        },
    .holding = [](ResourceId) { return ActivityTicketModel::Instance().TicketUnlimitedLeftTime(); },
    .takesAddRes = true};

// Written down as the sale's note, so GrantTickets can still tell what was bought once the event
// is over. A product without a ticket offer gets an empty note, which grants nothing there.
static Text ContentOfOffer(const TableShop& row) {
    const ActivityTicketConfig* offer = ActivityCommonConfigManager::Instance().GetActivityTicketConfig(row.id);
    return offer ? offer->ItemList : Text("");
}

// Tickets are of use only in their event, so the payment stays owed until that is open. One that outlives it is still
// worth the gems and boosts that came with them.
static std::optional<RewardSet> GrantTickets(const Sale& sale) {
    const ActivityTicketConfig* offer = ActivityCommonConfigManager::Instance().GetActivityTicketConfig(sale.row.id);
    if (offer && SeasonDayModel::Opened()) {
        // The result is not looked at: the player has paid, so the items are given even when the
        // claim is refused for its limit.
        ActivityTicketModel::Instance().ClaimTicket(*offer);
        return RewardSetOf(offer->ItemList);
    }
    // Answers nothing, which leaves the payment owed, as long as either day may still open or when
    // there is no note to go by.
    if (MayStillOpen(SpringDay()) || MayStillOpen(SummerDay()) || sale.note.IsEmpty()) return std::nullopt;
    // Relies on the note and not on the offer, whose config may be gone by now.
    return RewardSetOf(sale.note);
}

static void EnterTickets() {
    RewardOwners::Instance().Enter(ResourceId::SpringDayTicket_Infinity, UnlimitedTickets);
    RewardOwners::Instance().Enter(ResourceId::SummerDayTicket_Infinity, UnlimitedTickets);
    for (int type : TicketProductTypes)
        ProductKinds::Instance().Enter(type, {.grant = GrantTickets, .note = ContentOfOffer, .isOfEvent = true});
    // Playing a level of these events costs one ticket, and while tickets are unlimited CostTicket
    // lets it pass without spending.
    CostEventTicket.Enter(
        [](const ItemChangeReasonArgs& reason) { ActivityTicketModel::Instance().CostTicket(1, reason); });
    // Both days price their levels in tickets, so the entry is the same for each.
    for (EActivityType kind : {OfSpring.kind, OfSummer.kind})
        LevelPrice::Instance().OfEvents[kind] = {LevelPrice::PayTicket, {}};
}

// Null for the levels of other events, so the season days' buffs don't reach them.
static ActivityBuffModelBase* BuffOfLevel(const TinyGameFsmParam& param) {
    bool isOwn = param.ActivityType == OfSpring.kind || param.ActivityType == OfSummer.kind;
    return isOwn ? &SpringSummerDayActivityBuffModel::Instance() : nullptr;
}

// Three answers are possible. An item that isn't in the summer shop gets an empty offer, one whose
// level isn't reached gets a refusal naming that level, and the rest get a price and a report on
// purchase.
static FestivalOffer SummerOfferOf(int itemId) {
    const SummerDayShopConfig* row = SummerDayActivityModel::GetShopConfigByBuildingId(itemId);
    if (!row) return {};
    if (!SummerDayActivityModel::Instance().IsShopBuildingUnlock(row->UnlockLevel))
        return {.refusal = LocalizationManager::Instance().GetLocalizedStringWithFormat(
                    "&key.UI_event_summer_deco_lock", row->UnlockLevel)};
    // The id is copied, as the purchase comes after this function has returned.
    return {.price = row->ClaimCost,
            .onBought = [itemId] { SummerDayActivityModel::Instance().ReportBuildingBought(itemId); }};
}

static void EnterSummerShop() {
    AddSummerCoinBar.Enter([](Ref<Node> place) -> Ref<ResBar> { return place->Add<SummerDayCoinNumber>(); });
    DecoHooks::SummerDayBuildingCost.Enter(SummerDayActivityModel::GetShopBuildingCost);
    // Unlike the spring, the summer sells its buildings for a coin of its own, so it names that
    // coin and an offer for each item.
    FestivalSales::Enter(OfSummer.kind, {.isOpen = [] { return SummerDayActivityModel::Instance().IsActivityOpened(); },
                                         .offerOf = SummerOfferOf,
                                         .coin = ResourceId::SummerDayCoin});
    // The reward is granted first; the model hears of the bought coins only afterwards.
    ProductKinds::Instance().Enter(SummerDayBuyPropNoticeController::ProductType,
                                   {.grant = GrantFirstReward, .granted = [](const Sale&, const RewardSet&) {
                                        SummerDayActivityModel::Instance().CoinPurchasedSuccessfully();
                                    }});
}

static void EnterSpring() {
    // Opened this way the main window is shown with true, while the arrival hook below shows it
    // with false.
    ActivityModel::Enter<SpringDayActivityModel>({OfSpring.kind}, [] { SpringDayMainController::Show(true); });
    EventButtons::Enter({.kinds = {OfSpring.kind}, .create = SpringDayButtonController::Create});
    PopupManager::Enter(PopupStage::CheckIfCanShowSpringDay,
                        [](const HomeArrival&) { return PopResult::WindowIf(SpringDayNoticeController::TryShow()); });
    ArrivalHooks::CheckUnReceivedSpringReward.Enter(SpringDayActivityModel::CheckUnReceivedReward);
    // Answers whether the event is open, not whether the window appeared. The summer's hook does
    // the same.
    ArrivalHooks::ShowSpringDayMain.Enter([] {
        SpringDayMainController::Show(false);
        return SpringDay().IsActivityOpened();
    });
    // The item makes no difference: whichever is picked, the offer is to open the notice, with no
    // price of its own.
    FestivalSales::Enter(OfSpring.kind,
                         {.isOpen = [] { return SpringDay().IsActivityOpened(); },
                          .offerOf = [](int) { return FestivalOffer{.openWindow = SpringDayNoticeController::Show}; }});
}

// A guide only for levels in which stars are played for; elsewhere there is no sprite.
static Ref<Sprite> SummerGuide() {
    if (!InLevelEvents::Instance().AreStarsPlayedFor()) return nullptr;
    // The space before "guide" belongs to the name being looked up.
    return ResourcesManager::Instance().GetSpriteVariant(SummerDayActivityModel::GetAtlas(),
                                                         "SummerDay_icon_character_ guide");
}

// Follows the same pattern as the spring: model, button at home, popup on arrival, main window.
// The avatar for the guide and the shop come on top.
static void EnterSummer() {
    ActivityModel::Enter<SummerDayActivityModel>({OfSummer.kind}, [] { SummerDayMainController::Open(); });
    EventButtons::Enter({.kinds = {OfSummer.kind}, .create = SummerDayButtonController::Create});
    PopupManager::Enter(PopupStage::CheckIfCanShowSummerDay,
                        [](const HomeArrival&) { return PopResult::WindowIf(SummerDayNoticeController::TryShow()); });
    ArrivalHooks::ShowSummerDayMap.Enter([] {
        SummerDayMainController::Open();
        return SummerDay().IsActivityOpened();
    });
    GuideHooks::SummerDayAvatar.Enter(SummerGuide);
    EnterSummerShop();
}

// Only registers callbacks, which read the models when they are called. Tickets and buffs are
// shared by both days and so are entered apart from each day's own hooks.
void EnterFeature() {
    EnterTickets();
    SeasonDayBuffOf.Enter(BuffOfLevel);
    EnterDaysInLevel();
    EnterSpring();
    EnterSummer();
}

}  // namespace events::season_day
