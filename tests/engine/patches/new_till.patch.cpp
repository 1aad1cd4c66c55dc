#include "engine/scene/task.h"
#include "tests/engine/patches/till.h"

namespace engine {

int Till::Price(int dishes) { return 100 * dishes; }

int Till::Tip(int price) const { return price / 10 + generosity; }

Task<int> Till::Count(int coins) {
    co_await NextFrame();
    co_return coins + generosity;
}

}  // namespace engine
