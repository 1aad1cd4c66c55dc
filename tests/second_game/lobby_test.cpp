/*
 * Plays through the second game's lobby as a player would: guidance, popups, lives, presents,
 * flying rewards, advertisements and notices. A game is brought into the lobby, tapped by node
 * path or pixel and then run, because switches, animations and flights take time; a switch has to
 * be finished before the new state is read. Levels, items and saved days are set directly where a
 * test needs them. Some tests leave while a flight or a video is still under way, and check that
 * its callback comes once and disturbs nothing in the place he has gone to.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/audio/audio_clip.h"
#include "engine/base/strings.h"
#include "game/core/audio/audio_manager.h"
#include "game/guide/teaching.h"
#include "game/progress/energy_model.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/guidance/guidance_handlers.h"
#include "game/second_game/guidance/newbie_mask.h"
#include "game/second_game/lobby/home_panel.h"
#include "game/second_game/lobby/side_buttons.h"
#include "game/second_game/offers/ice_break_views.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/views/host_canvas.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/sign_in.h"
#include "game/ui/notice_controller.h"
#include "tests/second_game/seaside_game.h"
#include "tests/support/fake_ads.h"
#include "tests/support/reports.h"
#include "tests/support/small_screen.h"
#include "tests/support/videos.h"

namespace second_game {
namespace {

TEST(SecondGameLobby, TheGuidanceLeadsToTheFirstLevelAndLaterToTheHead) {
    SeasideGame game;
    Teaching::Instance().IsOff = false;
    game.GoToLobby();
    game.Run(0.3f);
    ASSERT_TRUE(BrenvikGuide::Instance().IsGuiding<LevelBtnGuidance>());
    game.GoToRestaurants();
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome) << "only Play takes a tap";

    game.Tap(WantedTap()->pixel);
    game.FinishSwitch();
    EXPECT_EQ(game.State(), FsmStateType::Tessart);
    EXPECT_EQ(Reported("data1=LevelBtnGuidance"),
              (Lines{"GameEvent GameEventBrenvikGuideStart data1=LevelBtnGuidance data2=0",
                     "GameEvent GameEventBrenvikGuideEnd data1=LevelBtnGuidance data2=0"}));

    // Level 5 asks for no tap and level 6 does. It has to be an ASSERT, as the wanted tap is used
    // right after the loop.
    for (int level : {5, 6}) {
        BrenvikEnv::SetCurrentMainLevel(level);
        BrenvikEntryModel::ReloadBrenvikHome();
        game.FinishSwitch();
        game.Run(0.2f);
        ASSERT_EQ(WantedTap().has_value(), level == 6);
    }
    game.Tap(WantedTap()->pixel);
    game.Run(0.1f);
    EXPECT_FALSE(BrenvikGuide::Instance().IsGuiding());
    // The end of a guidance must be saved, for the game started anew still has to know it.
    game.StartAgain();
    EXPECT_TRUE(BrenvikGuide::HasFinished<AvatarGuidance>());
}

TEST_F(SmallScreenTest, TheGuidancesMaskLightsItsTargetAndWhatBelongsToIt) {
    Ref<Node> canvas = game.AddCanvas("Canvas", {600, 400});
    auto add = [&](float x, Vec2 size) {
        Ref<Node> made = Node::Create("White", canvas);
        made->SetAnchoredPosition({x, 0});
        made->SetSize(size);
        made->Add<Surface>();
        return made;
    };
    // A white ground behind everything, so that what the mask darkens can be told from what it
    // leaves lit.
    add(0, {600, 400});
    NewbieMaskArg arg{add(-200, {150, 150}), add(200, {150, 150})};
    arg.Step.Type = NewbieStep::E_Type::NotForce;
    Ref<NewbieMask> mask = CreateFromTemplate("Brenvik/Guide/NewbieMask", canvas)->Get<NewbieMask>();
    for (auto [type, seen] : {std::pair(E_Hollow_Type::CircleAndRectangle, "9.9"), {E_Hollow_Type::Circle, "9.."}}) {
        arg.Step.HollowType = type;
        mask->Show(arg);
        game.Run(0.5f);
        std::string lit;
        // One pixel covers ten units, so the pixels 10 and 50 lie in the nodes at -200 and 200,
        // and 30 lies between them. Circle lights the target but not the node that belongs to it.
        for (int x : {10, 30, 50}) lit += At(x, 20) == "999" ? '9' : '.';
        EXPECT_EQ(lit, seen);
    }
}

TEST(SecondGameLobby, TheRestOfItsPopupsDoesntFollowHimIntoALevel) {
    SeasideGame game;
    game.GoToLobby(30, true);
    game.Run(0.6f);
    ASSERT_TRUE(BrenvikSignInController::IsOpen());
    // He leaves with the first popup still open. The two seconds after the switch give the next
    // one time to come, which it mustn't.
    BrenvikEntryModel::EnterLevel(30);
    game.FinishSwitch();
    game.Run(2);
    EXPECT_EQ(game.State(), FsmStateType::Tessart);
    EXPECT_FALSE(BrenvikLuckyBundleController::IsOpen());
}

TEST(SecondGameLobby, PlayNeedsALifeAndAHandPointsAtItWhenHeIsIdle) {
    SeasideGame game;
    game.GoToLobby(2);
    Ref<Node> hand = game.Find(game.Page("MainGroup/PlayBtn"))->Find("Finger");
    EXPECT_FALSE(hand->IsActive());
    // Six seconds without a tap bring out the hand. They are put on the clock at once, and a
    // single tick has to notice them.
    game.clock.Advance(6);
    game.Tick();
    EXPECT_TRUE(hand->IsActive());

    int offers = 0;
    GamePlayBridge::Instance().PopupRecoverLive = [&] { ++offers; };
    // This takes all his lives, so Play must offer more instead of starting the level.
    ASSERT_TRUE(BrenvikItem::Cost(BrenvikItem::Life, 5, "PlayLevel"));
    game.Tap(game.Page("MainGroup/PlayBtn"));
    game.FinishSwitch();
    EXPECT_FALSE(hand->IsActive());
    EXPECT_EQ(offers, 1);
    EXPECT_EQ(game.TextOf(game.Lobby("TopMain/Root/Live_qv6/BgImage/__LifeImage/__NumberText")), "0");

    // Two of item 8001 give one hour without limit, half an hour each. Play then works without a
    // life having been added.
    BrenvikItem::Add(8001, 2, "Ads:test");
    EXPECT_NEAR(EnergyModel::Instance().EnergyUnlimitedLeftTime(), HourMs, 1000);
    game.Tap(game.Page("MainGroup/PlayBtn"));
    game.FinishSwitch();
    EXPECT_EQ(game.State(), FsmStateType::Tessart);
}

TEST(SecondGameLobby, TheBarsCountDownAndLeadToLivesAndToTheStore) {
    SeasideGame game;
    game.GoToLobby(5);
    int offers = 0;
    GamePlayBridge::Instance().PopupRecoverLive = [&] { ++offers; };
    Text lives = game.Lobby("TopMain/Root/Live_qv6"), time = lives + "/BgImage/__TimerText";
    game.Tap(lives);
    EXPECT_EQ(offers, 0) << "he has them all";
    // Spending one life also starts the countdown, whose text must differ after 2.5 seconds.
    ASSERT_TRUE(BrenvikItem::Cost(BrenvikItem::Life, 1, "PlayLevel"));
    game.Tap(lives);
    EXPECT_EQ(offers, 1);
    Text before = game.TextOf(time);
    game.Run(2.5f);
    EXPECT_NE(game.TextOf(time), before);

    game.Tap(game.Lobby("TopMain/Root/Coin_qv6"));
    EXPECT_TRUE(UIManager::GetOpenedWindow<BrenvikStoreUIController>());
}

TEST(SecondGameLobby, AtMidnightTheCalendarCallsForTheFirstPresentOfTheNextWeek) {
    SeasideGame game({.around = [](TestGame& fresh) { fresh.clock.Advance(100 * 86400); }});
    game.GoToLobby(7);
    // The beginning of the week is moved back by six days, so that today is its last, and then all
    // its presents are marked as taken.
    BrenvikEnv::Save().SevenSignUnlockPop = SevenSignModel::UnlockPop() - 6 * 86400;
    for (int day = 0; day < SevenSignModel::DaysOfWeek; ++day) BrenvikEnv::Save().MarkSevenSignClaimed(day);
    // The save was changed without the panel knowing, and the event makes it look again. At
    // midnight nobody sends one, so the panel has to notice the new day by itself while it runs.
    EventDispatcherExtension::Invoke(GameEvent::SignRewardEvent());
    Ref<Node> call = game.Find(game.Page("SideBtnGroup/SignSlot/ButtonSignIn"))->Find("ClaimButton");
    EXPECT_FALSE(call->IsActive());
    game.clock.Advance(86400);
    game.Run(1.5f);
    EXPECT_TRUE(call->IsActive());
}

TEST(SecondGameLobby, AFlightCountsWhenItLandsAndEndsOnceAlsoWhenHeLeaves) {
    SeasideGame game;
    game.GoToLobby();
    Text coins = game.Lobby("TopMain/Root/Coin_qv6/BgImage/__NumberText");
    Map<int, int> ended;
    auto fly = [&](int item) {
        // The item is his before it flies, and only the number on the bar waits for the landing.
        // That is why 300 is still shown after 0.3 seconds and 1,000 later.
        BrenvikItem::Add(item, 700, "LevelReward");
        // item is captured by value, since fly has long returned when the flight ends.
        GamePlayBridge::Instance().FlyReward(BrenvikUI::FindView<HomePanel>(), item, 700, {},
                                             [&, item] { ++ended[item]; });
    };
    fly(BrenvikItem::Coin);
    fly(BrenvikItem::Wind);
    game.Run(0.3f);
    EXPECT_EQ(game.TextOf(coins), "300");
    EXPECT_TRUE(ended.empty());
    game.Run(2.2f);
    EXPECT_EQ(game.TextOf(coins), "1,000");
    EXPECT_EQ(ended, (Map<int, int>{{BrenvikItem::Coin, 1}, {BrenvikItem::Wind, 1}}));
    EXPECT_FALSE(game.Find(game.Lobby("TopMain"))->Parent()->Find("BrenvikFlyBundle"));

    // These two are cut off by his leaving. Their callbacks must still come, once each, or whoever
    // waits for them would wait for good.
    fly(BrenvikItem::Coin);
    fly(BrenvikItem::Wind);
    game.GoToRestaurants();
    game.Run(1.5f);
    EXPECT_EQ(ended, (Map<int, int>{{BrenvikItem::Coin, 2}, {BrenvikItem::Wind, 2}}));
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(SecondGameLobby, AVideoAnswersOnceHoweverItEndsAndGoesByThisGamesLevels) {
    SeasideGame game;
    LoadAds(game);
    game.GoToLobby(4);
    GamePlayBridge& bridge = GamePlayBridge::Instance();
    std::string answers;
    auto ask = [&](eAdvertiseRe placement) {
        bridge.TryShowRv(placement,
                         [&](bool watched, const Text& name) { answers += (watched ? "+" : "-") + name.ToString(); });
    };
    EXPECT_FALSE(bridge.ShouldShowRv(eAdvertiseRe::Store));
    // Both are refused, and a refusal has to be answered too, with false.
    ask(eAdvertiseRe::Store);
    ask(eAdvertiseRe::AdsWheel);

    // One more level makes the same placement available, so the bridge goes by this game's own
    // count.
    BrenvikEnv::CountLevelProgress();
    for (bool isWatched : {false, true}) {
        LoadAds(game);
        ASSERT_TRUE(bridge.ShouldShowRv(eAdvertiseRe::Store));
        ask(eAdvertiseRe::Store);
        EndVideo(game, isWatched);
    }
    EXPECT_EQ(answers, "-Store-AdsWheel-Store+Store");
    EXPECT_EQ(AdvertiseModel::GetRewardLastTimes(eAdvertiseRe::Store), 4);
    EXPECT_NEAR(AdvertiseModel::GetRewardCDRemain(eAdvertiseRe::Store), 300, 3);
    EXPECT_EQ(AdvertiseGroupConfigManager::GetConfig()[0].CoinCount, 40);
}

TEST(SecondGameLobby, AdsBetweenLevelsWaitForThisGamesLevelAndBringTheOfferToEndThem) {
    SeasideGame game;
    LoadAds(game);
    game.ads.course = FakeAds::Watched;
    game.GoToLobby(10);
    // Level 10 brings no ad and 11 does. The clock goes on by 601 seconds after each try, so that
    // the ad before doesn't hold back the next.
    for (auto [level, shownSoFar] : {std::pair(10, 0), {11, 1}, {11, 2}}) {
        BrenvikEnv::SetCurrentMainLevel(level);
        GamePlayBridge::Instance().TryShowInterstitial();
        game.Run(3, 0.1f);
        game.clock.Advance(601);
        EXPECT_EQ(game.ads.shownPlacements.size(), shownSoFar);
    }
    EXPECT_FALSE(GamePlayBridge::Instance().TryShowFailInterstitial()) << "a loss is bitter enough";
    BrenvikEntryModel::ReloadBrenvikHome();
    game.FinishSwitch();
    EXPECT_TRUE(game.Find(game.Page("SideBtnGroup"))->FindDescendant("ButtonADS")->IsActive());
}

TEST(SecondGameLobby, AVideoThatEndsAfterHeHasLeftStillAnswersAndLeavesTheRestaurantsAlone) {
    SeasideGame game;
    game.GoToLobby(5);
    LoadAds(game);
    List<bool> answers;
    GamePlayBridge::Instance().TryShowRv(eAdvertiseRe::Store,
                                         [&](bool watched, const Text&) { answers.push_back(watched); });
    // He leaves while the video is running. Its end then arrives in the restaurants, where no view
    // of the lobby may be open and its music may not play.
    BrenvikEntryModel::ExitToQv6();
    game.FinishSwitch();
    EndVideo(game, true);
    game.Run(1.5f);
    EXPECT_EQ(answers, List<bool>{true});
    EXPECT_EQ(game.State(), FsmStateType::Decoration);
    EXPECT_EQ(Brenvik::UIManager::Instance().OpenedCount(), 0);
    EXPECT_FALSE(AudioManager::GetMusicAudio(ResTool::Load<AudioClip>(BrenvikResPath::BgmLobby)));
    EXPECT_EQ(game.errors, std::vector<Text>());
}

TEST(SecondGameLobby, WhatOpensLastLiesOnTopAndEveryQuestionGetsItsAnswer) {
    SeasideGame game;
    game.GoToLobby();
    std::string story;
    auto ask = [&](char letter) {
        BrenvikNoticePopup::Show({.OnConfirm = [&] { story += '!'; }, .OnClose = [&, letter] { story += letter; }});
        game.Run(0.5f);
    };
    ask('a');
    UIBrenvikTips::Show("UI_common_coin");
    // These orders follow each other without a gap: what is lifted lies one above the top, and
    // what is forced lies one above that.
    EXPECT_EQ(BrenvikQv6Layer::TopLiftedOrder(), *BrenvikQv6Layer::TopQv6Order() + 1);
    EXPECT_EQ(BrenvikQv6Layer::ForceOrder(), *BrenvikQv6Layer::TopLiftedOrder() + 1);
    ask('b');
    game.PressBack();
    game.Run(0.5f);
    ask('c');
    game.Tap(UIManager::GetOpenedWindow<NoticeController>()->node->Path() + "/notice/ButtonObject/RetryButton");
    game.Run(0.5f);
    // a is answered without being touched, before b, which is closed by going back. c is closed by
    // its button, and there OnClose comes before OnConfirm.
    EXPECT_EQ(story, "abc!");
}

TEST(SecondGameLobby, SideButtonsFollowTheirRowsAndThenTheTailRules) {
    TestGame game;
    game.assets.Put("config/brenvik/game/mainbuttoncontrol.json", R"([
        {"Id":10,"ButtonName":"A","Sort":2}, {"Id":11,"ButtonName":"B","Sort":1,"ButtonPlace":"top"},
        {"Id":5,"ButtonName":"C","Sort":1,"ButtonPlace":"left"}, {"Id":6,"ButtonName":"D","Sort":1}])");
    Ref<Node> left = Node::Create("Left"), right = Node::Create("Right");
    for (TextView name : {"ButtonSignIn", "ButtonDiscount", "X", "A", "ButtonADS", "B", "C", "D"})
        Node::Create(name, right);
    MainButtonSorter::Apply(right, "right", left, SideButtonsScrollView::ApplyDynamicRules);
    List<Text> order;
    for (Ref<Node> button : right->Children()) order.push_back(button->Name());
    // D and B share Sort 1, so the lower Id goes first, and A follows with 2. X has no row and
    // comes after them. The last three have no rows either, but the tail rules put them behind X
    // in an order of their own. C has moved to the left group.
    EXPECT_EQ(Join(order, " "), "D B A X ButtonADS ButtonDiscount ButtonSignIn");
    EXPECT_TRUE(left->Find("C"));
}

}  // namespace
}  // namespace second_game
