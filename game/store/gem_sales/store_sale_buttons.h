// The button at home that leads to a running gem sale.
#pragma once

#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/gem_sales/store_sale_views.h"
#include "game/store/sale_button_list.h"

namespace store {

// Every kind's; each has a template of its own.
class StoreSaleButtonController : public Component {
    COMPONENT(StoreSaleButtonController)
public:
    void SetData(const StoreSaleConfigModel& sale);
    // False once the sale has ended.
    bool Refresh();

private:
    StoreSaleButtonView view;
    uint64_t endTime = 0;
};

// Holds the button of the sale that is shown.
class StoreSaleButtonListController : public SaleButtonList {
    COMPONENT(StoreSaleButtonListController)
public:
    void Created() override;

private:
    void ReloadFromData() override;
    bool RefreshButton() override { return button && button->Refresh(); }

    Ref<StoreSaleButtonController> button;
};

}  // namespace store
