/*
 * Places a rectangle within its parent by named anchor types. AnchorPoint turns a type into a
 * point, from which the other methods work out anchors, a side to move to, or the edges to measure
 * from. A type outside the enum gives no point, and each caller decides what that means.
 */
#include "game/framework/spare/rect_transform_extension.h"

namespace framework {

namespace {

constexpr Vec2 MiddleAnchor{0.5f, 0.5f};

// The point is a fraction of the parent: x runs from 0 at the left to 1 at the right, y from 0 at
// the bottom to 1 at the top.
std::optional<Vec2> AnchorPoint(AnchorType type) {
    switch (type) {
        case AnchorType::BOTTOM:
            return Vec2{0.5f, 0};
        case AnchorType::RIGHT_TOP:
            return Vec2{1, 1};
        case AnchorType::LEFT:
            return Vec2{0, 0.5f};
        case AnchorType::LEFT_TOP:
            return Vec2{0, 1};
        case AnchorType::MIDDLE:
            return MiddleAnchor;
        case AnchorType::RIGHT_BOTTOM:
            return Vec2{1, 0};
        case AnchorType::RIGHT:
            return Vec2{1, 0.5f};
        case AnchorType::LEFT_BOTTOM:
            return Vec2{0, 0};
        case AnchorType::TOP:
            return Vec2{0.5f, 1};
    }
    return std::nullopt;
}

}  // namespace

void RectTransformExtension::SetRectTransformAnchor(Ref<Node> rect, AnchorType anchorType) {
    if (std::optional<Vec2> point = AnchorPoint(anchorType)) rect->SetAnchors(*point, *point);
}

void RectTransformExtension::MoveOrigin(Ref<Node> rect) {
    rect->SetAnchors(MiddleAnchor, MiddleAnchor);
    rect->SetLocalPosition({});
    rect->SetLocalScale({1, 1, 0});
    rect->SetPivot(MiddleAnchor);
}

void RectTransformExtension::SetFullRect(Ref<Node> rect) {
    rect->SetAnchors({0, 0}, {1, 1});
    rect->SetAnchoredPosition3D({});
    // With the anchors in opposite corners, a size delta of zero makes the rectangle exactly as
    // large as its parent.
    rect->SetSizeDelta({});
    rect->SetPivot(MiddleAnchor);
    rect->SetLocalScale(1);
}

void RectTransformExtension::SetLocalPositionZ(Ref<Node> rect, float z) {
    rect->SetAnchoredPosition3D({rect->AnchoredPosition(), z});
}

void RectTransformExtension::SetMargin(Ref<Node> rect, AnchorType type, Vec2 margin) {
    if (!rect->Parent()) return;
    Vec2 side = (AnchorPoint(type).value_or(MiddleAnchor) - MiddleAnchor) * 2;  // -1, 0 or 1 on each axis
    // Half the difference in size is how far the centre can move before the edges meet. For a
    // parent of 200 by 100, a rectangle of 50 by 20, LEFT_TOP and a margin of 10 and 5, room is
    // (75, 40), side (-1, 1) and the position (-65, 35).
    Vec2 room = (rect->Parent()->Size() - rect->Size()) / 2;
    rect->SetLocalPosition((room - margin) * side);
}

void RectTransformExtension::SetAnchorWithMarginAndSize(Ref<Node> rect, AnchorType type, Vec2 margin, Vec2 size) {
    Vec2 point = AnchorPoint(type).value_or(MiddleAnchor);
    // LEFT_TOP sets both axes, TOP only the vertical one, so its margin.x and size.x go unused.
    // MIDDLE and unknown types set neither.
    if (point.x != MiddleAnchor.x) rect->SetInsetFromEdge(point.x == 0 ? Edge::Left : Edge::Right, margin.x, size.x);
    if (point.y != MiddleAnchor.y) rect->SetInsetFromEdge(point.y == 0 ? Edge::Bottom : Edge::Top, margin.y, size.y);
}

void RectTransformExtension::SetAnchorWithMargin(Ref<Node> rect, AnchorType type, Vec2 margin) {
    SetAnchorWithMarginAndSize(rect, type, margin, rect->Size());
}

void RectTransformExtension::CopyPositionFrom(Ref<Node> to, Ref<Node> from) {
    // Copies the values, not the place: anchors are fractions of a parent, so below a parent of
    // another size the result can differ.
    to->SetPivot(from->Pivot());
    to->SetAnchors(from->AnchorMin(), from->AnchorMax());
    to->SetSizeDelta(from->SizeDelta());
    to->SetAnchoredPosition3D(from->AnchoredPosition3D());
}

}  // namespace framework
