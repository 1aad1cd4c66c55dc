// One channel: a clip that sounds, with its own fade. AudioManager makes, steps and ends them.
#pragma once

#include "engine/audio/audio_source.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

enum class AudioType { Music, Sound };

class Audio : public Object {
public:
    // Plays at once, on a source of its own on that node, and fades from silence to the volume.
    Audio(int audioID, AudioType audioType, Ref<AudioClip> clip, bool loop, float volume, Ref<Node> host);
    Audio(const Audio&) = delete;
    ~Audio() override;

    const int audioID;
    const AudioType audioType;
    const Ref<AudioClip> clip;
    const bool loop;
    bool persist = false;  // music that goes on when the scene changes
    float fadeInSeconds = 0, fadeOutSeconds = 0;

    // From the beginning; without a volume, at the one that it was made with.
    void Play() { Play(firstVolume); }
    void Play(float newVolume);
    // Fades out, also while it is paused.
    void Stop();
    void Pause();
    void Resume();
    // One fade of this length, from the present volume or the given one.
    void SetVolume(float newVolume, float fadeSeconds) { SetVolume(newVolume, fadeSeconds, volume); }
    void SetVolume(float newVolume, float fadeSeconds, float startVolume);
    void SetPitch(float pitch);

    Ref<AudioSource> Source() const { return source; }
    bool IsPlaying() const { return playing; }
    bool IsPaused() const { return paused; }
    bool IsStopping() const { return stopping; }
    bool IsActivated() const { return activated; }  // it has had its first step

    // A step of real seconds. What is heard is its own volume times the loudness.
    void Update(float seconds, float loudness);

private:
    struct Fade {
        float from = 0, to = 0, elapsed = 0;
        std::optional<float> seconds;  // none: the channel's own lengths
    };
    void StepFade(float seconds);

    Ref<Node> host;
    Ref<AudioSource> source;
    const float firstVolume;
    float volume = 0;
    Fade fade;
    bool playing = false, paused = false, stopping = false, activated = false;
};

}  // namespace core
