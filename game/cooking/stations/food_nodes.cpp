#include "game/cooking/stations/food_nodes.h"

#include "engine/base/strings.h"
#include "engine/motion/tween.h"
#include "game/core/scene/hierarchy.h"

namespace cooking {
namespace {

constexpr TextView LevelVariantNames[] = {"Level0", "Level1", "Level2"};
constexpr int LevelVariantCount = std::size(LevelVariantNames);

constexpr Vec3 SquashedScale{1.15f, 0.85f, 1};
constexpr float SquashSeconds = 0.22f;
constexpr float SquashSpring = 2.5f;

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
    for (int i = 0; i < LevelVariantCount && chosen != level; ++i)
        if (station->Find(LevelVariantNames[i])) chosen = i;
    ShowLevelVariant(station, chosen);
    return chosen < 0 ? nullptr : station->Find(LevelVariantNames[chosen]);
}

bool IsStaticSprites(const Node& node) { return Contains(node.Name(), "StaticSprites"); }

void HideDishParts(Ref<Node> scale) {
    if (!scale) return;
    for (Ref<Node> part : scale->Children()) {
        bool isLayout = part->Name() == "layout";
        part->SetActive(isLayout || IsStaticSprites(*part));
        if (!isLayout) continue;
        for (Ref<Node> laidOut : part->Children()) laidOut->SetActive(false);
    }
}

void Squash(Ref<Node> food) {
    if (!food) return;
    CompleteTweens(food);
    Vec3 resting = food->LocalScale();
    food->SetLocalScale({resting.x * SquashedScale.x, resting.y * SquashedScale.y, resting.z});
    ScaleTo(food, resting, SquashSeconds).Ease(Ease::BackOut, SquashSpring);
}

}  // namespace cooking
