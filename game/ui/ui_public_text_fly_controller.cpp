/*
 * Shows each hint as a copy of a hidden sample node and closes the whole window by a timer that
 * restarts with each accepted hint.
 */
#include "game/ui/ui_public_text_fly_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"

namespace ui {

constexpr float FlyingTextCloseSeconds = 5;
constexpr int MostFlyingTexts = 10;

void UIPublicTextFlyController::Popup(TextView msg) {
    auto window = UIManager::GetOpenedWindow<UIPublicTextFlyController>();
    if (!window) window = UIManager::OpenWindow<UIPublicTextFlyController>("UIPublicTextFly");
    if (window) window->OnPopup(msg);
}

void UIPublicTextFlyController::PrivateAwake() {
    goTemplate = GetItem("Animator");
    // The sample stays inactive; OnPopup switches on each copy.
    goTemplate->SetActive(false);
}

void UIPublicTextFlyController::OnPopup(TextView msg) {
    // The count only grows. An eleventh hint is dropped here, before the timer, so it doesn't put
    // off the closing either.
    if (curCount >= MostFlyingTexts) return;
    ++curCount;
    Ref<Node> hint = goTemplate->Copy();
    hint->SetActive(true);
    GetItem<LocalizeTextMeshUi>("TxtType", hint)->SetText(LocalizationManager::Instance().GetLocalizedString(msg));
    lateClose.Stop();
    lateClose = Start(LateClose());
}

Routine UIPublicTextFlyController::LateClose() {
    co_await Seconds(FlyingTextCloseSeconds);
    Disappear();
}

}  // namespace ui
