/*
 * Plays ads through the network against a fake provider and checks that each show ends in one
 * answer, with its news in the right order. The fixture gathers the news as words in one string;
 * ExpectEnd lets time pass, compares answer and news, and empties the string so that a test can go
 * on to another show.
 */
#include <gtest/gtest.h>

#include "tests/support/fake_ads.h"
#include "tests/support/test_game.h"

namespace engine {

class AdNetworkTest : public testing::Test, public Object {
protected:
    AdNetworkTest() { Listen(); }
    // The listener goes with the engine, so a test that makes a new one has to call this again.
    void Listen() { Outside<AdNetwork>().news.Add(this, &AdNetworkTest::Hear); }
    void Hear(const AdNews& news) {
        // The order must follow the values of AdNews::What, which serve as the index.
        const char* names[] = {"loaded", "no-load", "displayed", "failed", "clicked", "reward", "hidden", "revenue"};
        heard += (heard.empty() ? "" : " ") + std::string(names[news.what]);
    }
    Task<bool> LoadAndShow(AdKind kind = AdKind::Rewarded) {
        Outside<AdNetwork>().Load(kind, "unit");
        game.Run(1);
        Task<bool> watched = Outside<AdNetwork>().Show(kind, "unit", "shop");
        // Holds for a refusal as well: the answer comes later, not from within the call.
        EXPECT_FALSE(watched.IsDone());
        return watched;
    }
    void ExpectEnd(const Task<bool>& watched, bool expected, const char* news) {
        // Fifteen seconds outlast both the 13-second ad below and the wait for one that fails to
        // appear.
        game.Run(15, 0.1f);
        ASSERT_TRUE(watched.IsDone());
        EXPECT_EQ(watched.Result(), expected);
        EXPECT_EQ(std::exchange(heard, ""), news);
    }
    void Report(AdNews::What what) { game.ads.Report({.what = what, .unit = "unit"}); }

    TestGame game;
    std::string heard;
};

// A rewarded ad counts as watched once its reward comes, even late; an interstitial counts without
// one.
TEST_F(AdNetworkTest, EveryShowEndsInOneAnswer) {
    const struct {
        AdKind kind;
        FakeAds::Course course;
        bool watched;
        const char* news;
    } cases[] = {
        {AdKind::Rewarded, FakeAds::Watched, true, "loaded displayed revenue reward hidden"},
        {AdKind::Rewarded, FakeAds::LateReward, true, "loaded displayed revenue reward hidden"},
        {AdKind::Rewarded, FakeAds::ClosedEarly, false, "loaded displayed revenue hidden"},
        {AdKind::Rewarded, FakeAds::DisplayFails, false, "loaded failed"},
        {AdKind::Rewarded, FakeAds::NeverDisplayed, false, "loaded failed"},
        {AdKind::Interstitial, FakeAds::Watched, true, "loaded displayed revenue hidden"},
        {AdKind::Interstitial, FakeAds::DisplayFails, false, "loaded failed"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        game.ads.course = each.course;
        ExpectEnd(LoadAndShow(each.kind), each.watched, each.news);
    }
}

TEST_F(AdNetworkTest, AnAdThatIsNotReadyIsRefused) {
    game.ads.loadsFail = true;
    ExpectEnd(LoadAndShow(), false, "no-load failed");

    // A network just made must refuse too; the fake still fails its loads.
    game.engine.emplace();
    Listen();
    ExpectEnd(LoadAndShow(), false, "no-load failed");
}

TEST_F(AdNetworkTest, ASecondShowLeavesALongFirstOneAlone) {
    game.ads.showSeconds = 13;
    Task<bool> first = LoadAndShow();
    Task<bool> second = LoadAndShow();
    // The "loaded failed" in the middle belongs to the second show, and the first one still gets
    // its reward.
    ExpectEnd(first, true, "loaded displayed revenue loaded failed reward hidden");
    EXPECT_FALSE(second.Result());
}

TEST_F(AdNetworkTest, ReportsThatPiledUpBehindTheAdCountOnce) {
    game.ads.course = FakeAds::NeverDisplayed;
    Task<bool> watched = LoadAndShow();
    for (auto what : {AdNews::Displayed, AdNews::Reward, AdNews::Reward, AdNews::Hidden, AdNews::Hidden}) Report(what);
    // One frame of 30 seconds, longer than a show without reports is given. The reports still win,
    // and the doubled ones are heard once.
    game.Tick(30);
    ExpectEnd(watched, true, "loaded displayed reward hidden");
}

TEST_F(AdNetworkTest, AShowDoesNotOutliveTheGame) {
    LoadAndShow();
    game.Restart();
    Listen();
    // Drops what the abandoned show reported, which would otherwise stand before the news of the
    // next.
    heard = "";
    ExpectEnd(LoadAndShow(), true, "loaded displayed revenue reward hidden");
}

}  // namespace engine
