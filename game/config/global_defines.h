// Fixed numbers and names that several features share.
#pragma once

namespace config {

namespace GlobalDefines {
constexpr float DelayCloseDuration = 1;  // seconds that a tip stays
constexpr int OneHourMillSecond = 3'600'000;
constexpr int OneDayMillSecond = 24 * OneHourMillSecond;
}  // namespace GlobalDefines

namespace GlobalExtensionDataKey {
constexpr const char* AutoPlayStoryValue = "AutoPlayStoryValue";
constexpr const char* CanShowCG = "CanShowCG";  // lets the opening video start
}  // namespace GlobalExtensionDataKey

}  // namespace config
