// A player at home, logged in at the real server, whose store sells:
//
//     ShoppingGame game({.pastLevel = 1053});
//     game.Tap("Offer/BuyButton");
//     game.FinishPurchase();
#pragma once

#include "server/calendar.h"
#include "tests/support/fake_store.h"
#include "tests/support/home_game.h"
#include "tests/support/real_server.h"

namespace store {

struct WithBackend {
    RealServer backend;
};

class ShoppingGame : public WithBackend, public HomeGame {
public:
    explicit ShoppingGame(HomePlan plan = {}) : HomeGame(Served(std::move(plan), backend)) { Run(0.5f); }

    // As long as store and server take for one.
    void FinishPurchase() { Run(1.5f); }

private:
    static HomePlan Served(HomePlan plan, RealServer& server) {
        plan.around = [&server, around = plan.around](TestGame& game) {
            ::server::ListOnly(server.data, {});  // or the day's events and sales would announce themselves
            server.data.Put("gem_sales.json", "[]");
            server.Serve(game);
            if (around) around(game);
        };
        plan.logsIn = true;
        return plan;
    }
};

}  // namespace store
