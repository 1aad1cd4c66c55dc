// The base of views whose holder may want their root put back to its parent's origin as they are bound. Children are
// named as in every view: see engine/assets/view.h.
#pragma once

#include "engine/assets/view.h"
#include "game/rooms.h"

namespace core {

class CodeGenView : public View {
public:
    // Its template as a window's name and as a resource, in the views that tell them.
    static constexpr const char* AssetPath4UIWindow = "";
    static constexpr const char* AssetPath4Component = "";

    // False when a child is missing.
    bool FindChildren(Ref<Node> root, bool resetPosition) {
        if (resetPosition) root->SetLocalPosition({});
        return Bind(root);
    }
};

}  // namespace core
