// The popups that meet the player in the lobby, one after the other: the sign-in, then the ice-break offer.
#pragma once

#include "engine/scene/routine.h"
#include "game/core/singletons.h"

namespace second_game {

class BrenvikHomeTasks : public Singleton<BrenvikHomeTasks> {
public:
    // In place of a run that is under way.
    static void Start();
    static void Stop() { Instance().run.Stop(); }
    static bool IsBusy() { return Instance().run.IsRunning(); }

    static bool CanPopSevenSign();
    static void RegisterUnlockCheckers();

private:
    RunningRoutine run;
};

}  // namespace second_game
