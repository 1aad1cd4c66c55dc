/*
 * Holds the rules of a plate: how a dish starts, grows, flies in, is handed on and is thrown away.
 * CurrentFoodId is the whole state of the dish, and the pictures are redrawn from it, so it has to
 * be set before they are refreshed. AddChildFood looks up the resulting dish in the food table and
 * changes nothing if there is none. During a flight the id is already that of the new dish, but
 * DishAtHand answers null, which keeps taps away from it until it lands.
 */
#include "game/cooking/stations/plate_component.h"

#include <algorithm>

#include "engine/base/error.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/cooking/stations/mishaps.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"

namespace cooking {
namespace {

// If both flags are set, the one for dishes from a cooker wins.
PlateComponentTypeEnum KindOfPlate(const PlateRegionConfig& row) {
    if (row.IsTrayDishFromCooker) return PlateComponentTypeEnum::E_ProcessByCook_ToOrder;
    if (row.IsCombinedRawFood) return PlateComponentTypeEnum::E_CombinedRawFood_ToMachine;
    return PlateComponentTypeEnum::E_Normal_ToOrder;
}

// Order and extra ingredients do not matter: a dish of 1, 2 and 3 has all of a smaller one of 3
// and 1.
bool HasAllIngredientsOf(const FoodConfig& dish, const FoodConfig& smaller) {
    return std::ranges::all_of(smaller.Ingredients, [&](int id) { return dish.Ingredients.Contains(id); });
}

}  // namespace

void PlateComponent::Init(const config::PlateRegionConfig& plateConfig, Ref<LevelCollection> levelCollection) {
    collection = levelCollection;
    PlateRegionConfig = &plateConfig;
    BaseAreaId = plateConfig.AreaId;
    PlateType = KindOfPlate(plateConfig);

    Level = GameHelper::GetAreaLevel(*collection, BaseAreaId);
    IsUnlock = Level >= 0;
    node->SetActive(IsUnlock);
    if (!IsUnlock) return;

    CurrentLevelObj = ChooseLevelVariant(node, Level);
    scale = CurrentLevelObj ? CurrentLevelObj->Find("Scale") : nullptr;
    if (!scale) throw Error(Format("The plate {0} has no level node with a child Scale", node->Path()));
    ready = CurrentLevelObj->Find("Ready");
    if (!plateConfig.DependOnFoodNode.IsEmpty()) dependOnObj = node->Find("Scale/" + plateConfig.DependOnFoodNode);
    // Comes after IsUnlock and the nodes are set, as RecoverDropFood does nothing on a locked
    // plate.
    Reset();
    collection->DeskCtr->BindResponseArea(node->Name(), this, Level);
}

void PlateComponent::Reset() { RecoverDropFood(0); }

void PlateComponent::RecoverDropFood(int foodId) {
    if (!IsUnlock) return;
    // A delivery under way must not land on top of the food that is set here. With 0 the plate
    // ends up empty.
    delivery.Cancel();
    CurrentFoodId = foodId;
    RefreshPlateFood();
    RefreshReady();
}

Ref<Node> PlateComponent::GetAnchorNode() { return CurrentLevelObj ? CurrentLevelObj->Find("AnchorNode") : nullptr; }

const FoodConfig* PlateComponent::FoodOf(int foodId) const {
    // Id 0 gives null without a lookup, so callers can treat an empty plate like an id that has no
    // row.
    return foodId == 0 ? nullptr : collection->MapConfigSet->GetFoodConfigByFoodId(foodId);
}

// --- building a dish -------------------------------------------------------------------------------------------------

bool PlateComponent::IfCanProcessByCook(int foodId) const {
    return IsUnlock && PlateType != PlateComponentTypeEnum::E_Normal_ToOrder &&
           PlateRegionConfig->SupplyMaterials.Contains(foodId);
}

bool PlateComponent::AddChildFood(int childFoodId, bool onlyPrecheck, Ref<CookComponent> cookComponent,
                                  Ref<BaseComponent> from) {
    if (!IsUnlock || IsFlying()) return false;
    const FoodConfig* child = FoodOf(childFoodId);
    if (!child || child->FoodHungPoint.IsEmpty()) return false;

    bool wasEmpty = CurrentFoodId == 0;
    const FoodConfig* dish = wasEmpty ? DishStartedBy(childFoodId) : DishGrownBy(childFoodId);
    // A precheck ends here, before anything on the plate has changed.
    if (!dish || onlyPrecheck) return dish != nullptr;

    // Set before the flight and not at its end, since the landing step and the refresh of the
    // picture both read it.
    CurrentFoodId = dish->Id;
    if (wasEmpty)
        StartDish(*child, cookComponent, from);
    else
        ShowAdded(*child, from);
    return true;
}

const FoodConfig* PlateComponent::DishStartedBy(int childFoodId) const {
    for (const FoodConfig& dish : collection->MapConfigSet->FoodConfigs())
        if (dish.Ingredients.size() == 1 && dish.Ingredients[0] == childFoodId)
            return PlateRegionConfig->SupplyMaterials.Contains(dish.Id) ? &dish : nullptr;
    return nullptr;
}

const FoodConfig* PlateComponent::DishGrownBy(int childFoodId) const {
    const FoodConfig* current = FoodOf(CurrentFoodId);
    // An ingredient that is in the dish already is refused, so no dish gets the same one twice.
    if (!FoodHelper::CheckIfCanMerge(current) || current->Ingredients.Contains(childFoodId)) return nullptr;
    if (FoodHelper::CheckIsMutexFood(*collection, CurrentFoodId, childFoodId)) return nullptr;
    if (!MyMain::myGame().GameGuideMgr->CheckIfCanAddChildFood(BaseAreaId, childFoodId)) return nullptr;

    const MapConfigSet& tables = *collection->MapConfigSet;
    // Takes the first dish that keeps all that lies on the plate and whose formula accepts the new
    // ingredient now. With 1 and 2 on the plate and 3 added, a dish of 1 and 3 is passed over, and
    // one of 1, 2 and 3 can be chosen.
    for (const FoodConfig* dish : tables.GetParentFoodConfigsByChildId(childFoodId)) {
        if (!HasAllIngredientsOf(*dish, *current)) continue;
        const FormulaConfig* formula = tables.GetFormulaConfigById(dish->FormulaId);
        if (formula && FoodHelper::CheckIfCanInsertChildFood(*formula, current->Ingredients, childFoodId)) return dish;
    }
    return nullptr;
}

void PlateComponent::StartDish(const FoodConfig& child, Ref<CookComponent> cookComponent, Ref<BaseComponent> from) {
    // The child is captured as a pointer to its table row, because this may run after the method
    // has returned; the row must outlive the flight.
    auto putDown = [this, child = &child, from] {
        FoodHelper::PlayFoodSound(*collection, CurrentFoodId);
        ShowAdded(*child, from);
    };
    Ref<Node> machineAnchor = cookComponent ? cookComponent->GetAnchorNode() : nullptr;
    if (!machineAnchor || !GetAnchorNode()) return putDown();

    // With nothing on the machine's anchor, the delivery copies the plate's own level node. That
    // is why the picture is refreshed first, so the copy shows the new dish, and hidden after, so
    // the dish is not seen in two places.
    bool plateItselfFlies = machineAnchor->ChildCount() == 0;
    if (plateItselfFlies) {
        RefreshPlateFood();
        CurrentLevelObj->SetActive(false);
    }
    delivery.Start(machineAnchor, *this, Level, CurrentLevelObj, putDown);
}

// --- taps ------------------------------------------------------------------------------------------------------------

const FoodConfig* PlateComponent::DishAtHand() const {
    // Null covers three cases at once: a locked plate, a dish still in flight and an empty plate.
    return IsUnlock && !IsFlying() ? FoodOf(CurrentFoodId) : nullptr;
}

bool PlateComponent::OnBtnClick(bool doScale) {
    BaseComponent::OnBtnClick(doScale);
    AudioLogicManager::Instance().PlaySound("sfx_tap_food");

    const FoodConfig* dish = DishAtHand();
    DeskController& desk = *collection->DeskCtr;
    if (!GoesToMachine()) return FoodHelper::CheckIfCanProvide(dish) && desk.ProvideFoodToCustomer(dish->Id, this);
    // The plate is emptied only after a machine has taken the dish; if none does, the dish stays.
    if (!FoodHelper::CheckIfCanProcess(dish) || !desk.AddAndShowRawFood(dish->Id, this)) return false;
    Reset();
    return true;
}

bool PlateComponent::Precheck_OnBtnClick() {
    const FoodConfig* dish = DishAtHand();
    DeskController& desk = *collection->DeskCtr;
    if (GoesToMachine()) return FoodHelper::CheckIfCanProcess(dish) && desk.Precheck_AddAndShowRawFood(dish->Id);
    return FoodHelper::CheckIfCanProvide(dish) && desk.Precheck_ProvideFoodToCustomer(dish->Id, this);
}

bool PlateComponent::OnDoubleClick(bool doScale) {
    BaseComponent::OnDoubleClick(doScale);
    if (!DishAtHand()) return false;

    // Kept aside because Reset sets CurrentFoodId to 0. The report comes last, so whoever handles
    // the drop finds the plate already empty.
    int thrownId = CurrentFoodId;
    collection->DeskCtr->ThrowFood(nullptr, thrownId, {}, this);
    Reset();
    ReportDrop(*collection, thrownId, BaseAreaId);
    return true;
}

void PlateComponent::TryAutoServe() {
    // Plates that feed a machine are left out, as their dish does not go to a customer.
    if (!collection->LevelResult.UseAutoServeBoost() || GoesToMachine()) return;
    if (Precheck_OnBtnClick()) OnBtnClick(false);
}

}  // namespace cooking
