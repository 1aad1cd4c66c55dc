// Ways to hang a node's rectangle into its parent's.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace framework {

enum class AnchorType { BOTTOM = 1, RIGHT_TOP, LEFT, LEFT_TOP, MIDDLE, RIGHT_BOTTOM, RIGHT, LEFT_BOTTOM, TOP };

class RectTransformExtension {
public:
    // Both anchors to that point. An unknown one changes nothing.
    static void SetRectTransformAnchor(Ref<Node> rect, AnchorType anchorType);
    // Into the middle of the parent, unscaled and flat: its z scale is 0.
    static void MoveOrigin(Ref<Node> rect);
    // Stretched over the whole parent.
    static void SetFullRect(Ref<Node> rect);
    static void SetLocalPositionZ(Ref<Node> rect, float z);
    // Moves a rectangle with a centred pivot to this distance from the parent's edges. Its anchors stay.
    static void SetMargin(Ref<Node> rect, AnchorType type, Vec2 margin);
    // Anchors it to the edges that the type names; an axis without one stays as it is.
    static void SetAnchorWithMarginAndSize(Ref<Node> rect, AnchorType type, Vec2 margin, Vec2 size);
    static void SetAnchorWithMargin(Ref<Node> rect, AnchorType type, Vec2 margin);
    static void ReSetSize(Ref<Node> rect, Vec2 size) { rect->SetSize(size); }
    // Pivot, anchors, size and position.
    static void CopyPositionFrom(Ref<Node> to, Ref<Node> from);
};

}  // namespace framework
