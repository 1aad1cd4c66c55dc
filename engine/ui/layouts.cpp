/*
 * Runs the layout parts in order, parents first, until a pass changes nothing or the limit is
 * reached. Parts enter and leave through Add and Remove; Step serves the whole list once per
 * change of the picture, LayOut one subtree at once. Each part's seen holds its last Look per
 * axis, and 0 there forces an Arrange.
 */
#include "engine/ui/layouts.h"

#include "engine/base/error.h"

namespace engine {

// Layouts that depend on each other in a circle would never settle.
constexpr int MostLayoutPasses = 4;

static Layouts* currentLayouts = nullptr;

Layouts::Layouts() { currentLayouts = this; }

Layouts::~Layouts() { currentLayouts = nullptr; }

Layouts& Layouts::Current() {
    if (!currentLayouts) throw Error("no engine is running");
    return *currentLayouts;
}

void Layouts::Add(LayoutPart* part) {
    part->seen[0] = part->seen[1] = 0;
    parts.push_back(part);
    sorted = false;
}

// Erasing keeps the order of the rest, so sorted still holds.
void Layouts::Remove(LayoutPart* part) { std::erase(parts, part); }

// What fits its content comes before the layout on the same node, which then fills the new size.
void Layouts::Sort() {
    if (sorted) return;
    sorted = true;
    for (LayoutPart* part : parts) {
        // Each ancestor counts 2, which leaves room for the fit: three levels down, a fit gets 6
        // and a layout 7.
        part->depth = As<ContentFit>(part) ? 0 : 1;
        for (Ref<Node> node = part->node->Parent(); node; node = node->Parent()) part->depth += 2;
    }
    std::sort(parts.begin(), parts.end(), [](const LayoutPart* a, const LayoutPart* b) { return a->depth < b->depth; });
}

void Layouts::Step() {
    if (settledAt == pictureChanges) return;
    Sort();
    Settle(parts);
    // Read after settling, so that changes made by the layouts themselves don't wake the next
    // Step.
    settledAt = pictureChanges;
}

void Layouts::LayOut(const Node* root) {
    Sort();
    Scratch<LayoutPart*> below;
    for (LayoutPart* part : parts)
        if (part->node->IsBelow(root)) below.push_back(part);
    // Arranges even what looks unchanged, such as children that code has moved.
    for (LayoutPart* part : below) part->seen[0] = part->seen[1] = 0;
    Settle(below);
}

void Layouts::Settle(const std::vector<LayoutPart*>& some) {
    for (int i = 0; i < MostLayoutPasses; ++i)
        if (!Pass(some)) break;
}

bool Layouts::Pass(const std::vector<LayoutPart*>& some) {
    bool changed = false;
    for (Axis axis : {Axis::Horizontal, Axis::Vertical})
        for (LayoutPart* part : some) {
            uint64_t& seen = part->seen[static_cast<int>(axis)];
            try {
                if (seen == part->Look(axis)) continue;
                part->Arrange(axis);
                // Looked at again because Arrange may have changed sizes that Look counts. If it
                // throws, seen stays old and the next pass tries again.
                seen = part->Look(axis);
                changed = true;
                arranged(part->node);
            } catch (...) {
                LogCaught(part->Type().name);
            }
        }
    return changed;
}

}  // namespace engine
