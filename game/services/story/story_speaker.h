// Where somebody of the table "story_role" is shown: as a picture, or as a moving figure on an anchor beside it.
#pragma once

#include "engine/base/map.h"
#include "engine/ui/image.h"
#include "game/config/tables/story_tables.h"

namespace services {

class StorySpeaker {
public:
    void Bind(Ref<Image> pictureNode, Ref<Node> figureAnchor);
    // The pose ends a picture's name, or is a figure's animation.
    void Show(const TableStory_Role& role, const Text& pose);
    // Who listens is darker and smaller.
    void Light(bool isLit) const;

private:
    Ref<Node> FigureOf(const Text& name);

    Ref<Image> picture;
    Ref<Node> anchor;
    Map<Text, Ref<Node>> figures;  // they end with the window
};

}  // namespace services
