/*
 * Runs two windows that cover a change of scene. The striped curtains leave their states to
 * CurtainWindow: Show covers the screen and Hide asks them to lift. The paper sheet needs no such
 * request, as StartAnimation opens it, waits for the length of its clip, read once in
 * PrivateAwake, and closes it.
 */
#include "game/ui/transitions/transition_windows.h"

#include "engine/motion/animator.h"
#include "game/config/global_template_path.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/animation_utils.h"

namespace ui {

void PlayTransitionMusic() { AudioLogicManager::Instance().PlayMusic("bgm_common/sfx_enter_game", false); }

void UILoading_cutainsController::PrivateAwake() { PlayTransitionMusic(); }

void UILoading_cutainsController::Show(Function<float()>, Function<void()> onShowAnimationFinished) {
    // If the curtains are open already, Draw passes the callback to them instead of opening the
    // window again.
    Draw<UILoading_cutainsController>(GlobalTemplatePath::UILoading_cutains, onShowAnimationFinished);
}

void UILoading_cutainsController::Hide(Function<void()> onAnimationFinished) {
    auto curtains = UIManager::GetOpenedWindow<UILoading_cutainsController>();
    if (!curtains) return;
    // This may come while the curtains are still closing: the request is kept until they cover the
    // screen. The callback for their end is empty, since the caller's own is called right below.
    curtains->AskToLift({});
    onAnimationFinished();
}

void UITransitionToBluePrintController::PrivateAwake() {
    animLength = CommonUtils::GetAnimTime(WindowAnimator(), animStateName);
}

Routine UITransitionToBluePrintController::StartAnimation() {
    auto wipe = UIManager::OpenWindow<UITransitionToBluePrintController>("UITransition/UITransitionToBluePrint");
    if (!wipe) co_return;
    co_await Seconds(wipe->animLength);
    // Tested again, as the window may have been destroyed during the wait.
    if (wipe) wipe->Disappear();
}

float UITransitionToBluePrintController::GetAnimationLength() {
    auto wipe = UIManager::GetOpenedWindow<UITransitionToBluePrintController>();
    return wipe ? wipe->animLength : 0;
}

}  // namespace ui
