// What every provider has to tell of its ads: to the AdsManager through the hub's dispatcher, and to analytics.
#pragma once

#include <array>

#include "game/analytics/plugins/plugin_records.h"
#include "game/rooms.h"

namespace ads {

// To the hub's login service, if there is one.
void LogAdEvent(AD_Type type, AD_Event_Type event);

void TellAdLoaded(const PluginDefine& provider, AD_Type type);
void TellAdLoadFailed(const PluginDefine& provider, AD_Type type, const Text& message);
// Each show ends in one of these two.
void TellAdClosed(const PluginDefine& provider, AD_Type type, bool isRewardEarned);
void TellAdNotShown(const PluginDefine& provider, AD_Type type);

// The seconds to wait for the next load, when so many had failed in a row before the one that has just failed.
inline int SecondsBeforeReload(int earlierFailures) {
    constexpr std::array RetryCounts = {1, 2, 4, 8, 16, 32};
    return RetryCounts[std::min<int>(earlierFailures, RetryCounts.size() - 1)];
}

}  // namespace ads
