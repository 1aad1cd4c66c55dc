/*
 * Builds the pass's cells for the shop. A ticket row becomes a bundle that sells nothing itself
 * but opens the pass's own offer, and follows the ticket's state through an event. Any other row
 * becomes a common commodity cell whose icon is the coin of the current pass.
 */
#include "game/events/pass/windows/pass_shop_cells.h"

#include "game/events/pass/windows/pass_offers.h"
#include "game/events/pass/windows/pass_widgets.h"
#include "game/store/shop/shop_hooks.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/res_util.h"

namespace events::pass {

void CreatePassCell(const TableShop& row, Ref<Node> parent, ItemEffectType effect) {
    if (row.productType == ShopKind::PassTicket)
        CreateFrom<BattlePassShopBundle>(Pass().GetResFolder() + "/BattlePassShopBundle", parent);
    else
        CreateCell<BattlePassShopCommodityCell>("StoreUIBaseCommodityCell", parent)->Init(row, effect);
}

void BattlePassShopBundle::Created() {
    view.Bind(node);
    // The shop is pushed as the window that steps aside, which is what PassOfferWindow::OnBack
    // brings back.
    OnClick(view.buy, this, [] { BattlePassBuyController::Open()->PushCacheUI(StoreUIController::GetUI()); });
    EventDispatcher::Instance().AddEventListener(EventEnum::RefreshBattlePassTicketBundleUI, this,
                                                 &BattlePassShopBundle::Refresh);
    // The event tells of later changes; this call gives the first state.
    Refresh();
}

void BattlePassShopBundle::Refresh() {
    view.activated->SetActive(Pass().IsActivedTicket());
    view.buy.node->SetActive(!Pass().IsActivedTicket());
}

void BattlePassShopCommodityCell::Init(const TableShop& shopCfg, ItemEffectType effectType) {
    // The base goes first, so that a sprite it may set gives way to the pass's coin.
    StoreUIBaseCommodityCell::Init(shopCfg, effectType);
    node->Find("BgImage/QuantityGroup/IconImage")->Get<Image>()->sprite =
        ResUtil::GetIcon(Pass().EventCoinId(), ResourceIconType::Big);
}

}  // namespace events::pass
