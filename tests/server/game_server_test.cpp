#include "engine/base/calendar.h"
#include "engine/base/log.h"
#include "game/net/messages/abtest_api.h"
#include "game/net/messages/activity.h"
#include "game/net/messages/bundle_activity.h"
#include "game/net/messages/others.h"
#include "game/net/messages/remote_config.h"
#include "game/net/messages/shop.h"
#include "tests/server/server_test.h"

namespace server {

static Text ConfigOf(const Phone& phone, const Text& route) {
    CGetConfig request;
    request.route = route;
    Told<SGetConfig> told = phone.Ask<SGetConfig>(request);
    EXPECT_EQ(told.code, ErrorCode::Success);
    return told->config ? told->config->json : "";
}

TEST_F(ServerTest, EveryRowHasItsMessagesAndOnlyFourAreAnsweredWithoutAToken) {
    List<Text> open;
    for (const EndpointGroup& group : EndpointGroups())
        for (const APIEntry& entry : group.entries) {
            ASSERT_TRUE(Decode(entry.request, "") && Decode(AnswerNameOf(entry.request), "")) << entry.request;
            HttpRequest request = ann.RequestFor(*Decode(entry.request, ""));
            EXPECT_EQ(EntryFor(request), &entry);
            HttpReply reply = ann.line(request);
            EXPECT_EQ(reply.status, 200);
            EXPECT_EQ(HttpAnswer{.headers = reply.headers}.Header("x-server-time"), ToText(now));
            ErrorCode code = Phone::CodeOf(reply);
            if (code != ErrorCode::TokenExpireError && code != ErrorCode::ApiNotExistsError)
                open.push_back(entry.request);
        }
    EXPECT_THAT(open, testing::IsSubsetOf({"CGetConfig", "CSendEvents", "CLogin", "CListAnnouncements"}));

    ann.LogIn();
    EXPECT_EQ(ann.Ask<SBindEmailVerify>(CBindEmailVerify()).code, ErrorCode::ApiNotExistsError);
}

TEST_F(ServerTest, ARouteNamesAConfigurationAndNeverAPath) {
    EXPECT_EQ(Json::Parse(ConfigOf(ann, "Settings"))["newUserToQv6"]["google"][0].AsInt(), 1);
    for (const char* route : {"", "unknown", "../segmentation", "../config/Settings", "/etc/hostname"})
        EXPECT_EQ(ConfigOf(ann, route), "") << route;
}

TEST_F(ServerTest, SegmentsAreMadeOfTheGamesOwnTables) {
    server.content.Put("Configs/GlobalAndDecoration/bonus.json", R"({"v": [{"id": 7}]})");
    ann.LogIn();
    CGetSegmentationConfig request;
    request.configKey = {"config_interstitial_ad", "config_reward_ad", "config_mysterious_gift",
                         "config_lucky_bundle",    "config_ad",        "unknown"};
    Told<SGetSegmentationConfig> told = ann.Ask<SGetSegmentationConfig>(request);
    EXPECT_EQ(told->configData.size(), 5);
    for (const auto& [key, text] : told->configData)
        EXPECT_EQ(Json::Parse(text).GetKind(), Json::Kind::Object) << key.View();
    EXPECT_EQ(Json::Parse(told->configData.Get("config_reward_ad"))["bonus"][0]["id"].AsInt(), 7);

    request.configKey = {"config_ad"};
    request.configGroupId = {{"config_ad", 5}};
    EXPECT_TRUE(ann.Ask<SGetSegmentationConfig>(request)->configData.empty());
}

TEST_F(ServerTest, AnOperatorsFilesReachThePlayersAndABrokenOneIsAnError) {
    server.data.Put("test_groups.json", R"({"asked": "assigned"})");
    server.data.Put("ab_tests.json", R"({"shop": {"group": "B", "payload": "x"}})");
    server.data.Put("announcements.json", R"([{"text": "Update", "texts": {"de": "Neu"}}])");
    CLogin login;
    CGetTestGroups groups;
    login.groupId = groups.groupId = "asked";
    EXPECT_EQ(ann.LogIn(login)->groupId, "assigned");
    EXPECT_THAT(ann.Ask<SGetTestGroups>(groups)->groupIds, testing::ElementsAre("assigned"));
    EXPECT_EQ(ann.Ask<SGetABTestConfig>(CGetABTestConfig())->abtestConfig.Get("shop").payload, "x");
    EXPECT_EQ(bob.Ask<SListAnnouncements>(CListAnnouncements())->announcement[0].localeMsgInfos.Get("de"), "Neu");

    // The login has made its player and his token by the time it fails.
    server.data.Put("test_groups.json", "{oops");
    LogTarget outer = SetLogTarget({});
    EXPECT_EQ(bob.LogIn().code, ErrorCode::UnknownError);
    SetLogTarget(outer);
    server.data.Put("test_groups.json", "{}");
    EXPECT_EQ(bob.LogIn()->playerId, 2u);
}

TEST_F(ServerTest, AFaultEitherRefusesTheWorkOrSpoilsItsAnswer) {
    const std::pair<const char*, bool> cases[] = {{"error:18", false}, {"status:503", false}, {"expired", false},
                                                  {"drop", true},      {"cut", true},         {"noerrno", true}};
    for (const auto& [fault, doesTheWork] : cases) {
        Phone phone(fault, LineTo(server));
        phone.LogIn();
        server.faults.Add(Format("CreateProfile={0},times=1", fault));
        CCreateProfile create;
        create.profile.Make().json = "{}";
        HttpReply reply = phone.line(phone.RequestFor(create));
        EXPECT_TRUE(Phone::CodeOf(reply) != ErrorCode::Success || reply.breaksAfter >= 0) << fault;
        phone.LogIn();
        EXPECT_EQ(phone.Create("{}", 1), doesTheWork ? ErrorCode::ProfileExistsError : ErrorCode::Success) << fault;
    }
    for (const char* wrong : {"", "Login", "Nothing=drop", "Login=melt", "Login=error", "Login=drop,times=0"})
        EXPECT_THROW(server.faults.Add(wrong), Error) << wrong;
}

TEST_F(ServerTest, ASaleThatComesRoundAgainIsANewOne) {
    server.data.Put("offers.json", R"([{"name": "spring", "everyDays": 10, "days": 2}])");
    server.data.Put("offers/spring.json", "{}");
    server.data.Put("gem_sales.json", R"([{"pack": 3, "id": "spring", "everyDays": 10, "days": 2}])");
    std::vector<Text> ids;
    for (int day : {20, 21, 25, 30}) {
        now = day * DayMs;
        ann.LogIn();
        Told<SGetShopConfig> told = ann.Ask<SGetShopConfig>(CGetShopConfig());
        for (const ShopSaleConfig& sale : told->shopSaleConfigs) ids.push_back(sale.shopSaleInsId);
        Told<SGetNewResBundles> offers = ann.Ask<SGetNewResBundles>(CGetNewResBundles());
        for (const BundleResActivity& offer : offers->bundleActivities) ids.push_back(offer.bundleId);
    }
    EXPECT_THAT(ids,
                testing::ElementsAre("spring-20", "spring-20", "spring-20", "spring-20", "spring-30", "spring-30"));
}

TEST_F(ServerTest, ALaneOfTheCalendarMayBeEmpty) {
    server.data.Put("calendar.json", R"({"lanes": {"none": {"days": 3}, "never": {"slots": [[31]]}}})");
    ann.LogIn();
    EXPECT_EQ(ann.Ask<SGetResActivities>(CGetResActivities()).code, ErrorCode::Success);
}

TEST_F(ServerTest, HeldRepliesLeaveOutOfOrder) {
    server.faults.Add("GetConfig=hold,times=2");
    server.faults.Add("GetConfig=swap,times=1");
    List<int> order;
    for (int i = 0; i < 4; ++i) server.Serve(ann.RequestFor(CGetConfig()), [&, i](HttpReply) { order.push_back(i); });
    server.ReleaseHeld();
    EXPECT_THAT(order, testing::ElementsAre(3, 2, 1, 0));
}

}  // namespace server
