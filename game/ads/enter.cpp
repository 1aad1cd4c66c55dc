// How this room is tied into those below it.
#include "game/account/account_manager.h"
#include "game/ads/max_tracking_manager.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/offers/free_reward_windows.h"
#include "game/ads/offers/mysterious_gift_ad_controller.h"
#include "game/ads/outside/crashlytics_init.h"
#include "game/ads/outside/deep_link_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/framework/start_hooks.h"
#include "game/save/save_news.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace ads {

// Account events become tracking events. The end of a verification is tracked whatever its
// outcome; with isLoggedIn true a login is tracked as well, so that one signal gives two events.
static void EnterTracker() {
    SaveNews::SignedUp.Enter([] { MaxTrackingManager::Instance().TrackSignUp(); });
    AccountManager::VerificationStarted.Enter([] { MaxTrackingManager::Instance().TrackAccountVerificationStart(); });
    AccountManager::VerificationCompleted.Enter([](bool isLoggedIn) {
        MaxTrackingManager::Instance().TrackAccountVerificationComplete();
        if (isLoggedIn) MaxTrackingManager::Instance().TrackLogin();
    });
}

static void EnterPluginHub() {
    // The result is dropped on purpose: asking for the instance is all that this start consists
    // of.
    HubHooks::StartDeepLinks.Enter([] { DeepLinkPlugin::Instance(); });
    HubHooks::AddFirebaseInitialiser.Enter([](Ref<Node> host) { host->Add<CrashlyticsInit>(); });
    HubHooks::StartAds.Enter([](bool isLowPowerDevice) {
        // The pointer is set before Initialize, so code that runs during the initialization
        // already finds the manager through SDK.
        SDK::GetInstance().adsManager = &AdsManager::Instance();
        AdsManager::Instance().Initialize(isLowPowerDevice);
    });
    HubHooks::ClearAds.Enter([] { AdsManager::Instance().Clear(); });
}

// Mostly stores functions for later. PopupManager is the exception: its instance is needed right
// here, to add a listener to it.
void EnterFeature() {
    EnterTracker();
    EnterPluginHub();
    StartHooks::InitAdLogic.Enter([] { AdLogicManager::Instance().Init(); });
    // The ad rows are checked again at each tidying, not just once at the launch.
    PopupManager::Instance().Tidying.Add(&PopupManager::Instance(), [] { AdLogicManager::Instance().UpdateConfig(); });
    PopupManager::OpenMysteriousGift.Enter(&MysteriousGiftAdController::Open);
    HomeButtons::Enter(HomeButton::FreeVideo, {.open = &RVFreeRewardController::Open});
}

}  // namespace ads
