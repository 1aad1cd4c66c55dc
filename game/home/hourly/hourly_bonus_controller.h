// The candy jar's window: the wait, the candy at once for gems, and the jar's next level.
#pragma once

#include "game/config/texts/localize_text_mesh_ui.h"
#include "game/ui/ui_window_controller.h"

namespace home {

// "1/3"
Text CandyStockText();
// "03:59:20", or that it is due, or that the jar is full.
Text CandyWaitText();

// Binds the window's nodes by path, so a node renamed in the prefab has to be renamed here too.
// Members are built in the order they are declared: root and each button must stay above the
// members that name them as parent.
struct HourlyBonusView : View {
    VIEW(HourlyBonusView, "Prefabs/UI/Cooking/Common/HourlyBonus")
    struct Values : View {
        Bound<LocalizeTextMeshUi> current{this, "CurrentGroup/__CurrcentLevelAttributeText"};
        Bound<Node> toImage{this, "__ToImage"};
        // Holds the next value's label, so hiding this node hides the number as well.
        Bound<Node> nextGroup{this, "__NextGroup"};
        Bound<LocalizeTextMeshUi> next{nextGroup, "__NextLevelAttributeText"};
    };

    Bound<Node> root{this, "HourlyBonus"};
    Bound<Node> startFly{root, "__StartFly"};
    Bound<Node> endFly{root, "__EndFly"};
    Bound<Button> closeButton{root, "__CloseButton"};
    Bound<LocalizeTextMeshUi> candyNumberText{root, "CandyNumberGroup/__CandyNumberText"};
    Bound<LocalizeTextMeshUi> timerText{root, "LeftGroup/__TimerText"};
    Bound<Button> getItNowButton{root, "LeftGroup/__GetItNowButton"};
    Bound<Node> getItNowIcon{getItNowButton, "__Icon"};
    Bound<LocalizeTextMeshUi> getItNowPrice{getItNowButton, "__NumberText"};
    // Stands in for getItNowButton while the jar is full; Refresh shows exactly one of the two.
    Bound<Node> getItNowButtonDisabled{root, "LeftGroup/__GetItNowButtonDisabled"};
    // Seven of each, in the order of the levels.
    Bound<Node> placeholders{root, "RightGroup/ScheduleGroup/LevelNoticeInstancePointGroup"};
    Bound<Node> levels{root, "RightGroup/ScheduleGroup/LevelShedule/HorzontalLayoutGroup"};
    // Lies under placeholders beside the points it moves between, so those points must keep the
    // first child indices.
    Bound<Node> levelNotice{placeholders, "__LevelNotice"};
    Bound<LocalizeTextMeshUi> currentLevelText{levelNotice, "__CurrentLevelText"};
    Nested<Values> quantity{root, "RightGroup/LevelAttributeGroup/QuantityGroup/DataGroup"};
    Nested<Values> capacity{root, "RightGroup/LevelAttributeGroup/CapacityGroup/DataGroup"};
    Bound<Button> upgradeButton{root, "RightGroup/__UpgradeButton"};
    Bound<LocalizeTextMeshUi> upgradePrice{upgradeButton, "__NumberText"};
    // Takes the place of upgradeButton at the highest level.
    Bound<Node> levelMaxButton{root, "RightGroup/__LevelMaxButton"};
};

class HourlyBonusController : public UIWindowController {
    COMPONENT(HourlyBonusController)
public:
    static void Open();

private:
    void PrivateAwake() override;
    void OnOpenWindow(const UIWindowData&) override;
    // Runs every second while the window is open, so it must stay free of side effects such as
    // spending or sounds.
    void Refresh();
    void ShowLevel();
    void ShowGemPrice(Ref<LocalizeTextMeshUi> label, int price) const;
    void OnGetItNow();
    void OnUpgrade();
    // The second half of OnUpgrade, run once the player has agreed to the price.
    void Upgrade();

    HourlyBonusView view;
    // The upgrade price's colour as the prefab has it, read once in PrivateAwake.
    Colour affordableColour;
    Tween sincePurchase;  // meanwhile a second tap buys nothing
};

}  // namespace home
