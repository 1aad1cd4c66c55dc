/*
 * Runs the countdown of two windows shown during a wait. Opening one sets secondsLeft, Frame takes
 * the game time off it, and at zero the window closes itself. One calls back first; the other
 * turns a spinner, which a routine may hold back for a while.
 */
#include "game/ui/waiting_windows.h"

#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "game/core/debug_util.h"
#include "game/ui/ui_manager.h"

namespace ui {

constexpr int SpinnerCanvasOrder = 8;
constexpr float SpinnerDegreesPerSecond = -200;

void UIWaitingController::Open(float timeout, float /*delay*/, Function<void()> onTimeout) {
    Ref<UIWaitingController> window = UIManager::OpenWindow<UIWaitingController>("Basic/UIWaiting");
    if (!window) return;
    window->secondsLeft = timeout;
    window->onTimeout = onTimeout;
}

void UIWaitingController::Frame() {
    secondsLeft -= Engine::Current().clock.frameTime;
    if (secondsLeft > 0 || !IsWindowOpened()) return;
    // Taken out before the call, so that it runs once and a callback that opens another wait can
    // store a new one. With Open(30) inside it, secondsLeft is 30 again and the window stays.
    std::exchange(onTimeout, {})();
    if (secondsLeft <= 0) CloseWindowWithinUIMgr();  // unless the callback has begun another wait
}

bool UIWaitingController::OnBack() {
    std::exchange(onTimeout, {})();
    return UIWindow::OnBack();
}

void WaitingController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    for (Ref<Canvas> canvas : node->AllBelow<Canvas>(true)) canvas->order = SpinnerCanvasOrder;
    backdrop = node->Get<Graphic>();
    // Read before ShowAfter can set it to 0, as this is what the backdrop returns to.
    backdropAlpha = backdrop->colour->a;
}

void WaitingController::OnOpenWindow(const UIWindowData& data) {
    Data wait = data.Get<Data>();
    // The count includes the delay: TimeOut 30 and Delay 2 leave about 28 seconds of spinner.
    secondsLeft = wait.TimeOut;
    Start(ShowAfter(wait.Delay));
    DebugUtil::Log("Waiting Show");
}

Routine WaitingController::ShowAfter(float seconds) {
    if (seconds > 0) {
        view.spinner->SetActive(false);
        SetBackdropAlpha(0);
        co_await RealSeconds(seconds);
    }
    view.spinner->SetActive(true);
    SetBackdropAlpha(backdropAlpha);
}

void WaitingController::SetBackdropAlpha(float alpha) {
    Colour colour = backdrop->colour;
    colour.a = alpha;
    backdrop->colour = colour;
}

void WaitingController::Frame() {
    float frameTime = Engine::Current().clock.frameTime;
    view.spinner->SetLocalRotation(view.spinner->LocalRotation() *
                                   Quat::Euler({0, 0, SpinnerDegreesPerSecond * frameTime}));
    secondsLeft -= frameTime;
    if (secondsLeft <= 0) CloseWindowWithinUIMgr();
}

}  // namespace ui
