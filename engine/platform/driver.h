// Runs the engine on this machine: gives it a window, sound, the real clock, files and network, and ticks it.
//
//     Driver driver({.name = "Saffron"});
//     Node::Create("Game")->Add<Game>();
//     driver.Run();
#pragma once

#include <limits>
#include <vector>

#include "engine/base/text.h"

namespace engine {

class Files;
class ManualClock;
class OutsideService;

struct DriverSetup {
    Text name;  // of the window, and of the folder with the player's files
    Text packageId, versionName;
    int versionCode = 0;
    int width = 1334, height = 750;
    // No window, no sound, no waiting: all frames count the same, and nothing is drawn but screenshots.
    bool headless = false;
    int headlessFramesPerSecond = 60;
    Text home;               // another folder for the player's files
    bool keepsFiles = true;  // off: the player's files begin empty, and end with the run
    bool hasNetwork = true;  // off: as a phone in flight mode
    Text language;           // of the phone, by its English name; else this machine's
    bool isDevelopment = false;
    std::vector<OutsideService*> services;  // beside the device; they must outlast the driver
    bool mayHurry = false;  // with a window too the clocks follow the frames, so that Hurry takes them along
    // In place of its own, for a game that is started again over the same. The frames move the clock.
    Files* files = nullptr;
    ManualClock* clock = nullptr;
};

// Where the player's files lie on this machine. Throws an Error when there is no such place.
Text PlayerFolder(const DriverSetup& setup);

class Driver {
public:
    // Throws an Error that tells the player why there is no window.
    explicit Driver(const DriverSetup& setup);
    // A game that has not quit yet is told to.
    ~Driver();
    // The game gets no further frame, and so is not told either.
    void Abandon() { isAbandoned = true; }

    // Frames for so many seconds, or until the game quits. Answers whether it goes on.
    bool Run(double seconds = std::numeric_limits<double>::infinity());
    // One frame of FrameSeconds at once, which nobody sees. Answers the same.
    bool Hurry();
    float FrameSeconds() const;

private:
    struct Machine;
    std::unique_ptr<Machine> machine;
    bool isAbandoned = false;
};

}  // namespace engine
