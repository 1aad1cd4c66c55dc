// A sound or a piece of music, from an OGG file. Those of the game are made of the recipes in content/sounds.
#pragma once

#include "engine/assets/assets.h"

namespace engine {

class AudioClip : public Asset {
public:
    static constexpr const char* AssetType = "AudioClip";
    float seconds = 0;
    // It stays packed, and is decoded while it sounds; what sounds outlives a clip that is unloaded.
    std::shared_ptr<const Bytes> ogg;
};

}  // namespace engine
