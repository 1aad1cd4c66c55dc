// The special offer's button at home.
#pragma once

#include "game/store/sale_button_list.h"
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

class SaleButtonListController : public SaleButtonList {
    COMPONENT(SaleButtonListController)
public:
    void Created() override;

private:
    void ReloadFromData() override;
    bool RefreshButton() override { return ctrl && ctrl->Refresh(); }

    Ref<HolidaySaleButtonController> ctrl;
    Text activityBundleId;  // the sale that the button was made for
};

}  // namespace store
