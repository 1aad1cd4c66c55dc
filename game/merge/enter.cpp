// How this room is tied into those below it.
#include "game/cooking/customers/avatar.h"
#include "game/framework/audio_logic_manager.h"
#include "game/merge/global_config_manager.h"
#include "game/merge/merge_main_controller.h"

namespace merge {

void EnterFeature() {
    MergeSoundName.Enter([](int soundId) { return GlobalConfigManager::Instance().GetSoundName(soundId); });
    MergeNpcPlace.Enter(MergeMainController::NPCTrans);
}

}  // namespace merge
