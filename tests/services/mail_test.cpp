/*
 * Tests the mailbox, coupons, announcements and the display of server texts in a game that talks
 * to a server in the same process. Mails and announcements are placed in the server's data as
 * JSON, often before the game starts, and faults make chosen answers late or lost. Most checks
 * follow a reward: it is noted before, claimed through a window, and counted again after a retry,
 * a crash or a restart, since it must come exactly once. Steps that ask the server are followed by
 * some game time, without which the answer would not have been handled.
 */
#include "engine/base/preferences.h"
#include "game/assets/text_conversions.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/social_events.h"
#include "game/framework/start_hooks.h"
#include "game/services/mail/coupon_controller.h"
#include "game/services/mail/deep_link_model.h"
#include "game/services/mail/ui_mailbox_controller.h"
#include "game/services/mail/update_notice_controller.h"
#include "game/services/new_event_model.h"
#include "game/services/server_texts.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/services/online.h"

namespace services {

static const Text MailButton = HomePath + "RightGroup/FunctionGroup/UIMaiboxButton";
static const Text MailboxPath = Windows + "UIMailbox(Clone)/Root/";

// Acts as if a link had been opened while the game runs. The time afterwards covers the claim at
// the server and the opening of the window.
static void OpenCouponLink(Online& game, const Text& code) {
    EventManager::Instance().Trigger<DeepLinkEvent>().Data({{"route", "coupon"}, {"couponId", code}}).Trigger();
    game.Run(0.6f);
}

TEST(TheMailbox, GivesTheWelcomeMailOnceAlsoWhenAnAnswerIsLost) {
    RealServer server;
    Online game(server);
    int gems = Held(ResourceId::Gem);
    EXPECT_EQ(game.TextOf(MailButton + "/BtnImage/Reminder/Text"), "2");
    game.Press(MailButton);
    EXPECT_EQ(game.TextOf(MailboxPath + "TitleText"), "Welcome to town!");
    // Opening the mailbox shows the list already fetched and does not ask again.
    EXPECT_EQ(server.Count("CListMail"), 1);

    // The claim's answer is lost once. The game may not give the gems on its own, and the mail
    // must stay so that the button can be pressed again.
    server.faults.Add("ClaimMail=drop,times=1");
    game.Press(MailboxPath + "Button");
    EXPECT_TRUE(game.Says("That didn't work"));
    EXPECT_EQ(Held(ResourceId::Gem), gems);

    game.Press(MailboxPath + "Button");
    EXPECT_FALSE(IsUp<UIMailboxController>());
    EXPECT_EQ(Held(ResourceId::Gem), gems + 15);
    EXPECT_THAT(Reported("Mail data1=Welcome to town!"), testing::Not(testing::IsEmpty()));

    game.Restart();
    // The restart neither repeats the reward nor brings the mail back; the next one moves up.
    EXPECT_EQ(Held(ResourceId::Gem), gems + 15);
    game.Press(MailButton);
    EXPECT_EQ(game.TextOf(MailboxPath + "TitleText"), "From the market");
}

TEST(TheMailbox, SettlesALetterByItselfAndKeepsWhatItCannotGive) {
    RealServer server;
    // Three kinds of mail: one with a reward that this game does not know, one with only text in
    // several languages, and one with an ordinary reward.
    server.data.Put("mails.json", R"([{"id": "future", "title": "Later", "rewards": {"Gem": 5, "Unicorn": 1}},
        {"id": "letter", "title": "Default", "texts": {"de": {"title": "Brief"}, "en": {"title": "Letter"}}},
        {"id": "gift", "title": "Gift", "rewards": {"Coin": 5}}])");
    Online game(server);
    // Offline, the letter can still be settled, as it has nothing to give, but the gift cannot.
    game.device.reach = Reachability::None;
    game.Press(MailButton);
    // The mail with the unknown reward is passed over although it comes first, and the English
    // title wins over the default.
    EXPECT_EQ(game.TextOf(MailboxPath + "TitleText"), "Letter");
    game.Press(MailboxPath + "Button");
    game.Press(MailButton);
    game.Press(MailboxPath + "Button");

