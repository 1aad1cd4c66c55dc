// How this room is tied into those below it.
#include "game/account/account_manager.h"
#include "game/ads/max_tracking_manager.h"
#include "game/save/save_news.h"

namespace ads {

void EnterFeature() {
    SaveNews::SignedUp.Enter([] { MaxTrackingManager::Instance().TrackSignUp(); });
    AccountManager::VerificationStarted.Enter([] { MaxTrackingManager::Instance().TrackAccountVerificationStart(); });
    AccountManager::VerificationCompleted.Enter([](bool isLoggedIn) {
        MaxTrackingManager::Instance().TrackAccountVerificationComplete();
        if (isLoggedIn) MaxTrackingManager::Instance().TrackLogin();
    });
}

}  // namespace ads
