// The collection gallery: its window, pages and cells.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/gallery_top_views.h"

namespace ui {

// What the cell of every collection has.
struct GalleryCollectionCellView : CentredView {
    // This base names no prefab of its own; the cells derived from it do. The paths here have to
    // exist in each of those prefabs, so renaming a node means changing it in the achievement,
    // puzzle-type and restaurant cells together.
    Bound<Button, Image> image{this, "__Image"};
    BoundText textName{this, "__TextName"};
    // The slider, reward button, progress text and new-card mark are children of this node and
    // follow it when it is switched. completedState is outside it and needs its own change.
    Bound<Node> rewardState{this, "__RewardState"};
    Bound<Slider> slider{rewardState, "__Slider"};
    Bound<Button, Image, Animator> rewardBtn{rewardState, "__RewardBtn"};
    BoundText rewardProgressTxt{rewardState, "__RewardProgressTxt"};
    Bound<Node> newCardState{rewardState, "__NewCardState"};
    // The text sits two levels down, at __RewardState/__NewCardState/__PlusNumberText, so it
    // depends on the state of both nodes above it.
    BoundText plusNumberText{newCardState, "__PlusNumberText"};
    Bound<Image> completedState{this, "__CompletedState"};
    BoundText completedStateText{completedState, "__CompletedStateText"};
    Bound<Node> redPoint{this, "__RedPoint"};
    // The lock and the download state share this parent but are separate nodes, so a cell can
    // change one without touching the other.
    Bound<Node> loadingStateGroup{this, "__LoadingStateGroup"};
    Bound<Image> lockState{loadingStateGroup, "__LockState"};
    // Derived cells may hang more fields from this one. That works because a base class is fully
    // built before the members of the class derived from it.
    Bound<Button> downloadState{loadingStateGroup, "__DownloadState"};
};

// An achievement cell of the collection gallery.
struct GalleryAchievementCellView : GalleryCollectionCellView {
    // The cell adds no fields, so what differs from the other collection cells is the prefab and
    // the type; the bindings are the inherited ones.
    VIEW(GalleryAchievementCellView, "Prefabs/UI/Gallery/GalleryAchievementCell")
};

// The achievement reward pop-up of the gallery.
struct GalleryAchievementRewardView : CentredView {
    VIEW(GalleryAchievementRewardView, "Prefabs/UI/Gallery/GalleryAchievementReward")
    Bound<Button, Image> self{this, ""};
    // The text and the placeholder share the CardInsertPosition node, so moving that node in the
    // prefab moves both.
    BoundText descriptionText{this, "GalleryAchievementReward/CardInsertPosition/__DescriptionText"};
    Bound<Node> placeholder{this, "GalleryAchievementReward/CardInsertPosition/__placeholder"};
};

// A puzzle-type cell of the gallery.
struct GalleryPuzzleTypeCellView : GalleryCollectionCellView {
    // The fields added here extend the inherited download state and leave the other inherited
    // bindings as they are. The progress image is found at
    // __LoadingStateGroup/__DownloadState/__ImageProgress.
    VIEW(GalleryPuzzleTypeCellView, "Prefabs/UI/Gallery/GalleryPuzzleTypeCell")
    Bound<Image> imageProgress{downloadState, "__ImageProgress"};
    BoundText textProgress{downloadState, "__TextProgress"};
    // The normal state is a sibling of the progress image and text, so hiding it leaves the
    // progress visible, and the reverse.
    Bound<Node> downloadNormalState{downloadState, "__DownloadNormalState"};
};

// The puzzle page of the gallery.
struct GalleryPuzzleUIView : CentredView {
    VIEW(GalleryPuzzleUIView, "Prefabs/UI/Gallery/GalleryPuzzleUI")
    Bound<Node, Image, Animator> self{this, ""};
    Bound<Button, Image> backBtn{this, "ROOT/__backBtn"};
    // The slider is a child of Reward, while the button and the schedule text lie one level deeper
    // in RewardBoxGroup. A progress change therefore has to update the slider and the text
    // separately.
    Bound<Slider> sliderFood{this, "ROOT/RewardScheduleGroup/Reward/__SliderFood"};
    Bound<Button, Animator> buttonReward{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__ButtonReward"};
    BoundText scheduleTextFood{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__ScheduleTextFood"};
    Bound<Node> galleryPuzzleTipReward{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__GalleryPuzzleTipReward"};
    // The path below the tip node is the same as the one in GalleryTipRewardView, so a change to
    // the tip's inner layout has to be made here, in the restaurants page and in that view.
    Bound<Image> rewards{galleryPuzzleTipReward, "GalleryTipReward/Root/__rewards"};
    // The twelve puzzle cells are bound as numbered pairs from this node rather than as nested
    // views. Cell 3, for example, gives puzzleImage3 and newState3, both found under
    // GalleryPuzzleCell3, so the number in the field name and in the path have to agree.
    Bound<Node> puzzleGroupContent{this, "ROOT/__PuzzleGroupContent"};
    // The puzzle image is itself the button of the cell. The new mark lies in the cell's
    // StateGroup, outside the image, so a change to the image's node does not carry over to it.
    Bound<Button, Image> puzzleImage1{puzzleGroupContent, "GalleryPuzzleCell1/__PuzzleImage"};
    Bound<Image> newState1{puzzleGroupContent, "GalleryPuzzleCell1/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage2{puzzleGroupContent, "GalleryPuzzleCell2/__PuzzleImage"};
    Bound<Image> newState2{puzzleGroupContent, "GalleryPuzzleCell2/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage3{puzzleGroupContent, "GalleryPuzzleCell3/__PuzzleImage"};
    Bound<Image> newState3{puzzleGroupContent, "GalleryPuzzleCell3/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage4{puzzleGroupContent, "GalleryPuzzleCell4/__PuzzleImage"};
    Bound<Image> newState4{puzzleGroupContent, "GalleryPuzzleCell4/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage5{puzzleGroupContent, "GalleryPuzzleCell5/__PuzzleImage"};
    Bound<Image> newState5{puzzleGroupContent, "GalleryPuzzleCell5/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage6{puzzleGroupContent, "GalleryPuzzleCell6/__PuzzleImage"};
    Bound<Image> newState6{puzzleGroupContent, "GalleryPuzzleCell6/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage7{puzzleGroupContent, "GalleryPuzzleCell7/__PuzzleImage"};
    Bound<Image> newState7{puzzleGroupContent, "GalleryPuzzleCell7/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage8{puzzleGroupContent, "GalleryPuzzleCell8/__PuzzleImage"};
    Bound<Image> newState8{puzzleGroupContent, "GalleryPuzzleCell8/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage9{puzzleGroupContent, "GalleryPuzzleCell9/__PuzzleImage"};
    Bound<Image> newState9{puzzleGroupContent, "GalleryPuzzleCell9/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage10{puzzleGroupContent, "GalleryPuzzleCell10/__PuzzleImage"};
    Bound<Image> newState10{puzzleGroupContent, "GalleryPuzzleCell10/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage11{puzzleGroupContent, "GalleryPuzzleCell11/__PuzzleImage"};
    Bound<Image> newState11{puzzleGroupContent, "GalleryPuzzleCell11/StateGroup/__NewState"};
    Bound<Button, Image> puzzleImage12{puzzleGroupContent, "GalleryPuzzleCell12/__PuzzleImage"};
    Bound<Image> newState12{puzzleGroupContent, "GalleryPuzzleCell12/StateGroup/__NewState"};
    // The two whole-puzzle images lie directly under ROOT, outside puzzleGroupContent, so hiding
    // the twelve cells does not hide them.
    Bound<Image> wholePuzzleImage{this, "ROOT/__WholePuzzleImage"};
    Bound<Image> wholePuzzleImage2{this, "ROOT/__WholePuzzleImage2"};
    Bound<Button, Image, Animator> cardPackageBtn{this, "ROOT/__cardPackageBtn"};
};

// A restaurant cell of the gallery.
struct GalleryRestaurantCellView : GalleryCollectionCellView {
    // As with the achievement cell, the prefab must offer the full set of nodes named in
    // GalleryCollectionCellView, because no path is overridden here.
    VIEW(GalleryRestaurantCellView, "Prefabs/UI/Gallery/GalleryRestaurantCell")
};

// The restaurants page of the gallery.
struct GalleryRestaurantsUIView : CentredView {
    // The reward part repeats the paths of the puzzle page, but the two views share no base for
    // it, so a change to that layout has to be made in both.
    VIEW(GalleryRestaurantsUIView, "Prefabs/UI/Gallery/GalleryRestaurantsUI")
    Bound<Node, Image> self{this, ""};
    Bound<Button, Image> backBtn{this, "ROOT/__backBtn"};
    // The scroll view is bound as a plain node and no cells are bound below it, unlike the fixed
    // twelve of the puzzle page.
    Bound<Node> scrollView{this, "ROOT/__ScrollView"};
    Bound<Slider> sliderFood{this, "ROOT/RewardScheduleGroup/Reward/__SliderFood"};
    Bound<Button, Animator> buttonReward{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__ButtonReward"};
    BoundText scheduleTextFood{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__ScheduleTextFood"};
    // The tip node has a different name here than on the puzzle page, __GalleryTipReward instead
    // of __GalleryPuzzleTipReward, although the path below it is the same.
    Bound<Node> galleryTipReward{this, "ROOT/RewardScheduleGroup/Reward/RewardBoxGroup/__GalleryTipReward"};
    Bound<Image> rewards{galleryTipReward, "GalleryTipReward/Root/__rewards"};
    Bound<Button, Image, Animator> cardPackageBtn{this, "ROOT/__cardPackageBtn"};
};

// The reward tip of the gallery.
struct GalleryTipRewardView : CentredView {
    VIEW(GalleryTipRewardView, "Prefabs/UI/Gallery/GalleryTipReward")
    Bound<Image> rewards{this, "GalleryTipReward/Root/__rewards"};
};

// The gallery main window with its five pages.
struct GalleryUIView : CentredView {
    // Each page is made of three fields with a common ending: a scroll view, a toggle and a red
    // point. Adding a page means adding all three; Puzzle, for example, has scrollViewPuzzle,
    // togglePuzzle and redPointPuzzle.
    VIEW(GalleryUIView, "Prefabs/UI/Gallery/GalleryUI")
    Bound<Node, Image> self{this, ""};
    // The five scroll views are siblings under ROOT, so showing one does not by itself hide the
    // other four.
    Bound<Node> scrollViewRestaurants{this, "ROOT/__ScrollViewRestaurants"};
    Bound<Node> scrollViewNPC{this, "ROOT/__ScrollViewNPC"};
    Bound<Node> scrollViewPuzzle{this, "ROOT/__ScrollViewPuzzle"};
    Bound<Node> scrollViewAchievement{this, "ROOT/__ScrollViewAchievement"};
    Bound<Node> scrollViewHoliday{this, "ROOT/__ScrollViewHoliday"};
    Bound<Button, Image, Animator> cardPackageBtn{this, "ROOT/__cardPackageBtn"};
    Bound<Toggle> toggleRestaurants{this, "ROOT/ToggleGroup/__ToggleRestaurants"};
    // The red point is a child of its toggle, not of the page, so it does not depend on whether
    // the page's scroll view is shown.
    Bound<Node> redPointRestaurants{toggleRestaurants, "__RedPointRestaurants"};
    Bound<Toggle> toggleNPC{this, "ROOT/ToggleGroup/__ToggleNPC"};
    Bound<Node> redPointNPC{toggleNPC, "__RedPointNPC"};
    Bound<Toggle> togglePuzzle{this, "ROOT/ToggleGroup/__TogglePuzzle"};
    Bound<Node> redPointPuzzle{togglePuzzle, "__RedPointPuzzle"};
    Bound<Toggle> toggleAchievement{this, "ROOT/ToggleGroup/__ToggleAchievement"};
    Bound<Node> redPointAchievement{toggleAchievement, "__RedPointAchievement"};
    Bound<Toggle> toggleHoliday{this, "ROOT/ToggleGroup/__ToggleHoliday"};
    Bound<Node> redPointHoliday{toggleHoliday, "__RedPointHoliday"};
    Bound<Button, Image> closeBtn{this, "ROOT/__closeBtn"};
    // The bar is placed beside ROOT rather than inside it, so a change to the ROOT node does not
    // reach it.
    Nested<GalleryTopUIView> galleryTopUI{this, "__GalleryTopUI"};
};

}  // namespace ui
