#include "game/deco/notices/lack_notices.h"

#include "game/progress/cooking_data_utils.h"
#include "game/store/store_ui_controller.h"

namespace deco {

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
    view.Bind(node);
    BindEvent(view.close, &NoticeLackOfCrystalController::Disappear);
    BindEvent(view.more, [this] {
        Disappear();
        StoreUIController::Open({MonetizationIAPEventPlacement::PlacementMapShop},
                                {{.data1 = "candy", .Source = OpenStoreSource::LackCrystal}},
                                ItemEffectType::RedDiamond);
    });
}

}  // namespace deco
