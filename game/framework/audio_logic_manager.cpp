/*
 * Finds clips by name, starts them through AudioManager and turns a missing clip into a plain
 * answer instead of an error. Named clips pass through LoadAudio and its cache, whereas the home
 * music is loaded by its whole path. The forms that take a number first turn it into a name with
 * MergeSoundName, then join the forms that take names.
 */
#include "game/framework/audio_logic_manager.h"

#include "game/assets/resources_manager.h"
#include "game/framework/my_main.h"

namespace framework {

namespace {

constexpr float NothingPlayed = -1;

// The clip's seconds.
float PlayLastingMusic(Ref<AudioClip> clip, bool loop, float volume = 1) {
    if (!clip) return NothingPlayed;
    AudioManager::PlayMusic(clip, volume, loop, true);
    return clip->seconds;
}

}  // namespace

Ref<AudioClip> AudioLogicManager::LoadAudio(AudioType type, TextView audioName) {
    Text path = Text(type == AudioType::Music ? "Audios/BGM/" : "Audios/Sound/") + audioName;
    auto [entry, isNew] = clips.try_emplace(path);
    std::optional<Ref<AudioClip>>& known = entry->second;
    // An entry has three conditions: no value means the clip was missing, a null reference means
    // it was loaded once but is gone, and a live reference can be used at once. Only the middle
    // one is loaded again.
    bool wasUnloaded = known && !*known;
    if (isNew || wasUnloaded) {
        Ref<AudioClip> clip = ResourcesManager::Instance().LoadResource<AudioClip>(path);
        // A failed load is stored as no value, not as a null reference, or each later request
        // would search for it again.
        known = clip ? std::optional(clip) : std::nullopt;
    }
    return known.value_or(nullptr);
}

void AudioLogicManager::PlayMusic(TextView musicName, bool loop, float volume) {
    PlayLastingMusic(LoadAudio(AudioType::Music, musicName), loop, volume);
}

void AudioLogicManager::PlayHomeMusic(TextView path, bool loop) {
    PlayLastingMusic(ResourcesManager::Instance().LoadResource<AudioClip>(path), loop);
}

int AudioLogicManager::PlaySound(TextView soundName, float volume) {
    Ref<AudioClip> clip = LoadAudio(AudioType::Sound, soundName);
    return clip ? AudioManager::PlaySound(clip, volume) : NoChannel;
}

int AudioLogicManager::PlaySound(TextView soundName, bool loop) {
    Ref<AudioClip> clip = LoadAudio(AudioType::Sound, soundName);
    return clip ? AudioManager::PlaySound(clip, loop) : NoChannel;
}

void AudioLogicManager::ResumeAllMusic() {
    // The player's switch comes first, so returning to the game can't start music that is turned
    // off.
    if (MusicClose()) return;
    AudioManager::ResumeAllMusic();
    // Music that was resumed must not be replaced by the state's own, and before there is a game
    // there is no state to ask.
    if (AudioManager::AnyMusicPlaying() || !MyMain::HasGame()) return;
    if (Ref<IFsmState> state = MyMain::myGame().Fsm.CurrentState()) state->PlayBgMusic();
}

float AudioLogicManager::KDPlayMusic(TextView musicName, bool loop) {
    return PlayLastingMusic(LoadAudio(AudioType::Music, musicName), loop);
}

float AudioLogicManager::KDPlayMusic(int soundId, bool loop) {
    Text musicName = MergeSoundName(soundId);
    return musicName.IsEmpty() ? NothingPlayed : KDPlayMusic(musicName, loop);
}

float AudioLogicManager::KDPlaySound(TextView soundName, bool loop) {
    // The length is read from the channel that PlaySound started; without a channel the answer is
    // -1.
    Ref<Audio> channel = AudioManager::GetSoundAudio(PlaySound(soundName, loop));
    return channel ? channel->clip->seconds : NothingPlayed;
}

int AudioLogicManager::KDPlaySound(int soundId, bool loop) {
    Text soundName = MergeSoundName(soundId);
    return soundName.IsEmpty() ? NoChannel : PlaySound(soundName, loop);
}

}  // namespace framework
