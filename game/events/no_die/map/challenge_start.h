// Before a level of the challenge: its target, boosts to take along, its place in the block that it puts at stake.
#pragma once

#include "game/cooking/start/level_boost_row.h"
#include "game/cooking/start/level_targets.h"
#include "game/ui/ui_window_controller.h"

namespace events::no_die {

class NoDieChallengeStartUIController : public UIWindowController {
    COMPONENT(NoDieChallengeStartUIController)
public:
    static void Open(int levelId);

private:
    struct StartView : View {
        VIEW(StartView, "Prefabs/UI/NoDieChallenge/NoDieChallengeStartUI")
        Bound<Button> close{this, "Root/CloseButton"}, play{this, "Root/PlayButton"};
        Bound<Label> title{this, "Root/Title/Text"};
        Bound<Node> course{this, "Root/BG/Course"}, targets{this, "Root/Target"}, boosts{this, "Root/Boosts"};
    };

    void PrivateAwake() override;
    void Init(int activityLevelId, const CopyConfig& played);
    void ReloadWindow() { boosts->RefreshTimers(); }
    void OnPlay();

    StartView view;
    int levelId = 0;
    CopyConfig row;
    std::optional<LevelTargets> targets;
    std::optional<LevelBoosts> boosts;
};

}  // namespace events::no_die
