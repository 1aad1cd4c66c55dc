/*
 * Checks the player's name, heads and red points through PlayerManager, and the filter for bad
 * words. Most tests use three configured heads, of which the first two are free, and look at what
 * is left of a choice after a crash or after a save arrives from the server.
 */
#include <gmock/gmock.h>

#include "engine/draw/atlas.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/bad_word_filter_manager.h"
#include "game/framework/player_manager.h"
#include "game/net/messages/profile.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "tests/support/saved_game.h"

namespace framework {

namespace {

// Puts the head table in place before a test first asks for the player. It is also an Object, so a
// test can register it as the owner of a listener.
struct GameWithHeads : SavedGame, Object {
    GameWithHeads() {
        assets.Put("Configs/GlobalAndDecoration/playerhead.json", R"([{"id": 1, "Icon": "head_cat", "status": 1},
            {"id": 2, "Icon": "head_dog", "status": 1}, {"id": 3, "Icon": "head_fox"}])");
    }
    static PlayerManager& Player() { return PlayerManager::Instance(); }
};

}  // namespace

TEST(PlayerProfile, FreeHeadsAreUnlockedAndTheFirstIsWorn) {
    GameWithHeads game;
    EXPECT_EQ(game.Player().CurrentHeadConfig().id, 1);
    EXPECT_TRUE(game.Player().IsHeadUnlock(2));
    EXPECT_FALSE(game.Player().IsHeadUnlock(3));
    EXPECT_TRUE(game.Player().GetHeadIcon(3));
    EXPECT_NE(game.Player().GetHeadIcon(3), game.Player().GetHeadIcon(2));
    // Head 3 has an icon although it is locked, whereas 4 is not in the table and has none.
    EXPECT_FALSE(game.Player().GetHeadIcon(4));
}

TEST(PlayerProfile, NameAndHeadOutliveACrash) {
    GameWithHeads game;
    game.Player().SetPlayerName("Ann");
    // The list counts from 0, so this is head 3 and the later [1] is head 2. Head 3 is worn and
    // then changed for another, and has to remain unlocked.
    game.Player().SetCurrentHeadConfig(game.Player().PlayerHeadConfigList()[2]);
    game.Tick();
    game.Player().SetCurrentHeadConfig(game.Player().PlayerHeadConfigList()[1]);
    game.Tick();
    game.Crash();

    EXPECT_EQ(game.Player().PlayerName(), "Ann");
    EXPECT_EQ(game.Player().CurrentHeadConfig().id, 2);
    EXPECT_EQ(game.Player().GetHeadStatus(3), HeadStatus::Unlock);
}

TEST(PlayerProfile, ASaveFromTheServerBringsItsOwnHead) {
    GameWithHeads game;
    // Asked before the new save arrives, so an answer remembered from the old one would show up
    // below.
    EXPECT_EQ(game.Player().CurrentHeadConfig().id, 1);
    net::Profile profile;
    profile.version = 9;
    profile.json = R"({"StorageGlobal": {"headIconStatusDic": {"3": 2}}})";
    ASSERT_TRUE(StorageManager::Instance().ResolveProfileConfict(profile, true));
    EXPECT_EQ(game.Player().CurrentHeadConfig().id, 3);
    // The incoming save names head 3 alone, so the free heads have to be unlocked again on top of
    // it.
    EXPECT_TRUE(game.Player().IsHeadUnlock(2));
}

TEST(PlayerProfile, ANewHeadHasARedPointUntilAllAreSeen) {
    GameWithHeads game;
    List<bool> heard;
    EventDispatcher::Instance().AddEventListener(
        EventEnum::Role_Head_Icon_Redpoint, &game,
        [&heard](const BaseEvent& event) { heard.push_back(event.Data<bool>()); });
    EXPECT_FALSE(game.Player().IsHeadRedPontExist());

    game.Player().SetHeadStatus(3, HeadStatus::Unlock);
    game.Player().UpdateHeadRedPoint(3, true);
    EXPECT_TRUE(game.Player().IsHeadRedPointExist(3));
    EXPECT_TRUE(game.Player().IsHeadRedPontExist());

    game.Player().UpdateAllUnlockedRedpoint(false);
    EXPECT_FALSE(game.Player().IsHeadRedPontExist());
    game.Tick();
    // One event for the point that appears and one for its removal; unlocking the head adds none
    // of its own.
    EXPECT_THAT(heard, testing::ElementsAre(true, false));
}

TEST(BadWordFilter, FindsWordsInAnyCaseAndIgnoresEmptyLines) {
    TestGame game;
    // The mixed line ends leave an empty line. Taken as a word, it would be found in any name, and
    // "Fresh" would be refused.
    game.assets.Put("Configs/CensorConfig/censor_global.txt", "rotten\r\nMOULDY\r\rгниль\n");
    const std::pair<const char*, bool> cases[] = {
        {"xRoTTenx", true}, {"mouldy pie", true}, {"ГНИЛЬ", true}, {"Fresh", false}, {"", false}};
    for (auto [name, isBad] : cases) EXPECT_EQ(BadWordFilterManager::Instance().CensorText(name), isBad) << name;
}

}  // namespace framework
