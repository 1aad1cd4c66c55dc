/*
 * Runs a confirmation dialog from question to answer. Ask() stores a question and makes it
 * answerable; a press on OK or Cancel then goes through Answer(), which calls back and, unless
 * told otherwise, closes the window. All closing passes through OnClickCloseButton() and
 * OnClose(), and isAnswered lets that happen once a question. NoticeController adds the colours of
 * the buttons and a short rest for OK.
 */
#include "game/ui/notice_controller.h"

#include "engine/ui/label.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/ui_manager.h"

namespace ui {

namespace {

constexpr float OKLockSeconds = 1;

Text GivenOrUsual(const Text& given, TextView usualKey) {
    return given.IsNone() ? LocalizationManager::Instance().GetLocalizedString(usualKey) : given;
}

void Paint(Surface& face, LocalizeTextMeshUi& text, const Tone& tone) {
    face.tone = tone;
    text.node->Get<Label>()->on = tone;
}

}  // namespace

void NoticeWindow::PrivateAwake() {
    view.Bind(node);
    root = view.panel;
    BindEvent(view.OKButton, &NoticeWindow::OnClickOKButton);
    BindEvent(view.CancelButton, &NoticeWindow::OnClickCancelButton);
    BindEvent(view.CloseButton, &NoticeWindow::OnClickCloseButton);
}

void NoticeWindow::Ask(NoticeUIData question) {
    if (IsDisappearing()) PlayAppearAnim();
    Data = std::move(question);
    // The count lets Answer() notice that a callback has asked something new.
    ++questions;
    isAnswered = false;
}

void NoticeWindow::ShowData() {
    view.DescText->SetText(Data.DescString);
    view.CloseButton->node->SetActive(Data.HasCloseButton);
    view.CancelButton->node->SetActive(Data.HasCancelButton);
    view.OKButtonText->SetText(GivenOrUsual(Data.OKButtonText, "&key.UI_button_ok"));
    view.CancelButtonText->SetText(GivenOrUsual(Data.CancelButtonText, "&key.UI_button_no"));
}

// The callback may ask the next question. That one stays, and for the asker of this one the dialog has closed.
void NoticeWindow::Answer(Function<void()> callback) {
    if (isAnswered) return;
    int answered = questions;
    // The callback may replace Data through Ask(), so the old question is kept as a copy. If
    // question 4 is answered and its callback asks question 5, the counts differ: the dialog stays
    // open and only the CloseCallback of question 4 is called.
    NoticeUIData question = Data;
    callback();
    // Such a dialog stays open and unanswered, so its buttons can be pressed again.
    if (!question.closeForDefault) return;
    answered == questions ? OnClickCloseButton() : question.CloseCallback();
}

void NoticeWindow::OnClickCloseButton() {
    // Tests and sets the mark in one step, so a second press during the fade can't close twice.
    if (std::exchange(isAnswered, true)) return;
    fadesOut = !Data.NoTweenClose;
    if (Data.NoTweenClose || !IsWindowOpened()) return OnClose();
    PlayDisappearAnim([this] { OnClose(); });
}

void NoticeWindow::OnClose() {
    CloseWindowWithinUIMgr();
    Data.CloseCallback();
    Afterwards();
}

bool NoticeController::IsLockSystemBack() {
    Ref<NoticeController> shown = UIManager::GetOpenedWindow<NoticeController>();
    return shown && shown->Data.IsLockSystemBack;
}

void NoticeController::SetData(NoticeUIData data) {
    Ask(std::move(data));
    ReloadUI();
}

void NoticeController::ReloadUI() {
    ShowData();
    Paint(*view.OKFace, *view.OKButtonText, Data.FavoursCancel ? tones::Milk : tones::Leaf);
    Paint(*view.CancelFace, *view.CancelButtonText, Data.FavoursCancel ? tones::Leaf : tones::Milk);
    UnlockOKButton();
}

void NoticeController::OnClickOKButton() {
    // The callback runs before the rest begins, so a question it asks starts with OK at rest too.
    // It may also have taken the window down, hence the check for the button.
    NoticeWindow::OnClickOKButton();
    if (!view.OKButton) return;
    view.OKButton->interactable = false;
    // Unscaled time lets the rest end even while the game's time stands still.
    okLock = CallAfter(this, OKLockSeconds, &NoticeController::UnlockOKButton).Unscaled();
}

void NoticeController::UnlockOKButton() {
    // Ends a timer that still runs, or it could cut a later rest short.
    okLock.Kill();
    view.OKButton->interactable = true;
}

}  // namespace ui
