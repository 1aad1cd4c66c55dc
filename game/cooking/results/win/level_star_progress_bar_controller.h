// After a win: the restaurant's bar moves toward its next box, which opens when it is reached. It grants nothing, and
// closes by itself.
#pragma once

#include "engine/motion/animator.h"
#include "game/cooking/results/win/level_win.h"
#include "game/cooking/screens/level_window.h"

namespace cooking {

struct LevelStarProgressBarView : View {
    VIEW(LevelStarProgressBarView, "Prefabs/UI/Cooking/LevelFinish/LevelStarProgressBar")
    Bound<Animator> animator{this, ""};
    Bound<Node> root{this, "LevelWinUI"};
    Bound<LocalizeTextMeshUi> hint{root, "HintText"};
    Bound<Slider> slider{root, "ProgressBar"};
    Bound<LocalizeTextMeshUi> progress{slider, "ProgressText"};
    Bound<Node> open{root, "Gift/Open"};
    Bound<Node> closed{root, "Gift/Closed"};
};

class LevelStarProgressBarController : public LevelWindow {
    COMPONENT(LevelStarProgressBarController)
public:
    static void Open(Ref<cooking::LevelCollection> lc, const LevelBoxRewardModel& box, Function<void()> onClosed);
    // The way home leads through it.
    bool OnBack() override { return true; }

private:
    void PrivateAwake() override;
    Routine Play();
    void ShowCount(int finished);
    void Finish();

    LevelStarProgressBarView view;
    LevelBoxRewardModel boxRewardModel;
    Function<void()> onClosed;
};

}  // namespace cooking
