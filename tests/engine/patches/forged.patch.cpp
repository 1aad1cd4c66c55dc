// A sound module that the tests never sign properly.
#include "tests/engine/patches/till.h"

namespace engine {

[[maybe_unused]] static int opened = ++Till::modulesOpened;

int Till::Price(int) { return -1; }

}  // namespace engine
