/*
 * Plays through the small tables of the SmallWorlds fixture and compares what the level, round,
 * restaurant and world models say with numbers that can be counted by hand. Win goes through the
 * client and shows in the models at once. Where a test writes to the save directly, it calls
 * UpdateFromStorage or InitWorldModels before it looks at the models again.
 */
#include "engine/base/numbers.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/spare/world_progress.h"
#include "tests/progress/small_worlds.h"

namespace progress {

using ProgressModels = SmallWorlds;

TEST_F(ProgressModels, ALevelShowsItsStarsAndItsKey) {
    struct Case {
        int won, level, presents;
        LevelState state;
        KeyState key;
    };
    // The cases share one game and build on each other, so their order matters; won 0 means that
    // nothing is played before the look. Level 1011 gives its key with the first star, 1021 with
    // the second, which is why 1021 shows KeyState::Normal after one star and Get after two. A
    // level presents its next star's id until the third, where it stays: 1023 after 1023.
    for (Case c :
         {Case{0, 1011, 1011, LevelState::Normal, KeyState::Normal},
          Case{0, 1021, 1021, LevelState::Locked, KeyState::Hide},
          Case{0, 1031, 1031, LevelState::KeyBox, KeyState::Hide},
          Case{0, 1041, 1041, LevelState::Hide, KeyState::Hide}, Case{0, 2011, 2011, LevelState::Hide, KeyState::Hide},
          Case{0, 1901, 1901, LevelState::Hide, KeyState::Get},
          Case{1011, 1011, 1012, LevelState::Star1, KeyState::Get},
          Case{0, 1021, 1021, LevelState::Normal, KeyState::Normal},
          Case{1021, 1021, 1022, LevelState::Star1, KeyState::Normal},
          Case{1022, 1021, 1023, LevelState::Star2, KeyState::Get},
          Case{1023, 1021, 1023, LevelState::Star3, KeyState::Get}}) {
        if (c.won) Win({c.won});
        const LevelModel& level = Level(c.level);
        EXPECT_EQ(std::tuple(level.LevelId(), level.LevelState, level.KeyState), std::tuple(c.presents, c.state, c.key))
            << c.level << " after " << c.won;
    }
    // GetLevelModel knows a level by the id it presents now. With 1011 won that is 1012, while
    // Level still finds the same model by the old id.
    EXPECT_EQ(World().GetLevelModel(1011), nullptr);
    EXPECT_EQ(World().GetLevelModel(1012), &Level(1011));
    // One key from 1011 and one from 1022.
    EXPECT_EQ(Client().GetRoundModel(0)->GetCollectedKeys(), 2);

    // The third star's id is saved, and the model that Level finds by 1021 shows it: the three ids
    // share one model.
    World().SaveReunlockLevel(1023, true);
    World().UpdateFromStorage();
    EXPECT_EQ(Level(1021).LevelState, LevelState::Reunlock);
}

// A save from before a restaurant grew: what follows the new levels is won already.
TEST_F(ProgressModels, NewLevelsOfARestaurantAreOpenedOneByOneThoughTheNextIsReached) {
    // 1031 and 1041 are left out although the maxima below lie beyond them. The first of the gap
    // opens, and the second stays locked until the first is won.
    for (int levelId : {1011, 1021, 2011}) CommonUtils::LevelPassed(levelId);
    Client().SetMainMaxLevel(2011);
    Client().SetMainMaxRoundId(2);
    Client().InitWorldModels();
    EXPECT_EQ(Level(1031).LevelState, LevelState::Normal);
    EXPECT_EQ(Level(1041).LevelState, LevelState::Locked);
    EXPECT_EQ(Level(2021).LevelState, LevelState::Normal);
    Win({1031});
    EXPECT_EQ(Level(1041).LevelState, LevelState::Normal);
}

TEST_F(ProgressModels, ChallengesThatWereSeenOpeningStayOpenWhenTheirRestaurantGrows) {
    ExtraModeManager& challenges = ExtraModeManager::Instance();
    WorldConfigManager::Instance().WorldConfigs[0].MapConfigMap.at(1)->HasExtraLevel = 2;
    EXPECT_FALSE(challenges.IsExtraModeUnlock(1));
    // No level is won between the two checks, so the saved status of the opening animation is what
    // opens the challenges.
    challenges.SaveUnlockAnimationStatus(1, ExtraModeManager::UnlockAnimationType::MapLevelPropertyTab, false);
    EXPECT_TRUE(challenges.IsExtraModeUnlock(1));
}

TEST_F(ProgressModels, RoundsAndRestaurantsCostWhatTheOneBeforeGives) {
    // World 1 has 2 + 2 levels in restaurant 1, 2 challenges, 2 levels in restaurant 2 and 3 in
    // restaurant 6, which makes 11. The 6 main ones leave out the challenges and the spring round.
    EXPECT_EQ(World().Levels.size(), 11);
    EXPECT_EQ(World().MainLevels.size(), 6);
    EXPECT_EQ(Client().GetMainLevelMode(5), &Level(2011));
    EXPECT_EQ(Level(1011).KeysCost(), 0);
    // A main level gives one key in all. Round 1 costs the 2 keys of round 0, and restaurant 2 the
    // 4 keys of restaurant 1. The first round of world 2 costs nothing.
    EXPECT_EQ(Level(1041).KeysCost(), 2);
    EXPECT_EQ(Level(2021).AllKeysRecord(), 4);
    EXPECT_EQ(Client().GetRestaurantModel(2)->KeysCost(), 4);
    EXPECT_EQ(Client().GetRestaurantModel(6)->AllKeysRecord, 6);
    EXPECT_EQ(Client().GetWorldModel(2)->Rounds[0]->KeysCost(), 0);
    EXPECT_EQ(OpenedMaps(), List{1});
    EXPECT_TRUE(Client().GetRestaurantModel(1)->IsAvailable());
    EXPECT_FALSE(Client().GetRestaurantModel(2)->IsAvailable());
}

TEST_F(ProgressModels, TheRecommendedLevelIsNewThenWithAKeyThenWithFewestStars) {
    // After 1011 the unplayed 1021 comes first, then 1022 for its key. Then 1012 has fewer stars
    // than the other level, and at two stars each the earlier one, 1013, leads. Once both have
    // three stars the answer is -1.
    for (auto [won, recommended] :
         {std::pair{1011, 1021}, {1021, 1022}, {1022, 1012}, {1012, 1013}, {1013, 1023}, {1023, -1}}) {
        Win({won});
        EXPECT_EQ(World().GetRecommendedNextLevel(), recommended) << won;
    }
}

TEST_F(ProgressModels, TwoFinishedLevelsOfDifferentQuartersAreOfferedAgain) {
    ShipLevels(1, 8);
    Load();
    // The round is set after Load and before the models are built anew, as in LogIn. It now covers
    // the eight levels of restaurant 1.
    GameConfigManager::Instance().RoundConfigs = {{0, 0, -1, "[1011,1083]", 8, 1, 1}};
    Client().InitWorldModels();
    Client().DebugUnlockLevel(1041, 3);
    World().GenerateReunlockLevel(1033);
    EXPECT_TRUE(Cook().ReunlockLevelIds.empty());

    Client().DebugUnlockLevel(1091, 3);
    World().SaveReunlockLevel(1083, true);
    World().UpdateFromStorage();
    // Each turn plays the first level offered by the turn before, so the rule is checked from many
    // starting points. The level just played must not be offered again.
    for (int played = 1083, i = 0; i < 20; ++i, played = *ParseInt(Cook().ReunlockLevelIds[0])) {
        World().GenerateReunlockLevel(played);
        World().UpdateFromStorage();
        ASSERT_EQ(Cook().ReunlockLevelIds.size(), 2);
        // Idx counts from 1, so with eight levels the pairs 1-2, 3-4, 5-6 and 7-8 give the
        // quarters 0 to 3.
        auto quarterOf = [](int nth) { return (Level(*ParseInt(Cook().ReunlockLevelIds[nth])).Idx - 1) / 2; };
        EXPECT_NE(quarterOf(0), quarterOf(1));
        EXPECT_FALSE(CommonUtils::IsReunlockLevel(played));
    }
}

TEST_F(ProgressModels, AWorldsSetsOfStarsAreClaimedInOrder) {
    // Built anew at each call, so that it reads the claims made since the last one.
    auto tally = [] { return WorldProgress(*World().StaticData); };
    EXPECT_FALSE(tally().CanCliamReward());
    Client().DebugUnlockLevel(4011, 2);
    // The step moves on when its reward is claimed, not when the stars are there: both sets are
    // earned already at step 1. Step 3 lies past the last set, and nothing can be claimed.
    for (int step : {1, 2}) {
        EXPECT_EQ(tally().GetCurrStarStep(), step);
        EXPECT_TRUE(tally().CanCliamReward());
        CommonUtils::ClaimWorldProgressReward(1, step);
    }
    EXPECT_EQ(tally().GetCurrStarStep(), 3);
    EXPECT_FALSE(tally().CanCliamReward());
}

}  // namespace progress
