// The store window and its gem packs.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/bound_scroll_view.h"

namespace ui {

// One menu button of the store window.
struct StoreUImenuButtonView : CodeGenView {
    Bound<Button, Image> self{this, ""};
    BoundText text1{this, "__Text1"};
    BoundText text2{this, "__Text2"};
};

// The store window with its three menus.
struct StoreUIView : CodeGenView {
    VIEW(StoreUIView, "Prefabs/UI/Common/StoreUI")
    ASSET_PATHS("Common/StoreUI")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Button> close{this, "close"};
    Bound<Node> diamondDiscount{this, "Image2/__DiamondDiscount"};
    // The path starts at diamondDiscount, not at the window, so diamondDiscount has to be declared
    // above this line: C++ initialises members in the order of their declaration.
    BoundText timerText{diamondDiscount, "TimerGroup/__TimerText"};
    BoundScrollView scrollView1{this, "Store/Image/__ScrollView1"};
    // Looked up from scrollView1, which makes the whole path
    // Store/Image/__ScrollView1/Viewport/__GridLayoutGroupContent. It binds an Image, while its
    // counterpart in the second list binds a Node.
    Bound<Image> gridLayoutGroupContent{scrollView1, "Viewport/__GridLayoutGroupContent"};
    BoundScrollView scrollView2{this, "Store/Image/__ScrollView2"};
    Bound<Node> gridLayoutGroupContent2{scrollView2, "Viewport/__GridLayoutGroupContent2"};
    // The three buttons share one view type, so a change to StoreUImenuButtonView reaches all of
    // them.
    Nested<StoreUImenuButtonView> menuButton1{this, "Store/Image/**menuButton1"};
    Nested<StoreUImenuButtonView> menuButton2{this, "Store/Image/**menuButton2"};
    Nested<StoreUImenuButtonView> menuButton3{this, "Store/Image/**menuButton3"};
};

}  // namespace ui
