// The login missions as they are seen: their button, their calendar, their pendant on the win window.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/events/login_mission/daily_login_mission_model.h"
#include "game/events/shared/event_button.h"
#include "game/events/shared/event_pendant.h"
#include "game/events/shared/event_window.h"

namespace events::login_mission {

class DailyLoginMissionButtonController : public EventButton {
    COMPONENT(DailyLoginMissionButtonController)
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> parent, EActivityType);

private:
    ActivityEntity& Event() const override { return Missions(); }
    bool HasNews() const override { return Missions().IsUnlock(); }
    void OnTap() override;
};

// A reward that is due must be claimed before the window can be closed by its button.
class DailyLoginMissionMainController : public EventWindow {
    COMPONENT(DailyLoginMissionMainController)
public:
    // Nothing opens while the event is closed.
    static void Open();

    bool OnBack() override;

private:
    struct MainView : View {
        VIEW(MainView, "Prefabs/UI/Activities/DailyLoginMission/DailyLoginMission")
        Bound<Button> close{this, "Root/Close"}, play{this, "Root/PlayButton"}, claim{this, "Root/ClaimButton"};
        Bound<Label> timer{this, "Root/TimerGroup/TimerText"};
        Bound<LocalizeTextMeshUi> state{this, "Root/MissionStateGroup/MissionStateText"};
        Bound<Node> days{this, "Root/DailyLoginMossionGroup"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    void EverySecond() override;
    void ShowDay(int day);
    Routine Unlock(Ref<Node> card);
    void OnPlay();
    void OnClaim();

    MainView view;
    int64_t shownDate = 0;
};

// It counts the win that has just been counted once more before the player's eyes.
class DailyLoginMissionScheduleUIController : public EventPendant {
    COMPONENT(DailyLoginMissionScheduleUIController)
public:
    // None once today's reward has been claimed.
    static std::optional<WinWidget> Create(Ref<Node> parent, LevelCollection&);

private:
    ActivityEntity& Event() const override { return Missions(); }
    Routine ShowWin();
};

}  // namespace events::login_mission
