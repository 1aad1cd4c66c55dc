/*
 * Sets the frame rate and screen, makes the game, and hands the component's first frame, frames,
 * pauses and end on to it. Without a game each of these does nothing.
 */
#include "engine/scene/application.h"
#include "game/core/debug_util.h"
#include "game/framework/my_main.h"

namespace framework {

constexpr int FramesPerSecond = 60;

void Main::Created() {
    Application& program = Application::Current();
    program.targetFrameRate = FramesPerSecond;
    program.verticalSync = false;
    program.screenNeverSleeps = true;

    std::unique_ptr<framework::Game> made = createGame();
    if (!made) return DebugUtil::LogError("Framework.Main: no game instance created");
    // Set before Init, so that code run from there can already use Game().
    application = made.get();
    // Ownership is given up here, or the game would be deleted when this method returns.
    KeepForTheRun(made.release());
    application->Init();
}

void Main::FirstFrame() {
    if (application) application->Start();
}

void Main::Frame() {
    if (application) application->Update();
}

void Main::AppPaused(bool pauseStatus) {
    if (application) application->OnPauseChanged(pauseStatus);
}

void Main::Destroyed() {
    if (application) application->Release();
}

}  // namespace framework
