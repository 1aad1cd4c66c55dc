// The store's four gem sales: their buttons, notices and coupons.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/ui/bindings/binding.h"
#include "game/ui/bindings/bound_scroll_view.h"

namespace store {

// What every sale's button has.
struct StoreSaleButtonView : CodeGenView {
    Bound<Button, Animator> self{this, ""};
    Bound<Node> redPoint{this, "Background/__RedPoint"};
    BoundText timerText{this, "__TimerText"};
};

// The buy-get-free sale's button with its red point and timer.
struct StoreSaleBuyGetFreeButtonView : StoreSaleButtonView {
    VIEW(StoreSaleBuyGetFreeButtonView, "Prefabs/UI/Cooking/Common/StoreSaleBuyGetFreeButton")
    ASSET_PATHS("Common/StoreSaleBuyGetFreeButton")
};

// What a coupon's card tells: what to buy and what one gets.
struct StoreSaleCardGroupView : CodeGenView {
    BoundText buyText{this, "__BuyText"};
    BoundText getText{this, "__GetText"};
};

// What every coupon's window has.
template <class Card>
struct StoreSaleCouponView : CodeGenView {
    Bound<Node, Image, Canvas> self{this, ""};
    BoundScrollView scrollView{this, "Floor/Image/Mail_content/Content/Scroll View"};
    BoundText timerText{scrollView, "Viewport/Content/Activity/Timer/__TimerText"};
    Nested<Card> cardGroup1{scrollView, "Viewport/Content/Activity/**CardGroup1"};
    Nested<Card> cardGroup2{scrollView, "Viewport/Content/Activity/**CardGroup2"};
    BoundText descText{scrollView, "Viewport/Content/__descText"};
    Bound<Button> button{this, "Floor/Image/Mail_content/Button"};
};

// One card group of the buy-get-free coupon window.
struct StoreSaleBuyGetFreeGetCouponCardGroupView : StoreSaleCardGroupView {};

// The buy-get-free coupon window.
struct StoreSaleBuyGetFreeGetCouponView : StoreSaleCouponView<StoreSaleBuyGetFreeGetCouponCardGroupView> {
    VIEW(StoreSaleBuyGetFreeGetCouponView, "Prefabs/UI/Common/StoreSaleBuyGetFreeGetCoupon")
    ASSET_PATHS("Common/StoreSaleBuyGetFreeGetCoupon")
};

// What the notices of both buy-and-get sales have.
struct StoreSaleBuyGetNoticeView : CodeGenView {
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Node> saleRoot{this, "Root/MainGroup/__saleRoot"};
    BoundText buyText{saleRoot, "__BuyText"};
    BoundText getText{saleRoot, "__GetText"};
    Bound<Button> infoButton{this, "Root/BottomGroup/InfoButton"};
    Bound<Button> checkButton{this, "Root/CheckButton"};
    Bound<Button> closeButton{this, "Root/CloseButton"};
};

// The buy-get-free notice window.
struct StoreSaleBuyGetFreeNoticeView : StoreSaleBuyGetNoticeView {
    VIEW(StoreSaleBuyGetFreeNoticeView, "Prefabs/UI/Common/StoreSaleBuyGetFreeNotice")
    ASSET_PATHS("Common/StoreSaleBuyGetFreeNotice")
};

// The buy-get-spin sale's button with its red point and timer.
struct StoreSaleBuyGetSpinButtonView : StoreSaleButtonView {
    VIEW(StoreSaleBuyGetSpinButtonView, "Prefabs/UI/Cooking/Common/StoreSaleBuyGetSpinButton")
    ASSET_PATHS("Common/StoreSaleBuyGetSpinButton")
};

// One card group of the buy-get-spin coupon window.
struct StoreSaleBuyGetSpinGetCouponCardGroupView : StoreSaleCardGroupView {};

// The buy-get-spin coupon window.
struct StoreSaleBuyGetSpinGetCouponView : StoreSaleCouponView<StoreSaleBuyGetSpinGetCouponCardGroupView> {
    VIEW(StoreSaleBuyGetSpinGetCouponView, "Prefabs/UI/Common/StoreSaleBuyGetSpinGetCoupon")
    ASSET_PATHS("Common/StoreSaleBuyGetSpinGetCoupon")
};

// The buy-get-spin notice window.
struct StoreSaleBuyGetSpinNoticeView : StoreSaleBuyGetNoticeView {
    VIEW(StoreSaleBuyGetSpinNoticeView, "Prefabs/UI/Common/StoreSaleBuyGetSpinNotice")
    ASSET_PATHS("Common/StoreSaleBuyGetSpinNotice")
};

// The window that shows the reward of a buy-get-spin spin.
struct StoreSaleBuyGetSpinRewardView : CodeGenView {
    VIEW(StoreSaleBuyGetSpinRewardView, "Prefabs/UI/Common/StoreSaleBuyGetSpinReward")
    ASSET_PATHS("Common/StoreSaleBuyGetSpinReward")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Node, Canvas> rewardContent{this, "Root/__RewardContent"};
    Bound<Image> iconImage{rewardContent, "StoreSaleBuyGetSpinRewardItem/Root/__IconImage"};
    BoundText quantityText{rewardContent, "StoreSaleBuyGetSpinRewardItem/Root/__QuantityText"};
};

// One reward cell of the spin window.
struct StoreSaleBuyGetSpinSpinCellView : CodeGenView {
    BoundText quantityText{this, "Background/__QuantityText"};
    Bound<Image> iconImage{this, "Background/__IconImage"};
};

// The buy-get-spin spin window with ten reward cells and its spin and claim buttons.
struct StoreSaleBuyGetSpinSpinView : CodeGenView {
    VIEW(StoreSaleBuyGetSpinSpinView, "Prefabs/UI/Common/StoreSaleBuyGetSpinSpin")
    ASSET_PATHS("Common/StoreSaleBuyGetSpinSpin")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Animator> mainGroup{this, "Root/__MainGroup"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell1{mainGroup, "CellGroup/**Cell1"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell2{mainGroup, "CellGroup/**Cell2"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell3{mainGroup, "CellGroup/**Cell3"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell4{mainGroup, "CellGroup/**Cell4"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell5{mainGroup, "CellGroup/**Cell5"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell6{mainGroup, "CellGroup/**Cell6"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell7{mainGroup, "CellGroup/**Cell7"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell8{mainGroup, "CellGroup/**Cell8"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell9{mainGroup, "CellGroup/**Cell9"};
    Nested<StoreSaleBuyGetSpinSpinCellView> cell10{mainGroup, "CellGroup/**Cell10"};
    Bound<Button> spinButton{mainGroup, "SpinButton"};
    Bound<Button> claimButton{mainGroup, "ClaimButton"};
};

// The handsel-multiples sale's button with its multiple, red point and timer.
struct StoreSaleHandselMultiplesButtonView : StoreSaleButtonView {
    VIEW(StoreSaleHandselMultiplesButtonView, "Prefabs/UI/Cooking/Common/StoreSaleHandselMultiplesButton")
    ASSET_PATHS("Common/StoreSaleHandselMultiplesButton")
    BoundText handselMultiplesNum{this, "Background/IconImage1/__handselMultiplesNum"};
};

// The handsel-multiples notice window.
struct StoreSaleHandselMultiplesNoticeView : CodeGenView {
    VIEW(StoreSaleHandselMultiplesNoticeView, "Prefabs/UI/Common/StoreSaleHandselMultiplesNotice")
    ASSET_PATHS("Common/StoreSaleHandselMultiplesNotice")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    BoundText handselMultiplesNum{this, "Root/__handseMultiplesRoot/Background/__handseMultiplesNum"};
    Bound<Button> infoButton{this, "Root/BottomGroup/InfoButton"};
    Bound<Button> checkButton{this, "Root/CheckButton"};
    Bound<Button> closeButton{this, "Root/CloseButton"};
};

// The second-discount sale's button with its red point and timer.
struct StoreSaleSecondDiscountButtonView : StoreSaleButtonView {
    VIEW(StoreSaleSecondDiscountButtonView, "Prefabs/UI/Cooking/Common/StoreSaleSecondDiscountButton")
    ASSET_PATHS("Common/StoreSaleSecondDiscountButton")
};

// One card group of the second-discount coupon window, with its discount number.
struct StoreSaleSecondDiscountGetCouponCardGroupView : StoreSaleCardGroupView {
    BoundText secondDiscountNum{this, "__secondDiscountNum"};
};

// The second-discount coupon window.
struct StoreSaleSecondDiscountGetCouponView : StoreSaleCouponView<StoreSaleSecondDiscountGetCouponCardGroupView> {
    VIEW(StoreSaleSecondDiscountGetCouponView, "Prefabs/UI/Common/StoreSaleSecondDiscountGetCoupon")
    ASSET_PATHS("Common/StoreSaleSecondDiscountGetCoupon")
};

// The second-discount notice window.
struct StoreSaleSecondDiscountNoticeView : CodeGenView {
    VIEW(StoreSaleSecondDiscountNoticeView, "Prefabs/UI/Common/StoreSaleSecondDiscountNotice")
    ASSET_PATHS("Common/StoreSaleSecondDiscountNotice")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Node> secondDiscountRoot{this, "Root/__secondDiscountRoot"};
    BoundText secondDiscountBuyText{secondDiscountRoot, "Background/__secondDiscountBuyText"};
    BoundText secondDiscountGetText{secondDiscountRoot, "Background/__secondDiscountGetText"};
    BoundText secondDiscountNum{secondDiscountRoot, "Background/__secondDiscountNum"};
    Bound<Button> infoButton{this, "Root/BottomGroup/InfoButton"};
    Bound<Button> checkButton{this, "Root/CheckButton"};
    Bound<Button> closeButton{this, "Root/CloseButton"};
};

}  // namespace store
