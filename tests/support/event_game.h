// A player at home, logged in at the real server, whose calendar lists one live event that began an hour ago:
//
//     EventGame game(EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH);
//     game.End();         // its day to claim begins
//     game.BeginAgain();  // under a new id
//
// tests/events/event_life_test.cpp tries on every kind what they all have in common.
#pragma once

#include "game/live/activity_entity.h"
#include "game/live/event_tour.h"
#include "server/calendar.h"
#include "tests/support/home_game.h"
#include "tests/support/real_server.h"

namespace live {

constexpr int64_t MorningOfEvents = 20'800 * DayMs + 10 * HourMs;  // what the clock shows at first

// Before the game, which it must outlive.
struct EventServer {
    RealServer realServer;
    EventRun run;
};

class EventGame : public EventServer, public HomeGame {
public:
    // Without a `plan.before` he has had today's presents. `plan.around` runs after the server has been set up, and may
    // change its files.
    explicit EventGame(EActivityType kind, HomePlan plan = {.pastLevel = PastAllEventConditions});

    void Restart() override;
    // The server fails to tell this run of its events.
    void RestartWithoutList();

    ActivityEntity& Model() const { return ActivityModel::Instance().Kinds.at(EActivityType(run.kind)).model(); }

    // Moves the clocks of device and server, as if the game had stood open meanwhile.
    void PassTime(int64_t milliseconds);
    void End() { PassTime(run.end - clock.UtcMs() + 1000); }
    // After its day to claim the same kind is listed anew, and the game is started again.
    void BeginAgain();

    // An active node of the windows by the end of its path, "TopGroup/CloseButton"; of several, the last. Or none.
    Ref<Node> Seen(TextView pathEnd);
    // Waits for it, taps it, and gives a window the time to come or go.
    void Use(TextView pathEnd);
    // Waits for a reward window, and taps it away.
    void CloseRewards();
    // What its label says.
    Text Reads(TextView pathEnd);
    // Fails the test after so many seconds.
    void RunUntil(const Function<bool()>& isSo, float atMostSeconds = 20);

    // From the home screen by its Play button until the kitchen runs; from there to the result window; and from the win
    // window through whatever follows until the home screen is there.
    void StartLevel();
    void WinLevel();
    void GoHomeFromWin();

private:
    void WaitForList();
};

}  // namespace live
