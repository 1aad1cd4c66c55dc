// An example to copy: a model. It holds rules and no scene; its row of a table and its part of the save come in,
// answers and events go out. bakery_window.h shows it, bakery_test.cpp tries both.
#pragma once

#include "engine/base/saved.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/task.h"

namespace examples {

using namespace engine;

// A row of a table: {"price":30,"serveMs":500}
struct PastryRow {
    int price{};
    int serveMs{};
};

// A part of the player's save: {"stock":2,"coins":0}. Setting a member is all it takes to have it written.
struct StorageBakery {
    Saved<int> Stock;
    SavedNow<int> Coins;  // in the next frame, not within a second
};

class Bakery : public Object {
public:
    Bakery(PastryRow pastry, StorageBakery& save) : pastry(pastry), save(save) {}

    Callbacks<> changed;

    int Stock() const { return save.Stock; }
    int Coins() const { return save.Coins; }
    bool CanSell() const { return Stock() > 0 && !isServing; }

    // Serves one guest, and answers what that earned: 0 when it can't sell.
    Task<int> Sell();

private:
    PastryRow pastry;
    StorageBakery& save;
    bool isServing = false;
};

}  // namespace examples
