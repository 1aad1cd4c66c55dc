#include "game/store/special_offers/sale_buttons.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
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
    for (const Text& id : model.ActivityBundleIdList)
        if (model.CheckIfCanOpen(id) && model.GetConfig(id)->row.Discount > (best ? best->row.Discount : -1))
            best = model.GetConfig(id);
    if (!best) return false;
    if (!std::exchange(SentCollectionBI, true)) ReportOffer(best->ActivityBundleId, OpsEventAction::ShowIcon);
    view.saleNumberText->SetText(ToText(best->row.Discount) + "%");
    view.timerText->SetText(model.GetActivityLeftTimeString(best->ActivityBundleId));
    return true;
}

void SaleButtonListController::AddToHome() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    if (home->node->Get<SaleButtonListController>()) return;
    Ref<SaleButtonListController> list = home->node->Add<SaleButtonListController>();
    list->place = home->FindObj("LeftGroup/SaleGroup/SpecialOffer");
    for (const EventName& name : {EventEnum::SALE_UPDATE, EventEnum::DOWNLOAD_FINISH})
        EventDispatcher::Instance().AddEventListener(name, list.Get(), &SaleButtonListController::ReloadFromData);
    list->ReloadFromData();
    list->Start(list->Tick());
}

void SaleButtonListController::ReloadFromData() {
    SaleModel& model = SaleModel::Instance();
    if (model.ActivityBundleIdList.empty() || LiveHooks::CanOpenStarterPack()) return;
    const Text* first =
        std::ranges::find_if(model.ActivityBundleIdList, [&](const Text& id) { return model.CheckIfCanOpen(id); });
    if (first != model.ActivityBundleIdList.end() && *first != activityBundleId) {
        activityBundleId = *first;
        place->DestroyChildrenNow();
        if (auto design = ResourcesManager::Instance().LoadResource<Template>(
                "Prefabs/UI/Cooking/" + model.GetConfig(*first)->look.MainUIButton)) {
            ctrl = design->Create(place)->Add<HolidaySaleButtonController>();
            ctrl->Init();
        }
    }
    RefreshButton();
}

Routine SaleButtonListController::Tick() {
    while (true) {
        co_await Seconds(1);
        RefreshButton();
    }
}

void SaleButtonListController::RefreshButton() { place->SetActive(ctrl && ctrl->Refresh()); }

}  // namespace store
