/*
 * Opens the two shared windows on demand and reuses one that is already open. A confirm request
 * waits behind a question that locks the back key, takes over a notice that is already asking, or
 * opens the notice anew. A tip goes to the open tip window, or to a new one.
 */
#include "game/ui/common_windows.h"

#include "engine/ui/canvas.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace CommonUtils {

bool AskAfterwards(Function<void()> ask) {
    Ref dialog = UIManager::GetOpenedWindow<NoticeController>();
    if (!dialog || !dialog->IsAsking() || !dialog->Data.IsLockSystemBack) return false;
    // Wraps what was queued before instead of replacing it, so waiting questions run in the order
    // they came: A, then B.
    dialog->Afterwards = [first = dialog->Afterwards, ask] {
        first();
        ask();
    };
    return true;
}

void OpenCommonConfirmWindow(NoticeUIData data, int sortingOrder) {
    // Only a question that leaves the back key free waits here. Its turn comes through this same
    // function, so it can be queued again behind another locking one.
    if (!data.IsLockSystemBack && AskAfterwards([=] { OpenCommonConfirmWindow(data, sortingOrder); })) return;
    Ref dialog = UIManager::GetOpenedWindow<NoticeController>();
    bool isAsking = dialog && dialog->IsAsking();
    if (!isAsking) dialog = UIManager::OpenWindow<NoticeController>("Notice/Notice", {}, false, sortingOrder);
    // A reused window keeps its order unless the caller forces one.
    if (isAsking && sortingOrder != UIManager::NoForcedOrder) dialog->WindowCanvas->order = sortingOrder;
    if (dialog) dialog->SetData(std::move(data));
}

Ref<CommonTextUIController> GetCommonTextWindow() {
    Ref<CommonTextUIController> open = UIManager::GetOpenedWindow<CommonTextUIController>();
    return open ? open : UIManager::OpenWindow<CommonTextUIController>("Common/CommonTextUI");
}

void ShowCommonTip(TextView text) {
    if (Ref<CommonTextUIController> window = GetCommonTextWindow()) window->ShowTip(text);
}

}  // namespace CommonUtils
