// The window for another try.
#pragma once

#include "engine/motion/animator.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// The level retry window.
struct LevelRetryView : CentredView {
    // The field order mixes the three stars with the gems and texts, but what matters is that
    // levelStarStates stands before normal, and normal before the fields that hang from it.
    PLANNED_VIEW(LevelRetryView, "Prefabs/UI/Cooking/LevelFinish/LevelRetry")
    Bound<Node, Image> self{this, ""};
    BoundText titleText{this, "ROOT/BgImage/TitleGroup/__TitleText"};
    Bound<Button, Image> closeButton{this, "ROOT/BgImage/TitleGroup/__CloseButton"};
    Bound<Node> levelStarStates{this, "ROOT/BgImage/MainGroup/InformationGroup/__LevelStarStates"};
    Bound<Node> normal{levelStarStates, "__Normal"};
    // The container and the image inside it differ by one underscore: __NormalGem_1 holds both
    // __NormalGem1 and __NormalText1.
    Bound<Image> normalGem1{normal, "__NormalGem_1/__NormalGem1"};
    BoundText normalText1{normal, "__NormalGem_1/__NormalText1"};
    // The stars hang from levelStarStates, not from normal, so hiding normal leaves the stars and
    // the keys as they are.
    Bound<Image> star1{levelStarStates, "StarBackgroundGroup/Star1BG/__Star_1"};
    Bound<Image> normalGem2{normal, "__NormalGem_2/__NormalGem2"};
    BoundText normalText2{normal, "__NormalGem_2/__NormalText2"};
    Bound<Image> star2{levelStarStates, "StarBackgroundGroup/Star2BG/__Star_2"};
    Bound<Image> normalGem3{normal, "__NormalGem_3/__NormalGem3"};
    BoundText normalText3{normal, "__NormalGem_3/__NormalText3"};
    Bound<Image> star3{levelStarStates, "StarBackgroundGroup/Star3BG/__Star_3"};
    // Each of the three levels has a doing and a to-do cell as separate nodes, so moving a level
    // from one to the other takes a change to both. They are declared from 3 down to 1; the number
    // in the name, not the position, ties a cell to its gem.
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
    // The four props are bound as buttons alone, with no image or text fields for their content.
    Bound<Button> prop1{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop1"};
    Bound<Button> prop2{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop2"};
    Bound<Button> prop3{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop3"};
    Bound<Button> prop4{this, "ROOT/BgImage/MainGroup/UsePropsGroup/PropsGroup/__Prop4"};
    Bound<Button, Image> retryButton{this, "ROOT/BgImage/BottomGroup/__RetryButton"};
    // The red point and the upgrade notice are children of the retry button, so they do not show
    // on playButton, which is a separate node in the same group.
    Bound<Node> redPoint{retryButton, "__RedPoint"};
    Bound<Node> upgradeNotice{retryButton, "__UpgradeNotice"};
    Bound<Image, Animator> upgradeNoticeCooker{upgradeNotice, "__UpgradeNoticeCooker"};
    Bound<Button, Image> playButton{this, "ROOT/BgImage/BottomGroup/__PlayButton"};
};

}  // namespace ui
