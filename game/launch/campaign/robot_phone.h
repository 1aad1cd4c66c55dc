// The phone in the campaign robot's hand. Its files, its clock and its server outlast the game, which may die in any
// frame and is then started again.
#pragma once

#include <optional>

#include "engine/base/memory_files.h"
#include "engine/base/wall_clock.h"
#include "engine/platform/content.h"
#include "engine/platform/driver.h"
#include "engine/ui/input.h"
#include "game/launch/local_server.h"

namespace launch {

// Thrown by whatever lets a frame pass, so that no step goes on in a game that is gone.
enum class GameEnded { Killed, Quit, Closed };

class RobotPhone {
public:
    // A server must follow its game's clock.
    RobotPhone(DriverSetup setup, LocalServer* server, DateTime now);

    // A new engine, in which nothing is launched yet.
    void SwitchOn();
    // One that was killed is told nothing, and writes nothing more.
    void SwitchOff(bool isKilled);

    // After each frame: true kills the game.
    Function<bool()> Dies;

    void Frame();
    void Wait(float seconds);
    float FrameSeconds() const { return driver->FrameSeconds(); }
    // Those in which a game ran.
    double SecondsPlayed() const { return secondsPlayed; }
    DateTime Now() const { return clock.Utc(); }
    // The game lies in the background meanwhile, or is closed.
    void PutAway(double seconds, bool staysOpen);

    void Tap(Vec2 pixel);
    // The finger rests before it lifts, so nothing glides on.
    void Drag(Vec2 from, Vec2 to);
    void PressBack();

private:
    void Touch(TouchPhase phase, Vec2 pixel);

    DriverSetup setup;
    LocalServer* server;
    MemoryFiles files{&BuiltInFiles()};
    ManualClock clock;
    std::optional<Driver> driver;
    double secondsPlayed = 0, secondsClosed = 0;
};

}  // namespace launch
