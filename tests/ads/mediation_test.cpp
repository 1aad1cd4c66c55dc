/*
 * Runs the ad mediation against fakes of the ad network, the bidder and the attribution service,
 * and checks what reaches them. Tests that show ads set up the fakes or the plugin table first,
 * then call StartHub and let game time pass with Run, because loads, shows and retries need
 * running frames to finish. The test of weights needs no hub: it reads AdConfig directly and
 * restarts the game to see what was saved.
 */
#include "engine/base/preferences.h"
#include "game/ads/max_tracking_manager.h"
#include "game/ads/mediation/ad_config.h"
#include "game/ads/mediation/ads_manager.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "tests/analytics/plugin_game.h"
#include "tests/support/fake_ads.h"

namespace ads {

class TheMediation : public PluginGame {
protected:
    // The text in others is pasted behind the comma that follows the MAX entry, so it must hold at
    // least one more entry and no trailing comma. The two braces added at the end close m_Map and
    // the whole table.
    void ShipPlugins(TextView others) {
        assets.Put("PluginsConfig.txt", EncryptDecrypt::Encrypt(Text(R"({"m_Map": {"MAX": {"SDKKey": "key",
            "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "video"}],
            "AndroidInterstitialPlacementsWithEcpmFloor": [{"key": "between"}],
            "AndroidBannerPlacementsWithEcpmFloor": [{"key": "banner"}]}, )") +
                                                                others + "}}"));
    }
};

TEST_F(TheMediation, TellsItsServicesOfThePlayerAndOfWhatAnAdEarns) {
    StartHub();
    Run(1);
    EXPECT_TRUE(ads.userId.IsEmpty());
    GetStorage<StorageCommon>().PlayerId = 77;
    AdsManager::Instance().PlayReward({}, "Energy");
    EXPECT_EQ(AdsManager::Instance().RewardBufferCount(), 0);
    Run(4);
    MaxTrackingManager::Instance().TrackConsumesResource("coin", 5);
    EXPECT_EQ(ads.userId, "77");
    // Spending is tracked with its sign turned round: 5 coins consumed become value=-5.
    EXPECT_EQ(ads.trackedEvents,
              List<Text>({"app_open", "ad_view", "virtual_resource_transaction resource_type=coin value=-5"}));
    ASSERT_EQ(services.attribution.adRevenues.size(), 1);
    EXPECT_EQ(services.attribution.adRevenues[0].placement, "Energy");
    EXPECT_EQ(Engine::Current().preferences.GetText("ADS_REWARDED_VIDEO_REVENUE"), "0.01");
    EXPECT_EQ(AdsManager::Instance().RewardVideoStatus(), "MAX | 0 | 0\n");
}

TEST_F(TheMediation, WaitsLongerAfterEachFailedLoad) {
    ads.loadsFail = true;
    ads.loadSeconds = 0;
    StartHub();
    // The waits double from 1 to 16 seconds, so a seventh try is due at 63 seconds. That lies
    // beyond these 50 seconds but within the 20 that follow, where loading works again.
    Run(50, 0.1f);
    EXPECT_EQ(ads.loadedUnits.size(), 6);  // at 0, 1, 3, 7, 15 and 31 seconds
    ads.loadsFail = false;
    Run(20, 0.1f);
    EXPECT_TRUE(AdsManager::Instance().IsRewardReady());
}

TEST_F(TheMediation, AsksTheBidderBeforeTheFirstLoadOfEachFormat) {
    ShipPlugins(R"("APS": {"GoogleAppId": "app", "GoogleRewardedSlotId": "v", "GoogleInterstitialSlotId": "i",
                           "GoogleBannerSlotId": "b"})");
    FakeBidding& bidder = Outside<FakeBidding>();
    StartHub();
    Run(1);
    // The rewarded unit has its bid by now, so only the interstitial meets the failure and passes
    // on the error. The second load of "video" asks for no new bid, which is why "v" is requested
    // once.
    bidder.fails = true;
    AdsManager::Instance().HandleLoad(AD_Type::Interstitial);
    AdsManager::Instance().PlayReward({}, "Energy");
    Run(4);
    // Sorted because the order in which the formats ask is not part of the check.
    std::ranges::sort(bidder.requests);
    EXPECT_EQ(bidder.requests, List<Text>({"b 320x50", "i 0x0", "v 480x320"}));
    EXPECT_TRUE(ads.extraParameters.Contains("video amazon_ad_response=a bid"));
    EXPECT_TRUE(ads.extraParameters.Contains("between amazon_ad_error=no bid"));
    EXPECT_EQ(ads.loadedUnits, List<Text>({"video", "between", "video"}));
    AdsManager::Instance().ShowBanner();
    AdsManager::Instance().ShowMrec();
    // The shipped table has no unit for the second kind of overlay, so asking for it adds nothing.
    EXPECT_EQ(ads.overlays.Keys(), List<Text>{"banner"});
    EXPECT_TRUE(ads.overlays["banner"].isShown);
}

TEST_F(TheMediation, KeepsWeightsThatWereSentInPlaceOfThoseOfTheBuild) {
    ShipPlugins(
        R"("Chartboost": {"adsWeight": 3, "AndroidInterstitialPlacementsWithEcpmFloor": [{"key": "u", "value": "1.5"}]})");
    EXPECT_EQ(AdConfig::Instance().GetAdWeightByPluginName("Chartboost"), 3);
    EXPECT_EQ(AdConfig::Instance().GetEcpmFloorByAdPlacementID("u"), 1.5f);
    // Weights of zero are not kept, and a table with nothing but zeros does not wipe the earlier
    // one. After the restart A is still there, while Chartboost, known only from the build, is not
    // listed.
    AdConfig::Instance().UpdateAdConfig({{"A", 2}, {"B", 0}});
    AdConfig::Instance().UpdateAdConfig({{"C", 0}});
    Restart();
    EXPECT_EQ(AdConfig::Instance().GetAdWeight().Keys(), List<Text>{"A"});
}

}  // namespace ads
