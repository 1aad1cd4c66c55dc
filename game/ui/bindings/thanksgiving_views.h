// The thanksgiving event.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// One slot of a gift's reward tip.
struct Tip1View : CodeGenView {};

// The reward tip of a gift box, with eight tip slots.
struct ThanksgivingMainUITipRewardView : CodeGenView {
    // The tip is a chain of three levels: root, rewards below it, and the slots below rewards.
    // Each level is handed to the next as its parent, so the declarations have to keep this order.
    Bound<Node> root{this, "__Root"};
    Bound<Image> rewards{root, "__rewards"};
    // All eight slots have the type Tip1View, whatever their own number. That type adds no
    // members, so a slot gives access only to what CodeGenView offers.
    Nested<Tip1View> tip1{rewards, "__Tip1"};
    Nested<Tip1View> tip2{rewards, "__Tip2"};
    Nested<Tip1View> tip3{rewards, "__Tip3"};
    Nested<Tip1View> tip4{rewards, "__Tip4"};
    Nested<Tip1View> tip5{rewards, "__Tip5"};
    Nested<Tip1View> tip6{rewards, "__Tip6"};
    Nested<Tip1View> tip7{rewards, "__Tip7"};
    Nested<Tip1View> tip8{rewards, "__Tip8"};
};

// A gift box on the progress bar, with its reward tip.
struct GiftCellView : CodeGenView {
    Bound<Button, Image, Animator> self{this, ""};
    // Each gift box carries a tip of its own with eight slots, so the four boxes of the main
    // window bring 4 x 8 = 32 slots with them.
    Nested<ThanksgivingMainUITipRewardView> thanksgivingMainUITipReward{this, "ThanksgivingMainUITipReward"};
};
// The four types add nothing to GiftCellView. Code that takes a GiftCellView by reference works
// with each of them, while they remain distinct types to the compiler.
struct GiftCell1View : GiftCellView {};
struct GiftCell2View : GiftCellView {};
struct GiftCell3View : GiftCellView {};
struct GiftCell4View : GiftCellView {};

// The counter of collected maple leaves.
struct MapleleavesView : CodeGenView {
    // This view names no prefab of its own; it is used as a nested part of the main window and of
    // the puzzle purchase window, so a change here touches both.
    Bound<Node, Animator> self{this, ""};
    BoundText quantityText{this, "__QuantityText"};
};

