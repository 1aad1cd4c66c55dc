// The robot that plays a level by itself. It follows the orders on the level's bus, decides a few times a second what
// to do next, and taps one station a turn. Every level has one, which does nothing until it is switched on:
//
//     play.robotController->Running = true;                       // in the middle of a level
//     RobotSettings::Instance().StandIn(RobotSettings::Best);     // before it, as `./play --robot` does
#pragma once

#include <memory>

#include "engine/base/random.h"
#include "game/cooking/level/count_down_timer.h"
#include "game/cooking/robot/robot_action.h"
#include "game/cooking/robot/robot_kitchen.h"

namespace cooking {

class RobotController : public Object {
public:
    RobotController();

    bool Running = false;  // off, it still keeps track of the orders

    // Once the desk is set up.
    void Init(Ref<LevelCollection> lvCollection);
    // By seconds of the level.
    void Tick(float deltaTime);
    void Exit();

    // It is done after those that wait already.
    void AddAction(std::unique_ptr<RobotAction> action) { actions.push_back(std::move(action)); }
    void DumpOrders() const;

private:
    // Listening and acting (robot_controller.cpp).
    void BeginAttempt();
    bool LooksAway(float deltaTime);
    void OnCustomerOrder(Ref<Customer> customer);
    void OnCustomerProvideFood(int foodId, Ref<Customer> customer);
    void OnCustomerLeave(Ref<Customer> customer);
    void Act();

    // Deciding (robot_decisions.cpp). A step answers whether it has used the decision up.
    void Think();
    bool Provide();
    bool PrepareCombinedMaterials();
    bool TryMergeFoodMaterials(int foodId, int customerIndex);
    bool BringMaterials(const FoodConfig& middle);
    bool Merge();
    bool TryMergeFood(int foodId);
    Ref<PlateComponent> PlateToTop(const PrepareStruct& base) const;
    bool CollectOrThrow();
    bool Prepare();

    // For what can't be prepared by count, it looks at the kitchen as it is (robot_stock.cpp).
    bool Restock();
    bool Garnish();
    bool AddNextPart(PlateComponent& plate, const FoodConfig& dish);
    bool LayOut();

    // By the customer's index, then by the place in the order.
    using SlotLocks = Map<int, Map<int, int>>;
    bool WorkOnOrders(SlotLocks& locks, const Function<bool(int foodId, int customerIndex)>& tryFood);
    List<const OrderStruct*> OrdersByUrgency() const;
    List<int> WantedFoods() const;
    bool IsOwed(int foodId) const { return orderFoods.Get(foodId) > 0; }
    bool IsShortOf(int foodId, int input) const;
    bool Tap(Ref<BaseComponent> station);

    Ref<LevelCollection> level;
    RobotKitchen kitchen;
    Map<int, OrderStruct> orders;  // by the customer's index
    Map<int, int> orderFoods;      // by food: portions that are owed

    List<std::unique_ptr<RobotAction>> actions;
    CountDownTimer thinkTimer, actionTimer;
    bool usesFinger;
    Random attention;  // of its own: a level draws the same whoever plays it
    float secondsUntilLapse = 0, lapseSeconds = 0;
    float tempo = 1;  // of this attempt

    // What was just seen to is passed over so many more times.
    SlotLocks foodMergeLock, materialMergeLock;
    Map<int, int> plateMergeLock;  // by area
    // By mixed food: the customers for whom its materials are being brought.
    Map<int, List<int>> mixingFor;
};

}  // namespace cooking
