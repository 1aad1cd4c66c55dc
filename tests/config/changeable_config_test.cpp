/*
 * Checks how the remote settings fetched from Firebase steer the game's configuration. Each Fetch
 * fills the fake settings service, starts the asynchronous fetch and runs the game for half a
 * second so that it can finish. ChangeableConfig is a single shared instance, so what one Fetch
 * leaves behind carries over to the next, and the order of the calls within a test matters.
 */
#include "game/config/changeable_config.h"

#include <gmock/gmock.h>

#include "game/core/firebase_state.h"
#include "game/net/messages/account.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_services.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace config {

namespace {

struct RemoteFetch : testing::Test {
    RemoteFetch() { FirebaseState::Instance().Initialized = true; }
    void Fetch(Map<Text, Text> values) {
        game.services.settings.values = values;
        config.FetchDataAsync();
        game.Run(0.5f);
    }

    SavedGame game;
    ServerStandIn api;
    ChangeableConfig& config = ChangeableConfig::Instance();
};

}  // namespace

TEST_F(RemoteFetch, AsksTheServerAboutTheFetchedGroupAndTakesItsFirstAnswer) {
    game.services.settings.failure = FetchFailure::Throttled;
    Fetch({{"group", "asked"}});
    EXPECT_FALSE(config.HasNewRemoteData);
    game.services.settings.failure.reset();
    // A fetch without a group still counts as new data, but it leaves no request waiting at the
    // server.
    Fetch({});
    EXPECT_TRUE(config.HasNewRemoteData);
    EXPECT_EQ(api.Waiting(), 0);

    int payers = 0;
    config.payerPredicted.Add(&config, [&payers] { ++payers; });
    Fetch({{"group", "asked"}, {"marketing_purchase_probability_most_likely", "true"}});
    EXPECT_EQ(payers, 1);
    EXPECT_EQ(api.Next<CGetTestGroups>().groupId, "asked");
    EXPECT_FALSE(config.IsTargetPlayer());
    SGetTestGroups answer;
    answer.groupIds = {"g12", "other"};
    api.Answer(answer);
    EXPECT_EQ(config.GetGroups(), "g12");

    // The repeated g2 is listed once, and neither g1 nor the empty id joins the list. After the
    // empty id, GetGroups gives the fetched group again.
    for (const char* group : {"g2", "g2", "g1", ""}) config.SetGroupId(group);
    EXPECT_EQ(config.GetGroupsAll(), "g12,g2");
    EXPECT_FALSE(config.IsTargetPlayer());
    EXPECT_EQ(config.GetGroups(), "asked");
}

TEST_F(RemoteFetch, ThresholdsGoByCountryThenOthersThenTheBuiltInOnes) {
    GetStorage<StorageCommon>().Country = "de";
    // The rows build on each other: the fourth and fifth expect 3 because the thresholds of the
    // third stay in force. The last row has DE but no android part, which brings back the built-in
    // 0.97.
    const std::pair<const char*, float> fetches[] = {
        {R"({"FR": {"android": {"thresholds": [1]}}})", 0.97f},
        {R"({"OTHERS": {"android": {"thresholds": [2]}}})", 2},
        {R"({"DE": {"android": {"thresholds": [3]}}})", 3},
        {R"({"FR": {}})", 3},
        {"{oops", 3},
        {R"({"DE": {"ios": {"thresholds": [4]}}})", 0.97f},
    };
    for (const auto& [text, first] : fetches) {
        Fetch({{"taichi_configs", text}});
        EXPECT_EQ(config.GetTaichiAC25Config().thresholds[0], first) << text;
    }
}

}  // namespace config
