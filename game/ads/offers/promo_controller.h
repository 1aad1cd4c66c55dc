// The picture of another game, and the way to its page in the store. Its data is the PromotionApp.
#pragma once

#include "engine/ui/image.h"
#include "game/ads/offers/promotion_manager.h"
#include "game/ui/ui_window_controller.h"

namespace ads {

class PromoController : public UIWindow {
    COMPONENT(PromoController)

    struct PromoView : View {
        VIEW(PromoView, "Prefabs/UI/Cooking/Common/Promo")
        Bound<Image> picture{this, "Promotion/Picture"};
        Bound<Button> close{this, "Promotion/close"};
        Bound<Button> play{this, "Promotion/Play"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    PromoView view;
    PromotionApp app;
};

}  // namespace ads
