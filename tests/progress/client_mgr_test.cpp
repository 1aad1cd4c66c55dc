/*
 * Plays wins, keys, town areas and world changes on small test worlds and checks which levels,
 * rounds, restaurants and worlds they open. The thousands of a level id go with its restaurant:
 * 2011 belongs to restaurant 2 and 4011 to restaurant 4. Tests write either through the client
 * manager or straight into the save, then read the models. Where a value must survive,
 * CrashAndLogIn, LogIn or Init loads it again first.
 */
#include "game/config/cooking/level_progress.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/account.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/deco/storage_decoration.h"
#include "tests/progress/small_worlds.h"
#include "tests/support/server_stand_in.h"

namespace progress {

class Progress : public SmallWorlds {
protected:
    // The world is fixed at 1, so areas of other worlds cannot be set with this.
    static void SetArea(int areaId, int state) { UserDataMoudule::GetStorageArea(1, areaId).State = state; }
};

TEST_F(Progress, OnlyMainLevelsMoveThePlayerOn) {
    // The rows build on each other, so their order matters. After 1021 the wins of 1012, 1901 and
    // 6011 count as passed but leave the highest level at 1021 and the current one at 1031. After
    // 4041 the current level stays 4041 itself.
    for (auto [won, highest, current] : {std::tuple{1011, 1011, 1021},
                                         {1021, 1021, 1031},
                                         {1012, 1021, 1031},
                                         {1901, 1021, 1031},
                                         {6011, 1021, 1031},
                                         {4041, 4041, 4041}}) {
        Client().FinishLevel(won);
        EXPECT_TRUE(CommonUtils::IsPassedLevel(won));
        EXPECT_EQ(std::pair(Client().MainMaxLevel(), Client().MainCurrentLevelId), std::pair(highest, current)) << won;
    }
}

TEST_F(Progress, AWinWithACallbackLeavesTheModelsAlone) {
    bool wasPassed = false;
    // The win is already saved when the callback runs, while the model of 1011 still says Normal
    // afterwards. A caller that passes a callback can't count on the models having been brought up
    // to date.
    Client().FinishLevel(1011, [&] { wasPassed = CommonUtils::IsPassedLevel(1011); });
    EXPECT_TRUE(wasPassed);
    EXPECT_EQ(Level(1011).LevelState, LevelState::Normal);
}

// Reaching level 1021 sends the message. When it fails, the next win sends it again, whichever
// level that is, and after an answer further wins send nothing.
TEST_F(Progress, TheInviterIsToldUntilTheServerHasAnswered) {
    ServerStandIn api;
    GameConfigManager::Instance().GlobalConfig.InviteRewardLevel = 1021;
    Win({1011});
    EXPECT_EQ(api.Waiting(), 0);
    Win({1021});
    api.Fail(ErrorCode::NetworkError);
    Win({1012});
    api.Answer(SInviteFinished());
    Win({1013});
    EXPECT_EQ(api.Waiting(), 0);
}

TEST_F(Progress, RoundKeysOpenARoundOnceAndLeaveTheTownItsOwn) {
    Win({1011, 1021});
    // The result is -1 both when the keys fall short and when a round opens within the same
    // restaurant, so the level's state has to tell the two apart. Only a newly opened restaurant
    // gives its id, as 2011 does below.
    EXPECT_EQ(Client().UnlockRoundByLevelId(1031, 2, true), -1);
    EXPECT_EQ(Level(1031).LevelState, LevelState::KeyBox);

    Win({1022});
    KeyModel::Instance().AddKey(3, {}, ResourceId::Key);
    // The second tap must cost nothing. Five keys have come in and the round takes two: three are
    // left, where paying twice would leave one.
    for (int tap = 0; tap < 2; ++tap) EXPECT_EQ(Client().UnlockRoundByLevelId(1031, 2, true), -1);
    EXPECT_EQ(Level(1031).LevelState, LevelState::Normal);
    CrashAndLogIn();
    EXPECT_EQ(Level(2011).LevelState, LevelState::KeyBox);
    EXPECT_EQ(KeyModel::PlayerKeys(), 3);
    // The record and the town's own count stay at 5, since opening rounds lowers only the player's
    // keys.
    EXPECT_EQ(KeyModel::PlayerKeysRecord(), 5);
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Key), 5);

    EXPECT_EQ(Client().UnlockRoundByLevelId(2011, 2, true), 2);
    EXPECT_EQ(CookingDataUtils::GetNewestRestaurantId(), 2);
}

