// Adds up all voices into the samples that a sound device plays. No change of volume is sudden, which would click, and
// many loud voices at once are pressed together instead of being cut off.
#pragma once

#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/ogg_reader.h"
#include "engine/audio/speaker.h"

namespace engine {

class Mixer : public Speaker {
public:
    static constexpr int SamplesPerSecond = 44100;
    Mixer();
    ~Mixer();

    Voice Start(std::shared_ptr<const Bytes> ogg, VoiceSettings settings) override;
    void Change(Voice voice, VoiceSettings settings) override;
    void Stop(Voice voice) override;

    // Write the next samples. From any thread.
    void Mix(std::span<StereoSample> block);

private:
    struct Playing;
    Playing* Find(Voice voice);

    std::mutex lock;
    std::vector<std::unique_ptr<Playing>> voices;
    int64_t voicesStarted = 0;
};

}  // namespace engine
