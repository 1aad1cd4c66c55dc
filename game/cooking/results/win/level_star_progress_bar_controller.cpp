/*
 * Plays the move of a restaurant's bar toward its next box and then closes the window. Open stores
 * the box and the callback and starts Play, which fills the bar from the last count to the current
 * one. A box without rewards ends there, while one with rewards first hands over to the reward
 * window. Both ways end in Finish, which calls the callback once the window has been told to
 * disappear.
 */
#include "game/cooking/results/win/level_star_progress_bar_controller.h"

#include "game/framework/audio_logic_manager.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace cooking {

// The burst counts from the start of Play, beside the bar.
constexpr float BoxBarSeconds = 0.25f, BoxBurstsAtSeconds = 1;
constexpr float SecondsToBoxRewards = 2, SecondsToLeaveClosedBox = 0.5f;  // from the bar's end

void LevelStarProgressBarController::Open(Ref<cooking::LevelCollection> lc, const LevelBoxRewardModel& box,
                                          Function<void()> onClosed) {
    Ref window = UIManager::OpenWindow<LevelStarProgressBarController>("Cooking/LevelFinish/LevelStarProgressBar");
    window->LevelCollection = lc;
    // Kept in the window, because Play refers to it across all its waits.
    window->boxRewardModel = box;
    window->onClosed = std::move(onClosed);
    window->Start(window->Play());
}

void LevelStarProgressBarController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
}

Routine LevelStarProgressBarController::Play() {
    const LevelBoxRewardModel& box = boxRewardModel;
    // With a target of 10, a count of 8 leaves 2 and the box stays closed; a count of 10 leaves 0
    // and opens it. The target must be at least 1, as the share divides by it.
    int left = box.TargetFinishedLevelNum - box.CurrentFinishedLevelNum;
    bool isFull = left <= 0;
    auto share = [&](int finished) { return std::min(float(finished) / float(box.TargetFinishedLevelNum), 1.0f); };

    view.hint->SetText(isFull ? Localized("UI_level_box_reached") : Localized("UI_level_box_left", left));
    view.open->SetActive(isFull);
    view.closed->SetActive(!isFull);
    view.slider->SetValue(share(box.LastFinishedLevelNum));
    ShowCount(box.LastFinishedLevelNum);
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_progress");
    if (isFull) {
        view.animator->Play("LevelStarProgressBar_Appear");
        CallAfter(this, BoxBurstsAtSeconds, [] { AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_reward"); });
    }

    co_await FillTo(view.slider, share(box.CurrentFinishedLevelNum), BoxBarSeconds);
    ShowCount(box.CurrentFinishedLevelNum);
    co_await SecondsOrTap(isFull ? SecondsToBoxRewards : SecondsToLeaveClosedBox);
    // Asks for rewards and not for a full bar, so a reached box with nothing in it closes like an
    // unreached one.
    if (!box.CanClaimRewads()) co_return Finish();

    view.root->SetActive(false);
    // Only shows the rewards, which LevelWin has added to the save before this window opens.
    CommonGetRewardController::Open(box.RewardDict, RewardSource::LevelStarProgressBarController, {}, true,
                                    OwnedCall(this, [this] { Finish(); }));
    CommonGetRewardController::HideBackgroundImage();
}

void LevelStarProgressBarController::ShowCount(int finished) {
    view.progress->SetText(Format("{0}/{1}", finished, boxRewardModel.TargetFinishedLevelNum));
}

void LevelStarProgressBarController::Finish() {
    Disappear();
    onClosed();
}

}  // namespace cooking
