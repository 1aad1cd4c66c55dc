/*
 * Opens the window that sells freedom from ads and the notice shown afterwards. The first fills
 * its prices and rewards from RemoveAdModel when it awakes, and its two buy buttons pass their
 * shop ids back to that model, which starts the payment. The notice has one button, which ends the
 * current popup stage and closes it.
 */
#include "game/store/personal_offers/remove_ad_controller.h"

#include "game/store/personal_offers/remove_ad_model.h"
#include "game/store/price_label.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/reward_rows.h"

namespace store {

void RemoveAdController::Open() {
    // The path comes to "RemoveAds/UIRemoveAds", the tail of the prefab path that RemoveAdView
    // names.
    UIManager::OpenWindow<RemoveAdController>(RemoveAdModel::GetUIPath() + "/UIRemoveAds");
}

void RemoveAdController::PrivateAwake() {
    // The view must be bound first, since the events and Refresh below reach the nodes through it.
    view.Bind(node);
    BindEvent(view.close, &RemoveAdController::Disappear);
    BindEvent(view.buyPlain, &RemoveAdController::OnPurchase1Click);
    BindEvent(view.buyBundle, &RemoveAdController::OnPurchase2Click);
    Refresh();
}

void RemoveAdController::Refresh() {
    PriceLabel::Show(view.plainPrice, RemoveAdModel::PlainShopId);
    PriceLabel::Show(view.bundlePrice, RemoveAdModel::BundleShopId);
    List<UIItemData> rewards = RemoveAdModel::RewardList();
    // An empty reward setting hides the place of the first reward, and the check below keeps
    // rewards[0] from being read.
    view.firstReward->SetActive(!rewards.empty());
    if (!rewards.empty()) {
        ShowReward(view.firstReward, rewards[0]);
        // The list is this call's own, so taking the first off changes nothing elsewhere. Of three
        // rewards, one goes to firstReward and two to otherRewards.
        rewards.RemoveAt(0);
    }
    ShowRewards(view.otherRewards, rewards);
}

void RemoveAdController::OnPurchase1Click() { RemoveAdModel::Instance().Purchase(RemoveAdModel::PlainShopId); }

void RemoveAdController::OnPurchase2Click() { RemoveAdModel::Instance().Purchase(RemoveAdModel::BundleShopId); }

void RemoveAdNoticeController::Open() {
    UIManager::OpenWindow<RemoveAdNoticeController>(RemoveAdModel::GetUIPath() + "/UIRemoveAdsNotice");
}

void RemoveAdNoticeController::PrivateAwake() {
    BindEvent("Root/MiddleGroup/ButtonGroup/OkButton", &RemoveAdNoticeController::OnCloseClick);
}

void RemoveAdNoticeController::OnCloseClick() {
    // Closing the window alone would leave the popup manager's current stage unfinished.
    PopupManager::Instance().FinishCurrentStage(false);
    Disappear();
}

}  // namespace store
