// All of a belt that stands still: what is seen of it, the floor within it, its portals, and the walls that keep loose
// chunks on it.
#pragma once

#include "game/sorting_puzzle/belt/belt_track.h"
#include "game/sorting_puzzle/view/board_look.h"

namespace sorting_puzzle {

// Below a node at the scene's origin. `bayPitch` sets how finely the walls follow the path.
void BuildBelt(const BoardLook& look, const BeltTrack& track, float bayPitch, Ref<Node> parent);

}  // namespace sorting_puzzle
