/*
 * Opens the tip window and hands it a message, a target and offsets; the overload that takes a
 * level id just composes the text and then goes through the other one.
 */
#include "game/cooking/start/level_property_tip_box_controller.h"

#include "game/config/texts/localization_manager.h"

namespace cooking {

void LevelPropertyTipBoxController::Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    if (Ref tip = UIManager::OpenWindow<LevelPropertyTipBoxController>("Cooking/LevelProperty/LevelPropertyTipBox"))
        tip->ShowTipMsg(msg, target, offsetX, offsetY);
}

void LevelPropertyTipBoxController::Open(int levelId, Ref<Node> target, int offsetX, int offsetY) {
    if (levelId < 1) return;
    LocalizationManager& texts = LocalizationManager::Instance();
    Text level = LevelLabelText(levelId);
    // A level without a label gets the general "later" text; otherwise the label stands on a
    // second line.
    Open(level.IsNone() ? texts.GetLocalizedString("&key.UI_tip_unlock_later")
                        : Format("{0}\n{1}", texts.GetLocalizedString("&key.UI_tip_unlock_lv_text"), level),
         target, offsetX, offsetY);
}

}  // namespace cooking
