#include "game/store/gem_sales/store_sale_buttons.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/core/events/store_events.h"
#include "game/framework/my_main.h"
#include "game/net/api_manager.h"
#include "game/store/gem_sales/store_sale_windows.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/animation_utils.h"
#include "game/ui/ui_manager.h"

namespace store {

Ref<StoreSaleButtonController> StoreSaleButtonController::CreateButton(Ref<Node> parent,
                                                                       const StoreSaleConfigModel& sale) {
    Text path = Format("Prefabs/UI/Cooking/Common/StoreSale{0}Button", NameOf(sale.kind));
    Ref<Node> node = ResourcesManager::Instance().LoadResource<Template>(path)->Create(parent);
    Ref<StoreSaleButtonController> button = node->Add<StoreSaleButtonController>();
    button->view.Bind(node);
    if (StoreSaleHandselMultiplesButtonView multiples;
        sale.kind == StoreSaleGemType::HandselMultiples && multiples.Bind(node))
        multiples.handselMultiplesNum->SetText("X" + ToText(sale.StoreSaleData1 + 1));
    OnClick(button->view.self, button.Get(), [] {
        if (HomeScreen::IsCanCliciked()) StoreUIController::Open({});
    });
    ReportSale(sale, OpsEventAction::ShowIcon);
    button->Start(button->CountDown(sale.EndTime));
    return button;
}

Routine StoreSaleButtonController::CountDown(uint64_t endTime) {
    while (endTime >= APIManager::Instance().GetServerTime()) {
        view.timerText->SetText(TimeUntil(endTime));
        co_await Seconds(1);
    }
    node->Parent()->SetActive(false);
}

void StoreSaleButtonListController::AddToHome() {
    Ref<Node> place = HomeScreen::Opened()->FindObj("LeftGroup/SaleGroup/GemSale");
    if (!place->Get<StoreSaleButtonListController>()) place->Add<StoreSaleButtonListController>()->Listen();
}

void StoreSaleButtonListController::Listen() {
    for (const EventName& name : {EventEnum::STORE_SALE_UPDATE, EventEnum::REFRESH_PURCHASE_STORE})
        EventDispatcher::Instance().AddEventListener(name, this, &StoreSaleButtonListController::ReloadFromData);
    ReloadFromData();
}

void StoreSaleButtonListController::ReloadFromData() {
    node->DestroyChildrenNow();
    StoreSaleConfigModel sale = StoreSaleModel::Instance().GetDisplayItem();
    node->SetActive(sale.displayStyle == StoreSaleGemDisplayStyle::Button &&
                    MyMain::myGame().Fsm.CurrentType() != FsmStateType::Activity);
    if (node->IsActive()) StoreSaleButtonController::CreateButton(node, sale);
}

}  // namespace store
