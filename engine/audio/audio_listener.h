// The one who hears all sources. The engine has it; no node needs to carry it.
#pragma once

#include "engine/audio/speaker.h"

namespace engine {

class AudioListener {
public:
    explicit AudioListener(Speaker* given);  // null: nothing is heard
    ~AudioListener();
    static AudioListener& Current();

    float volume = 1;  // times that of every source
    Speaker& speaker;
};

}  // namespace engine
