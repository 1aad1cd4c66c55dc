// Ties the features into the rooms below them.
#pragma once

namespace launch {

// Once in a run, before anything else of the game. It enters functions only: no model is made before the save is read.
void EnterFeatures();

}  // namespace launch
