// Where sound goes. This one is silent: the form for tests, for a headless run and for a machine without a sound
// device.
#pragma once

#include <memory>

#include "engine/base/bytes.h"

namespace engine {

// One clip while it sounds.
enum class Voice : int64_t { None };

struct VoiceSettings {
    float volume = 1;
    float pitch = 1;  // 2 is an octave higher, and twice as fast
    bool loops = false;
    bool isPaused = false;
};

class Speaker {
public:
    virtual ~Speaker() = default;

    // A voice ends by itself with its file, unless it loops. One that has ended ignores what it is told.
    virtual Voice Start(std::shared_ptr<const Bytes> /*ogg*/, VoiceSettings) { return Voice::None; }
    virtual void Change(Voice, VoiceSettings) {}
    virtual void Stop(Voice) {}
};

// The machine's sound device. Without one: a line in the log, and the silent speaker.
std::unique_ptr<Speaker> OpenSpeaker();

}  // namespace engine
