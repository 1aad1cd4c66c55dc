/*
 * Runs one food area of the desk, from its table row to the taps on it. Init derives the kind of
 * food, and that kind decides whose level counts, whether the area starts out empty and which desk
 * call a tap leads to. A spot is full exactly while its level node is active, so visibility is
 * game state here and not just looks. Filling goes through ShowLimitFood, with or without a
 * flight, and ends in PutDown; Reset empties the spot again.
 */
#include "game/cooking/stations/food_component.h"

#include <algorithm>

#include "engine/base/error.h"
#include "engine/base/strings.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/dish_picture.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/framework/audio_logic_manager.h"

namespace cooking {

void FoodComponent::Init(const config::FoodRegionConfig& foodConfig, Ref<LevelCollection> levelCollection) {
    collection = levelCollection;
    FoodRegionConfig = &foodConfig;
    BaseAreaId = foodConfig.AreaId;
    FoodConfig = collection->MapConfigSet->GetFoodConfigByFoodId(FoodId());
    // The order matters: KindOfFood reads FoodConfig, and IsLimited below reads FoodType.
    FoodType = KindOfFood();
    restingPlace = node->AnchoredPosition();

    Level = IsLimited() ? GameHelper::GetAreaLevel(*collection, BaseAreaId)
                        : FoodHelper::GetFoodLevel(*collection, FoodId());
    // A locked area has level -1. It returns before Dress, so CurrentLevelObj stays null and the
    // desk gets no binding; methods that touch the node test IsUnlock first.
    IsUnlock = Level >= 0;
    node->SetActive(IsUnlock);
    if (!IsUnlock) return;

    Dress();
    Reset();
    collection->DeskCtr->BindResponseArea(node->Name(), this, Level);
}

// The tests run in order, so an order food that could also be processed counts as order food.
// Processable food is a product if some formula puts it out, and raw otherwise. Mergeable food
// needs a Limit of -1 to be a tub; with another Limit the kind is None, and taps on it return
// false.
FoodComponentTypeEnum FoodComponent::KindOfFood() const {
    using enum FoodComponentTypeEnum;
    if (FoodHelper::CheckIsOrderFood(FoodConfig)) return E_OrderFood;
    if (FoodHelper::CheckIfCanProcess(FoodConfig)) {
        auto makesIt = [this](const FormulaConfig& formula) { return formula.OutPut == FoodId(); };
        return std::ranges::any_of(collection->MapConfigSet->FormulaConfigs(), makesIt) ? E_ProductionFood : E_RawFood;
    }
    return FoodHelper::CheckIfCanMerge(FoodConfig) && FoodRegionConfig->Limit == -1 ? E_ChildFood : None;
}

bool FoodComponent::IsLimited() const {
    return FoodType == FoodComponentTypeEnum::E_OrderFood || FoodType == FoodComponentTypeEnum::E_ProductionFood;
}

void FoodComponent::Dress() {
    CurrentLevelObj = ChooseLevelVariant(node, Level);
    if (!CurrentLevelObj) throw Error(Format("The food area {0} has no level node", node->Path()));
    if (Ref<Node> food = CurrentLevelObj->Find("food")) {
        food->SetActive(true);
        // Two levels meet in a spot: with the area at level 1 and the food at level 2, "Level2" is
        // shown inside the "food" node of "Level1". A tub has the food's level already.
        if (IsLimited()) ShowLevelVariant(food, FoodHelper::GetFoodLevel(*collection, FoodId()));
    }
    RefreshStaticSprites(*collection, CurrentLevelObj, FoodRegionConfig->StaticSpritesBindFood,
                         FoodRegionConfig->StaticSpritesBindArea);
}

void FoodComponent::Reset() {
    if (!IsUnlock) return;
    // The flight is cancelled first, or its landing would fill the spot again after it was
    // emptied.
    delivery.Cancel();
    SetCurrentLevelObjVisible(!IsLimited());
}

void FoodComponent::SetCurrentLevelObjVisible(bool visible) {
    node->SetAnchoredPosition(restingPlace);
    CurrentLevelObj->SetActive(visible);
    // An area whose HungNode is a path, such as "a/b", is switched as a whole and not just its
    // level node.
    bool isNested = Contains(FoodRegionConfig->HungNode, "/");
    if (isNested) node->SetActive(visible);
}

Ref<Node> FoodComponent::GetAnchorNode() {
    return IsLimited() && CurrentLevelObj ? CurrentLevelObj->Find("AnchorNode") : nullptr;
}

// --- filling a spot --------------------------------------------------------------------------------------------------

bool FoodComponent::CheckIsLimitFood(int foodId) const { return IsLimited() && IsUnlock && foodId == FoodId(); }

bool FoodComponent::IsLackLimitFood(int foodId) const {
    // The level node is still hidden during a flight, so without the test for one a second product
    // would be accepted for the same spot.
    return CheckIsLimitFood(foodId) && !CurrentLevelObj->IsActive() && !IsFlying();
}

bool FoodComponent::ShowLimitFood(int foodId, Ref<CookComponent> cookComponent) {
    if (!IsLackLimitFood(foodId)) return false;
    Ref<Node> machineAnchor = cookComponent ? cookComponent->GetAnchorNode() : nullptr;
    // The spot stays hidden until the copy lands. PutDown then gets no station, so that the food
    // does not fly in a second time; without a flight it gets the machine to come from.
    if (machineAnchor && GetAnchorNode())
        delivery.Start(machineAnchor, *this, Level, CurrentLevelObj, [this] { PutDown(nullptr); });
    else
        PutDown(cookComponent);
    return true;
}

void FoodComponent::PutDown(Ref<BaseComponent> from) {
    FoodHelper::PlayFoodSound(*collection, FoodId());
    SetCurrentLevelObjVisible(true);
    LandFrom(from, CurrentLevelObj);
}

// --- taps ------------------------------------------------------------------------------------------------------------

bool FoodComponent::HasFoodToGive() const { return IsUnlock && !IsFlying() && CurrentLevelObj->IsActive(); }

bool FoodComponent::OnBtnClick(bool doScale) {
    BaseComponent::OnBtnClick(doScale);
    // The sound comes before the test, so a tap on an empty spot is heard too.
    AudioLogicManager::Instance().PlaySound("sfx_tap_food");
    if (!HasFoodToGive()) return false;

    DeskController& desk = *collection->DeskCtr;
    switch (FoodType) {
        case FoodComponentTypeEnum::E_OrderFood:
            return desk.ProvideFoodToCustomer(FoodId(), this);
        case FoodComponentTypeEnum::E_ChildFood:
            return desk.AddChildFoodToPlate(FoodId(), {}, this);
        case FoodComponentTypeEnum::E_RawFood:
            // The second call is made only if the first one refuses the food.
            return desk.AddAndShowRawFood(FoodId(), this) || desk.AddKeepInputOrderFood(FoodId(), this);
        case FoodComponentTypeEnum::E_ProductionFood:
            return desk.AddChildFoodToPlate(FoodId(), [this] { Reset(); }, this);
        default:
            return false;
    }
}

// Asks the desk the same questions as OnBtnClick, through its Precheck methods and without the tap
// sound.
bool FoodComponent::Precheck_OnBtnClick() {
    if (!HasFoodToGive()) return false;

    DeskController& desk = *collection->DeskCtr;
    switch (FoodType) {
        case FoodComponentTypeEnum::E_OrderFood:
            return desk.Precheck_ProvideFoodToCustomer(FoodId(), this);
        case FoodComponentTypeEnum::E_RawFood:
            return desk.Precheck_AddAndShowRawFood(FoodId()) || desk.Precheck_AddKeepInputOrderFood(FoodId());
        case FoodComponentTypeEnum::E_ChildFood:
        case FoodComponentTypeEnum::E_ProductionFood:
            return desk.Precheck_AddChildFoodToPlate(FoodId());
        default:
            return false;
    }
}

void FoodComponent::TryAutoServe() {
    if (!collection->LevelResult.UseAutoServeBoost() || FoodType != FoodComponentTypeEnum::E_OrderFood) return;
    // Asking first keeps the tap sound from playing when nothing can be served.
    if (Precheck_OnBtnClick()) OnBtnClick(false);
}

}  // namespace cooking
