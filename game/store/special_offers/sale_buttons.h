// The special offer's button at home.
#pragma once

#include "game/store/special_offers/special_offer_views.h"

namespace store {

// Shows the best discount on offer and its time left; a tap opens the first sale that can be shown.
class HolidaySaleButtonController : public Component {
    COMPONENT(HolidaySaleButtonController)
public:
    void Init();
    // False when nothing is on offer.
    bool Refresh();

private:
    HolidaySaleButtonView view;
    bool SentCollectionBI = false;
};

// Makes that button in its place, which it hides while nothing is on offer.
class SaleButtonListController : public Component {
    COMPONENT(SaleButtonListController)
public:
    static void AddToHome();

private:
    void ReloadFromData();
    Routine Tick();
    void RefreshButton();

    Ref<Node> place;
    Ref<HolidaySaleButtonController> ctrl;
    Text activityBundleId;  // the sale that the button was made for
};

}  // namespace store
