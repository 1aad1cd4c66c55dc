// How the no-die challenge is tied into the rooms below it.
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_price.h"
#include "game/events/no_die/challenge_results.h"
#include "game/events/no_die/map/challenge_map.h"
#include "game/events/no_die/no_die_challenge_energy_model.h"
#include "game/live/activity_type.h"
#include "game/live/state_activity.h"

namespace events::no_die {

// Answers the level code's questions about the challenge. It keeps no state of its own: answers
// are looked up in the challenge's model and tables by activity level id, and endings are passed
// on to the challenge's windows.
class ChallengeForLevels : public NoDieChallengeInLevel {
    bool IsActivityOpened() const override { return Challenge().IsActivityOpened(); }
    // Returns whether the level is in the tables. For an unknown id the row is left untouched.
    bool LayLevelOver(CopyConfig& restaurantsRow, int activityLevelId) const override {
        const NoDieChallengeLevelConfig* level = ChallengeTables().GetLevelConfig(activityLevelId);
        if (level) restaurantsRow = level->LaidOver(restaurantsRow);
        return level;
    }
    const TimelineConfig* TimelineOf(int activityLevelId) const override {
        return ChallengeTables().GetTimeLineConfigByActivityLevelId(activityLevelId);
    }
    // A level without a kitchen of its own counts its upgrades as level 0. The table is keyed by
    // text, hence the conversion of the id.
    int UpgradeLevelOf(int activityLevelId, int upgradeId) const override {
        const Map<Text, int>* kitchen = ChallengeTables().GetUpgradeConfigByActivityLevelId(activityLevelId);
        return kitchen ? kitchen->Get(ToText(upgradeId)) : 0;
    }
    void OnLevelWon(LevelCollection& level) override {
        // Progress is recorded before the window opens, because that window leads on to the egg or
        // the next level.
        Challenge().FinishLevel(level.ActivityLevelId);
        NoDieChallengeLevelCompletedUIController::Open(level);
    }
    void OnLevelLost(LevelCollection& level) override { NoDieChallengeLevelFailedUIController::Open(level); }
    void OnLevelQuit(LevelCollection& level, bool isFromPause) override {
        NoDieChallengeQuitController::Open(level, isFromPause);
    }
};

// Gives the hook a lasting home, since EnterFeature registers a pointer to it.
struct ChallengeTies : Singleton<ChallengeTies> {
    ChallengeForLevels forLevels;
};

void EnterFeature() {
    constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE;
    ActivityModel::Enter<NoDieChallengeActivityModel>({Kind}, [] { EnterChallengeMap(false); });
    OpenActivityScreens.Enter([](const FsmParamEnterActivity& param) {
        if (param.ActivityType == Kind) NoDieChallengeWorldController::Open(param.RecommendLevel);
    });
    InLevelEvents::Instance().NoDieChallenge.Enter(&ChallengeTies::Instance().forLevels);
    // The life is a stake: with 3 lives, entry leaves 2, and a win brings back the third, refills
    // aside. Entry also sets progress back to the checkpoint, so a level abandoned midway has
    // already cost its block.
    LevelPrice::Instance().OfEvents[Kind] = {
        .payEntry =
            [](const LevelCollection& level) {
                ChallengeLives().CostEnergy(1);
                Challenge().ForceBackToCheckPoint(level.ActivityLevelId);
            },
        .settleWin = [](const LevelCollection&) { ChallengeLives().AddEnergy(1); }};
}

}  // namespace events::no_die
