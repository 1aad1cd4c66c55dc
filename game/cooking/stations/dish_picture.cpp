/*
 * Draws a dish from the rows of the food table, by switching on and off nodes that already lie
 * under a scale node. ShowIngredients switches points on and leaves the others alone, so
 * HideDishParts has to run before it when a dish changes. The column passed in decides which names
 * are looked up.
 */
#include "game/cooking/stations/dish_picture.h"

#include "engine/base/strings.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/food_nodes.h"

namespace cooking {

List<Ref<Node>> HungPoints(Ref<Node> scale, TextView names) {
    List<Ref<Node>> points;
    // Names without a child are skipped, and so are empty pieces: "a,,b" gives the points a and b
    // at most.
    for (const Text& name : Split(names, ",", EmptyPieces::Drop))
        if (Ref<Node> point = scale->Find(name)) points.push_back(point);
    return points;
}

void HideDishParts(Ref<Node> scale) {
    for (Ref<Node> part : scale->Children()) {
        bool isLayout = part->Name() == "layout";
        // The node "layout" stays active itself, since its children could not be seen under a
        // hidden parent.
        part->SetActive(isLayout || IsStaticSprites(*part));
        if (!isLayout) continue;
        for (Ref<Node> laidOut : part->Children()) laidOut->SetActive(false);
    }
}

List<Ref<Node>> ShowIngredients(const LevelCollection& level, const FoodConfig& dish, Ref<Node> scale,
                                HungPointColumn column) {
    List<Ref<Node>> shown;
    for (int id : dish.Ingredients) {
        const FoodConfig* ingredient = level.MapConfigSet->GetFoodConfigByFoodId(id);
        if (!ingredient || ingredient->OrderTemplate != dish.OrderTemplate) continue;
        for (Ref<Node> point : HungPoints(scale, ingredient->*column)) {
            ShowAtLevel(point, FoodHelper::GetFoodLevel(level, id));
            shown.push_back(point);
        }
    }
    return shown;
}

StandIn StandInFor(const LevelCollection& level, Ref<Node> point, HungPointColumn column) {
    if (IsStaticSprites(*point)) return {};
    for (const FoodConfig& food : level.MapConfigSet->FoodConfigs()) {
        if (food.*column != point->Name()) continue;
        if (food.MutexHungPoint.IsEmpty()) break;
        return {point->Parent()->Find(food.MutexHungPoint), FoodHelper::GetFoodLevel(level, food.Id)};
    }
    return {};
}

void RefreshStaticSprites(const LevelCollection& level, Ref<Node> parent, int boundFoodId, int boundAreaId) {
    for (Ref<Node> child : parent->Children()) {
        if (!IsStaticSprites(*child)) continue;
        child->SetActive(true);
        // The food wins when both ids are above 0.
        if (boundFoodId > 0)
            ShowLevelVariant(child, FoodHelper::GetFoodLevel(level, boundFoodId));
        else if (boundAreaId > 0)
            ShowLevelVariant(child, GameHelper::GetAreaLevel(level, boundAreaId));
    }
}

}  // namespace cooking
