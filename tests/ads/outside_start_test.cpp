/*
 * Checks the game's dealings with services outside it: the player's identity and push token, push
 * messages that carry an address, and links that open the game. Conditions that matter at the
 * start are passed in when AdGame is built, while messages and links are reported to the running
 * game, which needs a few frames to act on them.
 */
#include "game/core/events/sdk_events.h"
#include "game/core/firebase_state.h"
#include "game/save/storage_common.h"
#include "game/ui/notice_controller.h"
#include "tests/ads/ad_game.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/real_server.h"

namespace ads {

TEST(TheOutsideServices, LearnWhoThePlayerIsAndTheServerGetsThePushTokenInTheEnd) {
    RealServer server;
    // The first binding of the token is answered with an error, once. The count of 1 is that
    // failed try, and the second request within the next 25 seconds is the retry that succeeds;
    // the token is checked in the save after it.
    server.faults.Add("BindFirebase=error:1,times=1");
    AdGame game({.around = server.Serving(), .logsIn = true});
    Text player = ToText(uint64_t(GetStorage<StorageCommon>().PlayerId));
    EXPECT_EQ(game.services.analytics.userId, player);
    EXPECT_EQ(game.services.crashes.userId, player);
    EXPECT_EQ(server.Count("CBindFirebase"), 1);
    game.Run(25, 0.25f);
    EXPECT_EQ(server.Count("CBindFirebase"), 2);
    EXPECT_EQ(Text(GetStorage<StorageCommon>().FirebaseInstanceId), "test-push-token");
}

TEST(TheOutsideServices, StayOffOnADeviceThatLacksWhatTheyNeed) {
    // The dependency has to be taken away while the game is being built, because the check is made
    // as it starts.
    AdGame game({.around = [](TestGame& around) { around.services.push.hasDependencies = false; }});
    EXPECT_FALSE(FirebaseState::Instance().Initialized);
    EXPECT_TRUE(Text(GetStorage<StorageCommon>().FirebaseInstanceId).IsEmpty());
}

TEST(APushMessage, OpensItsAddressOnlyIfThePlayerAgreesAndItIsSafe) {
    AdGame game;
    // The empty address opens no window at all. The file address does ask, but agreeing opens
    // nothing, which the check at the start of the third round confirms. Only the last one reaches
    // the device.
    for (const char* address : {"", "file:///etc/passwd", "https://news.example/"}) {
        game.services.push.ReportMessage({{"MarketingURL", address}});
        game.Run(0.6f);
        EXPECT_TRUE(game.device.openedAddresses.empty());
        ASSERT_EQ(IsUp<NoticeController>(), *address != 0);
        if (*address) game.PressIn<NoticeController>("notice/ButtonObject/RetryButton");
        game.Run(0.5f);
    }
    EXPECT_EQ(game.device.openedAddresses, List<Text>{"https://news.example/"});
}

TEST(ALink, IsHandedOnOnceWithItsQuery) {
    struct Ear : Object {
        List<Text> heard;
        void Hear(const DeepLinkEvent& link) { heard.push_back(link.route + ": " + link.title); }
    } ear;
    AdGame game;
    EventManager::Instance().Subscribe(&ear, &Ear::Hear);
    // The part behind # does not belong to the title, and the listener hears the link a single
    // time.
    game.services.links.ReportLink("saffron://open?route=news&title=Today#top");
    game.Run(0.2f);
    EXPECT_EQ(ear.heard, List<Text>{"news: Today"});
}

}  // namespace ads
