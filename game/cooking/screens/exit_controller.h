// Asks whether the paused level is really to be left. That counts as a loss, and nothing is given back.
#pragma once

#include "game/cooking/screens/level_window.h"

namespace cooking {

struct ExitView : View {
    VIEW(ExitView, "Prefabs/UI/Cooking/Common/Exit")
    Bound<LocalizeTextMeshUi> title{this, "Exit/TitleText"};
    Bound<LocalizeTextMeshUi> warning{this, "Exit/Warning"};
    Bound<Node> life{this, "Exit/Speaker/Life"};
    Bound<Button> close{this, "Exit/close"};
    Bound<Button> stay{this, "Exit/StayButton"};
    Bound<Button> exit{this, "Exit/Button"};
};

class ExitController : public LevelWindow {
    COMPONENT(ExitController)
public:
    static void Open(Ref<cooking::LevelCollection> lc);
    void Init(Ref<cooking::LevelCollection> lc);

private:
    void PrivateAwake() override;
    void ShowWhatIsLost();
    void OnClickExit();

    ExitView view;
};

}  // namespace cooking
