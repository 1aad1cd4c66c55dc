/*
 * Runs two windows that lead to each other: the offer of the reward, and a preview of its
 * buildings in the town. The offer either claims, sends the player on to the next level, or closes
 * itself and opens the preview. The preview remembers who opened it in from, and its way back
 * reopens that window.
 */
#include "game/home/daily/ui_welfare_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/deco/deco_manager.h"
#include "game/home/daily/old_user_reward_model.h"
#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/home/screen/level_number.h"
#include "game/ui/popup_manager.h"

namespace home {

void UIWelfareController::Open() { UIManager::OpenWindow<UIWelfareController>("UIWelfare/UIWelfare"); }

void UIWelfareController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.play, &UIWelfareController::OnPlayClick);
    BindEvent(view.preview, &UIWelfareController::OnPreviewClick);
    BindEvent(view.close, &UIWelfareController::OnCloseClick);
    Refresh();
}

void UIWelfareController::Refresh() {
    // With nothing to claim the texts stay as the prefab has them.
    if (!OldUserRewardModel::Instance().CanClaim()) return;
    if (OldUserRewardModel::Instance().IsRewardUnlock()) {
        view.playText->SetTerm("UI_old_user_reward_btn_claim");
        view.description->SetTerm("UI_old_user_reward_desc2");
        return;
    }
    view.playText->SetTerm("UI_old_user_reward_btn_go");
    view.description->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_old_user_reward_desc1", LevelNumberText(OldUserRewardModel::RewardUnlockLevel())));
}

void UIWelfareController::OnPlayClick() {
    // The model outlives the window, so it can still be used after Close. CanClaim is asked again
    // because it may have changed since Refresh.
    OldUserRewardModel& welfare = OldUserRewardModel::Instance();
    if (!welfare.CanClaim()) return;
    Close();
    if (welfare.IsRewardUnlock()) return welfare.Claim();
    if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
}

void UIWelfareController::OnPreviewClick() {
    Close();
    UIWelfarePreviewBuildingController::Open(BeginnerSignInModel::PreviewFrom::OldUserReward);
}

void UIWelfareController::OnCloseClick() {
    // In this class only the close button ends the popup stage; play and preview leave it alone.
    PopupManager::Instance().FinishCurrentStage(false);
    PlayDisappearAnim();
}

void UIWelfarePreviewBuildingController::Open(BeginnerSignInModel::PreviewFrom from) {
    // from is set on the window that OpenWindow returns, so PrivateAwake and OnOpenWindow can't
    // count on it.
    UIManager::OpenWindow<UIWelfarePreviewBuildingController>("UIWelfare/UIWelfarePreviewBuilding")->from = from;
}

void UIWelfarePreviewBuildingController::PrivateAwake() {
    BindEvent("BottomGroup/BackButton", &UIWelfarePreviewBuildingController::OnBackClick);
}

void UIWelfarePreviewBuildingController::OnOpenWindow(const UIWindowData&) {
    OldUserRewardModel::Instance().OnPreview();
}

// Here, so that the town comes back to life however the window goes.
void UIWelfarePreviewBuildingController::OnCloseWindow(bool) {
    // The world may already be gone when the window closes, and then there is nothing to restore.
    if (Ref world = DecoManager::Current()->CurrentWorld)
        world->ExistFestivalViewMode(OldUserRewardModel::BuildingList());
}

bool UIWelfarePreviewBuildingController::OnBack() {
    OnBackClick();
    return true;
}

void UIWelfarePreviewBuildingController::OnBackClick() {
    Disappear();
    // Any origin other than BeginnerSignIn, the default value included, leads to the welfare
    // window.
    if (from == BeginnerSignInModel::PreviewFrom::BeginnerSignIn) return UIBeginnerSignInController::Open();
    UIWelfareController::Open();
}

}  // namespace home