// The thanksgiving event's entry button with its timer and a reminder mark.
struct ThanksgivingButtonView : CodeGenView {
    VIEW(ThanksgivingButtonView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingButton")
    Bound<Button, Image> thanksgivingButton{this, "__ThanksgivingButton"};
    // Looked up from the button and not from the view, so the mark is part of the button's own
    // branch.
    Bound<Node> reminder{thanksgivingButton, "__Reminder"};
    BoundText timerText{thanksgivingButton, "TimerGroup/__TimerText "};
};

// A card with its name, icon and state.
struct ThanksgivingCardView : CodeGenView {
    // The common base of ThanksgivingCardCellView and ThanksgivingMainUICellView. Both inherit
    // these paths unchanged, so a node renamed here has to be renamed in both prefabs.
    Bound<Button, Image> self{this, ""};
    BoundText cardNameText{this, "__CardNameText"};
    Bound<Image> iconImage{this, "__IconImage"};
    Bound<Node> stateGroup{this, "__StateGroup"};
    Bound<Node> normalState{stateGroup, "__NormalState"};
    // The quantity is a child of the normal state and not of the card. The finish state beside it
    // has no text bound, so a finished card has no quantity of its own to fill.
    BoundText quantityText{normalState, "__QuantityText"};
    Bound<Node> finishState{stateGroup, "__FinishState"};
};

// A card by itself.
struct ThanksgivingCardCellView : ThanksgivingCardView {
    // Adds only the prefab; every member comes from ThanksgivingCardView.
    VIEW(ThanksgivingCardCellView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingCardCell")
};

// The completion window, with a back button and a button that switches to the gallery.
struct ThanksgivingCompleteShowView : CodeGenView {
    VIEW(ThanksgivingCompleteShowView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingCompleteShow")
    Bound<Button, Image> self{this, ""};
    Bound<Node> root{this, "__ROOT"};
    // UIBG stands twice in the path because one node of that name lies inside another. With only
    // one of them, the lookup would aim a level too high.
    Bound<Button, Image> backButton{root, "MiddleGroup/UIBG/UIBG/__BackButton"};
    Bound<Button, Image> switchToGalleryButton{root, "BottomGroup/__SwitchToGalleryButton"};
};

// The event's discontinue warning.
struct ThanksgivingDiscontinueWarningView : CodeGenView {
    VIEW(ThanksgivingDiscontinueWarningView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingDiscontinueWarning")
    Bound<Node, Image> self{this, ""};
    Bound<Image> root{this, "__ROOT"};
    // Four nodes lie between root and this text, and a change to any of their names breaks the
    // path.
    BoundText targetQuantityText{root, "UltraCookerGroup/EnabledState/ComboGroup/IconImage/__TargetQuantityText"};
    BoundText descriptionText{root, "TextGroup/__DescriptionText"};
    Bound<Button> exitButton{root, "BottomGroup/__ExitButton"};
    // Looked up from its button, which makes the whole path
    // __ROOT/BottomGroup/__ExitButton/__ExitText. The warning button and its text are built the
    // same way.
    BoundText exitText{exitButton, "__ExitText"};
    Bound<Button> warningButton{root, "BottomGroup/__WarningButton"};
    BoundText warningText{warningButton, "__WarningText"};
};

// A floating object that shows a quantity.
struct ThanksgivingFloatingObjectView : CodeGenView {
    VIEW(ThanksgivingFloatingObjectView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingFloatingObject")
    Bound<Node> quantityGroup{this, "ThanksgivingFloatingObject/__QuantityGroup"};
    // Depends on quantityGroup above it; both belong to the branch that starts at
    // ThanksgivingFloatingObject.
    BoundText quantityText{quantityGroup, "__QuantityText"};
};

// A flying maple leaf.
struct ThanksgivingFlyMapleleavesView : CodeGenView {
    VIEW(ThanksgivingFlyMapleleavesView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingFlyMapleleaves")
    Bound<Node, Image> self{this, ""};
};

// The in-level leaf display, a leaf picture and a quantity.
struct ThanksgivingGameUIView : CodeGenView {
    VIEW(ThanksgivingGameUIView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingGameUI")
    Bound<Node, Animator> self{this, ""};
    Bound<Image> leaf{this, "__Leaf"};
    // Looked up from the view and not from the leaf, so picture and number are siblings.
    BoundText quantityText{this, "__QuantityText"};
};

// The event's help window.
struct ThanksgivingHelpView : CodeGenView {
    VIEW(ThanksgivingHelpView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingHelp")
    Bound<Button, Image, Animator> self{this, ""};
    Bound<Node> root{this, "__ROOT"};
};

// The window for missing resources.
struct ThanksgivingLackOfResourcesView : CodeGenView {
    VIEW(ThanksgivingLackOfResourcesView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingLackOfResources")
    Bound<Node, Image> self{this, ""};
    Bound<Image> root{this, "__ROOT"};
    // Unlike its siblings in this view, the node's name is in lower case after the underscores;
    // the path has to keep that spelling.
    Bound<Button> close{root, "TitleGroup/__close"};
    BoundText title{root, "TitleGroup/__Title"};
    Bound<Button, Image> buttonBuy{root, "MiddleGroup/ToShop/__ButtonBuy"};
    Bound<Node> contentGroup{root, "MiddleGroup/ToShop/__ContentGroup"};
    // The texts come in three pairs with a common number: quantityText1 belongs with
    // lackOfQuantityText1, and so on up to 3. All six are looked up from contentGroup.
    BoundText quantityText1{contentGroup, "__QuantityText1"};
    BoundText lackOfQuantityText1{contentGroup, "__LackOfQuantityText1"};
    BoundText quantityText2{contentGroup, "__QuantityText2"};
    BoundText lackOfQuantityText2{contentGroup, "__LackOfQuantityText2"};
    BoundText quantityText3{contentGroup, "__QuantityText3"};
    BoundText lackOfQuantityText3{contentGroup, "__LackOfQuantityText3"};
    // Lies in the ToLevel branch, while buttonBuy and the six quantity texts lie in ToShop beside
    // it.
    Bound<Button, Image> buttonLevel{root, "MiddleGroup/ToLevel/__ButtonLevel"};
};

// A card in the main window's list.
struct ThanksgivingMainUICellView : ThanksgivingCardView {
    // Takes all its members from ThanksgivingCardView, as ThanksgivingCardCellView does, and
    // differs from it only in the prefab.
    VIEW(ThanksgivingMainUICellView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingMainUICell")
};

// The event's main window.
struct ThanksgivingMainUIView : CodeGenView {
    VIEW(ThanksgivingMainUIView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingMainUI")
    Bound<Node, Image> self{this, ""};
    // Looked up from the view, so it stands beside __ROOT and not inside it, as does the leaf
    // counter on the next line.
    Bound<Button, Image> tipRewardCloseButton{this, "__TipRewardCloseButton"};
    // The node has no leading underscores here, while the puzzle purchase window has the same
    // nested view under __Mapleleaves. The two paths are not interchangeable.
    Nested<MapleleavesView> mapleleaves{this, "Mapleleaves"};
    Bound<Node> root{this, "__ROOT"};
    Bound<Button> closeButton{root, "BackgroundImage/TopGroup/__CloseButton"};
    Bound<Button, Image> informationButton{root, "BackgroundImage/TextureGroup/__InformationButton"};
    Bound<Button, Image> readingGlassButton{root, "BackgroundImage/TextureGroup/__ReadingGlassButton"};
    Bound<Slider> progressSlider{root, "BackgroundImage/ScheduleGroup/__ProgressSlider"};
    // The boxes are declared, and so initialised, from 4 down to 1. Member, type and path carry
    // the same number in each line, and have to be changed together. The slider lies in the same
    // ScheduleGroup.
    Nested<GiftCell4View> giftCell4{root, "BackgroundImage/ScheduleGroup/GiftGroup/GiftCell4"};
    Nested<GiftCell3View> giftCell3{root, "BackgroundImage/ScheduleGroup/GiftGroup/GiftCell3"};
    Nested<GiftCell2View> giftCell2{root, "BackgroundImage/ScheduleGroup/GiftGroup/GiftCell2"};
    Nested<GiftCell1View> giftCell1{root, "BackgroundImage/ScheduleGroup/GiftGroup/GiftCell1"};
    // Only the container of the cards is bound. The cards are not members of this view;
    // ThanksgivingMainUICellView has a prefab of its own for them.
    Bound<Node> content{root, "BackgroundImage/CardsGroup/Viewport/__Content"};
    Bound<Button> playButton{root, "BackgroundImage/BottomGroup/__PlayButton"};
    BoundText playText{playButton, "__PlayText"};
    BoundText timerText{root, "BackgroundImage/TimerGroup/UIBG/__TimerText"};
};

// The event's announcement window.
struct ThanksgivingNoticeView : CodeGenView {
    VIEW(ThanksgivingNoticeView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingNotice")
    Bound<Node, Image> self{this, ""};
    Bound<Image> root{this, "__ROOT"};
    Bound<Button> close{root, "UI_TOP/__close"};
    Bound<Button> playButton{root, "UI_BOTTOM/__PlayButton"};
};

// One reward with its icon and amount.
struct ThanksgivingRewardCellView : CodeGenView {
    // Names no prefab; ThanksgivingRewardView nests it six times.
    Bound<Image> image{this, "__Image"};
    BoundText text{this, "__Text"};
};

// The event's reward window.
struct ThanksgivingRewardView : CodeGenView {
    VIEW(ThanksgivingRewardView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingReward")
    Bound<Button, Image, Animator> self{this, ""};
    Bound<Node> root{this, "__ROOT"};
    Bound<Image> rewardGroup{root, "MiddleGroup/__RewardGroup"};
    // Six fixed places below rewardGroup. A list of rewards has to be fitted to them by the
    // caller: with four rewards, reward5 and reward6 are left over.
    Nested<ThanksgivingRewardCellView> reward1{rewardGroup, "__Reward1"};
    Nested<ThanksgivingRewardCellView> reward2{rewardGroup, "__Reward2"};
    Nested<ThanksgivingRewardCellView> reward3{rewardGroup, "__Reward3"};
    Nested<ThanksgivingRewardCellView> reward4{rewardGroup, "__Reward4"};
    Nested<ThanksgivingRewardCellView> reward5{rewardGroup, "__Reward5"};
    Nested<ThanksgivingRewardCellView> reward6{rewardGroup, "__Reward6"};
    Bound<Node> giftGroup{root, "MiddleGroup/__GiftGroup"};
    // The gift cells are bound as plain buttons and not as ThanksgivingRewardCellView, so they
    // offer no amount text. Their parent giftGroup is a sibling of rewardGroup.
    Bound<Button, Image> giftRewardCell1{giftGroup, "__GiftRewardCell1"};
    Bound<Button, Image> giftRewardCell2{giftGroup, "__GiftRewardCell2"};
    Bound<Button, Image> giftRewardCell3{giftGroup, "__GiftRewardCell3"};
    Bound<Button, Image> giftRewardCell4{giftGroup, "__GiftRewardCell4"};
    Bound<Button, Image> confirmButton{root, "BottomGroup/__ConfirmButton"};
};

}  // namespace ui
