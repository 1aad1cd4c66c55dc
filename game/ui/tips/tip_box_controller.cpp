/*
 * Builds level sentences from the level table and the localized texts, and shows them in a tip
 * window beside a target. Both Open functions open the same window and hand the finished sentence
 * to ShowTipMsg.
 */
#include "game/ui/tips/tip_box_controller.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/ui_manager.h"

namespace ui {

constexpr TextView TipBoxPath = "Cooking/Common/TipBox";

Text LevelLabelText(int levelId) {
    // An unknown level gives an empty text, which callers must test before they build a sentence
    // around it.
    const CopyConfig* level = CommonUtils::GetLevelCfgByLevelId(levelId);
    if (!level) return {};
    Text word = LocalizationManager::Instance().GetLocalizedString("&key.UI_common_text_LevelLabel");
    return Format("{0} {1}", word, level->DisplayID);
}

Text LevelToWinText(int levelId) {
    Text level = LevelLabelText(levelId);
    // The missing label is passed on, so that no sentence appears with its level left out.
    if (level.IsNone()) return {};
    return Format("{0}\n{1}", LocalizationManager::Instance().GetLocalizedString("&key.UI_tip_unlock_win_text"), level);
}

void SentenceTipBox::ShowTipMsg(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    MsgText->SetText(msg);
    PointAt(target, {float(offsetX), float(offsetY)});
}

void TipBoxController::Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    // OpenWindow may give no window, and then nothing is shown.
    if (auto tip = UIManager::OpenWindow<TipBoxController>(TipBoxPath)) tip->ShowTipMsg(msg, target, offsetX, offsetY);
}

void TipBoxController::Open(int levelId, Ref<Node> target, int offsetX, int offsetY) {
    // Numbers below 1 name no level, so no window is opened for them.
    if (levelId < 1) return;
    auto tip = UIManager::OpenWindow<TipBoxController>(TipBoxPath);
    Text level = LevelLabelText(levelId);
    if (!tip || level.IsNone()) return;
    Text unlocks = LocalizationManager::Instance().GetLocalizedString("&key.UI_tip_unlock_lv_text");
    tip->ShowTipMsg(Format("{0}\n{1}", unlocks, level), target, offsetX, offsetY);
}

}  // namespace ui
