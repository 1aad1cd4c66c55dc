// The base of all that the second game shows: its views, their parts, its flights. An element is a component on the
// node that it shows. It opens ("Appear"), takes taps, closes ("Disappear") and is removed, all in fixed steps.
//
//     class TopView : public UIElement {
//         COMPONENT(TopView)
//         void OnCreate() override {
//             UIElement::OnCreate();
//             BindButtonEvent("Root/SetBtn", [this] { OpenSettings(); });
//             bar = BindElement<CurrencyBar>("Root");
//         }
//     };
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "engine/ui/pointer.h"
#include "game/second_game/framework/state_machine.h"
#include "game/ui/ui_window_data.h"

namespace engine {
class Animator;
class Button;
class Toggle;
}  // namespace engine

namespace second_game {

// What an element is handed when it opens: any plain struct, or nothing. `data.Get<MyData>()` reads it.
struct UIData : UIWindowData {
    using UIWindowData::UIWindowData;
    bool canvasHeight = false;  // for a view: below the root that fits the height
};

class UIElement;

class UIStateBase : public State<UIStateBase> {
public:
    void Enter(const StateData& param) override;
    void FixedUpdate(float deltaTime) override;

protected:
    UIElement* view = nullptr;

private:
    float tickDuration = 1;
};

class UIElement : public Component {
public:
    // Runs OnCreate and OnOpen.
    void Create(const UIData& data);
    // Its parts first, then itself.
    virtual void FixedUpdate(float deltaTime);
    // Open, not closing, and so is every element above it. Only then do taps count.
    bool IsNormalState() const;
    // From the moment that it is told to close.
    bool IsClosing() const;

    // --- children; none when missing. An empty path is the element's own node ---
    Ref<Node> BindItem(TextView path) const { return node->Find(path); }
    template <class T>
    Ref<T> BindItem(TextView path, Ref<Node> root = nullptr) const {
        Ref<Node> child = (root ? root.Get() : node)->Find(path);
        return child ? child->Get<T>() : nullptr;
    }

    // --- parts ---
    template <class T>
    Ref<T> BindElement(Ref<Node> obj, const UIData& data = {}) {
        if (!obj) return nullptr;
        Ref<T> element = obj->Add<T>();
        Adopt(element, data);
        return element;
    }
    template <class T>
    Ref<T> BindElement(TextView path, const UIData& data = {}) {
        return BindElement<T>(BindItem(path), data);
    }
    template <class T>
    Ref<T> AddElement(Ref<Node> obj, Ref<Node> parentNode, const UIData& data = {}) {
        if (obj && parentNode) obj->SetParent(parentNode, Keep::Local);
        return BindElement<T>(obj, data);
    }
    // On a new copy of that template.
    template <class T>
    Ref<T> AddElement(TextView filePath, Ref<Node> parentNode, const UIData& data = {}) {
        return BindElement<T>(CopyTemplate(filePath, parentNode), data);
    }
    // At the next fixed step, without waiting for its animation.
    void RemoveSubview(Ref<UIElement> part) { pendingToRemove.push_back(part); }
    void RemoveFromParent();
    // Runs the OnRemove of all parts, the deepest first.
    void RemoveSubViewsCascade();

    // --- input. The click sounds also while the element takes no taps; the first two replace earlier listeners ---
    Ref<Button> BindButtonEvent(TextView path, Function<void()> call, bool playCommonSound = true);
    Ref<Toggle> BindToggleEvent(TextView path, Function<void(bool)> call, Function<void()> forbidCallback = {});
    Ref<PointerTrigger> BindTriggerEvent(TextView path, Function<void(const PointerEvent&)> call, PointerKind kind);

    // --- the animator on its own node. All answer seconds, 0 without such a state ---
    virtual float PlayAnim(TextView animName);
    float PlayOpenAnim() { return PlayAnim(OpenAnimName()); }
    // At least as long as that of the elements above it.
    float PlayCloseAnim();
    float GetCloseTime() const;
    float GetAnimTime(TextView animName) const;
    void PauseAnim();
    void ResumeAnim();

protected:
    virtual TextView OpenAnimName() const { return "Appear"; }
    virtual TextView CloseAnimName() const { return "Disappear"; }

    // Who overrides these four calls its base.
    virtual void OnCreate();
    virtual void OnOpen(const UIData& data);
    virtual void OnClose();
    virtual void OnRemove();
    // The open animation is over.
    virtual void OnOpenFinish() {}
    // At the first step of each state, then every second.
    virtual void TickUpdate() {}

    // In place of its other listeners. No sound for an empty path.
    Ref<Button> BindClick(Ref<Button> button, Function<void()> call, TextView sound);

    Ref<Animator> viewAnimator;

private:
    friend class UIStateBase;
    friend class UIStateNormal;
    friend class UIStateClose;

    void Adopt(Ref<UIElement> part, const UIData& data);
    static Ref<Node> CopyTemplate(TextView filePath, Ref<Node> parentNode);
    void ClearSubViews();
    void Remove();

    Ref<UIElement> parent;
    List<Ref<UIElement>> subViews, pendingToRemove;
    StateMachine<UIStateBase> stateMachine;
    // A listener can't hold a function itself.
    List<Function<void()>> clickCalls;
    List<Function<void(bool)>> toggleCalls;
    List<Function<void(const PointerEvent&)>> triggerCalls;
    float normalAniSpeed = 1;
    bool isRemoved = false;
};

}  // namespace second_game
