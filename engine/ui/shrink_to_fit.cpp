/*
 * Scales its node down when the content and both margins are wider than the parent, and enlarges
 * the node's size to match.
 */
#include "engine/ui/shrink_to_fit.h"

namespace engine {

void ShrinkToFit::Fields(FieldList& f) {
    f("content", content);
    f("margin", margin);
}

void ShrinkToFit::Fit() {
    Vec2 screen = node->Parent() ? node->Parent()->Size() : Vec2();
    float room = screen.x - 2 * margin, needed = ContentWidth();
    float scale = room > 0 && needed > room ? room / needed : 1;
    node->SetLocalScale(scale);
    // With a parent 600 wide and content of 690, room is 552 and scale 0.8; the node becomes 750
    // wide, which shows as 600.
    node->SetSizeDelta(screen / scale - screen);
}

float ShrinkToFit::ContentWidth() const {
    if (content) return content->Width();
    float widest = 0;
    // A stretched child takes its width from this node, so it can't tell what is needed.
    for (const Ref<Node>& child : node->Children())
        if (child->AnchorMin().x == child->AnchorMax().x) widest = std::max(widest, child->Width());
    return widest;
}

}  // namespace engine