    // The gift's claim ends in a notice and never reaches the server.
    EXPECT_TRUE(IsUp<NoticeController>());
    EXPECT_EQ(server.Count("CClaimMail"), 0);
    EXPECT_EQ(MailModel::Instance().Mails().size(), 1);
    EXPECT_EQ(GetStorage<StorageGlobal>().Mail.MailState.Get("letter"), 1);
    // The mail that cannot be given is not marked as read, so a game that knows its reward can
    // still show it.
    EXPECT_EQ(GetStorage<StorageGlobal>().Mail.MailState.Get("future"), 0);
}

TEST(TheMailbox, ShowsTheNextMailInPlaceOfOneThatTheServerHasTakenBack) {
    RealServer server;
    server.data.Put("mails.json", R"([{"id": "old", "title": "Yesterday", "rewards": {"Coin": 5}}])");
    Online game(server);
    // The list changes after the game has fetched it. The 21 seconds let it be fetched again, so
    // the mail shown and claimed is the new one, worth 7 coins and not 5.
    server.data.Put("mails.json", R"([{"id": "new", "title": "Today", "rewards": {"Coin": 7}}])");
    game.Run(21, 0.1f);
    int coins = Held(ResourceId::Coin);
    game.Press(MailButton);
    EXPECT_EQ(game.TextOf(MailboxPath + "TitleText"), "Today");
    game.Press(MailboxPath + "Button");
    EXPECT_EQ(Held(ResourceId::Coin), coins + 7);
    EXPECT_FALSE(IsUp<UIMailboxController>());
}

// Two players on either side of the threshold: past level 1051 nothing is announced, past 1052 the
// last mail marked "pop" is. The mail after it has no mark and must not be chosen.
TEST(TheMailbox, AnnouncesTheLastPopMailToAPlayerPastTheFirstLevels) {
    for (auto [pastLevel, expected] : {std::pair(1051, ""), std::pair(1052, "c")}) {
        RealServer server;
        server.data.Put("mails.json", R"([{"id": "a", "pop": true}, {"id": "c", "pop": true}, {"id": "d"}])");
        Online game(server, pastLevel);
        Text announced = "";
        EventDispatcher::Instance().AddEventListener(
            &MailModel::Instance(), [heard = &announced](const PopAnnouncementEvent& e) { *heard = e.MailId; });
        // Shortens the wait between two requests to less than the 0.3 seconds run, so that the
        // explicit request below is not held back.
        MailModel::Instance().CooldownTick = 0.2f;
        game.Run(0.3f);
        MailModel::Instance().RequestMailList();
        game.Run(0.3f);
        EXPECT_EQ(announced, expected);
    }
}

TEST(ServerTexts, ShowTagsAsTextAndLinkOnlyToWhatTheySay) {
    TestGame game;
    Ref<RichLabel> label = Node::Create("Text", game.AddCanvas())->Add<RichLabel>();
    // Mixes a size tag, a link tag with a foreign target, a broken tag and two bare addresses. All
    // of it has to come out as the same characters.
    Text written = "<size=99>Hi <a href=evil>you</a> <<b> https://a.example/x?y=1 and https://a.example";
    ShowWithLinks(label, written);

    Text shown = "";
    List<Text> links;
    for (const TextRun& run : ReadRichText(*label->text, 20)) {
        shown = shown + run.text;
        // The size stays at the 20 passed in, so the written size=99 had no effect.
        EXPECT_EQ(run.size, 20);
        if (!run.link.IsEmpty()) links.push_back(run.link);
    }
    EXPECT_EQ(shown, written);
    // Only the addresses that can be read in the text become links; the first ends at the space,
    // and the target "evil" does not appear.
    EXPECT_EQ(links, (List<Text>{"https://a.example/x?y=1", "https://a.example"}));
}

