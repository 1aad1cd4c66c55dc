// Whether the player has agreed to the privacy policy. Nothing of the launch goes on before that.
#pragma once

#include "engine/scene/task.h"
#include "game/core/singletons.h"

namespace account {

class PrivacyModel : public Singleton<PrivacyModel> {
public:
    // Consent is recorded on the device and in the save; either is enough.
    bool ShouldShowPrivacy() const;
    void SetPrivacyAgreed(bool agreed);
    // Asks the player if need be, and is done once there is consent.
    Task<> TryToShowPrivacyAsync();
};

}  // namespace account
