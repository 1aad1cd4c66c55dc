/*
 * Turns game events into named events with text parameters, which all go to the ad network through
 * Track.
 */
#include "game/ads/max_tracking_manager.h"

#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "engine/outside/ads.h"

namespace ads {

void MaxTrackingManager::TrackLevelStart(int levelId) { Track("level_start", {{"value", ToText(levelId)}}); }

void MaxTrackingManager::TrackLevelComplete(int levelId) { Track("level_complete", {{"value", ToText(levelId)}}); }

void MaxTrackingManager::TrackEarnsResource(const Text& resourceType, int count) {
    // Widened before abs, since the lowest int has no positive counterpart in 32 bits.
    TrackResource(resourceType, std::abs(int64_t(count)));
}

void MaxTrackingManager::TrackConsumesResource(const Text& resourceType, int count) {
    // Spending is sent below zero whichever sign comes in: 5 and -5 both give -5.
    TrackResource(resourceType, -std::abs(int64_t(count)));
}

void MaxTrackingManager::TrackResource(const Text& resourceType, int64_t change) {
    Track("virtual_resource_transaction", {{"resource_type", resourceType}, {"value", ToText(change)}});
}

void MaxTrackingManager::Track(const Text& name, const Map<Text, Text>& parameters) {
    Guarded(name, [&] { Outside<AdNetwork>().TrackEvent(name, parameters); });
}

}  // namespace ads
