// How food gets into a cooking station and out of it: taps, double taps and what the desk offers.
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/stations/cook_component.h"
#include "game/cooking/stations/food_nodes.h"
#include "game/cooking/stations/mishaps.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/animation_utils.h"

namespace cooking {

// --- taps ------------------------------------------------------------------------------------------------------------

// A row names one station whose taps it gets, so a ring of stations can close only at the one where the tap began.
bool CookComponent::Tap(bool doScale, const CookComponent* origin) {
    if (!IsUnlock) return false;
    // Linked stations go first, each only if its own precheck passes, and their answers don't
    // count in this one's. The origin is handed down unchanged, which is what ends a ring.
    for (Ref<CookComponent> linked : TriggerCookComponents)
        if (linked.Get() != origin && linked->Precheck_OnBtnClick()) linked->Tap(false, origin);
    BaseComponent::OnBtnClick(doScale);
    if (doScale) SwellCompanions();

    if (!IsIdle()) {
        AudioLogicManager::Instance().PlaySound("sfx_tap_food");
        // Turning over is tried first, because food that waits for it has no product yet. While a
        // side cooks both fail, and the tap only makes its sound.
        return TryTurnOver() || (HasProduct() && HandOn());
    }
    if (!CanStartByTap()) return false;
    StartWork();
    return true;
}

// Asks the desk what HandOn would ask, without handing anything over. An idle station answers
// instead whether a tap would start it. Kinds that deliver by themselves fall through to false
// once they are busy.
bool CookComponent::Precheck_OnBtnClick() {
    if (!IsUnlock) return false;
    if (IsIdle()) return CanStartByTap();
    if (!HasProduct()) return false;
    switch (CookType) {
        case E_ProcessRawMachine_PlateArea:
            return Desk().Precheck_AddChildFoodToPlate(LastProduct());
        case E_ProcessRawMachine_SelfArea:
            return CookRegionConfig->IsDirectServeToCustomer &&
                   Desk().Precheck_ProvideFoodToCustomer(LastProduct(), this);
        case E_ProcessRawMachine_FoodArea:
            return Desk().IsLackLimitFood(ProductOf(0));
        case E_NoInputMachine_SelfArea:
            return Desk().Precheck_ProvideFoodToCustomer(CurrentFoodConfig->Id, this);
        default:
            return false;
    }
}

void CookComponent::SwellCompanions() const {
    if (bindScaleNode) CommonUtils::DoScale(bindScaleNode);
    if (display.TsStripMask) CommonUtils::DoScale(display.TsStripMask, true);
}

// One that starts by itself does so only while its product has somewhere to go.
bool CookComponent::CanStartByTap() const {
    // Raw-food and ordered-input stations don't start by a tap, since they need their food first.
    // A station that doesn't start by itself is not asked whether there is room.
    switch (CookType) {
        case E_NoInputMachine_FoodArea:
            return !isAutoStartMachine || Desk().IsLackLimitFood(ProductOf(0));
        case E_NoInputMachine_PlateArea:
            return !isAutoStartMachine || HasFreePlate();
        case E_NoInputMachine_SelfArea:
            return true;
        default:
            return false;
    }
}

bool CookComponent::HasFreePlate() const {
    // Above a count of 1 the desk is asked about the product; otherwise it is asked about the
    // row's output area.
    if (CookRegionConfig->AutoGatherCount > 1) return Desk().Precheck_AddChildFoodToPlate(ProductOf(0));
    return Desk().Precheck_AddChildFoodToPlateOneByOne(CookRegionConfig->OutputAreaId);
}

// Sets only the flag; the next tick sees it and begins phase 1 with the clock at 0. The caller
// must know that the station isn't idle, because an idle one would pass these tests.
bool CookComponent::TryTurnOver() {
    if (CookType != E_ProcessRawMachine_PlateArea || !NeedTurnOver()) return false;
    if (phases.IsHasTurnOvered || phases.IsOverCooked || IsWork()) return false;
    phases.IsHasTurnOvered = true;
    return true;
}

bool CookComponent::HasProduct() const {
    if (phases.IsIdle() || phases.IsWork() || phases.IsOverCooked) return false;
    // These two kinds count as having a product even in phase 0, once its time is up. That is why
    // their cases use ProductOf(0) or the supply food: LastProduct would then look up phase -1.
    return phases.PhaseIndex >= 1 || CookType == E_ProcessRawMachine_FoodArea || CookType == E_NoInputMachine_SelfArea;
}

bool CookComponent::HandOn() {
    switch (CookType) {
        case E_ProcessRawMachine_PlateArea:
            // The reset goes along as a callback, so it is left to the desk when the station is
            // emptied.
            return Desk().AddChildFoodToPlate(LastProduct(), [this] { Reset(); }, this);
        case E_ProcessRawMachine_SelfArea:
            return CookRegionConfig->IsDirectServeToCustomer && Desk().ProvideFoodToCustomer(LastProduct(), this);
        case E_ProcessRawMachine_FoodArea:
            if (Desk().AddAndShowLimitFood(this, ProductOf(0), CookRegionConfig->AutoGatherCount)) Reset();
            return false;
        case E_NoInputMachine_SelfArea:
            return Desk().ProvideFoodToCustomer(CurrentFoodConfig->Id, this);
        default:
            return false;
    }
}

void CookComponent::TryAutoServe() {
    bool servesCustomers = CookType == E_ProcessRawMachine_SelfArea || CookType == E_NoInputMachine_SelfArea;
    // HasProduct must be tested too: for an idle station that needs no input the precheck is also
    // true, and the tap would start new work instead of serving.
    if (servesCustomers && HasProduct() && Precheck_OnBtnClick()) OnBtnClick(false);
}

// --- throwing away ---------------------------------------------------------------------------------------------------

bool CookComponent::DoubleTap(bool doScale, const CookComponent* origin) {
    if (!IsUnlock) return false;
    // As with a single tap, linked stations go first, and may throw their food away even when this
    // one has nothing to throw.
    for (Ref<CookComponent> linked : TriggerCookComponents)
        if (linked.Get() != origin && linked->Precheck_OnDoubleClick()) linked->DoubleTap(false, origin);
    BaseComponent::OnDoubleClick(doScale);
    if (doScale) SwellCompanions();
    if (!Precheck_OnDoubleClick()) return false;
    DropCookedFood();
    // The drop has already reset the station, so the report relies on Reset leaving
    // CurrentFoodConfig set.
    ReportDrop(*collection, CurrentFoodConfig->Id, BaseAreaId);
    return true;
}

bool CookComponent::Precheck_OnDoubleClick() {
    if (IsIdle() || IsWork()) return false;
    // Burnt food can go from any kind of station. Food that is done but not burnt can go only from
    // this one kind.
    return phases.IsOverCooked || CookType == E_ProcessRawMachine_SelfArea;
}

void CookComponent::DropCookedFood() {
    // The node under Overcooked is what flies away, even when the food is not burnt. Without that
    // node nothing is thrown and the station isn't reset.
    Ref<Node> food = display.BurntFood();
    if (!food) return;
    Desk().ThrowFood(food, 0, {}, this);
    Reset();
}

void CookComponent::DropOverCookedFood() {
    if (phases.IsOverCooked) DropCookedFood();
}

// --- what the desk offers --------------------------------------------------------------------------------------------

bool CookComponent::StartProcessRawFoodWork(int foodId, bool onlyPrecheck, Ref<BaseComponent> from) {
    // A refusal comes before anything is changed, so a station that is busy or doesn't know the
    // food keeps its supply material.
    if (!IsProcessRawMachine() || !IsIdle() || !CookRegionConfig->SupplyMaterialList.Contains(foodId)) return false;
    if (foodId != CurrentFoodConfig->Id) SwitchSupplyMaterial(foodId);
    if (onlyPrecheck) return true;
    isProcessRawFoodReadyWork = isAutoStartMachine;
    StartWork();
    LandFrom(from, display.RawFood());
    return true;
}

bool CookComponent::AddKeepInputOrderFood(int foodId, bool onlyPrecheck, Ref<BaseComponent> from) {
    if (!IsIdle()) return false;
    // Finds the slot by the food's place in the recipe. A station without slots begins at -1 and
    // refuses everything before formulas[0] is read; any other needs a formula with an ingredient
    // for each slot.
    int slot = InputOrderList.size() - 1;
    while (slot >= 0 && formulas[0]->Ingredients[slot] != foodId) --slot;
    // The slot must be free and the one before it filled. For a recipe of 11, 12, 13 with only 11
    // inside, 12 fits slot 1, while 13 is refused because slot 1 is still empty.
    if (slot < 0 || InputOrderList[slot] != 0 || (slot > 0 && InputOrderList[slot - 1] == 0)) return false;
    if (onlyPrecheck) return true;

    InputOrderList[slot] = foodId;
    display.UpdateKeepInputOrderState(InputOrderList);
    LandFrom(from, display.InputSlot(slot));
    // Checked after the food is stored, so that the last one counts and starts the work itself.
    if (IsKeepInputOrderListReady()) StartWork();
    return true;
}

}  // namespace cooking
