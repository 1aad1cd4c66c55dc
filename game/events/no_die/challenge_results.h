// The windows that end a level of the challenge, in place of the usual ones.
#pragma once

#include "game/cooking/screens/level_window.h"
#include "game/events/shared/leave_warning.h"

namespace events::no_die {

class NoDieChallengeLevelCompletedUIController : public LevelWindow {
    COMPONENT(NoDieChallengeLevelCompletedUIController)
public:
    static void Open(cooking::LevelCollection& won);
    // Leads to the level's egg, or else to the map.
    bool OnBack() override;

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;
};

class NoDieChallengeLevelFailedUIController : public LevelWindow {
    COMPONENT(NoDieChallengeLevelFailedUIController)
public:
    static void Open(cooking::LevelCollection& lost);
    // Leads to the map.
    bool OnBack() override;

private:
    struct FailedView : View {
        VIEW(FailedView, "Prefabs/UI/NoDieChallenge/NoDieChallengeLevelFailedUI")
        Bound<Button> close{this, "Root/CloseButton"}, exit{this, "Root/ExitButton"};
        Nested<LossView> loss{this, "Root/Target"};
    };

    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& data) override;

    FailedView view;
};

// Warns that the block will be lost. Giving up leads to the failed window, or from the pause to the exit window.
class NoDieChallengeQuitController : public LeaveWarningWindow {
    COMPONENT(NoDieChallengeQuitController)
public:
    // From the pause, or else from the offer to go on.
    static void Open(LevelCollection& level, bool isFromPause);

private:
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

// Warns that the life will be lost too. Its corner, unlike those of the other warnings, leads back.
class NoDieChallengeExitController : public LeaveWarningWindow {
    COMPONENT(NoDieChallengeExitController)
    void PrivateAwake() override;
    void ShowStake() override;
    void OnAnswered(bool givesUp) override;
};

}  // namespace events::no_die
