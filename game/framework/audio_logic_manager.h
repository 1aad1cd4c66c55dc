// The game's one way to sound: features name what they want to hear. A missing clip plays nothing.
//
//     AudioLogicManager::Instance().PlaySound("sfx_get_coin");
//     AudioLogicManager::Instance().PlayMusic("decoration/world1_bg", true);
#pragma once

#include "game/core/audio/audio_manager.h"
#include "game/core/hook.h"

namespace framework {

class AudioLogicManager : public Manager<AudioLogicManager> {
    COMPONENT(AudioLogicManager)
public:
    // The player's two switches. The settings keep them in the save.
    bool MusicClose() const { return AudioManager::MusicClose(); }
    void SetMusicClose(bool off) { AudioManager::SetMusicClose(off); }
    bool SoundClose() const { return AudioManager::SoundClose(); }
    void SetSoundClose(bool off) { AudioManager::SetSoundClose(off); }
    // These two only mute: the channels run on.
    void SetMusicEnable(bool isEnable) { AudioManager::Instance().globalMusicVolume = isEnable ? 1 : 0; }
    void SetSoundEnable(bool isEnable) { AudioManager::Instance().globalSoundsVolume = isEnable ? 1 : 0; }

    // From "Audios/BGM/" or "Audios/Sound/". What is missing is looked for only once.
    Ref<AudioClip> LoadAudio(AudioType type, TextView audioName);

    // Fades over from the music so far.
    void PlayMusic(TextView musicName, bool loop, float volume = 1);
    void PlayHomeMusic(TextView path, bool loop);  // by its whole path
    // The channel's id, or NoChannel.
    int PlaySound(TextView soundName, float volume = 1);
    int PlaySound(TextView soundName, bool loop);

    void StopSoundById(int soundId) { AudioManager::StopSoundById(soundId); }
    void StopAllMusic() { AudioManager::StopAllMusic(); }
    void StopAllSound() { AudioManager::StopAllSounds(); }
    void PauseAllMusic() { AudioManager::PauseAllMusic(); }
    // After an ad or a stay in the background. When no music is left, that of the present state begins.
    void ResumeAllMusic();

    // The merge game's forms; its ids are those of its own table. All answer -1 when nothing was played.
    float KDPlayMusic(TextView musicName, bool loop);  // the clip's seconds
    float KDPlayMusic(int soundId, bool loop);         // the clip's seconds
    float KDPlaySound(TextView soundName, bool loop);  // the clip's seconds
    int KDPlaySound(TextView soundName, float volume) { return PlaySound(soundName, volume); }
    int KDPlaySound(int soundId, bool loop);  // the channel's id

private:
    std::unordered_map<Text, std::optional<Ref<AudioClip>>> clips;  // by path; none: missing
};

// The merge game names its sounds by number. None for one that its table lacks.
inline Hook<Text(int soundId)> MergeSoundName;

}  // namespace framework
