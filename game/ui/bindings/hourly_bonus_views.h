// The window of the hourly bonus.
#pragma once

#include "game/ui/bindings/binding.h"

namespace ui {

// Binds the nodes of a window with a timer and a claim button on the left and a seven-step level
// display with an upgrade button on the right. Group nodes are bound first and serve as parents
// for the fields below them, so the declaration order has to be kept. The steps use two parallel
// sets of images, numbered 1 to 7, which have to be updated together. Buttons with an alternative
// form are separate nodes, so code that switches the form has to change both.
struct HourlyBonusView : CentredView {
    PLANNED_VIEW(HourlyBonusView, "Prefabs/UI/Cooking/Common/HourlyBonus")
    Bound<Node, Image> self{this, ""};
    Bound<Node> startFly{this, "HourlyBonus/__StartFly"};
    Bound<Node> endFly{this, "HourlyBonus/__EndFly"};
    Bound<Button> closeButton{this, "HourlyBonus/__CloseButton"};
    BoundText timerText{this, "HourlyBonus/LeftGroup/__TimerText"};
    Bound<Button, Image> getItNowButton{this, "HourlyBonus/LeftGroup/__GetItNowButton"};
    // The icon and the number are children of the active claim button. The disabled button has no
    // such fields, so changing these leaves its look as it is.
    Bound<Image> icon{getItNowButton, "__Icon"};
    // Two nodes are called __NumberText, one in each half of the window; the group prefix in the
    // field name keeps this one apart from rightGroupNumberText.
    BoundText leftGroupNumberText{getItNowButton, "__NumberText"};
    Bound<Button, Image> getItNowButtonDisabled{this, "HourlyBonus/LeftGroup/__GetItNowButtonDisabled"};
    Bound<Node> scheduleGroup{this, "HourlyBonus/RightGroup/ScheduleGroup"};
    // The seven points and the level notice share this parent, so positions measured relative to
    // it can be compared directly between a point and the notice.
    Bound<Node> levelNoticeInstancePointGroup{scheduleGroup, "LevelNoticeInstancePointGroup"};
    Bound<Image> fillLevelPositionPoint1{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_1"};
    Bound<Image> fillLevelPositionPoint2{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_2"};
    Bound<Image> fillLevelPositionPoint3{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_3"};
    Bound<Image> fillLevelPositionPoint4{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_4"};
    Bound<Image> fillLevelPositionPoint5{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_5"};
    Bound<Image> fillLevelPositionPoint6{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_6"};
    Bound<Image> fillLevelPositionPoint7{levelNoticeInstancePointGroup, "__FillLevelPositionPoint_7"};
    Bound<Node> levelNotice{levelNoticeInstancePointGroup, "__LevelNotice"};
    BoundText currentLevelText{levelNotice, "__CurrentLevelText"};
    // These images lie in a different branch from the position points. Step 3, for example, is
    // fillLevel3 here and fillLevelPositionPoint3 above, and changing one does not change the
    // other.
    Bound<Image> fillLevel1{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_1"};
    Bound<Image> fillLevel2{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_2"};
    Bound<Image> fillLevel3{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_3"};
    Bound<Image> fillLevel4{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_4"};
    Bound<Image> fillLevel5{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_5"};
    Bound<Image> fillLevel6{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_6"};
    Bound<Image> fillLevel7{scheduleGroup, "LevelShedule/HorzontalLayoutGroup/__FillLevel_7"};
    Bound<Node> quantityGroup{this, "HourlyBonus/RightGroup/LevelAttributeGroup/QuantityGroup"};
    BoundText quantityDescriptionText{quantityGroup, "TextBg/__QuantityDescriptionText"};
    Bound<Node> quantityGroupDataGroup{quantityGroup, "DataGroup"};
    Bound<Node> quantityGroupCurrentGroup{quantityGroupDataGroup, "CurrentGroup"};
    BoundText quantityGroupCurrcentLevelAttributeText{quantityGroupCurrentGroup, "__CurrcentLevelAttributeText"};
    // The image is a sibling of the next-level group, so hiding that group leaves this node
    // showing unless it is hidden too.
    Bound<Node> quantityGroupToImage{quantityGroupDataGroup, "__ToImage"};
    Bound<Node> quantityGroupNextGroup{quantityGroupDataGroup, "__NextGroup"};
    BoundText quantityGroupNextLevelAttributeText{quantityGroupNextGroup, "__NextLevelAttributeText"};
    // The capacity part starts directly at its DataGroup, since nothing else in CapacityGroup is
    // bound. Below that point its layout matches the quantity part name for name.
    Bound<Node> capacityGroupDataGroup{this, "HourlyBonus/RightGroup/LevelAttributeGroup/CapacityGroup/DataGroup"};
    Bound<Node> capacityGroupCurrentGroup{capacityGroupDataGroup, "CurrentGroup"};
    BoundText capacityGroupCurrcentLevelAttributeText{capacityGroupCurrentGroup, "__CurrcentLevelAttributeText"};
    Bound<Node> capacityGroupToImage{capacityGroupDataGroup, "__ToImage"};
    Bound<Node> capacityGroupNextGroup{capacityGroupDataGroup, "__NextGroup"};
    BoundText capacityGroupNextLevelAttributeText{capacityGroupNextGroup, "__NextLevelAttributeText"};
    Bound<Button, Image> upgradeButton{this, "HourlyBonus/RightGroup/__UpgradeButton"};
    BoundText rightGroupNumberText{upgradeButton, "__NumberText"};
    // This is a node of its own beside upgradeButton, so showing it does not remove the upgrade
    // button or its number.
    Bound<Button, Image> levelMaxButton{this, "HourlyBonus/RightGroup/__LevelMaxButton"};
    BoundText candyNumberText{this, "HourlyBonus/CandyNumberGroup/__CandyNumberText"};
};

}  // namespace ui
