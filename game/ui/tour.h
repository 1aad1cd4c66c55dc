// The tour shows every window as a player meets it. A feature enters its windows in a file `tour.cpp` of its own
// folder, which a release leaves out. Each stop gets a new game that has launched and stands before the login:
//
//     TOUR_STOP(Shop, ShopController) {
//         tour.Home({.pastLevel = 1053, .has = "101,50#201,1000"});
//         tour.Tap("RightGroup/ShopButton");
//     }
//
// The tour then waits for the window, lets it settle, checks what it shows, and taps its buttons until it is gone.
// `./play --window Shop` opens it to look at, `./play --headless --tour Shop --shots DIR` takes its picture, and
// `./test Tour` fails for a window that has no stop. A window with several faces has a stop for each.
#pragma once

#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

struct TourPlayer {
    int pastLevel = 0;        // he has won this level and all before it
    TextView has;             // on top of a new player's things, as a table names rewards: "101,50#201,1000"
    Function<void()> before;  // changes his save, when he has logged in and has all that
    bool meetsIt = false;     // the stop's window comes by itself on the way, and the way ends there
};

// Whatever can't be done ends the stop with an Error that says why.
class Tour {
public:
    // Logs in and goes to the town. Popups that come on the way are tapped away.
    virtual void Home(const TourPlayer& player = {}) = 0;
    // Logs in and starts that level, with all before it won, and waits until its kitchen runs.
    virtual void Level(int levelId, const TourPlayer& player = {}) = 0;

    // An active node by the end of its path, "Title/close"; it is waited for.
    virtual Ref<Node> Find(TextView path) = 0;
    // A real touch, as soon as nothing lies over that node.
    virtual void Tap(TextView path) = 0;
    virtual void TapAt(Vec2 pixel) = 0;
    virtual void Wait(float seconds) = 0;
    virtual void WaitUntil(const Function<bool()>& isSo, float atMostSeconds = 10) = 0;

    float settleSeconds = 1.2f;  // from when the window is seen to its picture
    bool stays = false;          // no button of its own takes it away: the home screen, a curtain
    List<Text> leftBy;           // the taps that do, where trying the buttons in turn doesn't find the way

protected:
    ~Tour() = default;
};

struct TourStop {
    const char* name;
    const ComponentType* window;
    void (*leadThere)(Tour&);
};

// Sorted by name.
const List<TourStop>& TourStops();
bool EnterTourStop(TourStop stop);

#define TOUR_STOP(Name, Window)                                             \
    static void LeadTo##Name(::ui::Tour&);                                  \
    [[maybe_unused]] static const bool isOnTour##Name =                     \
        ::ui::EnterTourStop({#Name, &Window::componentType, LeadTo##Name}); \
    static void LeadTo##Name([[maybe_unused]] ::ui::Tour& tour)

}  // namespace ui
