/*
 * Each frame, one component copies its reference's position and the other hides its node when the
 * reference is near or gone.
 */
#include "game/core/spare/followers.h"

namespace core {

// Compared with a squared length, so the distance itself is about 1.41.
constexpr float NearSquaredDistance = 2;

void PositionFollower::Frame() {
    if (reference) node->SetPosition(reference->Position());
}

void DistanceWatcher::Frame() {
    if (!reference || (reference->Position() - node->Position()).SquaredLength() < NearSquaredDistance)
        node->SetActive(false);
}

}  // namespace core
