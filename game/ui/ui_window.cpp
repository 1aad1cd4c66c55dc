/*
 * Takes a window through its life as a chain of phases. Enter makes each change of phase here and
 * first cancels the motion begun before. PlayDisappearAnim and FinishDisappearing show the picture
 * leaving, then run an action; Internal_CloseWindow and FinishClosing do the closing proper, with
 * an optional hide state before it and a fade after it. The end is DestroyUI or HideUI, as
 * toBeDestroyed says. OnOpenWindow, OnCloseWindow and the action after disappearing may open or
 * close the window again, so its state is checked after them.
 */
#include "game/ui/ui_window.h"

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/drawing.h"
#include "engine/ui/group.h"
#include "engine/ui/layout.h"
#include "engine/ui/rich_label.h"
#include "game/config/sfx_name_const.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_manager.h"

namespace ui {

namespace {

constexpr const char* AppearState = "appear";
constexpr const char* DisappearState = "disappear";

bool IsOfThePicture(Component* part) {
    return As<CanvasPart>(part) || As<Animated>(part) || As<LayoutPart>(part) || As<LayoutElement>(part);
}

// Leaves of a tree only what draws, places and moves: none of the game's code runs in it from here on.
void KeepOnlyThePicture(Node& window) {
    for (Ref<Component> part : window.AllBelow<Component>(true)) {
        if (IsOfThePicture(part.Get())) continue;
        part->StopRoutines();
        part->Destroy();
    }
}

// Those of the kit fill themselves; any other plain label holds a key.
void LocalizePlainLabels(Node& window) {
    for (Ref<Label> label : window.AllBelow<Label>(true))
        if (!label->text->IsEmpty() && !label->node->Get<AbstractLocalize>() && !As<RichLabel>(label.Get()))
            label->text = LocalizationManager::Instance().GetLocalizedString(Trim(*label->text));
}

}  // namespace

void UIWindow::Created() {
    WindowCanvas = node->GetOrAdd<Canvas>();
    WindowCanvas->ownOrder = true;
    WindowCanvas->takesTouches = true;
    // Comes before PrivateAwake, so that texts set there aren't taken for keys.
    LocalizePlainLabels(*node);
    animator = node->Get<Animator>();
    if (animator) HearClipEvent(this, "Disappear", &UIWindow::FinishDisappearing);
    PrivateAwake();
}

// Ends the motion so far, and with it the call that was to follow it.
void UIWindow::Enter(Phase next) {
    motion.Kill();
    afterDisappearing = {};
    // A tween cut short would leave root at some size in between; the size from before it is put
    // back, once.
    if (root && rootScale) root->SetLocalScale(*std::exchange(rootScale, std::nullopt));
    if (std::exchange(phase, next) == next) return;
    Ref<Group> group = node->GetOrAdd<Group>();
    group->interactable = next == Phase::Resting;
    // Until the fade a leaving window still swallows touches, though it no longer answers them.
    group->blocksHits = next != Phase::FadingOut;
}

// --- opening ---------------------------------------------------------------------------------------------------------

void UIWindow::OpenWindow(const UIWindowData& data) {
    Enter(Phase::Resting);
    isOpen = true;
    node->SetActive(true);
    OnOpenWindow(data);
    OpenWindowAudio();
    if (isOpen && phase == Phase::Resting && WindowAnimator()) WindowAnimator()->Play(ShowAnimationName());
}

void UIWindow::OpenWindowAudio() {
    if (isPlayDefaultOpenAudio) AudioLogicManager::Instance().PlaySound(SfxNameConst::panel_in);
}

void UIWindow::PlayAppearAnim(Function<void()> action) {
    // A disappearing under way is called off, together with its action, but a closing is not.
    if (phase > Phase::Disappearing) return;
    Enter(Phase::Resting);
    if (animator) {
        animator->Play(AppearState);
        motion = CallAfter(this, CommonUtils::GetAnimTime(animator, AppearState), action).Unscaled(animator->unscaled);
    } else if (root) {
        rootScale = root->LocalScale();
        motion = CommonUtils::TweenOpen(root, action);
    } else {
        action();
    }
}

// --- closing ---------------------------------------------------------------------------------------------------------

void UIWindow::PlayDisappearAnim(Function<void()> action) {
    if (phase != Phase::Resting) return;
    if ((!animator && !root) || Drawing::Current().IsAwaited(*node)) return action();
    Enter(Phase::Disappearing);
    // Set after Enter, which clears it.
    afterDisappearing = action;
    if (animator) {
        animator->Play(DisappearState);
        motion = CallAfter(this, CommonUtils::GetAnimTime(animator, DisappearState), &UIWindow::FinishDisappearing)
                     .Unscaled(animator->unscaled);
    } else {
        // Read after Enter has put back the scale of an opening it cut short; else a half-grown
        // size would be kept.
        rootScale = root->LocalScale();
        motion = CommonUtils::TweenClose(root, [this] { FinishDisappearing(); }).OwnedBy(this);
    }
}

// Also the end of a clip that the window has played itself.
void UIWindow::FinishDisappearing() {
    if (phase > Phase::Disappearing) return;
    // Copied before Enter empties it.
    Function<void()> action = afterDisappearing;
    Enter(Phase::Resting);
    Text played = animator ? animator->State() : Text();
    Guarded("the end of a window's disappearing", action);
    // An action that leaves the animator in the same state, such as "disappear", has brought
    // nothing back, so the window closes. After one that calls PlayAppearAnim the state is
    // "appear", and the window stays. Without an animator this is left to the action.
    bool isStillGone = animator && animator->State() == played;
    if (isStillGone && isOpen && phase == Phase::Resting) Disappear();
}

bool UIWindow::OnBack() {
    PlayClickSound();
    if (WindowType() == UIWindowType::FullScreen) return false;
    if (!IsDisappearing()) Disappear();
    return true;
}

void UIWindow::CloseWindowWithinUIMgr(bool destroy, bool resumeFullWindow) {
    // One that is on its way out must not close its successor.
    UIManager& manager = UIManager::Instance();
    if (manager.AllUIWindows().Get(&Type()) == Ref(this))
        manager.InternalCloseWindow(Type(), destroy, resumeFullWindow);
}

void UIWindow::Internal_CloseWindow(bool destroy) {
    if (phase == Phase::FadingOut) FinishHiding();
    bool isUnderWay = phase == Phase::PlayingHideState || phase == Phase::Closing;
    // While a closing is under way a second call can only add the destroying: true, then false,
    // still destroys. Otherwise the new wish replaces the old.
    toBeDestroyed = destroy || (isUnderWay && toBeDestroyed);
    if (isUnderWay) return;
    if (!isOpen || !WindowAnimator() || HideAnimationName().empty()) return FinishClosing();
    Enter(Phase::PlayingHideState);
    WindowAnimator()->Play(HideAnimationName());
    float seconds = CommonUtils::GetAnimTime(WindowAnimator(), HideAnimationName());
    motion = CallAfter(this, seconds, &UIWindow::FinishClosing).Unscaled();
}

void UIWindow::FinishClosing() {
    // Read before Enter overwrites the phase; a window that has played its hide state gets no
    // fade.
    bool hasPlayed = phase == Phase::PlayingHideState;
    // In this phase a call of Internal_CloseWindow from within OnCloseWindow returns without
    // starting a second closing.
    Enter(Phase::Closing);
    Guarded("the closing of a window", [this] { OnCloseWindow(toBeDestroyed); });
    if (phase != Phase::Closing) return;  // it has opened itself again
    // One that has stepped aside is not seen to close.
    if (isOpen && IsLive() && isPlayDefaultCloseAudio) AudioLogicManager::Instance().PlaySound(SfxNameConst::panel_out);
    float seconds = std::exchange(isOpen, false) && !hasPlayed ? FadeOut() : 0;
    Enter(Phase::FadingOut);
    DebugUtil::Log("WindowClose:{0}", WindowName);
    toBeDestroyed ? DestroyUI(seconds) : HideUI(seconds);
}

// Answers how long the picture still has to stay. What nobody has seen yet needn't be seen to go.
float UIWindow::FadeOut() {
    if (Drawing::Current().IsAwaited(*node)) return 0;
    if (!fadesOut || !animator || !animator->IsLive() || !animator->HasState(DisappearState)) return 0;
    if (animator->State() != DisappearState) animator->Play(DisappearState);
    // A state of 0.5 seconds that is 0.6 through leaves 0.2. Past its end the result is zero or
    // less, on which DestroyUI and HideUI act at once.
    return animator->StateSeconds() * (1 - animator->NormalisedTime());
}

void UIWindow::DestroyUI(float afterSeconds) {
    if (afterSeconds <= 0) return node->Destroy();
    node->SetName("Closed");
    KeepOnlyThePicture(*node);
    // The timer hangs on the node, not on this window, which KeepOnlyThePicture has just removed
    // along with the game's other parts.
    CallAfter(Ref(node), afterSeconds, &Node::Destroy).Unscaled();
}

void UIWindow::HideUI(float afterSeconds) {
    StopRoutines();
    SetEnabled(false);
    if (afterSeconds <= 0) return FinishHiding();
    motion = CallAfter(this, afterSeconds, &UIWindow::FinishHiding).Unscaled();
}

void UIWindow::FinishHiding() {
    node->SetActive(false);
    // HideUI switched the component off for the fade; the next opening needs it on.
    SetEnabled(true);
    Enter(Phase::Resting);
}

// Separate ifs, since each step can lead into the next: the end of a disappearing may start the
// hide state, and the end of that the fade. A window to be destroyed is left to its timer.
void UIWindow::FinishLeaving() {
    if (phase == Phase::Disappearing) FinishDisappearing();
    if (phase == Phase::PlayingHideState) FinishClosing();
    if (phase == Phase::FadingOut && !toBeDestroyed) FinishHiding();
}

// --- children --------------------------------------------------------------------------------------------------------

Ref<Node> UIWindow::FindObj(TextView path, Ref<Node> parent) const { return (parent ? parent : Ref(node))->Find(path); }

Ref<Node> UIWindow::FindTarget(TextView target, Ref<Node> parent) const {
    Ref<Node> child = FindObj(target, parent);
    // The error names the window's node even when the search began at parent.
    if (!child) DebugUtil::LogError("未找到　{0}/{1}", node->Name(), target);
    return child;
}

}  // namespace ui
