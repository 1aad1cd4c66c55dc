// The thanksgiving event's picture of eighteen pieces.
#pragma once

#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/thanksgiving_views.h"

namespace ui {

// The puzzle purchase window.
struct ThanksgivingPuzzleBuyView : CodeGenView {
    // The compiler checks none of the path strings in this view, so a node that is renamed or
    // moved in the prefab needs the same change here by hand.
    VIEW(ThanksgivingPuzzleBuyView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingPuzzleBuy")
    Bound<Image> root{this, "__ROOT"};
    // All thirty-six cell images below are looked up from this node, and it is itself looked up
    // from root. The order root, contentGroup, cells must stay, as C++ initialises members in the
    // order they are declared and each of them is handed its parent.
    Bound<Node> contentGroup{root, "__ContentGroup"};
    Bound<Button, Image> returnButton{root, "__ReturnButton"};
    // A member's number is the number of its cell in the path, counted from 1, so a piece with the
    // zero-based index 0 belongs to normalState1. The whole path of this one is
    // __ROOT/__ContentGroup/ThanksgivingGalleryCell1/__NormalState.
    Bound<Image> normalState1{contentGroup, "ThanksgivingGalleryCell1/__NormalState"};
    // The two images of a cell are bound as separate siblings, and nothing in this view links
    // them. Code that shows the selected one has to deal with the normal one itself.
    Bound<Image> selectedState1{contentGroup, "ThanksgivingGalleryCell1/__SelectedState"};
    Bound<Image> normalState2{contentGroup, "ThanksgivingGalleryCell2/__NormalState"};
    Bound<Image> selectedState2{contentGroup, "ThanksgivingGalleryCell2/__SelectedState"};
    Bound<Image> normalState3{contentGroup, "ThanksgivingGalleryCell3/__NormalState"};
    Bound<Image> selectedState3{contentGroup, "ThanksgivingGalleryCell3/__SelectedState"};
    Bound<Image> normalState4{contentGroup, "ThanksgivingGalleryCell4/__NormalState"};
    Bound<Image> selectedState4{contentGroup, "ThanksgivingGalleryCell4/__SelectedState"};
    Bound<Image> normalState5{contentGroup, "ThanksgivingGalleryCell5/__NormalState"};
    Bound<Image> selectedState5{contentGroup, "ThanksgivingGalleryCell5/__SelectedState"};
    Bound<Image> normalState6{contentGroup, "ThanksgivingGalleryCell6/__NormalState"};
    Bound<Image> selectedState6{contentGroup, "ThanksgivingGalleryCell6/__SelectedState"};
    Bound<Image> normalState7{contentGroup, "ThanksgivingGalleryCell7/__NormalState"};
    Bound<Image> selectedState7{contentGroup, "ThanksgivingGalleryCell7/__SelectedState"};
    Bound<Image> normalState8{contentGroup, "ThanksgivingGalleryCell8/__NormalState"};
    Bound<Image> selectedState8{contentGroup, "ThanksgivingGalleryCell8/__SelectedState"};
    Bound<Image> normalState9{contentGroup, "ThanksgivingGalleryCell9/__NormalState"};
    Bound<Image> selectedState9{contentGroup, "ThanksgivingGalleryCell9/__SelectedState"};
    // The numbers in the node names have no leading zero. Sorted as text, cell 10 would come
    // before cell 2, so pair cells with pieces by number and not by sorted name.
    Bound<Image> normalState10{contentGroup, "ThanksgivingGalleryCell10/__NormalState"};
    Bound<Image> selectedState10{contentGroup, "ThanksgivingGalleryCell10/__SelectedState"};
    Bound<Image> normalState11{contentGroup, "ThanksgivingGalleryCell11/__NormalState"};
    Bound<Image> selectedState11{contentGroup, "ThanksgivingGalleryCell11/__SelectedState"};
    Bound<Image> normalState12{contentGroup, "ThanksgivingGalleryCell12/__NormalState"};
    Bound<Image> selectedState12{contentGroup, "ThanksgivingGalleryCell12/__SelectedState"};
    Bound<Image> normalState13{contentGroup, "ThanksgivingGalleryCell13/__NormalState"};
    Bound<Image> selectedState13{contentGroup, "ThanksgivingGalleryCell13/__SelectedState"};
    Bound<Image> normalState14{contentGroup, "ThanksgivingGalleryCell14/__NormalState"};
    Bound<Image> selectedState14{contentGroup, "ThanksgivingGalleryCell14/__SelectedState"};
    Bound<Image> normalState15{contentGroup, "ThanksgivingGalleryCell15/__NormalState"};
    Bound<Image> selectedState15{contentGroup, "ThanksgivingGalleryCell15/__SelectedState"};
    Bound<Image> normalState16{contentGroup, "ThanksgivingGalleryCell16/__NormalState"};
    Bound<Image> selectedState16{contentGroup, "ThanksgivingGalleryCell16/__SelectedState"};
    Bound<Image> normalState17{contentGroup, "ThanksgivingGalleryCell17/__NormalState"};
    Bound<Image> selectedState17{contentGroup, "ThanksgivingGalleryCell17/__SelectedState"};
    // The last of the eighteen cells. The members are written out one by one and not held in a
    // list, so one more cell takes two new members here and three in ThanksgivingShareView.
    Bound<Image> normalState18{contentGroup, "ThanksgivingGalleryCell18/__NormalState"};
    Bound<Image> selectedState18{contentGroup, "ThanksgivingGalleryCell18/__SelectedState"};
    // The three buttons at the bottom are looked up from root and not from contentGroup, so they
    // stand outside the group that holds the cells.
    Bound<Button, Image> costButton{root, "BottomGroup/__CostButton"};
    // The node is called __ButtonText under each of the three bottom buttons. Only the parent
    // tells them apart, so the member carries the button's name in front; handing it another
    // parent would still compile and bind another button's text.
    BoundText costButtonButtonText{costButton, "__ButtonText"};
    // A second text of the cost button, beside its caption; neither of the other two bottom
    // buttons has such a number bound.
    BoundText numberText{costButton, "__NumberText"};
    Bound<Button, Image> shareButton{root, "BottomGroup/__ShareButton"};
    BoundText shareButtonButtonText{shareButton, "__ButtonText"};
    // Shares BottomGroup with the cost and share buttons. The view only binds the three and holds
    // no rule about which of them is shown when.
    Bound<Button, Image> checkButton{root, "BottomGroup/__CheckButton"};
    BoundText checkButtonButtonText{checkButton, "__ButtonText"};
    // Looked up from the view and not from root, so the counter is a sibling of __ROOT, and
    // whatever is done to root alone does not go through it. MapleleavesView is defined in
    // thanksgiving_views.h, which is why that header is included above.
    Nested<MapleleavesView> mapleleaves{this, "__Mapleleaves"};
};

// The share picture of the eighteen cards, each in a normal, a selected and a disabled state.
struct ThanksgivingShareView : CodeGenView {
    // The cells have the same names and numbers as in ThanksgivingPuzzleBuyView, but the prefab is
    // another one and the two structs share no base. Code written for the cells of one view does
    // not take the other.
    VIEW(ThanksgivingShareView, "Prefabs/UI/Activities/Thanksgiving/ThanksgivingShare")
    Bound<Node> contentGroup{this, "ThanksgivingShare/__ContentGroup"};
    // Three members for each cell, 18 x 3 = 54 in all, looked up from contentGroup, which
    // therefore has to stay the first member. The whole path here is
    // ThanksgivingShare/__ContentGroup/ThanksgivingGalleryCell1/__NormalState.
    Bound<Image> normalState1{contentGroup, "ThanksgivingGalleryCell1/__NormalState"};
    Bound<Image> selectedState1{contentGroup, "ThanksgivingGalleryCell1/__SelectedState"};
    // This third state is bound only in the share picture; the cells of the purchase window have
    // no counterpart to it. As there, the states of a cell are independent images that the view
    // does not switch.
    Bound<Image> disabledState1{contentGroup, "ThanksgivingGalleryCell1/__DisabledState"};
    Bound<Image> normalState2{contentGroup, "ThanksgivingGalleryCell2/__NormalState"};
    Bound<Image> selectedState2{contentGroup, "ThanksgivingGalleryCell2/__SelectedState"};
    Bound<Image> disabledState2{contentGroup, "ThanksgivingGalleryCell2/__DisabledState"};
    Bound<Image> normalState3{contentGroup, "ThanksgivingGalleryCell3/__NormalState"};
    Bound<Image> selectedState3{contentGroup, "ThanksgivingGalleryCell3/__SelectedState"};
    Bound<Image> disabledState3{contentGroup, "ThanksgivingGalleryCell3/__DisabledState"};
    Bound<Image> normalState4{contentGroup, "ThanksgivingGalleryCell4/__NormalState"};
    Bound<Image> selectedState4{contentGroup, "ThanksgivingGalleryCell4/__SelectedState"};
    Bound<Image> disabledState4{contentGroup, "ThanksgivingGalleryCell4/__DisabledState"};
    Bound<Image> normalState5{contentGroup, "ThanksgivingGalleryCell5/__NormalState"};
    Bound<Image> selectedState5{contentGroup, "ThanksgivingGalleryCell5/__SelectedState"};
    Bound<Image> disabledState5{contentGroup, "ThanksgivingGalleryCell5/__DisabledState"};
    Bound<Image> normalState6{contentGroup, "ThanksgivingGalleryCell6/__NormalState"};
    Bound<Image> selectedState6{contentGroup, "ThanksgivingGalleryCell6/__SelectedState"};
    Bound<Image> disabledState6{contentGroup, "ThanksgivingGalleryCell6/__DisabledState"};
    Bound<Image> normalState7{contentGroup, "ThanksgivingGalleryCell7/__NormalState"};
    Bound<Image> selectedState7{contentGroup, "ThanksgivingGalleryCell7/__SelectedState"};
    Bound<Image> disabledState7{contentGroup, "ThanksgivingGalleryCell7/__DisabledState"};
    Bound<Image> normalState8{contentGroup, "ThanksgivingGalleryCell8/__NormalState"};
    Bound<Image> selectedState8{contentGroup, "ThanksgivingGalleryCell8/__SelectedState"};
    Bound<Image> disabledState8{contentGroup, "ThanksgivingGalleryCell8/__DisabledState"};
    Bound<Image> normalState9{contentGroup, "ThanksgivingGalleryCell9/__NormalState"};
    Bound<Image> selectedState9{contentGroup, "ThanksgivingGalleryCell9/__SelectedState"};
    Bound<Image> disabledState9{contentGroup, "ThanksgivingGalleryCell9/__DisabledState"};
    // From here the cell numbers have two digits, again without padding: cell 9 is followed by
    // ThanksgivingGalleryCell10.
    Bound<Image> normalState10{contentGroup, "ThanksgivingGalleryCell10/__NormalState"};
    Bound<Image> selectedState10{contentGroup, "ThanksgivingGalleryCell10/__SelectedState"};
    Bound<Image> disabledState10{contentGroup, "ThanksgivingGalleryCell10/__DisabledState"};
    Bound<Image> normalState11{contentGroup, "ThanksgivingGalleryCell11/__NormalState"};
    Bound<Image> selectedState11{contentGroup, "ThanksgivingGalleryCell11/__SelectedState"};
    Bound<Image> disabledState11{contentGroup, "ThanksgivingGalleryCell11/__DisabledState"};
    Bound<Image> normalState12{contentGroup, "ThanksgivingGalleryCell12/__NormalState"};
    Bound<Image> selectedState12{contentGroup, "ThanksgivingGalleryCell12/__SelectedState"};
    Bound<Image> disabledState12{contentGroup, "ThanksgivingGalleryCell12/__DisabledState"};
    Bound<Image> normalState13{contentGroup, "ThanksgivingGalleryCell13/__NormalState"};
    Bound<Image> selectedState13{contentGroup, "ThanksgivingGalleryCell13/__SelectedState"};
    Bound<Image> disabledState13{contentGroup, "ThanksgivingGalleryCell13/__DisabledState"};
    Bound<Image> normalState14{contentGroup, "ThanksgivingGalleryCell14/__NormalState"};
    Bound<Image> selectedState14{contentGroup, "ThanksgivingGalleryCell14/__SelectedState"};
    Bound<Image> disabledState14{contentGroup, "ThanksgivingGalleryCell14/__DisabledState"};
    Bound<Image> normalState15{contentGroup, "ThanksgivingGalleryCell15/__NormalState"};
    Bound<Image> selectedState15{contentGroup, "ThanksgivingGalleryCell15/__SelectedState"};
    Bound<Image> disabledState15{contentGroup, "ThanksgivingGalleryCell15/__DisabledState"};
    Bound<Image> normalState16{contentGroup, "ThanksgivingGalleryCell16/__NormalState"};
    Bound<Image> selectedState16{contentGroup, "ThanksgivingGalleryCell16/__SelectedState"};
    Bound<Image> disabledState16{contentGroup, "ThanksgivingGalleryCell16/__DisabledState"};
    Bound<Image> normalState17{contentGroup, "ThanksgivingGalleryCell17/__NormalState"};
    Bound<Image> selectedState17{contentGroup, "ThanksgivingGalleryCell17/__SelectedState"};
    Bound<Image> disabledState17{contentGroup, "ThanksgivingGalleryCell17/__DisabledState"};
    // The last cell. Its number has to agree with the last one in ThanksgivingPuzzleBuyView if
    // both are to show the same set of pieces.
    Bound<Image> normalState18{contentGroup, "ThanksgivingGalleryCell18/__NormalState"};
    Bound<Image> selectedState18{contentGroup, "ThanksgivingGalleryCell18/__SelectedState"};
    Bound<Image> disabledState18{contentGroup, "ThanksgivingGalleryCell18/__DisabledState"};
};

}  // namespace ui
