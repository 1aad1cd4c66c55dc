// One challenge in a window of its own: its target, the boosts and Play. No screen opens it.
#pragma once

#include "game/cooking/start/level_boost_row.h"
#include "game/home/challenge/extra_mode_level_target.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// The other nodes are found relative to middle, so it must stay declared before them: members are
// initialised in order of declaration.
struct InfiniteLevelUIView : View {
    VIEW(InfiniteLevelUIView, "Prefabs/UI/InfiniteLevelUI/InfiniteLevelUI")
    Bound<Node> middle{this, "Root/MiddleGroup"};
    Bound<Node> target{middle, "GameModeGroup"};
    Bound<Node> boosts{middle, "UsePropsGroup"};
    Bound<Button> play{middle, "ButtonObject/Button"};
    Bound<Button> close{middle, "Title/close"};
};

class InfiniteLevelUIController : public UIWindowController {
    COMPONENT(InfiniteLevelUIController)
public:
    // Carries the ids from Open to OnOpenWindow.
    struct Data {
        int levelId = 0, mapId = 0;
    };
    static void Open(int levelId, int mapId);

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData& opening) override;
    void TellIfBoostIsFree(int index);
    void OnPlayButtonClick();

    InfiniteLevelUIView view;
    // Optional, like the boosts, because it is built on a node that is there only once
    // PrivateAwake has bound the view.
    std::optional<ExtraModeLevelTarget> levelTarget;
    std::optional<LevelBoosts> levelBoosts;
};

}  // namespace home
