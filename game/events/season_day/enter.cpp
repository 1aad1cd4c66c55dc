// How the spring day and the summer day are tied into the rooms below them. They have no windows and no restaurant, so
// their models are not among the registry's kinds and never open for a player.
#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/level_price.h"
#include "game/deco/deco_hooks.h"
#include "game/events/season_day/activity_ticket_model.h"
#include "game/events/season_day/spring_day_activity_model.h"
#include "game/events/season_day/spring_summer_day_activity_buff_model.h"
#include "game/events/season_day/summer_day_activity_model.h"
#include "game/framework/reward_owners.h"
#include "game/home/arrival_hooks.h"
#include "game/home/picker/festival_sales.h"
#include "game/store/product_kinds.h"

namespace events::season_day {

constexpr EActivityType SpringDay = EActivityType::OPS_EVENT_TYPE_SPRING_DAY,
                        SummerDay = EActivityType::OPS_EVENT_TYPE_SUMMER_DAY;
constexpr int TicketProductTypes[] = {4, 8, 9}, SummerCoinsProductType = 10;

constexpr RewardOwner UnlimitedTickets{
    .grant =
        [](ResourceId, int seconds, auto& reason) {
            if (seconds > 0) ActivityTicketModel::Instance().SetTicketUnlimitedTime(seconds * SecondMs, reason);
        },
    .holding = [](ResourceId) { return ActivityTicketModel::Instance().TicketUnlimitedLeftTime(); },
    .takesAddRes = true};

// Tickets are of use only in their event: until that is open the payment stays owed.
static std::optional<RewardSet> GrantTickets(const Sale& sale) {
    const ActivityTicketConfig* offer = ActivityCommonConfigManager::Instance().GetActivityTicketConfig(sale.row.id);
    if (!offer || !SeasonDayModel::Opened()) return std::nullopt;
    ActivityTicketModel::Instance().ClaimTicket(*offer);
    return RewardSetOf(offer->ItemList);
}

static void EnterTickets() {
    RewardOwners::Instance().Enter(ResourceId::SpringDayTicket_Infinity, UnlimitedTickets);
    RewardOwners::Instance().Enter(ResourceId::SummerDayTicket_Infinity, UnlimitedTickets);
    for (int type : TicketProductTypes) ProductKinds::Instance().Enter(type, {GrantTickets});
    CostEventTicket.Enter(
        [](const ItemChangeReasonArgs& reason) { ActivityTicketModel::Instance().CostTicket(1, reason); });
    for (EActivityType kind : {SpringDay, SummerDay})
        LevelPrice::Instance().OfEvents[kind] = {LevelPrice::PayTicket, {}};
}

static ActivityBuffModelBase* BuffOfLevel(const TinyGameFsmParam& param) {
    bool isOwn = param.ActivityType == SpringDay || param.ActivityType == SummerDay;
    return isOwn ? &SpringSummerDayActivityBuffModel::Instance() : nullptr;
}

static FestivalOffer SummerOfferOf(int itemId) {
    const SummerDayShopConfig* row = SummerDayActivityModel::GetShopConfigByBuildingId(itemId);
    if (!row) return {};
    if (!SummerDayActivityModel::Instance().IsShopBuildingUnlock(row->UnlockLevel))
        return {.refusal = LocalizationManager::Instance().GetLocalizedStringWithFormat(
                    "&key.UI_event_summer_deco_lock", row->UnlockLevel)};
    return {.price = row->ClaimCost,
            .onBought = [itemId] { SummerDayActivityModel::Instance().ReportBuildingBought(itemId); }};
}

static void EnterSummerShop() {
    DecoHooks::SummerDayBuildingCost.Enter(SummerDayActivityModel::GetShopBuildingCost);
    FestivalSales::Enter(SummerDay, {.isOpen = [] { return SummerDayActivityModel::Instance().IsActivityOpened(); },
                                     .offerOf = SummerOfferOf,
                                     .coin = ResourceId::SummerDayCoin});
    ProductKinds::Instance().Enter(SummerCoinsProductType,
                                   {.grant = GrantFirstReward, .granted = [](const Sale&, const RewardSet&) {
                                        SummerDayActivityModel::Instance().CoinPurchasedSuccessfully();
                                    }});
}

void EnterFeature() {
    EnterTickets();
    SeasonDayBuffOf.Enter(BuffOfLevel);
    ArrivalHooks::CheckUnReceivedSpringReward.Enter(SpringDayActivityModel::CheckUnReceivedReward);
    EnterSummerShop();
}

}  // namespace events::season_day
