// A sprite that twinkles: <Glint sprite="kit/spark"/>. It never has a frame drawn: it changes only with the pictures
// that are drawn for something else.
#pragma once

#include "engine/ui/image.h"

namespace engine {

class Glint : public Image {
    COMPONENT(Glint)
public:
    void Draw(Painter& painter) override;
};

}  // namespace engine
