// The game's side of the attribution service, which knows what brought the player to install. It doesn't start the
// service yet, and so learns nothing from it.
#pragma once

#include "engine/outside/reporting.h"
#include "game/rooms.h"

namespace analytics {

class AdjustPlugin {
public:
    // What the service has told; each is none until then.
    Text GetTrackeeID() const { return cachedAdjustId; }
    Text GetInviteCode() const { return inviteCode; }
    Text GetIdfa() const { return idfa; }
    const std::optional<InstallOrigin>& GetAdjustAttribution() const { return attributionData; }

    // Goes with everything that is tracked later.
    void SetSessionParameter(const Text& key, const Text& value) {
        Outside<AttributionService>().SetCallbackParameter(key, value);
    }
    void SetPushToken(const Text& token) {
        if (!token.IsEmpty()) Outside<AttributionService>().SetPushToken(token);
    }

    Text cachedAdjustId, inviteCode, idfa;
    std::optional<InstallOrigin> attributionData;
};

}  // namespace analytics
