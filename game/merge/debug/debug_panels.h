// Two windows for a developer: a long text, and a list of buttons.
#pragma once

#include "engine/ui/label.h"
#include "game/ui/debug_tmp_panel.h"
#include "game/ui/ui_window_controller.h"

namespace merge {

// Its text is laid out anew whenever it changes.
class DebugTmpPanelController : public DebugTmpPanel {
    COMPONENT(DebugTmpPanelController)
public:
    static void Open(const Text& text);

private:
    void CloseBtnClicked() override { CloseButtonClick(); }
};

namespace KD4 {

// Its buttons have no commands yet.
class UIDebugPanelController : public UIWindowController {
    COMPONENT_NAMED(UIDebugPanelController, "MergeDebugPanelController")
public:
    static void Open(const List<Text>& types);
    // One button for each; those that are there are used again.
    void Rebuild(const List<Text>& types);

private:
    void PrivateAwake() override;

    Ref<Node> templLevel1;
    List<Ref<Node>> level1Buttons;
};

}  // namespace KD4

}  // namespace merge
