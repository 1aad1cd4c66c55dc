// The combo master event.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// The combo-master target shown over the in-level screen before play starts.
struct ComboMasterBeforeGameDisplayView : CodeGenView {
    // The path has a * where the dress-up views spell out a folder, so it is not one literal
    // prefab path.
    PLANNED_VIEW(ComboMasterBeforeGameDisplayView, "Prefabs/UI/*/ComboMasterBeforeGameDisplay")
    Bound<Node, Image, Animator> self{this, ""};
    // Serves as the parent for the bindings below. It has to stay above them: members are built in
    // declaration order, and a child declared earlier would be handed a parent that is not built
    // yet.
    Bound<Node> comboMasterBeforeGameDisplay{this, "ComboMasterBeforeGameDisplay"};
    // Bound as a Node despite its name, so no Image is offered here; it is the starting point for
    // the count text inside it.
    Bound<Node> comboIconImage{comboMasterBeforeGameDisplay, "MiddleGroup/ComboLayoutGroup/ComboGroup/ComboIconImage"};
    BoundText targetComboQuantityText{comboIconImage, "__TargetComboQuantityText"};
    BoundText descriptionText{comboMasterBeforeGameDisplay, "__DescriptionText"};
};

// The combo-master event's entry button.
struct ComboMasterButtonView : CodeGenView {
    PLANNED_VIEW(ComboMasterButtonView, "Prefabs/UI/*/ComboMasterButton")
    Bound<Button, Image> comboMasterButton{this, "__ComboMasterButton"};
    // Both description texts start from this group, so their paths leave out StateGroup. The first
    // one is reached in full as
    // __ComboMasterButton/StateGroup/__NormalGroup/NormalImage/__DescriptionText1.
    Bound<Node> normalGroup{comboMasterButton, "StateGroup/__NormalGroup"};
    BoundText descriptionText1{normalGroup, "NormalImage/__DescriptionText1"};
    BoundText descriptionText2{normalGroup, "NormalImage/__DescriptionText2"};
    // The space at the end belongs to the node name in the path. Trimming it would ask for a
    // different name.
    BoundText timerText{comboMasterButton, "TimerGroup/__TimerText "};
};

// The warning window shown before a combo-master level is failed or quit.
struct ComboMasterDiscontinueWarningView : CodeGenView {
    PLANNED_VIEW(ComboMasterDiscontinueWarningView, "Prefabs/UI/*/ComboMasterDiscontinueWarning")
    Bound<Node, Image> self{this, ""};
    Bound<Button> close{this, "ComboMasterDiscontinueWarning/TitleGroup/__close"};
    // Parent of the enabled and the disabled picture of the target. The two subtrees use the same
    // names below their first step, so only EnabledState or DisabledState in the path tells them
    // apart.
    Bound<Node> ultraCookerGroup{this, "ComboMasterDiscontinueWarning/UltraCookerGroup"};
    Bound<Node> enabledStateComboIconImage{ultraCookerGroup, "EnabledState/ComboGroup/ComboIconImage"};
    // The count has its own text node in each state. Writing it here leaves
    // disabledStateTargetComboQuantityText unchanged, so code that can show either state has to
    // fill the one it shows.
    BoundText enabledStateTargetComboQuantityText{enabledStateComboIconImage, "__TargetComboQuantityText"};
    Bound<Node> disabledStateComboIconImage{ultraCookerGroup, "DisabledState/ComboGroup/ComboIconImage"};
    BoundText disabledStateTargetComboQuantityText{disabledStateComboIconImage, "__TargetComboQuantityText"};
    BoundText descriptionText{this, "ComboMasterDiscontinueWarning/TextGroup/__DescriptionText"};
    Bound<Button> exitButton{this, "ComboMasterDiscontinueWarning/BottomGroup/__ExitButton"};
    // The caption hangs from its button, so its path is just the child's name; warningText follows
    // the same pattern.
    BoundText exitText{exitButton, "__ExitText"};
    Bound<Button> warningButton{this, "ComboMasterDiscontinueWarning/BottomGroup/__WarningButton"};
    BoundText warningText{warningButton, "__WarningText"};
};

// The combo-master help window, opened from the progress window's information button.
struct ComboMasterHelpView : CodeGenView {
    PLANNED_VIEW(ComboMasterHelpView, "Prefabs/UI/*/ComboMasterHelp")
    Bound<Button, Image> self{this, ""};
    BoundText timerText{this, "ComboMasterHelp/TitleGroup/TimerGroup/__TimerText"};
};

// The combo-master target sign inside a level, in an enabled and a disabled state.
struct ComboMasterInGameSignView : CodeGenView {
    PLANNED_VIEW(ComboMasterInGameSignView, "Prefabs/UI/*/ComboMasterInGameSign")
    Bound<Node> comboEnabledState{this, "__ComboEnabledState"};
    BoundText comboEnabledStateTargetComboQuantityText{comboEnabledState, "ComboIconImage/__TargetComboQuantityText"};
    Bound<Node> comboDisabledState{this, "__ComboDisabledState"};
    BoundText comboDisabledStateTargetComboQuantityText{comboDisabledState, "ComboIconImage/__TargetComboQuantityText"};
};

