/*
 * Puts up what stands around the main window: the home button, the coin counter, the announcement,
 * the help and the building preview. Both the button and the announcement lead into
 * HalloweenMainController::Open, while state and resource paths come from the shared Halloween()
 * model. The preview also reports to the guide, which may have a step waiting on its back button.
 */
#include "game/events/halloween/halloween_notices.h"

#include "game/events/halloween/halloween_main_controller.h"
#include "game/guide/guide_sub_system.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/popup_manager.h"

namespace events::halloween {

Ref<Node> HalloweenButtonController::Create(Ref<Node> parent, EActivityType) {
    // A closed event ends here, before the entry is reported, so a button that isn't made isn't
    // counted as shown.
    if (!Halloween().IsActivityOpened()) return nullptr;
    Halloween().SendShowEntryBI();
    return CreateFrom<HalloweenButtonController>(Halloween().GetResFolder() + "/HalloweenButton", parent)->node;
}

void HalloweenButtonController::OnTap() { HalloweenMainController::Open(); }

void HalloweenCoinNum::onAddButtonClick() {
    HalloweenCurrencyNum::onAddButtonClick();
    // The store is looked up after the base handler has run; without a store window, the main
    // window stays as it is.
    if (Ref shop = StoreUIController::GetUI()) shop->PushCacheUI(OpenedWindow<HalloweenMainController>());
}

void HalloweenNoticeController::PrivateAwake() {
    EventNoticeWindow::PrivateAwake();
    BindEvent("Root/ExplainButton", [this] { HalloweenHelpController::Open()->PushCacheUI(this); });
}

void HalloweenNoticeController::OnPlay() {
    HalloweenMainController::Open();
    PopupManager::Instance().BreakPopupChecking();
}

Ref<HalloweenPreviewBuildingController> HalloweenPreviewBuildingController::Open(bool showTitle) {
    Ref window = OpenOfHalloween<HalloweenPreviewBuildingController>("HalloweenPreviewBuilding");
    window->FindObj("Title")->SetActive(showTitle);
    // Registered at each opening, because the target is a node of this very window.
    GuideSubSystem::Instance().RegisterTarget(GuideTargetType::HalloweenPreviewBackButton,
                                              window->FindObj("BottomGroup/BackButton"));
    return window;
}

void HalloweenPreviewBuildingController::LeadBack() {
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::HalloweenPreviewBackButton);
    BuildingPreviewWindow::LeadBack();
}

}  // namespace events::halloween