TEST(ACoupon, OutlastsACrashBeforeItIsTakenAndIsGivenOnce) {
    RealServer server;
    Online game(server);
    int gems = Held(ResourceId::Gem);
    OpenCouponLink(game, "WELCOME");
    EXPECT_TRUE(game.Says("A Warm Welcome"));
    // The coupon has been claimed at the server but not yet taken by the player. The restart must
    // bring its window back from what was saved, still without the gems.
    game.files.CrashNow();
    game.Restart();
    ASSERT_TRUE(IsUp<CouponController>());
    EXPECT_EQ(Held(ResourceId::Gem), gems);
    game.Press(Windows + "Coupon(Clone)/Coupon/Button");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 25);

    game.Restart();
    // The second use is refused by the server, so the window stays closed and the gems stay as
    // they are.
    OpenCouponLink(game, "WELCOME");
    EXPECT_FALSE(IsUp<CouponController>());
    EXPECT_TRUE(game.Says("used this coupon already"));
    EXPECT_EQ(Held(ResourceId::Gem), gems + 25);
}

TEST(ACoupon, SpeaksThePlayersLanguage) {
    RealServer server;
    Online game(server);
    // The language is changed before the link is opened, so the coupon's text must follow the
    // current choice and not the one at the start.
    LocalizationManager::Instance().SetCurrentLocale("de");
    OpenCouponLink(game, "WELCOME");
    EXPECT_TRUE(game.Says("Herzlich willkommen"));
}

TEST(ACoupon, IsHandedOutAgainWhenTheAnswerWasLost) {
    RealServer server;
    Online game(server);
    int gems = Held(ResourceId::Gem);
    // The first claim's answer never arrives. Asking for the same code again must hand out the
    // coupon instead of calling it used, and the gems still come only once.
    server.faults.Add("ClaimCoupon=drop,times=1");
    OpenCouponLink(game, "WELCOME");
    EXPECT_TRUE(game.Says("That didn't work"));
    game.Restart();
    OpenCouponLink(game, "WELCOME");
    game.Press(Windows + "Coupon(Clone)/Coupon/Button");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 25);
}

TEST(ACoupon, ThatStartsTheGameIsClaimedAtHomeAndARefusedOneOnlyOnce) {
    RealServer server;
    Online game(server);
    // Leaves the link where the game looks for it on its start, then restarts, so the coupon is
    // claimed on the way home and not through an event.
    auto startBy = [&](const Text& code) {
        Engine::Current().preferences.SetText("DeepLinkRawQueryString", "route=coupon&couponId=" + code);
        game.Restart();
    };
    startBy("WELCOME");
    ASSERT_TRUE(IsUp<CouponController>());
    game.Back();

    startBy("NONESUCH");
    // Counted after the start, which has already had its one try with the refused code; asking
    // again must send nothing.
    int claims = server.Count("CClaimCoupon");
    DeepLinkModel::Instance().TryClaimCoupon();
    game.Run(1);
    EXPECT_EQ(server.Count("CClaimCoupon"), claims);
}

TEST(ACoupon, IsNotLostToTheBackKey) {
    RealServer server;
    Online game(server);
    int coins = Held(ResourceId::Coin);
    OpenCouponLink(game, "WELCOME");
    // Closing the window with the back key gives the coupon's contents too. Afterwards GiveCoupon
    // has nothing left to give.
    game.Back();
    EXPECT_EQ(Held(ResourceId::Coin), coins + 500);
    EXPECT_FALSE(DeepLinkModel::Instance().GiveCoupon());
}

