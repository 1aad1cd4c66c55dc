// Deleting the account, in two steps: what it means, then a word to type. The device is wiped only when the server has
// deleted.
#pragma once

#include "engine/ui/input_field.h"
#include "game/second_game/views/brenvik_view.h"

namespace second_game {

class UIBrenvikDeleteAccount : public BrenvikPopupView {
    COMPONENT(UIBrenvikDeleteAccount)
public:
    static constexpr TextView TemplatePath = "Brenvik/UI/Social/UIDeleteAccountPop";

    static void Open() { BrenvikUI::Show<UIBrenvikDeleteAccount>(); }

private:
    void OnCreate() override;
};

class UIBrenvikDeleteConfirm : public BrenvikPopupView {
    COMPONENT(UIBrenvikDeleteConfirm)
public:
    static constexpr TextView TemplatePath = "Brenvik/UI/Social/UIDeleteConfirm", ConfirmString = "delete";

    static void Open() { BrenvikUI::Show<UIBrenvikDeleteConfirm>(); }

private:
    void OnCreate() override;
    void OnInputChanged(const Text& text);
    void SetConfirmEnable(bool enable);
    void OnConfirmClick();
    static void OnRequestFinished();
    static void FinishDeleteAccount();

    Ref<Node> confirmBtn, greyConfirmBtn;
    bool requesting = false;
};

}  // namespace second_game
