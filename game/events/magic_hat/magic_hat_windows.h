// The magic hat as it is seen: its button, its pendant, its main window, the notice of a level's buff, its warning.
#pragma once

#include "game/cooking/video_buff/level_property_random_buff_notice_controller.h"
#include "game/events/magic_hat/magic_hat_activity_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_pendant.h"
#include "game/events/shared/event_window.h"
#include "game/events/shared/leave_warning.h"

namespace events::magic_hat {

class MagicHatButtonController : public EventButton {
    COMPONENT(MagicHatButtonController)
public:
    // None unless the event is open, and of that kind.
    static Ref<Node> Create(Ref<Node> parent, EActivityType kind);

private:
    ActivityEntity& Event() const override { return Hat(); }
    void ShowState() override;
    void OnTap() override;
};

// It celebrates each hat once, when it first shows it.
class MagicHatScheduleUIController : public EventPendant {
    COMPONENT(MagicHatScheduleUIController)
public:
    static Ref<MagicHatScheduleUIController> Create(Ref<Node> parent, EActivityType kind);

private:
    ActivityEntity& Event() const override { return Hat(); }
    void Refresh();
};

class MagicHatMainController : public EventWindow {
    COMPONENT(MagicHatMainController)
public:
    // Nothing opens while the event is closed.
    static void Open();

private:
    enum class MagicHatState { Lock, Open, None };
    struct HatView : View {
        Bound<Node> lock{this, "LockState"}, buff{this, "RrandomBuffState"}, sparks{this, "ep_ui_lizi"};
        void Show(MagicHatState state) const;
    };
    struct MainView : View {
        VIEW(MainView, "magic_hat/main")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<Animator> show{this, "Root/ShowGroup"};
        Bound<LocalizeTextMeshUi> dialog{show, "Dialog/DialogText"};
        Nested<HatView> normal{show, "Hat1"}, advanced{show, "Hat2"};
        Bound<Slider> wins{this, "Root/Wins"};
        Bound<Label> winsText{wins, "Text"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    static Text DialogText();

    MainView view;
};

class MagicHatRandomBuffNoticeController : public LevelPropertyRandomBuffNoticeController {
    COMPONENT(MagicHatRandomBuffNoticeController)
public:
    // For a level without a buff nothing opens, and it goes on at once.
    static void Open(const LevelCollection& level, Function<void()> onClosed);
};

class MagicHatWarningUIController : public LeaveWarningWindow {
    COMPONENT(MagicHatWarningUIController)
    void ShowStake() override;
};

}  // namespace events::magic_hat
