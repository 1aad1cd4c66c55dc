#include "game/services/common_set_model.h"

#include "game/framework/audio_logic_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace services {

void CommonSetModel::Init() {
    const StorageGlobal& saved = GetStorage<StorageGlobal>();
    AudioLogicManager::Instance().SetMusicClose(saved.MusicClose);
    AudioLogicManager::Instance().SetSoundClose(saved.SoundEffectClose);
}

}  // namespace services
