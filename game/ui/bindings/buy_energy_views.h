// The window that sells lives.
#pragma once

#include "engine/motion/animator.h"
#include "engine/ui/canvas.h"
#include "game/ui/bindings/binding.h"

namespace ui {

// Gives the parts of the window that sells lives typed members, so other code needs no path
// strings to reach its buttons, icon and texts. The offer's parts hang from specialOfferGroup, and
// the price label from priceButton. Those parents must stay declared first, because C++
// initialises members in declaration order.
struct BuyEnergyView : CodeGenView {
    PLANNED_VIEW(BuyEnergyView, "Prefabs/UI/*/BuyEnergy")
    Bound<Node, Image, Animator, Canvas> self{this, ""};
    Bound<Button> close{this, "BuyEnergy/close"};
    Bound<Button> btn2Button{this, "BuyEnergy/UI/MidImage2/Btn2Button"};
    Bound<Button> btn1Button{this, "BuyEnergy/UI/MidImage2/Btn1Button"};
    Bound<Button> videoButton{this, "BuyEnergy/UI/MidImage2/VideoButton"};
    // The node name starts with a small b, unlike Btn1Button and Btn2Button beside it.
    Bound<Button> btn3Button{this, "BuyEnergy/UI/MidImage2/btn3Button"};
    Bound<Node> specialOfferGroup{this, "BuyEnergy/__SpecialOfferGroup"};
    Bound<Image> icon{specialOfferGroup, "CommoditesGroup/SpecialPropGroup/SpecialPropCell/__Icon"};
    BoundText quantityText{specialOfferGroup, "CommoditesGroup/SpecialPropGroup/SpecialPropCell/__QuantityText"};
    Bound<Button> priceButton{specialOfferGroup, "BottomGroup/PriceButton"};
    Bound<Label> presentPriceText{priceButton, "__PresentPriceText"};
    BoundText quantityText1{specialOfferGroup, "BottomGroup/DiscountImage/__QuantityText1"};
};

}  // namespace ui
