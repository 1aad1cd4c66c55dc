// A restaurant's level window, its cells, and the window for another try.
#pragma once

#include "engine/motion/animator.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// One level cell of the level list.
struct LevelCellView : CentredView {
    PLANNED_VIEW(LevelCellView, "Prefabs/UI/Cooking/LevelProperty/LevelCell")
    Bound<Node, Animator> self{this, ""};
    Bound<Button, Image> root{this, "__ROOT"};
    Bound<Node> enabledState{root, "__EnabledState"};
    Bound<Image> selectLevelCircle{enabledState, "__SelectLevelCircle"};
    Bound<Node> normalState{enabledState, "__NormalState"};
    Bound<Node> completeState{enabledState, "__CompleteState"};
    Bound<Node> lockState{enabledState, "__LockState"};
    Bound<Node> starBG{enabledState, "__StarBG"};
    Bound<Node> starsState{enabledState, "__StarsState"};
    Bound<Label> starsText{starsState, "__StarsText"};
    Bound<Image> star1{starsState, "__Star1"};
    Bound<Image> star2{starsState, "__Star2"};
    Bound<Image> star3{starsState, "__Star3"};
    Bound<Node> keys{enabledState, "__Keys"};
    Bound<Image, Animator> key3{keys, "__Key3"};
    Bound<Image, Animator> key2{keys, "__Key2"};
    Bound<Image, Animator> key1{keys, "__Key1"};
};

// The level window of a restaurant.
struct LevelPropertyView : CentredView {
    PLANNED_VIEW(LevelPropertyView, "Prefabs/UI/Cooking/LevelProperty/LevelProperty")
    Bound<Node, Image, Animator> self{this, ""};
    Bound<Node> state1{this, "ROOT/NoodleShopGroup/Root/LevelPropertyNode/LevelToggleList/InformationGroup/State1"};
    Bound<Node> starBackgroundGroup{state1, "DescriptionGroup/InformationGroup/LevelStarStates/StarBackgroundGroup"};
    Bound<Image> star1{starBackgroundGroup, "Star1BG/__Star_1"};
    Bound<Image> star2{starBackgroundGroup, "Star2BG/__Star_2"};
    Bound<Image> star3{starBackgroundGroup, "Star3BG/__Star_3"};
    Bound<Node> winStreakPointPosition{state1, "__WinStreakPointPosition"};
    Bound<Node> levelToggle{this, "ROOT/NoodleShopGroup/Root/LevelPropertyNode/ToggleGroup/LevelToggle"};
    Bound<Image, Animator> upgradeNoticeLevel{levelToggle, "__UpgradeNoticeLevel"};
    Bound<Image> upgradeingNoticeLevel{levelToggle, "__UpgradeingNoticeLevel"};
    Bound<Node> redPointLevel{levelToggle, "__RedPointLevel"};
    Bound<Node> foodToggle{this, "ROOT/NoodleShopGroup/Root/LevelPropertyNode/ToggleGroup/FoodToggle"};
    Bound<Image, Animator> upgradeNoticeFood{foodToggle, "__UpgradeNoticeFood"};
    Bound<Image> upgradeingNoticeFood{foodToggle, "__UpgradeingNoticeFood"};
    Bound<Node> redPointFood{foodToggle, "__RedPointFood"};
    Bound<Node> cookerToggle{this, "ROOT/NoodleShopGroup/Root/LevelPropertyNode/ToggleGroup/CookerToggle"};
    Bound<Image, Animator> upgradeNoticeCooker{cookerToggle, "__UpgradeNoticeCooker"};
    Bound<Image> upgradeingNoticeCooker{cookerToggle, "__UpgradeingNoticeCooker"};
    Bound<Node> redPointCooker{cookerToggle, "__RedPointCooker"};
    Bound<Node> foodCookerStates{this, "ROOT/NoodleShopGroup/Root/LevelPropertyNode/__FoodCookerStates"};
    Bound<Node> fcStateInfo{foodCookerStates, "__FCStateInfo"};
    Bound<Node> fcLockedState{foodCookerStates, "__FCLockedState"};
    Bound<Image> homeCoinNumImage{this, "ROOT/TopUI/HomeCoinNum/BgImage/__Image"};
    BoundText homeCoinNumNumberText{this, "ROOT/TopUI/HomeCoinNum/BgImage/__NumberText"};
    Bound<Image> diamondNumImage{this, "ROOT/TopUI/DiamondNum/BgImage/__Image"};
    BoundText diamondNumNumberText{this, "ROOT/TopUI/DiamondNum/BgImage/__NumberText"};
    Bound<Button> addButton{this, "ROOT/TopUI/DiamondNum/BgImage/__AddButton"};
    Bound<Image> mask{this, "__Mask"};
};

