// The campaign across the calendar: a visit or two a day, each with a look around, and every day new levels. Events
// come and go meanwhile, passes run out, and what is daily begins anew.
#pragma once

#include "engine/base/record.h"
#include "game/launch/campaign/explorer.h"
#include "game/launch/campaign/homecomings.h"

namespace launch {

struct MonthReport {
    int days{}, levelsLeft{};
    List<int> unbuilt;
    int mostPopupsInARow{};  // on the way home
    float popupsInARow{};
    List<Text> neverMet;  // windows of the tour
};
RECORD(MonthReport)

class Month {
public:
    Month(RobotPhone& phone, RobotHand& hand, Random& random, int days);

    Explorer explorer;
    Homecomings homecomings;
    Function<void(const Text& line)> print;  // JSON: one line a day

    // Between two steps.
    void Look();
    // Other robots play between them too, and open windows.
    void EndFrame();
    int DaysBegun() const { return today; }
    // False on the last day. Otherwise the game lies in the background until the next visit, or is closed.
    bool RestUntilNextVisit();
    // The game may not know yet what time it is.
    bool HasJustRested() const;
    // While the game runs.
    MonthReport Report();

private:
    void TellOfToday();
    void LookForNewWindows();

    RobotPhone& phone;
    Random& random;
    const int days;
    const int64_t firstMidnight;
    int today = 1;
    double lastRest = 0, lastGlance = 0;
    // With the day.
    Map<const ComponentType*, int> met;
    Map<int, int> built;
};

}  // namespace launch
