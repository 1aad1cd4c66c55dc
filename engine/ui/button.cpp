/*
 * Calls clicked for a click while the button is usable.
 */
#include "engine/ui/button.h"

namespace engine {

void Button::OnClick(const PointerEvent&) {
    if (IsUsable()) clicked();
}

}  // namespace engine
