/*
 * Turns what happens in the shop into analytics events. SendPurchaseBI covers the click and the
 * failure, SendMonetizationIAPBI each granted reward, and both take their placement from
 * m_IAPBIPara, which must be filled before. AsReported maps a resource to the reported item
 * through a table of ranges. The last two methods send named events to third-party tracking for
 * chosen products and prices.
 */
#include "game/analytics/bi_util.h"
#include "game/config/tables/store_tables.h"
#include "game/core/debug_util.h"
#include "game/net/messages/item_changes.h"
#include "game/store/store_ui_model.h"

namespace store {

// What lasts for a time is granted in seconds, and reported in milliseconds.
constexpr struct {
    // Both ends are included and compared by the order of ResourceId, so an id inserted between
    // them there is reported as this item too.
    ResourceId first, last;
    Item item;
    int factor = 1;
} ReportedItems[] = {
    {ResourceId::SupperCook, ResourceId::AutoServe, Item::Boost},
    {ResourceId::SupperCook_Unlimite, ResourceId::AutoServe_Unlimite, Item::TicketInfinite, 1000},
    {ResourceId::Gem, ResourceId::Gem, Item::Diamond},
    {ResourceId::Coin, ResourceId::Coin, Item::Coin},
    {ResourceId::Energy, ResourceId::Energy, Item::Energy},
    {ResourceId::Energy_Infinity, ResourceId::Energy_Infinity, Item::EnergyInfinite, 1000},
    {ResourceId::RedGem, ResourceId::RedGem, Item::Crystal},
    {ResourceId::GachaCoin, ResourceId::GachaCoin, Item::GachaCoin},
    {ResourceId::SpringDayTicket, ResourceId::SpringDayTicket, Item::Ticket},
    {ResourceId::SpringDayTicket_Infinity, ResourceId::SpringDayTicket_Infinity, Item::TicketInfinite, 1000},
    {ResourceId::BattlePassEventCoin, ResourceId::BattlePassEventCoin_12, Item::BattlepassCoin},
    {ResourceId::RouletteDrawDiamondCoin, ResourceId::RouletteDrawDiamondCoin, Item::RouletteDrawDiamondCoin},
    {ResourceId::RouletteDrawBoostCoin, ResourceId::RouletteDrawBoostCoin, Item::RouletteDrawBoostCoin},
    {ResourceId::SummerDayTicket, ResourceId::SummerDayTicket, Item::Ticket},
    {ResourceId::SummerDayTicket_Infinity, ResourceId::SummerDayTicket_Infinity, Item::TicketInfinite, 1000},
    {ResourceId::SummerDayCoin, ResourceId::HalloweenCoin, Item::BattlepassCoin},
    {ResourceId::FoodAdventureCoin, ResourceId::FoodAdventureCoin, Item::FoodAdventrueCoin},
    {ResourceId::MergeEventCoin, ResourceId::MergeEventCoin, Item::MergeCoin},
};

// Matched by the exact product id. The price in the name is fixed text and doesn't follow the row.
constexpr std::pair<TextView, TextView> TrackedProducts[] = {
    {"com.lumacrest.tavelo.bundle2", "PURCHASE_YUMMYBUNDLE_6.99"},
    {"com.lumacrest.tavelo.diamond1", "PURCHASE_AHANDFULOFDIAMONDS_1.99"},
    {"com.lumacrest.tavelo.bank1", "PURCHASE_PIGGYBANK_A_1.99"},
};
constexpr TextView TrackedPrices[] = {"1.99", "2.99", "4.99", "6.99", "9.99", "12.99"};

// The first range that fits wins. An id in no range is logged and reported as coins with its value
// unscaled, so a new resource needs an entry in the table.
static std::pair<Item, int64_t> AsReported(ResourceId id, int64_t value) {
    // The value is already 64 bits wide when multiplied: 30 days are 2592000 seconds and become
    // 2592000000 milliseconds, too many for a signed 32-bit number.
    for (auto [first, last, item, factor] : ReportedItems)
        if (id >= first && id <= last) return {item, value * factor};
    DebugUtil::LogError("resourceId = {0}未对应BI表里的Item", NameOf(id));
    return {Item::Coin, value};
}

// Nothing has been granted at this point, so the item is a fixed Diamond with the amount 0 and
// there is no transaction.
void StoreUIModel::SendPurchaseBI(MonetizationIAPEventType type, MonetizationIAPEventReason reason,
                                  const Text& productId) const {
    BiUtil::SendIAPEvent(type, m_IAPBIPara.placement, reason, Item::Diamond, 0, productId, {}, m_IAPBIPara.data1,
                         m_IAPBIPara.data2, m_IAPBIPara.data3);
}

// The resource's number takes the place of data3, because several resources share one item and
// could not be told apart otherwise.
void StoreUIModel::SendMonetizationIAPBI(const TableShop& shopConfig, ResourceId resourceId, uint32_t value,
                                         const Text& transactionId) const {
    auto [item, amount] = AsReported(resourceId, value);
    BiUtil::SendIAPEvent(MonetizationIAPEventType::MonetizationEventIapPurchaseSuccess, m_IAPBIPara.placement, {}, item,
                         amount, shopConfig.product_id, transactionId, m_IAPBIPara.data1, m_IAPBIPara.data2,
                         ToText(int(resourceId)));
}

// Takes the placement from the caller and leaves m_IAPBIPara alone, as showing an offer is not yet
// a purchase.
void StoreUIModel::SendMonetizationDisplayBI(MonetizationIAPEventPlacement placement, const TableShop& shopConfig) {
    BiUtil::SendIAPEvent(MonetizationIAPEventType::MonetizationEventIapPurchaseDisplay, placement, {}, {}, 0,
                         shopConfig.product_id);
}

void StoreUIModel::sendTrackingBI(const TableShop& shopConfig) {
    for (auto [productId, name] : TrackedProducts)
        if (shopConfig.product_id == productId) BiUtil::onThirdPartyTracking(Text(name));
}

void StoreUIModel::SendOneTimePurchaseBI(const TableShop& shopConfig) {
    Text price = Format("{0}", shopConfig.price);
    // Compared as text, so only an exact match counts: 4.99 sends PURCHASE_ONETIME_4.99, while
    // 5.99 sends nothing.
    for (TextView tracked : TrackedPrices)
        if (price == tracked) BiUtil::onThirdPartyTracking("PURCHASE_ONETIME_" + price);
}

}  // namespace store
