// What the robot knows of a level's kitchen: where things are, what can be prepared ahead of the orders, and for how
// much of that there is still room.
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/map_config_set.h"
#include "game/cooking/robot/robot_records.h"

namespace cooking {

class CookComponent;
class DeskController;
class FoodComponent;
class LevelCollection;
class PlateComponent;

// The first station that a condition holds for, or none.
template <class Station, class Condition>
Ref<Station> FirstStation(const List<Ref<Station>>& stations, Condition condition) {
    for (Ref<Station> station : stations)
        if (station->IsUnlock && condition(*station)) return station;
    return nullptr;
}

class RobotKitchen {
public:
    RobotKitchen() = default;
    // Of the stations that are unlocked now.
    explicit RobotKitchen(const LevelCollection& level);

    List<PrepareStruct> FoodsToPrepare;
    Map<int, int> PrepareLimits;     // by input: how many more may be started
    Map<int, int> PrepareOutputMap;  // by food: the input that it is made from

    // Null, or none, where there is no such thing. Locked stations don't count.
    const FoodConfig* FoodOf(int foodId) const;
    const FormulaConfig* FormulaOf(const FoodConfig& food) const;
    const FormulaConfig* FormulaMaking(int foodId) const;
    const FormulaConfig* FormulaStartingWith(int foodId) const;
    Ref<FoodComponent> AreaOf(int foodId) const;
    Ref<PlateComponent> PlateHolding(int foodId) const;
    bool IsServable(int foodId) const;

    // What is made of this input goes from its machine to a customer, and has nowhere to wait without burning.
    bool IsCookedToOrder(int input) const;
    // How many machines hold this input, or what has become of it, unburnt.
    int CountCooking(int input) const;
    const FormulaConfig* FirstFormulaOf(const CookComponent& cook) const;
    // One go makes several, so that a portion served says nothing of when the next is due.
    bool IsMadeInBatches(int foodId) const;
    // How many spots and plates would take this food now.
    int CountRoomFor(int foodId) const;

private:
    void InitFoodsToPrepare();
    void AddMachineMade(const FormulaConfig& formula);
    void AddHandMade(int input, int output);
    int CountPlaces(int box, int output) const;
    void MapOutputsOf(const PrepareStruct& entry);

    const MapConfigSet* tables = nullptr;
    Ref<DeskController> desk;
};

}  // namespace cooking
