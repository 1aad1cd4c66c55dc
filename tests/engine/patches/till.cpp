#include "tests/engine/patches/till.h"

#include "engine/scene/task.h"

namespace engine {

int Till::modulesOpened = 0;

// It has no use for its argument, which its replacements must get all the same.
int Till::Price(int) { return 10; }

int Till::Tip(int) const { return 1; }

Task<int> Till::Count(int coins) {
    co_await NextFrame();
    co_return coins;
}

int Till::Bill(int dishes) const { return Price(dishes) + Tip(Price(dishes)); }

}  // namespace engine
