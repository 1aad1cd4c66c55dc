// The win streak's windows: its announcement, its description, and its two warnings.
#pragma once

#include "game/events/shared/event_window.h"
#include "game/events/shared/festival_windows.h"
#include "game/events/shared/leave_warning.h"
#include "game/events/win_streak/win_streak_activity_model.h"

namespace events::win_streak {

// The home screen's popups don't include it.
class WinStreakNoticeController : public EventNoticeWindow {
    COMPONENT(WinStreakNoticeController)
public:
    // Opens it, once in a run.
    static bool CheckActivityNoticePop();

private:
    ActivityEntity& Event() const override { return Streak(); }
    void PrivateAwake() override;
    void OnPlay() override;
};

class WinStreakActivityDescriptionController : public EventWindow {
    COMPONENT(WinStreakActivityDescriptionController)
public:
    static void Open();

private:
    struct DescriptionView : View {
        VIEW(DescriptionView, "Prefabs/UI/WinStreak/WinStreakActivityDescription")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/ConfirmButton"};
        Bound<LocalizeTextMeshUi> playText{play, "ConfirmText"}, rule{this, "Root/DescriptionText"};
        Bound<Label> timer{this, "Root/TimerGroup/Text"};
        Bound<Node> marks{this, "Root/ShowGroup/LevelGroup"};
    };

    void PrivateAwake() override;
    void OnCloseWindow(bool) override;

    DescriptionView view;
};

// While wins are still missing.
class WinStreakDisabledWarningController : public LeaveWarningWindow {
    COMPONENT(WinStreakDisabledWarningController)
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

// While the boosts are free.
class WinStreakEnabledWarningController : public LeaveWarningWindow {
    COMPONENT(WinStreakEnabledWarningController)
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

void OpenStreakWarning(const FailWarning& warning);

}  // namespace events::win_streak
