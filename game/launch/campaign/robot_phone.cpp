/*
 * Plays a phone around one game engine after another: each run gets a new driver, while files,
 * clock and server stay. Every gesture passes its frames through Frame, which runs the driver once
 * and throws GameEnded when the game quits or Dies says so, so a gesture can be cut off halfway.
 * SwitchOn has to come before anything that runs a frame, for driver is empty until then.
 */
#include "game/launch/campaign/robot_phone.h"

#include "engine/scene/application.h"

namespace launch {

constexpr int DragFrames = 6;
constexpr float DragRestSeconds = 0.3f, SecondsBetweenRuns = 3;

RobotPhone::RobotPhone(DriverSetup given, LocalServer* server, DateTime now) : setup(std::move(given)), server(server) {
    clock.utcMs = now.ms;
    // The driver's setup points into this object, so the phone must not move in memory.
    setup.files = &files;
    setup.clock = &clock;
}

void RobotPhone::SwitchOn() {
    // The time closed is spent once: after PutAway with 600 seconds this start adds 603, the next
    // one 3 again.
    clock.Advance(SecondsBetweenRuns + std::exchange(secondsClosed, 0));
    driver.emplace(setup);
    if (server) server->Introduce();
}

void RobotPhone::SwitchOff(bool isKilled) {
    if (isKilled) {
        files.CrashNow();
        driver->Abandon();
    }
    driver.reset();
    files.Restart();
}

void RobotPhone::Frame() {
    if (server) server->SetClock(clock.utcMs);
    double before = clock.realSeconds;
    bool goesOn = driver->Run(0);
    // Added before either throw, so that the last frame counts too.
    secondsPlayed += clock.realSeconds - before;
    if (!goesOn) throw GameEnded::Quit;
    if (Dies()) throw GameEnded::Killed;
}

void RobotPhone::Wait(float seconds) {
    for (double end = secondsPlayed + seconds; secondsPlayed < end;) Frame();
}

void RobotPhone::PutAway(double seconds, bool staysOpen) {
    if (!staysOpen) {
        secondsClosed = seconds;
        throw GameEnded::Closed;
    }
    Application::Current().ReportFocus(false);
    Application::Current().ReportPause(true);
    Frame();
    // The clock jumps between two frames, so the time away stays out of secondsPlayed, which sums
    // only what passes within Run.
    clock.Advance(seconds);
    Application::Current().ReportPause(false);
    Application::Current().ReportFocus(true);
    Frame();
}

void RobotPhone::Touch(TouchPhase phase, Vec2 pixel) {
    Input::Current().ReportTouch(0, phase, pixel);
    Frame();
}

void RobotPhone::Tap(Vec2 pixel) {
    Touch(TouchPhase::Began, pixel);
    Touch(TouchPhase::Ended, pixel);
}

void RobotPhone::Drag(Vec2 from, Vec2 to) {
    Touch(TouchPhase::Began, from);
    for (int frame = 1; frame <= DragFrames; ++frame)
        Touch(TouchPhase::Moved, from + (to - from) * (float(frame) / DragFrames));
    Wait(DragRestSeconds);
    Touch(TouchPhase::Ended, to);
}

void RobotPhone::PressBack() {
    Input::Current().ReportBack();
    Frame();
}

}  // namespace launch
