// Asks for consent to the privacy policy and the terms. There is no way past it but to agree.
#pragma once

#include "engine/assets/view.h"
#include "game/ui/ui_window.h"

namespace account {

struct PrivacyPolicyView : View {
    VIEW(PrivacyPolicyView, "Prefabs/UI/PrivacyPolicy")
    Bound<Button> agree{this, "PrivacyPolicy/UI/AgreeButton"};
    Bound<Button> privacy{this, "PrivacyPolicy/UI/BtnPrivacyPolicy"};
    Bound<Button> terms{this, "PrivacyPolicy/UI/BtnPolicyTerm"};
};

class PrivacyPolicyController : public UIWindow {
    COMPONENT(PrivacyPolicyController)
public:
    static void Open();

    bool OnBack() override { return true; }
    void FirstFrame() override;

private:
    void PrivateAwake() override;
    void OnOkButton();

    PrivacyPolicyView view;
};

}  // namespace account
