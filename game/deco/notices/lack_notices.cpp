/*
 * Opens the notices for missing keys and crystals and wires their buttons when the window awakes.
 * In both, the button for more closes the notice before it opens the next screen, so the two do
 * not overlap. The crystal notice also fills two offers from the shop table, each of which buys
 * directly.
 */
#include "game/deco/notices/lack_notices.h"

#include "game/assets/resources_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/utils/utils.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/price_label.h"
#include "game/store/product_kinds.h"
#include "game/store/store_ui_controller.h"
#include "game/store/store_ui_model.h"
#include "game/ui/res_util.h"

namespace deco {

constexpr int SmallCrystalPackId = 7, LargeCrystalPackId = 8;  // rows of the shop

void NoticeLackOfKeyController::Open() { UIManager::OpenWindow<NoticeLackOfKeyController>("UIWorld/NoticeLackOfKey"); }

void NoticeLackOfKeyController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &NoticeLackOfKeyController::Disappear);
    BindEvent(view.more, [this] {
        Disappear();
        CookingDataUtils::OpenCookingStart(-1);
    });
}

void NoticeLackOfCrystalController::Open() {
    UIManager::OpenWindow<NoticeLackOfCrystalController>("UIWorld/NoticeLackOfCrystal", {}, true);
}

void NoticeLackOfCrystalController::PrivateAwake() {
    // Two views share one node: the first has the buttons common to both notices, the second the
    // offers. Both must be bound before Offer touches the items.
    view.Bind(node);
    offers.Bind(node);
    Offer(*offers.first, SmallCrystalPackId);
    Offer(*offers.second, LargeCrystalPackId);
    BindEvent(view.close, &NoticeLackOfCrystalController::Disappear);
    BindEvent(view.more, [this] {
        Disappear();
        StoreUIController::Open({MonetizationIAPEventPlacement::PlacementMapShop},
                                {{.data1 = "candy", .Source = OpenStoreSource::LackCrystal}},
                                ItemEffectType::RedDiamond);
    });
}

void NoticeLackOfCrystalController::Offer(CrystalOffersView::CrystalItem& item, int shopId) {
    const TableShop* row = GameConfigManager::Instance().GetShopConfig(shopId);
    // A pack without a row in the shop is hidden, and its button gets no handler.
    item.Root()->SetActive(row != nullptr);
    if (!row) return;
    PriceLabel::Show(item.price, shopId);
    item.amount->text = Utils::TimesText(FirstAmount(*row));
    // Where no icon is found, the sprite of the template stays; the picture below is treated
    // likewise.
    if (Ref icon = ResUtil::GetIcon(ResourceId(FirstRewardId(*row)))) item.icon->sprite = icon;
    if (Ref picture = ResourcesManager::Instance().GetSpriteVariant("UIStoreAtlas", row->icon))
        item.picture->sprite = picture;
    // The id is captured by value, because the handler runs long after this call has returned.
    BindEvent(item.buy, [shopId] { StoreUIModel::Instance().Purchase(shopId, {}, RewardSource::Other); });
}

}  // namespace deco
