// Three small windows about one dish or cooker. The level window's tabs use none of them.
#pragma once

#include "engine/ui/image.h"
#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/progress/upgrades/upgrade_detail_model.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// Shared base of the three windows. It takes the model out of the window data and leaves the
// display to ShowItem, so a subclass needs no opening code of its own.
class UpgradeDialog : public UIWindowController {
public:
    // Whoever opens one of these windows passes this. The model must not be null, since it is used
    // without a check.
    struct Data {
        std::shared_ptr<UpgradeDetailModel> model;
    };

protected:
    // Called on every opening, after detailModel has been set, so it must overwrite whatever an
    // earlier item left in the view.
    virtual void ShowItem() = 0;
    // Usable only after the window has been opened with a model; before that there is nothing to
    // dereference.
    UpgradeShopItemModel& Item() const { return *detailModel->TheItemModel; }

    // Shared ownership keeps the model alive for button handlers that still read it after calling
    // Disappear.
    std::shared_ptr<UpgradeDetailModel> detailModel;

private:
    // Final, so that no subclass can replace it and skip storing the model before ShowItem.
    void OnOpenWindow(const UIWindowData& data) final;
};

// What an item at its top level does.
class UpgradeUI3Controller : public UpgradeDialog {
    COMPONENT(UpgradeUI3Controller)
public:
    static constexpr const char* Path = "Common/UpgradeUI3";

private:
    struct DetailsView : View {
        VIEW(DetailsView, "Prefabs/UI/Common/UpgradeUI3")
        Bound<LocalizeTextMeshUi> title{this, "Upgrade3/Title/Title_text"};
        Bound<Button> close{this, "Upgrade3/Title/close"};
        Bound<Image> picture{this, "Upgrade3/Showcase/Picture"};
        // Must stay declared above the four bindings that take it as their parent, since C++
        // initialises members in the order of declaration.
        Bound<Node> rows{this, "Upgrade3/MidImage2/UI"};
        Bound<Image> coinImage{rows, "Coin/Image"};
        Bound<LocalizeTextMeshUi> coin{rows, "Coin/Text"};
        Bound<LocalizeTextMeshUi> time{rows, "Time/Text"};
        Bound<LocalizeTextMeshUi> trench{rows, "Trench/Text"};
    };

    void PrivateAwake() override;
    void ShowItem() override;

    DetailsView view;
};

// The coins and gems of a plain upgrade. Its button for paying them is hidden.
class UpgradeUI2Controller : public UpgradeDialog {
    COMPONENT(UpgradeUI2Controller)
public:
    static constexpr const char* Path = "Common/UpgradeUI2";
    // Closes the window before it passes the displayed coins and gems to the item's Upgrade.
    void OnBtnUpgrade();

private:
    struct PriceView : View {
        VIEW(PriceView, "Prefabs/UI/Common/UpgradeUI2")
        Bound<Button> close{this, "Upgrade2/Title/close"};
        // Parent of the next three bindings, whose paths are relative to it.
        Bound<Node> price{this, "Upgrade2/MidImage2/NeedMoreCoins"};
        Bound<LocalizeTextMeshUi> coins{price, "CoinText"};
        Bound<Image> coinImage{price, "coin/Image"};
        Bound<LocalizeTextMeshUi> gems{price, "DiamondText"};
        Bound<Button> upgrade{this, "Upgrade2/Button/UpgradeButton"};
    };

    void PrivateAwake() override;
    void ShowItem() override;

    PriceView view;
};

// Offers a cooker's next level for gems, or a level in which to earn the experience for it.
class CookerLevelUpAtRestaurantUIController : public UpgradeDialog {
    COMPONENT(CookerLevelUpAtRestaurantUIController)
public:
    static constexpr const char* Path = "Common/CookerLevelUpAtRestaurantUI";

private:
    struct ChoiceView : View {
        VIEW(ChoiceView, "Prefabs/UI/Common/CookerLevelUpAtRestaurantUI")
        Bound<Node> panel{this, "CookerLevelUpAtRestaurantUI"};
        Bound<Button> close{panel, "Title/close"};
        Bound<Button> instantly{panel, "UpgradeUILayout/InstantlyUpgradeItem/UpgradeButton"};
        Bound<LocalizeTextMeshUi> price{instantly, "UpgrateText"};
        Bound<Button> findLevel{panel, "UpgradeUILayout/ExpUpgradeItem/UpgradeButton"};
    };

    void PrivateAwake() override;
    // The price is asked of the item itself, not taken from the detail model's UseDiamond as in
    // the plain price window.
    void ShowItem() override { view.price->SetText(ToText(Item().GetUpgradeDiamondCount())); }
    // Tries to pay with gems and turns to the store when that fails.
    void OnLevelUp();
    void OnFindLevel();

    ChoiceView view;
};

}  // namespace home
