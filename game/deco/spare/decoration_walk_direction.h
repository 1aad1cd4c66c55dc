// Which way a story's figure faces. The names begin those of its animations: "RightUp_Walk".
#pragma once

#include "engine/base/enum.h"
#include "engine/base/maths.h"
#include "game/rooms.h"

namespace deco {

ENUM(DecorationWalkDirection, Up, RightUp, Right, RightDown, Down, LeftDown, Left, LeftUp, Auto = 99, None = 100)

// Degrees clockwise from up, from 0 to 360; 0 for two equal points.
inline float Bearing(Vec2 from, Vec2 to) {
    float degrees = float(std::atan2(double(to.x - from.x), double(to.y - from.y)) * 180 / M_PI);
    return degrees < 0 ? degrees + 360 : degrees;
}

inline DecorationWalkDirection DirectionOfBearing(float degrees) {
    return DecorationWalkDirection(int((degrees + 22.5f) / 45) % 8);
}

// Of the eight real ones.
inline float AngleOf(DecorationWalkDirection direction) { return 45.0f * int(direction); }

inline Text AnimationFacing(DecorationWalkDirection direction, TextView animation) {
    return NameOf(direction) + "_" + Text(animation);
}

}  // namespace deco
