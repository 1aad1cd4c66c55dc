/*
 * Puts a question to the base notice and adds a title and a font for each label. The base binds
 * its own view, and this class binds a second one to the same node, for the title alone.
 */
#include "game/ui/language_notice_controller.h"

#include "game/ui/ui_manager.h"

namespace ui {

bool LanguageNoticeController::IsLockSystemBack() {
    Ref<LanguageNoticeController> shown = UIManager::GetOpenedWindow<LanguageNoticeController>();
    return shown && shown->Data.IsLockSystemBack;
}

void LanguageNoticeController::PrivateAwake() {
    NoticeWindow::PrivateAwake();
    head.Bind(node);
}

void LanguageNoticeController::SetData(const LanguageNoticeUIData& data) {
    Ask(data);
    ShowData();
    // The title belongs to this class's own view, so it is set here, apart from the base's labels.
    head.title->SetText(data.TitleString);
    if (data.IsSetFont) SetFont(data);
}

void LanguageNoticeController::SetFont(const LanguageNoticeUIData& data) {
    // A font left at none keeps the label as it is, so a question may change just one of the four.
    if (!data.DescFont.IsNone()) view.DescText->SetFont(data.DescFont);
    if (!data.TitleFont.IsNone()) head.title->SetFont(data.TitleFont);
    if (!data.OkButtonFont.IsNone()) view.OKButtonText->SetFont(data.OkButtonFont);
    if (!data.CancelButtonFont.IsNone()) view.CancelButtonText->SetFont(data.CancelButtonFont);
}

}  // namespace ui
