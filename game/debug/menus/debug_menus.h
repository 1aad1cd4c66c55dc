// The two developer menus, which share a template: a button for each command, over two inputs.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/input_field.h"
#include "game/debug/debug_cfg.h"
#include "game/ui/ui_window.h"

namespace debug {

class DebugMenuWindow : public UIWindow {
public:
    static constexpr const char* Path = "Cooking/Debug/GameDebugUI";

protected:
    struct MenuView : View {
        VIEW(MenuView, "Prefabs/UI/Cooking/Debug/GameDebugUI")
        Bound<Button> close{this, "DebugUi/Title/close"};
        Bound<Node> commands{this, "DebugUi/MidImage/CoinsEnough/Scroll View/Viewport/Content"};
        Bound<Node> tabGroup{this, "DebugUi/MidImage1"};
        Bound<Node> tabs{tabGroup, "Scroll View/Viewport/Content"};
        Bound<InputField> first{this, "DebugUi/Inputs/InputField1"}, second{this, "DebugUi/Inputs/InputField2"};
    };

    void PrivateAwake() override;
    void ShowCommands(List<DebugCfg> shown);
    // Not after one that has stopped with an Error.
    virtual void AfterCommand() {}

    MenuView view;

private:
    List<DebugCfg> commands;
};

// With the tabs of the DebugModel. It stays open unless a command closes it.
class DebugUiController : public DebugMenuWindow {
    COMPONENT(DebugUiController)

    void OnOpenWindow(const UIWindowData&) override;
};

// In a level, with the commands of the GameDebugModel.
class GameDebugUIController : public DebugMenuWindow {
    COMPONENT(GameDebugUIController)

    void OnOpenWindow(const UIWindowData&) override;
    void AfterCommand() override { Disappear(); }
};

}  // namespace debug
