// How food gets from one station to another: it is offered to the candidates in the order of their tables.
#include <algorithm>

#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"

namespace cooking {
namespace {

using std::ranges::any_of;

// Offers the food to each station in turn until enough have taken it. An offer that is accepted
// changes the station, so `takes` must not be called once the portions are used up.
template <class Station, class Offer>
bool HandOutPortions(const List<Ref<Station>>& stations, int portions, Offer takes) {
    int taken = 0;
    // The count is tested first for that reason. With two portions and four stations of which the
    // first refuses, the second and third take one each, and the fourth is not asked. With 0
    // portions nobody is asked.
    for (Ref<Station> station : stations)
        if (taken < portions && takes(station)) ++taken;
    // The result tells only that at least one portion was taken: three portions with a single
    // taker also give true.
    return taken > 0;
}

}  // namespace

// --- to plates -------------------------------------------------------------------------------------------------------

bool DeskController::AddProductionFoodToPlateOneByOne(Ref<CookComponent> cook, int foodId, int areaId) {
    for (Ref<PlateComponent> plate : PlateComponents) {
        if (!plate->IsSameArea(areaId)) continue;
        // The plate's own answer is not passed on. The search ends at the first plate of the area,
        // so one portion at most is delivered.
        plate->AddChildFood(foodId, false, cook);
        return true;
    }
    return false;
}

bool DeskController::Precheck_AddChildFoodToPlateOneByOne(int areaId) {
    // Stricter than the delivery above: the plate must also hold nothing, which CurrentFoodId 0
    // stands for.
    return any_of(PlateComponents, [=](auto plate) { return plate->IsSameArea(areaId) && plate->CurrentFoodId == 0; });
}

bool DeskController::AddProductionFoodToPlate(Ref<CookComponent> cook, int foodId, int gatherCount) {
    // The machine goes along with every offer, so that the plate which accepts knows whom the food
    // comes from.
    return HandOutPortions(PlateComponents, gatherCount,
                           [=](auto plate) { return plate->AddChildFood(foodId, false, cook); });
}

bool DeskController::AddChildFoodToPlate(int foodId, const Function<void()>& taken, Ref<BaseComponent> from) {
    // No machine delivers here, so the plate gets none and is told the tapped station instead.
    if (!HandOutPortions(PlateComponents, 1,
                         [=](auto plate) { return plate->AddChildFood(foodId, false, nullptr, from); }))
        return false;
    // Runs after the plate has accepted, so a caller can safely tie the removal of its own food to
    // it.
    if (taken) taken();
    return true;
}

bool DeskController::Precheck_AddChildFoodToPlate(int foodId) {
    // The same method as in the delivery, with true for a mere question, so that check and
    // delivery follow the same rules. It stops at the first plate that would accept.
    return any_of(PlateComponents, [=](auto plate) { return plate->AddChildFood(foodId, true); });
}

bool DeskController::CheckIfHasPlateArea(int foodId) {
    return any_of(PlateComponents, [=](auto plate) { return plate->IfCanProcessByCook(foodId); });
}

// --- to food areas ---------------------------------------------------------------------------------------------------

bool DeskController::AddAndShowLimitFood(Ref<CookComponent> cook, int foodId, int gatherCount) {
    // Several areas may hold the same food, and each takes one portion at most in a call.
    return HandOutPortions(FoodComponents, gatherCount, [=](auto area) { return area->ShowLimitFood(foodId, cook); });
}

bool DeskController::IsLackLimitFood(int foodId) {
    return any_of(FoodComponents, [=](auto area) { return area->IsLackLimitFood(foodId); });
}

bool DeskController::CheckIfHasLimitFoodArea(int foodId) {
    return any_of(FoodComponents, [=](auto area) { return area->CheckIsLimitFood(foodId); });
}

// --- to machines -----------------------------------------------------------------------------------------------------

bool DeskController::AddKeepInputOrderFood(int foodId, Ref<BaseComponent> from) {
    // With a single portion the first machine in table order that accepts gets the food, and those
    // after it are not asked.
    return HandOutPortions(CookComponents, 1,
                           [=](auto cook) { return cook->AddKeepInputOrderFood(foodId, false, from); });
}

bool DeskController::Precheck_AddKeepInputOrderFood(int foodId) {
    return any_of(CookComponents, [=](auto cook) { return cook->AddKeepInputOrderFood(foodId, true); });
}

bool DeskController::AddAndShowRawFood(int foodId, Ref<BaseComponent> from) {
    return HandOutPortions(CookComponents, 1,
                           [=](auto cook) { return cook->StartProcessRawFoodWork(foodId, false, from); });
}

bool DeskController::Precheck_AddAndShowRawFood(int foodId) {
    // The source station is left out, since a question makes no food fly.
    return any_of(CookComponents, [=](auto cook) { return cook->StartProcessRawFoodWork(foodId, true); });
}

}  // namespace cooking
