// What analytics hear of ads.
#pragma once

#include "game/ads/ad_logic_manager.h"

namespace ads {

// A button has come into the player's sight.
void ReportVideoOffered(const Text& placement);
void ReportOfferWallOffered(const Text& placement);

// Buttons ask many times a second: most reasons are sent only once the asking has stopped.
void ReportVideoRefused(const Text& placement, AdFailedReason reason);
void ReportInterstitialRefused(const Text& placement, AdFailedReason reason);

// These reach the disk in the same frame, since the player may not come back from an ad.
void ReportVideoDisplay(const Text& placement, const List<Text>& details = {});
void ReportInterstitialDisplay(const Text& placement, const List<Text>& details = {});
void ReportOfferWallDisplay(const Text& placement);

void ReportVideoWatched(const Text& placement, const List<Text>& details = {});
void ReportVideoCancelled(const Text& placement);
void ReportInterstitialShown(const Text& placement, const List<Text>& details = {});
void ReportOfferWallShown(const Text& placement);
void ReportWatchMilestone(const Text& name);

void ReportFreeVideoTapped();
void ReportMysteryGiftShown();
void ReportMysteryGiftClaimed(UIItemData reward);

}  // namespace ads
