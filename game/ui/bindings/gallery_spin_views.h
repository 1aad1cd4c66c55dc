// The collection gallery's wheel and its rewards.
#pragma once

#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/gallery_top_views.h"

namespace ui {

// A spin cell of the gallery.
struct GallerySpinCellView : CentredView {
    // C++ builds members in declaration order, so a field used as a parent has to stand above the
    // fields that name it: spin before targetImage, button before costButton. A path given with
    // this starts at the view itself, and a path given with another field starts at that field's
    // node. The number text is therefore found at __Button/__CostButton/__NumberText.
    VIEW(GallerySpinCellView, "Prefabs/UI/Gallery/GallerySpinCell")
    Bound<Node, Image> self{this, ""};
    BoundText descriptionText{this, "CellTopGroup/BgImage/__DescriptionText"};
    Bound<Node> spin{this, "__Spin"};
    Bound<Image> targetImage{spin, "TargetShowGroup/__TargetImage"};
    Bound<Button, Image> infoButton{spin, "TargetShowGroup/__InfoButton"};
    BoundText buttonText{infoButton, "__ButtonText"};
    Bound<Node> button{this, "__Button"};
    // The paid and the free button are two separate nodes under one group, and the number text
    // hangs from this one, so a number written there does not appear on freeButton.
    Bound<Button, Image> costButton{button, "__CostButton"};
    BoundText numberText{costButton, "__NumberText"};
    Bound<Button, Image> freeButton{button, "__FreeButton"};
};

// A spin reward cell of the gallery.
struct GallerySpinRewardCellView : CentredView {
    VIEW(GallerySpinRewardCellView, "Prefabs/UI/Gallery/GallerySpinRewardCell")
    Bound<Image> card{this, "__card"};
    Bound<Image> puzzleImage{card, "__PuzzleImage"};
    BoundText cardText{card, "DescriptionGroup/__cardText"};
    // The repeat and new states are siblings under this group, so switching from one to the other
    // takes a change to both nodes.
    Bound<Node> stateGroup{card, "__StateGroup"};
    Bound<Node> repeatState{stateGroup, "__RepeatState"};
    Bound<Image> repeatImagechip{repeatState, "__RepeatImagechip"};
    BoundText repeatText{repeatImagechip, "__RepeatText"};
    Bound<Image> newState{stateGroup, "__NewState"};
    // The item is a sibling of the card, not part of it, so a change to the card's node does not
    // reach the item and the two have to be switched separately.
    Bound<Node> item{this, "__item"};
    Bound<Image> itemImage{item, "__itemImage"};
    BoundText itemText{item, "__itemText"};
};

// The spin reward pop-up of the gallery.
struct GallerySpinRewardView : CentredView {
    VIEW(GallerySpinRewardView, "Prefabs/UI/Gallery/GallerySpinReward")
    Bound<Node, Image> self{this, ""};
    BoundText titleText{this, "GallerySpinReward/TopGroup/__TitleText"};
    BoundText text{this, "GallerySpinReward/BottomGroup/__Text"};
    Bound<Button, Image> oneMoreButton{this, "GallerySpinReward/BottomGroup/Buttons/__OneMoreButton"};
    // The number belongs to the one-more button; freeButton is a node of its own with no text
    // bound.
    BoundText numberText{oneMoreButton, "__NumberText"};
    Bound<Button, Image> freeButton{this, "GallerySpinReward/BottomGroup/Buttons/__FreeButton"};
    Bound<Button, Image> nextButton{this, "GallerySpinReward/BottomGroup/Buttons/__NextButton"};
    // The bar's own paths start at this node, so its coin is found at
    // __GalleryTopUI/TopUILayout/__Coin.
    Nested<GalleryTopUIView> galleryTopUI{this, "__GalleryTopUI"};
};

// The spin wheel of the gallery.
struct GallerySpinView : CentredView {
    VIEW(GallerySpinView, "Prefabs/UI/Gallery/GallerySpin")
    Bound<Node, Image> self{this, ""};
    // The ten prize segments hang from this node, so a turn applied here carries them all, while
    // pointerGroup lies outside it and stays where it is.
    Bound<Node> roundnessGroup{this, "GallerySpin/MiddelGroup/SpinGroup/RoundnessGroup"};
    // Segment 1 has its prize group bound as a field, so its image and number use short paths.
    Bound<Node> targetPrizeGroup{roundnessGroup, "RoundnessGroup1/YellowCell/TargetPrizeGroup"};
    Bound<Image> targetPrize1{targetPrizeGroup, "__TargetPrize"};
    BoundText numberText1{targetPrizeGroup, "__NumberText"};
    // Segments 2 to 10 spell out the whole path from roundnessGroup instead. The depth is the same
    // as for segment 1, so the ten pairs can be treated alike once bound.
    Bound<Image> targetPrize2{roundnessGroup, "RoundnessGroup2/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText2{roundnessGroup, "RoundnessGroup2/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize3{roundnessGroup, "RoundnessGroup3/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText3{roundnessGroup, "RoundnessGroup3/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize4{roundnessGroup, "RoundnessGroup4/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText4{roundnessGroup, "RoundnessGroup4/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize5{roundnessGroup, "RoundnessGroup5/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText5{roundnessGroup, "RoundnessGroup5/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize6{roundnessGroup, "RoundnessGroup6/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText6{roundnessGroup, "RoundnessGroup6/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize7{roundnessGroup, "RoundnessGroup7/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText7{roundnessGroup, "RoundnessGroup7/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize8{roundnessGroup, "RoundnessGroup8/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText8{roundnessGroup, "RoundnessGroup8/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize9{roundnessGroup, "RoundnessGroup9/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText9{roundnessGroup, "RoundnessGroup9/YellowCell/TargetPrizeGroup/__NumberText"};
    Bound<Image> targetPrize10{roundnessGroup, "RoundnessGroup10/YellowCell/TargetPrizeGroup/__TargetPrize"};
    BoundText numberText10{roundnessGroup, "RoundnessGroup10/YellowCell/TargetPrizeGroup/__NumberText"};
    // This is a sibling of RoundnessGroup under SpinGroup, which keeps the pointer independent of
    // the wheel's rotation.
    Bound<Node> pointerGroup{this, "GallerySpin/MiddelGroup/SpinGroup/__PointerGroup"};
    Bound<Button, Image> spinButton{this, "GallerySpin/__SpinButton"};
    BoundText spinText{spinButton, "__SpinText"};
};

}  // namespace ui
