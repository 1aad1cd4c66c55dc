/*
 * Opens a guide window with the data that a feature hands over. OnOpenWindow passes these to the
 * mask, the bubble and the hand. The window goes away on a tap, if the data allow it, or once its
 * first target is covered.
 */
#include "game/guide/ui_guide_custom_controller.h"

#include "game/guide/guide_widgets.h"
#include "game/guide/tutorial_mask.h"

namespace guide {

void UIGuideCustomController::Open(const Data& data) {
    UIManager::OpenWindow<UIGuideCustomController>("Guide/UIGuideCustom", data);
}

void UIGuideCustomController::PrivateAwake() {
    GuideWindow::PrivateAwake();
    mask = node->Add<TutorialMaskCustom>();
    handArrow = GetItem("CircleImage/Arrow");
}

void UIGuideCustomController::OnOpenWindow(const UIWindowData& data) {
    const Data& wanted = data.Get<Data>();
    // With an empty list there is no target: the window never closes for being covered, and Auto
    // leaves the bubble at the template's place.
    target = wanted.TargetList.empty() ? nullptr : wanted.TargetList[0];
    mask->SetConfig(wanted.TargetList, wanted.ClickAnyWhereToClose, true, wanted.ClearMask);
    Say(wanted.Description, wanted.NpcImageName);
    setNpc(wanted.NpcPos, target, mask->GetRadius());
    handArrow->SetActive(wanted.ShowHandArrow);
    PlayGuideSound();
}

void UIGuideCustomController::FixedFrame() {
    // The mask moves the circle while it follows the target, so the spot is brought after it.
    view.spot->SetLocalPosition(view.circle->LocalPosition());
    if (IsWindowOpened() && target && IsCovered(*target)) Disappear();
}

void UIGuideCustomController::OnClick(const PointerEvent&) {
    if (mask->clickAnyWhereToFinish) Disappear();
}

}  // namespace guide
