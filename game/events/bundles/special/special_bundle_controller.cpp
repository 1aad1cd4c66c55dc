/*
 * Runs the special bundle's window and home button. The window draws the bundle on offer or, when
 * nothing can be bought, the one already purchased, marked as sold. Closing it finishes the popup
 * stage, which is in manual mode if the window opened by itself.
 */
#include "game/events/bundles/special/special_bundle_controller.h"

#include "game/events/bundles/bundle_reports.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"

namespace events::bundles {

void SpecialBundleController::Open() {
    UIManager::OpenWindow<SpecialBundleController>(SpecialBundle().GetUIPath() + "/SpecialBundle");
}

void SpecialBundleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &SpecialBundleController::Close);
    BindEvent(view.cell->buy, [] { SpecialBundle().Purchase(); });
    CountDown(SpecialBundle(), view.time);
    Refresh();
}

void SpecialBundleController::Refresh() {
    SpecialBundleAtivityModel& model = SpecialBundle();
    bool canBuy = model.CanPurchase();
    view.description->SetTerm(canBuy ? "UI_specialsale_text" : "UI_specialsale_text_sold");
    // canBuy also picks the row, so text, cell and sold mark agree. Without a row the cell is
    // hidden, since there is nothing to fill it with.
    const auto* bundle = canBuy ? model.GetActivedActivityConfig() : model.GetPurchasedActivityConfig();
    view.cell.node->SetActive(bundle != nullptr);
    if (bundle)
        view.cell->Show({bundle->ShopId, bundle->Discount, model.GetAtlas(), bundle->Icon, bundle->ItemList, !canBuy});
}

void SpecialBundleController::OnOpenWindow(const UIWindowData&) {
    AudioLogicManager::Instance().PlaySound("sfx_ui_common_openspecial");
}

// However it closes, the popups that wait for it go on.
void SpecialBundleController::OnCloseWindow(bool) {
    PopupManager::Instance().FinishCurrentStage(true);
    HomeScreen::PlayAnimation(HomeScreen::MainUIAnimationType::SpecialBundle);
}

Ref<Node> SpecialBundleButtonController::Create(Ref<Node> parent, EActivityType) {
    // A null answer means no button; the entry is reported only when one is about to be made.
    if (!SpecialBundle().IsActivityOpened()) return nullptr;
    SpecialBundle().SendShowEntryBI();
    return CreateFrom<SpecialBundleButtonController>(SpecialBundle().GetResFolder() + "/SpecialBundleButton", parent)
        ->node;
}

void SpecialBundleButtonController::OnTap() {
    ReportSpecialBundleTapped(SpecialBundle());
    SpecialBundleController::Open();
}

}  // namespace events::bundles
