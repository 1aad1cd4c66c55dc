/*
 * Picks the level variant of a picture and moves food about. The motions build on each other:
 * LandFrom flies food in from a station and ends in Squash, while Toss just returns its tween and
 * leaves the landing to the caller.
 */
#include "game/cooking/stations/food_nodes.h"

#include "engine/base/strings.h"
#include "engine/ui/fly_in.h"
#include "game/cooking/stations/base_component.h"
#include "game/core/scene/hierarchy.h"
#include "game/ui/scale_effect.h"

namespace cooking {
namespace {

constexpr TextView LevelVariantNames[] = {"Level0", "Level1", "Level2"};
constexpr int LevelVariantCount = std::size(LevelVariantNames);

constexpr Vec3 SquashedScale{1.15f, 0.85f, 1};
constexpr float SquashSeconds = 0.22f;
constexpr float SquashSpring = 2.5f;

constexpr float TossRise = 60;

}  // namespace

void ShowLevelVariant(Ref<Node> node, int level) {
    if (!node) return;
    for (int i = 0; i < LevelVariantCount; ++i) CommonUtils::SetVisible(node->Find(LevelVariantNames[i]), i == level);
}

void ShowAtLevel(Ref<Node> node, int level) {
    CommonUtils::SetVisible(node, true);
    ShowLevelVariant(node, level);
}

Ref<Node> ChooseLevelVariant(Ref<Node> station, int level) {
    if (!station) return nullptr;
    int chosen = -1;
    // Climbs until the wanted level is found and otherwise keeps the last variant seen: a station
    // with "Level0" and "Level1" shows "Level1" for level 2. With -1 the loop ends at once, all
    // variants are hidden and the answer is null.
    for (int i = 0; i < LevelVariantCount && chosen != level; ++i)
        if (station->Find(LevelVariantNames[i])) chosen = i;
    ShowLevelVariant(station, chosen);
    return chosen < 0 ? nullptr : station->Find(LevelVariantNames[chosen]);
}

bool IsStaticSprites(const Node& node) { return Contains(node.Name(), "StaticSprites"); }

void Squash(Ref<Node> food) {
    CommonUtils::PlayScaleEffect(food, [food](Vec3 resting) {
        food->SetLocalScale(resting * SquashedScale);
        return ScaleTo(food, resting, SquashSeconds).Ease(Ease::BackOut, SquashSpring);
    });
}

void LandFrom(Ref<BaseComponent> station, Ref<Node> food) {
    if (!station || !food) return Squash(food);
    food->GetOrAdd<FlyIn>()->From(station->node->Position(), FoodHopSeconds, [food] { Squash(food); });
}

Tween Toss(Ref<Node> food, Vec3 goal, float seconds) {
    // The arc passes 60 units above the midpoint, scaled with the food's own up axis: at a length
    // of 0.5 it rises by 30.
    Vec3 middle = (food->Position() + goal) / 2 + Vec3{0, TossRise * food->ToWorld().up.Length(), 0};
    return MoveAlong(food, {middle, goal}, seconds);
}

}  // namespace cooking
