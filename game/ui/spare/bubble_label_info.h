// Where the label of a bubble goes: away from the nearest corner of an area, towards its middle.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace ui {

enum class BubbleArea { LeftTop = 1, RightTop, LeftBottom, RightBottom };

struct BubbleLabelInfo {
    BubbleLabelInfo(Ref<Node> bubble, Ref<Node> rootArea);

    ui::BubbleArea BubbleArea;  // what lies on a middle line counts as RightBottom
    Vec3 CornerPos;             // in the area
    float Angle;                // degrees
    Vec3 LabelPos;              // from the bubble
    float L = 300;              // how far that is
};

}  // namespace ui
