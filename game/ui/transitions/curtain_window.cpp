/*
 * Takes a curtain through Showing, Loading and Hiding, with touch off from its opening to its
 * closing. Cover queues callbacks while the screen isn't covered, and Appear calls them once it
 * is. FixedFrame starts Lift when three things hold: the curtain is in Loading, readyToHide is
 * set, and the drawing can be uncovered.
 */
#include "game/ui/transitions/curtain_window.h"

#include "engine/base/error.h"
#include "engine/motion/animator.h"
#include "engine/ui/drawing.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_root.h"

namespace ui {

void CurtainWindow::OnOpenWindow(const UIWindowData& data) {
    UIRoot::Instance().EnableTouch(false);
    Cover(data.Get<Data>().onShowAnimationFinished);
}

void CurtainWindow::Cover(Function<void()> shown) {
    // A new caller needs the cover, so an earlier request to lift no longer counts.
    readyToHide = false;
    if (status == Status::Loading) return Tell(shown);
    waitingForCover.push_back(shown);
    // An Appear under way will tell this caller too. If the curtain is lifting instead, Lift is
    // stopped before it closes the window, and the curtain appears anew.
    if (status == Status::Showing && moving.IsRunning()) return;
    moving.Stop();
    moving = Start(Appear());
}

Routine CurtainWindow::Appear() {
    status = Status::Showing;
    if (WindowAnimator()) WindowAnimator()->Play(appearClip);
    co_await Seconds(CommonUtils::GetAnimTime(WindowAnimator(), appearClip));
    // Set before the callbacks run, so that one which calls Cover again is told at once instead of
    // queued.
    status = Status::Loading;
    for (const Function<void()>& shown : std::exchange(waitingForCover, {})) Tell(shown);
}

// One who fails behind the curtain will never ask it to lift.
void CurtainWindow::Tell(const Function<void()>& shown) {
    if (!Guarded("the work behind a curtain", shown)) readyToHide = true;
}

void CurtainWindow::AskToLift(Function<void()> hidden) {
    onHidden = hidden;
    readyToHide = true;
}

void CurtainWindow::FixedFrame() {
    if (status == Status::Loading && readyToHide && Drawing::Current().CanBeUncovered()) moving = Start(Lift());
}

Routine CurtainWindow::Lift() {
    // Leaving Loading keeps FixedFrame from starting a second Lift.
    status = Status::Hiding;
    OnLifting();
    if (WindowAnimator()) WindowAnimator()->Play(disappearClip);
    co_await Seconds(CommonUtils::GetAnimTime(WindowAnimator(), disappearClip));
    // Copied first, because closing may destroy this window along with its members.
    Function<void()> hidden = onHidden;
    isPlayDefaultCloseAudio = false;  // to the player it has gone already
    CloseWindowWithinUIMgr();
    hidden();
}

void CurtainWindow::OnCloseWindow(bool) { UIRoot::Instance().EnableTouch(true); }

}  // namespace ui
