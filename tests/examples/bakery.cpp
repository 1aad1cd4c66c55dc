#include "tests/examples/bakery.h"

#include "engine/base/record.h"

namespace examples {

RECORD(PastryRow)
RECORD(StorageBakery)

// A task, because the guest pays whether or not a window is open by then. Pastry and coins change hands in one step,
// so no save holds only half of the deal.
Task<int> Bakery::Sell() {
    if (!CanSell()) co_return 0;
    isServing = true;
    changed();

    co_await Milliseconds(pastry.serveMs);

    isServing = false;
    --save.Stock;
    save.Coins += pastry.price;
    changed();
    co_return pastry.price;
}

}  // namespace examples
