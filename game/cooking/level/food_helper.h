// What the foods of a level are: unlocked or not, worth how much, fit for what, and how they look.
#pragma once

#include "engine/scene/node.h"
#include "game/config/cooking/kitchen_rows.h"

namespace cooking {

class LevelCollection;

class FoodHelper {
public:
    static constexpr int Locked = -1;

    // A food without a row is locked.
    static bool CheckFoodUnlock(const LevelCollection& level, int foodId);
    // The level of its upgrade, or Locked.
    static int GetFoodLevel(const LevelCollection& level, int foodId);
    // A dish is worth its ingredients, each times its weight. What is locked or has no price is worth 0.
    static int GetFoodPrice(const LevelCollection& level, int foodId);

    // A missing row is none of these.
    static bool CheckIsOrderFood(const FoodConfig* food);
    static bool CheckIfCanProvide(const FoodConfig* food);
    static bool CheckIfCanProcess(const FoodConfig* food);
    static bool CheckIfCanMerge(const FoodConfig* food);
    static bool CheckIsFoodScorched(const FoodConfig* food);

    // Whether the child is of this recipe, and all that must come before it is on the plate.
    static bool CheckIfCanInsertChildFood(const FormulaConfig& formula, const List<int>& currentChildren, int child);
    // Whether an ingredient of the current food rules the child out.
    static bool CheckIsMutexFood(const LevelCollection& level, int currentFoodId, int childFoodId);

    // Dresses a copy of an order template as that food, at the player's upgrades.
    static void InitFoodNode(const LevelCollection& level, int foodId, Ref<Node> sourceTs);
    // A dressed copy from the pool at that place, still hidden. Hiding it again gives it back.
    static Ref<Node> GenerateFlyFoodNodeFromPool(const LevelCollection& level, int foodId, Vec3 worldPos);
    static void PlayFoodSound(const LevelCollection& level, int foodId);
};

}  // namespace cooking
