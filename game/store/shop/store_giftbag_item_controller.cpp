/*
 * Fills a small bundle cell for windows outside the shop and starts its purchase. SetData only
 * stores the row and its bundle; the first frame binds the view and draws it. A later change of
 * row therefore needs SetData and then ReloadFromData, which must not run before the view is
 * bound. The row is kept by address and has to outlive the cell.
 */
#include "game/store/shop/store_giftbag_item_controller.h"

#include "game/config/texts/amount_texts.h"
#include "game/core/utils/string_utils.h"
#include "game/core/utils/utils.h"
#include "game/store/price_label.h"
#include "game/store/shop/shop_cells.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/res_util.h"

namespace store {

void ListFurtherRewards(const List<UIItemData>& rewards, Ref<Node> parent, bool withTimes) {
    // Clears the old entries first, so a reload doesn't list them twice. With no second reward the
    // parent ends up empty.
    parent->DestroyChildrenNow();
    for (int i = 1; i < rewards.size(); ++i) {
        Ref<Node> entry = CreateShopNode("StoreGiftbagReward", parent);
        entry->Find("Text")->Get<LocalizeTextMeshUi>()->SetText(withTimes ? StringUtils::TimesText(rewards[i])
                                                                          : StringUtils::AmountText(rewards[i]));
        entry->Find("Image")->Get<Image>()->sprite = ResUtil::GetIcon(rewards[i].id);
    }
}

void StoreGiftbagItemController::SetData(const TableShop& cfg) {
    ShopConfigCfg = &cfg;
    BundleCfg = BundleOf(cfg);
}

void StoreGiftbagItemController::FirstFrame() {
    view.Bind(node);
    OnClick(view.button, this, &StoreGiftbagItemController::OnPurchaseClick);
    ReloadFromData();
}

void StoreGiftbagItemController::ReloadFromData() {
    // Also covers a cell that was never given a row.
    if (!BundleCfg) return;
    view.name->SetTerm(BundleCfg->name);
    ShowStoreSprite(view.icon, BundleCfg->icon);
    view.noAds->SetActive(EndsAds(*ShopConfigCfg));
    PriceLabel::Show(view.price, ShopConfigCfg->id);
    List<UIItemData> rewards = StringUtils::StringToRewardDatas(BundleCfg->bundleItemList);
    // The layout needs a first reward and at least one more; with fewer, the amounts and the badge
    // stay as they were.
    if (rewards.size() < 2) return;
    view.firstAmount->SetText(Utils::FormatNumber(rewards[0].count));
    ListFurtherRewards(rewards, view.content, true);

    int deal = ShopConfigCfg->best_deal;
    view.badge->SetActive(deal != 0);
    // 0 hides the badge, 1 makes it "best" and 2 "most". Another number shows it with the picture
    // and texts it had.
    if (deal != 1 && deal != 2) return;
    ShowStoreSprite(view.badgeImage, deal == 1 ? "shop_icon_tag_best" : "shop_icon_tag_most");
    view.best->SetActive(deal == 1);
    view.most->SetActive(deal == 2);
}

void StoreGiftbagItemController::OnPurchaseClick() {
    Ref<StoreUIController> shop = StoreUIController::GetUI();
    // The purchase carries the open shop's IAPBIPara, or an empty one when the cell is used
    // without the shop.
    if (ShopConfigCfg && CanReachStore())
        StoreUIModel::Instance().Purchase(ShopConfigCfg->id, shop ? shop->IAPBIPara : StoreUIModel::IAPBIPara{});
}

}  // namespace store
