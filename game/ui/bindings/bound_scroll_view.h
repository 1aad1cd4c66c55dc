// A view's line for a scroll view with its two parts. They are found by their names, whatever the component points to.
#pragma once

#include "engine/assets/view.h"
#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace ui {

struct BoundScrollView : Bound<ScrollView> {
    using Bound::Bound;
    engine::Bound<Node> viewport{*this, "Viewport"};
    engine::Bound<Node> content{viewport, "Content"};
};

}  // namespace ui
