/*
 * Points a balloon at a node, closes it at a touch beside its paper, and keeps the paper on the
 * screen. A box closes from the press it receives, while a bubble closes from the hit test, which
 * lets the touch pass and leaves the closing to the end of the frame. StayOnScreen then shifts or
 * flips paper and tail around the point, which itself stays put.
 */
#include "game/ui/tips/tip_window.h"

#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/layout.h"
#include "game/ui/layout_utils.h"

namespace ui {

constexpr float BalloonScreenMargin = 20;
constexpr float BalloonTailHeight = 28;
constexpr float BalloonTailToCorner = 44;

void TipWindow::BindSentence() {
    Back = GetItem("Input");
    TextBack = GetItem("Input/Image");
    MsgText = GetItem<LocalizeTextMeshUi>("Input/Image/Text2");
}

void TipWindow::PointAt(Ref<Node> target, Vec2 offset) { Back->SetPosition(target->ToWorld().Point(offset)); }

bool TipWindow::IsOnPaper(Vec2 screenPoint) const {
    return TextBack->LocalRect().Contains(CommonUtils::ScreenToCanvasPos(TextBack, screenPoint));
}

void TipBoxWindow::OnDown(const PointerEvent& event) {
    if (!IsOnPaper(event.position)) Disappear();
}

bool TipBubbleWindow::TakesHit(Vec2 screenPoint) {
    if (IsOnPaper(screenPoint)) return true;
    // However often the hit test runs, exchange lets one routine start until StartRemove is
    // cleared again.
    if (Input::Current().Pointer().wentDown && !std::exchange(StartRemove, true)) Start(CloseAtEndOfFrame());
    return false;
}

// Not if that very touch has given it something new to say.
Routine TipBubbleWindow::CloseAtEndOfFrame() {
    co_await EndOfFrame();
    if (StartRemove) CloseWindowWithinUIMgr(isDestroyedOnClose);
}

void StayOnScreen::Fields(FieldList& f) {
    f("paper", paper);
    f("tail", tail);
}

void StayOnScreen::LateFrame() {
    Ref<Canvas> canvas = OutermostCanvasOf(*node);
    if (!canvas) return;
    // The paper's width and height are read below, so its layout has to be settled first.
    LayOutNow(paper);
    Rect screen = canvas->node->LocalRect();
    Vec2 point = canvas->node->FromWorld().Point(node->Position()).XY();
    float halfWidth = paper->Width() / 2;

    // How far from the middle the paper's centre may lie: a canvas 1000 wide and paper 400 wide
    // give 500 - 20 - 200 = 280. For paper too wide to fit it is 0, which centres the paper as far
    // as the tail allows.
    float reach = std::max(0.0f, screen.width / 2 - BalloonScreenMargin - halfWidth);
    float farthest = std::max(0.0f, halfWidth - BalloonTailToCorner);
    // With that paper and a point at x = 450, the inner clamp asks for 280 - 450 = -170. The outer
    // one allows 200 - 44 = 156, so the shift is -156 and the tail stays 44 away from the paper's
    // end.
    float shift = Clamp(Clamp(point.x, -reach, reach) - point.x, -farthest, farthest);
    bool hangs = point.y + BalloonTailHeight + paper->Height() > screen.Top() - BalloonScreenMargin;
    paper->SetAnchoredPosition({shift, hangs ? -BalloonTailHeight - paper->Height() : BalloonTailHeight});
    tail->SetAnchoredPosition({0, hangs ? -BalloonTailHeight : BalloonTailHeight});
    tail->SetLocalScale({1, hangs ? -1.0f : 1.0f, 1});
}

}  // namespace ui
