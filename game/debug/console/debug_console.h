// The panel with the DebugOptions. In a development build F1 opens it, or three quick taps on the screen's upper left
// corner; the back key closes it.
#pragma once

#include "game/core/singletons.h"
#include "game/debug/console/debug_options.h"
#include "game/debug/gui/gui_tools.h"
#include "game/debug/gui/immediate_gui.h"

namespace debug {

class DebugConsole : public Manager<DebugConsole> {
    COMPONENT(DebugConsole)
public:
    bool IsShown() const { return panel && panel->node->IsActive(); }
    void Show();
    void Hide();

    void Frame() override;

private:
    bool IsKnockedOn();
    void DrawCategories();
    void DrawOption(DebugOption& option);

    Ref<ImmediateGui> panel;
    GUITools gui;
    Text category = "Common";
    Text chosenAction;  // runs in the next frame, outside of the GUI's
    int knocks = 0;
    double firstKnock = 0;
};

}  // namespace debug
