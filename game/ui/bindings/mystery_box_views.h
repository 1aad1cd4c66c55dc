// The mystery box event.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// One box cell of the description window's progress row.
struct MysteryBoxActivityDescriptionLevelCellView : CodeGenView {
    // The cell names no prefab, because it is used through Nested inside the description window,
    // where its paths start at the cell's node.
    Bound<Node> boxBubble{this, "__BoxBubble"};
    Bound<Button> root{boxBubble, "Root"};
    // The closed and opened states are siblings under the button, so opening a box means changing
    // both.
    Bound<Node> closedState{root, "__ClosedState"};
    Bound<Node> openedState{root, "__OpenedState"};
    // The icon belongs to the opened state and goes out of sight with it when that state is
    // hidden.
    Bound<Image> targetBuffIconImage{openedState, "__TargetBuffIconImage"};
    // The tip hangs from the bubble, beside the button rather than under it, so the button's node
    // can change without affecting the tip.
    Bound<Node> buffsTip{boxBubble, "__BuffsTip"};
    // The Root in this path is the tip's own child, not the root field above: the full path is
    // __BoxBubble/__BuffsTip/Root/__BuffCell_1. The four texts share one node name and are told
    // apart by their parent cell.
    Bound<Node> buffCell1{buffsTip, "Root/__BuffCell_1"};
    BoundText descriptionText1{buffCell1, "__DescriptionText"};
    Bound<Node> buffCell2{buffsTip, "Root/__BuffCell_2"};
    BoundText descriptionText2{buffCell2, "__DescriptionText"};
    Bound<Node> buffCell3{buffsTip, "Root/__BuffCell_3"};
    BoundText descriptionText3{buffCell3, "__DescriptionText"};
    Bound<Node> buffCell4{buffsTip, "Root/__BuffCell_4"};
    BoundText descriptionText4{buffCell4, "__DescriptionText"};
};

// The event's description window.
struct MysteryBoxActivityDescriptionView : CodeGenView {
    // The two path macros both end in the prefab's name, so renaming the prefab means changing
    // both strings. The same pairing is used by the other event views that name a prefab.
    PLANNED_VIEW(MysteryBoxActivityDescriptionView, "Prefabs/UI/*/MysteryBoxActivityDescription")
    ASSET_PATHS("MysteryBox/MysteryBoxActivityDescription")
    Bound<Node, Image, Canvas> self{this, ""};
    Bound<Button> close{this, "Root/TitleGroup/Close"};
    Bound<Button> button{this, "Root/ShowGroup/MainGroup/Button"};
    Bound<Slider> progressBar{this, "Root/ShowGroup/MainGroup/ProgressGroup/ProgressBar"};
    Bound<Node> levelGroup{this, "Root/ShowGroup/MainGroup/ProgressGroup/LevelGroup"};
    // The four cells count from 0, while the buff cells inside each count from 1. The second buff
    // text of the first box is therefore levelCell0.descriptionText2.
    Nested<MysteryBoxActivityDescriptionLevelCellView> levelCell0{levelGroup, "**LevelCell0"};
    Nested<MysteryBoxActivityDescriptionLevelCellView> levelCell1{levelGroup, "**LevelCell1"};
    Nested<MysteryBoxActivityDescriptionLevelCellView> levelCell2{levelGroup, "**LevelCell2"};
    Nested<MysteryBoxActivityDescriptionLevelCellView> levelCell3{levelGroup, "**LevelCell3"};
    Bound<Button> confirmButton{this, "Root/BottomGroup/ConfirmButton"};
};

