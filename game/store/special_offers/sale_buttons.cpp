/*
 * Puts the special offer's button on the home screen and keeps its discount and timer current.
 * ReloadFromData builds the button with the look of the first sale that can open, and Refresh then
 * shows the numbers of the best discount, which may be another sale. A tap goes to SaleModel,
 * which chooses the window by itself.
 */
#include "game/store/special_offers/sale_buttons.h"

#include "game/core/events/store_events.h"
#include "game/live/live_hooks.h"
#include "game/store/special_offers/offer_windows.h"
#include "game/store/special_offers/sale_model.h"
#include "game/ui/home_screen.h"

namespace store {

void HolidaySaleButtonController::Init() {
    view.FindChildren(node);
    OnClick(view.holidaySaleButton, this, [] {
        if (HomeScreen::IsCanCliciked()) SaleModel::Instance().OpenSaleSpecialOfferUI();
    });
}

bool HolidaySaleButtonController::Refresh() {
    SaleModel& model = SaleModel::Instance();
    const SaleConfig* best = nullptr;
    // The comparison starts at -1, so a discount of 0 still counts, and it is strict, so of 20, 30
    // and 30 the second is taken.
    for (const Text& id : model.ActivityBundleIdList)
        if (model.CheckIfCanOpen(id) && model.GetConfig(id)->row.Discount > (best ? best->row.Discount : -1))
            best = model.GetConfig(id);
    if (!best) return false;
    if (!std::exchange(SentCollectionBI, true)) ReportOffer(best->ActivityBundleId, OpsEventAction::ShowIcon);
    view.saleNumberText->SetText(ToText(best->row.Discount) + "%");
    view.timerText->SetText(model.GetActivityLeftTimeString(best->ActivityBundleId));
    return true;
}

void SaleButtonListController::Created() {
    // A finished download matters as well, because a sale can't open until its resources are
    // there.
    TakePlace("SpecialOffer", EventEnum::SALE_UPDATE, EventEnum::DOWNLOAD_FINISH);
}

void SaleButtonListController::ReloadFromData() {
    SaleModel& model = SaleModel::Instance();
    if (model.ActivityBundleIdList.empty() || LiveHooks::CanOpenStarterPack()) return;
    const Text* first =
        std::ranges::find_if(model.ActivityBundleIdList, [&](const Text& id) { return model.CheckIfCanOpen(id); });
    if (first == model.ActivityBundleIdList.end() || *first == activityBundleId) return;
    activityBundleId = *first;
    if (Ref<Node> button = CreateButton(model.GetConfig(*first)->look.MainUIButton)) {
        ctrl = button->Add<HolidaySaleButtonController>();
        ctrl->Init();
    }
}

}  // namespace store
