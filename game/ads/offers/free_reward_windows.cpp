/*
 * Offers a reward for a video and, after the video, grants and shows it. The first window shows
 * the first reward of its placement, and its video button starts the video. The video's callback
 * closes that window and calls RVGetRewardController::Open, which gives the reward and opens the
 * second window with it as data. There, both Continue and Back close the window and send icons
 * flying to the resource bar.
 */
#include "game/ads/offers/free_reward_windows.h"

#include "game/ads/rules/ad_reports.h"
#include "game/config/texts/amount_texts.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/ui/res_util.h"

namespace ads {

constexpr int FlyingRewardIcons = 3;

static void ShowVideoReward(UIItemData reward, Image& icon, LocalizeTextMeshUi& amount) {
    icon.sprite = ResUtil::GetIcon(reward.id, ResourceIconType::Big);
    amount.SetText(StringUtils::TimesText(reward));
}

void RVFreeRewardController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &RVFreeRewardController::Disappear);
    BindEvent(view.video, &RVFreeRewardController::OnVideoClick);
}

// If the placement has no reward, the icon and the amount stay as they are.
void RVFreeRewardController::OnOpenWindow(const UIWindowData&) {
    List<UIItemData> rewards = AdLogicManager::GetVideoRewards(Position);
    if (!rewards.empty()) ShowVideoReward(rewards.front(), *view.icon, *view.amount);
}

void RVFreeRewardController::OnVideoClick() {
    ReportFreeVideoTapped();
    // The callback captures nothing, so it doesn't depend on this window still being there when it
    // runs. Nothing is handed over either: Open asks for the reward itself.
    AdLogicManager::TryShowRewardedVideo(Position, [] {
        UIManager::CloseWindow<RVFreeRewardController>();
        RVGetRewardController::Open(Position);
    });
}

void RVGetRewardController::Open(VideoPosition position) {
    List<UIItemData> rewards = AdLogicManager::GetVideoRewards(position);
    if (rewards.empty()) return;
    UIItemData reward = rewards.front();
    // Granted before the window opens, so the reward doesn't hang on the player tapping Continue.
    CommonUtils::AddReward(reward.id, reward.count, {ItemChangeReason::Ads, ToText(int(position))}, false);
    UIManager::OpenWindow<RVGetRewardController>("Cooking/Common/RVGetReward", reward);
}

void RVGetRewardController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.goOn, &RVGetRewardController::OnContinue);
}

void RVGetRewardController::OnOpenWindow(const UIWindowData& data) {
    reward = data.Get<UIItemData>();
    ShowVideoReward(reward, *view.icon, *view.amount);
}

void RVGetRewardController::OnContinue() {
    // Without this check, another tap or Back after the window has closed would send the icons
    // flying again.
    if (!IsWindowOpened()) return;
    Disappear();
    ResUtil::FlyToResBar(ResHostUI::MainUI, reward.id, FlyingRewardIcons, view.icon.node);
}

bool RVGetRewardController::OnBack() {
    OnContinue();
    return true;
}

}  // namespace ads
