/*
 * Keeps a button in step with whether a video can be shown. A refresh asks the ad logic and stores
 * the answer; a tap acts on that stored answer, so it is only as fresh as the last refresh. The
 * tap either opens the entry's action or shows a tip that closes after a delay.
 */
#include "game/home/screen/video_button.h"

#include "game/ads/ad_logic_manager.h"
#include "game/config/global_defines.h"
#include "game/ui/animation_utils.h"
#include "game/ui/home_buttons.h"
#include "game/ui/home_screen.h"

namespace home {

void VideoButton::Created() {
    view.Bind(node);
    OnClick(view.button, this, &VideoButton::onVideoButtonClick);
    AdRewardedVideoPlacementMonitor::Bind(node, "VideoGemButton");
}

void VideoButton::RefreshVideoButtonState() {
    node->SetActive(HomeButtons::IsEntered(HomeButton::FreeVideo));
    if (!node->IsActive()) return;
    // The exchange yields the old flag, so the first refresh passes true and later ones false,
    // until a tap on a ready video resets it.
    canShowVideo =
        AdLogicManager::CanShowVideo(VideoPosition::VideoGemButton, !std::exchange(isReadinessReported, true));
    leftCount = AdLogicManager::GetLeftTimes(VideoPosition::VideoGemButton);
    view.off->SetActive(!canShowVideo);
    view.on->SetActive(canShowVideo);
    view.reminder->SetActive(canShowVideo && leftCount > 0);
}

void VideoButton::onVideoButtonClick() {
    if (!HomeScreen::IsCanCliciked()) return;
    if (canShowVideo) {
        isReadinessReported = false;
        return HomeButtons::EntryOf(HomeButton::FreeVideo).open();
    }
    view.tipText->SetTerm(leftCount != 0 ? "UI_rv_explain1" : "UI_rv_explain2");
    closeRoutine = Start(ShowTip());
}

Routine VideoButton::ShowTip() {
    view.tip->SetActive(true);
    // A tip still closing from an earlier tap would go on shrinking, so its tweens end and its
    // scale is restored first.
    KillTweens(view.tip);
    view.tip->SetLocalScale(1);
    CommonUtils::TweenOpen(view.tip, {});
    co_await Seconds(GlobalDefines::DelayCloseDuration);
    co_await CommonUtils::TweenClose(view.tip, {});
    view.tip->SetActive(false);
}

void VideoButton::HideVideoTip() {
    // Otherwise the waiting routine would still play its closing on a hidden tip.
    closeRoutine.Stop();
    if (view.tip) view.tip->SetActive(false);
}

}  // namespace home
