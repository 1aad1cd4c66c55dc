// Tells the ad mediation's tracker what the player does. No tracker is started yet, so what it is told is dropped.
#pragma once

#include "game/core/singletons.h"

namespace ads {

class MaxTrackingManager : public Manager<MaxTrackingManager> {
    COMPONENT(MaxTrackingManager)
public:
    void TrackSignUp() {}
    void TrackAccountVerificationStart() {}
    void TrackAccountVerificationComplete() {}
    void TrackLogin() {}
    void TrackPurchase() {}
};

}  // namespace ads
