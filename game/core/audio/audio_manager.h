// Plays all music and all sound effects, each on a channel with an id of its own. Features name their sounds to
// AudioLogicManager; this one takes clips.
//
//     int sizzle = AudioManager::PlaySound(clip, true);
//     AudioManager::StopSoundById(sizzle);
#pragma once

#include "game/core/audio/audio.h"
#include "game/core/singletons.h"

namespace core {

constexpr int NoChannel = -1;  // the id of what was not played

class AudioManager : public Manager<AudioManager> {
    COMPONENT(AudioManager)
public:
    // Factors of what is heard.
    float globalVolume = 1, globalMusicVolume = 1, globalSoundsVolume = 1;
    // A clip that has a channel already gets no second one.
    bool ignoreDuplicateMusic = false, ignoreDuplicateSounds = false;

    // While music is off it is paused, also what is started meanwhile.
    static bool MusicClose() { return Instance().musicClose; }
    static void SetMusicClose(bool off);
    // Switching sound effects off stops them and refuses new ones.
    static bool SoundClose() { return Instance().soundClose; }
    static void SetSoundClose(bool off);

    // The music so far fades out meanwhile, over its own length unless one above 0 is given.
    static int PlayMusic(Ref<AudioClip> clip, float volume = 1, bool loop = false, bool persist = false,
                         float fadeInSeconds = 1, float fadeOutSeconds = 1, float currentMusicFadeOutSeconds = -1,
                         Ref<Node> source = nullptr);
    // NoChannel while sound effects are off. With a source node the sound ends when that hides or goes.
    static int PlaySound(Ref<AudioClip> clip, float volume = 1, bool loop = false, Ref<Node> source = nullptr,
                         float pitch = 1);
    static int PlaySound(Ref<AudioClip> clip, bool loop, float pitch = 1);
    static int PlaySound(TextView path);

    // A length above 0 takes the place of each channel's own.
    static void StopAllMusic(float fadeOutSeconds = -1);
    static void StopAllSounds();
    static void StopAll(float fadeOutSeconds = -1);
    static void StopSoundById(int soundId);
    static void PauseAllMusic();
    static void PauseAllSounds();
    static void PauseAll();
    static void ResumeAllMusic();  // not while music is off
    static void ResumeAllSounds();
    static void ResumeAll();
    // Cuts off all sound effects, and the music that has begun and doesn't persist.
    static void OnSceneLoaded();

    static bool AnyMusicPlaying();
    // None once the channel has ended.
    static Ref<Audio> GetMusicAudio(int id);
    static Ref<Audio> GetSoundAudio(int id);
    static Ref<Audio> GetAudio(int id);
    static Ref<Audio> GetMusicAudio(Ref<AudioClip> clip);
    static Ref<Audio> GetSoundAudio(Ref<AudioClip> clip);
    static Ref<Audio> GetAudio(Ref<AudioClip> clip);
    // For sounds that the native side plays: never the id of a channel.
    static int GetNativeAudioId() { return Instance().nextNativeId--; }

    void Frame() override;

private:
    using Channels = std::vector<std::unique_ptr<Audio>>;
    void InitImmediately() override { node->SetName("AudioManager"); }
    Audio& Open(AudioType type, Ref<AudioClip> clip, bool loop, float volume, Ref<Node> source);
    void Step(Channels& channels, float loudness);

    Channels music, sounds;
    int nextId = 0, nextNativeId = -100;
    bool musicClose = false, soundClose = false;
};

}  // namespace core
