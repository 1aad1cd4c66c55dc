// Some events also go to outside services. Which to which stands in content/Settings/ThirdPartyTracking.json; the
// queue holds that table and forwards by it (BIManager::ThirdPartyTrack).
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace engine {
struct AnalyticsParameter;  // engine/outside/reporting.h
}

namespace analytics {

struct ThirdPartyTrackingConfig {
    Text eventName{};
    bool enableAdjust = false, enableFirebase = false, enableFacebook = false;
    Text adjustEventToken{};
};

// One object, its members in the order of the list.
Text ParametersAsJson(const List<AnalyticsParameter>& parameters);

}  // namespace analytics
