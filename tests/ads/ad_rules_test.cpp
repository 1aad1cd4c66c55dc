/*
 * Checks when videos and interstitials may be shown, who is told how they ended, and what is
 * counted and reported. Rows of a config table set the limits, either put into the assets before
 * the game starts or sent by the server for the player's group. A test watches videos through
 * AdGame, moves the clock past pauses and midnights, and compares the answers with the reports.
 * The counters live in the storage, so a day's videos still count after a restart.
 */
#include "game/ads/mediation/ads_manager.h"
#include "game/ads/offers/mysterious_gift_ad_c_model.h"
#include "game/ads/rules/ad_counters.h"
#include "game/ads/rules/ad_rows.h"
#include "game/net/messages/bi.h"
#include "game/net/messages/remote_config.h"
#include "game/save/events/merge_records.h"
#include "game/save/storage_common.h"
#include "game/save/storage_currency.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "tests/ads/ad_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/real_server.h"

namespace ads {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

constexpr VideoPosition LifeVideo = VideoPosition::Energy;
constexpr IntersitialPosition AfterALevel = IntersitialPosition::LevelFinish;

// Narrows the reports of a placement to those that contain the event's name anywhere in the line.
// A name that begins a longer one finds both, unless the caller adds the space that follows it.
static Lines ReportedAt(const Text& placement, TextView event) {
    Lines lines = Reported("placement=" + placement);
    std::erase_if(lines, [&](const std::string& line) { return line.find(event) == std::string::npos; });
    return lines;
}

// The columns are pasted into the JSON after placeId, so they must be name and value pairs parted
// by commas, without braces. The player is past level 1012: a levelLimit of 1011 lets him watch,
// 1013 doesn't.
static HomePlan WithLifeVideoRow(TextView columns) {
    return {.pastLevel = 1012, .around = WithAdTable("configrewardad", Text(R"([{"placeId": 4, )") + columns + "}]")};
}

TEST(AVideo, IsAnsweredOnceHoweverItGoesAndTheNextOneWorks) {
    struct Case {
        FakeAds::Course course;
        bool leavesTheGame, isEarned;
    };
    // Six courses run in this one game, so what one leaves behind would spoil the next. The limit
    // of 9 is above anything they can use up.
    AdGame game({.pastLevel = 1012, .around = WithLifeVideoRow(R"("limitPerDay": 9, "levelLimit": 1011)").around});
    for (Case c : {Case{FakeAds::ClosedEarly, false, false}, Case{FakeAds::Watched, false, true},
                   Case{FakeAds::DisplayFails, false, false}, Case{FakeAds::LateReward, false, true},
                   Case{FakeAds::NeverDisplayed, false, false}, Case{FakeAds::Watched, true, true}}) {
        SCOPED_TRACE(c.course);
        game.ads.course = c.course;
        ForgetReports();
        List<bool> answers, answersToASecondCaller;
        ASSERT_TRUE(AdLogicManager::Instance().TryShowRewardedVideoInternal(
            "Energy", [&](bool isEarned) { answers.push_back(isEarned); }));
        // Asks while the first video is still under way. This caller must get his own false
        // without disturbing the answer to the first.
        AdsManager::Instance().PlayReward([&](bool isEarned) { answersToASecondCaller.push_back(isEarned); }, "Other");
        game.Run(0.5f);
        if (c.leavesTheGame) game.Leave(), game.clock.Advance(30), game.Return();
        // Time enough for the courses in which the network stays silent or rewards late to reach
        // their answer, and for a second answer to show itself if there were one.
        game.Run(12, 0.1f);
        EXPECT_EQ(answers, List{c.isEarned});
        EXPECT_EQ(answersToASecondCaller, List{false});
        // The bool serves as the size: one success report when earned and none otherwise, with the
        // cancel report the other way round.
        EXPECT_THAT(Reported("RewardVideoDisplaySuccess"), SizeIs(c.isEarned));
        EXPECT_THAT(Reported("RewardVideoUserCanceled"), SizeIs(!c.isEarned));
    }
    // A time scale left changed by one of the videos would slow or stop the game after it.
    EXPECT_EQ(Engine::Current().clock.timeScale, 1);
}

TEST(AVideo, IsRefusedForItsFirstReasonWhichIsReportedOnceTheAskingStops) {
    struct Case {
        const char* columns;
        int watched;
        bool isOffline;
        const char* reason;
        bool isReportedAtOnce = false;
    };
    // Several rows break two rules at once to fix the order. The level comes before the missing
    // network, as does the pause between videos, and the daily limit comes before the custom rule
    // of para1. In the third row, for example, 2 videos reach both limitPerDay and para1, and
    // Overdisplay is the reason given.
    for (const Case& c :
         {Case{R"("limitPerDay": 5, "levelLimit": 1013)", 0, true, "Newuserlevel"},
          Case{R"("limitPerDay": 0, "levelLimit": 1011)", 0, false, "Overdisplay"},
          Case{R"("limitPerDay": 2, "levelLimit": 1011, "para1": 2)", 2, false, "Overdisplay"},
          Case{R"("limitPerDay": 5, "levelLimit": 1011, "showInterval": 60)", 1, true, "SeperateCooldown"},
          Case{R"("limitPerDay": 5, "levelLimit": 1011)", 0, true, "Nofill"},
          Case{R"("limitPerDay": 5, "levelLimit": 1011, "para1": 2)", 2, false, "Custom", true}}) {
        SCOPED_TRACE(c.columns);
        AdGame game(WithLifeVideoRow(c.columns));
        for (int video = 0; video < c.watched; ++video) ASSERT_TRUE(game.Watch(LifeVideo));
        if (c.isOffline) game.device.reach = Reachability::None;
        EXPECT_FALSE(game.Watch(LifeVideo));
        // Each asking puts the report off: 4 seconds after the third one there is still none, and
        // 1.5 seconds later there is exactly one. The custom reason is reported at the first
        // asking and not again when the asking stops.
        for (int asking = 0; asking < (c.isReportedAtOnce ? 1 : 3); ++asking) {
            EXPECT_FALSE(AdLogicManager::CanShowVideo(LifeVideo, true));
            game.Run(4, 0.1f);
        }
        EXPECT_THAT(ReportedAt("Energy", "ShouldNotDisplay"), SizeIs(c.isReportedAtOnce));
        game.Run(1.5f, 0.1f);
        EXPECT_THAT(ReportedAt("Energy", "ShouldNotDisplay"), ElementsAre(HasSubstr(c.reason)));
    }
}

TEST(TheVideosOfADay, KeepTheirPauseAndLimitOverARestartAndBeginAnewTomorrow) {
    AdGame game(WithLifeVideoRow(R"("limitPerDay": 2, "levelLimit": 1011, "showInterval": 300)"));
    // One in the morning of the next local day. That leaves 23 hours, so the restarts below can't
    // slip over midnight by chance.
    game.clock.utcMs = Engine::Current().wallClock.LocalMidnightMs() + 25 * 3'600'000;
    ASSERT_TRUE(game.Watch(LifeVideo));
    game.Restart();
    // The ads are loaded again after the restart, so that a missing video isn't what refuses the
    // next one.
    LoadAds(game);
    EXPECT_FALSE(game.Watch(LifeVideo));
    game.clock.utcMs += 300'000;
    EXPECT_TRUE(game.Watch(LifeVideo));
    game.ComeBackAfter(1);
    LoadAds(game);
    EXPECT_EQ(AdLogicManager::GetLeftTimes(LifeVideo), 0);
    EXPECT_FALSE(game.Watch(LifeVideo));
    // The clock stood a little after 01:05, five minutes of pause included, so 23 hours more lead
    // just past midnight, and the 2 videos of the row are free again.
    game.clock.utcMs += 23 * 3'600'000;
    EXPECT_EQ(AdLogicManager::GetLeftTimes(LifeVideo), 2);
    EXPECT_TRUE(game.Watch(LifeVideo));
}

TEST(TheVideosOfADay, ReportEachMilestoneOnce) {
    AdGame game(WithLifeVideoRow(R"("limitPerDay": 99, "levelLimit": 1011)"));
    List<int> reportedAt;
    for (int video = 1; video <= 21; ++video) {
        // Emptied before each video, so that an event found afterwards belongs to this video's
        // number.
        game.services.social.appEvents.clear();
        ASSERT_TRUE(game.Watch(LifeVideo));
        for (const SocialAppEvent& event : game.services.social.appEvents)
            if (event.name.View().starts_with("RV_DIDREWARD_STAGE_")) reportedAt.push_back(video);
    }
    EXPECT_EQ(reportedAt, List({15, 20}));
    game.clock.utcMs += 24 * 3'600'000;
    game.Watch(LifeVideo);
    // The count starts again with the new day: 1, not 22.
    EXPECT_EQ(int(GetStorage<StorageCommon>().AdRewardWatchedCount), 1);
}

TEST(TheRowsOfAds, ComeFromTheServerForThePlayersGroup) {
    RealServer server;
    // The group's list of tables is empty, so the player has no row for this placement. Without a
    // row the video is refused, whatever the network has loaded.
    server.data.Put("segmentation.json", R"({"config_reward_ad": {"group": 2, "version": 1, "tables": []}})");
    AdGame game({.pastLevel = 1031, .around = server.Serving(), .logsIn = true});
    game.Run(1, 0.1f);
    EXPECT_EQ(AdLogicManager::GetConfigVideo(LifeVideo), nullptr);
    EXPECT_FALSE(game.Watch(LifeVideo));
}

TEST(TheRowsOfAds, AndOfWhatElseGoesByGroupsChangeWithTheServersNextAnswer) {
    AdGame game({.pastLevel = 1053});
    auto kindsWithRows = [] {
        return List{!RewardAdConfigManager::Instance().AdConfigList.empty(),
                    !IntersitialAdConfigManager::Instance().AdConfigList.empty(),
                    MysteriousGiftAdCModel::Instance().IsOpen(),
                    !store::LuckyBundleModel::Instance().LuckyBundleShopConfigs().empty()};
    };
    // All four kinds must have rows at first, or the falses after the answer would prove nothing.
    EXPECT_EQ(kindsWithRows(), (List{true, true, true, true}));
    net::SGetSegmentationConfig answer;
    answer.configData = {{UserGroupKey::RewardAd, R"({"configrewardad": []})"},
                         {UserGroupKey::InterstitialAd, R"({"configinterstitialad": []})"},
                         {UserGroupKey::MysteriousGift, R"({"configmysteriousgift": []})"},
                         {UserGroupKey::LuckyBundle, R"({"luckybundleshopconfig": []})"}};
    UserGroupManager::Instance().Keep(answer);
    UserGroupManager::Instance().TellListeners(answer);
    EXPECT_EQ(kindsWithRows(), (List{false, false, false, false}));
}

// --- interstitials ---------------------------------------------------------------------------------------------------

static bool SeesInterstitial(AdGame& game, bool hasWon = true) {
    // Compares the number of shown ads before and after the way home, so an ad of any placement
    // would count.
    int shown = game.ads.shownPlacements.size();
    game.ComeHomeFromALevel(hasWon);
    return game.ads.shownPlacements.size() > shown;
}

TEST(Interstitials, FollowWinsWithinTheirPausesAndLimitUntilTheyAreBoughtAway) {
    AdGame game({.pastLevel = 1031, .around = WithAdTable("configinterstitialad", R"([{"placeId": 1, "adSwitch": 1,
                                             "unlockLevel": 1021, "showInterval": 100, "maxTimes": 2}])")});
    game.clock.utcMs = Engine::Current().wallClock.LocalMidnightMs() + 25 * 3'600'000;
    // Exactly the showInterval of 100 seconds, in milliseconds.
    auto wait = [&] { game.clock.utcMs += 100'000; };
    game.ads.course = FakeAds::Watched;
    EXPECT_FALSE(SeesInterstitial(game)) << "the day begins with a pause";
    wait();
    // The pause is over, so only the lost level can be the reason. The win right after it is
    // shown, and the next win falls into the new pause.
    EXPECT_FALSE(SeesInterstitial(game, false));
    EXPECT_TRUE(SeesInterstitial(game));
    EXPECT_FALSE(SeesInterstitial(game));

    wait();
    ASSERT_TRUE(game.Watch(LifeVideo));
    EXPECT_FALSE(SeesInterstitial(game)) << "a video begins the pause anew";
    wait();
    game.ads.course = FakeAds::DisplayFails;
    // The result is left unread, since a failed display may or may not be listed as shown. What
    // matters is the next win: it sees an ad without another wait, so the failure began no pause
    // and used none of the two.
    SeesInterstitial(game);
    game.ads.course = FakeAds::Watched;
    EXPECT_TRUE(SeesInterstitial(game)) << "one that failed doesn't count";
    wait();
    EXPECT_FALSE(SeesInterstitial(game)) << "two a day";
    EXPECT_THAT(Reported("InterstitialAdDisplaySuccess"), SizeIs(2));

    // With the day's counters cleared an interstitial is allowed again, so the refusal below comes
    // from RemoveAd alone.
    AdCounters::resetAdStorage();
    EXPECT_TRUE(AdLogicManager::CanShowIntersitial(AfterALevel));
    wait();
    GetStorage<StorageCurrency>().RemoveAd = true;
    EXPECT_FALSE(SeesInterstitial(game));
    game.Restart();
    // Emptied to see what is asked for after the restart: interstitials are no longer loaded at
    // all, while videos for a reward still work.
    game.ads.loadedUnits.clear();
    game.Run(5, 0.1f);
    EXPECT_FALSE(game.ads.loadedUnits.Contains("demo-interstitial"));
    EXPECT_TRUE(game.Watch(LifeVideo));
}

// --- the others ------------------------------------------------------------------------------------------------------

TEST(AMergePlacement, HasItsOwnChecksAndLeavesTheCountersAlone) {
    AdGame game;
    AdLogicManager& logic = AdLogicManager::Instance();
    StorageCookMergeActivity record;
    AdLogicManager::MergeRecord.Enter([&] { return &record; });
    AdLogicManager::GetPlatformUserGroupString.Enter([] { return Text("3_1"); });
    // The delegate answers true to refuse a place, so bubble is turned down and shop isn't.
    logic.RegisterKD4AdFailDelegate(AD_Type::RewardVideo, AdFailedReason::CommonMonetizationEventReasonAdOverdisplay,
                                    [](const Text& place) { return place == "bubble"; });
    EXPECT_FALSE(logic.ShouldShowKD4RV("bubble"));
    EXPECT_TRUE(logic.ShouldShowKD4RV("shop") && AdLogicManager::CanShowVideo(LifeVideo, false));
    List<bool> answers;
    for (int video = 0; video < 2; ++video)
        logic.PlayKD4RV("shop", [&](bool isEarned) { answers.push_back(isEarned); });
    EndVideo(game);
    // The second asking is answered first, with false, because a video is already playing. The
    // first gets its true only when EndVideo ends it.
    EXPECT_EQ(answers, List({false, true}));
    // The space keeps out RewardVideoDisplaySuccess. Both askings are reported, the refused one
    // too, and each adds its own number to the group text 3_1.
    EXPECT_THAT(ReportedAt("shop", "RewardVideoDisplay "), ElementsAre(HasSubstr("3_1_1"), HasSubstr("3_1_2")));
    EXPECT_TRUE(AdCounters::Record().VideoPlayCountDic.empty() && AdCounters::Record().IntersitialPlayTimeDic.empty());
    // The day's count of watched videos is shared with the other placements, although their own
    // counters stay empty.
    EXPECT_EQ(int(GetStorage<StorageCommon>().AdRewardWatchedCount), 1);
}

TEST(AVideoButton, IsReportedOnceForEachTimeThatItIsOffered) {
    AdGame game;
    Ref<Node> button = home::Home()->node->FindDescendant("VideoButton", false);
    // The comma runs the second first and counts afterwards. The count is a running total, so an
    // unchanged number means that nothing new was reported.
    auto reportsAfterAWhile = [&] { return game.Run(1, 0.05f), ReportedAt("VideoGemButton", "ShouldDisplay").size(); };
    EXPECT_EQ(reportsAfterAWhile(), 1);
    EXPECT_EQ(reportsAfterAWhile(), 1);
    game.device.reach = Reachability::None;
    EXPECT_EQ(reportsAfterAWhile(), 1);
    // The offer was gone while there was no network, so its return is a new one. Disabling and
    // enabling the button below does the same.
    game.device.reach = Reachability::Carrier;
    EXPECT_EQ(reportsAfterAWhile(), 2);
    button->Get<Button>()->interactable = false;
    EXPECT_EQ(reportsAfterAWhile(), 2);
    button->Get<Button>()->interactable = true;
    EXPECT_EQ(reportsAfterAWhile(), 3);
}

}  // namespace ads
