/*
 * Opens the race's small windows and ties two of them to the track. Playing from the announcement
 * leads there, and so does leaving the rules.
 */
#include "game/events/race/windows/race_notices.h"

#include "game/config/events/event_config.h"
#include "game/events/race/windows/race_main_window.h"
#include "game/events/shared/event_rewards.h"

namespace events::race {

void ExpressCompeteNoticeController::Open() { OpenOfRace<ExpressCompeteNoticeController>("ExpressCompeteNotice"); }

void ExpressCompeteNoticeController::OnPlay() { ExpressCompeteRankingListMainUIController::OpenMainUI(); }

void ExpressCompeteHelpController::Open() { OpenOfRace<ExpressCompeteHelpController>("ExpressCompeteHelp"); }

bool ExpressCompeteHelpController::OnBack() {
    Close();
    // The rules can still be open when the race has gone. Then they just close, as there is no
    // track to go on to.
    if (Race().CurrentState() != ActivityState::None) ExpressCompeteRankingListMainUIController::OpenMainUI();
    return true;
}

void ExpressCompeteTipsController::Open(int rewardId, Ref<Node> target) {
    const auto* reward = FirstRowOf(RaceTables().RewardListConfigs, &ExpressCompete2021RewardConfig::Id, rewardId);
    // The row is looked up before the window is opened, so an unknown id leaves no empty bubble
    // behind.
    if (!reward || OpenedWindow<ExpressCompeteTipsController>()) return;
    Ref tip = OpenOfRace<ExpressCompeteTipsController>("ExpressCompeteTips");
    ShowRewards(tip->TextBack, reward->Items());
    tip->PointAt(target);
}

void ExpressCompeteTipsController::PrivateAwake() {
    isPlayDefaultCloseAudio = false;
    Back = FindObj("Root");
    TextBack = FindObj("Root/RewardsContent");
}

}  // namespace events::race
