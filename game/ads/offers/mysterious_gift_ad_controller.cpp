/*
 * Shows the mystery gift and lets the player claim it for a video. Open asks the model whether an
 * offer is due, and the window draws its gift as it opens. The first tap on close only changes the
 * mood to the refused one; the second closes. Claiming starts the video with a callback that
 * grants the gift and shows it.
 */
#include "game/ads/offers/mysterious_gift_ad_controller.h"

#include "game/ads/offers/mysterious_gift_ad_c_model.h"
#include "game/ads/rules/ad_reports.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/popup_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace ads {

bool MysteriousGiftAdController::Open() {
    // A yes already starts the pause until the next offer, so it has to be followed by opening the
    // window.
    if (!MysteriousGiftAdCModel::Instance().IsEnableDisplay()) return false;
    UIManager::OpenWindow<MysteriousGiftAdController>("MysteryGift/MysteryGiftUI");
    return true;
}

void MysteriousGiftAdController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &MysteriousGiftAdController::OnCloseClick);
    BindEvent(view.claim, &MysteriousGiftAdController::OnClaimClick);
    AdRewardedVideoPlacementMonitor::Bind(view.claim.node, NameOf(VideoPosition::MysteriousGiftAd));
}

void MysteriousGiftAdController::OnOpenWindow(const UIWindowData&) {
    ReportMysteryGiftShown();
    // Also resets wasRefused, so each opening starts with the first question.
    ShowMood(false);
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_rewardappear");
    // Drawn once per opening and kept, so that the gift reported on claiming is the one granted.
    reward = MysteriousGiftAdCModel::Instance().GetRandomReward();
    PopupManager::Instance().BreakPopupChecking();
}

void MysteriousGiftAdController::ShowMood(bool isRefused) {
    wasRefused = isRefused;
    view.dialog->Play(isRefused ? "MysteryGiftUI_DialogBox_open" : "MysteryGiftUI_DialogBox_Non");
    view.dialogText->SetTerm(isRefused ? "UI_mysteryGift_text_2" : "UI_mysteryGift_text_1");
    view.happy->SetActive(!isRefused);
    view.helpless->SetActive(isRefused);
}

void MysteriousGiftAdController::OnCloseClick() {
    if (wasRefused) return Disappear();
    ShowMood(true);
}

void MysteriousGiftAdController::OnClaimClick() {
    ReportMysteryGiftClaimed(reward);
    // The callback holds its own copy of the gift and no pointer to the window, which is closed
    // below without waiting for the video.
    AdLogicManager::TryShowRewardedVideo(VideoPosition::MysteriousGiftAd, [gift = reward] {
        MysteriousGiftAdCModel::AddReward(gift);
        CommonGetRewardController::Open(List<UIItemData>{gift});
    });
    Disappear();
}

}  // namespace ads
