// The store window and its gem packs.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/bound_scroll_view.h"

namespace ui {

// One gem pack, with its price and the marks of the four sales.
struct StorePurchaseItemView : CodeGenView {
    PLANNED_VIEW(StorePurchaseItemView, "Prefabs/UI/UIStore/StorePurchaseItem")
    ASSET_PATHS("Common/StorePurchaseItem")
    Bound<Button, Image> button{this, "__button"};
    Bound<Label> nowPriceText{button, "__nowPriceText"};
    Bound<Label> originalPriceNumber{button, "__originalPriceNumber"};
    Bound<Button, Image, Animator> buyGetSpinButton{this, "__buyGetSpinButton"};
    Bound<Button, Image, Animator> buyGetFreeButton{this, "__buyGetFreeButton"};
    Bound<Image> purchaseIcon{this, "__purchaseIcon"};
    Bound<Node> mostAndBest{this, "__mostAndBest"};
    Bound<Image> mostAndBestBg{mostAndBest, "__mostAndBestBg"};
    Bound<Node> mostAndBestMose{mostAndBest, "__mostAndBestMose"};
    Bound<Node> mostAndBestBest{mostAndBest, "__mostAndBestBest"};
    Bound<Node> priceGroup{this, "__PriceGroup"};
    BoundText nowGemNumber{priceGroup, "__nowGemNumber"};
    BoundText originalGemNumber{priceGroup, "__originalGemNumber"};
    BoundText moreText{this, "__moreText"};
    Bound<Image> noads{this, "__noads"};
    Bound<Image> handselMultiplesRoot{this, "DiamondDiscount/__handselMultiplesRoot"};
    BoundText handselMultiplesNum{handselMultiplesRoot, "__handselMultiplesNum"};
    Bound<Animator> secondDiscountRoot{this, "DiamondDiscount/__secondDiscountRoot"};
    Bound<Image> progressBar{secondDiscountRoot, "__ProgressBar"};
    BoundText progressText{progressBar, "__ProgressText"};
    BoundText secondDiscountBuyText{secondDiscountRoot, "__secondDiscountBuyText"};
    BoundText secondDiscountGetText{secondDiscountRoot, "__secondDiscountGetText"};
    BoundText secondDiscountNum{secondDiscountRoot, "__secondDiscountNum"};
    Bound<Animator> buyGetSpinRoot{this, "DiamondDiscount/__buyGetSpinRoot"};
    Bound<Image> buyGetSpinProgressBar{buyGetSpinRoot, "__buyGetSpinProgressBar"};
    BoundText buyGetSpinProgressText{buyGetSpinProgressBar, "__buyGetSpinProgressText"};
    BoundText buyGetSpinBuyText{buyGetSpinRoot, "__buyGetSpinBuyText"};
    BoundText buyGetSpinGetText{buyGetSpinRoot, "__buyGetSpinGetText"};
    Bound<Animator> buyGetFreeRoot{this, "DiamondDiscount/__buyGetFreeRoot"};
    Bound<Image> buyGetFreeProgressBar{buyGetFreeRoot, "__buyGetFreeProgressBar"};
    BoundText buyGetFreeProgressText{buyGetFreeProgressBar, "__buyGetFreeProgressText"};
    BoundText buyGetFreeBuyText{buyGetFreeRoot, "__buyGetFreeBuyText"};
    BoundText buyGetFreeGetText{buyGetFreeRoot, "__buyGetFreeGetText"};
    Bound<Button> infoButton{this, "DiamondDiscount/InfoButton"};
    Bound<Node> reminderRoot{this, "__ReminderRoot"};
};

// One menu button of the store window.
struct StoreUImenuButtonView : CodeGenView {
    Bound<Button, Image> self{this, ""};
    BoundText text1{this, "__Text1"};
    BoundText text2{this, "__Text2"};
};

// The store window with its three menus.
struct StoreUIView : CodeGenView {
    PLANNED_VIEW(StoreUIView, "Prefabs/UI/Common/StoreUI")
    ASSET_PATHS("Common/StoreUI")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Button> close{this, "close"};
    Bound<Node> diamondDiscount{this, "Image2/__DiamondDiscount"};
    BoundText timerText{diamondDiscount, "TimerGroup/__TimerText"};
    BoundScrollView scrollView1{this, "Store/Image/__ScrollView1"};
    Bound<Image> gridLayoutGroupContent{scrollView1, "Viewport/__GridLayoutGroupContent"};
    BoundScrollView scrollView2{this, "Store/Image/__ScrollView2"};
    Bound<Node> gridLayoutGroupContent2{scrollView2, "Viewport/__GridLayoutGroupContent2"};
    Nested<StoreUImenuButtonView> menuButton1{this, "Store/Image/**menuButton1"};
    Nested<StoreUImenuButtonView> menuButton2{this, "Store/Image/**menuButton2"};
    Nested<StoreUImenuButtonView> menuButton3{this, "Store/Image/**menuButton3"};
};

}  // namespace ui
