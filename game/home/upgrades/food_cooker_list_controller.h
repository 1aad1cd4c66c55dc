// The level window's tab of dishes, or that of cookers: shelves with a cell for each. It is filled when it is first
// opened, from the upgrade shop that was entered last. Both tabs share the panels beside them.
#pragma once

#include "engine/ui/toggle.h"
#include "game/home/upgrades/food_cooker_cell_controller.h"

namespace progress {
class UpgradeShopModel;
}

namespace home {

class FoodCookerListController : public Component {
    COMPONENT(FoodCookerListController)
public:
    void Init(Ref<Toggle> toggle, UpgradeConfigType type, Ref<FoodCookerUpgradeStateView> upgradeView,
              Ref<FoodCookerLockedStateView> lockedView);
    // Chooses that item's cell; without one, the first.
    void Focus(const UpgradeShopItemModel* item);

private:
    struct ShelvesView : View {
        VIEW(ShelvesView, "upgrades/shelves")
        Bound<Node> content{this, "SelectGroup/ScrollView/Viewport/ContentGroup"};
    };

    void ToggleValueChanged(bool isOn);
    void BuildCells();
    void StartGuides(float unpackingSeconds);
    void RefreshBadges();

    ShelvesView view;
    UpgradeConfigType upgradeConfigType{};
    std::shared_ptr<UpgradeShopModel> model;
    List<Ref<FoodCookerCellController>> cells;
    UpgradePanels panels;
};

}  // namespace home
