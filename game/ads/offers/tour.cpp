/*
 * Stages windows that depend on ads, or on a promoted game, so that they look the same on each
 * run. A stop puts the player at home past a chosen level, decides whether a video counts as
 * loaded, then opens its window or taps the button that does. Availability is forced through the
 * checks of AdLogicManager, so no real ad has to arrive.
 */
#include "game/ui/tour.h"

#include "engine/assets/assets.h"
#include "game/ads/offers/free_reward_windows.h"
#include "game/ads/offers/mysterious_gift_ad_controller.h"
#include "game/ads/offers/promo_controller.h"
#include "game/ads/offers/tour_videos.h"
#include "game/analytics/plugins/plugin_records.h"
#include "game/net/messages/bi.h"
#include "game/ui/popup_manager.h"

namespace ads {

// A check answers true when it refuses, hence the negation. This takes the place of the no-fill
// check alone: level, count and pause checks still decide. AdLogicManager::Init writes the same
// interstitial entry, so an override made before it would be lost.
static void SetAdsThere(AD_Type type, bool areThere) {
    AdLogicManager::Instance().RegisterFailDelegate(type, AdFailedReason::CommonMonetizationEventReasonAdNofill,
                                                    [areThere](const Text&) { return !areThere; });
}

void WithholdAdsOnTour() {
    SetAdsThere(AD_Type::RewardVideo, false);
    SetAdsThere(AD_Type::Interstitial, false);
}

// Interstitials stay as they were, so a stop that offers videos still gets none between its
// screens.
void OfferVideosOnTour() { SetAdsThere(AD_Type::RewardVideo, true); }

TOUR_STOP(FreeReward, RVFreeRewardController) {
    tour.Home({.pastLevel = 1041});
    OfferVideosOnTour();
    tour.Wait(1.1f);
    tour.Tap("VideoButton");
    tour.leftBy = {"notice/CloseButton"};
}

TOUR_STOP(FreeRewardEarned, RVGetRewardController) {
    tour.Home({.pastLevel = 1041});
    RVGetRewardController::Open(VideoPosition::VideoGemButton);
}

static void OfferMysteryGift(Tour& tour) {
    tour.Home({.pastLevel = 1053});
    OfferVideosOnTour();
    PopupManager::Instance().IsPopupWindownExist = false;
    MysteriousGiftAdController::Open();
}

TOUR_STOP(MysteryGift, MysteriousGiftAdController) {
    OfferMysteryGift(tour);
    // The same button is listed twice here, while MysteryGiftRefused taps it once itself and lists
    // it once.
    tour.leftBy = {"Root/close", "Root/close"};
}

TOUR_STOP(MysteryGiftRefused, MysteriousGiftAdController) {
    OfferMysteryGift(tour);
    tour.Tap("Root/close");
    tour.leftBy = {"Root/close"};
}

TOUR_STOP(Promotion, PromoController) {
    tour.Home({.pastLevel = 1011});
    PromotionManager& promotion = PromotionManager::Instance();
    // The picture goes in under the appName used below, before the list is taken, so that it is
    // not lacking and nothing is fetched.
    promotion.PromotionTextures["Fair"] = Assets::Current().Load<Sprite>("town/ferris_wheel");
    promotion.TakeConfig(R"({"apps": [{"appName": "Fair", "platforms": [3], "minLevel": 1011}]})");
    // Since this showing is not counted, the stop can be run again with the same outcome.
    PromotionManager::TryPopPromotion(true);
    tour.leftBy = {"Promotion/close"};
}

}  // namespace ads
