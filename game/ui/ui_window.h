// The base of every window. The window manager adds it to the root of its template:
//
//     class ShopController : public UIWindowController {
//         COMPONENT(ShopController)
//         void PrivateAwake() override {
//             view.Bind(node);
//             BindEvent(view.buy, &ShopController::OnBuy);
//             BindEvent("Root/CloseButton", &ShopController::Disappear);
//         }
//         void OnOpenWindow(const UIWindowData& data) override { Show(data.Get<ShopData>()); }
//         ShopView view;
//     };
//
// A template of the kit comes and goes with its clips by itself. Nothing waits for that: a window that names no hide
// state is closed within the call, and only its picture stays for the length of the clip.
#pragma once

#include "engine/motion/tween.h"
#include "game/ui/clicks.h"
#include "game/ui/ui_window_data.h"

namespace engine {
class Animator;
class Canvas;
}  // namespace engine

namespace ui {

enum class UIWindowType { FullScreen, Popup, Fixed };
// In the order in which they are drawn.
enum class UIWindowLayer { None, BackGround, Normal, NormalTop, Guide, Tips, Notice, Effect, Waiting, Loading, Max };

class UIWindow : public Component {
public:
    Text WindowName;  // the path that it was opened from
    Ref<Canvas> WindowCanvas;
    bool isPlayDefaultOpenAudio = true, isPlayDefaultCloseAudio = true;
    bool Pausing = false, OnSnaping = false;  // of a full-screen window with another one above it

    virtual UIWindowType WindowType() const { return UIWindowType::Popup; }
    virtual UIWindowLayer WindowLayer() const { return UIWindowLayer::Normal; }
    // How far its sorting order lies above that of the window below; at least this high.
    virtual int JumpOrder() const { return 1; }

    // Also while its hide state plays.
    bool IsWindowOpened() const { return isOpen; }
    bool Equals(const UIWindow& other) const { return WindowName == other.WindowName; }

    // How a window closes itself. One that isn't destroyed is kept hidden for the next time.
    void CloseWindowWithinUIMgr(bool destroy = true, bool resumeFullWindow = true);
    void Disappear() { CloseWindowWithinUIMgr(); }
    // Closes any but a full-screen window; true when the key is used up.
    virtual bool OnBack();

    // What a full-screen window is told when another one opens above it, and when it is on top again.
    virtual void OnPause(Ref<UIWindow> /*fromWindow*/) {}
    virtual void OnResume() {}
    virtual void OnSnap(Ref<UIWindow> /*fromWindow*/) {}
    virtual void OnRestoreSnap() {}

    // The state "appear", or without an animator a swelling of `root`; then the action.
    void PlayAppearAnim(Function<void()> action = {});
    // The same for "disappear". Meanwhile it takes no taps and no second such call. After the state, a window that the
    // action has left open is closed.
    void PlayDisappearAnim(Function<void()> action = {});

    // The child at a path below `parent`, or else below the window; none when it is missing.
    Ref<Node> FindObj(TextView path, Ref<Node> parent = nullptr) const;

    // A tap clicks and calls a method of the window, or a lambda. The forms with a path answer that child.
    template <class Window>
    void BindEvent(Ref<Button> button, void (Window::*method)(), bool playAudio = true) {
        OnClick(button, static_cast<Window*>(this), method, playAudio);
    }
    template <class Code>
    void BindEvent(Ref<Button> button, Code code, bool playAudio = true) {
        if constexpr (std::is_invocable_v<Code, Ref<Node>>) {
            OnClick(button, this, [code, button] { code(button->node); }, playAudio);
        } else {
            OnClick(button, this, code, playAudio);
        }
    }
    template <class Code>
    Ref<Node> BindEvent(TextView target, Code code, bool playAudio = true) {
        return BindEvent(target, Ref<Node>(), code, playAudio);
    }
    template <class Code>
    Ref<Node> BindEvent(TextView target, Ref<Node> parent, Code code, bool playAudio = true) {
        Ref<Node> child = FindTarget(target, parent);
        if (Ref<Button> button = child ? child->Get<Button>() : nullptr) BindEvent(button, code, playAudio);
        return child;
    }

    void Created() override;

protected:
    // Once for each instance: finds and binds its children.
    virtual void PrivateAwake() = 0;
    virtual void OnOpenWindow(const UIWindowData&) {}
    virtual void OnCloseWindow(bool /*destroy*/) {}
    virtual void OpenWindowAudio();

    // States to play on opening, and before closing: OnCloseWindow then waits for the clip.
    virtual Ref<Animator> WindowAnimator() const { return animator; }
    virtual TextView ShowAnimationName() const { return {}; }
    virtual TextView HideAnimationName() const { return {}; }

    bool IsDisappearing() const { return phase == Phase::Disappearing; }

    Ref<Node> root;        // what swells when there is no animator
    bool fadesOut = true;  // off: its picture goes the moment it is closed

private:
    friend class UIManager;
    enum class Phase { Resting, Disappearing, PlayingHideState, Closing, FadingOut };

    void OpenWindow(const UIWindowData& data);
    void Internal_CloseWindow(bool destroy);
    // Brings whatever is taking the window away to its end, now.
    void FinishLeaving();

    void FinishDisappearing();
    void FinishClosing();
    float FadeOut();
    void DestroyUI(float afterSeconds);
    void HideUI(float afterSeconds);
    void FinishHiding();
    void Enter(Phase next);
    Ref<Node> FindTarget(TextView target, Ref<Node> parent) const;

    Ref<Animator> animator;
    Phase phase = Phase::Resting;
    Tween motion;  // of the present phase
    std::optional<Vec3> rootScale;
    Function<void()> afterDisappearing;
    bool isOpen = false, toBeDestroyed = false;
};

}  // namespace ui
