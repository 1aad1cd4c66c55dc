#include "tests/support/event_game.h"

#include <gtest/gtest.h>

#include "game/net/api_manager.h"

namespace live {

static HomePlan WithEvent(EventServer& served, EActivityType kind, HomePlan plan) {
    plan.logsIn = true;
    plan.around = [&served, kind, around = plan.around](TestGame& game) {
        game.clock.utcMs = MorningOfEvents;
        served.run =
            server::RunInPhase(served.realServer.data, int(kind), server::EventPhase::Running, game.clock.UtcMs());
        server::ListOnly(served.realServer.data, {served.run});
        served.realServer.Serve(game);
        around(game);
    };
    return plan;
}

EventGame::EventGame(EActivityType kind, HomePlan plan) : HomeGame(WithEvent(*this, kind, plan)) { WaitForList(); }

void EventGame::Restart() {
    HomeGame::Restart();
    WaitForList();
}

void EventGame::WaitForList() {
    for (int frames = 0; frames < 100 && !ActivityModel::Instance().HasList(); ++frames) Tick();
    EXPECT_TRUE(ActivityModel::Instance().HasList()) << "the list of events doesn't come";
    Run(0.1f);
}

void EventGame::PassTime(int64_t milliseconds) {
    clock.utcMs += milliseconds;
    APIManager::Instance().SaveServerTime(clock.UtcMs());  // as the heart beats would have
    Tick();
}

void EventGame::BeginAgain() {
    PassTime(std::max<int64_t>(run.rewardEnd - clock.UtcMs(), 0) + DayMs);
    run = server::RunInPhase(realServer.data, run.kind, server::EventPhase::Running, clock.UtcMs());
    server::ListOnly(realServer.data, {run});
    Restart();
}

}  // namespace live
