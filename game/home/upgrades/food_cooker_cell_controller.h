// One dish or cooker on its shelf, with a star for each of its levels. It is wrapped until its level is passed, and
// unpacks itself when it is first seen after that. Its siblings are the other cells of its tab.
#pragma once

#include "engine/motion/animator.h"
#include "game/core/events/progress_events.h"
#include "game/home/upgrades/food_cooker_state_views.h"

namespace home {

struct FoodCookerCellView : View {
    VIEW(FoodCookerCellView, "Prefabs/UI/Cooking/LevelProperty/FoodCookerCell")
    Bound<Button, Animator> cell{this, "Cell"};
    Bound<Node> selectedState{cell, "SelectedState"};
    Bound<Node> plate{cell, "Plate"};
    Bound<Image> picture{cell, "CookerImage"};
    Bound<Node> box{cell, "Cookerbox"};
    Bound<Node> lid{cell, "CookerLid"};
    Bound<Node> recommend{cell, "Recommend"};
    Bound<Node> upgrading{cell, "Upgrading"};
    Bound<Node> upgradeNotice{cell, "UpgradeNotice"};
    Bound<Node> lock{cell, "LevelGroup/Lock"};
    Bound<Node> enabledState{cell, "LevelGroup/EnabledState"};
    Bound<Node> levels[3] = {{enabledState, "GradeEnabledGroup/Image"},
                             {enabledState, "GradeEnabledGroup/Image (1)"},
                             {enabledState, "GradeEnabledGroup/Image (2)"}};
    Bound<Node> firework{cell, "FX_Firwork_Yellow"};
};

struct UpgradePanels {
    Ref<FoodCookerUpgradeStateView> upgrade;
    Ref<FoodCookerLockedStateView> locked;
};

class FoodCookerCellController : public GuidedUpgradeCell {
    COMPONENT(FoodCookerCellController)
public:
    static constexpr float UnlockedTime = 1;  // seconds that the unpacking takes

    void Init(std::shared_ptr<UpgradeShopItemModel> item, UpgradePanels sharedPanels);
    void RefreshRecommendAndUpgrading();
    bool IsSelected() const { return view.selectedState->IsActive(); }
    bool IsUnpacking() const { return unpacking.IsRunning(); }

    UpgradeShopItemModel& Item() const override { return *detailModel->TheItemModel; }
    Ref<GuidedUpgradePanel> Panel() const override { return panels.upgrade; }
    // Chooses it, and shows it in the panel.
    void OnTouch(bool forceUpdate) override;

    void Enabled() override;
    void Disabled() override { view.firework->SetActive(false); }
    void Created() override;

private:
    void Refresh();
    void RefreshStates();
    Routine PlayWillUnlockAnim();
    void OnCellClicked();
    void OnRefreshUpgradeShop(const RefreshUpgradeShopEvent& change);
    void OnFCUpgradeEvent(const FCUpgradeEvent& change);
    void ShowChange();

    FoodCookerCellView view;
    std::shared_ptr<UpgradeDetailModel> detailModel;
    UpgradePanels panels;
    RunningRoutine unpacking;
};

}  // namespace home
