/*
 * Lays a dark sheet with a hole over one element of the screen and keeps hole, tip and hand in
 * place. Show stores its argument in shown, which the other methods read, and builds the step
 * once. After that LateFrame calls Follow, so that the hole and the tip keep up with a target that
 * moves. Touches pass through HandOn, which sends those that count to the target; a click that
 * counts also moves the guide on.
 */
#include "game/second_game/guidance/newbie_mask.h"

#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"
#include "game/second_game/guidance/brenvik_guide.h"

namespace second_game {

using TipPlace = NewbieMaskLabelPosition;

// The order matters: Follow places the tip only if it is already active, and CutHole reads the
// focus size that Follow has just set.
void NewbieMask::Show(const NewbieMaskArg& arg) {
    shown = arg;
    node->SetActive(true);
    node->SetAsLastSibling();
    view.self->takesHits = arg.BlockClick;
    view.tip->SetActive(arg.Step.ShowTipText && !arg.TipText.IsEmpty());
    view.tipText->text = arg.TipText;
    Follow();
    CutHole();
    PlaceFingers();
}

void NewbieMask::Hide() {
    // Without a target Follow and HandOn do nothing, so a late frame or touch has no effect.
    shown = {};
    view.extraFingers->DestroyChildrenNow();
    node->SetActive(false);
}

// The darkness is the very wide inner edge of a shape around the hole.
void NewbieMask::CutHole() {
    constexpr float Darkness = 0.65f, DimSeconds = 0.25f, RectangleCorner = 48;
    Vec2 hole = view.focus->Size();
    // The corner is half the shorter side, so a square hole becomes a circle. For a hole of 200 by
    // 120 it is 60, or 48 for Rectangle. With a dark node 3000 wide, reach is 1400 and the outer
    // radius 1460, which gives the inner and outer corners one centre.
    float corner = std::min(hole.x, hole.y) / 2, reach = (view.dark.node->Width() - hole.x) / 2;
    if (shown.Step.HollowType == E_Hollow_Type::Rectangle) corner = std::min(corner, RectangleCorner);
    view.frame->radius = std::optional(Corners(corner));
    view.frame.node->SetActive(!shown.Step.IsCloseHollow);
    view.dark->radius = std::optional(Corners(corner + reach));
    view.dark.node->SetActive(shown.BlockClick && !shown.Step.IsCloseMask);
    // A fade left from the step before would go on writing the alpha that is reset here.
    KillTweens(view.dark);
    view.dark->colour = view.dark->colour->WithAlpha(0);
    FadeTo(Ref<Graphic>(view.dark), Darkness, DimSeconds);
}

void NewbieMask::PlaceFingers() {
    constexpr Vec2 UsualPlace = {0, -20};
    auto place = [&](Ref<Node> hand, Vec2 offset) {
        hand->SetAnchoredPosition(offset == Vec2() ? UsualPlace : offset);
        hand->SetActive(true);
    };
    // Both kinds of hand are cleared first, so nothing of the last step stays when this one shows
    // none.
    view.finger->SetActive(false);
    view.extraFingers->DestroyChildrenNow();
    if (shown.Step.Type != NewbieStep::E_Type::Force) return;
    if (!shown.Step.IsFingers) return place(view.finger, shown.Step.FingerPositionOffset);
    // The finger itself stays hidden and serves only as the pattern for the copies.
    for (Vec2 offset : shown.Step.FingersOffset) place(view.finger->CopyInto(view.extraFingers), offset);
}

void NewbieMask::Follow() {
    if (!shown.Target) return;
    // The focus comes first, because the attached hole and the tip are both placed from it.
    Cover(view.focus, *shown.Target);
    FollowAttached();
    if (view.tip->IsActive()) PlaceTip();
}

// Its hole is cut into the darkness around the first, and so placed from there.
void NewbieMask::FollowAttached() {
    bool isLit = shown.AttachHollow && shown.Step.HollowType == E_Hollow_Type::CircleAndRectangle;
    view.attach->SetActive(isLit);
    Vec4 hole;
    if (isLit) {
        Cover(view.attach, *shown.AttachHollow);
        Vec2 at = view.attach->AnchoredPosition() - view.focus->AnchoredPosition(), size = view.attach->Size();
        hole = {at.x, at.y, size.x, size.y};
    }
    // Written even when nothing is lit, to replace the second hole of an earlier step.
    view.dark->OwnMaterial()->SetVector("_Origin", hole);
}

void NewbieMask::Cover(Ref<Node> frame, const Node& element) const {
    // An element of 100 by 50 at scale 0.5 under a mask at scale 1 gives a frame of 50 by 25. The
    // ratio of the x scales serves both axes, so scales are taken to be uniform.
    Vec2 size = element.Size() * (element.Scale().x / node->Scale().x);
    Vec2 centre = node->FromWorld().Point(element.WorldCentre()).XY();
    if (size != frame->Size()) frame->SetSize(size);
    if (centre != frame->AnchoredPosition()) frame->SetAnchoredPosition(centre);
}

// The side of the hole on which the tip stands; none for a place on the screen.
static Vec2 SideOf(TipPlace place) {
    // Indexed by the enum's value, so the entries must keep the order of NewbieMaskLabelPosition,
    // with the screen places after them.
    constexpr Vec2 Sides[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}, {-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
    return place < TipPlace::ScreenCentered ? Sides[int(place)] : Vec2();
}

// Below the hole it leaves room for the hand.
static Vec2 TipGap(const NewbieStep& step) {
    bool isByHand = step.LabelPosition == TipPlace::Down || step.LabelPosition == TipPlace::DownRight;
    if (step.Type == NewbieStep::E_Type::Force && isByHand) return {40, 105};
    Vec2 side = SideOf(step.LabelPosition);
    return side.x != 0 && side.y != 0 ? Vec2() : Vec2{25, 25};
}

// For a forced Down step with a hole 100 high at the origin and a tip 80 high, the centre lies at
// y = -(50 + 105 + 40) = -195.
void NewbieMask::PlaceTip() {
    constexpr float TipScreenMargin = 10;
    Vec2 side = SideOf(shown.Step.LabelPosition), half = view.tip->Size() / 2;
    Vec2 centre = shown.Step.LabelPositionOffset;
    if (side != Vec2())
        centre = centre + view.focus->AnchoredPosition() + side * (view.focus->Size() / 2 + TipGap(shown.Step) + half);
    if (shown.Step.LabelPosition == TipPlace::ScreenBottom) centre.y -= node->Height() / 3;
    // The tip may move this far from the middle. On a node 1080 wide a tip of 300 gets 540 - 10 -
    // 150 = 380. One too wide to fit gets 0 and stays centred, where a negative value would turn
    // the clamp's bounds round.
    float play = std::max(node->Width() / 2 - TipScreenMargin - half.x, 0.0f);
    centre.x = Clamp(centre.x, -play, play);
    if (centre == view.tip->AnchoredPosition()) return;
    view.tip->SetAnchoredPosition(centre);
    view.arrow->SetActive(side != Vec2());
    view.arrow->SetAnchoredPosition(side * half * -1.0f);
    // The arrow points back to the hole: 0 degrees for a tip above it, 90 for one to the left, 45
    // for TopLeft.
    view.arrow->SetLocalEuler({0, 0, std::atan2(-side.x, side.y) * 180 / std::numbers::pi_v<float>});
}

bool NewbieMask::HandOn(PointerKind kind, const PointerEvent& event) {
    if (!shown.Target) return false;
    // A press that has slid off the target must still let it go.
    bool counts = shown.Step.Type == NewbieStep::E_Type::NotForce || kind == PointerKind::Up ||
                  IsInRectangle(event.position, *shown.Target, CameraOf(*node));
    if (counts) SendPointerUp(shown.Target, kind, event);
    return counts;
}

void NewbieMask::OnClick(const PointerEvent& event) {
    if (HandOn(PointerKind::Click, event)) BrenvikGuide::Instance().MoveNext();
}

}  // namespace second_game
