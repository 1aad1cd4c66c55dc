// Three windows that the console opens: the rows of the table global_debug, the camera's controls, and all texts.
#pragma once

#include "engine/assets/view.h"
#include "engine/draw/camera.h"
#include "engine/ui/input_field.h"
#include "engine/ui/label.h"
#include "game/config/tables/global_tables.h"
#include "game/ui/lists/table_view.h"
#include "game/ui/ui_window_controller.h"

namespace debug {

// Its groups, the rows of the chosen one, and a line for each that was run.
class UIDebugPanelController : public UIWindowController {
    COMPONENT(UIDebugPanelController)
public:
    static constexpr const char* Path = "Cooking/Debug/DebugPanel";

private:
    struct PanelView : View {
        VIEW(PanelView, "Prefabs/UI/Cooking/Debug/DebugPanel")
        Bound<Node> groupPattern{this, "ButtonList/Scroll View1/Viewport/Content/Button"};
        Bound<Node> rows{this, "ButtonList/Scroll View2"};
        Bound<Node> rowPattern{rows, "Viewport/Content/Button"};
        Bound<InputField> first{rows, "InputField1"}, second{rows, "InputField2"};
        Bound<Label> console{this, "Console/Text"};
        Bound<Button> close{this, "ButtonClose"};
    };

    void PrivateAwake() override;
    void ShowGroup(int group);
    void Execute(const TableGlobal_Debug& row);
    void Record(const Text& line);

    PanelView view;
    List<TableGlobal_Debug> cmds;
    List<Text> types;
    List<Ref<Node>> rowButtons;
    int cmdCount = 0;
};

// The main camera moves as long as a button is held, and is put back at the end.
class UICameraDebugController : public UIWindowController {
    COMPONENT(UICameraDebugController)
public:
    static constexpr const char* Path = "Cooking/Debug/CameraDebug";

private:
    void PrivateAwake() override;
    void OnCloseWindow(bool) override;
    void BindLongPress(TextView target, Vec3 unitsPerSecond, float degreesPerSecond = 0);

    Ref<Camera> camera;
    bool wasActive = false, wasEnabled = false;
    Vec3 position;
    Quat rotation;
};

class LocalizeDebugCell : public TableViewCell {
    COMPONENT(LocalizeDebugCell)
public:
    void Init(const Text& key, const Text& text) { node->Find("contentText")->Get<Label>()->text = key + ":" + text; }
};

class LocalizeDebugController : public UIWindowController {
    COMPONENT(LocalizeDebugController)
public:
    static constexpr const char* Path = "Cooking/Debug/LocalizeDebug";

private:
    void PrivateAwake() override;
    bool ifUseSamll(int index) const;
    Ref<TableViewCell> TransformOfIndex(Internal_TableView& table, int index) const;

    List<std::pair<Text, Text>> texts;
};

}  // namespace debug
