// How the robot cooks what is not among its preparations: batches, foods in a fixed order, and dishes whose plates a
// machine fills. It keeps no count of these, but takes one step at a time from what it sees.
#include <algorithm>

#include "game/config/cooking/find_row.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"

namespace cooking {

static bool GrowsInto(const FoodConfig& begun, const FoodConfig& dish) {
    return std::ranges::all_of(begun.Ingredients, [&](int part) { return dish.Ingredients.Contains(part); });
}

// A machine is started when at least half of what it makes has somewhere to go.
bool RobotController::Restock() {
    for (Ref<CookComponent> cook : level->DeskCtr->CookComponents) {
        const FormulaConfig* formula = cook->IsUnlock && cook->IsIdle() ? kitchen.FirstFormulaOf(*cook) : nullptr;
        if (!formula || formula->Ingredients.empty()) continue;
        int input = formula->Ingredients[std::max(cook->InputOrderList.IndexOf(0), 0)];
        if (FindRow(kitchen.FoodsToPrepare, &PrepareStruct::Input, input)) continue;

        int portions = std::max(cook->CookRegionConfig->AutoGatherCount, 1);
        int room = kitchen.CountRoomFor(formula->OutPut) - portions * kitchen.CountCooking(input);
        if (room * 2 >= portions && Tap(kitchen.AreaOf(input))) return true;
    }
    return false;
}

bool RobotController::Garnish() {
    List<int> wanted = WantedFoods();
    wanted.RemoveIf([this](int foodId) { return kitchen.PrepareOutputMap.contains(foodId); });
    for (Ref<PlateComponent> plate : level->DeskCtr->PlateComponents) {
        const FoodConfig* begun = plate->IsUnlock ? kitchen.FoodOf(plate->CurrentFoodId) : nullptr;
        if (!begun || wanted.empty() || kitchen.PrepareOutputMap.contains(begun->Id)) continue;
        auto dishId = std::ranges::find_if(wanted, [&](int id) { return GrowsInto(*begun, *kitchen.FoodOf(id)); });
        if (dishId != wanted.end() && AddNextPart(*plate, *kitchen.FoodOf(*dishId))) return true;
    }
    return false;
}

// A part goes to the first plate that takes it. One that is in the way is emptied, where the level allows that.
bool RobotController::AddNextPart(PlateComponent& plate, const FoodConfig& dish) {
    for (int part : dish.Ingredients) {
        Ref<FoodComponent> tub = kitchen.AreaOf(part);
        if (!tub || !plate.AddChildFood(part, true)) continue;
        auto first =
            FirstStation(level->DeskCtr->PlateComponents, [=](auto& one) { return one.AddChildFood(part, true); });
        if (first.Get() == &plate) return Tap(tub);
        const CopyConfig& rules = level->CopyConfig;
        if (rules.MatchFailedType(FailedType::Throw) || rules.MatchFailedType(FailedType::All)) continue;
        AddAction(std::make_unique<RobotThrowAction>(first));
        return true;
    }
    return false;
}

// From the spots of a batch onto free plates, which makes room for the next one.
bool RobotController::LayOut() {
    return Tap(FirstStation(level->DeskCtr->FoodComponents, [this](FoodComponent& spot) {
        return kitchen.IsMadeInBatches(spot.FoodRegionConfig->SupplyMaterial) &&
               spot.FoodType == FoodComponentTypeEnum::E_ProductionFood && spot.Precheck_OnBtnClick();
    }));
}

}  // namespace cooking
