/*
 * Prepares levels for tests of how a level ends, and plays on from there. The constructor sends
 * its plan through WithChallenge, which for ChallengeId sets two hooks over those of the caller:
 * one puts the level's files among the assets, the other edits configs that are already loaded.
 * After the end, LoseForGood turns down a last offer, and RunHomeAndHear goes home and returns
 * what the home was told.
 */
#include "tests/cooking/results/result_game.h"

#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/world_config_manager.h"

namespace cooking {

static void ShipChallenge(TestGame& game) {
    game.assets.Put("Configs/Cooking/Map1Config/extralevel.json", R"([{"LevelId": 1901, "MapId": "1",
        "LevelPassValue": 135, "OverlappedDefaultPatience": 40, "ShuffleTimeline": 1}])");
    game.assets.Put("Configs/Cooking/Map1Config/extraleveltimeline.json",
                    R"([{"LevelId": 1901, "Infos": [{"Time": 1, "Foods": [120]}, {"Time": 30, "Foods": [110]}]}])");
}

static void OpenChallenge(TestGame&) {
    GameConfigManager::Instance().RoundConfigs.push_back(
        {900, 900, -1, "[1901,1901]", 0, 1, 1, false, int(ERoundType::ExtraMode)});
    WorldMapConfig& map = WorldConfigManager::Instance().WorldConfigs[0].MapConfigs[0];
    map.DailyCount = 2;
    map.ExtraLevelReward = 7;
    map.RewardAdBonus = 3;
    map.ExtraLevelExp = 30;
    map.UpdateNeedExp = "50,100";
}

static LevelPlan WithChallenge(LevelPlan plan) {
    if (plan.levelId != ResultGame::ChallengeId) return plan;
    plan.around = ShipChallenge;
    plan.before = OpenChallenge;
    plan.isChallenge = true;
    return plan;
}

ResultGame::ResultGame(const LevelPlan& plan) : WindowGame(WithChallenge(plan)) {}

void ResultGame::LoseForGood() {
    End(3);
    Run(OpeningSeconds, 0.1f);
    if (Opened<MoreguestController>()) TapIn<MoreguestController>(Refuse);
}

FsmParamDecoration ResultGame::RunHomeAndHear() {
    std::shared_ptr<FsmParamDecoration> heard;
    // Cleared first, or the wait would stop at once on a message left from before.
    ClientMgr::Instance().EnterWorldParm = nullptr;
    RunUntil([&] { return bool(heard = ClientMgr::Instance().EnterWorldParm); });
    // Copied before the rest of the trip, and left at its defaults if the wait ran out.
    FsmParamDecoration told = heard ? *heard : FsmParamDecoration();
    RunHome();
    return told;
}

}  // namespace cooking
