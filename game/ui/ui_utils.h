// Gives an image its sprite. A missing image is harmless, an empty name clears the sprite, and a sprite that can't be
// found leaves the old one.
#pragma once

#include "engine/ui/image.h"
#include "game/rooms.h"

namespace ui {

class UIUtils {
public:
    // By the sprite's path.
    static void SetImage(Ref<Node> node, TextView name) { SetImage(node ? node->Get<Image>() : nullptr, name); }
    static void SetImage(Ref<Image> image, TextView name);
    static void SetImage(Ref<Image> image, Ref<Sprite> sprite);
    static void SetAtlasImage(Ref<Image> image, TextView atlasName, TextView name);
};

}  // namespace ui
