/*
 * Works out from a level's tables and stations what the robot can start ahead of the orders, and
 * answers its questions about where food is. The constructor fills the list of preparations first,
 * since the limits by input and the map from foods back to their input are both derived from it.
 * The robot's decisions later count those limits down and up again. The look-ups read the stations
 * afresh at every call, and those that return a row or a station give the first match in table or
 * desk order.
 */
#include "game/cooking/robot/robot_kitchen.h"

#include <algorithm>

#include "game/config/cooking/find_row.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"

namespace cooking {

static bool BeginsWith(const List<int>& ingredients, int foodId) {
    return !ingredients.empty() && ingredients.front() == foodId;
}

RobotKitchen::RobotKitchen(const LevelCollection& level) : tables(level.MapConfigSet), desk(level.DeskCtr) {
    InitFoodsToPrepare();
    // Entries that share an input share one limit, and the count of the last one stands.
    for (const PrepareStruct& entry : FoodsToPrepare) PrepareLimits[entry.Input] = CountPlaces(entry.Box, entry.Output);
    for (const PrepareStruct& entry : FoodsToPrepare) MapOutputsOf(entry);
}

// --- what can be prepared --------------------------------------------------------------------------------------------

void RobotKitchen::InitFoodsToPrepare() {
    for (const FormulaConfig& formula : tables->FormulaConfigs()) {
        // Rows come in table order, which is also the order in which Prepare() tries the entries.
        if (formula.Ingredients.size() > 2 || FoodHelper::CheckIsFoodScorched(FoodOf(formula.OutPut))) continue;
        // A burger comes with its patty. As a preparation of its own, each one served would be replaced by a bare bun.
        if (FindRow(FoodsToPrepare, &PrepareStruct::Output, formula.OutPut)) continue;

        // Without ingredients the machine itself supplies the food, so input and output are the
        // same.
        int input = formula.Ingredients.empty() ? formula.OutPut : formula.Ingredients.front();
        if (IsMadeInBatches(input) || IsMadeInBatches(formula.OutPut)) continue;
        if (input == formula.OutPut)
            AddMachineMade(formula);
        else
            AddHandMade(input, formula.OutPut);
    }
}

bool RobotKitchen::IsMadeInBatches(int foodId) const {
    return bool(FirstStation(desk->CookComponents, [&](CookComponent& cook) {
        const FormulaConfig* formula = FirstFormulaOf(cook);
        // A machine may have no first formula, so the pointer is tested before it is read.
        return cook.CookRegionConfig->AutoGatherCount > 1 && formula && formula->OutPut == foodId &&
               !formula->Ingredients.empty();
    }));
}

void RobotKitchen::AddMachineMade(const FormulaConfig& formula) {
    for (const CookRegionConfig& row : tables->CookRegionConfigs()) {
        // Only the first row that fits is looked at: if its machine is locked or starts by itself,
        // nothing is added.
        if (row.PhaseFormulaId1 != formula.Id || row.SupplyMaterial != formula.OutPut) continue;
        auto machine = FirstStation(desk->CookComponents, [&](auto& cook) { return cook.BaseAreaId == row.AreaId; });
        if (machine && row.AutoStart == 0)
            FoodsToPrepare.push_back({.Input = formula.OutPut, .Output = formula.OutPut, .FoodComponent = machine});
        return;
    }
}

// Looks for a two-part dish that has the output as its second part. For output 9 and a dish 30
// made of {5, 9}, the entry gets Box 5 and Output 30, and both stations are tapped. The first such
// dish decides: if its box has no unlocked area, there is no entry at all.
void RobotKitchen::AddHandMade(int input, int output) {
    Ref<FoodComponent> source = AreaOf(input);
    if (!source) return;
    for (const FoodConfig& boxed : tables->FoodConfigs()) {
        if (boxed.Ingredients.size() != 2 || boxed.Ingredients[1] != output) continue;
        int box = boxed.Ingredients[0];
        if (Ref<FoodComponent> boxes = AreaOf(box)) FoodsToPrepare.push_back({input, box, boxed.Id, source, boxes});
        return;
    }
    // No two-part dish ends in this output, so it is prepared on its own.
    FoodsToPrepare.push_back({.Input = input, .Output = output, .FoodComponent = source});
}

// Where it can wait, and what is made of it.
int RobotKitchen::CountPlaces(int box, int output) const {
    auto takesIt = [&](Ref<PlateComponent> plate) {
        // The unlock test is needed here because count_if visits all plates, unlike FirstStation.
        return plate->IsUnlock && plate->PlateRegionConfig->SupplyMaterials.Contains(box != 0 ? box : output);
    };
    // An area that supplies the output counts as one place, and the plates are then not counted.
    int count = AreaOf(output) ? 1 : int(std::ranges::count_if(desk->PlateComponents, takesIt));
    if (IsServable(output)) return count;
    // Food that can't be served yet may also wait as what is made of it. With 2 plates for the raw
    // food and 3 for the servable result, the count is 5. A formula that yields its own first
    // ingredient is passed over, or the recursion would not end.
    for (const FormulaConfig& formula : tables->FormulaConfigs())
        if (BeginsWith(formula.Ingredients, output) && formula.OutPut != output)
            count += CountPlaces(0, formula.OutPut);
    return count;
}

// TryMergeFood() finds the base of an ordered dish through this map, and Garnish() leaves alone
// whatever is in it. Where two entries claim the same food, the later one wins.
void RobotKitchen::MapOutputsOf(const PrepareStruct& entry) {
    auto mapFoods = [&](auto isMadeOfIt) {
        for (const FoodConfig& food : tables->FoodConfigs())
            if (isMadeOfIt(food.Ingredients)) PrepareOutputMap[food.Id] = entry.Input;
    };
    PrepareOutputMap[entry.Output] = entry.Input;
    if (!IsServable(entry.Output)) {
        // PlateToTop() makes the same look-up, so both mean the same cooked food.
        const FormulaConfig* next = FormulaStartingWith(entry.Output);
        if (!next) return;
        PrepareOutputMap[next->OutPut] = entry.Input;
        mapFoods([&](const List<int>& parts) { return parts.Contains(next->OutPut); });
    } else if (entry.Box == 0) {
        mapFoods([&](const List<int>& parts) { return BeginsWith(parts, entry.Output); });
    } else {
        // Any dish with the box among its parts counts, but not one that consists of the box
        // alone.
        mapFoods([&](const List<int>& parts) { return parts.size() >= 2 && parts.Contains(entry.Box); });
    }
}

// --- look-ups --------------------------------------------------------------------------------------------------------

const FoodConfig* RobotKitchen::FoodOf(int foodId) const { return tables->GetFoodConfigByFoodId(foodId); }

const FormulaConfig* RobotKitchen::FormulaOf(const FoodConfig& food) const {
    return tables->GetFormulaConfigById(food.FormulaId);
}

const FormulaConfig* RobotKitchen::FormulaMaking(int foodId) const {
    return FindRow(tables->FormulaConfigs(), &FormulaConfig::OutPut, foodId);
}

const FormulaConfig* RobotKitchen::FormulaStartingWith(int foodId) const {
    for (const FormulaConfig& formula : tables->FormulaConfigs())
        if (BeginsWith(formula.Ingredients, foodId)) return &formula;
    return nullptr;
}

Ref<FoodComponent> RobotKitchen::AreaOf(int foodId) const {
    return FirstStation(desk->FoodComponents,
                        [=](auto& area) { return area.FoodRegionConfig->SupplyMaterial == foodId; });
}

// An empty plate has food 0, so asking for 0 finds an empty one.
Ref<PlateComponent> RobotKitchen::PlateHolding(int foodId) const {
    return FirstStation(desk->PlateComponents, [=](auto& plate) { return plate.CurrentFoodId == foodId; });
}

bool RobotKitchen::IsServable(int foodId) const {
    const FoodConfig* food = FoodOf(foodId);
    return food && food->Servable != 0;
}

bool RobotKitchen::IsCookedToOrder(int input) const {
    return bool(FirstStation(desk->CookComponents, [=](auto& cook) {
        return cook.CookType == CookComponentTypeEnum::E_ProcessRawMachine_SelfArea &&
               cook.CookRegionConfig->SupplyMaterialList.Contains(input);
    }));
}

int RobotKitchen::CountCooking(int input) const {
    return int(std::ranges::count_if(desk->CookComponents, [=](Ref<CookComponent> cook) {
        // The order matters: locked, idle and burnt machines drop out before the current food is
        // read.
        return cook->IsUnlock && !cook->IsIdle() && !cook->IsOverCooked() && cook->CurrentFoodConfig->Id == input;
    }));
}

const FormulaConfig* RobotKitchen::FirstFormulaOf(const CookComponent& cook) const {
    return tables->GetFormulaConfigById(cook.CookRegionConfig->PhaseFormulaId1);
}

// Each spot or plate adds at most one. Restock() weighs this against portions: with room for 6,
// and one machine already cooking a batch of 4, 2 are left, which is half a batch and enough to
// start another.
int RobotKitchen::CountRoomFor(int foodId) const {
    using std::ranges::count_if;
    return int(count_if(desk->FoodComponents, [=](auto spot) { return spot->IsLackLimitFood(foodId); }) +
               count_if(desk->PlateComponents, [=](auto plate) { return plate->AddChildFood(foodId, true); }));
}

}  // namespace cooking
