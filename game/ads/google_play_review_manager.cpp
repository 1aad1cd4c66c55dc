/*
 * Fetches and launches the store's rating sheet. PrepareAsync sets isPrepared when the store
 * agrees, and OpenReviewAsync uses it up; failures end in the log, so callers hear nothing.
 */
#include "game/ads/google_play_review_manager.h"

#include "engine/outside/sheets.h"
#include "game/ads/max_tracking_manager.h"
#include "game/core/debug_util.h"

namespace ads {

Routine GooglePlayReviewManager::PrepareAsync() {
    ReviewError error = co_await Outside<ReviewFlow>().Request();
    if (error == ReviewError::StoreNotFound) co_return DebugUtil::Log("In App Review: this device has no store");
    if (error != ReviewError::NoError) co_return DebugUtil::LogError("In App Review Prepare Error : {0}", error);
    isPrepared = true;
}

Routine GooglePlayReviewManager::OpenReviewAsync() {
    // The flag is cleared before the wait, so a second call during a launch is refused, and a
    // failed launch needs a new preparation.
    if (!std::exchange(isPrepared, false))
        co_return DebugUtil::LogError("In App Review Launch Error : no review information was fetched");
    ReviewError error = co_await Outside<ReviewFlow>().Launch();
    if (error != ReviewError::NoError) co_return DebugUtil::LogError("In App Review Launch Error : {0}", error);
    MaxTrackingManager::Instance().TrackProductReview();
}

}  // namespace ads
