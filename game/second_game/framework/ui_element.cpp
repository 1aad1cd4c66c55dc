/*
 * Runs a view from its creation to its removal, together with its parts, input and animations.
 * Create opens it, and the states lead it on: the open state waits for the open animation, the
 * normal state calls OnOpenFinish and lets input through, the close state waits for the close
 * animation and then calls Remove. FixedUpdate drives this: first the parts, then the removals
 * that are due, then the view's own state.
 */
#include "game/second_game/framework/ui_element.h"

#include "engine/assets/template.h"
#include "engine/audio/audio_source.h"
#include "engine/motion/animator.h"
#include "engine/motion/clip.h"
#include "engine/motion/controller.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/framework/ui_view.h"

namespace second_game {

constexpr TextView CommonClickSound = "Audio/Common/QV6_button_click";

// --- states ----------------------------------------------------------------------------------------------------------

struct UIStateData : StateData {
    explicit UIStateData(UIElement* view) : view(view) {}
    UIElement* view;
};

void UIStateBase::Enter(const StateData& param) {
    State::Enter(param);
    // The cast is unchecked, so whoever sets one of these states must pass a UIStateData. The
    // pointer is copied because param lasts only for Enter.
    view = static_cast<const UIStateData&>(param).view;
}

void UIStateBase::FixedUpdate(float deltaTime) {
    State::FixedUpdate(deltaTime);
    tickDuration += deltaTime;
    if (tickDuration < 1) return;
    // The surplus is kept: a count of 1.2 gives one tick and leaves 0.2. Ticks come while opening
    // and closing, too.
    tickDuration -= 1;
    Guarded("a view's tick failed", [this] { view->TickUpdate(); });
}

class UIStateNormal : public UIStateBase {
public:
    void Enter(const StateData& param) override {
        UIStateBase::Enter(param);
        // This state is already the current one, so IsNormalState can be true within OnOpenFinish.
        view->OnOpenFinish();
    }
};

class UIStateOpen : public UIStateBase {
public:
    void Enter(const StateData& param) override {
        UIStateBase::Enter(param);
        endTime = view->PlayOpenAnim();
    }
    void FixedUpdate(float deltaTime) override {
        UIStateBase::FixedUpdate(deltaTime);
        // The tick in the call above may have closed the view, and going on to normal would undo
        // that. Without an open animation endTime is 0, and this passes in the first step.
        if (GetElapsedTime() >= endTime && !view->IsClosing()) ChangeState<UIStateNormal>(UIStateData(view));
    }

private:
    float endTime = 0;
};

class UIStateClose : public UIStateBase {
public:
    void Enter(const StateData& param) override {
        UIStateBase::Enter(param);
        // On a second OnClose the old state's Exit has already removed the view, so nothing is
        // played any more.
        if (!view->isRemoved) endTime = view->PlayCloseAnim();
        if (endTime == 0) view->Remove();
    }
    void FixedUpdate(float deltaTime) override {
        UIStateBase::FixedUpdate(deltaTime);
        if (GetElapsedTime() >= endTime) view->Remove();
    }
    // Who is told to close a second time goes at once.
    void Exit() override { view->Remove(); }

private:
    float endTime = 0;
};

// --- life ------------------------------------------------------------------------------------------------------------

void UIElement::Create(const UIData& data) {
    viewAnimator = node->Get<Animator>();
    // Noted before OnCreate and OnOpen, which might pause the animator and leave a speed of 0
    // here.
    if (viewAnimator) normalAniSpeed = viewAnimator->speed;
    OnCreate();
    OnOpen(data);
}

void UIElement::OnCreate() {
    if (Ref<AudioSource> source = node->Get<AudioSource>()) source->mute = !Brenvik::Settings::SoundSwitch();
}

void UIElement::OnOpen(const UIData&) { stateMachine.SetState<UIStateOpen>(UIStateData(this)); }

void UIElement::FixedUpdate(float deltaTime) {
    // Parts may come and go meanwhile: new ones wait for the next step, and the smaller size keeps
    // the index in range.
    for (int i = 0, count = subViews.size(); i < std::min(count, subViews.size()); ++i)
        if (subViews[i]) subViews[i]->FixedUpdate(deltaTime);
    ClearSubViews();
    stateMachine.FixedUpdate(deltaTime);
}

void UIElement::OnClose() {
    for (Ref<UIElement> part : List(subViews))
        if (part) part->OnClose();
    stateMachine.SetState<UIStateClose>(UIStateData(this));
}

void UIElement::Remove() {
    // The close state and ClearSubViews may both get here for the same view; only the first call
    // does the work.
    if (std::exchange(isRemoved, true)) return;
    Brenvik::UIManager::Instance().Forget(this);
    OnRemove();
}

void UIElement::OnRemove() {
    subViews.clear();
    node->Destroy();
}

bool UIElement::IsNormalState() const {
    // Asks all the way up, so a button in a part does nothing while the view around it opens or
    // closes.
    return dynamic_cast<UIStateNormal*>(stateMachine.CurrentState()) && (!parent || parent->IsNormalState());
}

bool UIElement::IsClosing() const { return isRemoved || dynamic_cast<UIStateClose*>(stateMachine.CurrentState()); }

// --- parts -----------------------------------------------------------------------------------------------------------

void UIElement::Adopt(Ref<UIElement> part, const UIData& data) {
    // Comes before Create, so that the part can reach its parent while it opens.
    part->parent = this;
    part->Create(data);
    subViews.push_back(part);
}

Ref<Node> UIElement::CopyTemplate(TextView filePath, Ref<Node> parentNode) {
    if (Ref<Template> found = ResTool::Load<Template>(filePath)) return found->Create(parentNode);
    DebugUtil::LogError("SubView Load Failed:{0}", filePath);
    return nullptr;
}

void UIElement::RemoveFromParent() {
    if (parent) parent->RemoveSubview(this);
}

void UIElement::ClearSubViews() {
    if (pendingToRemove.empty()) return;
    // Emptied before the walk, so removals requested meanwhile wait for the next step. A part
    // queued twice is no longer in subViews the second time.
    for (Ref<UIElement> part : std::exchange(pendingToRemove, {})) {
        if (!subViews.Remove(part) || !part) continue;
        UIElement& leaving = *part;  // its Ref is none from its removal on
        leaving.OnClose();
        // Does not wait for a close animation that OnClose may have started.
        leaving.Remove();
    }
}

void UIElement::RemoveSubViewsCascade() {
    for (Ref<UIElement> part : std::exchange(subViews, {})) {
        if (!part) continue;
        // The deepest parts go first, without OnClose, and one that fails does not hold up the
        // others.
        Guarded("a part of a view could not be removed", [&leaving = *part] {
            leaving.RemoveSubViewsCascade();
            leaving.Remove();
        });
    }
}

// --- input -----------------------------------------------------------------------------------------------------------

Ref<Button> UIElement::BindButtonEvent(TextView path, Function<void()> call, bool playCommonSound) {
    return BindClick(BindItem<Button>(path), std::move(call), playCommonSound ? CommonClickSound : "");
}

Ref<Button> UIElement::BindClick(Ref<Button> button, Function<void()> call, TextView sound) {
    if (!button) return nullptr;
    clickCalls.push_back([this, call, sound = Text(sound)] {
        if (!sound.IsEmpty()) AudioTool::PlaySound(sound);
        // Checked after the sound, so a click that comes too early is heard but has no effect.
        if (IsNormalState()) call();
    });
    button->clicked.Clear();
    // Refers to the call by index, which stays valid when the list grows.
    button->clicked.Add(this, [this, index = clickCalls.size() - 1] { clickCalls[index](); });
    return button;
}

Ref<Toggle> UIElement::BindToggleEvent(TextView path, Function<void(bool)> call, Function<void()> forbidCallback) {
    Ref<Toggle> toggle = BindItem<Toggle>(path);
    if (!toggle) return nullptr;
    toggleCalls.push_back([=, this](bool on) {
        if (on) AudioTool::PlaySound(CommonClickSound);
        IsNormalState() ? call(on) : forbidCallback();
    });
    toggle->changed.Clear();
    toggle->changed.Add(this, [this, index = toggleCalls.size() - 1](bool on) { toggleCalls[index](on); });
    return toggle;
}

Ref<PointerTrigger> UIElement::BindTriggerEvent(TextView path, Function<void(const PointerEvent&)> call,
                                                PointerKind kind) {
    Ref<PointerTrigger> trigger = BindItem<PointerTrigger>(path);
    if (!trigger) return nullptr;
    triggerCalls.push_back(std::move(call));
    // Nothing is cleared here, unlike for buttons and toggles, so a further binding adds to the
    // earlier ones.
    trigger->On(kind).Add(this, [this, index = triggerCalls.size() - 1](const PointerEvent& event) {
        AudioTool::PlaySound(CommonClickSound);
        if (IsNormalState()) triggerCalls[index](event);
    });
    return trigger;
}

// --- animation -------------------------------------------------------------------------------------------------------

float UIElement::PlayAnim(TextView animName) {
    if (!viewAnimator || !viewAnimator->HasState(animName)) return 0;
    viewAnimator->Play(animName);
    return GetAnimTime(animName);
}

// A part with 0.2 seconds of its own under a parent with 0.5 stays for 0.5, so it doesn't vanish
// first.
float UIElement::PlayCloseAnim() { return std::max(PlayAnim(CloseAnimName()), parent ? parent->GetCloseTime() : 0); }

float UIElement::GetCloseTime() const {
    float own = GetAnimTime(CloseAnimName());
    return own > 0 || !parent ? own : parent->GetCloseTime();
}

// A paused animation counts at its usual speed, or a closing view would never leave.
float UIElement::GetAnimTime(TextView animName) const {
    if (!viewAnimator || !viewAnimator->HasState(animName)) return 0;
    // A clip of 0.6 seconds at speed 2 takes 0.3, and so it does when paused, if its usual speed
    // is 2.
    float speed = viewAnimator->speed > 0 ? viewAnimator->speed : normalAniSpeed > 0 ? normalAniSpeed : 1;
    return viewAnimator->Controller()->FindState(animName)->clip->seconds / speed;
}

void UIElement::PauseAnim() {
    if (viewAnimator) viewAnimator->speed = 0;
}

void UIElement::ResumeAnim() {
    // Returns to the speed found in Create; one set since then is lost.
    if (viewAnimator) viewAnimator->speed = normalAniSpeed;
}

}  // namespace second_game
