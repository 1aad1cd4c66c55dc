/*
 * Shows the second game's questions and its short tips. A question borrows the host's notice
 * window: Show opens or reuses it, fills in the texts and callbacks, and leaves a closing callback
 * on the window's node for when it goes without a button. A tip is a view of the second game
 * itself, one at a time.
 */
#include "game/second_game/views/notices.h"

#include "engine/scene/scene.h"
#include "engine/ui/label.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/views/brenvik_view.h"
#include "game/second_game/views/host_canvas.h"
#include "game/ui/common_windows.h"

namespace second_game {

// On the host's notice: the question that it shows for the second game. The back key and a change of state close the
// window without a word, so the answer is given when it goes.
class OpenQuestion : public Component {
    COMPONENT(OpenQuestion)
public:
    Function<void()> close;
    void Disabled() override {
        // Quitting also disables the node, and then no answer is given.
        if (!Scene::Current().IsQuitting()) close();
    }
};

void BrenvikNoticePopup::Show(const Data& data) {
    if (data.ShowClose && CommonUtils::AskAfterwards([data] { Show(data); })) return;
    Ref<NoticeController> window = UIManager::GetOpenedWindow<NoticeController>();
    if (!window || !window->IsWindowOpened()) window = BrenvikQv6Layer::Open<NoticeController>("Notice/Notice");
    if (!window) return;

    // All callbacks of one question share one flag. Confirm sets it and runs onClose, then its own
    // action; when the window then goes, the closing callback finds it set and does nothing.
    auto answer = [handled = std::make_shared<bool>(), onClose = data.OnClose](Function<void()> then) {
        return Function<void()>([=] {
            if (std::exchange(*handled, true)) return;
            onClose();
            then();
        });
    };
    auto orUsual = [](const Text& text) { return text.IsEmpty() ? Text() : text; };
    // A reused window may still hold an unanswered question, which is answered as closed. That
    // waits until the new data is set, so that a question asked from its onClose is not
    // overwritten by this one.
    Function<void()> closeReplaced = std::exchange(window->node->GetOrAdd<OpenQuestion>()->close, answer({}));
    window->SetData({.DescString = data.Desc.IsNone() ? "" : data.Desc,
                     .OKCallback = answer(data.OnConfirm),
                     .OKButtonText = orUsual(data.ConfirmText),
                     .HasCancelButton = data.ShowCancel,
                     .CancelCallback = answer(data.OnCancel),
                     .CancelButtonText = orUsual(data.CancelText),
                     .FavoursCancel = data.FavoursCancel,
                     .HasCloseButton = data.ShowClose,
                     .CloseCallback = answer({}),
                     .IsLockSystemBack = !data.ShowClose});
    closeReplaced();
}

void BrenvikNoticePopup::ShowMessage(const Text& desc, const Text& title, const Text& confirm,
                                     Function<void()> onClosed) {
    Show({.Title = title, .Desc = desc, .ConfirmText = confirm, .OnClose = std::move(onClosed)});
}

void UIBrenvikTips::Show(const Text& message) {
    // While one tip is open, further messages are dropped, not queued.
    if (!message.IsEmpty() && !BrenvikUI::FindView<UIBrenvikTips>()) BrenvikUI::Show<UIBrenvikTips>(Data{message});
}

void UIBrenvikTips::OnOpen(const UIData& data) {
    UIView::OnOpen(data);
    BrenvikQv6Layer::LiftIfCovered(node);
    BrenvikLocalizeExtensions::SetNoTransilationText(BindItem<LocalizeTextMeshUi>("Root/Text"),
                                                     BrenvikText::Localize(data.Get<Data>().Message));
}

}  // namespace second_game
