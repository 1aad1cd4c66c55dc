#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace ui {

// For what opens by itself: for a moment no canvas takes a touch, since it was meant for what lay there before.
void LetHastyTapsPass(Ref<Object> opened);

}  // namespace ui
