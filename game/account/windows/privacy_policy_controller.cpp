/*
 * Runs the consent window: it opens the two documents on request and, on agreement, records the
 * consent, reports it, tells the rest of the game and closes.
 */
#include "game/account/windows/privacy_policy_controller.h"

#include "engine/outside/device.h"
#include "game/account/account_reports.h"
#include "game/account/privacy_model.h"
#include "game/core/events/app_events.h"
#include "game/core/settings/configuration_controller.h"
#include "game/ui/ui_manager.h"

namespace account {

void PrivacyPolicyController::Open() { UIManager::OpenWindow<PrivacyPolicyController>("PrivacyPolicy"); }

void PrivacyPolicyController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    BindEvent(view.agree, &PrivacyPolicyController::OnOkButton);
    // The address is looked up at the tap, not when the button is bound.
    BindEvent(view.privacy,
              [] { Outside<HostDevice>().OpenAddress(ConfigurationController::Instance().PrivacyPolicyURL); });
    BindEvent(view.terms,
              [] { Outside<HostDevice>().OpenAddress(ConfigurationController::Instance().TermsOfServiceURL); });
}

void PrivacyPolicyController::FirstFrame() { ReportConsentAsked(); }

void PrivacyPolicyController::OnOkButton() {
    // Recorded before the event goes out, so that a listener that asks PrivacyModel already finds
    // the consent.
    PrivacyModel::Instance().SetPrivacyAgreed(true);
    ReportConsentGiven();
    EventDispatcher::Instance().DispatchEvent(PrivacyAcceptedEvent());
    Disappear();
}

}  // namespace account
