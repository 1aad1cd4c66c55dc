// Plays one clip at a time; a node may carry many.
//
//     Ref<AudioSource> source = node->Add<AudioSource>();
//     source->clip = Assets::Current().Load<AudioClip>("Audios/Sound/sfx_get_coin");
//     source->Play();
//
// It runs on unscaled time, the same with and without a sound device, and waits while the game is in the background.
// Hiding its node stops it.
#pragma once

#include "engine/audio/audio_clip.h"
#include "engine/audio/speaker.h"
#include "engine/scene/component.h"

namespace engine {

class AudioSource : public Component {
    COMPONENT(AudioSource)
public:
    Ref<AudioClip> clip;  // another one counts from the next Play
    bool playsWhenEnabled = false;
    // These may change in any frame.
    float volume = 1;  // 0 to 1
    float pitch = 1;   // 0 to 3
    bool loop = false;
    bool mute = false;

    // From the beginning. Without a clip, or on a hidden node, nothing plays.
    void Play();
    void Pause() { isPaused = true; }
    void Resume() { isPaused = false; }
    void Stop();
    // False while it is paused, and once a clip that is not looped has ended.
    bool IsPlaying() const { return length > 0 && !isPaused; }

    void Fields(FieldList& f) override;
    void Enabled() override;
    void LateFrame() override;
    void Disabled() override { Stop(); }

private:
    VoiceSettings Settings() const;

    std::shared_ptr<const Bytes> unheard;  // what Play asked for, until the speaker has it
    Voice voice = Voice::None;
    float length = 0, position = 0;  // seconds of the clip; no length when nothing plays
    int64_t firstFrame = 0;
    bool isPaused = false;
};

}  // namespace engine
