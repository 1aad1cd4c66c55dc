// What the pictures of foods and stations have in common. A node that changes with an upgrade has the children "Level0"
// to "Level2", of which one is shown. All of these take none for a node and then do nothing.
#pragma once

#include "engine/motion/tween.h"
#include "game/rooms.h"

namespace cooking {

class BaseComponent;

constexpr float FoodHopSeconds = 0.15f;

// Shows the child of that level and hides the others; with -1, for what is locked, all of them.
void ShowLevelVariant(Ref<Node> node, int level);
// The same, and shows the node itself.
void ShowAtLevel(Ref<Node> node, int level);
// The same for a station, which falls back on its highest variant when it has none of that level. Answers the one
// shown.
Ref<Node> ChooseLevelVariant(Ref<Node> station, int level);

// Decoration within a food's or a station's picture, which follows the level of some food or area.
bool IsStaticSprites(const Node& node);

// Food that has just been put down: it is pressed flat and springs back.
void Squash(Ref<Node> food);
// The same, once it has been seen to fly there from a station. It lies in its place already; without one it just does.
void LandFrom(Ref<BaseComponent> station, Ref<Node> food);
// Moves food to another place, in an arc.
Tween Toss(Ref<Node> food, Vec3 goal, float seconds);

}  // namespace cooking
