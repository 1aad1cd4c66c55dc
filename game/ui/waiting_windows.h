// The windows that take all touches while the game waits, and give up after a time. Features use waiting_manager.h.
#pragma once

#include "engine/assets/view.h"
#include "engine/scene/routine.h"
#include "engine/ui/graphic.h"
#include "game/ui/ui_window.h"

namespace ui {

struct WaitingData {
    float TimeOut = 30;  // game seconds
    float Delay = 0;     // real seconds
};

class UIWaitingController : public UIWindow {
    COMPONENT(UIWaitingController)
public:
    using Data = WaitingData;

    // It is seen at once, whatever the delay. While it is open, its count begins anew.
    static void Open(float timeout, float delay, Function<void()> onTimeout);

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Waiting; }
    void Frame() override;
    // Who waits no longer has waited long enough.
    bool OnBack() override;

private:
    void PrivateAwake() override { isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false; }

    float secondsLeft = 10;
    Function<void()> onTimeout;
};

struct WaitingView : View {
    VIEW(WaitingView, "Prefabs/UI/Basic/Waiting")
    Bound<Node> spinner{this, "Image"};
};

// A plain spinner, unseen until its delay is over.
class WaitingController : public UIWindow {
    COMPONENT(WaitingController)
public:
    using Data = WaitingData;

    void Frame() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
    Routine ShowAfter(float seconds);
    void SetBackdropAlpha(float alpha);

    WaitingView view;
    Ref<Graphic> backdrop;
    float backdropAlpha = 1, secondsLeft = 0;
};

}  // namespace ui
