/*
 * Keeps the robot's books on a level and paces its turns. Events on the level's bus update orders,
 * by customer, and orderFoods, the portions owed of each food; the two have to change together.
 * Tick drives one timer for deciding and one for carrying out the oldest waiting action. The books
 * are kept even while Running is off, so the robot can be switched on in the middle of a level.
 * Init comes before the first Tick, and Exit takes the listeners off.
 */
#include "game/cooking/robot/robot_controller.h"

#include "engine/base/json.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/core/debug_util.h"
#include "game/framework/my_main.h"

namespace cooking {

constexpr float ShortestLapse = 2;  // seconds

// The settings for delays and finger are read here once, so they have to be made before the robot
// is built.
RobotController::RobotController()
    : thinkTimer(RobotSettings::Instance().ThinkDelay),
      actionTimer(RobotSettings::Instance().ActionDelay),
      usesFinger(RobotSettings::Instance().StandsInForPlayer) {}

void RobotController::Init(Ref<LevelCollection> lvCollection) {
    level = lvCollection;
    Running = usesFinger;
    BeginAttempt();

    GameEventDispatcher& bus = GameEventDispatcher::Instance();
    bus.AddListener(RobotEventConst::C_GameStart, this, [] { DebugUtil::Log("[robot] game start"); });
    bus.AddListener(RobotEventConst::C_GameEnd, this, [] { DebugUtil::Log("[robot] game end"); });
    bus.AddListener(RobotEventConst::C_CustomerOrder, this, &RobotController::OnCustomerOrder);
    bus.AddListener(RobotEventConst::C_CustomerLeave, this, &RobotController::OnCustomerLeave);
    bus.AddListener(RobotEventConst::C_ProvideFood, this, &RobotController::OnCustomerProvideFood);
    bus.AddListener(RobotEventConst::C_CookPhaseUpdate, this, [] { DebugUtil::Log("[robot] cook phase update"); });
    bus.AddListener(GameEventConst::C_GameReset, this, [this](const List<BoostTypeEnum>&) { BeginAttempt(); });
}

void RobotController::Exit() { GameEventDispatcher::Instance().RemoveListeners(this); }

// A retry empties the kitchen and takes the customers away without a word.
void RobotController::BeginAttempt() {
    kitchen = RobotKitchen(*level);
    orders.clear();
    orderFoods.clear();
    // Waiting actions belong to the kitchen of the last attempt and must not reach the new one.
    actions.clear();
    foodMergeLock.clear();
    materialMergeLock.clear();
    plateMergeLock.clear();
    mixingFor.clear();
    attention = SharedRandom();
    secondsUntilLapse = lapseSeconds = 0;
    float spread = usesFinger ? RobotSettings::Instance().TempoSpread : 0;
    // The exponential makes faster and slower equally likely: a spread of 0.2 gives a tempo from
    // about 0.82 to 1.22. Without a finger the spread is 0 and the tempo exactly 1.
    tempo = std::exp(attention.Float(-spread, spread));
}

// --- a frame ---------------------------------------------------------------------------------------------------------

// Like a player, a finger finishes what it has begun before it looks again.
void RobotController::Tick(float deltaTime) {
    // A tutorial would swallow its taps, and it would count on what they never did.
    if (!Running || MyMain::myGame().GameGuideMgr->IsRunning || LooksAway(deltaTime)) return;
    deltaTime *= tempo;
    // The timer is asked first, so it runs on while a finger still has actions waiting; a decision
    // that falls due then is dropped, not put off.
    if (thinkTimer.Tick(deltaTime) && (!usesFinger || actions.empty())) Think();
    if (actionTimer.Tick(deltaTime)) Act();
}

// Lapses come by chance, on average as often as the settings say.
bool RobotController::LooksAway(float deltaTime) {
    float lapses = RobotSettings::Instance().LapsesAMinute;
    if (!usesFinger || lapses <= 0) return false;
    secondsUntilLapse -= deltaTime;
    // The countdown runs on below zero during a lapse. With 5 seconds to wait and a lapse of 3,
    // the robot looks away from 0 down to -3, then draws anew. Both values start at 0, so the
    // first call of an attempt draws at once.
    if (secondsUntilLapse <= -lapseSeconds) {
        // At 3 lapses a minute the wait is drawn between 0 and 40 seconds, 20 on average.
        secondsUntilLapse = attention.Float(0, 2 * 60 / lapses);
        lapseSeconds = attention.Float(ShortestLapse, RobotSettings::Instance().LongestLapse);
    }
    return secondsUntilLapse <= 0;
}

void RobotController::Act() {
    if (actions.empty()) return;
    // Taken out of the queue before it runs, since its tap may set off events that change the
    // queue, as a reset does by clearing it.
    std::unique_ptr<RobotAction> action = std::move(actions.front());
    actions.RemoveAt(0);
    if (usesFinger)
        action->Touch(*level->DeskCtr);
    else
        action->Run();
}

// --- the orders ------------------------------------------------------------------------------------------------------

void RobotController::OnCustomerOrder(Ref<Customer> customer) {
    const List<int>& foods = customer->TimelineInfo.Foods;
    orders[customer->CustomerIndex] = {foods, customer};
    // A food ordered twice counts as two portions.
    for (int foodId : foods) ++orderFoods[foodId];

    auto food = [&](int slot) { return slot < foods.size() ? foods[slot] : 0; };
    DebugUtil::Log("[robot] customer {0} order {1} {2} {3}", customer->CustomerIndex, food(0), food(1), food(2));
    DumpOrders();
}

void RobotController::OnCustomerProvideFood(int foodId, Ref<Customer> customer) {
    int index = customer->CustomerIndex;
    DebugUtil::Log("[robot] customer {0} provide food {1}", index, foodId);
    // This comes before the order is looked up, so the input's limit rises even if the customer
    // has no order any more.
    if (const int* input = kitchen.PrepareOutputMap.Find(foodId)) ++kitchen.PrepareLimits[*input];

    OrderStruct* order = orders.Find(index);
    // Nothing is taken off orderFoods here, because leaving has already taken off what the
    // customer was still owed.
    if (!order) return DebugUtil::LogError("[robot] provide customer {0} when leave", index);
    if (int* owed = orderFoods.Find(foodId)) --*owed;
    if (int slot = order->Foods.IndexOf(foodId); slot >= 0) {
        // The place is blanked rather than removed, because the locks go by the place in the
        // order. Serving 7 from 7, 9, 7 leaves 0, 9, 7.
        order->Foods[slot] = 0;
        foodMergeLock[index].erase(slot);
    }
    DumpOrders();
}

void RobotController::OnCustomerLeave(Ref<Customer> customer) {
    int index = customer->CustomerIndex;
    DebugUtil::Log("[robot] customer {0} leave progress {1}", index, customer->CurrentProcess);

    const OrderStruct* order = orders.Find(index);
    if (!order && level->LevelResult.IsSuccess) return;  // a win also sends off those who have not ordered yet
    if (!order) return DebugUtil::LogError("[robot] customer leave twice {0}", index);
    // Places blanked by serving are skipped, as their portions were taken off then. From 0, 9, 7
    // only one 9 and one 7 go.
    for (int foodId : order->Foods)
        if (foodId >= 1) --orderFoods[foodId];
    orders.erase(index);
    DumpOrders();
}

void RobotController::DumpOrders() const {
    // Spares building the map and its JSON when nobody reads the log.
    if (!IsLogHeard()) return;
    Map<int, List<int>> foodsByCustomer;
    foodsByCustomer.MakePresent();
    for (const auto& [index, order] : orders) foodsByCustomer[index] = order.Foods;
    DebugUtil::Log("[robot] orders = {0}", ToJson(foodsByCustomer));
    DebugUtil::Log("[robot] orderFoods = {0}", ToJson(orderFoods));
}

}  // namespace cooking
