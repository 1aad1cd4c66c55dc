/*
 * Puts the displayed gem sale on the home screen as a button with a countdown. The list controller
 * asks StoreSaleModel for the sale, creates the template of its kind and hands it over through
 * SetData, which must run before Refresh can use the view and end time.
 */
#include "game/store/gem_sales/store_sale_buttons.h"

#include "game/core/events/store_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/my_main.h"
#include "game/net/api_manager.h"
#include "game/store/gem_sales/store_sale_windows.h"
#include "game/store/store_ui_controller.h"

namespace store {

void StoreSaleButtonController::SetData(const StoreSaleConfigModel& sale) {
    view.Bind(node);
    endTime = sale.EndTime;
    // This second view binds to the same node, for the one template that has a number.
    // StoreSaleData1 of 1 reads as times 2.
    if (StoreSaleHandselMultiplesButtonView multiples;
        sale.kind == StoreSaleGemType::HandselMultiples && multiples.Bind(node))
        multiples.handselMultiplesNum->SetText(Utils::TimesText(sale.StoreSaleData1 + 1));
    OnClick(view.self, this, [] {
        if (HomeScreen::IsCanCliciked()) StoreUIController::Open({});
    });
    ReportSale(sale, OpsEventAction::ShowIcon);
}

bool StoreSaleButtonController::Refresh() {
    if (endTime < APIManager::Instance().GetServerTime()) return false;
    view.timerText->SetText(TimeUntil(endTime));
    return true;
}

void StoreSaleButtonListController::Created() {
    TakePlace("GemSale", EventEnum::STORE_SALE_UPDATE, EventEnum::REFRESH_PURCHASE_STORE);
}

void StoreSaleButtonListController::ReloadFromData() {
    StoreSaleConfigModel sale = StoreSaleModel::Instance().GetDisplayItem();
    // Having no live sale also ends here, because the default model has style None.
    if (sale.displayStyle != StoreSaleGemDisplayStyle::Button ||
        MyMain::myGame().Fsm.CurrentType() == FsmStateType::Activity)
        return RemoveButton();
    // The enum's name is part of the asset path: BuyGetFree gives
    // Common/StoreSaleBuyGetFreeButton. Renaming a kind breaks its button.
    button = CreateButton(Format("Common/StoreSale{0}Button", NameOf(sale.kind)))->Add<StoreSaleButtonController>();
    button->SetData(sale);
}

}  // namespace store
