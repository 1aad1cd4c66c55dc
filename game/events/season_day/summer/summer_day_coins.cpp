#include "game/events/season_day/summer/summer_day_coins.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/events/event_config.h"
#include "game/events/season_day/season_names.h"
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
    ShowAdd(SummerDay().CanPurchaseCoin());
}

void SummerDayCoinNumber::ShowAdd(bool isShown) {
    node->Get<Button>()->interactable = isShown;
    node->Find("BgImage/AddImage")->SetActive(isShown);
}

void SummerDayCoinNumber::onAddButtonClick() { SummerDayBuyPropNoticeController::Open(); }

void SummerDayBuyPropNoticeController::Open() {
    if (SummerCoinsRow()) OfSummer.Open<SummerDayBuyPropNoticeController>("BuyPropNotice");
}

void SummerDayBuyPropNoticeController::PrivateAwake() {
    int shopId = SummerCoinsRow()->id;
    FindObj("Root/Number")->Get<Label>()->text = Format("x{0}", FirstAmount(*SummerCoinsRow()));
    FindObj("Root/BuyButton/Text")->Get<Label>()->text = StoreUIModel::Instance().GetPrice(shopId);
    BindEvent("Root/CloseButton", [this] { Close(); });
    BindEvent("Root/BuyButton",
              [shopId] { SummerDayActivityModel::PurchaseCoin(shopId, RewardSource::SummerDayMainController); });
    CountDown(SummerDay());
}

}  // namespace events::season_day
