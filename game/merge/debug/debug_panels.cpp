/*
 * Opens two developer windows and fills them right after opening. The list window copies its
 * buttons from a hidden template that PrivateAwake fetches, so Rebuild must not run before that.
 */
#include "game/merge/debug/debug_panels.h"

#include "game/ui/ui_manager.h"

namespace merge {

void DebugTmpPanelController::Open(const Text& text) {
    UIManager::OpenWindow<DebugTmpPanelController>(AssetPath)->view.txt_TestText->SetText(text);
}

namespace KD4 {

void UIDebugPanelController::Open(const List<Text>& types) {
    UIManager::OpenWindow<UIDebugPanelController>("Merge/UIDebugPanel")->Rebuild(types);
}

void UIDebugPanelController::PrivateAwake() {
    templLevel1 = GetItem("Root/ContentGroup/ButtonList/Viewport/Content/Button");
    templLevel1->SetActive(false);
    BindEvent("Root/BGGroup/CloseButton", &UIDebugPanelController::Disappear);
}

void UIDebugPanelController::Rebuild(const List<Text>& types) {
    // Going from five names to three destroys the last two buttons and relabels the rest; going
    // back to five copies two new ones.
    for (; level1Buttons.size() > types.size(); level1Buttons.pop_back()) level1Buttons.back()->Destroy();
    for (int i = 0; i < types.size(); ++i) {
        if (i == level1Buttons.size()) level1Buttons.push_back(templLevel1->Copy());
        // The template is switched off, so a copy has to be switched on.
        level1Buttons[i]->SetActive(true);
        level1Buttons[i]->Find("Text")->Get<Label>()->text = types[i];
    }
}

}  // namespace KD4

}  // namespace merge
