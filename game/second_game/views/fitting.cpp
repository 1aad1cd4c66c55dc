/*
 * Sizes nodes by the space around them: a view's root and a backdrop are scaled to cover theirs,
 * and a node is narrowed by the screen's unsafe edges.
 */
#include "game/second_game/views/fitting.h"

#include "engine/draw/display.h"
#include "engine/scene/node.h"

namespace second_game {

void LandscapeFit::Fit() {
    constexpr Vec2 Least = {1334, 768};
    Vec2 room = node->Parent() ? node->Parent()->Size() : Vec2();
    float scale = std::min(room.x / Least.x, room.y / Least.y);
    if (scale <= 0) return;
    // A parent of 2668×1536 gives scale 2 and anchors from 0.25 to 0.75: half its size, drawn
    // twice as large.
    float half = 0.5f / scale;
    node->SetAnchors({0.5f - half, 0.5f - half}, {0.5f + half, 0.5f + half});
    node->SetOffsets({}, {});
    node->SetLocalScale(scale);
}

void LobbySafeInset::LateFrame() {
    Rect safe = Display::Current().SafeArea();
    float screenWidth = Display::Current().Size().x;
    if (screenWidth < 1) return;
    float inset = std::max(safe.x, screenWidth - safe.Right());
    // An inset of 100 on a screen 2000 wide takes 100 off a parent 1000 wide, 50 on each side.
    Vec2 delta = {node->Parent()->Width() * inset / screenWidth * -2, node->SizeDelta().y};
    if (delta != node->SizeDelta()) node->SetSizeDelta(delta);
}

void BackdropFocusFitter::Fields(FieldList& f) {
    f("target", target);
    f("focusAt", focusAt);
    f("focusSize", focusSize);
}

void BackdropFocusFitter::Apply() {
    Vec2 room = node->Size();
    if (!target || focusSize.x <= 0 || focusSize.y <= 0 || room.x <= 0 || room.y <= 0) return;
    Vec2 image = target->Size();
    float scale = std::max({std::min(room.x / focusSize.x, room.y / focusSize.y), room.x / image.x, room.y / image.y});
    Vec2 fromMiddle = (focusAt + focusSize / 2 - image / 2) * scale, play = (image * scale - room) / 2;
    target->SetLocalScale(scale);
    // The clamp keeps the image's edges outside the room; y changes sign because focusAt counts
    // downwards.
    target->SetAnchoredPosition({Clamp(-fromMiddle.x, -play.x, play.x), Clamp(fromMiddle.y, -play.y, play.y)});
}

}  // namespace second_game
