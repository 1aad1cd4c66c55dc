// What the robot does next: serve, mix, add toppings, empty a machine or start something new, the first that there is
// to do. It only notes the taps down.
#include <algorithm>

#include "game/config/cooking/find_row.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_component.h"
#include "game/cooking/stations/plate_component.h"
#include "game/core/debug_util.h"

namespace cooking {

constexpr int SlotLockPasses = 10, PlateLockPasses = 5;

// Of the passes of a lock, or of a limit. False when there is none left.
static bool TakeOne(int& count) {
    if (count <= 0) return false;
    --count;
    return true;
}

void RobotController::Think() {
    bool isCaughtUp = actions.empty();  // else the kitchen is not yet what it will be
    if (Provide() || PrepareCombinedMaterials() || Merge() || (isCaughtUp && Garnish())) return;
    CollectOrThrow() || Prepare() || (isCaughtUp && (Restock() || LayOut()));
}

// False for no station.
bool RobotController::Tap(Ref<BaseComponent> station) {
    if (station) AddAction(std::make_unique<RobotAction>(station));
    return bool(station);
}

List<const OrderStruct*> RobotController::OrdersByUrgency() const {
    List<const OrderStruct*> byUrgency;
    for (const auto& [index, order] : orders) byUrgency.push_back(&order);
    std::ranges::stable_sort(byUrgency, {}, [](const OrderStruct* order) { return order->Customer->CurrentProcess; });
    return byUrgency;
}

// Until one is done: the open slots that are not locked, those of the least patient customer first.
bool RobotController::WorkOnOrders(SlotLocks& locks, const Function<bool(int, int)>& tryFood) {
    for (const OrderStruct* order : OrdersByUrgency()) {
        int index = order->Customer->CustomerIndex;
        for (int slot = 0; slot < order->Foods.size(); ++slot) {
            int foodId = order->Foods[slot];
            int& lock = locks[index][slot];
            if (foodId == 0 || TakeOne(lock) || !tryFood(foodId, index)) continue;
            lock = SlotLockPasses;
            DebugUtil::Log("[robot] merge food {0}", foodId);
            return true;
        }
    }
    return false;
}

// More of it is ordered than is in the machines or in the air.
bool RobotController::IsShortOf(int foodId, int input) const {
    return std::ranges::count(WantedFoods(), foodId) > kitchen.CountCooking(input);
}

// Ordered and not yet in the air, those of the least patient customer first.
List<int> RobotController::WantedFoods() const {
    List<int> wanted;
    for (const OrderStruct* order : OrdersByUrgency()) {
        const List<int>& sentOff = order->Customer->OrderController->FreezedOrderFoodIndexList;
        for (int slot = 0; slot < order->Foods.size(); ++slot)
            if (order->Foods[slot] != 0 && !sentOff.Contains(slot)) wanted.push_back(order->Foods[slot]);
    }
    return wanted;
}

// --- serving ---------------------------------------------------------------------------------------------------------

bool RobotController::Provide() {
    const DeskController& desk = *level->DeskCtr;
    auto offersOwed = [this](FoodComponent& area) {
        return IsOwed(area.FoodRegionConfig->SupplyMaterial) && area.node->IsActive() &&
               area.CurrentLevelObj->IsActive();
    };
    auto hasOwed = [this](CookComponent& cook) {
        return IsOwed(cook.CurrentFoodConfig->Id) && cook.Precheck_OnBtnClick();
    };
    if (Tap(FirstStation(desk.FoodComponents, offersOwed)) || Tap(FirstStation(desk.CookComponents, hasOwed)))
        return true;

    auto plate = FirstStation(desk.PlateComponents, [this](auto& one) { return IsOwed(one.CurrentFoodId); });
    if (!plate) return false;
    RobotAction serve(plate);
    return std::ranges::any_of(actions, [&](auto& waiting) { return waiting->Equals(serve); }) || Tap(plate);
}

// --- foods that are mixed in a bowl, and then cooked -----------------------------------------------------------------

bool RobotController::PrepareCombinedMaterials() {
    return WorkOnOrders(materialMergeLock,
                        [this](int foodId, int index) { return TryMergeFoodMaterials(foodId, index); });
}

bool RobotController::TryMergeFoodMaterials(int foodId, int customerIndex) {
    const FormulaConfig* formula = kitchen.FormulaMaking(foodId);
    if (!formula || formula->Ingredients.size() != 1) return false;
    int middleId = formula->Ingredients.front();

    if (Ref<PlateComponent> bowl = kitchen.PlateHolding(middleId)) {
        mixingFor.erase(middleId);  // for all of them: whoever waited for this bowl would wait for ever
        plateMergeLock.erase(bowl->BaseAreaId);
        return Tap(bowl);
    }
    const FoodConfig* middle = kitchen.FoodOf(middleId);
    if (!middle || !kitchen.FormulaOf(*middle)) return false;
    if (mixingFor[middleId].Contains(customerIndex)) return true;
    if (kitchen.IsCookedToOrder(middleId) && !IsShortOf(foodId, middleId)) return false;
    if (!BringMaterials(*middle)) return false;
    mixingFor[middleId].push_back(customerIndex);
    return true;
}

// False also while the bowl is taken by another mixture.
bool RobotController::BringMaterials(const FoodConfig& middle) {
    auto hasRoom = [&](PlateComponent& bowl) {
        if (bowl.CurrentFoodId != 0) return middle.Ingredients.Contains(bowl.CurrentFoodId);
        return std::ranges::any_of(middle.Ingredients,
                                   [&](int id) { return bowl.PlateRegionConfig->SupplyMaterials.Contains(id); });
    };
    if (!FirstStation(level->DeskCtr->PlateComponents, hasRoom)) return false;

    bool bringsAny = false;
    for (int material : middle.Ingredients)
        if (!kitchen.PlateHolding(material)) bringsAny |= Tap(kitchen.AreaOf(material));
    return bringsAny;
}

// --- toppings --------------------------------------------------------------------------------------------------------

bool RobotController::Merge() {
    return WorkOnOrders(foodMergeLock, [this](int foodId, int) { return TryMergeFood(foodId); });
}

Ref<PlateComponent> RobotController::PlateToTop(const PrepareStruct& base) const {
    if (kitchen.IsServable(base.Output)) return kitchen.PlateHolding(base.Output);
    const FormulaConfig* cooked = kitchen.FormulaStartingWith(base.Output);
    return cooked ? kitchen.PlateHolding(cooked->OutPut) : nullptr;
}

bool RobotController::TryMergeFood(int foodId) {
    const FoodConfig* food = kitchen.FoodOf(foodId);
    if (!food || !kitchen.FormulaOf(*food) || food->Ingredients.size() < 2) return false;
    const int* input = kitchen.PrepareOutputMap.Find(foodId);
    const PrepareStruct* base = input ? FindRow(kitchen.FoodsToPrepare, &PrepareStruct::Input, *input) : nullptr;
    Ref<PlateComponent> plate = base ? PlateToTop(*base) : nullptr;
    if (!plate || TakeOne(plateMergeLock[plate->BaseAreaId])) return false;

    List<Ref<FoodComponent>> toppings;
    for (int i = base->Box != 0 ? 2 : 1; i < food->Ingredients.size(); ++i) {
        int toppingId = food->Ingredients[i];
        Ref<FoodComponent> area = FirstStation(level->DeskCtr->FoodComponents, [=](FoodComponent& one) {
            const FoodRegionConfig& row = *one.FoodRegionConfig;
            return row.SupplyMaterial == toppingId && (row.Limit == -1 || one.node->IsActive());
        });
        if (!area) return false;
        toppings.push_back(area);
        if (int* limit = kitchen.PrepareLimits.Find(toppingId); limit && area->FoodRegionConfig->Limit != -1) ++*limit;
    }
    plateMergeLock[plate->BaseAreaId] = PlateLockPasses;
    for (Ref<FoodComponent> area : toppings) Tap(area);
    return true;
}

// --- machines --------------------------------------------------------------------------------------------------------

// Food that nobody takes now is left where it is: tapping it again and again would let all else burn.
bool RobotController::CollectOrThrow() {
    Ref<CookComponent> cook = FirstStation(level->DeskCtr->CookComponents, [](CookComponent& one) {
        if (!one.IsProcessRawMachine() || one.IsIdle() || one.IsWork()) return false;
        return one.IsOverCooked() || one.Phases().WaitsForTurning() || one.Precheck_OnBtnClick();
    });
    if (!cook || !cook->IsOverCooked()) return Tap(cook);

    bool isThrownAlready = std::ranges::any_of(actions, [&](auto& waiting) { return waiting->component == cook; });
    int* limit = kitchen.PrepareLimits.Find(cook->CurrentFoodConfig->Id);
    if (limit && !isThrownAlready) ++*limit;  // or the kitchen would stand still after a few burnt ones
    AddAction(std::make_unique<RobotThrowAction>(cook));
    return true;
}

bool RobotController::Prepare() {
    for (const PrepareStruct& entry : kitchen.FoodsToPrepare) {
        if (kitchen.IsCookedToOrder(entry.Input)) {
            if (!IsShortOf(entry.Output, entry.Input) || !entry.FoodComponent->Precheck_OnBtnClick()) continue;
        } else if (!TakeOne(kitchen.PrepareLimits[entry.Input])) {
            continue;
        }
        Tap(entry.FoodComponent);
        Tap(entry.BoxComponent);
        return true;
    }
    return false;
}

}  // namespace cooking
