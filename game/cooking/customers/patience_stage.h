// How a waiting customer feels.
#pragma once

#include "game/rooms.h"

namespace cooking {

enum class PatienceStageEnum { E_None, E_Angry, E_Upset, E_Normal, E_Happy };

}  // namespace cooking
