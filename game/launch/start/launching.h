// From a cold start to where the player can log in: consent, the first-run check, the asset package, the tables, the
// services. The loading screen shows how far that is.
#pragma once

#include "engine/scene/task.h"
#include "game/rooms.h"

namespace launch {

class Launching : public Object {
public:
    // What the steps have reported, 0 to 100.
    float ToProgress = 0;

    Launching();
    // Starts from the beginning. A run that is still going stops at its next wait.
    void Restart();
    // Once a frame: moves the bar, and changes to the login when the run has ended and the bar is full.
    void Update();

private:
    Task<> startLaunchSequence(int run);
    void Prepare();
    Task<> StartPackage(int run);
    Task<> LoadConfigs(int run);
    void StartServices();

    float progress = 0;  // follows ToProgress
    int latestRun = 0;
    bool hasEnded = false;
};

}  // namespace launch