// The event's entry button.
struct MysteryBoxButtonView : CodeGenView {
    PLANNED_VIEW(MysteryBoxButtonView, "Prefabs/UI/*/MysteryBoxButton")
    ASSET_PATHS("MysteryBox/MysteryBoxButton")
    Bound<Button> root{this, "Root"};
    // The normal and enabled groups are siblings, and the icon hangs from the enabled one, so
    // setting the icon has no visible effect while that group is hidden.
    Bound<Node> normalGroup{root, "StateGroup/__NormalGroup"};
    Bound<Node> enabledGroup{root, "StateGroup/__EnabledGroup"};
    Bound<Image> iconImage{enabledGroup, "__IconImage"};
    // The timer lies outside both state groups and is not affected by switching them. The space at
    // the end is part of the path string, and trimming it changes the name that is looked up.
    BoundText timerText{root, "TimerGroup/__TimerText "};
};

// One box cell of the warning window.
struct MysteryBoxDisabledWarningLevelCellView : CodeGenView {
    Bound<Node> boxBubble{this, "__BoxBubble"};
    // This reaches the same place as in the description cell, __BoxBubble/Root/__ClosedState, but
    // Root is not bound here, so the cell offers no button to listen to.
    Bound<Node> closedState{boxBubble, "Root/__ClosedState"};
    Bound<Node> openedState{boxBubble, "Root/__OpenedState"};
    Bound<Image> targetBuffIconImage{openedState, "__TargetBuffIconImage"};
};

// The event's warning window with its exit and continue buttons.
struct MysteryBoxDisabledWarningView : CodeGenView {
    // The progress row has the same paths as the description window but nests the simpler cell
    // type, so code written for one window's cells does not fit the other's without a template or
    // an overload.
    PLANNED_VIEW(MysteryBoxDisabledWarningView, "Prefabs/UI/*/MysteryBoxDisabledWarning")
    ASSET_PATHS("MysteryBox/MysteryBoxDisabledWarning")
    Bound<Node, Image, Canvas> self{this, ""};
    Bound<Button> close{this, "Root/TitleGroup/Close"};
    Bound<Slider> progressBar{this, "Root/ShowGroup/MainGroup/ProgressGroup/ProgressBar"};
    Bound<Node> levelGroup{this, "Root/ShowGroup/MainGroup/ProgressGroup/LevelGroup"};
    Nested<MysteryBoxDisabledWarningLevelCellView> levelCell0{levelGroup, "**LevelCell0"};
    Nested<MysteryBoxDisabledWarningLevelCellView> levelCell1{levelGroup, "**LevelCell1"};
    Nested<MysteryBoxDisabledWarningLevelCellView> levelCell2{levelGroup, "**LevelCell2"};
    Nested<MysteryBoxDisabledWarningLevelCellView> levelCell3{levelGroup, "**LevelCell3"};
    // Exit, continue and close are three separate buttons, and each needs its own handler.
    Bound<Button> exitButton{this, "Root/BottomGroup/ExitButton"};
    Bound<Button> continueButton{this, "Root/BottomGroup/ContinueButton"};
};

// The warning while a box is active.
struct MysteryBoxEnabledWarningView : CodeGenView {
    PLANNED_VIEW(MysteryBoxEnabledWarningView, "Prefabs/UI/*/MysteryBoxEnabledWarning")
    ASSET_PATHS("MysteryBox/MysteryBoxEnabledWarning")
    Bound<Node, Image, Canvas> self{this, ""};
    Bound<Button> close{this, "Root/TitleGroup/Close"};
    // The icon is reached through EnabledState, which is not bound, so code can change the icon
    // through this view but has no field for the state around it.
    Bound<Image> iconImage{this, "Root/MainGroup/EnabledState/__IconImage"};
    Bound<Button> exitButton{this, "Root/BottomGroup/ExitButton"};
    // The field name differs from the node name: this is the ContinueButton of the window, the
    // counterpart of continueButton in MysteryBoxDisabledWarningView.
    Bound<Button> warningButton{this, "Root/BottomGroup/ContinueButton"};
};

// The event's sign inside a level.
struct MysteryBoxGameUIView : CodeGenView {
    PLANNED_VIEW(MysteryBoxGameUIView, "Prefabs/UI/*/MysteryBoxGameUI")
    ASSET_PATHS("MysteryBox/MysteryBoxGameUI")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
};

