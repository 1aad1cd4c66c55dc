/*
 * Plays one clip through an AudioSource on a host node. Play, Stop and SetVolume only set a fade;
 * Update has to be called each frame to move the volume along it and pass it to the source, times
 * the loudness. A stop is therefore over only when an Update has brought the volume to 0, which
 * halts the source and clears the flags that AudioManager looks at before it drops a channel.
 */
#include "game/core/audio/audio.h"

#include "engine/scene/application.h"

namespace core {

Audio::Audio(int audioID, AudioType audioType, Ref<AudioClip> clip, bool loop, float volume, Ref<Node> host)
    : audioID(audioID), audioType(audioType), clip(clip), loop(loop), host(host), firstVolume(volume) {
    Play();
}

Audio::~Audio() {
    if (!source) return;
    source->Stop();
    source->Destroy();
}

void Audio::Play(float newVolume) {
    if (!host) return;
    if (!source) {
        source = host->Add<AudioSource>();
        source->clip = clip;
        source->loop = loop;
        source->volume = 0;
    }
    source->Play();
    playing = true;
    paused = stopping = false;
    fade = {volume, newVolume};
}

void Audio::Stop() {
    stopping = true;
    // Keeps the length of a SetVolume fade that is still under way; otherwise there is none and
    // StepFade takes fadeOutSeconds.
    fade = {volume, 0, 0, fade.seconds};
}

void Audio::Pause() {
    if (source) source->Pause();
    paused = true;
}

void Audio::Resume() {
    paused = false;
    if (!source) return;
    source->Resume();
    playing |= source->IsPlaying();
}

void Audio::SetVolume(float newVolume, float fadeSeconds, float startVolume) {
    fade = {startVolume, Clamp01(newVolume), 0, fadeSeconds};
}

void Audio::SetPitch(float pitch) {
    if (source) source->pitch = pitch;
}

void Audio::Update(float seconds, float loudness) {
    // Without a source, as when there was no host, all flags go down so that the manager drops the
    // channel.
    if (!source) {
        playing = paused = stopping = false;
        return;
    }
    activated = true;
    StepFade(seconds);
    source->volume = volume * loudness;
    if (stopping && volume == 0) {
        source->Stop();
        playing = paused = stopping = false;
    }
    // Without focus the last known state stands, so a source that falls silent in the background
    // doesn't count as ended.
    if (Application::Current().HasFocus()) playing = source->IsPlaying();
}

void Audio::StepFade(float seconds) {
    if (volume == fade.to) {
        fade.seconds.reset();
        return;
    }
    fade.elapsed += seconds;
    float length = fade.seconds.value_or(fade.to < volume ? fadeOutSeconds : fadeInSeconds);
    // A length of 0 lands on the target at once and avoids the division. From 0 to 1 over 2
    // seconds, 0.5 elapsed gives 0.25.
    volume = fade.elapsed >= length ? fade.to : Lerp(fade.from, fade.to, fade.elapsed / length);
}

}  // namespace core
