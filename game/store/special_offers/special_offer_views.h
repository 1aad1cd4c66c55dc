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

// What shows one sale: the whole tag of the single window, a <store.offer_half> of the pair's.
struct SaleSpecialOfferCell : View {
    Bound<Image> GemImage{this, "__TargetObjectImage"};
    BoundText GemNumber{this, "NumberOfTargetObjectGroup/__GemsNumber"};
    Bound<Node> ExhibitionGroups{this, "ExhibitionGroup"};  // rows of places for the other rewards
    Bound<Button> BuyButton{this, "__BuyButton"};
    Bound<Label> BuyButtonPrice{BuyButton, "__Label"};
    BoundText BuyButtonDiscount{this, "SaleGroup/__NumberText"};
    Bound<Button> BoughtButton{this, "__BoughtButton"};
};

struct SpecialOfferView : View {
    BoundText titleText{this, "HolidaySale/TopGroup/Title/__TitleText"};
    Bound<Button> close{this, "HolidaySale/TopGroup/__Close"};
};

struct SpecialOffer1View : SpecialOfferView {
    VIEW(SpecialOffer1View, "Prefabs/UI/Common/SpecialOffer1")
    Nested<SaleSpecialOfferCell> showGroup{this, "HolidaySale/MiddelGroup/ShowGroup"};
};

struct SpecialOffer2View : SpecialOfferView {
    VIEW(SpecialOffer2View, "Prefabs/UI/Common/SpecialOffer2")
    Nested<SaleSpecialOfferCell> showGroup1{this, "HolidaySale/MiddelGroup/ShowGroupLayout/ShowGroup1"};
    Nested<SaleSpecialOfferCell> showGroup2{this, "HolidaySale/MiddelGroup/ShowGroupLayout/ShowGroup2"};
};

}  // namespace store
