/*
 * Runs the shop's cell for one gem pack, together with the sales that can change its price, its
 * amount or its button. Refresh redraws everything from ShopItemID and notes the terms it drew in
 * shownTerms. A repeating check and the buy button both compare those with the present terms and
 * redraw when they differ. The sale is kept as a copy, which the Refresh steps and the spin read.
 * Those steps run in a fixed order, since later ones override what earlier ones showed.
 */
#include "game/store/shop/store_purchase_item_controller.h"

#include "game/assets/resources_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/events/store_events.h"
#include "game/core/utils/utils.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/gem_sales/spin_windows.h"
#include "game/store/price_label.h"
#include "game/store/product_kinds.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/store_ui_model.h"
#include "game/ui/clicks.h"
#include "game/ui/tips/tip_box_controller.h"

namespace store {

namespace {

// One sale's banner on the pack: buy so many, get so many.
struct SaleBanner {
    Ref<Node> progressBar;
    Ref<LocalizeTextMeshUi> progress, buy, get;

    // A bar makes sense only when more than one purchase is needed. Show(3, 1, 2) reads buy 3, get
    // 1, with the bar at "2/3"; Show(1, 1, 0) hides the bar.
    void Show(int toBuy, int toGet, int bought) const {
        buy->SetText(SaleText("UI_store_bogo_buy_n_text", {toBuy}));
        get->SetText(SaleText("UI_store_bogo_get_n_text", {toGet}));
        progressBar->SetActive(toBuy > 1);
        progress->SetText(Format("{0}/{1}", bought, toBuy));
    }
};

}  // namespace

void StorePurchaseItemController::Created() {
    view.Bind(node);
    OnClick(view.button, this, &StorePurchaseItemController::OnPurchaseClick);
    OnClick(view.buyGetFreeButton, this, [this] { StoreSaleModel::Instance().ClaimFreePack(ShopItemID); }, false);
    OnClick(view.buyGetSpinButton, this, &StorePurchaseItemController::OnSpinClick);
    OnClick(view.infoButton, this, &StorePurchaseItemController::OnInfoClick);
    // Sales start and end by themselves while the shop is open, so the terms are checked
    // repeatedly.
    CallEvery(this, 1, 1, &StorePurchaseItemController::KeepTermsTrue);
}

// What the player relies on when he pays: the row he is charged for, whether a sale runs, and
// whether a bonus comes with it. A changed purchase count is not among them and needs a Refresh
// from elsewhere.
StorePurchaseItemController::Terms StorePurchaseItemController::TermsNow() const {
    const StoreSaleModel& sales = StoreSaleModel::Instance();
    return {sales.RowToBuy(ShopItemID), sales.SaleIsOpen(ShopItemID), NewChefModel::Instance().HasBonusFor(ShopItemID)};
}

void StorePurchaseItemController::KeepTermsTrue() {
    // Idle until a Refresh has found a row, and cheap after that, as the cell is only redrawn on a
    // difference.
    if (shopConfig && TermsNow() != shownTerms) Refresh();
}

void StorePurchaseItemController::Refresh() {
    // Ids below 1 mean that no pack is set. The cell then stays as it is.
    shopConfig = ShopItemID < 1 ? nullptr : StoreUIModel::GetShopConfigById(ShopItemID);
    if (!shopConfig) return;
    shownTerms = TermsNow();
    // Without a sale this is a default model, so the steps below can read it without a check.
    sale = StoreSaleModel::Instance().GetGemSaleConfig(ShopItemID).value_or(StoreSaleConfigModel{});
    view.priceGroup->SetActive(true);
    // Shown again at each Refresh, because the free and spin steps only ever hide it. Without this
    // it would stay hidden after a free pack was claimed.
    view.button.node->SetActive(true);
    // Emptied before the new chef's offer may add its display again; otherwise each Refresh would
    // add one more.
    view.reminderRoot->DestroyChildrenNow();
    RefreshGemInfo();
    RefreshHandselMultiples();
    RefreshSecondDiscount();
    RefreshBuyGetFree();
    RefreshBuyGetSpin();
    RefreshBadge();
    RefreshPrice();
    NewChefModel::Instance().TryAddItemCellDisplay(*this, ShopItemID);
    // The discount is a fraction: 0.25 gives "25%" and 0.125 gives "12.5%".
    Text more = Format("{0:0.##}%", shopConfig->discount * 100);
    view.moreText->SetText(shopConfig->discount > 0 ? LocalizationManager::Instance().GetLocalizedStringWithFormats(
                                                          "&key.UI_store_buygems_more_desc_text", {more})
                                                    : "");
    // A sale says enough by itself.
    bool isOnSale = StoreSaleModel::Instance().SaleIsOpen(ShopItemID) || view.reminderRoot->ChildCount() > 0;
    // Reminders count as a sale too, which is why this follows TryAddItemCellDisplay.
    view.moreText.node->SetActive(!isOnSale);
    // Overrides RefreshBadge, so it has to come after it.
    if (isOnSale) view.mostAndBest->SetActive(false);
}

void StorePurchaseItemController::RefreshGemInfo() {
    ShowStoreSprite(view.purchaseIcon, shopConfig->icon);
    view.purchaseIcon->SetNativeSize();
    view.noads.node->SetActive(EndsAds(*shopConfig));
}

void StorePurchaseItemController::RefreshHandselMultiples() {
    bool isOpen = StoreSaleModel::Instance().IsHandselMultiplesOpen(ShopItemID);
    // StoreSaleData1 is the number of extra portions: 2 makes the factor 3, and a pack of 100 gems
    // shows 300. With the sale closed the factor is 1 and both numbers agree.
    int factor = isOpen ? sale.StoreSaleData1 + 1 : 1;
    view.originalGemNumber.node->SetActive(isOpen);
    view.handselMultiplesRoot->SetActive(isOpen);
    view.originalGemNumber->SetText(Utils::FormatNumber(FirstAmount(*shopConfig)));
    // Widened before multiplying, so a large pack times its factor doesn't overflow an int.
    view.nowGemNumber->SetText(Utils::FormatNumber(int64_t(FirstAmount(*shopConfig)) * factor));
    view.handselMultiplesNum->SetText(Utils::TimesText(factor));
}

void StorePurchaseItemController::RefreshSecondDiscount() {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    // The old price appears only once the discount applies, while the banner shows for as long as
    // the sale is open.
    view.originalPriceNumber.node->SetActive(sales.IsSecondDiscountDiscount(ShopItemID));
    view.secondDiscountRoot->SetActive(sales.IsSecondDiscountOpen(ShopItemID));
    if (!view.secondDiscountRoot->IsActive()) return;
    // StoreSaleData1 is the place of the cheaper purchase, so one less comes before it. With 3 the
    // banner reads buy 2, get 1; with 2 it reads buy 1 and has no bar.
    SaleBanner{view.progressBar, view.progressText, view.secondDiscountBuyText, view.secondDiscountGetText}.Show(
        sale.StoreSaleData1 - 1, 1, sale.BuyCount());
    view.secondDiscountNum->SetText(ToText(sale.StoreSaleData2));
}

void StorePurchaseItemController::RefreshBuyGetFree() {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    view.buyGetFreeRoot->SetActive(sales.IsBuyGetFreeOpen(ShopItemID));
    view.buyGetFreeButton.node->SetActive(sales.IsBuyGetFreeFree(ShopItemID));
    // A free pack that is due replaces the buy button, so the player can't pay by mistake.
    if (view.buyGetFreeButton.node->IsActive()) view.button.node->SetActive(false);
    if (!view.buyGetFreeRoot->IsActive()) return;
    SaleBanner{view.buyGetFreeProgressBar, view.buyGetFreeProgressText, view.buyGetFreeBuyText, view.buyGetFreeGetText}
        .Show(sale.StoreSaleData1, sale.StoreSaleData2, sale.BuyCount());
}

void StorePurchaseItemController::RefreshBuyGetSpin() {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    view.buyGetSpinRoot->SetActive(sales.IsBuyGetSpinOpen(ShopItemID));
    view.buyGetSpinButton.node->SetActive(sales.IsBuyGetSpinSpin(ShopItemID));
    // As with the free pack, a spin that has been earned must be used before the next purchase.
    if (view.buyGetSpinButton.node->IsActive()) view.button.node->SetActive(false);
    if (!view.buyGetSpinRoot->IsActive()) return;
    // The bar stops at its goal: with 3 to buy and a count of 4 it shows "3/3".
    SaleBanner{view.buyGetSpinProgressBar, view.buyGetSpinProgressText, view.buyGetSpinBuyText, view.buyGetSpinGetText}
        .Show(sale.StoreSaleData1, sale.StoreSaleData2, std::min(sale.BuyCount(), sale.StoreSaleData1));
}

void StorePurchaseItemController::RefreshBadge() {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    int deal = shopConfig->best_deal;
    // Asked without this pack's id: a live gem sale takes the badge off packs that aren't part of
    // it, too.
    view.mostAndBest->SetActive(deal != 0 && !sales.HasGemSaleLive());
    view.infoButton.node->SetActive(sales.SaleIsOpen(ShopItemID));
    // Another number leaves the badge's picture and texts alone.
    if (deal != 1 && deal != 2) return;
    view.mostAndBestBg->sprite = ResourcesManager::Instance().GetSpriteVariant(
        "StoreAtlas", deal == 1 ? "shop_icon_tag_best" : "shop_icon_tag_most");
    view.mostAndBestBest->SetActive(deal == 1);
    view.mostAndBestMose->SetActive(deal == 2);
}

void StorePurchaseItemController::RefreshPrice() {
    // The pack's own row gives the old price; the new one comes from the row that would really be
    // charged, the same that OnPurchaseClick buys.
    PriceLabel::Show(view.originalPriceNumber, ShopItemID);
    PriceLabel::Show(view.nowPriceText, StoreSaleModel::Instance().RowToBuy(ShopItemID));
}

// Nobody pays for what he wasn't shown.
void StorePurchaseItemController::OnPurchaseClick() {
    // Covers the time between two checks: if the terms changed meanwhile, the tap only redraws the
    // cell and the player has to tap again.
    if (TermsNow() != shownTerms) return Refresh();
    StoreUIModel& hub = StoreUIModel::Instance();
    if (CanReachStore()) hub.Purchase(StoreSaleModel::Instance().RowToBuy(ShopItemID), hub.m_IAPBIPara);
}

// The sale may end while the wheel turns: the spin counts for the one that it was earned in.
void StorePurchaseItemController::OnSpinClick() {
    // An outdated button only causes a redraw.
    if (!StoreSaleModel::Instance().IsBuyGetSpinSpin(ShopItemID)) return Refresh();
    // The lambda holds its own copy of the sale, because a Refresh during the spin may replace the
    // member. Reward and count then go to the same sale, by its StoreSaleInsId, and the event
    // comes last so that listeners see both.
    StoreSaleBuyGetSpinSpinController::Open(
        sale.GetSpinConfig(), StoreSaleModel::GetBuyGetSpinSpinRewardIndex(sale), [sale = sale] {
            StoreSaleModel::AddSpinReward(sale);
            StoreSaleModel::Instance().AddBuyCount(sale.ShopItemId, sale.StoreSaleInsId);
            EventDispatcher::Instance().DispatchEvent(RefreshPurchaseStoreEvent());
        });
}

void StorePurchaseItemController::OnInfoClick() {
    Text description = StoreSaleModel::Instance().GetDescStringa(ShopItemID);
    // Without a description there is nothing to tell, so no empty box opens.
    if (!description.IsEmpty()) TipBoxController::Open(description, view.infoButton.node, 0, -60);
}

}  // namespace store
