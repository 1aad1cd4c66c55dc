// Two more windows that cover a change of scene: striped curtains, and a sheet of drawing paper that passes by.
#pragma once

#include "game/ui/transitions/curtain_window.h"

namespace ui {

class UILoading_cutainsController : public CurtainWindow {
    COMPONENT(UILoading_cutainsController)
public:
    static constexpr TextView ANIM_SHOW_NAME = "Loading_cutains_appear";
    static constexpr TextView ANIM_HIDE_NAME = "Loading_cutains_disappear";

    UILoading_cutainsController() : CurtainWindow(ANIM_SHOW_NAME, ANIM_HIDE_NAME) {}

    // Calls back when the screen is covered. It shows no progress.
    static void Show(Function<float()> progressGetter, Function<void()> onShowAnimationFinished);
    // Calls back at once, before the curtains part; never if they aren't there.
    static void Hide(Function<void()> onAnimationFinished);

private:
    void PrivateAwake() override;
};

class UITransitionToBluePrintController : public UIWindowController {
    COMPONENT(UITransitionToBluePrintController)
public:
    static constexpr TextView animStateName = "UI_transition_02";

    // Opens the window, and closes it when the sheet has passed.
    static Routine StartAnimation();
    // In seconds; 0 unless it is open.
    static float GetAnimationLength();

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Guide; }

private:
    void PrivateAwake() override;
    TextView ShowAnimationName() const override { return animStateName; }

    float animLength = 0;
};

// The few notes with which a transition begins.
void PlayTransitionMusic();

}  // namespace ui
