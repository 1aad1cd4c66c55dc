// Fades a node with all below it, or takes it out of reach. Groups within groups add up.
#pragma once

#include "engine/ui/canvas_part.h"

namespace engine {

class Group : public CanvasPart {
    COMPONENT(Group)
public:
    Group() : CanvasPart(Role::Group) {}

    Shown<float> alpha{1.0f};
    Shown<bool> interactable{true};  // off: buttons and other widgets below take no clicks
    Shown<bool> blocksHits{true};    // off: touches go through to whatever lies behind

    // Both at once. On the outermost group this is the switch for all touch: a plain flag, where a TouchLock counts.
    void SetTouch(bool on) { interactable = blocksHits = on; }

    void Fields(FieldList& f) override {
        f("alpha", alpha);
        f("interactable", interactable);
        f("blocksHits", blocksHits);
    }
};

// Whether all groups above, and on the node itself, let its widgets work.
bool IsInteractable(const Node& node);
// The opacity that all groups give it together.
float GroupAlpha(const Node& node);

}  // namespace engine