// The combo-master announcement window.
struct ComboMasterNoticeView : CodeGenView {
    PLANNED_VIEW(ComboMasterNoticeView, "Prefabs/UI/*/ComboMasterNotice")
    Bound<Node, Image> self{this, ""};
    Bound<Button> close{this, "ComboMasterNotice/UI_TOP/__close"};
    Bound<Button> playButton{this, "ComboMasterNotice/UI_BOTTOM/__PlayButton"};
    BoundText playText{playButton, "__PlayText"};
};

// One reward with its icon and amount.
struct ComboMasterProgressTipRewardCellView : CodeGenView {
    // This view names no prefab path. It is used as a Nested part of the reward tip below, and its
    // two short paths count from whichever tip node holds it.
    Bound<Image> image{this, "__Image"};
    BoundText text{this, "__Text"};
};

// The reward tip of a chest flag, with up to six reward cells.
struct ComboMasterProgressTipRewardView : CodeGenView {
    // The node has the same name as the one that holds this view in
    // ComboMasterPercentFlagImageView, but with two leading underscores. They are two levels of
    // the tree, not one.
    Bound<Animator> comboMasterProgressTipReward{this, "__ComboMasterProgressTipReward"};
    Bound<Image> rewards{comboMasterProgressTipReward, "Root/__rewards"};
    // The six cells differ just in the tip number; below it they share the names __Image and
    // __Text. From the flag's view, the first icon is at
    // ComboMasterProgressTipReward/__ComboMasterProgressTipReward/Root/__rewards/__Tip1/__Image.
    Nested<ComboMasterProgressTipRewardCellView> tip1{rewards, "__Tip1"};
    Nested<ComboMasterProgressTipRewardCellView> tip2{rewards, "__Tip2"};
    Nested<ComboMasterProgressTipRewardCellView> tip3{rewards, "__Tip3"};
    Nested<ComboMasterProgressTipRewardCellView> tip4{rewards, "__Tip4"};
    Nested<ComboMasterProgressTipRewardCellView> tip5{rewards, "__Tip5"};
    Nested<ComboMasterProgressTipRewardCellView> tip6{rewards, "__Tip6"};
};

// One chest flag on the progress bar of the progress window, with an open and a closed box state, a progress text and
// the chest's reward tip.
struct ComboMasterPercentFlagImageView : CodeGenView {
    Bound<Node, Image> self{this, ""};
    // Parent of both box states and the progress text. The reward tip is bound from the view
    // instead, so it is not part of the button's subtree.
    Bound<Button, Image> backgroundButton{this, "ComboMasterScheduleBubble/__BackgroundButton"};
    // Open and closed are two nodes rather than one image with two sprites, so a change of state
    // has to switch both.
    Bound<Node> boxOpenState{backgroundButton, "__BoxOpenState"};
    Bound<Node> boxCloseState{backgroundButton, "__BoxCloseState"};
    BoundText scheduleText{backgroundButton, "ScheduleGroup/__ScheduleText"};
    Nested<ComboMasterProgressTipRewardView> comboMasterProgressTipReward{this, "ComboMasterProgressTipReward"};
};

// The combo-master progress window, opened from the entry button and from the progress widget.
struct ComboMasterProgressDescriptionView : CodeGenView {
    PLANNED_VIEW(ComboMasterProgressDescriptionView, "Prefabs/UI/*/ComboMasterProgressDescription")
    Bound<Button, Image> self{this, ""};
    Bound<Button> close{this, "ComboMasterProgressDescription/UI_TOP/__close"};
    // The timer, the bar, the three flags and the finished text all start from this group. The
    // information button lies in UI_MIDDLE too, but outside the group, so it carries its full
    // path.
    Bound<Node> scheduleGroup{this, "ComboMasterProgressDescription/UI_MIDDLE/ScheduleGroup"};
    BoundText timerText{scheduleGroup, "__TimerText"};
    Bound<Slider> slider{scheduleGroup, "__Slider"};
    // The flag nodes start with a small p, unlike the other names in this group. Each flag is a
    // whole ComboMasterPercentFlagImageView, so its box, text and tip are reached through it, as
    // in percentFlagImage2.scheduleText.
    Nested<ComboMasterPercentFlagImageView> percentFlagImage1{scheduleGroup, "__percentFlagImage1"};
    Nested<ComboMasterPercentFlagImageView> percentFlagImage2{scheduleGroup, "__percentFlagImage2"};
    Nested<ComboMasterPercentFlagImageView> percentFlagImage3{scheduleGroup, "__percentFlagImage3"};
    BoundText allFinishedText{scheduleGroup, "__AllFinishedText"};
    Bound<Button, Image> informationButton{this, "ComboMasterProgressDescription/UI_MIDDLE/__InformationButton"};
    Bound<Button> playButton{this, "ComboMasterProgressDescription/UI_BOTTOM/__PlayButton"};
    BoundText playText{playButton, "__PlayText"};
};

