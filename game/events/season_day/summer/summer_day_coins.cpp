/*
 * Shows the player's summer coins with a button to the offer, and runs the offer's window. The bar
 * lets its button work only while the event is open and CanPurchaseCoin holds, and checks this
 * again when it is enabled and after a purchase. The offer stands on one row of the store's table,
 * found by its product type.
 */
#include "game/events/season_day/summer/summer_day_coins.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/utils.h"
#include "game/events/season_day/season_names.h"
#include "game/store/price_label.h"
#include "game/store/product_kinds.h"

namespace events::season_day {

static const TableShop* SummerCoinsRow() {
    return FirstRowOf(GameConfigManager::Instance().ShopConfigs, &TableShop::productType,
                      SummerDayBuyPropNoticeController::ProductType);
}

void SummerDayCoinNumber::Created() {
    SetUp(ResourceId::SummerDayCoin, node->Find("BgImage/__Image")->Get<Image>(),
          node->Find("BgImage/__QuantityText")->Get<Label>());
    BindAddButtons();
    EventDispatcher::Instance().AddEventListener(EventEnum::SummderDayCoinPurchasedSuccessfully, this,
                                                 &SummerDayCoinNumber::Refresh);
}

void SummerDayCoinNumber::Enabled() {
    ResBar::Enabled();
    Refresh();
}

void SummerDayCoinNumber::HideAdd() {
    // Nothing here sets it back, so the bar stays without its button from then on.
    leadsToOffer = false;
    Refresh();
}

void SummerDayCoinNumber::Refresh() {
    bool isShown = leadsToOffer && SummerDay().IsActivityOpened() && SummerDay().CanPurchaseCoin();
    node->Get<Button>()->interactable = isShown;
    node->Find("BgImage/AddImage")->SetActive(isShown);
}

void SummerDayCoinNumber::onAddButtonClick() { SummerDayBuyPropNoticeController::Open(source); }

void SummerDayBuyPropNoticeController::Open(RewardSource source) {
    // PrivateAwake reads the row without a check, so a missing row has to stop here. The source is
    // set once the window exists; the buy button reads it at the tap, not when it is bound.
    if (SummerCoinsRow()) OfSummer.Open<SummerDayBuyPropNoticeController>("BuyPropNotice")->source = source;
}

void SummerDayBuyPropNoticeController::PrivateAwake() {
    int shopId = SummerCoinsRow()->id;
    FindObj("Root/Number")->Get<Label>()->text = Utils::TimesText(FirstAmount(*SummerCoinsRow()));
    PriceLabel::Show(FindObj("Root/BuyButton/Text")->Get<Label>(), shopId);
    BindEvent("Root/CloseButton", [this] { Close(); });
    BindEvent("Root/BuyButton", [this, shopId] { SummerDayActivityModel::PurchaseCoin(shopId, source); });
    CountDown(SummerDay());
}

}  // namespace events::season_day
