// The base of views whose holder may want their root put back to its parent's origin as they are bound. Children are
// named as in every view: see engine/assets/view.h.
#pragma once

#include "engine/assets/view.h"
#include "game/rooms.h"

namespace core {

class CodeGenView : public View {
public:
    // False when a child is missing.
    bool FindChildren(Ref<Node> root, bool resetPosition) {
        if (resetPosition) root->SetLocalPosition({});
        return Bind(root);
    }
};

}  // namespace core
