/*
 * Shows one lucky bundle offer and passes the player's answer on. Open creates the window and
 * Refresh gives it its offer, which buying and refusing then use. Buying goes to the model, which
 * closes the window once the payment has succeeded, while refusing closes it here and lets the
 * popup queue move on.
 */
#include "game/store/personal_offers/lucky_bundle_controller.h"

#include "game/core/debug_util.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/personal_offers/offer_reports.h"
#include "game/ui/popup_manager.h"

namespace store {

bool LuckyBundleController::Open(const TableLuckyBundleShopConfig& luckyBundleShopConfig) {
    // The flag is read here but set by the model's Trigger after a successful opening.
    if (LuckyBundleModel::Instance().IsShowingWindow) {
        DebugUtil::Log("幸运礼包：IsShowingWindow");
        return false;
    }
    Ref window = UIManager::OpenWindow<LuckyBundleController>(Path);
    if (window) window->Refresh(luckyBundleShopConfig);
    return bool(window);
}

void LuckyBundleController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &LuckyBundleController::OnClickClose);
    BindEvent(view.cell->buy, &LuckyBundleController::OnBuyClick);
}

void LuckyBundleController::OnBuyClick() { LuckyBundleModel::Instance().Purchase(offer); }

void LuckyBundleController::Refresh(const TableLuckyBundleShopConfig& luckyBundleShopConfig) {
    // A copy, because the model may reload its rows while the window is open.
    offer = luckyBundleShopConfig;
    ReportLuckyBundleShown(offer.id);
    view.cell->Show({offer.shopId, offer.discount, "LuckyBundleAtlas", offer.icon, offer.reward});
}

void LuckyBundleController::OnClickClose() {
    // While the normal notice is active, a tap only swaps it for the give-up notice. The next tap
    // finds it inactive and goes on to report the refusal and close.
    if (view.normalNotice->IsActive()) {
        view.normalNotice->SetActive(false);
        return view.giveUpNotice->SetActive(true);
    }
    ReportLuckyBundleRefused(offer.id);
    Disappear();
    PopupManager::Instance().FinishCurrentStage(true);
}

}  // namespace store
