// A window that covers the screen, tells its caller, and stays until it is asked to go. Touch is off as long as it is
// there. Whoever asks for it is called back once the screen is covered, also when it is open or on its way out already.
#pragma once

#include "game/ui/ui_window_controller.h"

namespace ui {

class CurtainWindow : public UIWindowController {
public:
    enum class Status { Showing, Loading, Hiding };
    struct Data {
        Function<void()> onShowAnimationFinished;
    };

    Status CurrentStatus() const { return status; }

    UIWindowLayer WindowLayer() const override { return UIWindowLayer::Loading; }
    // Over the roots of effects and guides, which lie above ordinary windows; under the floating tips.
    int JumpOrder() const override { return 9000; }
    bool OnBack() override { return true; }
    void FixedFrame() override;

protected:
    CurtainWindow(TextView appearClip, TextView disappearClip) : appearClip(appearClip), disappearClip(disappearClip) {}

    // None when its template is missing: the callback has come at once then.
    template <class Curtain>
    static Ref<Curtain> Draw(TextView path, Function<void()> shown) {
        if (Ref<Curtain> open = UIManager::GetOpenedWindow<Curtain>()) {
            open->Cover(shown);
            return open;
        }
        Ref<Curtain> curtain = UIManager::OpenWindow<Curtain>(path, Data{shown});
        if (!curtain) shown();
        return curtain;
    }
    // It lifts once it has covered the screen, and calls back when it is gone.
    void AskToLift(Function<void()> hidden);

    virtual void OnLifting() {}
    void OnOpenWindow(const UIWindowData& data) override;
    void OnCloseWindow(bool destroy) override;

private:
    void Cover(Function<void()> shown);
    Routine Appear();
    void Tell(const Function<void()>& shown);
    Routine Lift();

    const TextView appearClip, disappearClip;
    Status status = Status::Showing;
    bool readyToHide = false;
    List<Function<void()>> waitingForCover;
    Function<void()> onHidden;
    RunningRoutine moving;
};

}  // namespace ui
