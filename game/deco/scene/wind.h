// On a town's root: its plants, flags and lanterns sway. The wind never has a frame drawn: it blows only while
// something else moves, and not at all on weak phones.
#pragma once

#include <unordered_map>

#include "engine/world/sprite_renderer.h"
#include "game/rooms.h"

namespace deco {

class Wind : public Component {
    COMPONENT(Wind)
public:
    void FirstFrame() override;
    void LateFrame() override;

private:
    struct Swaying {
        Ref<SpriteRenderer> picture;
        Quat rest;
        float degrees;  // to each side
    };
    void LookAround();

    std::unordered_map<uint64_t, Swaying> all;  // by the renderer's serial number
    uint64_t pictureOfOwn = 0;
};

}  // namespace deco