// The window that shows the boost the player has won.
struct MysteryBoxGetBuffRewardView : CodeGenView {
    PLANNED_VIEW(MysteryBoxGetBuffRewardView, "Prefabs/UI/*/MysteryBoxGetBuffReward")
    ASSET_PATHS("MysteryBox/MysteryBoxGetBuffReward")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Button> confirmButton{this, "Root/ConfirmButton"};
};

// The event's help window.
struct MysteryBoxHelpView : CodeGenView {
    PLANNED_VIEW(MysteryBoxHelpView, "Prefabs/UI/*/MysteryBoxHelp")
    ASSET_PATHS("MysteryBox/MysteryBoxHelp")
    Bound<Button, Image, Canvas, Animator> self{this, ""};
    // The window has no separate close button field; the button it binds is on the view's own
    // node, with this node as the content below it.
    Bound<Node> root{this, "ROOT"};
};

// The event's hat on a level, one image for each of the hat levels 1 to 3.
struct MysteryBoxLevelHatView : CodeGenView {
    PLANNED_VIEW(MysteryBoxLevelHatView, "Prefabs/UI/*/MysteryBoxLevelHat")
    ASSET_PATHS("MysteryBox/MysteryBoxLevelHat")
    Bound<Image> winStreakLevelHatLv1{this, "__WinStreakLevelHatLv1"};
    // The three hat images are siblings, so showing one level means hiding the other two. Their
    // node names start with WinStreak, and the strings have to follow the prefab, not the name of
    // the view.
    Bound<Image> winStreakLevelHatLv2{this, "__WinStreakLevelHatLv2"};
    Bound<Image> winStreakLevelHatLv3{this, "__WinStreakLevelHatLv3"};
};

// The event's notice window with its play button.
struct MysteryBoxNoticeView : CodeGenView {
    PLANNED_VIEW(MysteryBoxNoticeView, "Prefabs/UI/*/MysteryBoxNotice")
    ASSET_PATHS("MysteryBox/MysteryBoxNotice")
    Bound<Node, Image, Canvas> self{this, ""};
    // The path runs through a WinStreakNotice node. It is a plain string that the compiler does
    // not check against the prefab, so a renamed node does not show up as a build error.
    Bound<Button> close{this, "WinStreakNotice/TitleGroup/Close"};
    Bound<Button> playButton{this, "WinStreakNotice/UI_BOTTOM/PlayButton"};
};

// A prompt with a confirm button.
struct MysteryBoxPromptView : CodeGenView {
    PLANNED_VIEW(MysteryBoxPromptView, "Prefabs/UI/*/MysteryBoxPrompt")
    ASSET_PATHS("MysteryBox/MysteryBoxPrompt")
    Bound<Node, Image, Canvas> self{this, ""};
    // The close and confirm buttons lie in different groups, Title and ButtonObject, so hiding one
    // group leaves the other button in place.
    Bound<Button> closeButton{this, "WinStreakPrompt/Title/CloseButton"};
    Bound<Button> confirmButton{this, "WinStreakPrompt/ButtonObject/ConfirmButton"};
};

// The event's progress on the level window.
struct MysteryBoxStartUiScheduleView : CodeGenView {
    PLANNED_VIEW(MysteryBoxStartUiScheduleView, "Prefabs/UI/*/MysteryBoxStartUiSchedule")
    ASSET_PATHS("MysteryBox/MysteryBoxStartUiSchedule")
    Bound<Node, Animator, Canvas> self{this, ""};
    Bound<Button> scheduleButton{this, "WinStreakStartUiSchedule/ScheduleButton"};
    // The icon is not a child of the schedule button but of a state group beside it, so changes to
    // the button's node do not carry over to the icon.
    Bound<Image> iconImage{this, "WinStreakStartUiSchedule/ChiefStateGroup/EnabledState/__IconImage"};
};

}  // namespace ui
