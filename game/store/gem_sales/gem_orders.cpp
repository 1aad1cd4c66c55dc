/*
 * Fixes the terms of a gem purchase when it begins and pays by them on delivery. The terms travel
 * as JSON in the sale's note, are read back by the grant functions, and end in BuyGemShopItem,
 * which adds the gems, marks the bonus and the sale as used, and then shows the result.
 */
#include "game/store/gem_sales/gem_orders.h"

#include "engine/base/json.h"
#include "engine/base/record.h"
#include "game/core/debug_util.h"
#include "game/core/events/store_events.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/shop/shop_purchase_controller.h"
#include "game/store/store_ui_model.h"

namespace store {

RECORD(GemOrder)

static GemOrder OrderIn(const Sale& sale) {
    GemOrder order;
    // A failed read may leave the order half filled, so a fresh one is returned: no pack, no sale,
    // multiplier 1, no bonus.
    return ReadJson(sale.note, order) ? order : GemOrder{};
}

Text NoteOfGemOrder(const TableShop& row) {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    // Sales and bonuses are kept under the original pack, so a discounted row is traced back to it
    // first.
    GemOrder order{.packId = sales.GetOriginalShopItemId(row.id)};
    if (sales.SaleIsOpen(order.packId)) {
        StoreSaleConfigModel sale = *sales.GetGemSaleConfig(order.packId);
        order.saleInsId = sale.StoreSaleInsId;
        // The data counts the extra portions: 1 gives a multiplier of 2.
        if (sale.kind == StoreSaleGemType::HandselMultiples) order.multiplier = sale.StoreSaleData1 + 1;
    }
    order.hasNewChefBonus = NewChefModel::Instance().HasBonusFor(order.packId);
    return ToJson(order);
}

std::optional<RewardSet> GrantPack(const Sale& sale) {
    if (!IsGemPack(sale.row)) return GrantFirstReward(sale);
    StoreUIModel::Instance().BuyGemShopItem(sale.row, sale.transactionId, OrderIn(sale), sale.row);
    return RewardSet();
}

std::optional<RewardSet> GrantDiscountedPack(const Sale& sale) {
    GemOrder order = OrderIn(sale);
    // An order without a pack, as from an unreadable note, has its pack looked up now.
    int packId = order.packId ? order.packId : StoreSaleModel::Instance().GetOriginalShopItemId(sale.row.id);
    const TableShop* pack = StoreUIModel::GetShopConfigById(packId);
    if (!pack) return GrantFirstReward(sale);
    // The original pack sets the amount of gems, the paid row the product id in the records.
    StoreUIModel::Instance().BuyGemShopItem(*pack, sale.transactionId, order, sale.row);
    return RewardSet();
}

void StoreUIModel::BuyGemShopItem(const TableShop& shopConfig, const Text& transactionID, const GemOrder& order,
                                  const TableShop& paidRow) {
    NewChefModel& newChef = NewChefModel::Instance();
    int bonus = 0;
    // Of two orders begun before either was delivered, both may note the bonus, but only the first
    // gets it. The offer's end is not asked again, so a late delivery keeps its bonus.
    if (order.hasNewChefBonus && !newChef.GetBuyState(shopConfig.id)) {
        bonus = newChef.GetRandomnGemNum(shopConfig.id);
        newChef.SetBuyState(shopConfig.id);
    }
    // The multiplier covers the bonus too: 100 gems with a bonus of 30 and a multiplier of 2 give
    // 260.
    int gems = order.multiplier * (FirstAmount(shopConfig) + bonus);
    UserDataMoudule::AddRes(ResourceId::Gem, gems, {ItemChangeReason::Iap, paidRow.product_id, transactionID});
    if (!order.saleInsId.IsEmpty()) StoreSaleModel::Instance().AddBuyCount(shopConfig.id, order.saleInsId);
    DebugUtil::Log("Add diamond : {0}", gems);
    EventDispatcher::Instance().DispatchEvent(RefreshPurchaseStoreEvent());

    // A random bonus gets a second window after the first. In the example above they show 230 and
    // 30, which add up to what was granted.
    int surprise = bonus > 0 && newChef.GetUIType() == NewChefModel::UIType::Random ? bonus : 0;
    Guarded("showing bought gems", [&] {
        SendMonetizationIAPBI(shopConfig, ResourceId::Gem, gems, transactionID);
        shopPurchaseController::Open(shopConfig, gems - surprise, [pack = &shopConfig, surprise] {
            if (surprise > 0) shopPurchaseController::Open(*pack, surprise);
        });
    });
}

}  // namespace store
