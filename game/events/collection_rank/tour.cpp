/*
 * Prepares a player for each window of the ranking and leads the tour to it. WithSmiles lists the
 * event and writes the counters straight into the save, past AddScore and its cap; a stop then
 * opens its window by a call or leaves that to the arrival at home.
 */
#include "game/cooking/events/activity_utils.h"
#include "game/events/collection_rank/collect_challenge_leaderboard.h"
#include "game/events/collection_rank/collect_challenge_windows.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"

namespace events::collection_rank {

constexpr EActivityType RankingKind = EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK;

static TourPlayer WithSmiles(int score, int64_t beganMsAgo = DayMs) {
    return {.pastLevel = PastAllEventConditions, .before = [=] {
                ListEvent(RankingKind, beganMsAgo);
                // Uses up the announcement, which would otherwise be due on arrival and get in the
                // way of the window wanted.
                Ranking().TakeNotice();
                Ranking().GetStorageActivityData().CollectionNumber = score;
                Ranking().GetStorageActivityData().TaskCollectionNumber = 12;
            }};
}

static void GoHomeAsWinner(Tour& tour) {
    // TakeResult asks for the reward time, so the event began 73 hours ago here instead of the
    // usual 24.
    TourPlayer winner = WithSmiles(999, 3 * DayMs + HourMs);
    winner.meetsIt = true;
    tour.Home(winner);
}

TOUR_STOP(Smiles, CollectChallengeLeaderboardController) {
    tour.Home(WithSmiles(58));
    CollectChallengeLeaderboardController::PopRankListWindow();
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(SmilesNotice, CollectChallengeNoticeController) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] { ListEvent(RankingKind); }, .meetsIt = true});
}

TOUR_STOP(SmilesTask, CollectChallengeRewardController) {
    tour.Home(WithSmiles(12));
    // Goes through AddScore, so the task stops at its target: 12 and 50 reach any target up to 62.
    Ranking().AddScore(50);
    CollectChallengeLeaderboardController::PopRankListWindow();
}

TOUR_STOP(SmilesResult, CollectChallengeLeadController) { GoHomeAsWinner(tour); }

TOUR_STOP(SmilesPrize, CollectChallengeFinalRewardController) {
    tour.Home(WithSmiles(999));
    CollectChallengeFinalRewardController::Open(1);
}

TOUR_STOP(SmilesWarning, CollectChallengeWarningController) {
    tour.Level(LevelWithEvents, WithSmiles(0));
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    LevelOnTour().ActivityType = RankingKind;
    // The level needs its smiles and its kind of event before the click, which is handled at once.
    LevelOnTour().LevelResult.CurrentSmileCount = 9;
    ActivityUtils::OnClickCloseInMoreguest(LevelOnTour());
}

}  // namespace events::collection_rank
