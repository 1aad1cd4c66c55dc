/*
 * Runs the ads that the game serves itself: the server names films, the kit downloads them, and a
 * page in a web view plays them. The fixture stands between the three, with api answering the
 * kit's requests, server holding the files and view acting as the page. The kit's news reaches the
 * tests through the hub's dispatcher and is kept in heard as single words. Its listeners must be
 * there before Initialize, so that nothing is missed.
 */
#include <gmock/gmock.h>

#include "engine/base/ciphers.h"
#include "game/ads/spare/ua_plugin.h"
#include "game/net/messages/ua_platform_api.h"
#include "tests/analytics/plugin_game.h"
#include "tests/support/fake_ads.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_web_view.h"
#include "tests/support/home_game.h"
#include "tests/support/real_server.h"
#include "tests/support/server_stand_in.h"

namespace ads {

static const AdsUnitDefine KitVideo{.type = AD_Type::RewardVideo};

class OurOwnAds : public PluginGame {
protected:
    OurOwnAds() {
        ads.starts = false;
        server.Answer("ads.example", {.body = "a film"});
        StartHub();
        AdsEventDispatcher& news = *Hub().adsDispather;
        news.onAdsLoadFinish.Add(&plugin, [this](const AdsUnitDefine&, const SDKError* error) {
            // A null error means that the film has been loaded.
            heard.push_back(error ? "failed" : "loaded");
        });
        news.onAdsWatched.Add(
            &plugin, [this](const AdsUnitDefine& unit) { heard.push_back(unit.needReward ? "earned" : "closed"); });
        plugin.Initialize();
        Run(0.2f);
    }

    // Answers the request that is waiting and then runs long enough for the downloads, so the kit
    // must have asked before this is called. An empty address is passed on as it is.
    void Offer(const List<Text>& addresses, float thenSeconds = 8) {
        SGetAdvertisement answer;
        for (const Text& address : addresses) {
            answer.advertisement.push_back({});
            answer.advertisement.back().adUrl = address;
            // The quote at the end would close the string early in the statement given to the
            // page; the tests expect the address there in Base64.
            answer.advertisement.back().adjustViewUrl = "https://t.example/v?a='";
        }
        api.Answer(answer);
        Run(thenSeconds, 0.1f);
    }

    ServerStandIn api;
    UaPlugin plugin;
    List<Text> heard;
    FakeWebView& view = Outside<FakeWebView>();
};

TEST_F(OurOwnAds, AreDownloadedOnceAndPlayedOnTheirPage) {
    EXPECT_EQ(api.Next<CGetAdvertisement>().deliveryRange, "1");
    EXPECT_EQ(api.Next<CGetAdvertisement>().adId, "test-attribution-id");
    Offer({"https://ads.example/é", "", "https://ads.example/é"});
    // The empty address is dropped, and the same address twice makes two ads out of one download.
    EXPECT_EQ(heard, List<Text>({"loaded", "loaded"}));
    EXPECT_EQ(server.requests.size(), 1u);
    // The file is named by the MD5 of its address in upper case, where the é has become a question
    // mark.
    Text video = "videos/" + ToUpper(Hex(Md5("https://ads.example/?"))) + ".mp4";
    EXPECT_EQ(files.Read("persistent/ua/" + video), "a film");

    plugin.SetMuted(true);
    ASSERT_TRUE(plugin.PlayAds(KitVideo, "Energy"));
    EXPECT_TRUE(files.Find(view.page) && files.Find("persistent/ua/video.min.js"));
    // The page may say twice that it has loaded, but the film must be started only once.
    for (int load = 0; load < 2; ++load) view.news.loaded();
    constexpr const char* Ids = "adid=test-attribution-id&gps_adid=test-advertising-id";
    // The ids follow an & where the address already has a query, and a ? where there is no address
    // at all.
    EXPECT_EQ(view.statements, List{Format("playVideo('{0}', 30, true, '{1}', '{2}')", video,
                                           Base64(Text("https://t.example/v?a='&") + Ids), Base64(Text("?") + Ids))});
    for (const char* message : {"OnUASdkAdsShown", "OnUASdkAdsRewarded", "OnUASdkAdsClosed"}) view.Send(message);
    Run(0.2f);
    EXPECT_EQ(heard.back(), "earned");
    // The page is closed, and the second of the two ads is still there to be played, so no new
    // request waits either.
    EXPECT_TRUE(view.page.IsNone() && plugin.IsAdsReady(KitVideo));
    EXPECT_EQ(api.Waiting(), 0);
}

TEST_F(OurOwnAds, EndOnceAndUnpaidWhenThePageFailsIsSilentOrIsAnother) {
    const Function<void()> courses[] = {
        [&] { view.news.failed(); }, [&] { view.news.closed(); }, [&] { Run(16, 0.5f); },
        [&] {
            EXPECT_FALSE(view.news.mayLoad("https://other.example/") || view.news.mayLoad("file:///etc/passwd"));
            // A reward told by another page doesn't count, so the close that follows from the
            // kit's own page ends the ad unpaid.
            view.news.message("https://other.example/", "OnUASdkAdsRewarded");
            view.Send("OnUASdkAdsClosed");
        }};
    for (const Function<void()>& course : courses) {
        Offer({"https://ads.example/a"}, 4);
        heard.clear();
        ASSERT_TRUE(plugin.PlayAds(KitVideo, "Energy"));
        course();
        // Long enough for a late timeout to report a second end, which the single "closed" rules
        // out.
        Run(20, 0.5f);
        EXPECT_EQ(heard, List<Text>{"closed"});
        EXPECT_TRUE(view.page.IsNone());
    }
    // An https address that the page may not open goes to the device instead; the file address
    // goes nowhere.
    EXPECT_EQ(device.openedAddresses, List<Text>{"https://other.example/"});
}

TEST_F(OurOwnAds, AreAskedForAgainAfterGrowingWaits) {
    Offer({"https://nowhere.example/a"}, 24);
    EXPECT_EQ(server.requests.size(), 5u);
    List<int> waits;
    for (int failure = 0; failure < 4; ++failure) {
        int ticks = 0;
        // Each step is a little over a second, so a timer of whole seconds moves on with every
        // tick. The limit of 50 keeps a request that never comes from hanging the test.
        for (; api.Waiting() == 0 && ticks < 50; ++ticks) Run(1.01f, 1.01f), Tick(0), Tick(0);
        // The first wait is left out because part of it had already passed during the downloads.
        // The others grow by 2 and then by 4 ticks.
        if (failure > 0) waits.push_back(ticks);
        api.Fail(ErrorCode::NetworkError);
        Tick(0);
    }
    EXPECT_EQ(waits, List({4, 6, 10}));
    // These come from the five tries to download; the four failed requests for ads add none.
    EXPECT_EQ(heard, List<Text>(5, "failed"));
}

TEST(OurOwnAdsFromTheLocalServer, AreNoneAndAskedForAgainInTenMinutes) {
    RealServer server;
    HomeGame game({.around = server.Serving(), .logsIn = true});
    UaPlugin plugin;
    plugin.Initialize();
    // Stops 10 seconds short of the ten minutes, and the next 20 seconds go past them, so the
    // second request must fall in between.
    game.Run(590, 1);
    EXPECT_EQ(server.Count("CGetAdvertisement"), 1);
    game.Run(20, 1);
    EXPECT_EQ(server.Count("CGetAdvertisement"), 2);
    EXPECT_FALSE(plugin.IsAdsReady(KitVideo));
}

}  // namespace ads
