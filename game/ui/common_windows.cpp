#include "game/ui/common_windows.h"

#include "game/ui/common_text_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace CommonUtils {

void OpenCommonConfirmWindow(NoticeUIData data, int sortingOrder) {
    Ref dialog = UIManager::GetOpenedWindow<NoticeController>();
    bool isAsking = dialog && dialog->IsAsking();
    // Whoever locks the back key needs the answer, so a lesser question follows it.
    if (isAsking && dialog->Data.IsLockSystemBack && !data.IsLockSystemBack) {
        dialog->Data.CloseCallback = [first = dialog->Data.CloseCallback, data, sortingOrder] {
            first();
            OpenCommonConfirmWindow(data, sortingOrder);
        };
        return;
    }
    if (!isAsking) dialog = UIManager::OpenWindow<NoticeController>("Notice/Notice", {}, false, sortingOrder);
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
