/*
 * Answers questions about foods from the config rows of a level and the player's upgrades. It
 * keeps no state: each answer starts from a food id or row, and a missing row mostly gives a plain
 * no or 0. Prices build on the upgrade level, which builds on the unlock check, and a dish asks
 * again for each of its parts.
 */
#include "game/cooking/level/food_helper.h"

#include "engine/base/strings.h"
#include "game/config/cooking/find_row.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/level_collection.h"

namespace cooking {

bool FoodHelper::CheckFoodUnlock(const LevelCollection& level, int foodId) {
    const FoodConfig* food = level.MapConfigSet->GetFoodConfigByFoodId(foodId);
    return food && level.LevelId >= food->UnlockLevel;
}

int FoodHelper::GetFoodLevel(const LevelCollection& level, int foodId) {
    return CheckFoodUnlock(level, foodId) ? level.FoodLevels.Get(foodId) : Locked;
}

// The weight is 1 without a recipe, for a part that is not in it, and where the list of weights is
// too short.
static int PriceWeightOf(int ingredient, const FormulaConfig* recipe) {
    int place = recipe ? recipe->Ingredients.IndexOf(ingredient) : -1;
    return place >= 0 && place < recipe->PriceWeights.size() ? recipe->PriceWeights[place] : 1;
}

// Calls itself for the parts, so a dish must not contain itself, even through others.
int FoodHelper::GetFoodPrice(const LevelCollection& level, int foodId) {
    const MapConfigSet& map = *level.MapConfigSet;
    const FoodConfig* food = map.GetFoodConfigByFoodId(foodId);
    if (!food) return 0;

    // Parts worth 5 with weight 2 and 8 with weight 1 make 18. A locked part adds 0, but the dish
    // keeps the rest.
    if (!food->Ingredients.IsNone() && food->FormulaId >= 1) {
        const FormulaConfig* recipe = map.GetFormulaConfigById(food->FormulaId);
        int price = 0;
        for (int part : food->Ingredients) price += GetFoodPrice(level, part) * PriceWeightOf(part, recipe);
        return price;
    }
    // Without a formula id and a price of its own, the dish is worth the first ingredient of the
    // recipe that yields it.
    if (!food->Ingredients.IsNone() && food->Price.empty()) {
        const FormulaConfig* recipe = FindRow(map.FormulaConfigs(), &FormulaConfig::OutPut, foodId);
        return recipe && !recipe->Ingredients.empty() ? GetFoodPrice(level, recipe->Ingredients.front()) : 0;
    }
    int upgrade = GetFoodLevel(level, foodId);
    // Locked is -1 and must be caught before it serves as an index. Prices of 10, 12 and 15 give
    // 12 at upgrade 1, so the list needs an entry for each upgrade.
    return upgrade == Locked || food->Price.empty() ? 0 : food->Price[upgrade];
}

// A type can hold several letters, so one food may pass several checks. Null gives false, which
// also stops the callers before they read Servable.
static bool HasTypeLetter(const FoodConfig* food, TextView letter) { return food && Contains(food->Type, letter); }

bool FoodHelper::CheckIsOrderFood(const FoodConfig* food) { return HasTypeLetter(food, "f") && food->Servable == 1; }

bool FoodHelper::CheckIfCanProvide(const FoodConfig* food) {
    return (HasTypeLetter(food, "e") || HasTypeLetter(food, "f")) && food->Servable == 1;
}

bool FoodHelper::CheckIfCanProcess(const FoodConfig* food) { return HasTypeLetter(food, "b"); }

bool FoodHelper::CheckIfCanMerge(const FoodConfig* food) { return HasTypeLetter(food, "c"); }

bool FoodHelper::CheckIsFoodScorched(const FoodConfig* food) { return HasTypeLetter(food, "d"); }

bool FoodHelper::CheckIfCanInsertChildFood(const FormulaConfig& formula, const List<int>& currentChildren, int child) {
    // Searches from the back, so an ingredient listed twice counts with its last place.
    int place = formula.Ingredients.size() - 1;
    while (place >= 0 && formula.Ingredients[place] != child) --place;
    if (place < 0) return false;
    // The higher number goes first. With the ingredients 1, 2, 3 and the priorities 3, 2, 1, food
    // 2 needs 1 on the plate but not 3. Equal priorities don't wait for each other.
    for (int other = 0; other < formula.Priority.size(); ++other)
        if (formula.Priority[other] > formula.Priority[place] && !currentChildren.Contains(formula.Ingredients[other]))
            return false;
    return true;
}

// Looks one way only: at what the current ingredients exclude, not at what the child's own row
// excludes.
bool FoodHelper::CheckIsMutexFood(const LevelCollection& level, int currentFoodId, int childFoodId) {
    const FoodConfig* current = level.MapConfigSet->GetFoodConfigByFoodId(currentFoodId);
    return current && std::ranges::any_of(current->Ingredients, [&](int ingredientId) {
               const FoodConfig* ingredient = level.MapConfigSet->GetFoodConfigByFoodId(ingredientId);
               return ingredient && ingredient->MutexFoodId.Contains(childFoodId);
           });
}

Ref<Node> FoodHelper::GenerateFlyFoodNodeFromPool(const LevelCollection& level, int foodId, Vec3 worldPos) {
    const FoodConfig* food = level.MapConfigSet->GetFoodConfigByFoodId(foodId);
    // Thrown before the pool is asked, so no copy is taken for an unknown food.
    if (!food) throw Error(Format("Restaurant {0} has no food {1}", level.MapId, foodId));
    Ref<Node> copy = GameItemPool::Instance().GetFlyFoodClone(food->OrderTemplate);
    copy->SetPosition(worldPos);
    InitFoodNode(level, foodId, copy);
    return copy;
}

}  // namespace cooking
