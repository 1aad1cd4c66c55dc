// The collection gallery's cards, their packs and what tells of them.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/gallery_top_views.h"

namespace ui {

// A card cell of the gallery.
struct GalleryCardCellView : CentredView {
    VIEW(GalleryCardCellView, "Prefabs/UI/Gallery/GalleryCardCell")
    Bound<Button> self{this, ""};
    // Parent of the normal name and also of the disabled look: __DisSimpleCard, its star
    // background and its name are children of the card, not siblings. Hence they all start from
    // simpleCard.
    Bound<Image> simpleCard{this, "GalleryCardCell/__SimpleCard"};
    BoundText textName{simpleCard, "__TextName"};
    Bound<Image> disSimpleCard{simpleCard, "__DisSimpleCard"};
    // The achievement card has a child of the same name, so both members carry their card's name
    // in front.
    Bound<Image> simpleCardDisStarImageBg{simpleCard, "__DisStarImageBg"};
    BoundText disTextName{simpleCard, "__DIsTextName"};
    // The second kind of card, with the same split into normal and disabled parts. Besides those
    // it has a decoration group for the disabled look.
    Bound<Image> achievementCard{this, "GalleryCardCell/__AchievementCard"};
    BoundText textNameAch{achievementCard, "__TextNameAch"};
    Bound<Image> disAchievementCard{achievementCard, "__DisAchievementCard"};
    Bound<Image> achievementCardDisStarImageBg{achievementCard, "__DisStarImageBg"};
    Bound<Node> disDecorationGroup{achievementCard, "__DIsDecorationGroup"};
    BoundText disTextNameAch{achievementCard, "__DisTextNameAch"};
    // One background per level from 1 to 5, plus one for the disabled look. They are separate
    // nodes, so changing the level means hiding the old one as well as showing the new one.
    Bound<Node> imageBgLevel1{this, "GalleryCardCell/ImageBgLevelGroup/__ImageBgLevel1"};
    Bound<Node> imageBgLevel2{this, "GalleryCardCell/ImageBgLevelGroup/__ImageBgLevel2"};
    Bound<Node> imageBgLevel3{this, "GalleryCardCell/ImageBgLevelGroup/__ImageBgLevel3"};
    Bound<Node> imageBgLevel4{this, "GalleryCardCell/ImageBgLevelGroup/__ImageBgLevel4"};
    // The longer name keeps it apart from flagImageBgLevel5, a node of the same name inside the
    // repeat flag.
    Bound<Node> imageBgLevelGroupImageBgLevel5{this, "GalleryCardCell/ImageBgLevelGroup/__ImageBgLevel5"};
    Bound<Node> disabledImageBgLevel{this, "GalleryCardCell/ImageBgLevelGroup/__DisabledImageBgLevel"};
    // Bound from the view and not from either kind of card, so the simple and the achievement look
    // share this picture.
    Bound<Image> image{this, "GalleryCardCell/__Image"};
    Bound<Node> info{this, "GalleryCardCell/__Info"};
    Bound<Button, Image> infoBtn{info, "__InfoBtn"};
    BoundText infoBtnText{infoBtn, "__InfoBtnText"};
    Bound<Node> stars{this, "GalleryCardCell/__Stars"};
    // The stars are numbered 1 to 5 and match disStarImage1 to disStarImage5 in a separate group.
    // A card's star count has to be applied to the group that is in use.
    Bound<Image> starImage1{stars, "__StarImage1"};
    Bound<Image> starImage2{stars, "__StarImage2"};
    Bound<Image> starImage3{stars, "__StarImage3"};
    Bound<Image> starImage4{stars, "__StarImage4"};
    Bound<Image> starImage5{stars, "__StarImage5"};
    Bound<Node> flag{this, "GalleryCardCell/__Flag"};
    // The two nodes for a new card differ in type: this one has an Animator to drive, while
    // newState2 is a plain Image.
    Bound<Animator> newState{flag, "__NewState"};
    Bound<Image> newState2{flag, "__NewState2"};
    Bound<Animator> repeatState{flag, "__RepeatState"};
    Bound<Node> flagImageBgLevel5{repeatState, "__ImageBgLevel5"};
    Bound<Node> disStars{this, "GalleryCardCell/__DisStars"};
    Bound<Image> disStarImage1{disStars, "__DisStarImage1"};
    Bound<Image> disStarImage2{disStars, "__DisStarImage2"};
    Bound<Image> disStarImage3{disStars, "__DisStarImage3"};
    Bound<Image> disStarImage4{disStars, "__DisStarImage4"};
    Bound<Image> disStarImage5{disStars, "__DisStarImage5"};
};

// The card information pop-up of the gallery.
struct GalleryCardInformationView : CentredView {
    VIEW(GalleryCardInformationView, "Prefabs/UI/Gallery/GalleryCardInformation")
    Bound<Node, Image, Animator> self{this, ""};
    Bound<Node> bgui{this, "GalleryCardInformation/BGUI"};
    BoundText titleText{bgui, "__TitleText"};
    Bound<Button> closeButton{bgui, "__CloseButton"};
    // A plain Node, not a nested GalleryCardCellView, so the cell's own members cannot be reached
    // through it.
    Bound<Node> placeholderGalleryCardCell{bgui, "TargetShowGroup/__placeholderGalleryCardCell"};
    // The first of three states, followed by state2 and state3. There is no state1: the members
    // ending in 1 belong here. It is also the state with a progress bar.
    Bound<Node> stateAchievement{bgui, "__StateAchievement"};
    BoundText titleText1{stateAchievement, "TargetInforGroup/Background/__TitleText1"};
    BoundText descriptionText1{stateAchievement, "TargetInforGroup/Background/__DescriptionText1"};
    Bound<Slider> slider{stateAchievement, "TargetInforGroup/CurrentScheduleGroup/__Slider"};
    BoundText scheduleText{stateAchievement, "TargetInforGroup/CurrentScheduleGroup/__ScheduleText"};
    Bound<Node> button1{stateAchievement, "__Button1"};
    Bound<Button, Image> costButton1{button1, "__CostButton1"};
    // Offers two ways on, a cost button with a number and a card-package button. The cost button
    // of the achievement state has no number bound.
    Bound<Node> state2{bgui, "__State2"};
    BoundText titleText2{state2, "TargetInforGroup/Background/__TitleText2"};
    BoundText descriptionText2{state2, "TargetInforGroup/Background/__DescriptionText2"};
    Bound<Node> button2{state2, "__Button2"};
    Bound<Button, Image> costButton2{button2, "__CostButton2"};
    BoundText numberText{costButton2, "__NumberText"};
    Bound<Button, Image> cardPackageButton2{button2, "__CardPackageButton2"};
    // The state with the share button. Its title and description are separate nodes from those of
    // the other states, so text written for one state does not show in another.
    Bound<Node> state3{bgui, "__State3"};
    BoundText titleText3{state3, "TargetInforGroup/Background/__TitleText3"};
    BoundText descriptionText3{state3, "TargetInforGroup/Background/__DescriptionText3"};
    Bound<Node> button3{state3, "__Button3"};
    Bound<Button, Image> shareButton{button3, "__ShareButton"};
    // The paging buttons and the card counter start from the view, outside BGUI, so they are not
    // part of the subtree that holds the three states.
    Bound<Button, Image> previousButton{this, "__PreviousButton"};
    Bound<Button, Image> nextButton{this, "__NextButton"};
    BoundText cardScheduleText{this, "__CardScheduleText"};
};

// The card-pack opening result of the gallery.
struct GalleryCardLotteryResultView : CentredView {
    VIEW(GalleryCardLotteryResultView, "Prefabs/UI/Gallery/GalleryCardLotteryResult")
    Bound<Node, Image, Animator> self{this, ""};
    // The five places count from 0, unlike the stars and levels of a card, which count from 1. The
    // third card drawn thus goes to placeholder2.
    Bound<Node> placeholder0{this, "5Cards/__placeholder0"};
    Bound<Node> placeholder1{this, "5Cards/__placeholder1"};
    Bound<Node> placeholder2{this, "5Cards/__placeholder2"};
    Bound<Node> placeholder3{this, "5Cards/__placeholder3"};
    Bound<Node> placeholder4{this, "5Cards/__placeholder4"};
    BoundText debrisText{this, "Debris/__DebrisText"};
    // The button and the package picture are siblings, so hiding one leaves the other as it is.
    Bound<Button, Image> openBtn{this, "TargetShowGroup/__openBtn"};
    Bound<Image> openPackage{this, "TargetShowGroup/__openPackage"};
    // Carries a number, while the free button beside it has none. The two are separate nodes, and
    // the caller decides which is offered.
    Bound<Button, Image> oneMoreButton{this, "Buttons/__OneMoreButton"};
    BoundText numberText{oneMoreButton, "__NumberText"};
    Bound<Button, Image> freeButton{this, "Buttons/__FreeButton"};
    Bound<Button, Image> nextButton{this, "Buttons/__NextButton"};
    Nested<GalleryTopUIView> galleryTopUI{this, "__GalleryTopUI"};
};

// A card-pack cell of the gallery.
struct GalleryCardPackageCellView : CentredView {
    VIEW(GalleryCardPackageCellView, "Prefabs/UI/Gallery/GalleryCardPackageCell")
    Bound<Node, Image> self{this, ""};
    BoundText descriptionText{this, "CellTopGroup/BgImage/__DescriptionText"};
    Bound<Node> cardPackage{this, "__CardPackage"};
    // The path starts from cardPackage, while the first description and the button group start
    // from the cell itself.
    Bound<Image> targetImage{cardPackage, "TargetShowGroup/__TargetImage"};
    Bound<Button, Image> infoButton{cardPackage, "TargetShowGroup/__InfoButton"};
    BoundText buttonText{infoButton, "__ButtonText"};
    BoundText descriptionText2{cardPackage, "TargetInforGroup/Background/__DescriptionText2"};
    Bound<Node> button{this, "__Button"};
    Bound<Button, Image> costButton{button, "__CostButton"};
    BoundText numberText{costButton, "__NumberText"};
    // A sibling of the cost button under the same group, so the group can be shown or hidden as a
    // whole, whichever of the two is in use.
    Bound<Button, Image> freeButton{button, "__FreeButton"};
};

// The function information pop-up of the gallery.
struct GalleryFunctionInformationView : CentredView {
    VIEW(GalleryFunctionInformationView, "Prefabs/UI/Gallery/GalleryFunctionInformation")
    Bound<Node, Image, Animator> self{this, ""};
    BoundText titleText{this, "GalleryFunctionInformation/BGUI/__TitleText"};
    Bound<Button> closeButton{this, "GalleryFunctionInformation/BGUI/__CloseButton"};
    Bound<Image> targetIconImage{this, "GalleryFunctionInformation/BGUI/TargetShowGroup/__TargetIconImage"};
    Bound<Node> informationGroup{this, "GalleryFunctionInformation/BGUI/InformationGroup"};
    // "Scroll View" is one node name with a space. The path runs straight through it, so this view
    // gives access to the content but not to the scroll view component.
    Bound<Node> content{informationGroup, "TargetInforGroup/Background/Scroll View/Viewport/Content"};
    BoundText descriptionText{content, "__DescriptionText"};
    Bound<Button, Image> costButton{informationGroup, "ButtonGroup/__CostButton"};
    BoundText buttonText{costButton, "__ButtonText"};
    BoundText numberText{costButton, "__NumberText"};
    Bound<Button, Image> freeButton{informationGroup, "ButtonGroup/__FreeButton"};
};

// The functions list panel of the gallery.
struct GalleryFunctionsListPanelView : CentredView {
    VIEW(GalleryFunctionsListPanelView, "Prefabs/UI/Gallery/GalleryFunctionsListPanel")
    Bound<Node, Image, Animator> self{this, ""};
    BoundText titleText{this, "GalleryFunctionsListPanel/BGUI/TopGroup/__TitleText"};
    Bound<Button> closeButton{this, "GalleryFunctionsListPanel/BGUI/__CloseButton"};
    // Bound as an Image, not through BoundScrollView, so just the background can be set here. The
    // list's container is found by its own name, __Content.
    Bound<Image> scrollView{this, "GalleryFunctionsListPanel/BGUI/__ScrollView"};
    Bound<Node> content{scrollView, "Viewport/__Content"};
    Nested<GalleryTopUIView> galleryTopUI{this, "__GalleryTopUI"};
};

// The puzzle-card information pop-up of the gallery.
struct GalleryPuzzleCardInformationView : CentredView {
    VIEW(GalleryPuzzleCardInformationView, "Prefabs/UI/Gallery/GalleryPuzzleCardInformation")
    Bound<Node, Image, Animator> self{this, ""};
    // The layout follows GalleryCardInformationView, with the same names for states 2 and 3 and
    // for the paging. It lacks the achievement state, and its states bind no title or description,
    // so code for the other pop-up cannot be used unchanged.
    Bound<Node> bgui{this, "GalleryPuzzleCardInformation/BGUI"};
    BoundText titleText{bgui, "__TitleText"};
    Bound<Button> closeButton{bgui, "__CloseButton"};
    // As in the card information pop-up, this marks the place of a cell without giving access to
    // the cell's members.
    Bound<Node> placeholderGalleryCardCell{bgui, "TargetShowGroup/__placeholderGalleryCardCell"};
    Bound<Node> state2{bgui, "__State2"};
    Bound<Node> button2{state2, "__Button2"};
    Bound<Button, Image> costButton2{button2, "__CostButton2"};
    BoundText numberText{costButton2, "__NumberText"};
    Bound<Button, Image> cardPackageButton2{button2, "__CardPackageButton2"};
    Bound<Node> state3{bgui, "__State3"};
    Bound<Node> button3{state3, "__Button3"};
    Bound<Button, Image> shareButton{button3, "__ShareButton"};
    Bound<Button, Image> previousButton{this, "__PreviousButton"};
    Bound<Button, Image> nextButton{this, "__NextButton"};
    BoundText cardScheduleText{this, "__CardScheduleText"};
};

}  // namespace ui
