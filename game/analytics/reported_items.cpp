/*
 * Translates a resource id into the item that analytics count it as, by searching a table of id
 * ranges from the top and falling back to Diamond.
 */
#include "game/analytics/reported_items.h"

#include "game/core/debug_util.h"
#include "game/net/messages/item_changes.h"

namespace analytics {

namespace {

// Both ends belong to the range; the shorter constructor makes a range of a single id.
struct ReportedItem {
    ResourceId first, last;
    Item item;
    constexpr ReportedItem(ResourceId first, ResourceId last, Item item) : first(first), last(last), item(item) {}
    constexpr ReportedItem(ResourceId only, Item item) : ReportedItem(only, only, item) {}
};

// The ranges rest on the numeric order of ResourceId: an id inserted between SupperCook and
// AutoServe counts as Boost without a row of its own. If two rows overlap, the upper one wins.
constexpr ReportedItem ReportedItems[] = {
    {ResourceId::SupperCook, ResourceId::AutoServe, Item::Boost},
    {ResourceId::SupperCook_Unlimite, ResourceId::AutoServe_Unlimite, Item::BoostUnlimited},
    {ResourceId::Gem, Item::Diamond},
    {ResourceId::Coin, Item::Coin},
    {ResourceId::Energy, Item::Energy},
    {ResourceId::Energy_Infinity, Item::EnergyInfinite},
    {ResourceId::Key, Item::Key},
    {ResourceId::NewKey, Item::NewKey},
    {ResourceId::RedGem, Item::Crystal},
    {ResourceId::GachaCoin, Item::GachaCoin},
    {ResourceId::ModelPiece, Item::ModelPiece},
    {ResourceId::SpringDayTicket, Item::Ticket},
    {ResourceId::SummerDayTicket, Item::Ticket},
    {ResourceId::SpringDayTicket_Infinity, Item::TicketInfinite},
    {ResourceId::SummerDayTicket_Infinity, Item::TicketInfinite},
    {ResourceId::BattlePassEventCoin, ResourceId::BattlePassEventCoin_12, Item::BattlepassCoin},
    {ResourceId::RouletteDrawDiamondCoin, Item::RouletteDrawDiamondCoin},
    {ResourceId::RouletteDrawBoostCoin, Item::RouletteDrawBoostCoin},
    {ResourceId::SummerDayCoin, Item::SummerCoin},
    {ResourceId::HalloweenCoin, Item::HalloweenCoin},
    {ResourceId::FoodAdventureCoin, Item::FoodAdventrueCoin},
    {ResourceId::MergeEventCoin, Item::MergeCoin},
};

}  // namespace

Item ConvertResourceIdToBiItem(ResourceId resourceId) {
    for (const ReportedItem& reported : ReportedItems)
        if (resourceId >= reported.first && resourceId <= reported.last) return reported.item;
    // Diamond is also the item of Gem, so only this log line tells an unlisted id from real gems.
    DebugUtil::LogError("ResourceId = {0}在BI表里未配置Item", NameOf(resourceId));
    return Item::Diamond;
}

}  // namespace analytics
