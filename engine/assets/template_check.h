// For tools that look for faults in templates.
#pragma once

#include "engine/assets/template.h"

namespace engine {

struct CheckedTemplate {
    Ref<Node> root;             // none when it can't be read; the caller destroys it
    int missingComponents = 0;  // that it names and the game doesn't have
};
CheckedTemplate CheckTemplate(Assets& assets, TextView xml, TextView origin);

}  // namespace engine
