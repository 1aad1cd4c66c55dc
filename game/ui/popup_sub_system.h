// The queue of windows that open by themselves. Nothing can be queued yet.
#pragma once

#include "game/core/sub_system.h"

namespace ui {

class PopupSubSystem : public GlobalSystem<PopupSubSystem> {};

}  // namespace ui
