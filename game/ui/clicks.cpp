/*
 * Plays the one sound that OnClick attaches to buttons.
 */
#include "game/ui/clicks.h"

#include "game/config/sfx_name_const.h"
#include "game/framework/audio_logic_manager.h"

namespace ui {

void PlayClickSound() { AudioLogicManager::Instance().PlaySound(SfxNameConst::button_s); }

}  // namespace ui
