// Pictures of roles' heads: the studio that takes them, the album that keeps them, and the portrait that shows one.
#pragma once

#include "engine/base/map.h"
#include "engine/motion/figure.h"
#include "game/rooms.h"

namespace engine {
class Camera;
}

namespace avatar {

// A camera and a stand-in, far from all that the game shows. The stand-in takes the look but stands at rest, so nobody
// is caught blinking.
class RoleIcon : public Component {
    COMPONENT(RoleIcon)
public:
    static constexpr const char* TemplatePath = "dress/studio";

    Ref<Camera> camera;
    Ref<Figure> standIn;
    int width = 256, height = 256, depth = 16;

    Texture Snapshoot(Figure& model);
    void Fields(FieldList& f) override;
};

class RoleIconManager {
public:
    Ref<Sprite> AcquireSprite(TextView key) const { return sprites.Get(key); }
    // None when the picture can't be taken; the former one is kept then. A replaced one goes with unused assets.
    Ref<Sprite> CreateIcon(const Text& key, Figure& model);
    void Forget(TextView key) { sprites.erase(key); }

private:
    Map<Text, Ref<Sprite>> sprites;
    Ref<RoleIcon> roleIcon;
};

// Lets the Image beside it show the player's head, if he has a figure.
class RolePortrait : public Component {
    COMPONENT(RolePortrait)
public:
    void Enabled() override;
};

// Shows the player's figure in the place of the node's first child, if he has one: as tall, and at the same edge.
class RoleHost : public Component {
    COMPONENT(RoleHost)
public:
    void Enabled() override;

private:
    Ref<Node> figure;
};

}  // namespace avatar
