// Lets the game find atlases that don't lie in "sprites/". For the sprite "Map7Atlas/stove" of a template, say, the
// hook is asked for "Map7Atlas" while that template is loaded; it may answer none. The latest one that was created
// counts.
#pragma once

#include "engine/base/function.h"
#include "engine/draw/atlas.h"
#include "engine/scene/component.h"

namespace engine {

class AtlasHook : public Component {
    COMPONENT(AtlasHook)
public:
    Function<Ref<Atlas>(TextView atlasName)> find;

    void Created() override;
};

}  // namespace engine
