// How a food looks in an order bubble and in flight. Its order template has the children "Checked" and "Scale"; below
// that lie the variants of a simple food, or a node for each hung point of a dish.
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/dish_picture.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {
namespace {

// As those of the plate on which the food starts, and over that, of the area that supplies it.
void DressDecoration(const LevelCollection& level, int foodId, Ref<Node> scale) {
    for (const PlateRegionConfig& plate : level.MapConfigSet->PlateRegionConfigs()) {
        if (!plate.SupplyMaterials.Contains(foodId)) continue;
        RefreshStaticSprites(level, scale, plate.StaticSpritesBindFood, plate.StaticSpritesBindArea);
        break;
    }
    for (const FoodRegionConfig& area : level.MapConfigSet->FoodRegionConfigs()) {
        if (area.SupplyMaterial != foodId) continue;
        RefreshStaticSprites(level, scale, area.StaticSpritesBindFood, area.StaticSpritesBindArea);
        break;
    }
}

void DressSimpleFood(const LevelCollection& level, const FoodConfig& food, Ref<Node> scale) {
    int foodLevel = FoodHelper::GetFoodLevel(level, food.Id);
    ShowLevelVariant(scale, foodLevel);
    ShowAtLevel(scale->Find("food"), foodLevel);
    RefreshStaticSprites(level, scale, 0, 0);
}

void DressDish(const LevelCollection& level, const FoodConfig& dish, Ref<Node> scale) {
    HideDishParts(scale);
    List<Ref<Node>> shown = ShowIngredients(level, dish, scale, &FoodConfig::OrderHungPoint);
    for (Ref<Node> point : scale->Children()) {
        StandIn standIn = StandInFor(level, point, &FoodConfig::OrderHungPoint);
        if (shown.Contains(point))
            CommonUtils::SetVisible(standIn.node, false);
        else
            ShowAtLevel(standIn.node, standIn.level);
    }
}

}  // namespace

void FoodHelper::InitFoodNode(const LevelCollection& level, int foodId, Ref<Node> sourceTs) {
    const FoodConfig* food = level.MapConfigSet->GetFoodConfigByFoodId(foodId);
    Ref<Node> scale = sourceTs->Find("Scale");
    if (!food || !scale) return DebugUtil::LogError("{0} can't show the food {1}", sourceTs->Name(), foodId);

    CommonUtils::SetVisible(sourceTs->Find("Checked"), false);
    scale->SetActive(true);
    if (food->Ingredients.IsNone())
        DressSimpleFood(level, *food, scale);
    else
        DressDish(level, *food, scale);
    DressDecoration(level, foodId, scale);
}

void FoodHelper::PlayFoodSound(const LevelCollection& level, int foodId) {
    const FoodConfig* food = level.MapConfigSet->GetFoodConfigByFoodId(foodId);
    if (food && !food->Audio.IsEmpty()) AudioLogicManager::Instance().PlaySound(food->Audio);
}

}  // namespace cooking
