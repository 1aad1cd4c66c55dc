// A hand that means nothing by what it does.
#pragma once

#include "engine/base/random.h"
#include "game/launch/campaign/robot_phone.h"

namespace launch {

// One tap on a button or anywhere, a drag or the back key; and a wait, which may be none.
void TouchAtRandom(RobotPhone& phone, Random& random);

}  // namespace launch
