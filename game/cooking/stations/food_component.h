// A place on the desk that offers one food: a tub that never runs out, or a spot that holds one product of a machine.
#pragma once

#include "game/config/cooking/kitchen_rows.h"
#include "game/cooking/stations/base_component.h"
#include "game/cooking/stations/food_delivery.h"

namespace cooking {

class CookComponent;
class LevelCollection;

enum class FoodComponentTypeEnum {
    None,
    E_OrderFood,       // a spot; a tap serves what it holds
    E_ChildFood,       // a tub; a tap adds to a plate
    E_RawFood,         // a tub; a tap fills a machine
    E_ProductionFood,  // a spot; a tap moves what it holds to a plate
    E_SaladChild,      // given to no area
};

class FoodComponent : public BaseComponent {
    COMPONENT(FoodComponent)
public:
    const config::FoodRegionConfig* FoodRegionConfig = nullptr;
    const config::FoodConfig* FoodConfig = nullptr;
    FoodComponentTypeEnum FoodType{};
    int Level = -1;  // of the area for a spot, of the food for a tub
    bool IsUnlock = false;
    Ref<Node> CurrentLevelObj;  // hidden while a spot is empty

    void Init(const config::FoodRegionConfig& foodConfig, Ref<LevelCollection> collection);
    bool IsFlying() const { return delivery.IsFlying(); }

    // Whether this is an unlocked spot for that food; and also empty, with nothing on its way to it.
    bool CheckIsLimitFood(int foodId) const;
    bool IsLackLimitFood(int foodId) const;
    // Fills a spot that lacks the food. It flies in when both the machine, which may be none, and the spot have
    // anchors.
    bool ShowLimitFood(int foodId, Ref<CookComponent> cookComponent);
    void SetCurrentLevelObjVisible(bool visible);
    // For the boost that serves by itself.
    void TryAutoServe();

    void Reset() override;
    void Tick(float) override {}
    Ref<Node> GetFlyTransform() override { return node; }
    Ref<Node> GetAnchorNode() override;
    bool OnBtnClick(bool doScale) override;
    bool Precheck_OnBtnClick() override;

private:
    int FoodId() const { return FoodRegionConfig->SupplyMaterial; }
    FoodComponentTypeEnum KindOfFood() const;
    bool IsLimited() const;
    bool HasFoodToGive() const;
    void Dress();
    void PutDown(Ref<BaseComponent> from);

    Ref<LevelCollection> collection;
    Vec2 restingPlace;
    FoodDelivery delivery;
};

}  // namespace cooking
