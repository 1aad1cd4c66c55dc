// The events' pages in the collection gallery.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/slider.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// The download badge of an event's gallery cell, with a progress image and a progress text.
struct DownloadStateView : CodeGenView {
    // This view has no prefab path and is used as a nested part of the event cell below. The badge
    // itself is the Button to listen to.
    Bound<Button> self{this, ""};
    // Progress is shown by an Image and a text that are not linked here, so both need updating
    // together.
    Bound<Image> imageProgress{this, "__ImageProgress"};
    BoundText textProgress{this, "__TextProgress"};
    // A plain Node in spite of its name, so it can be shown or hidden but offers no click.
    Bound<Node> button{this, "__Button"};
};

// An event's cell in the gallery.
struct GalleryActivityCellView : CodeGenView {
    VIEW(GalleryActivityCellView, "Prefabs/UI/Gallery/GalleryActivityCell")
    Bound<Button, Image> image{this, "__Image"};
    BoundText textName{this, "__TextName"};
    // Holds the reward bar, its button and text and the new-card mark. The completed mark is a
    // sibling, so code that switches from one to the other has to change both.
    Bound<Node> rewardState{this, "__RewardState"};
    Bound<Slider> slider{rewardState, "__Slider"};
    Bound<Button, Image, Animator> rewardBtn{rewardState, "__RewardBtn"};
    BoundText rewardProgressTxt{rewardState, "__RewardProgressTxt"};
    Bound<Node> newCardState{rewardState, "__NewCardState"};
    // The full path is __RewardState/__NewCardState/__PlusNumberText. The number therefore lies
    // inside the reward group as well as the new-card mark.
    BoundText plusNumberText{newCardState, "__PlusNumberText"};
    Bound<Image> completedState{this, "__CompletedState"};
    BoundText completedStateText{completedState, "__CompletedStateText"};
    Bound<Node> redPoint{this, "__RedPoint"};
    // Groups the lock and the download badge, which remain separate nodes below it.
    Bound<Node> loadingStateGroup{this, "__LoadingStateGroup"};
    Bound<Image> lockState{loadingStateGroup, "__LockState"};
    // The badge's paths count from this node, so its progress image is at
    // __LoadingStateGroup/__DownloadState/__ImageProgress.
    Nested<DownloadStateView> downloadState{loadingStateGroup, "__DownloadState"};
};

// The thanksgiving page of the gallery.
struct GalleryThanksgivingView : CodeGenView {
    VIEW(GalleryThanksgivingView, "Prefabs/UI/Activities/Thanksgiving/GalleryThanksgiving")
    Bound<Node, Image> self{this, ""};
    Bound<Button, Image> backBtn{this, "ROOT/__backBtn"};
    // Parent of the background button and the eighteen cells. The back button and the card-package
    // button lie beside it under ROOT.
    Bound<Node> contentGroup{this, "ROOT/__ContentGroup"};
    Bound<Button, Image> bgButton{contentGroup, "__BgButton"};
    // The cells count from 1, and the number in the member matches the one in the path. The cell
    // node itself is not bound, just its two looks, which end in the same names for every cell.
    // Whoever sets a cell has to change both, or the two looks may show together.
    Bound<Image> normalState1{contentGroup, "ThanksgivingGalleryCell1/__NormalState"};
    Bound<Image> disabledState1{contentGroup, "ThanksgivingGalleryCell1/__DisabledState"};
    Bound<Image> normalState2{contentGroup, "ThanksgivingGalleryCell2/__NormalState"};
    Bound<Image> disabledState2{contentGroup, "ThanksgivingGalleryCell2/__DisabledState"};
    // The cells are single members, not an array, so code that picks one by number needs its own
    // table. With a table that counts from 0, this cell is entry 2.
    Bound<Image> normalState3{contentGroup, "ThanksgivingGalleryCell3/__NormalState"};
    Bound<Image> disabledState3{contentGroup, "ThanksgivingGalleryCell3/__DisabledState"};
    Bound<Image> normalState4{contentGroup, "ThanksgivingGalleryCell4/__NormalState"};
    Bound<Image> disabledState4{contentGroup, "ThanksgivingGalleryCell4/__DisabledState"};
    Bound<Image> normalState5{contentGroup, "ThanksgivingGalleryCell5/__NormalState"};
    Bound<Image> disabledState5{contentGroup, "ThanksgivingGalleryCell5/__DisabledState"};
    Bound<Image> normalState6{contentGroup, "ThanksgivingGalleryCell6/__NormalState"};
    Bound<Image> disabledState6{contentGroup, "ThanksgivingGalleryCell6/__DisabledState"};
    Bound<Image> normalState7{contentGroup, "ThanksgivingGalleryCell7/__NormalState"};
    Bound<Image> disabledState7{contentGroup, "ThanksgivingGalleryCell7/__DisabledState"};
    Bound<Image> normalState8{contentGroup, "ThanksgivingGalleryCell8/__NormalState"};
    Bound<Image> disabledState8{contentGroup, "ThanksgivingGalleryCell8/__DisabledState"};
    Bound<Image> normalState9{contentGroup, "ThanksgivingGalleryCell9/__NormalState"};
    Bound<Image> disabledState9{contentGroup, "ThanksgivingGalleryCell9/__DisabledState"};
    Bound<Image> normalState10{contentGroup, "ThanksgivingGalleryCell10/__NormalState"};
    Bound<Image> disabledState10{contentGroup, "ThanksgivingGalleryCell10/__DisabledState"};
    Bound<Image> normalState11{contentGroup, "ThanksgivingGalleryCell11/__NormalState"};
    Bound<Image> disabledState11{contentGroup, "ThanksgivingGalleryCell11/__DisabledState"};
    Bound<Image> normalState12{contentGroup, "ThanksgivingGalleryCell12/__NormalState"};
    Bound<Image> disabledState12{contentGroup, "ThanksgivingGalleryCell12/__DisabledState"};
    Bound<Image> normalState13{contentGroup, "ThanksgivingGalleryCell13/__NormalState"};
    Bound<Image> disabledState13{contentGroup, "ThanksgivingGalleryCell13/__DisabledState"};
    Bound<Image> normalState14{contentGroup, "ThanksgivingGalleryCell14/__NormalState"};
    Bound<Image> disabledState14{contentGroup, "ThanksgivingGalleryCell14/__DisabledState"};
    Bound<Image> normalState15{contentGroup, "ThanksgivingGalleryCell15/__NormalState"};
    Bound<Image> disabledState15{contentGroup, "ThanksgivingGalleryCell15/__DisabledState"};
    Bound<Image> normalState16{contentGroup, "ThanksgivingGalleryCell16/__NormalState"};
    Bound<Image> disabledState16{contentGroup, "ThanksgivingGalleryCell16/__DisabledState"};
    Bound<Image> normalState17{contentGroup, "ThanksgivingGalleryCell17/__NormalState"};
    Bound<Image> disabledState17{contentGroup, "ThanksgivingGalleryCell17/__DisabledState"};
    // The last pair. A further cell needs two more members here as well as a place in any table
    // built from them.
    Bound<Image> normalState18{contentGroup, "ThanksgivingGalleryCell18/__NormalState"};
    Bound<Image> disabledState18{contentGroup, "ThanksgivingGalleryCell18/__DisabledState"};
    // Has an Animator besides its Button and Image, and is bound from the view because it lies
    // outside the content group.
    Bound<Button, Image, Animator> cardPackageBtn{this, "ROOT/__cardPackageBtn"};
};

}  // namespace ui
