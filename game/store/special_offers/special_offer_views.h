// The holiday sale: its entry button and its offers.
#pragma once

#include "game/ui/bindings/binding.h"

namespace store {

// The holiday-sale entry button.
struct HolidaySaleButtonView : CentredView {
    VIEW(HolidaySaleButtonView, "Prefabs/UI/Cooking/Common/HolidaySaleButton")
    Bound<Button> holidaySaleButton{this, "__HolidaySaleButton"};
    Bound<Node> saleFlagGroup{holidaySaleButton, "__SaleFlagGroup"};
    BoundText saleNumberText{saleFlagGroup, "__SaleNumberText"};
    BoundText saleDescriptionText{saleFlagGroup, "__SaleDescriptionText"};
    Bound<Image> saleImage{holidaySaleButton, "__SaleImage"};
    BoundText timerText{holidaySaleButton, "__TimerText"};
    Bound<Node> holidaySaleReminder{this, "__HolidaySaleReminder"};
};

// The special-offer sale window with one offer of eight exhibition cells.
struct SpecialOffer1View : CentredView {
    VIEW(SpecialOffer1View, "Prefabs/UI/Common/SpecialOffer1")
    Bound<Node, Image> self{this, ""};
    Bound<Image> targetObjectImage{this, "HolidaySale/MiddelGroup/ShowGroup/__TargetObjectImage"};
    BoundText gemsNumber{this, "HolidaySale/MiddelGroup/ShowGroup/NumberOfTargetObjectGroup/__GemsNumber"};
    Bound<Node> exhibitionGroup1{this, "HolidaySale/MiddelGroup/ShowGroup/ExhibitionGroup/__ExhibitionGroup1"};
    Bound<Image> exhibitionCell1{exhibitionGroup1, "__ExhibitionCell1"};
    Bound<Image> exhibitionCell2{exhibitionGroup1, "__ExhibitionCell2"};
    Bound<Image> exhibitionCell3{exhibitionGroup1, "__ExhibitionCell3"};
    Bound<Image> exhibitionCell4{exhibitionGroup1, "__ExhibitionCell4"};
    Bound<Node> exhibitionGroup2{this, "HolidaySale/MiddelGroup/ShowGroup/ExhibitionGroup/__ExhibitionGroup2"};
    Bound<Image> exhibitionCell5{exhibitionGroup2, "__ExhibitionCell5"};
    Bound<Image> exhibitionCell6{exhibitionGroup2, "__ExhibitionCell6"};
    Bound<Image> exhibitionCell7{exhibitionGroup2, "__ExhibitionCell7"};
    Bound<Image> exhibitionCell8{exhibitionGroup2, "__ExhibitionCell8"};
    Bound<Button, Image> buyButton{this, "HolidaySale/MiddelGroup/__BuyButton"};
    Bound<Label> buyButtonLabel{buyButton, "__Label"};
    BoundText numberText{buyButton, "SaleGroup/__NumberText"};
    Bound<Button, Image> boughtButton{this, "HolidaySale/MiddelGroup/__BoughtButton"};
    BoundText boughtButtonLabel{boughtButton, "__Label"};
    BoundText titleText{this, "HolidaySale/TopGroup/Title/__TitleText"};
    Bound<Button, Image> close{this, "HolidaySale/TopGroup/__Close"};
};

// The special-offer sale window with two offers of six exhibition cells each.
struct SpecialOffer2View : CentredView {
    VIEW(SpecialOffer2View, "Prefabs/UI/Common/SpecialOffer2")
    Bound<Node, Image> self{this, ""};
    Bound<Node> showGroup1{this, "HolidaySale/MiddelGroup/ShowGroupLayout/ShowGroup1"};
    Bound<Image> showGroup1TargetObjectImage{showGroup1, "__TargetObjectImage"};
    BoundText showGroup1GemsNumber{showGroup1, "NumberOfTargetObjectGroup/__GemsNumber"};
    Bound<Node> showGroup1ExhibitionVerticalGroup{showGroup1, "ExhibitionVerticalGroup"};
    Bound<Node> showGroup1ExhibitionHorizontalGroup1{showGroup1ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup1"};
    Bound<Image> showGroup1ExhibitionCell1{showGroup1ExhibitionHorizontalGroup1, "__ExhibitionCell1"};
    Bound<Image> showGroup1ExhibitionCell2{showGroup1ExhibitionHorizontalGroup1, "__ExhibitionCell2"};
    Bound<Node> showGroup1ExhibitionHorizontalGroup2{showGroup1ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup2"};
    Bound<Image> showGroup1ExhibitionCell3{showGroup1ExhibitionHorizontalGroup2, "__ExhibitionCell3"};
    Bound<Image> showGroup1ExhibitionCell4{showGroup1ExhibitionHorizontalGroup2, "__ExhibitionCell4"};
    Bound<Node> showGroup1ExhibitionHorizontalGroup3{showGroup1ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup3"};
    Bound<Image> showGroup1ExhibitionCell5{showGroup1ExhibitionHorizontalGroup3, "__ExhibitionCell5"};
    Bound<Image> showGroup1ExhibitionCell6{showGroup1ExhibitionHorizontalGroup3, "__ExhibitionCell6"};
    Bound<Button, Image> showGroup1BuyButton{showGroup1, "__BuyButton"};
    Bound<Label> showGroup1BuyButtonLabel{showGroup1BuyButton, "__Label"};
    BoundText showGroup1NumberText{showGroup1, "SaleGroup/__NumberText"};
    Bound<Button, Image> showGroup1BoughtButton{showGroup1, "__BoughtButton"};
    BoundText showGroup1BoughtButtonLabel{showGroup1BoughtButton, "__Label"};
    Bound<Node> showGroup2{this, "HolidaySale/MiddelGroup/ShowGroupLayout/ShowGroup2"};
    Bound<Image> showGroup2TargetObjectImage{showGroup2, "__TargetObjectImage"};
    BoundText showGroup2GemsNumber{showGroup2, "NumberOfTargetObjectGroup/__GemsNumber"};
    Bound<Node> showGroup2ExhibitionVerticalGroup{showGroup2, "ExhibitionVerticalGroup"};
    Bound<Node> showGroup2ExhibitionHorizontalGroup1{showGroup2ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup1"};
    Bound<Image> showGroup2ExhibitionCell1{showGroup2ExhibitionHorizontalGroup1, "__ExhibitionCell1"};
    Bound<Image> showGroup2ExhibitionCell2{showGroup2ExhibitionHorizontalGroup1, "__ExhibitionCell2"};
    Bound<Node> showGroup2ExhibitionHorizontalGroup2{showGroup2ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup2"};
    Bound<Image> showGroup2ExhibitionCell3{showGroup2ExhibitionHorizontalGroup2, "__ExhibitionCell3"};
    Bound<Image> showGroup2ExhibitionCell4{showGroup2ExhibitionHorizontalGroup2, "__ExhibitionCell4"};
    Bound<Node> showGroup2ExhibitionHorizontalGroup3{showGroup2ExhibitionVerticalGroup, "__ExhibitionHorizontalGroup3"};
    Bound<Image> showGroup2ExhibitionCell5{showGroup2ExhibitionHorizontalGroup3, "__ExhibitionCell5"};
    Bound<Image> showGroup2ExhibitionCell6{showGroup2ExhibitionHorizontalGroup3, "__ExhibitionCell6"};
    Bound<Button, Image> showGroup2BuyButton{showGroup2, "__BuyButton"};
    Bound<Label> showGroup2BuyButtonLabel{showGroup2BuyButton, "__Label"};
    BoundText showGroup2NumberText{showGroup2, "SaleGroup/__NumberText"};
    Bound<Button, Image> showGroup2BoughtButton{showGroup2, "__BoughtButton"};
    BoundText showGroup2BoughtButtonLabel{showGroup2BoughtButton, "__Label"};
    BoundText titleText{this, "HolidaySale/TopGroup/Title/__TitleText"};
    Bound<Button, Image> close{this, "HolidaySale/TopGroup/__Close"};
};

}  // namespace store
