// What the save counts of ads. Days are those of the device's calendar, times its milliseconds.
#pragma once

#include "game/save/meta/ad_records.h"

namespace ads::AdCounters {

// As it was saved, perhaps on another day.
StorageAd& Record();
bool IsOfToday();
// The same, emptied first if the day has changed.
StorageAd& Today();
void resetAdStorage();

// 0 is no start. One that lies in the future counts as long ago, so that a clock set back locks nothing.
bool HasPauseEnded(uint64_t startMs, int seconds);

void CountVideo(int placeId);
void CountIntersitial(int placeId);
void initPlayTimeIntersitial(int placeId);
// Whoever has just watched a video is spared the next interstitial.
void ResetIntersitialCDWhenWatchVideo();

// Reports the 15th, 20th, 30th and 50th video of a UTC day.
void AddRewardWatchCount();

}  // namespace ads::AdCounters
