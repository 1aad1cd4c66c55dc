// The two windows that any feature may need:
//
//     CommonUtils::OpenCommonConfirmWindow({.DescString = question, .OKCallback = quit, .HasCancelButton = true});
//     CommonUtils::ShowCommonTip("&key.UI_NTWORKXNET_Content");
#pragma once

#include "game/ui/notice_controller.h"

namespace ui {
class CommonTextUIController;
}

namespace CommonUtils {

// Who locks the back key needs the answer: a lesser question follows that one. False, and it is dropped, without one.
bool AskAfterwards(Function<void()> ask);

// An order of -1 leaves it to the window manager.
void OpenCommonConfirmWindow(NoticeUIData data, int sortingOrder = -1);

// The window of floating tips, opened if need be.
Ref<CommonTextUIController> GetCommonTextWindow();
void ShowCommonTip(TextView text);

}  // namespace CommonUtils
