// Travelling between worlds of restaurants, which are numbered one after the other. A town whose restaurants have a
// next world places content/worlds/train.xml, and may add buttons.
#pragma once

#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace home {

namespace GotoNextWorldHelper {

// Its first restaurant has been unlocked.
bool CanGotoNextWorld();
// Where the player can't go yet, the window that unlocks it opens. `bi` tells analytics the way.
void GotoNextWorld(bool isGuide, const Text& bi);
void GotoWorld(int worldId, bool navigate, const Text& bi);

}  // namespace GotoNextWorldHelper

// Leaves on a tap, on "CRUISE_GOTO_NEXT_WORLD", and on the guide's "GUIDE_NEW_WORLD_UNLOCK".
class GotoNextWorldTrainController : public Component {
    COMPONENT(GotoNextWorldTrainController)
public:
    void Created() override;

private:
    void GotoNextWorld();
    Routine Depart(bool isGuide, Text bi);

    RunningRoutine departure;
};

// On a button: asks the train to leave.
class GotoNextWorldButtonController : public Component {
    COMPONENT(GotoNextWorldButtonController)
public:
    void Created() override;
};

// On a button: back to the world before.
class GotoWorldButtonController : public Component {
    COMPONENT(GotoWorldButtonController)
public:
    void Created() override;
};

}  // namespace home