// The level retry window.
struct LevelRetryView : CentredView {
    PLANNED_VIEW(LevelRetryView, "Prefabs/UI/Cooking/LevelFinish/LevelRetry")
    Bound<Node, Image> self{this, ""};
    BoundText titleText{this, "ROOT/BgImage/TitleGroup/__TitleText"};
    Bound<Button, Image> closeButton{this, "ROOT/BgImage/TitleGroup/__CloseButton"};
    Bound<Node> levelStarStates{this, "ROOT/BgImage/MainGroup/InformationGroup/__LevelStarStates"};
    Bound<Node> normal{levelStarStates, "__Normal"};
    Bound<Image> normalGem1{normal, "__NormalGem_1/__NormalGem1"};
    BoundText normalText1{normal, "__NormalGem_1/__NormalText1"};
    Bound<Image> star1{levelStarStates, "StarBackgroundGroup/Star1BG/__Star_1"};
    Bound<Image> normalGem2{normal, "__NormalGem_2/__NormalGem2"};
    BoundText normalText2{normal, "__NormalGem_2/__NormalText2"};
    Bound<Image> star2{levelStarStates, "StarBackgroundGroup/Star2BG/__Star_2"};
    Bound<Image> normalGem3{normal, "__NormalGem_3/__NormalGem3"};
    BoundText normalText3{normal, "__NormalGem_3/__NormalText3"};
    Bound<Image> star3{levelStarStates, "StarBackgroundGroup/Star3BG/__Star_3"};
    Bound<Node> doingLevelInfoCell3{normal, "__DoingLevelInfoCell_3"};
    Bound<Node> toDoLevelInfoCell3{normal, "__ToDoLevelInfoCell_3"};
    Bound<Node> doingLevelInfoCell2{normal, "__DoingLevelInfoCell_2"};
    Bound<Node> toDoLevelInfoCell2{normal, "__ToDoLevelInfoCell_2"};
    Bound<Node> doingLevelInfoCell1{normal, "__DoingLevelInfoCell_1"};
    Bound<Node> toDoLevelInfoCell1{normal, "__ToDoLevelInfoCell_1"};
    Bound<Image> key1{levelStarStates, "KeyGroup/__Key1"};
    Bound<Image> key2{levelStarStates, "KeyGroup/__Key2"};
    Bound<Image> key3{levelStarStates, "KeyGroup/__Key3"};
    Bound<Node> levelExtraGroup{this, "ROOT/BgImage/MainGroup/InformationGroup/__LevelExtraGroup"};
    Bound<Node> targets{this, "ROOT/BgImage/MainGroup/GameModeGroup/__Targets"};
    Bound<Button> prop1{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop1"};
    Bound<Button> prop2{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop2"};
    Bound<Button> prop3{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop3"};
    Bound<Button> prop4{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop4"};
    Bound<Button, Image> retryButton{this, "ROOT/BgImage/BottomGroup/__RetryButton"};
    Bound<Node> redPoint{retryButton, "__RedPoint"};
    Bound<Node> upgradeNotice{retryButton, "__UpgradeNotice"};
    Bound<Image, Animator> upgradeNoticeCooker{upgradeNotice, "__UpgradeNoticeCooker"};
    Bound<Button, Image> playButton{this, "ROOT/BgImage/BottomGroup/__PlayButton"};
};

}  // namespace ui
