// What the guides ask of the rooms above them.
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/hook.h"

namespace guide::GuideHooks {

// Of the restaurant whose upgrade shop was entered last.
inline Hook<bool()> HasBoughtUpgrade;
// Without boosts, and without the level window.
inline Hook<void(int levelId)> StartLevel;

// Of a place in town.
inline Hook<bool(int nodeId)> IsBuilt, CanBePaid;

// While the summer day is open and its buff is in force: "SummerDay_icon_character_ guide" of that event's atlas.
inline Hook<Ref<Sprite>()> SummerDayAvatar;

}  // namespace guide::GuideHooks
