// The arrow that fills under a finger that rests on a building.
#pragma once

#include "engine/motion/tween.h"
#include "game/framework/scene/scene_object_pool.h"

namespace engine {
class Image;
}

namespace deco {

class LongPressArrowComponent : public Component, public PoolableComponent {
    COMPONENT(LongPressArrowComponent)
public:
    static constexpr const char* TemplatePath = "Prefabs/UI/UIWorld/LongPressArrow";

    // Hides itself when it is full. Its parent is the windows' root.
    void Show(Vec2 screenPos);
    void Hide();

    void Created() override;
    void OnSpawn() override;
    void OnDespawn() override;

private:
    Ref<Image> fillArrowImage;
    Tween filling;
};

}  // namespace deco
