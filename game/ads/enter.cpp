// How this room is tied into those below it.
#include "game/ads/max_tracking_manager.h"
#include "game/save/save_news.h"

namespace ads {

void EnterFeature() {
    SaveNews::SignedUp.Enter([] { MaxTrackingManager::Instance().TrackSignUp(); });
}

}  // namespace ads
