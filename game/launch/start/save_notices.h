// What the player is told of his save on the disk: that it is damaged, that an older copy was taken, that it can't be
// written.
#pragma once

#include "engine/scene/routine.h"
#include "engine/scene/task.h"
#include "game/rooms.h"

namespace launch {

// When no copy can be read, the player chooses: to try again, or to begin anew. Answers whether the save came back, and
// the launch wants to start over on it.
Task<bool> RescueLostSave();
Task<bool> AskAboutLostSave();  // whether to try again

// Goes on for the whole run, and waits for the end of a level.
Routine TellOfSaveTroubles();
void TellOfSave(TextView key);

// In a level a notice would cost the player his guests.
bool IsInLevel();

}  // namespace launch
