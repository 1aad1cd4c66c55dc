/*
 * Checks the small services that the seaside game is built on: texts and spans of time, tables,
 * report hooks, avatars, test groups and the turn of the day. Each test sets up its own
 * RunningGame first, because the services under test are reached through statics and singletons.
 * Where a test needs other tables or another clock, it passes a function to RunningGame, which
 * changes the files or the time around the game. Errors that the game logs are collected in
 * game.errors, and the two table tests use that to prove that loading was quiet or complained
 * exactly as often as it should.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/services/ab_tests.h"
#include "game/second_game/services/avatar_system.h"
#include "game/second_game/services/brenvik_bi.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/services/cross_days_system.h"
#include "tests/support/running_game.h"

namespace second_game {
namespace {

TEST(SecondGameTexts, IdsTermsAndSpansOfTime) {
    RunningGame game;
    using namespace Brenvik::Utils;
    // Each pair holds the result and what it must be. An unknown id shows as # and its number, an
    // unknown term as itself, and a negative span counts as zero. With days in it, the short form
    // rounds to whole hours: 88200 is a day and exactly half an hour and becomes 1d 1h, while one
    // second less stays 1d. Endless items change to hours only when these come out even, so 7200
    // is 2h but 5400 is 90m. The weekly form doesn't carry minutes into hours: 4505 = 75 * 60 + 5
    // gives 75:05.
    const std::pair<Text, const char*> cases[] = {{BrenvikText::Localize(0), ""},
                                                  {BrenvikText::Format(999999, {"5"}), "#999999"},
                                                  {BrenvikText::Format(800, {"12"}), "Unlocks at level 12"},
                                                  {BrenvikText::Localize("no_such_term"), "no_such_term"},
                                                  {BrenvikTermMap::Get(4632), "Brenvik_UI_dish_name_632"},
                                                  {FormatTimeStampToStr(90061), "1d 1h"},
                                                  {FormatTimeStampToStr(88200), "1d 1h"},
                                                  {FormatTimeStampToStr(88199), "1d"},
                                                  {FormatTimeStampToStr(3660), "1h 1m"},
                                                  {FormatTimeStampToStr(-4), "0m 0s"},
                                                  {FormatTimeStampToStr(90061, true), "1d1h1m"},
                                                  {FormatTimeStampToStr(45, true), "00:00:45"},
                                                  {FormatItemTimeStamp(3600), "1h"},
                                                  {FormatItemTimeStamp(0), "0m"},
                                                  {FormatItemTimeStamp(61), "1m 1s"},
                                                  {FormatInfiniteItemTimeStamp(7200), "2h"},
                                                  {FormatInfiniteItemTimeStamp(5400), "90m"},
                                                  {FormatWeeklyTimeStamp(4505), "75:05"}};
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

// Walks through the tables as they are shipped, so a new row that names a missing sprite, text or
// item fails here with its id.
TEST(SecondGameTables, AllThatTheShippedOnesNameIsThere) {
    RunningGame game;
    Brenvik::GameConfigManager& tables = BrenvikConfig::GameConfig();
    // A term without a text comes back as its own name, as no_such_term does above, so equality
    // means that the text is missing.
    auto expectText = [](int id) { EXPECT_NE(BrenvikText::Localize(id), BrenvikTermMap::Get(id)) << id; };
    for (const Brenvik::Item& item : *tables.ItemConfig()) {
        EXPECT_TRUE(ItemSprite(item.Id)) << item.Id;
        expectText(item.Name);
        // Zero stands for no description and is not looked up.
        if (item.Description) expectText(item.Description);
    }
    for (const Brenvik::Avatar& avatar : *tables.AvatarConfig())
        EXPECT_TRUE(AvatarSystem::GetStaticItemSprite(avatar.Id));
    for (const SevenSignBase& day : *tables.SevenSignBaseConfig())
        for (int id : day.ItemIds) EXPECT_TRUE(tables.FindItem(id)) << id;
    for (const Brenvik::Shop& row : *tables.ShopConfig()) {
        EXPECT_NE(row.GetName(), row.Name);
        // A row may go without an icon, but an icon that is named must be in its atlas.
        EXPECT_TRUE(row.Icon.IsEmpty() || ResTool::GetSprite(row.Atlas, row.Icon)) << row.Id;
        for (int id : row.ItemId) EXPECT_TRUE(tables.FindItem(id)) << id;
    }
    for (int id : tables.GlobalConfig()->ShopMarketText) expectText(id);
    for (int id : tables.GlobalConfig()->LevelDiffMarkText) expectText(id);
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(SecondGameTables, PricesAndProductsComeFromTheHostsTables) {
    // The files must be replaced before the tables are first read. Item 100 is listed twice to
    // show that the later price, 9, wins, and item 5 costs one logged error.
    RunningGame game([](TestGame& around) {
        around.assets.Put("configs/globalanddecoration/lpitembuy.json",
                          R"([{"ItemId":100,"Price":7},{"ItemId":5,"Price":1},{"ItemId":100,"Price":9}])");
        around.assets.Put(
            "configs/globalanddecoration/shopmapping.json",
            R"([{"Prototype_product_id":"a","Product_id_mapping_android":"droid"},{"Prototype_product_id":"b","Product_id_mapping_ios":"pad"}])");
    });
    auto row = [](int id, int ofGame, const char* realId, const char* product) {
        TableShop shared;
        shared.id = id, shared.game = ofGame, shared.real_id = realId,
        shared.product_id = shared.product_id_ios = product;
        shared.price = 4.99f;
        return shared;
    };
    // Three rows of the host make two of this game. The one with game 0 is left out, 200015
    // becomes 15, and 200016 becomes 16 although its real_id is empty, which costs the second
    // error.
    GameConfigManager::Instance().AllShopConfigs = {row(15, 0, "15", "host"), row(200015, 2, "15", "a"),
                                                    row(200016, 2, "", "b")};

    Brenvik::GameConfigManager& tables = BrenvikConfig::GameConfig();
    EXPECT_EQ(tables.FindItem(100)->BuyPrice, 9);
    ASSERT_EQ(tables.ShopConfig()->Count(), 2);
    const Brenvik::Shop &first = *tables.ShopConfig()->GetById(15), &second = *tables.ShopConfig()->GetById(16);
    // A mapping replaces a product id just for the platform that it names. Product a has an
    // Android entry, so its iOS id stays a, and product b has it the other way round.
    EXPECT_EQ(
        Join(List{first.Product_id, first.Product_id_ios, second.Product_id, second.Product_id_ios, first.Price}, " "),
        "droid a b pad 4.99");
    EXPECT_EQ(game.errors.size(), 2u) << "the unknown item, and the row without an id";
}

TEST(SecondGameReports, ReachWhoeverFillsTheirHook) {
    RunningGame game;
    List<Text> heard;
    auto send = [] {
        BrenvikBi::SendLevelInfo({.LevelId = 7, .LevelResult = "won"});
        BrenvikBi::SendThirdPartyTracking("FIRST_WIN");
    };
    // No hook is set yet, so this round must pass without a crash and without a trace. What is
    // heard at the end comes from the second round alone.
    send();
    BrenvikBi& hooks = BrenvikBi::Instance();
    hooks.OnLevelInfo = [&](const BrenvikBi::LevelInfo& info) {
        heard.push_back(Format("{0} {1}", info.LevelId, info.LevelResult));
    };
    hooks.OnThirdPartyTracking = [&](TextView eventName) { heard.push_back(eventName); };
    send();
    EXPECT_EQ(heard, (List<Text>{"7 won", "FIRST_WIN"}));
}

TEST(SecondGameAvatars, LevelsUnlockThemWithARedPointOnceTheFeatureIsOpen) {
    RunningGame game;
    constexpr int Cat = 2001, Penguin = 2004, Fox = 2005;
    AvatarSystem::RefreshUnlocked();
    EXPECT_EQ(AvatarSystem::AvatarId(), Cat);
    // The fox is unlocked and looked over while the feature is still closed. That shows no red
    // point now, but it doesn't count as seen later either: at level 6 he has one beside the
    // penguin.
    AvatarSystem::Unlock(Fox);
    AvatarSystem::MarkLookedOver(Fox);
    EXPECT_FALSE(AvatarSystem::HasRedPoint());
    // Unlocked avatars are listed before locked ones, so the fox, 2005, takes the fourth place
    // ahead of the penguin, 2004.
    EXPECT_EQ(AvatarSystem::GetAllAvatarCfg(AvatarType::Avatar)[3]->Id, Fox) << "before the penguin, who is locked";

    BrenvikEnv::SetCurrentMainLevel(6);
    AvatarSystem::RefreshUnlocked();
    EXPECT_TRUE(AvatarSystem::HasRedPoint(Penguin) && AvatarSystem::HasRedPoint(Fox) &&
                !AvatarSystem::HasRedPoint(Cat));
    // Looking over the frames must not clear the points of the avatars, which are a type of their
    // own.
    AvatarSystem::MarkLookedOver({AvatarType::Frame});
    EXPECT_TRUE(AvatarSystem::HasRedPoint());
    AvatarSystem::MarkLookedOver({AvatarType::Avatar});
    EXPECT_FALSE(AvatarSystem::HasRedPoint());
}

TEST(SecondGameTests, AGroupThatWasFoundStaysAndOneThatWasNotIsLookedForAgain) {
    RunningGame game;
    AbContainer<int> test;
    test.Init("T");
    // The value under -1 is what a player without a group gets. The second registration of a is
    // ignored, so a keeps 2.
    test.Register("-1", 1);
    test.Register("a", 2);
    test.Register("a", 3);
    EXPECT_EQ(test.GetConfig(), 1);
    // The first GetConfig found no group and didn't remember that, which is why the stored a is
    // seen now. Once found it is kept, and the b stored next changes nothing until ResetGroup.
    GetStorage<StorageCommon>().Abtests.Set("T", "a");
    EXPECT_EQ(test.GetConfig(), 2);
    GetStorage<StorageCommon>().Abtests.Set("T", "b");
    EXPECT_EQ(test.GetAbGroup(), "a");
    test.ResetGroup();
    // Group b is stored but was never registered, so the answer is an empty int, 0, and not the 1
    // under -1.
    EXPECT_EQ(test.GetConfig(), 0);
}

TEST(SecondGameDays, MidnightIsToldOnceAndToAllThoughOneFails) {
    struct Daily : Object {
        int told = 0;
        void Fail() { throw Error("no"); }
        void Count() { ++told; }
    };
    // Day numbers change at whole multiples of DayMs, so the clock starts half a second before a
    // midnight.
    RunningGame game([](TestGame& around) { around.clock.utcMs = 20'000 * DayMs - 500; });
    Daily daily;
    // The one that throws is registered first. If its error stopped the round, Count would not be
    // reached and told would stay 0.
    CrossDaysSystem::Instance().Register(&daily, &Daily::Fail);
    CrossDaysSystem::Instance().Register(&daily, &Daily::Count);
    CrossDaysSystem::Instance().StartUp();
    // Each pair is a jump of the clock and the total told after it. Reaching midnight tells once,
    // going back two days tells nothing, and going forward five, three days past that midnight,
    // tells once and not once for each day.
    const std::pair<int64_t, int> steps[] = {{0, 0}, {500, 1}, {-2 * DayMs, 1}, {5 * DayMs, 2}};
    for (auto [jumpMs, told] : steps) {
        game.clock.utcMs += jumpMs;
        game.Run(0.06f);
        EXPECT_EQ(daily.told, told);
    }
}

}  // namespace
}  // namespace second_game
