#include "game/ui/common_windows.h"

#include "game/ui/common_text_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace CommonUtils {

void OpenCommonConfirmWindow(NoticeUIData data, int sortingOrder) {
    auto dialog = UIManager::Instance().OpenWindow<NoticeController>("Notice/Notice", nullptr, false, sortingOrder);
    if (dialog) dialog->SetData(std::move(data));
}

Ref<CommonTextUIController> GetCommonTextWindow() {
    UIManager& windows = UIManager::Instance();
    Ref<CommonTextUIController> open = windows.GetOpenedWindow<CommonTextUIController>();
    return open ? open : windows.OpenWindow<CommonTextUIController>("Common/CommonTextUI");
}

void ShowCommonTip(TextView text) {
    if (Ref<CommonTextUIController> window = GetCommonTextWindow()) window->ShowTip(text);
}

}  // namespace CommonUtils