TEST(Announcements, OpenByTheirConditionsAndABrokenOneHarmsNoOther) {
    RealServer server;
    Online game(server);
    int version = CommonUtils::GetVersionCode();
    // Builds one condition with a version for each platform. For code 12 and "nativeVersion" it
    // gives "nativeVersion": {"0": "0", "3": "12"}; the entry for 3 is the one that counts in
    // these tests.
    auto ofVersion = [](const char* kind, int code) {
        return Format("\"{0}\": ", kind) + "{\"0\": \"0\", \"3\": \"" + ToText(code) + "\"}";
    };
    Text newer = ofVersion("maxNativeVersion", version + 1);
    // Each case adds or changes one condition. An update opens only while the game's version is
    // below the maximum, so an equal version does not open it. A matching nativeVersion opens the
    // reward instead, even when the update's condition holds as well. Any further condition that
    // fails closes the announcement altogether.
    struct {
        Text condition;
        bool update, reward;
    } cases[] = {
        {newer, true, false},
        {ofVersion("maxNativeVersion", version), false, false},
        {ofVersion("nativeVersion", version), false, true},
        {ofVersion("nativeVersion", version + 1), false, false},
        {newer + ", " + ofVersion("nativeVersion", version), false, true},
        {newer + R"(, "isPaid": false, "isFacebook": false, "platform": 3, "createdTimeRange": [0, 9000000000000])",
         true, false},
        {newer + R"(, "isPaid": true)", false, false},
        {newer + R"(, "isFacebook": true)", false, false},
        {newer + R"(, "platform": 0)", false, false},
        {newer + R"(, "createdTimeRange": [1, 2])", false, false},
    };
    for (const auto& c : cases) {
        // A broken condition stands first in the list each time, so the cases also show that the
        // entry after it is still read. The condition is itself JSON inside a JSON text, which is
        // why it goes through ToJson.
        server.data.Put("announcements.json", R"([{"id": "bad", "condition": "[1"}, {"condition": )" +
                                                  ToJson(Text("{" + c.condition + "}")) + "}]");
        // The same game is asked again for every case, so what an earlier case had opened must be
        // closed by the new answer.
        NewEventModel::Instance().GetUpdateInfo();
        game.Run(0.2f);
        EXPECT_EQ(NewEventModel::GetOpenState(NewEventType::Update), c.update) << c.condition.View();
        EXPECT_EQ(NewEventModel::GetOpenState(NewEventType::Reward), c.reward) << c.condition.View();
    }
}

TEST(Announcements, AnUpdatesButtonLeadsToTheStoresPageAndLeavesNothingInTheWay) {
    RealServer server;
    Online game(server);
    Text condition = "{\"maxNativeVersion\": {\"3\": \"" + ToText(CommonUtils::GetVersionCode() + 1) + "\"}}";
    server.data.Put("announcements.json", R"([{"text": "New ovens", "condition": )" + ToJson(condition) + "}]");
    StartHooks::GetUpdateInfo();
    game.Run(0.2f);
    // The icon is refreshed only after the answer has had time to arrive; in the other order there
    // would be nothing to show yet.
    EventDispatcher::Instance().DispatchEvent(EventEnum::REFRESH_UPDATE_APP_ICON);
    game.Run(0.6f);
    game.Press(HomePath + "MainGroup/UpdateNoticeButton");
    EXPECT_TRUE(game.Says("New ovens"));
    game.Press(Windows + "UpdateNotice(Clone)/Root/ButtonGroup/UpdateBtnGroup/UpdateButton");
    EXPECT_EQ(game.device.openedAddresses.size(), 1);
    // After the store's page has been opened, no window may be left over the home screen.
    EXPECT_TRUE(game.TakesTaps());
}

TEST(Announcements, AnUpdatesPresentComesOnce) {
    RealServer server;
    Online game(server);
    Text condition = "{\"nativeVersion\": {\"3\": \"" + ToText(CommonUtils::GetVersionCode()) + "\"}}";
    server.data.Put("announcements.json", R"([{"text": "Faster ovens", "condition": )" + ToJson(condition) + "}]");
    // Puts the save in the state of a game that has just been updated and still has its present to
    // come.
    GetStorage<StorageGlobal>().UpgradeReward.PendingUpgradeReward = true;
    int gems = Held(ResourceId::Gem);
    // A test's launch asks the server nothing.
    auto hearOfIt = [&] {
        StartHooks::GetUpdateInfo();
        game.Run(0.2f);
        EventDispatcher::Instance().DispatchEvent(EventEnum::REFRESH_UPDATE_APP_ICON);
        game.Run(0.6f);
    };
    hearOfIt();
    EXPECT_TRUE(game.Says("Faster ovens"));
    game.Press(Windows + "UpdateNotice(Clone)/Root/ButtonGroup/ReceiveButton");
    EXPECT_TRUE(IsUp<CommonGetRewardController>());

    // Restarts while the reward's window is still open. The gems must have been saved by then, and
    // hearing of the same announcement again must bring neither a second present nor the button.
    game.Restart();
    hearOfIt();
    EXPECT_EQ(Held(ResourceId::Gem), gems + 20);
    EXPECT_FALSE(IsUp<UpdateNoticeController>());
    EXPECT_FALSE(home::IsShownAtHome("MainGroup/UpdateNoticeButton"));
}

}  // namespace services
