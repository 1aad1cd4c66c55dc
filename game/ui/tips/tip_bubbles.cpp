/*
 * Fills two bubbles, one with rows of rewards and one with a sentence, and gives a third window a
 * set-up that throws. Both fills clear StartRemove first, which calls off a close that
 * TipBubbleWindow has put off to the end of the frame. So the touch that would close a bubble may
 * also refill it.
 */
#include "game/ui/tips/tip_bubbles.h"

#include "engine/base/error.h"
#include "engine/ui/image.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/ui/layout_utils.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_root.h"

namespace ui {

void TipRewardBubbleController::PrivateAwake() {
    TextBack = GetItem("TipRewardBubble/Input/ImageLayout");
    rewardItem = GetItem("TipRewardBubble/Input/ImageLayout/RewardItem");
}

void TipRewardBubbleController::SetData(Vec2 position, const List<Proceeds>& proceedsList) {
    StartRemove = false;
    node->SetAnchoredPosition(CommonUtils::ScreenToCanvasPos(UIRoot::Instance().mRoot, position));
    // The first row isn't in itemList, so it outlives this and can be copied again below.
    for (Ref<Node> copy : std::exchange(itemList, {})) copy->Destroy();
    for (int i = 0; i < proceedsList.size(); ++i) {
        // Three proceeds use rewardItem itself and two copies of it.
        Ref<Node> item = i == 0 ? rewardItem : rewardItem->Copy();
        if (i > 0) itemList.push_back(item);
        GetItem<Image>("Image", item)->sprite = ResUtil::GetIcon(proceedsList[i].m_ResourceId);
        GetItem<LocalizeTextMeshUi>("Text", item)->SetText(Utils::FormatNumber(proceedsList[i].m_Amount));
    }
}

void TipRewardBubbleController::SetData(Vec2 position, TextView strReward) {
    SetData(position, CommonUtils::GetProceedsList(strReward));
}

void TipTextBubbleController::ShowTipMsg(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    StartRemove = false;
    MsgText->SetText(msg);
    PointAt(target, {float(offsetX), float(offsetY)});
}

void ClaimController::PrivateAwake() { throw Error("the claim window is not implemented"); }

}  // namespace ui
