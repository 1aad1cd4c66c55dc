/*
 * Follows a group's text from the server's answer to the table rows, the listeners and the
 * player's record. ServerSends hands an answer straight to the manager, and BonusIds reads the
 * rows back through GetConfig; only the last two tests go through RequestConfig. The manager and
 * the storage are singletons, so what a test sees depends on the TestGame and the storage Init
 * that the fixture sets up before its body runs.
 */
#include "game/config/user_group_manager.h"

#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "game/config/tables/ad_tables.h"
#include "game/net/messages/remote_config.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "tests/support/server_stand_in.h"
#include "tests/support/test_game.h"

namespace config {

class UserGroupTest : public testing::Test {
protected:
    struct Listener : IUserGroup {
        void OnUserGroupConfigUpdateSuccess(const Text& key, const Text& config) override {
            heard.push_back(key + "=" + config);
        }
        List<Text> heard;
    };

    // The shipped table holds the single id 1, so a 1 in a result shows that the rows fell back to
    // it.
    UserGroupTest() {
        game.assets.Put("trial/bonus.json", R"([{"id": 1}])");
        StorageManager::Instance().Init();
    }
    static UserGroupManager& Groups() { return UserGroupManager::Instance(); }
    static void ServerSends(const Text& text) {
        net::SGetSegmentationConfig answer;
        answer.configData["ads"] = text;
        answer.groupIdData["ads"] = 7;
        Groups().Keep(answer);
        Groups().TellListeners(answer);
    }
    // The rows passed in stand for those of an earlier read, since GetConfig works on the caller's
    // list.
    static List<int> BonusIds(List<TableBonus> rows = {}) {
        Groups().GetConfig("ads", "trial/", "bonus", rows);
        List<int> ids;
        for (const TableBonus& row : rows) ids.push_back(row.id);
        return ids;
    }

    TestGame game;
};

TEST_F(UserGroupTest, RowsComeFromTheStoredTextElseFromTheShippedTable) {
    EXPECT_TRUE(Groups().IsUserGroupConfigNullOrEmpty("ads"));
    EXPECT_EQ(BonusIds(), List<int>{1});
    EXPECT_TRUE(StartsWith(game.log.back(), "分层配置 ： 使用包内ads保底数据 [{\"id\":1,"));

    // Text that parses replaces earlier rows, even with none when its table is absent. Text that
    // doesn't parse, or a row with a wrong type, leaves the earlier 9 alone and brings the shipped
    // 1 only into an empty list.
    const struct {
        const char* stored;
        List<int> fresh, afterEarlierRows;
    } cases[] = {
        {R"({"bonus": [{"Id": 3}]})", {3}, {3}},
        {R"({"other": []})", {}, {}},
        {"{oops", {1}, {9}},
        {R"({"bonus": [{"id": []}]})", {1}, {9}},
    };
    for (const auto& one : cases) {
        ServerSends(one.stored);
        EXPECT_EQ(BonusIds(), one.fresh) << one.stored;
        EXPECT_EQ(BonusIds({{.id = 9}}), one.afterEarlierRows) << one.stored;
    }
}

TEST_F(UserGroupTest, TextsOutliveTheRunAndAnEmptyAnswerButGroupIdsDoNot) {
    ServerSends(R"({"bonus": [{"id": 3}]})");
    // The empty text must not wipe the stored one: id 3 is still read after the restart.
    ServerSends("");
    EXPECT_EQ(Groups().GetUserGroupId("ads"), 7);
    game.Run(2);

    game.Restart();
    EXPECT_TRUE(Groups().IsUserGroupConfigNullOrEmpty("ads"));
    StorageManager::Instance().Init();
    EXPECT_EQ(BonusIds(), List<int>{3});
    EXPECT_EQ(Groups().GetUserGroupId("ads"), 0);
}

TEST_F(UserGroupTest, AListenerHearsOnceAndOnlyWhileItIsThere) {
    Listener listener;
    // This temporary is gone at the end of the statement, so the answers below must not reach it.
    Listener().RegisterUserGroup();
    listener.RegisterUserGroup();
    listener.RegisterUserGroup();
    ServerSends("");
    listener.UnRegisterUserGroup();
    ServerSends("{}");
    EXPECT_EQ(listener.heard, List<Text>{"ads="});
}

TEST_F(UserGroupTest, TheServersAnswerReachesTheTablesTheListenersAndThePlayersRecord) {
    net::ServerStandIn api;
    Listener listener;
    listener.RegisterUserGroup();
    Groups().RequestConfig({"ads"});
    EXPECT_EQ(api.Next<net::CGetSegmentationConfig>().configKey, List<Text>{"ads"});

    net::SGetSegmentationConfig answer;
    answer.configData["ads"] = R"({"bonus": [{"id": 3}]})";
    answer.groupIdData["ads"] = 7;
    answer.campaignTypeCode = 2;
    api.Answer(answer);
    EXPECT_EQ(BonusIds(), List<int>{3});
    EXPECT_EQ(listener.heard.size(), 1);
    EXPECT_EQ(GetStorage<StorageCommon>().RemoteGroupIdDatas.Get("ads"), 7u);
    EXPECT_EQ(GetStorage<StorageCommon>().CampaignTypeCode, 2);
}

TEST_F(UserGroupTest, AFailedRequestReachesOnlyTheErrorCallback) {
    Text error;
    Groups().RequestConfig({"ads"}, [](const auto&) { ADD_FAILURE(); }, [&](const Text& text) { error = text; });
    game.Run(1);
    EXPECT_EQ(error, "分层配置数据请求 失败");
    EXPECT_TRUE(Groups().IsUserGroupConfigNullOrEmpty("ads"));
}

}  // namespace config
