// For checks that ask something of every type of component.
#pragma once

#include "engine/scene/component.h"

namespace engine {

// In no order.
std::vector<const ComponentType*> AllComponentTypes();

}  // namespace engine