TEST_F(Progress, ARestaurantIsOpenedAlsoWithoutTheKeysForItsRound) {
    // A round costs two keys. With one key the restaurant opens, nothing is paid and the highest
    // round stays 0; with three, two are paid and round 2 is reached.
    for (auto [keys, left, round] : {std::tuple{1, 1, 0}, {3, 1, 2}}) {
        Client().ClearCookingData();
        Client().EnterWorld(1);
        KeyModel::Instance().Debug_AddKey(keys);
        Client().UnlockNewRestaurant(2);
        EXPECT_EQ(OpenedMaps(), List({1, 2}));
        EXPECT_EQ(std::pair(KeyModel::PlayerKeys(), Client().MainMaxRoundId()), std::pair(left, round));
    }
}

TEST_F(Progress, ANewWorldTakesEveryKeyAndIsThereAfterARestart) {
    WinFirstWorld();
    KeyModel::Instance().AddKey(5, {}, ResourceId::Key);
    EXPECT_FALSE(Client().IsNextWorldUnlocked());
    // Unlocking takes all keys but does not move the player: the current world stays 1 until
    // EnterWorld.
    Client().UnlockNewWorld(2);
    EXPECT_TRUE(Client().IsNextWorldUnlocked());
    EXPECT_EQ(KeyModel::PlayerKeys(), 0);
    EXPECT_EQ(Client().CurrWorldId, 1);

    Client().EnterWorld(2);
    CrashAndLogIn();
    EXPECT_EQ(Client().WorldIdMax(), 2);
    EXPECT_EQ(Level(4011).LevelState, LevelState::Normal);
    EXPECT_TRUE(Client().GetRestaurantModel(4)->IsOpenAnimationPlayed());
}

TEST_F(Progress, OldRoundNumbersAreTranslatedOnce) {
    for (auto [saved, keys, now] : {std::tuple{8, 0, 2}, {9, 3, 1}, {9, 99, 9}, {55, 3, 55}}) {
        // Init translates only while this flag is false, so each row clears it. The keys decide
        // too: 9 becomes 1 with 3 keys but stays 9 with 99.
        Cook().IsFixedMaxUnlockRoundId = false;
        Cook().MaxUnlockRoundId = saved;
        Cook().TotalFragmentCount = keys;
        Client().Init();
        EXPECT_EQ(Client().MainMaxRoundId(), now) << saved;
    }
    // The flag is left as the last Init set it, so the 8 that became 2 above is now kept.
    Cook().MaxUnlockRoundId = 8;
    Client().Init();
    EXPECT_EQ(Client().MainMaxRoundId(), 8);
}

TEST_F(Progress, ASaveWhoseKeysDontFitIsRepairedOnce) {
    Win({1011, 1031, 2011});
    Cook().TotalFragmentCount = 1;
    EXPECT_TRUE(Client().CheckCookStorage());
    EXPECT_TRUE(CommonUtils::IsPassedLevel(1042));
    EXPECT_FALSE(CommonUtils::IsPassedLevel(1043) || CommonUtils::IsPassedLevel(1012) ||
                 CommonUtils::IsPassedLevel(2021));
    // Two rounds at two keys each and the one key left make the record of 5. The repair fills in
    // wins up to 1042 to match, and leaves 1012, 1043 and 2021 unpassed.
    EXPECT_EQ(std::tuple(KeyModel::PlayerKeysRecord(), KeyModel::PlayerKeys(), Client().MainMaxRoundId()),
              std::tuple(5, 1, 2));
    EXPECT_EQ(OpenedMaps(), List({1, 2}));

    // The same misfit again, but a save is repaired only once.
    Cook().TotalFragmentCount = 1;
    EXPECT_FALSE(Client().CheckCookStorage());
}

