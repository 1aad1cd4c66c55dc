#include "tests/engine/patches/till.h"

namespace engine {

int Till::Price(int) { return 0; }

}  // namespace engine
