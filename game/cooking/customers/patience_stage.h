// How a waiting customer feels.
#pragma once

#include "game/rooms.h"

namespace cooking {

enum class PatienceStageEnum { E_None, E_Angry, E_Upset, E_Normal, E_Happy };

// Until it is upset, face and pose follow the share of its patience that is left: eager, content, then bored.
constexpr float EagerAbove = 0.75f, BoredFrom = 0.5f;

}  // namespace cooking
