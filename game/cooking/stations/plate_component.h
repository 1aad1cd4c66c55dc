// A plate or tray on which a dish is put together. It holds one food at most: adding an ingredient replaces that by the
// first food of the table that contains both. A tap hands the dish on, a double tap throws it away.
#pragma once

#include "game/config/cooking/kitchen_rows.h"
#include "game/cooking/stations/base_component.h"
#include "game/cooking/stations/food_delivery.h"

namespace cooking {

class CookComponent;
class LevelCollection;

enum class PlateComponentTypeEnum {
    E_Normal_ToOrder = 1,
    E_ProcessByCook_ToOrder,      // machines deliver onto it
    E_CombinedRawFood_ToMachine,  // its dish goes into a machine, never to a customer
};

class PlateComponent : public BaseComponent {
    COMPONENT(PlateComponent)
public:
    const config::PlateRegionConfig* PlateRegionConfig = nullptr;
    PlateComponentTypeEnum PlateType{};
    int Level = -1;
    bool IsUnlock = false;
    int CurrentFoodId = 0;  // 0: empty
    Ref<Node> CurrentLevelObj;

    // --- rules (plate_component.cpp) ---

    void Init(const config::PlateRegionConfig& plateConfig, Ref<LevelCollection> collection);
    bool IsFlying() const { return delivery.IsFlying(); }
    bool IsSameArea(int areaId) const { return areaId == BaseAreaId; }
    // Whether machines may deliver that food here.
    bool IfCanProcessByCook(int foodId) const;
    // False when no dish comes of it. Onto an empty plate it is delivered, when both the machine and the plate have
    // anchors. In all other cases it is there at once, and only seen to come from the station `from`.
    bool AddChildFood(int childFoodId, bool onlyPrecheck, Ref<CookComponent> cookComponent = nullptr,
                      Ref<BaseComponent> from = nullptr);
    // For the boost that serves by itself.
    void TryAutoServe();

    void Reset() override;
    void RecoverDropFood(int foodId) override;
    Ref<Node> GetFlyTransform() override { return node; }
    Ref<Node> GetAnchorNode() override;
    bool OnBtnClick(bool doScale) override;
    bool Precheck_OnBtnClick() override;
    bool OnDoubleClick(bool doScale) override;
    bool Precheck_OnDoubleClick() override { return DishAtHand() != nullptr; }

    // --- picture (plate_display.cpp) ---

    // Shows the ingredients of what it holds.
    void RefreshPlateFood();
    // Its node "Ready", if it has one, is shown while a customer waits for just this dish.
    void RefreshReady();
    // Lets a node wobble.
    void DoElastic(Ref<Node> ts);

private:
    const FoodConfig* FoodOf(int foodId) const;
    const FoodConfig* DishAtHand() const;
    const FoodConfig* DishStartedBy(int childFoodId) const;
    const FoodConfig* DishGrownBy(int childFoodId) const;
    bool GoesToMachine() const { return PlateType == PlateComponentTypeEnum::E_CombinedRawFood_ToMachine; }
    void StartDish(const FoodConfig& child, Ref<CookComponent> cookComponent, Ref<BaseComponent> from);

    void ShowAdded(const FoodConfig& child, Ref<BaseComponent> from);
    void HidePointsCoveredBy(const FoodConfig& dish);
    void HidePointsCoveredByGroups();
    void RefreshDependOn();

    Ref<LevelCollection> collection;
    Ref<Node> scale, dependOnObj, ready;
    FoodDelivery delivery;
    std::optional<double> lastHaveFoodTime;
};

}  // namespace cooking
