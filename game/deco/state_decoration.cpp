/*
 * Plays the town's music, which EnterFinish asks for on entering the state.
 */
#include "game/deco/state_decoration.h"

#include "game/framework/audio_logic_manager.h"

namespace deco {

void StateDecoration::PlayBgMusic() { AudioLogicManager::Instance().PlayMusic("decoration/world1_bg", true); }

}  // namespace deco
