/*
 * Checks how the ad configuration picks its variant from the server's answers, keeps it across
 * restarts and lets a player be pinned to a group for some time. A test logs in through the hub,
 * answers the request with a marked document and reads the mark back through MarkInUse, which
 * tells which document is in use. Restart begins the game anew over the same saved state, so it
 * shows what was really stored. The last test runs against the real server code instead of
 * prepared answers.
 */
#include <gmock/gmock.h>

#include "engine/base/strings.h"
#include "game/config/ab_test_manager.h"
#include "game/config/changeable_config.h"
#include "game/config/config_document.h"
#include "game/config/hub/ad_config_manager.h"
#include "game/config/hub/config_hub_manager.h"
#include "game/net/messages/remote_config.h"
#include "game/save/storage_common.h"
#include "tests/support/home_game.h"
#include "tests/support/real_server.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace config {

namespace {

// The shipped document, with one row in front of its bonuses that tells it from others.
Text AdDocumentMarked(int mark) {
    // The marker row becomes the whole "bonus" list, and the original rows move to a member named
    // "shipped". Mark 7, for example, gives a bonus list with the single id 7.
    return ReplaceFirst(LoadConfigText("Configs/UserGroup/ad"), R"("bonus": [)",
                        Format(R"("bonus": [{{"id": {0}}}], "shipped": [)", mark));
}

AdConfigManager& AdModule() { return AdConfigManager::Instance(); }

// 0 for the shipped one.
int MarkInUse(CacheOperate operation = CacheOperate::None, int64_t duration = -1) {
    // This call can also set or renew the pin, depending on the operation, so reading the mark
    // isn't always free of effects. IsRemote is looked at afterwards, because the shipped rows
    // carry no mark.
    List<Ad::Bonus> rows = AdModule().GetConfig<Ad::Bonus>(operation, duration);
    return AdModule().IsRemote ? rows[0].Id : 0;
}

struct ConfigHub : testing::Test {
    ConfigHub() { Start(); }
    void Start() {
        api.Connect();
        AdModule().Init();
        Hub().AutoSync = true;
        Hub().Init();
    }
    static ConfigHubManager& Hub() { return ConfigHubManager::Instance(); }
    // The new run needs its connection and both managers set up again, hence the second Start.
    void Restart() { game.Restart(), Start(); }

    void Answer(uint32_t group, uint32_t version, const Text& document) {
        SGetSegmentationConfig answer;
        answer.groupIdData["config_ad"] = group;
        answer.versionCode["config_ad"].androidVersion = version;
        answer.configData["config_ad"] = document;
        api.Answer(answer);
    }
    void LogInTo(uint32_t group, uint32_t version, const Text& document) {
        Hub().OnLoginSuccess();
        Answer(group, version, document);
    }

    SavedGame game;
    ServerStandIn api;
};

}  // namespace

TEST_F(ConfigHub, TakesAVariantThatIsWholeAndNoOlderAndFindsItAgainAfterARestart) {
    EXPECT_EQ(MarkInUse(), 0);
    EXPECT_EQ(Hub().GetStatusInfo().Get("config_ad"), "0");
    // Each step builds on the one before. An equal version replaces the variant (2 after 2), while
    // an older version or an empty document leaves mark 3 in place. A document with a misspelt
    // member or a wrongly typed id puts the shipped one back in use, and a whole document of the
    // same version 3 is still taken after that.
    const struct {
        uint32_t version;
        Text document;
        int mark;
    } steps[] = {
        {0, AdDocumentMarked(1), 0},  // too old for this build
        {2, AdDocumentMarked(2), 2},
        {2, AdDocumentMarked(3), 3},
        {1, AdDocumentMarked(4), 3},
        {3, "", 3},
        {3, Replace(AdDocumentMarked(5), "rvad", "RVAd"), 0},
        {3, ReplaceFirst(AdDocumentMarked(6), R"("id": 6)", R"("id": [])"), 0},
        {3, AdDocumentMarked(7), 7},
    };
    for (const auto& step : steps) {
        LogInTo(200, step.version, step.document);
        EXPECT_EQ(MarkInUse(), step.mark) << step.document.View();
        EXPECT_EQ(api.Waiting(), 0);
    }
    Restart();
    EXPECT_EQ(MarkInUse(), 7);
    EXPECT_EQ(Hub().GetStatusInfo().Get("config_ad"), "200");
}

