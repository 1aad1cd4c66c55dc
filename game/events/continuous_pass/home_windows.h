// The continuous pass at home: its button, its daily notice, its rules, and the mountain with its five stages.
#pragma once

#include "engine/ui/pointer.h"
#include "game/events/continuous_pass/continuous_pass_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/festival_windows.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/bars/res_bar_host.h"

namespace events::continuous_pass {

template <class Window>
Ref<Window> OpenOfClimb(TextView name, const UIWindowData& data = {}) {
    return UIManager::OpenWindow<Window>(Format("{0}/{1}", Climb().GetUIPath(), name), data);
}

// On the <continuous_pass.dot>s "Dot1" to "Dot5" below that node: those up to one index are open, and one is marked.
void ShowDots(Ref<Node> dots, int openUpTo, int marked);
// A balloon with the reward.
void TellWhatIsInTheBox(Ref<Node> box);

class ContinuousPassButtonController : public EventButton {
    COMPONENT(ContinuousPassButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Climb(); }
    void OnTap() override;
};

// It pays the reward when that is due, also when the event is over.
class ContinuousPassMainController : public EventWindow, public IResBarHost {
    COMPONENT(ContinuousPassMainController)
public:
    // The first time the rules come before it.
    static void Open();

    void TryShowGuide();

    // Not before the reward is seen.
    bool OnBack() override { return TouchLock::IsHeld() || EventWindow::OnBack(); }

    ResHostUI HostKind() const override { return ResHostUI::ContinuousPassMainUI; }
    Ref<Node> GetResTransform(ResourceId resourceId) override;
    Ref<Node> flyParentTransform() override { return node; }

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/ContinuousPass/UIContinuousEmigratedMain")
        Bound<Button> close{this, "Root/TopGroup/CloseButton"}, help{this, "Root/TopGroup/HelpButton"};
        Bound<Label> timer{this, "Root/TopGroup/TimerGroup/__TimerText"};
        Bound<Node> lives{this, "Root/TopGroup/LifeNum"}, gems{this, "Root/TopGroup/DiamondNum"};
        Bound<Node> dots{this, "Root/MainGroup/ClampGroup"};
        Bound<Animator> prize{this, "Root/RightGroup"};
        Bound<Button> box{prize, "BoxIcon"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void OnCloseWindow(bool) override;
    bool IsOver(ActivityEntity&) const override { return !Climb().CanGoOn(); }
    void EverySecond() override;

    MainView view;
    TouchLock boxOpens;
};

class ContinuousPassDailyNoticeController : public EventNoticeWindow {
    COMPONENT(ContinuousPassDailyNoticeController)
public:
    static void Open();

private:
    ActivityEntity& Event() const override { return Climb(); }
    void OnPlay() override { ContinuousPassMainController::Open(); }
};

// The main window follows it.
class ContinuousPassHelpController : public EventHelpWindow {
    COMPONENT(ContinuousPassHelpController)
public:
    static void Open();

    bool OnBack() override;
};

}  // namespace events::continuous_pass
