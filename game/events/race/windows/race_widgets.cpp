/*
 * Shows the race on the home screen and on the win window. Creating the button while the race is
 * open joins the player, and the same button settles the race once its rewards are due. The badge
 * shows the turn's total and then grows by the points of the level.
 */
#include "game/events/race/windows/race_widgets.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/events/race/race_reports.h"
#include "game/events/race/windows/race_main_window.h"

namespace events::race {

constexpr float BadgeWaitsSeconds = 0.8f, BadgeGrowthSeconds = 0.7f;

Ref<Node> ExpressCompeteButtonController::Create(Ref<Node> parent, EActivityType) {
    if (Race().CurrentState() == ActivityState::None) return nullptr;
    SendShowEntryBI();
    if (Race().IsActivityOpened()) Race().SetInvolvedActivity();
    return CreateFrom<ExpressCompeteButtonController>(Race().GetResFolder() + "/ExpressCompeteButton", parent)->node;
}

Text ExpressCompeteButtonController::TimeText() const {
    if (Race().IsActivityOpened()) return Race().GetLeftTimeStr();
    return LocalizationManager::Instance().GetLocalizedString("UI_ExpressCompete_icon_reward");
}

void ExpressCompeteButtonController::ShowState() {
    // The exchange is reached only in the reward phase, as the first condition ends the test
    // before it. So isSettled stays false during the race, and the steps below run once for each
    // button.
    if (!Race().IsActivityInReward() || std::exchange(isSettled, true)) return;
    Race().GetScoreReward();
    Race().SettleRank();
    // The claim and the settling may have changed what HasNews answers, so the mark is set afresh
    // after them.
    view.news->SetActive(HasNews());
}

void ExpressCompeteButtonController::OnTap() { ExpressCompeteRankingListMainUIController::OpenMainUI(); }

// That of the next box, or else of the last.
static int64_t GoalAfter(int64_t score) {
    // Takes the first row above the score, which is the next box only if the rows ascend. With
    // boxes at 100 and 300, a score of 100 gives 300, because a box just reached no longer counts
    // as a goal.
    for (const ExpressCompete2021RewardConfig& row : RaceTables().ScoreRewards())
        if (row.RewardLevel > score) return row.RewardLevel;
    return Race().GetMaxScoreReward();
}

std::optional<WinWidget> ExpressCompeteRankingFloatingObjectController::Create(Ref<Node> parent,
                                                                               LevelCollection& level) {
    int64_t gain = Race().GetPlayerScore(level.LevelId);
    if (gain == 0) return std::nullopt;
    Ref badge = CreateFrom<ExpressCompeteRankingFloatingObjectController>(
        Race().GetResFolder() + "/ExpressCompeteRankingFloatingObject", parent);
    // The goal is fixed from the total before the gain and stays the same while the badge grows.
    // With a total of 340 and a gain of 50, it is first drawn at 340 and then grows to 390, even
    // if that passes the goal.
    int64_t before = Race().GetCurrTurnTotalScore(), goal = GoalAfter(before);
    badge->ShowProgress(before, goal);
    badge->GrowTo(before + gain, goal, BadgeGrowthSeconds).Delay(BadgeWaitsSeconds);
    return badge->AsWinWidget(ResourceId::ExpressCompeteCoin);
}

}  // namespace events::race
