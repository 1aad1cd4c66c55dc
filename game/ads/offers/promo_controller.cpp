/*
 * Shows the downloaded picture of the game it is given as data, and keeps that game for the Play
 * button, which reads it when tapped.
 */
#include "game/ads/offers/promo_controller.h"

namespace ads {

void PromoController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &PromoController::Disappear);
    BindEvent(view.play, [this] { PromotionManager::TryPlayPormotionApp(app); });
}

void PromoController::OnOpenWindow(const UIWindowData& data) {
    app = data.Get<PromotionApp>();
    view.picture->sprite = PromotionManager::Instance().PromotionTextures.Get(app.appName);
}

}  // namespace ads
