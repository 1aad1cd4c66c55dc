// A dish is drawn by showing its ingredients' hung points: children of a "Scale" node, each with its level variants.
// Plates and order templates do it alike, by different columns of the food table.
#pragma once

#include "engine/scene/node.h"
#include "game/config/cooking/kitchen_rows.h"

namespace cooking {

class LevelCollection;

using HungPointColumn = Text FoodConfig::*;

// The children of `scale` that a column names, with "," between them.
List<Ref<Node>> HungPoints(Ref<Node> scale, TextView names);

// Hides all parts but the decoration; of the part "layout" only what lies in it.
void HideDishParts(Ref<Node> scale);
// Shows the points of those ingredients that share the dish's template, each at its level, and answers them.
List<Ref<Node>> ShowIngredients(const LevelCollection& level, const FoodConfig& dish, Ref<Node> scale,
                                HungPointColumn column);

// What is shown in the place of a point as long as its ingredient is missing. Most points have no such node.
struct StandIn {
    Ref<Node> node;
    int level = 0;
};
StandIn StandInFor(const LevelCollection& level, Ref<Node> point, HungPointColumn column);

// Shows the decoration among a node's children, those with "StaticSprites" in their name: at the level of that food,
// or else of that area. With 0 for both, as it is.
void RefreshStaticSprites(const LevelCollection& level, Ref<Node> parent, int boundFoodId, int boundAreaId);

}  // namespace cooking
