// Tips that let the touch which closes them through to what lies below.
#pragma once

#include "game/core/proceeds.h"
#include "game/ui/tips/tip_window.h"

namespace ui {

class TipRewardBubbleController : public TipBubbleWindow {
    COMPONENT(TipRewardBubbleController)
public:
    static constexpr TextView Path = "Common/TipRewardBubble";
    TipRewardBubbleController() : TipBubbleWindow(true) {}

    // At a point of the screen, in place of what it has shown so far.
    void SetData(Vec2 position, const List<Proceeds>& proceedsList);
    void SetData(Vec2 position, TextView strReward);

private:
    void PrivateAwake() override;

    Ref<Node> rewardItem;      // the first one
    List<Ref<Node>> itemList;  // its copies
};

// Closed, it is kept for the next time.
class TipTextBubbleController : public TipBubbleWindow {
    COMPONENT(TipTextBubbleController)
public:
    static constexpr TextView Path = "Common/TipTextBubble";
    TipTextBubbleController() : TipBubbleWindow(false) {}

    void ShowTipMsg(const Text& msg, Ref<Node> target, int offsetX, int offsetY);

private:
    void PrivateAwake() override { BindSentence(); }
};

// Holds the name of a window that can't be opened.
class ClaimController : public UIWindow {
    COMPONENT(ClaimController)
    void PrivateAwake() override;
};

}  // namespace ui