// The chest reward window opened from the level-complete screen.
struct ComboMasterRewardView : CodeGenView {
    PLANNED_VIEW(ComboMasterRewardView, "Prefabs/UI/*/ComboMasterReward")
    Bound<Button, Image, Animator> self{this, ""};
    Bound<Slider> slider{this, "ComboMasterReward/__Slider"};
    // "Fill Area" is a single node name with a space in it. The path counts from the slider, not
    // from the window.
    BoundText quantityText{slider, "Fill Area/__QuantityText"};
    Bound<Image> rewardGroup{this, "ComboMasterReward/__RewardGroup"};
    // The six slots repeat the child names __Image and __Text, so the parent decides which slot a
    // binding means: image3 must start from reward3. A chest with fewer rewards leaves slots over,
    // which the caller has to deal with.
    Bound<Node> reward1{rewardGroup, "__Reward1"};
    Bound<Image> image1{reward1, "__Image"};
    BoundText text1{reward1, "__Text"};
    Bound<Node> reward2{rewardGroup, "__Reward2"};
    Bound<Image> image2{reward2, "__Image"};
    BoundText text2{reward2, "__Text"};
    Bound<Node> reward3{rewardGroup, "__Reward3"};
    Bound<Image> image3{reward3, "__Image"};
    BoundText text3{reward3, "__Text"};
    Bound<Node> reward4{rewardGroup, "__Reward4"};
    Bound<Image> image4{reward4, "__Image"};
    BoundText text4{reward4, "__Text"};
    Bound<Node> reward5{rewardGroup, "__Reward5"};
    Bound<Image> image5{reward5, "__Image"};
    BoundText text5{reward5, "__Text"};
    Bound<Node> reward6{rewardGroup, "__Reward6"};
    Bound<Image> image6{reward6, "__Image"};
    BoundText text6{reward6, "__Text"};
    Bound<Button, Image> shareButton{this, "ButtonGroup/__ShareButton"};
    // Both buttons call their caption __ButtonText, so the members carry the button's name in
    // front to stay distinct.
    BoundText shareButtonButtonText{shareButton, "__ButtonText"};
    Bound<Button, Image> claimButton{this, "ButtonGroup/__ClaimButton"};
    BoundText claimButtonButtonText{claimButton, "__ButtonText"};
    // The in-level sign is embedded here as a part, although it also has a prefab path of its own.
    // A change to ComboMasterInGameSignView therefore affects this window as well.
    Nested<ComboMasterInGameSignView> comboMasterInGameSign{this, "ComboMasterInGameSign"};
};

// A card that lists up to six rewards of a chest.
struct ComboMasterShareView : CodeGenView {
    PLANNED_VIEW(ComboMasterShareView, "Prefabs/UI/*/ComboMasterShare")
    Bound<Node> rewardGroup{this, "ComboMasterShare/__RewardGroup"};
    Bound<Node> reward1{rewardGroup, "__Reward1"};
    Bound<Image> image1{reward1, "__Image"};
    BoundText text1{reward1, "__Text"};
    Bound<Node> reward2{rewardGroup, "__Reward2"};
    Bound<Image> image2{reward2, "__Image"};
    BoundText text2{reward2, "__Text"};
    Bound<Node> reward3{rewardGroup, "__Reward3"};
    Bound<Image> image3{reward3, "__Image"};
    BoundText text3{reward3, "__Text"};
    Bound<Node> reward4{rewardGroup, "__Reward4"};
    Bound<Image> image4{reward4, "__Image"};
    BoundText text4{reward4, "__Text"};
    Bound<Node> reward5{rewardGroup, "__Reward5"};
    Bound<Image> image5{reward5, "__Image"};
    BoundText text5{reward5, "__Text"};
    Bound<Node> reward6{rewardGroup, "__Reward6"};
    Bound<Image> image6{reward6, "__Image"};
    BoundText text6{reward6, "__Text"};
};

// The combo-master progress widget placed on the level-complete and level-retry windows.
struct ComboMasterStartUiScheduleView : CodeGenView {
    PLANNED_VIEW(ComboMasterStartUiScheduleView, "Prefabs/UI/*/ComboMasterStartUiSchedule")
    Bound<Node, Animator> self{this, ""};
    Bound<Button, Image> scheduleButton{this, "ComboMasterStartUiSchedule/__ScheduleButton"};
    // The fill is bound as an Image here, while the progress and reward windows bind a Slider.
    // Code written for their slider member does not fit this widget.
    Bound<Image> scheduleFillArea{scheduleButton, "__ScheduleFillArea"};
    // Holds the gift picture, its two texts and the particle node, which is bound as a plain Node.
    Bound<Node> giftGroup{this, "ComboMasterStartUiSchedule/__GiftGroup"};
    Bound<Node> particleSystem{giftGroup, "__ParticleSystem"};
    Bound<Image> giftImage{giftGroup, "__GiftImage"};
    BoundText descriptionText1{giftGroup, "__DescriptionText1"};
    BoundText descriptionText2{giftGroup, "__DescriptionText2"};
    // Bound from the view, outside both the schedule button and the gift group, so it belongs to
    // neither subtree.
    BoundText progressText{this, "ComboMasterStartUiSchedule/ProgressGroup/__ProgressText"};
};

}  // namespace ui
