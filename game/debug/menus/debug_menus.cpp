/*
 * Fills the debug windows with buttons. Opening a window picks a list of commands, from the first
 * tab or from GameDebugModel, and ShowCommands makes a button for each. A click reads the two
 * input fields and runs the command through RunLogged; AfterCommand follows if that answers true.
 */
#include "game/debug/menus/debug_menus.h"

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "game/debug/debug_model.h"
#include "game/debug/menus/game_debug_model.h"
#include "game/debug/menus/menu_english.h"

namespace debug {

static Ref<Button> AddMenuCell(TextView kind, const Text& title, Ref<Node> parent) {
    Ref<Node> cell = CreateFromTemplate(Text("Prefabs/UI/Cooking/Debug/") + kind, parent);
    cell->SetName(title);
    cell->Find("Text")->Get<Label>()->text = WithEnglish(title);
    return cell->Get<Button>();
}

void DebugMenuWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &DebugMenuWindow::Disappear);
}

void DebugMenuWindow::ShowCommands(List<DebugCfg> shown) {
    commands = std::move(shown);
    // An old button holds only an index, which would now pick a command of the new list, so the
    // old ones must go first.
    view.commands->DestroyChildrenNow();
    for (int index = 0; index < commands.size(); ++index)
        BindEvent(AddMenuCell("DebugButtonCellUi", commands[index].TitleStr, view.commands), [this, index] {
            DebugInputs inputs{view.first->Value(), view.second->Value()};
            if (RunLogged([&] { commands[index].ClickCallBack(inputs); })) AfterCommand();
        });
}

void DebugUiController::OnOpenWindow(const UIWindowData&) {
    List<DebugTabCfg> tabs = DebugModel::GetTabCfg();
    // A tab holds only its index and asks DebugModel again on the click, because the local `tabs`
    // is gone by then.
    for (int index = 0; index < tabs.size(); ++index)
        BindEvent(AddMenuCell("DebugTabCellUi", tabs[index].TitleStr, view.tabs),
                  [this, index] { ShowCommands(DebugModel::GetTabCfg()[index].Cfg); });
    // This needs at least one tab, as an empty list has no front.
    ShowCommands(tabs.front().Cfg);
}

void GameDebugUIController::OnOpenWindow(const UIWindowData&) {
    view.tabGroup->SetActive(false);
    ShowCommands(GameDebugModel::Instance().GetCfg());
}

}  // namespace debug
