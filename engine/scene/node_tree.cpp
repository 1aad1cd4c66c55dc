/*
 * Writes a tree as indented text, each node followed by its descendants before its next sibling.
 * All calls of WriteTree append to the one string that TreeOf owns.
 */
#include "engine/scene/node_tree.h"

#include "engine/base/format.h"

namespace engine {

static void WriteTree(const Node& node, int depth, bool inactiveToo, std::string& text) {
    // Leaves out everything below as well. Only the node's own switch counts, so a start node
    // under a hidden parent is still written.
    if (!node.IsActive() && !inactiveToo) return;
    text.append(static_cast<size_t>(depth) * 2, ' ').append(node.Name());
    if (!node.IsActive()) text.append(" (off)");
    Vec2 size = node.Size(), at = node.AnchoredPosition();
    if (size != Vec2()) text.append(Format(" {0:#0.#}x{1:#0.#}", size.x, size.y));
    if (at != Vec2()) text.append(Format(" at {0:#0.#},{1:#0.#}", at.x, at.y));
    // Opens the bracket before the first component; later ones get a comma.
    const char* separator = " [";
    for (const Component* component : node.Components()) {
        text.append(separator).append(component->Type().name);
        if (!component->IsEnabled()) text.append(" (off)");
        separator = ", ";
    }
    text.append(node.Components().empty() ? "\n" : "]\n");
    for (const Ref<Node>& child : node.Children()) WriteTree(*child, depth + 1, inactiveToo, text);
}

Text TreeOf(const Node& node, bool inactiveToo) {
    std::string text;
    WriteTree(node, 0, inactiveToo, text);
    return text;
}

}  // namespace engine
