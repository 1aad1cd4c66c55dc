// How food leaves the kitchen: through the air to a customer, or into the dustbin.
#include "engine/base/error.h"
#include "engine/ui/fly_in.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/base_component.h"
#include "game/cooking/stations/food_delivery.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"

namespace cooking {
namespace {

constexpr float ThrownScale = 0.6f, ThrownAwayScale = 0.2f;
constexpr float ThrowSeconds = 0.4f, ThrowFlightSeconds = 0.2f;
constexpr int MapOfLargeFoods = 4;
constexpr float ThrownLargeFoodScale = 0.4f;

// The guide can forbid serving from this area, and is asked before an order is looked for. Both
// refusals look the same to the caller.
std::optional<OrderMatch> OrderToServe(const LevelCollection& level, int foodId, const BaseComponent& station) {
    if (!MyMain::myGame().GameGuideMgr->CheckIfCanProvideFood(station.BaseAreaId, foodId)) return std::nullopt;
    return level.CustomerMgr->GetMatchOrderByFoodId(foodId);
}

void LogServing(TextView what, int foodId, const OrderMatch& order) {
    DebugUtil::Log("ProvideFoodToCustomer {0}{1}/{2}/{3}", what, foodId, order.customer->Avatar->AvatarName,
                   order.foodIndex);
}

}  // namespace

bool DeskController::Precheck_ProvideFoodToCustomer(int foodId, Ref<BaseComponent> component) {
    DebugUtil::Log("检测上菜区域{0}的食物{1}", component->BaseAreaId, foodId);
    return OrderToServe(*collection, foodId, *component).has_value();
}

bool DeskController::ProvideFoodToCustomer(int foodId, Ref<BaseComponent> component) {
    std::optional<OrderMatch> order = OrderToServe(*collection, foodId, *component);
    if (!order) return false;
    OrderFrameController& bubble = *order->customer->OrderController;
    // The order's food is listed here at the start of the flight, as the customer books it only on
    // landing.
    bubble.FreezedOrderFoodIndexList.push_back(order->foodIndex);

    // Read before the station is reset below, while its food is still in place.
    Vec3 start = component->GetFlyTransform()->Position();
    Ref<Node> food = FoodHelper::GenerateFlyFoodNodeFromPool(*collection, foodId, start);
    food->SetLocalScale(1);
    food->SetActive(true);
    component->Reset();
    LogServing("飞飞飞:", foodId, *order);
    // Sent after the reset, so listeners find the station already emptied.
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::ProvideFood, foodId));

    Sequence flight(food);
    Vec3 goal = bubble.GetFoodNodeByIndex(order->foodIndex)->Position();
    flight.Append(Toss(food, goal, FoodFlightSeconds).Ease(Ease::QuadIn));
    // Joined to the flight rather than appended, so the food reaches its served size just as it
    // arrives.
    flight.Join(ScaleTo(food, OrderFrameController::ServedScale, FoodFlightSeconds));
    // The order is copied into the callback, because the local one is gone when the food lands.
    flight.OnComplete(this, [this, food, foodId, order = *order] { LandServing(food, foodId, order); });
    // The entry keeps IfHasFoodFlying true and lets EndFlights find the flight.
    servings.push_back({food, flight});
    return true;
}

// It counts as flying until the customer has booked it: the level must not end in between.
void DeskController::LandServing(Ref<Node> food, int foodId, const OrderMatch& order) {
    // The node comes from a pool, so it is hidden and not destroyed.
    food->SetActive(false);
    // The removal below must happen even if the booking fails: an entry left behind would make
    // IfHasFoodFlying answer true for the rest of the attempt.
    Guarded("serving a customer", [&] {
        LogServing("飞完飞完飞完", foodId, order);
        order.customer->ProvideFood(foodId, order.foodIndex);
    });
    servings.RemoveIf([food](const Serving& serving) { return serving.food == food; });
}

void DeskController::ThrowFood(Ref<Node> targetFood, int foodId, Function<void()> action, Ref<BaseComponent> from) {
    ++GameBIManager::Instance().LevelInfo.foodThrow;
    AudioLogicManager::Instance().PlaySound("sfx_trash");

    // Without a node to copy, the picture comes from the pool. The two kinds are shown alike but
    // end differently: a copy is destroyed, a pooled node only hidden.
    bool isPooled = !targetFood;
    Ref<Node> waste = isPooled ? FoodHelper::GenerateFlyFoodNodeFromPool(*collection, foodId, DustbinTS->Position())
                               : targetFood->CopyInto(DustbinTS);
    waste->SetLocalScale(collection->MapId == MapOfLargeFoods ? ThrownLargeFoodScale : ThrownScale);
    waste->SetActive(true);
    // The flight takes 0.2 seconds and the shrinking 0.4, both from now on, so the food goes on
    // shrinking in the bin for another 0.2. Without a source station it appears there at once.
    if (from)
        waste->GetOrAdd<FlyIn>()->From(from->node->Position(), ThrowFlightSeconds, [bin = DustbinTS] { Squash(bin); });
    // Owned by the desk, so that EndFlights can complete it early and the clean-up and `action`
    // still run.
    ScaleTo(waste, ThrownAwayScale, ThrowSeconds).OwnedBy(this).OnComplete(this, [waste, isPooled, action] {
        waste->SetActive(false);
        // Restores the scale for the next use of a pooled node.
        waste->SetLocalScale(1);
        if (!isPooled) waste->Destroy();
        if (action) action();
    });
}

// What is on its way to a customer never arrives; what is in the dustbin is gone at once.
void DeskController::EndFlights() {
    // The list is emptied before the loop, so nothing counts as flying while the flights are being
    // ended.
    for (const Serving& serving : std::exchange(servings, {})) {
        serving.flight.Kill();
        if (serving.food) serving.food->SetActive(false);
    }
    // Comes after the kills, so the flights to customers are already gone and are not completed
    // along with the throws.
    CompleteTweens(this);
}

}  // namespace cooking
