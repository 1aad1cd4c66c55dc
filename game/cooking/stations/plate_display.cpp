// What a plate shows of its dish.
#include <algorithm>

#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/dish_picture.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/cooking/stations/plate_component.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"
#include "game/ui/scale_effect.h"

namespace cooking {
namespace {

// The multipliers apply to the resting scale. A node resting at 2 is set to 1.8 by 2.2 at once,
// and the tweens start from there.
constexpr Vec3 WobbleStart{0.9f, 1.1f, 1};
// The last step must stay at 1, since it is what brings the node back to its resting scale. Four
// steps of 0.11 s make a wobble of 0.44 s.
constexpr Vec3 WobbleSteps[] = {{1.1f, 0.9f, 1}, {0.95f, 1.05f, 1}, {1.05f, 0.95f, 1}, {1, 1, 1}};
constexpr float WobbleStepSeconds = 0.11f;

// A plate that gets two things at once throbs instead.
constexpr double AtOnceSeconds = 0.01;
constexpr float ThrobSteps[] = {1.1f, 0.9f, 1};
constexpr float ThrobStepSeconds = 0.13f;

Tween Wobble(Ref<Node> node, Vec3 resting) {
    Sequence wobble(node);
    for (Vec3 step : WobbleSteps) wobble.Append(ScaleTo(node, resting * step, WobbleStepSeconds));
    return wobble;
}

Tween Throb(Ref<Node> node, Vec3 resting) {
    Sequence throb(node);
    for (float step : ThrobSteps) throb.Append(ScaleTo(node, resting * step, ThrobStepSeconds).Ease(Ease::CubicInOut));
    return throb;
}

}  // namespace

// Expects CurrentFoodId to be the new dish already, because the refresh draws from it. The refresh
// runs first, so LandFrom meets points that are already set for that dish.
void PlateComponent::ShowAdded(const FoodConfig& child, Ref<BaseComponent> from) {
    RefreshPlateFood();
    DoElastic(scale);
    for (Ref<Node> point : HungPoints(scale, child.FoodHungPoint)) LandFrom(from, point);
}

void PlateComponent::DoElastic(Ref<Node> ts) {
    if (!ts) return;
    double now = Engine::Current().clock.unscaledTime;
    bool isAtOnce = lastHaveFoodTime && now - *lastHaveFoodTime < AtOnceSeconds;
    lastHaveFoodTime = now;

    DebugUtil::Log(isAtOnce ? "第一种Q弹" : "第二种Q弹");
    // Both effects begin at WobbleStart, as the scale is set before the choice between them is
    // made.
    CommonUtils::PlayScaleEffect(ts, [=](Vec3 resting) {
        ts->SetLocalScale(resting * WobbleStart);
        return isAtOnce ? Throb(ts, resting) : Wobble(ts, resting);
    });
}

void PlateComponent::RefreshPlateFood() {
    CurrentLevelObj->SetActive(true);
    scale->SetActive(true);
    HideDishParts(scale);
    for (Ref<Node> decorated : {CurrentLevelObj, scale})
        RefreshStaticSprites(*collection, decorated, PlateRegionConfig->StaticSpritesBindFood,
                             PlateRegionConfig->StaticSpritesBindArea);

    const FoodConfig* dish = FoodOf(CurrentFoodId);
    List<Ref<Node>> shown;
    if (dish) shown = ShowIngredients(*collection, *dish, scale, &FoodConfig::FoodHungPoint);
    for (Ref<Node> point : scale->Children()) {
        if (shown.Contains(point)) continue;
        StandIn standIn = StandInFor(*collection, point, &FoodConfig::FoodHungPoint);
        ShowAtLevel(standIn.node, standIn.level);
    }

    if (dish) HidePointsCoveredBy(*dish);
    HidePointsCoveredByGroups();
    RefreshDependOn();
}

void PlateComponent::RefreshReady() {
    if (!ready) return;
    Ref<CustomerManager> customers = collection->CustomerMgr;
    ready->SetActive(CurrentFoodId != 0 && !IsFlying() && customers && customers->GetMatchOrderByFoodId(CurrentFoodId));
}

// Only an ingredient that names several points to hide does so by itself.
void PlateComponent::HidePointsCoveredBy(const FoodConfig& dish) {
    // With "a,b" both points are hidden here; with "a" alone the loop passes on.
    for (int id : dish.Ingredients) {
        const FoodConfig* ingredient = FoodOf(id);
        if (!ingredient || !Contains(ingredient->HideHungPoint, ",")) continue;
        for (Ref<Node> point : HungPoints(scale, ingredient->HideHungPoint)) point->SetActive(false);
    }
}

// A food of several points hides one more while all of them show, and all of those of such foods before it in the
// table.
void PlateComponent::HidePointsCoveredByGroups() {
    auto isShown = [](Ref<Node> point) { return point->IsActive(); };
    for (const FoodConfig& food : collection->MapConfigSet->FoodConfigs()) {
        if (!Contains(food.FoodHungPoint, ",")) continue;
        // The first food that isn't wholly shown ends the pass, so the order of the table matters:
        // if the second of three such foods is incomplete, only the first can hide its point.
        if (!std::ranges::all_of(HungPoints(scale, food.FoodHungPoint), isShown)) return;
        if (!food.HideHungPoint.IsEmpty()) CommonUtils::SetVisible(scale->Find(food.HideHungPoint), false);
    }
}

void PlateComponent::RefreshDependOn() {
    if (!dependOnObj) return;
    const List<int>& needed = PlateRegionConfig->DependOnFoodList;
    const FoodConfig* dish = FoodOf(CurrentFoodId);
    // Reads dish without a check, so it may run only behind the test of dish in the condition
    // below, which stops at the first false part.
    auto isInDish = [dish](int id) { return dish->Ingredients.Contains(id); };
    dependOnObj->SetActive(dish && !needed.IsNone() && std::ranges::all_of(needed, isInDish));
}

}  // namespace cooking
