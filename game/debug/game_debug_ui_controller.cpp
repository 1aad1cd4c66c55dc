/*
 * Creates a button cell for each command when the window wakes, and closes the window after a
 * clicked command has run.
 */
#include "game/debug/game_debug_ui_controller.h"

#include "engine/assets/template.h"
#include "game/debug/game_debug_model.h"

namespace debug {

void GameDebugUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &GameDebugUIController::Disappear);
    commands = GameDebugModel::Instance().GetCfg();
    for (int i = 0; i < commands.size(); ++i) {
        Cell cell;
        cell.Bind(CreateFromTemplate(Cell::TemplatePath, view.content));
        cell.label->SetText(commands[i].TitleStr);
        // Captures the index, because the cell is gone after this turn of the loop.
        BindEvent(cell.button, [this, i] { OnClickCommand(i); });
    }
}

void GameDebugUIController::OnClickCommand(int index) {
    commands[index].ClickCallBack();
    Disappear();
}

}  // namespace debug
