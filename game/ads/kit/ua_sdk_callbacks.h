// What the kit tells of its ads. It raises an event by its name; listeners hear it in the next frame, in the order of
// the raising.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/callbacks.h"
#include "game/core/singletons.h"

namespace ads {

struct UaAdInfo {
    Text AdUnitIdentifier, AdFormat, NetworkName, Placement;
    double Revenue = 0;
};

class UaSdkCallbacks : public Singleton<UaSdkCallbacks> {
public:
    using AdEvent = Callbacks<const Text& /*unitId*/, const UaAdInfo&>;
    struct AdEvents {
        AdEvent OnAdLoadedEvent, OnAdLoadFailedEvent, OnAdDisplayedEvent, OnAdDisplayFailedEvent, OnAdClickedEvent,
            OnAdRevenuePaidEvent, OnAdReceivedRewardEvent, OnAdHiddenEvent;
    };

    Callbacks<> OnSdkInitializedEvent;
    AdEvents Rewarded, Interstitial, Banner;

    // From any thread. The keys of the properties are the names of UaAdInfo's members.
    static void ForwardEvent(const Text& eventName, const Map<Text, Text>& properties = {});

private:
    const AdEvent* EventNamed(TextView name) const;
};

}  // namespace ads
