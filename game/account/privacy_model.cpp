/*
 * Keeps the player's consent in two places, the device's preferences and the save, and lets a
 * caller wait until either of them has it.
 */
#include "game/account/privacy_model.h"

#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/account/windows/privacy_policy_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace account {

constexpr TextView ConsentKey = "GDPR";

bool PrivacyModel::ShouldShowPrivacy() const {
    return !GetStorage<StorageGlobal>().Privacy_agreed && !Engine::Current().preferences.Has(ConsentKey);
}

void PrivacyModel::SetPrivacyAgreed(bool agreed) {
    if (agreed) Engine::Current().preferences.SetInt(ConsentKey, 1);
    GetStorage<StorageGlobal>().Privacy_agreed = agreed;
}

Task<> PrivacyModel::TryToShowPrivacyAsync() {
    if (!ShouldShowPrivacy()) co_return;
    PrivacyPolicyController::Open();
    // Waits for the recorded consent, not for the window to close, so consent that reaches the
    // save another way ends the wait too.
    co_await Until([this] { return !ShouldShowPrivacy(); });
}

}  // namespace account
