/*
 * Puts the second game's switches in front of the host's audio and haptics. Music and sound are
 * read from and written to the host's common settings, while notices and vibration live in this
 * game's own storage. Playing a sound and buzzing check their switch here first; music is handed
 * on unchecked.
 */
#include "game/second_game/framework/audio_tool.h"

#include "engine/audio/audio_clip.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/device/haptics_manager.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_manager.h"
#include "game/second_game/framework/res_tool.h"
#include "game/services/common_set_model.h"

namespace second_game {

namespace Brenvik {

bool Settings::MusicSwitch() { return !CommonSetModel::Instance().MusicClose(); }
// The host stores "closed", the opposite of "on", so the value is turned round both here and in
// the getter.
void Settings::SetMusicSwitch(bool on) { CommonSetModel::Instance().SetMusicClose(!on); }
bool Settings::SoundSwitch() { return !CommonSetModel::Instance().SoundClose(); }
void Settings::SetSoundSwitch(bool on) { CommonSetModel::Instance().SetSoundClose(!on); }
bool Settings::NoticeSwitch() { return GetStorage<StorageBrenvikSetting>().NoticeSwitch; }
void Settings::SetNoticeSwitch(bool on) { GetStorage<StorageBrenvikSetting>().NoticeSwitch = on; }
bool Settings::VibrateSwitch() { return GetStorage<StorageBrenvikSetting>().VibrateSwitch; }
void Settings::SetVibrateSwitch(bool on) { GetStorage<StorageBrenvikSetting>().VibrateSwitch = on; }

}  // namespace Brenvik

int AudioTool::PlaySound(Ref<AudioClip> clip, bool loop) {
    return Brenvik::Settings::SoundSwitch() ? AudioManager::PlaySound(clip, loop) : NoChannel;
}

int AudioTool::PlaySound(TextView filePath, bool loop) {
    // The switch is tested before the load, since the overload for a clip would test it only after
    // the file had been loaded.
    return Brenvik::Settings::SoundSwitch() ? PlaySound(ResTool::Load<AudioClip>(filePath), loop) : NoChannel;
}

// The volume must be a float, such as 0.5f: a plain 0.5 converts equally well to the bool of the
// other overload, and the call would not compile.
int AudioTool::PlaySound(TextView filePath, float volume) {
    if (!Brenvik::Settings::SoundSwitch()) return NoChannel;
    return AudioManager::PlaySound(ResTool::Load<AudioClip>(filePath), volume);
}

void AudioTool::StopSound(int audioId) {
    // A sound that was never played has answered -1, so its id may be passed here unchecked.
    if (audioId >= 0) AudioManager::StopSoundById(audioId);
}

// While music is off the host holds it paused. So the other game's is gone, and this one comes when it is switched on.
void AudioTool::PlayMusic(Ref<AudioClip> clip, bool loop) { AudioManager::PlayMusic(clip, 1, loop); }

// These go straight to the host's manager; no list of this game's own sounds is kept here.
void AudioTool::StopAllMusic() { AudioManager::StopAllMusic(); }
void AudioTool::StopAllSounds() { AudioManager::StopAllSounds(); }
void AudioTool::PauseAllMusic() { AudioManager::PauseAllMusic(); }
void AudioTool::ResumeAllMusic() { AudioManager::ResumeAllMusic(); }
void AudioTool::PauseAllSounds() { AudioManager::PauseAllSounds(); }
void AudioTool::ResumeAllSounds() { AudioManager::ResumeAllSounds(); }

void BrenvikVibration::Trigger() {
    constexpr int BuzzMs = 20;
    if (Active()) HapticsManager::Vibrate(BuzzMs);
}

}  // namespace second_game
