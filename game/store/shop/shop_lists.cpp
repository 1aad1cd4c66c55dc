/*
 * Chooses which rows of the shop table the shop lists, in a short first view and in a longer one.
 * Both ask the pass for its state once, so a single list can't mix two answers. They return
 * pointers into the table, which stay good only while its rows stay where they are.
 */
#include "game/config/cooking/game_config_manager.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/store_ui_model.h"

namespace store {

List<const TableShop*> StoreUIModel::GetInitialShopConfigs() {
    ShopHooks::PassState pass = ShopHooks::Pass();
    // The ticket is on offer only while the pass runs and the player hasn't activated one. It then
    // takes the place of the bundles whose sort is 1.
    bool sellsTicket = pass.isReallyOpen && !pass.isActivedTicket;
    List<const TableShop*> rows;
    for (const TableShop& row : GameConfigManager::Instance().ShopConfigs) {
        int kind = row.productType;
        bool isListed = kind == ShopKind::Pack || (kind == ShopKind::Bundle && !(sellsTicket && row.sort == 1)) ||
                        (kind == ShopKind::PassTicket && sellsTicket) ||
                        (kind == ShopKind::PassCoins && pass.isReallyOpen);
        // A sort of 0 or less keeps a row out of the first view.
        if (isListed && row.sort > 0) rows.push_back(&row);
    }
    // Stable, so equal rows keep the table's order: sorts 3, 1, 1 become the two 1s as they stood,
    // then 3.
    std::ranges::stable_sort(rows, {}, &TableShop::sort);
    return rows;
}

List<const TableShop*> StoreUIModel::GetMoreShopConfigs() {
    ShopHooks::PassState pass = ShopHooks::Pass();
    List<const TableShop*> rows;
    for (const TableShop& row : GameConfigManager::Instance().ShopConfigs) {
        int kind = row.productType;
        // The ticket goes to the front. The other rows follow in table order, as sort plays no
        // part here.
        if (kind == ShopKind::PassTicket && pass.isReallyOpen && !pass.isActivedTicket) rows.insert(rows.begin(), &row);
        if (kind == ShopKind::Pack || kind == ShopKind::Bundle ||
            (kind == ShopKind::PassCoins && pass.isReallyOpen && !pass.isWillUnlockAllLevels) ||
            (kind == ShopKind::HalloweenCoins && ShopHooks::IsHalloweenOpen()))
            rows.push_back(&row);
    }
    return rows;
}

}  // namespace store
