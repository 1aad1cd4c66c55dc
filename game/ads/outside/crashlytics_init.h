// Brings up the outside services for analytics, crash reports, remote settings and push messages, once the device has
// what they need. It tells them who the player is, and the server where to send push messages.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/routine.h"
#include "game/core/singletons.h"

namespace ads {

class CrashlyticsInit : public Component {
    COMPONENT(CrashlyticsInit)
public:
    void Created() override { Start(StartServices()); }
    void Frame() override;

private:
    Routine StartServices();
    void GiveUserId();
    void UploadToken();
    void OfferPushedAddress();

    void OnTokenReceived(const Text& token);
    void OnMessageReceived(const Map<Text, Text>& data);

    bool userIdSet = false, tokenUpdated = false;
    Text unsavedToken, pushedAddress;
};

}  // namespace ads
