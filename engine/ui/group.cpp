/*
 * Walks from a node up through its parents and combines the enabled groups on the way: a single
 * one that isn't interactable blocks, while opacities multiply, so 0.5 within 0.5 gives 0.25.
 */
#include "engine/ui/group.h"

namespace engine {

template <class Visit>
static void VisitGroups(const Node& start, Visit visit) {
    Ref<Node> node = &start;
    for (; node; node = node->Parent())
        if (Ref<Group> group = node->Get<Group>(); group && group->IsEnabled()) visit(*group);
}

bool IsInteractable(const Node& node) {
    bool all = true;
    VisitGroups(node, [&](const Group& group) { all &= *group.interactable; });
    return all;
}

float GroupAlpha(const Node& node) {
    float alpha = 1;
    VisitGroups(node, [&](const Group& group) { alpha *= group.alpha; });
    return alpha;
}

}  // namespace engine
