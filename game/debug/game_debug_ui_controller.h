// The developer menu in a running level: a button for each command of GameDebugModel. It has no input fields yet.
#pragma once

#include "engine/assets/view.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/debug/debug_model.h"
#include "game/ui/ui_window.h"

namespace debug {

class GameDebugUIController : public UIWindow {
    COMPONENT(GameDebugUIController)
public:
    static constexpr const char* Path = "Cooking/Debug/GameDebugUI";

private:
    struct Parts : View {
        VIEW(Parts, "Prefabs/UI/Cooking/Debug/GameDebugUI")
        Bound<Button> close{this, "DebugUi/Title/close"};
        Bound<Node> content{this, "DebugUi/MidImage/CoinsEnough/Scroll View/Viewport/Content"};
    };
    struct Cell : View {
        VIEW(Cell, "Prefabs/UI/Cooking/Debug/DebugButtonCellUi")
        Bound<Button> button{this, ""};
        Bound<LocalizeTextMeshUi> label{this, "Text"};
    };

    void PrivateAwake() override;
    void OnClickCommand(int index);

    Parts view;
    List<DebugCfg> commands;
};

}  // namespace debug
