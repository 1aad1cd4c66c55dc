/*
 * Play only notes the clip's bytes, its length and the frame; LateFrame hands them to the speaker,
 * passes on the settings and counts the position. That position comes from the engine's clock and
 * is never asked of the speaker. Stop clears the whole state, and serves Play, Disabled and the
 * end of a clip alike.
 */
#include "engine/audio/audio_source.h"

#include "engine/audio/audio_listener.h"
#include "engine/scene/application.h"
#include "engine/scene/engine.h"

namespace engine {

constexpr float HighestPitch = 3;

// What is no number counts as 0.
static float UpTo(float value, float most) { return value > 0 ? std::min(value, most) : 0; }

void AudioSource::Fields(FieldList& f) {
    f("clip", clip);
    f("playsWhenEnabled", playsWhenEnabled);
    f("volume", volume);
    f("pitch", pitch);
    f("loop", loop);
    f("mute", mute);
}

void AudioSource::Enabled() {
    if (playsWhenEnabled) Play();
}

void AudioSource::Play() {
    // Comes before the check, so a Play without a clip still ends the sound before it.
    Stop();
    if (!clip || !IsLive()) return;
    unheard = clip->ogg;
    length = clip->seconds;
    firstFrame = Engine::Current().clock.frame;
}

void AudioSource::Stop() {
    AudioListener::Current().speaker.Stop(std::exchange(voice, Voice::None));
    unheard = nullptr;
    length = position = 0;
    isPaused = false;
}

VoiceSettings AudioSource::Settings() const {
    return {.volume = mute ? 0 : UpTo(volume, 1) * UpTo(AudioListener::Current().volume, 1),
            .pitch = UpTo(pitch, HighestPitch),
            .loops = loop,
            .isPaused = isPaused || Application::Current().IsPaused()};
}

void AudioSource::LateFrame() {
    // A length of 0 is the mark that nothing plays.
    if (length == 0) return;
    const FrameClock& clock = Engine::Current().clock;
    VoiceSettings settings = Settings();
    bool isNew = clock.frame == firstFrame;
    // Who starts a sound silent and sets its volume in the next frame doesn't lose its beginning.
    if (isNew && settings.volume == 0) return;

    Speaker& speaker = AudioListener::Current().speaker;
    // The bytes are handed over once for each Play; after that `unheard` is null and only the
    // settings follow.
    if (unheard) voice = speaker.Start(std::exchange(unheard, nullptr), settings);
    speaker.Change(voice, settings);

    if (isNew || settings.isPaused) return;
    position += clock.unscaledFrameTime * settings.pitch;
    // A clip of 2 seconds that has come to 2.5 goes on from 0.5.
    if (loop) position = std::fmod(position, length);
    if (position < length) return;
    voice = Voice::None;  // the device is a little behind: let it finish
    Stop();
}

}  // namespace engine
