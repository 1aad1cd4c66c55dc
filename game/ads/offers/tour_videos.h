// On the tour no ad comes, so that every window looks the same each time. A stop that wants to show its video button
// calls OfferVideosOnTour first; the button then shows as its rules say, whether a video is loaded or not.
#pragma once

#include "game/rooms.h"

namespace ads {

void WithholdAdsOnTour();
void OfferVideosOnTour();

}  // namespace ads