TEST_F(ConfigHub, APinHoldsTheGroupToItsLastMillisecondOrUntilItIsRenewed) {
    LogInTo(200, 1, AdDocumentMarked(1));
    MarkInUse(CacheOperate::UseCache, 1000);
    LogInTo(300, 1, AdDocumentMarked(2));
    // The longer duration doesn't extend a running pin: group 200 still ends after its first 1000
    // ms. At exactly 1000 ms it holds, and one millisecond later group 300 can be pinned.
    EXPECT_EQ(MarkInUse(CacheOperate::UseCache, 5000), 1);
    EXPECT_TRUE(AdModule().IsGroupIdChanged());

    game.clock.utcMs += 1000;
    Restart();
    EXPECT_EQ(MarkInUse(), 1);
    game.clock.utcMs += 1;
    Restart();
    // A duration of -1 pins without end, which is why mark 2 survives the 1000 days that follow.
    EXPECT_EQ(MarkInUse(CacheOperate::UseCache, -1), 2);

    game.clock.utcMs += 1000 * DayMs;
    LogInTo(400, 1, AdDocumentMarked(3));
    EXPECT_EQ(MarkInUse(), 2);
    EXPECT_EQ(Hub().DebugCacheL2Get(0),
              "cache:[config_ad - version<i(0)/a(1)> group<current(300)/remote(400)/cache(300)> left<permanent>]");
    // UpdateCache moves the pin to the group that the server named last, here from 300 to 400.
    // With a duration of 0 it removes the pin.
    EXPECT_EQ(MarkInUse(CacheOperate::UpdateCache, 1000), 3);
    MarkInUse(CacheOperate::UpdateCache, 0);
    EXPECT_EQ(AdModule().GetCacheGroupId(), -1);
}

TEST_F(ConfigHub, APinWithoutItsVariantIsFetchedIfTheGameKnowsTheGroupAndElseDropped) {
    for (auto [group, isKnown] : {std::pair{200, false}, {100, true}}) {
        LogInTo(group, 1, AdDocumentMarked(1));
        MarkInUse(CacheOperate::UseCache, -1);
        // Drops the stored variants but not the pin, so the restart finds a pinned group without
        // its document.
        Hub().DebugCacheL1ClearAll();
        Restart();
        EXPECT_EQ(AdModule().GetCacheGroupId(), isKnown ? group : -1);
        EXPECT_EQ(AdModule().MetaData->GroupId, isKnown ? group : 0);
    }
    // The login names group 300, but the pin on 100 still rules. The shipped document therefore
    // stays in use until a second request, which asks for group 100, is answered.
    LogInTo(300, 1, AdDocumentMarked(2));
    EXPECT_EQ(MarkInUse(), 0);
    EXPECT_EQ(api.Next<CGetSegmentationConfig>().configGroupId.Get("config_ad"), 100u);
    Answer(100, 1, AdDocumentMarked(3));
    EXPECT_EQ(MarkInUse(), 3);
    EXPECT_EQ(Hub().GetGroupIdSpecified("config_ad"), 300);
    EXPECT_EQ(api.Waiting(), 0);
}

TEST(AStartAtTheServer, BringsThePlayersGroupAndTestsWhichLastWithoutIt) {
    RealServer server;
    server.data.Put("test_groups.json", R"({"": "g1"})");
    server.data.Put("ab_tests.json", R"({"bare": {"group": "A"}, "shop": {"group": "B", "payload": "cheap"}})");
    framework::HomeGame game({.around = server.Serving(), .logsIn = true});
    game.Run(1);
    // The first round checks what the login brought. The second follows a restart at which the
    // server answers everything with 503, so the same values must come from what was saved.
    for (int start = 0; start < 2; ++start) {
        EXPECT_TRUE(AdModule().IsRemote);
        EXPECT_EQ(AdModule().MetaData->GroupId, 100);
        EXPECT_TRUE(ChangeableConfig::Instance().IsTargetPlayer());
        EXPECT_EQ(GetStorage<StorageCommon>().Abtests.Get("shop"), "B");
        EXPECT_EQ(ABTestManager::Instance().GetConfig("shop"), "cheap");
        EXPECT_EQ(ABTestManager::Instance().GetConfig("bare"), "");
        server.faults.Add("all=status:503");
        game.Restart();
    }
}

}  // namespace config
