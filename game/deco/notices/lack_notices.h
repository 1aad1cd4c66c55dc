// The player is short of what a building costs, and is shown the way to more.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/ui/ui_window_controller.h"

namespace deco {

struct LackNoticeView : View {
    VIEW(LackNoticeView, "Prefabs/UI/UIWorld/NoticeLackOf*")
    Bound<Button> close{this, "notice/MiddleGroup/Title/close"};
    Bound<Button> more{this, "notice/MiddleGroup/ButtonObject/Button"};
};

// Leads to the levels.
class NoticeLackOfKeyController : public UIWindowController {
    COMPONENT(NoticeLackOfKeyController)
public:
    static void Open();

private:
    void PrivateAwake() override;

    LackNoticeView view;
};

struct CrystalOffersView : View {
    VIEW(CrystalOffersView, "Prefabs/UI/UIWorld/NoticeLackOfCrystal")
    struct CrystalItem : View {
        Bound<Button> buy{this, "PriceButtonGroup/PriceButton"};
        Bound<Label> price{buy, "BtnImage/DiscountText"};
        Bound<Image> picture{this, "CommodityImage"};
        Bound<Image> icon{this, "QuantityGroup/IconImage"};
        Bound<Label> amount{this, "QuantityGroup/QuantityText"};
    };

    Nested<CrystalItem> first{this, "notice/MiddleGroup/CrystalGroup/CrystalItem1"};
    Nested<CrystalItem> second{this, "notice/MiddleGroup/CrystalGroup/CrystalItem2"};
};

// Offers two packs, and leads to the store. The picker beneath it comes back when it is closed.
class NoticeLackOfCrystalController : public UIWindowController {
    COMPONENT(NoticeLackOfCrystalController)
public:
    static void Open();

private:
    void PrivateAwake() override;

    void Offer(CrystalOffersView::CrystalItem& item, int shopId);

    LackNoticeView view;
    CrystalOffersView offers;
};

}  // namespace deco
