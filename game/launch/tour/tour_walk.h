// The way to one stop of the tour (game/ui/tour.h) and out of it again, in a game that has not been launched yet:
//
//     Driver driver(DriverSetupFor(build, options));
//     List<Text> faults = TourWalk(driver, stop).Visit("shots/Shop.png");
#pragma once

#include <mutex>

#include "engine/base/log.h"
#include "engine/draw/screen.h"
#include "engine/platform/driver.h"
#include "game/ui/tour.h"

namespace launch {

class TourWalk final : public Tour {
public:
    // With a screen it is drawn there as a player would see it, from the last step on; pictures of pictures need that.
    TourWalk(Driver& driver, const TourStop& stop, Screen* screen = nullptr);
    ~TourWalk();

    // Up to the open window. Throws an Error that says why it doesn't open.
    void LeadThere();
    // There and out again, with a picture if it has a path. Answers a sentence for each thing that is wrong.
    List<Text> Visit(const Text& picturePath = {});
    // Up to the settled window. Answers the longest frame of its opening, in milliseconds of this thread.
    double TimeOpening();

    void Home(const TourPlayer& player) override;
    void Level(int levelId, const TourPlayer& player) override;
    Ref<Node> Find(TextView path) override;
    void Tap(TextView path) override;
    void TapAt(Vec2 pixel) override;
    void Wait(float seconds) override;
    void WaitUntil(const Function<bool()>& isSo, float atMostSeconds) override;

private:
    void Frame();
    bool ComesTrue(const Function<bool()>& isSo, float atMostSeconds);
    bool IsSeen(Vec2 pixel);
    void Travel(const TourPlayer& player, const Function<bool()>& isThere, float quietSeconds);
    bool FindsWayOut(Ref<Component> window);
    void Leave();
    void Hear(LogLevel level, TextView line);
    void ForgetComplaints();
    Ref<Component> OwnWindow() const;

    Driver& driver;
    const TourStop& stop;
    LogTarget outerLog;
    std::mutex complaintsLock;  // workers log too
    List<Text> complaints;
    // What goes wrong on the way is another stop's matter: it counts only from the frame in which the window comes.
    bool isOnTheWay = false;

    Screen* screen;
    int frames = 0, lastTap = -1000;
    bool isTimed = false;
    double longestFrameMs = 0;
};

}  // namespace launch
