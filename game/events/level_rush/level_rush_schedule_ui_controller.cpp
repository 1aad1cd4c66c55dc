/*
 * Plays a win's effect on the rush in the win window. Create draws the state before the credit and
 * hands ShowWin a forecast of the win. ShowWin then either grows the bar alone or has OpenBox play
 * the gift and ShowRewards list what was paid. OpenBox hides nodes of the win window, and
 * ShowRewards must bring them back on every path. IsAnimating stays set until the sequence ends.
 */
#include "game/events/level_rush/level_rush_schedule_ui_controller.h"

#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/events/level_rush/level_rush_controller.h"
#include "game/events/level_rush/level_rush_reports.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/rewards/fly_effect_manager.h"

namespace events::level_rush {

// Seconds from the win window's opening.
constexpr float GrowthBegins = 1.2f, GrowthSeconds = 0.75f, PromotionEnds = 1.5f;
// The box flies from 2.25 to 2.75 seconds, and the gift stays until 4.
constexpr float BoxLeaves = 2.25f, BoxFlightSeconds = 0.5f, BoxShowEnds = 4;

std::optional<WinWidget> LevelRushScheduleUIController::Create(Ref<Node> parent, LevelCollection&) {
    // The step is asked for only while the event is open, so a closed one is left without a
    // pendant.
    const Step* step = Rush().IsActivityOpened() ? Rush().GetCurrentStateRewardConfig() : nullptr;
    if (!step) return std::nullopt;
    Ref pendant = CreateFrom<LevelRushScheduleUIController>(Rush().GetResFolder() + "/LevelRushScheduleUI", parent);
    pendant->ShowStep(*step, Rush().Progress());
    // At full progress, or with the final step already claimed, the win changes nothing and the
    // pendant stays still.
    if (Rush().ProgressAfterWin() > Rush().Progress() && !Rush().IsClaimedReward(step->Id)) {
        pendant->IsAnimating = true;
        // The forecast is taken now: once the win is credited, the same calls would describe the
        // next one.
        pendant->Start(pendant->ShowWin(*step, Rush().ProgressAfterWin(), Rush().StepsOfNextWin()));
    }
    return pendant->AsWinWidget();
}

void LevelRushScheduleUIController::OnTap() { LevelRushController::Open(); }

void LevelRushScheduleUIController::ShowStep(const Step& step, int progress) {
    int start = Rush().StartOf(step);
    // Progress past the step is cut to a full bar: from 3 to 8, a progress of 9 shows 5 of 5.
    ShowProgress(std::min(progress, step.NeedProgress) - start, step.NeedProgress - start);
    view.icon->sprite = BoxSprite(step, Rush().IsClaimedReward(step.Id));
}

// The step and the list are taken by value, because the routine outlives the call that started it
// and references could dangle across its waits.
Routine LevelRushScheduleUIController::ShowWin(Step step, int progress, List<Step> paid) {
    int start = Rush().StartOf(step);
    GrowTo(std::min(progress, step.NeedProgress) - start, step.NeedProgress - start, GrowthSeconds).Delay(GrowthBegins);
    if (paid.empty()) {
        AudioLogicManager::Instance().PlaySound("sfx_ui_levelrush_progress");
        view.animator->Play("LevelRushScheduleUI_Promote");
        co_await Seconds(PromotionEnds);
    } else {
        // Only the first completed step has its box opened here; the rewards of all paid steps are
        // shown together afterwards.
        co_await OpenBox(step);
        // Relies on the win being credited by now, so that State has moved on. After the final
        // step it stays, and its box is drawn open.
        if (const Step* next = Rush().GetCurrentStateRewardConfig()) ShowStep(*next, progress);
        ShowRewards(paid);
    }
    IsAnimating = false;
}

Routine LevelRushScheduleUIController::OpenBox(Step step) {
    view.animator->Play("LevelRushScheduleUI_Open");
    // Undone by comeBack in ShowRewards, which therefore has to follow.
    LevelWinUIController::RefreshNodeState(false);
    Ref<Node> middle = LevelWinUIController::GetLevelRushGiftBoxParentNode();
    Ref<Node> gift = CreateFrom(Rush().GetResFolder() + "/LevelRushScheduleUIGiftOpen", middle);
    Ref<Node> closed = gift->Find("Root/Gift/Closed");
    closed->Get<Image>()->sprite = BoxSprite(step, false);
    gift->Find("Root/Gift/Open")->Get<Image>()->sprite = BoxSprite(step, true);
    co_await Seconds(BoxLeaves);

    AudioLogicManager::Instance().PlaySound("sfx_ui_levelrush_getReward");
    Ref<Node> box = CreateFrom(Rush().GetResFolder() + "/LevelRushFlyBox", view.icon.node);
    box->Get<Image>()->sprite = BoxSprite(step, false);
    // The last two arguments are widths relative to the flying box. If that is 100 wide, the icon
    // 50 and the closed gift 200, they are 0.5 and 1.6.
    FlyEffectManager::Instance().Fly(view.icon.node, closed, box, nullptr, middle, {}, 1, BoxFlightSeconds, 0, false,
                                     view.icon.node->Width() / box->Width(), closed->Width() / box->Width() * 0.8f);
    // The wait above already took 2.25 seconds, so 1.75 remain.
    co_await Seconds(BoxShowEnds - BoxLeaves);
    gift->Destroy();
}

void LevelRushScheduleUIController::ShowRewards(const List<Step>& paid) {
    Map<ResourceId, int> rewards;
    for (const Step& step : paid) {
        ReportStepShown(step);
        // Equal items are summed: two steps with 10 of one id make a single entry of 20.
        for (auto [id, count] : step.RewardList()) rewards[id] += count;
    }
    auto comeBack = [] { LevelWinUIController::RefreshNodeState(true); };
    // Without rewards no window opens whose closing could call comeBack, so it is called directly.
    if (rewards.empty()) return comeBack();
    LevelWinUIController::SetLevelRushRewards(rewards);
    // For show only, as AddProgress does the granting.
    CommonGetRewardController::Open(rewards, RewardSource::Other, {}, true, comeBack);
}

}  // namespace events::level_rush
