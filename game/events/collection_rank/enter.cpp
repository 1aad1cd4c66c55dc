// How the collection ranking is tied into the rooms below it.
#include "game/events/collection_rank/collect_challenge_leaderboard.h"
#include "game/events/collection_rank/collect_challenge_windows.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"

namespace events::collection_rank {

// Lets levels deal with the ranking through an interface, without depending on this room. Its
// answers come from the model and its tables on each call, so it keeps no state.
class RankingForLevels : public CollectionRankInLevel {
    bool IsActivityOpened() const override { return Ranking().IsActivityOpened(); }
    bool CollectsSmiles() const override { return Ranking().CheckCollectionType(CollectionRankCollectionType::Smile); }
    // Rests on the config alone and doesn't ask whether the event is open. No value means that
    // smiles aren't collected, which differs from a ratio of 0.
    std::optional<float> SmilePatience() const override {
        const CollectionRankActivityConfig* ranking = RankingTables().GetCollectionRankConfig();
        bool collects = ranking && ranking->CollectionType == int(CollectionRankCollectionType::Smile);
        return collects ? std::optional(ranking->CollectionSmileRatio) : std::nullopt;
    }
    void AddScoreOfLevel(int smiles) override {
        Ranking().AddScore(smiles);
        // Replaced, not added to, so it holds one win only.
        Ranking().AddScoreInLevel = smiles;
    }
    void CreateLevelShow(Ref<Node> parent, int smiles) override {
        Ref<Node> shown = CreateFrom("Prefabs/UI/Cooking/CollectChallenge/CollectChallengeLevelShow", parent);
        shown->Find("NumberText")->Get<Label>()->text = Format("+{0}", smiles);
    }
    void OpenWarning(LevelCollection& level) override { CollectChallengeWarningController::Open(level); }
};

// EnterFeature hands out the bare address of forLevels, so the object needs an owner that lives on
// after that call.
struct RankingTies : Singleton<RankingTies> {
    RankingForLevels forLevels;
};

void EnterFeature() {
    ActivityModel::Enter<CollectionRankActivityModel>({EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK},
                                                      &CollectChallengeLeaderboardController::PopRankListWindow);
    InLevelEvents::Instance().CollectionRank.Enter(&RankingTies::Instance().forLevels);
    PopupManager::Enter(PopupStage::CheckCollectionRank, [](const HomeArrival&) {
        // The first window that opens ends the chain, so an arrival brings one at most: a task's
        // reward goes before the result, and both before the announcement.
        return PopResult::WindowIf(CollectChallengeLeaderboardController::TryPopClameTaskReward() ||
                                   CollectChallengeLeadController::TryPopClameRankReward() ||
                                   CollectChallengeNoticeController::TryShowNotice());
    });
}

}  // namespace events::collection_rank
