// The button at home that leads to a running gem sale.
#pragma once

#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/gem_sales/store_sale_views.h"

namespace store {

// Every kind's; each has a template of its own.
class StoreSaleButtonController : public Component {
    COMPONENT(StoreSaleButtonController)
public:
    static Ref<StoreSaleButtonController> CreateButton(Ref<Node> parent, const StoreSaleConfigModel& sale);

private:
    Routine CountDown(uint64_t endTime);

    StoreSaleButtonView view;
};

// Holds the button of the sale that is shown, and is hidden without one.
class StoreSaleButtonListController : public Component {
    COMPONENT(StoreSaleButtonListController)
public:
    static void AddToHome();

private:
    void Listen();
    void ReloadFromData();
};

}  // namespace store