TEST_F(Progress, TheRepairSparesASoundSaveInTheSecondWorldAndOneFromALaterVersion) {
    WinFirstWorld();
    Client().UnlockNewWorld(2);
    Client().EnterWorld(2);
    Win({4011});
    EXPECT_FALSE(Client().CheckCookStorage());

    // Clears the mark of the earlier check, so that the changed save is really looked at. Its last
    // world is 3, and after the login the player stands in world 2.
    Cook().IsCheckCookingStorage = false;
    Cook().MaxLevel = 30011;
    Cook().LastWorldId = 3;
    LogIn();
    EXPECT_FALSE(Client().CheckCookStorage());
    EXPECT_EQ(KeyModel::PlayerKeysRecord(), 7);
    EXPECT_EQ(World().StaticData->WorldId, 2);
}

TEST_F(Progress, TheTownsOpenAreasTellWhatKeysOpenNext) {
    EXPECT_EQ(CookingDataUtils::GetShowKeyTextType(1), ShowKeyTextType::None);
    for (int area : {101, 109}) SetArea(area, 1);
    SetArea(102, 0);
    EXPECT_EQ(Client().GetUnlockMapIds(), List{1});
    EXPECT_EQ(CookingDataUtils::GetShowKeyTextType(1), ShowKeyTextType::UnlockLevels);

    SetArea(102, 2);
    SetArea(109, 3);
    EXPECT_EQ(Client().GetUnlockToggleMapIds(1), List({1, 2}));
    EXPECT_EQ(Client().GetUnlockToggleMapIds(2), List{4});
    // The round is asked for at a price of 0, as no level has been won here. The next round then
    // lies in restaurant 2, which changes the text from levels to a restaurant.
    Client().UnlockRoundByLevelId(1031, 0, true);
    EXPECT_EQ(Client().GetNextUnlockRoundMapId(1), 2);
    EXPECT_EQ(CookingDataUtils::GetShowKeyTextType(1), ShowKeyTextType::UnlockRestaurant);
}

TEST_F(Progress, ARestaurantIsFinishedWithItsKeys) {
    for (int area : {100, 101, 102}) SetArea(area, 2);
    Win({1011, 1021, 1022, 1031, 1041});
    EXPECT_FALSE(Client().IsCollectedCurrentAreaKeys());
    Win({1042});
    EXPECT_TRUE(Client().IsCollectedCurrentAreaKeys());
    EXPECT_FALSE(Client().IsFinishedRestaurant(1, true));
    // Moving area 101 from 2 to 3 takes the answer back, so it rests on the state of the town as
    // well as on the wins.
    SetArea(101, 3);
    EXPECT_FALSE(Client().IsCollectedCurrentAreaKeys());
}

TEST_F(Progress, ChallengesBringNoBoxNearer) {
    Win({1011, 1901, 1911});
    EXPECT_EQ(CookingDataUtils::GetMapRewardProgress(1), 2);
    // The three wins above show as 2 and this one adds a single step, so not every win counts.
    Win({1012});
    EXPECT_EQ(CookingDataUtils::GetMapRewardProgress(1), 3);
}

TEST_F(Progress, AnEventRestaurantOpensWithItsBestKitchenAndIsFoundFromAnyWorld) {
    // The search starts from world 2, and the event's restaurant 6 must be found all the same.
    Client().EnterWorld(2);
    auto offered = [] { return CookingDataUtils::FindActivityLevel(eRestaurantType::SpringDay)->FirstLevelId; };
    EXPECT_EQ(offered(), 6011);
    EXPECT_EQ(FCUpgradeManager::Instance().GetUpgradeItemLevel(6, 7), 2);
    // Each win offers the next level; after the last, 6031, that one is offered again.
    for (auto [won, next] : {std::pair{6011, 6021}, {6021, 6031}, {6031, 6031}}) {
        Win({won});
        EXPECT_EQ(offered(), next);
    }
    EXPECT_EQ(CookingDataUtils::FindContinuousPassLevel(0), nullptr);
}

}  // namespace progress
