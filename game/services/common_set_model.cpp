/*
 * Keeps the switches for music and sound in the global save and passes them to the audio manager.
 * The save is what the getters read, so each setter writes both places to keep them in step.
 */
#include "game/services/common_set_model.h"

#include "game/framework/audio_logic_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace services {

void CommonSetModel::Init() {
    const StorageGlobal& saved = GetStorage<StorageGlobal>();
    // The audio manager is told only here and in the setters, so the save must be loaded before
    // Init.
    AudioLogicManager::Instance().SetMusicClose(saved.MusicClose);
    AudioLogicManager::Instance().SetSoundClose(saved.SoundEffectClose);
}

bool CommonSetModel::MusicClose() const { return GetStorage<StorageGlobal>().MusicClose; }

void CommonSetModel::SetMusicClose(bool off) {
    GetStorage<StorageGlobal>().MusicClose = off;
    AudioLogicManager::Instance().SetMusicClose(off);
}

bool CommonSetModel::SoundClose() const { return GetStorage<StorageGlobal>().SoundEffectClose; }

void CommonSetModel::SetSoundClose(bool off) {
    GetStorage<StorageGlobal>().SoundEffectClose = off;
    AudioLogicManager::Instance().SetSoundClose(off);
}

}  // namespace services
