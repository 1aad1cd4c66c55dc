// A level from its start to the lobby: boosters, continues, coins, lives and reports.
#include <gtest/gtest.h>

#include "engine/audio/audio_clip.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "engine/scene/layers.h"
#include "engine/ui/surface.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/config/brenvik_config.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/second_game/windows/energy_notice.h"
#include "game/services/common_set_model.h"
#include "game/sorting_puzzle/control/tessart_bi.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"
#include "game/sorting_puzzle/windows/tessart_win_controller.h"
#include "game/ui/notice_controller.h"
#include "tests/sorting_puzzle/puzzle_game.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace sorting_puzzle {
namespace {

// A's single r joins the three in B and completes the four, which ends the level.
constexpr TextView OneTapToWin = "r rrr";
// With one place on the belt each tap loses, and another place helps.
constexpr PuzzlePlan Cramped{.bays = "rrrg gggb bbby yyyk kkkp pppr", .beltPlaces = 1};

Text WinWindow(TextView path) { return PuzzleGame::Window(Text("TessartWin(Clone)/LevelWinUI/") + path); }
Text ReviveWindow(TextView path) { return PuzzleGame::Window(Text("TessartRevive(Clone)/Moreguest/") + path); }
Text FailWindow(TextView path) { return PuzzleGame::Window(Text("TessartFail(Clone)/LevelFailedUI/") + path); }
Text PauseWindow(TextView path) { return PuzzleGame::Window(Text("TessartPause(Clone)/Pause/") + path); }
constexpr TextView ByCoins = "MiddleGroup/ButtonGroup/ContinueByDiamondButton";

// True as soon as the manager returns the window, without asking whether it has finished opening.
template <class Window>
bool IsOpen() {
    return bool(UIManager::GetOpenedWindow<Window>());
}

// Returns when the board is at rest and a window for the outcome has had time to open. Where
// something has to happen while cakes still move, the tests call TapBay instead.
void Play(PuzzleGame& game, TextView taps) {
    game.TapBays(taps);
    game.Settle();
}

// The button is looked up under ButtonObject because its name alone is not enough: the win and
// fail windows have a RetryButton too.
void AnswerNotice(PuzzleGame& game, TextView button) {
    game.Run(0.6f);
    game.Tap(game.Find("Main/UI/Canvas/Root")->FindDescendant(button, false, "ButtonObject")->Path());
    game.Run(0.6f);
}

// He goes from one puzzle to the next, and comes to no lobby.
TEST(PuzzleLevel, AFullDiskIsToldToANewPlayerBetweenTwoPuzzles) {
    PuzzleGame game({.level = 1, .bays = "r rrr g ggg"});
    game.TapBay("A");
    // The disk fills up in the middle of the level, and the long preference gives the game
    // something to save that no longer fits. Nothing may be said while the puzzle is on, so five
    // seconds pass without a notice; it comes once the second level is there.
    game.files.SetFreeSpace(0);
    Engine::Current().preferences.SetText("more", std::string(1000, 'x'));
    game.Run(5, 0.1f);
    EXPECT_FALSE(IsOpen<NoticeController>());
    game.TapBay("C");
    game.RunUntil([] { return PuzzleGame::Ctrl().LevelId == 2 && IsOpen<NoticeController>(); });
    game.PressBack();
    game.Settle();
    EXPECT_FALSE(IsOpen<NoticeController>());
    EXPECT_TRUE(PuzzleGame::Ctrl().IsPlaying());
}

TEST(PuzzleLevel, AWinIsPaidWithItsProgressAndAVideoMultipliesIt) {
    PuzzleGame game({.level = 10, .bays = OneTapToWin});
    OfferVideos(game);
    int lives = game.Lives();
    // This is fetched while the level runs and checked again at home. If the lobby made a new one
    // instead of going on with it, the reference would have gone false.
    Ref<Audio> music = AudioManager::GetMusicAudio(ResTool::Load<AudioClip>(BrenvikResPath::BgmLobby));
    ASSERT_TRUE(music);
    Play(game, "A");
    EXPECT_EQ(game.TextOf(WinWindow("Rewards/Coins/AmountText")), "20");
    EXPECT_EQ(game.Coins(), 1020);
    EXPECT_EQ(Reported("BrenvikLevel").size(), 2u);
    EXPECT_EQ(Reported("BrenvikLevelEnd status=1 data1=10 data3=0,0,0").size(), 1u);

    // A video that is broken off pays nothing. Another one has to be loaded before the button is
    // tapped again, and that one turns the 20 coins into 40.
    game.Tap(WinWindow("Button/RetryButton"));
    EndVideo(game, false);
    EXPECT_EQ(game.Coins(), 1020);
    LoadAds(game);
    game.Tap(WinWindow("Button/RetryButton"));
    EndVideo(game);
    EXPECT_EQ(game.TextOf(WinWindow("Rewards/Coins/AmountText")), "40");

    game.Tap(WinWindow("Button/UpgradeButton"));
    game.FinishSwitch();
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
    game.Run(1.5f);
    EXPECT_TRUE(music && music->IsPlaying()) << "the lobby's music goes on where the level's stood";
    // With the notice lying over the store, one press of back closes only the upper of the two.
    BrenvikStoreUIController::Open(0, "", true);
    BrenvikEnergyNoticeController::Open();
    game.Run(0.6f);
    game.PressBack();
    game.Run(0.6f);
    EXPECT_TRUE(IsOpen<BrenvikStoreUIController>() && !IsOpen<BrenvikEnergyNoticeController>());
    // After a new start everything must come from what was saved: level 11, and 1000 + 20 + 20
    // coins.
    game.StartAgain();
    EXPECT_EQ(BrenvikEnv::GetCurrentMainLevel(), 11);
    EXPECT_EQ(game.Coins(), 1040);
    EXPECT_EQ(game.Lives(), lives);
}

TEST(PuzzleLevel, TheFirstTwoAreGuidedAndFollowEachOtherWithoutAWindow) {
    PuzzleGame game({.level = 1, .coins = 0});
    EXPECT_EQ(game.TextOf(game.Hud("GuideText/Text")), "Tap a tray: the cakes next to the belt hop onto it.");
    LocalizationManager::Instance().SetCurrentLocale("de");  // as the question at launch may do above it
    // The text is already on screen when the language changes, so the guide has to write it anew
    // and not only the next time it is shown.
    EventDispatcher::Instance().DispatchEvent(EventEnum::LANGUAGE_CHNAGE);
    game.Run(0.1f);
    EXPECT_EQ(game.TextOf(game.Hud("GuideText/Text")), BrenvikText::Localize("guide_tess_level1_1"));
    // The guide does not point at this bay, so the tap is no move.
    game.TapBay("B");
    EXPECT_EQ(game.Board().Moves, 0);
    for (int level : {1, 2}) {
        // The robot plays each level to its end. No button is tapped after that: the win's sound
        // plays and the next level loads by itself.
        Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(&game.Ctrl());
        game.RunUntil([&] { return robot->HasEnded(); });
        game.RunUntil(
            [] { return bool(AudioManager::GetSoundAudio(ResTool::Load<AudioClip>(BrenvikResPath::SfxLevelWin))); });
        game.RunUntil([&] { return game.Ctrl().LevelId == level + 1 && !game.Ctrl().Switching(); });
    }
    EXPECT_GT(game.Ctrl().BayScreenPos("A").y, 0) << "the camera is back over the board";
    // The game began with none, so each of the two levels paid 10.
    EXPECT_EQ(game.Coins(), 20);
    EXPECT_EQ(game.TextOf(game.Hud("Safe/Boosters/Level")), "Lv.3");
    EXPECT_EQ(Reported("BrenvikGuideStart").size(), 3u);
    EXPECT_EQ(Reported("BrenvikGuideEnd").size(), 3u);
}

// Every round loses with a belt that is full: 1 of 1 after A, 2 of 2 after C, 3 of 3 after E. The
// first two continues are bought for 100 each and the third, at 300, is only looked at, which
// leaves 800 of 1000.
TEST(PuzzleLevel, ContinuesGrowDearerAndGivingUpCostsOneLife) {
    PuzzleGame game(Cramped);
    int lives = game.Lives();
    for (auto [bay, price] : {std::pair{"A", "100"}, {"C", "100"}, {"E", "300"}}) {
        Play(game, bay);
        ASSERT_EQ(game.TextOf(ReviveWindow(Text(ByCoins) + "/BtnImage/Diamond/AmountText")), price);
        // At three places the loop stops paying, so that the last loss is still open for the rest
        // of the test.
        if (game.Board().BeltCapacity < 3) game.Tap(ReviveWindow(ByCoins));
        game.Run(0.5f);
    }
    EXPECT_EQ(game.Coins(), 800);
    // Neither press may lead out of the lost level: the question has to be standing after both.
    game.PressBack();
    game.Run(0.6f);
    game.PressBack();
    game.Run(0.6f);
    ASSERT_TRUE(IsOpen<NoticeController>()) << "only an answer leads on from a lost board";
    Text stay = PuzzleGame::Window("Notice(Clone)/notice/ButtonObject/MapButton/BtnImage");
    EXPECT_TRUE(*game.Find(stay)->Get<Surface>()->tone == tones::Leaf) << "playing on is what the eye finds";
    // This answer returns to the revive window with nothing lost. Its close button then asks once
    // more, and the second answer gives up and costs the life.
    AnswerNotice(game, "MapButton");
    game.Tap(ReviveWindow("Title/close"));
    AnswerNotice(game, "RetryButton");
    EXPECT_EQ(game.TextOf(FailWindow("ui/TargetGroup/Targets/Target1/Text")), ToText(lives - 1));
    EXPECT_EQ(Reported("BrenvikLevelEnd status=2 data1=5 data2=deadlock data3=2,0,0").size(), 1u);

    // The retry starts from the plan again. The two bought places are gone, the belt is back at
    // 0/1, and no second life is taken for the same loss.
    game.Tap(FailWindow("Button/RetryButton"));
    EXPECT_EQ(game.Position(), "rrrg gggb bbby yyyk kkkp pppr /");
    EXPECT_EQ(game.TextOf(game.Hud("Safe/BeltNum")), "0/1");
    EXPECT_EQ(BrenvikEnv::GetFailedTimes(), 1);
    EXPECT_EQ(game.Lives(), lives - 1);
}

TEST(PuzzleLevel, ALossIsUndoneByABoosterOrAVideoButNotWithoutCoins) {
    PuzzleGame game({.bays = Cramped.bays, .beltPlaces = 1, .coins = 99, .boosters = 1});
    OfferVideos(game);
    Play(game, "A");
    // The one booster in store is offered before the continues are. Using it makes the belt 1/2
    // and lets the level go on.
    game.Tap(game.Hud("Safe/NeedSpace/Bar/Use"));
    EXPECT_EQ(game.TextOf(game.Hud("Safe/BeltNum")), "1/2");
    EXPECT_EQ(TessartBoosters::Count(BoosterKind::BeltCapacity), 0);

    Play(game, "C");
    // The booster is used up and 99 coins are one short of the price, so paying is refused and
    // nothing is deducted. The video is the way that remains.
    EXPECT_FALSE(PlayOne::GetCurrentActive()->ReviveOverSpace(PlayOneReviveMode::Coin));
    game.Tap(ReviveWindow("MiddleGroup/ButtonGroup/ADContinueButton"));
    EndVideo(game);
    EXPECT_EQ(game.Board().Status, PlayStatus::Playing);
    EXPECT_EQ(game.Coins(), 99);
    game.Run(0.5f);
    // The undo takes back the tap on C, so the belt goes from two cakes to one. The places won by
    // the booster and the video are not part of that move and remain three.
    game.TapBooster(BoosterKind::Undo);
    EXPECT_EQ(game.TextOf(game.Hud("Safe/BeltNum")), "1/3") << "the places stay";
}

TEST(PuzzleLevel, MissingCoinsLeadToTheStoreAndMissingLivesToARefillAndBothLeadBack) {
    PuzzleGame game({.bays = Cramped.bays, .beltPlaces = 1, .coins = 99});
    // This leaves a single life, which giving up will take. The 99 coins are likewise one short,
    // so that both shortages can be met in one level.
    BrenvikItem::Cost(BrenvikItem::Life, game.Lives() - 1, "Test");
    Play(game, "A");
    game.Tap(ReviveWindow(ByCoins));
    game.Run(0.6f);
    ASSERT_TRUE(IsOpen<BrenvikStoreUIController>());
    game.PressBack();
    game.Run(0.6f);
    EXPECT_FALSE(IsOpen<BrenvikStoreUIController>());

    game.Tap(ReviveWindow("Title/close"));
    AnswerNotice(game, "RetryButton");
    game.Tap(FailWindow("Button/RetryButton"));
    game.Run(0.6f);
    // Without a life the retry does not start anything: the refill opens and the board stays lost.
    // Once a life has been added and the notice closed, the same button works.
    ASSERT_TRUE(IsOpen<BrenvikEnergyNoticeController>());
    EXPECT_EQ(game.Board().Status, PlayStatus::Lost);
    BrenvikItem::Add(BrenvikItem::Life, 1, "Test");
    game.PressBack();
    game.Run(0.6f);
    game.Tap(FailWindow("Button/RetryButton"));
    EXPECT_EQ(game.Board().Status, PlayStatus::Playing);
}

TEST(PuzzleLevel, TheThirdOrderIsOfferedWhereOnlyThatHelpsAndElseNothing) {
    {
        // The two open orders want b and g, but the first bay to be completed is r, and the other
        // two bays wait for that. Only a third order can take it, so the window sells that one,
        // for 150 of the 1000 coins.
        PuzzleGame game({.bays = "r rrr bbbg:H=r gggb:H=r"});
        game.Board().EnableOrders(nullptr, 3, 2, {"b", "g"});
        Play(game, "A");
        EXPECT_EQ(game.TextOf(ReviveWindow("Title/Title")), "No More Moves");
        game.Tap(ReviveWindow(ByCoins));
        game.Settle();
        EXPECT_EQ(game.Position(), "- . bbbg gggb /");
        EXPECT_EQ(game.Coins(), 850);
    }
    // No continue would help here, so the fail window comes directly, without the revive window
    // before it. Closing it leads to the lobby.
    PuzzleGame game({.bays = "rb y:Rk"});
    Play(game, "A");
    game.Tap(FailWindow("UI_PopBoard_bg/close"));
    game.FinishSwitch();
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
}

TEST(PuzzleLevel, AnAdFollowsItUnlessAVideoWasWatched) {
    int afterWins = 0, beforeRetries = 0;
    PuzzleGame game({.level = 10, .bays = OneTapToWin});
    OfferVideos(game);
    // Both hooks only count their calls. The second also has to give an answer, and since the
    // count has just been raised it is always true.
    GamePlayBridge::Instance().TryShowInterstitial = [&] { ++afterWins; };
    GamePlayBridge::Instance().TryShowFailInterstitial = [&] { return ++beforeRetries > 0; };
    for (bool watches : {true, false}) {
        Play(game, "A");
        if (watches) {
            game.Tap(WinWindow("Button/RetryButton"));
            EndVideo(game);
        }
        game.Tap(WinWindow("Button/UpgradeButton"));
        game.FinishSwitch();
        EXPECT_EQ(afterWins, watches ? 0 : 1);
        // The win has moved the progress on to level 11, so level 10 is entered by number to play
        // the same reward again, this time without a video.
        BrenvikEntryModel::EnterLevel(10);
        game.FinishSwitch();
    }
    // One tap would win this board, so the loss is forced by taking its places away. Before the
    // retry the second hook must then be called exactly once.
    game.Board().BeltCapacity = 0;
    game.Board().ExpandBelt(0);
    game.Settle();
    game.Tap(ReviveWindow("Title/close"));
    AnswerNotice(game, "RetryButton");
    game.Tap(FailWindow("Button/RetryButton"));
    EXPECT_EQ(beforeRetries, 1);
}

TEST(PuzzleLevel, ItsSwitchesWorkAndTheirWindowGivesWayToTheOutcome) {
    PuzzleGame game({.bays = OneTapToWin});
    game.TapBay("A");
    game.Run(0.2f);
    // The pause window is opened 0.2 seconds after the winning tap, while the cake is still on its
    // way. Its music switch has to work until the win comes, and then the window has to make room.
    game.Tap(game.Hud("Safe/Boosters/Setting"));
    game.Run(0.4f);
    game.Tap(PauseWindow("MidUI/ButtonMusic"));
    EXPECT_TRUE(CommonSetModel::Instance().MusicClose());
    game.Settle();
    EXPECT_TRUE(IsOpen<TessartWinController>());
    EXPECT_FALSE(IsOpen<TessartPauseController>());
}

TEST(PuzzleLevel, TheBackKeyPausesWhereNothingElseIsOpen) {
    PuzzleGame game({.bays = "r rrr +"});
    // The first press opens the pause window, the second closes it and the third opens it again.
    // One more press clears the screen for the store.
    for (bool pauses : {true, false, true}) {
        game.PressBack();
        game.Run(0.6f);
        EXPECT_EQ(IsOpen<TessartPauseController>(), pauses);
    }
    game.PressBack();
    game.Run(0.6f);
    game.Tap(game.Hud("Safe/Coin"));
    game.Run(0.6f);
    // This press belongs to the store alone: it must not open the pause window behind it as well.
    game.PressBack();
    game.Run(0.6f);
    EXPECT_FALSE(IsOpen<BrenvikStoreUIController>());
    EXPECT_FALSE(IsOpen<TessartPauseController>());
}

TEST(PuzzleLevel, AnOutcomeWaitsForAPlayerWhoIsBuying) {
    // The coin counter leads to the store, and the booster, of which he has none, to the notice
    // that sells it. The win is saved behind either one, but its window opens only after back has
    // closed it.
    for (TextView shop : {"Safe/Coin", "Safe/Boosters/AddPlate"}) {
        PuzzleGame game({.bays = "r rrr +"});
        game.TapBay("A");
        game.Run(0.2f);
        game.Tap(game.Hud(shop));
        game.Settle();
        EXPECT_EQ(BrenvikEnv::GetCurrentMainLevel(), 6) << "the win is his at once";
        EXPECT_FALSE(IsOpen<TessartWinController>()) << shop;
        game.PressBack();
        game.Run(1);
        EXPECT_TRUE(IsOpen<TessartWinController>()) << shop;
    }
}

TEST(PuzzleLevel, UnlimitedLivesAreNeitherTakenNorThreatened) {
    PuzzleGame game(Cramped);
    int lives = game.Lives();
    // The 60 are seconds. While they last, the question names no life to lose and the fail window
    // shows the time left.
    BrenvikItem::AddInfiniteLife(60);
    Play(game, "A");
    game.Tap(ReviveWindow("Title/close"));
    game.Run(0.6f);
    EXPECT_EQ(game.TextOf(game.Window("Notice(Clone)/notice/Text/Text")), "Are you sure?");
    AnswerNotice(game, "RetryButton");
    EXPECT_EQ(game.TextOf(FailWindow("ui/TargetGroup/Targets/Target1/Text")), "1m");
    // Once the time is over the window goes back to the number of lives, which is still the one
    // from the beginning.
    game.Run(60);
    EXPECT_EQ(game.TextOf(FailWindow("ui/TargetGroup/Targets/Target1/Text")), ToText(lives));
}

TEST(PuzzleLevel, QuittingAsksFirstAndCostsALifeAsDoesAKillOnce) {
    PuzzleGame game;
    int lives = game.Lives();
    game.Tap(game.Hud("Safe/Boosters/Setting"));
    game.Run(0.5f);
    // The pause window covers the board, so this tap must not reach the bay.
    game.TapBay("A");
    EXPECT_EQ(game.Board().Moves, 0);
    game.Tap(PauseWindow("Button/ExitButton"));
    game.Run(0.5f);
    EXPECT_EQ(game.Lives(), lives);
    game.Tap(PauseWindow("Button/ExitButton"));
    game.FinishSwitch();
    EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
    EXPECT_EQ(game.Lives(), lives - 1);

    BrenvikEntryModel::EnterLevel(5);
    game.FinishSwitch();
    // The level that was running when the game was killed costs its life at the next start. The
    // start after that finds no unfinished level and takes nothing, so both rounds see the same
    // number.
    for (int start = 0; start < 2; ++start) {
        game.StartAgain();
        EXPECT_EQ(game.Lives(), lives - 2);
    }
    EXPECT_EQ(BrenvikEnv::GetFailedTimes(), 1);
}

TEST(PuzzleLevel, AQuitBetweenAWinAndTheNextLevelCostsNothing) {
    PuzzleGame game({.level = 2, .bays = OneTapToWin});
    int lives = game.Lives();
    game.TapBay("A");
    game.RunUntil([&] { return game.Ctrl().Switching(); });
    // The switch is drawn out so that the pause window can open and the first tap on exit can ask
    // while level 2 is won but level 3 is not yet there. The second tap comes after the change,
    // and must not be charged to the new level.
    game.Ctrl().SwitchHold = 1;
    game.Tap(game.Hud("Safe/Boosters/Setting"));
    game.Run(0.4f);
    game.Tap(PauseWindow("Button/ExitButton"));
    game.Run(0.5f);
    game.RunUntil([&] { return game.Ctrl().LevelId == 3; });
    game.Tap(PauseWindow("Button/ExitButton"));
    game.Ctrl().SwitchGap = game.Ctrl().SwitchInTime = 0;  // it slides in while the screen fades
    game.FinishSwitch();
    game.StartAgain();
    EXPECT_EQ(game.Lives(), lives);
}

TEST(PuzzleBoosters, WhatWasBoughtOutlastsAnUndoAndACompletedBayEndsIt) {
    PuzzleGame game({.bays = "rrrg gggb bbbr + yyyk:H=r", .boosters = 5});
    Play(game, "A");
    game.TapBooster(BoosterKind::AddPlate);
    // From four places the first three taps lead to seven. The fourth is refused, and the booster
    // is not used up.
    for (int i = 0; i < 4; ++i) game.TapBooster(BoosterKind::BeltCapacity);
    ASSERT_TRUE(game.Ctrl().UnlockOrderSlot(2));
    Play(game, "D");  // has nothing to send, which is no move
    // Undo takes back the tap on A, the last real move, and the cakes return. The added bay, the
    // seven places and the opened order were bought, so they stay.
    game.TapBooster(BoosterKind::Undo);
    EXPECT_EQ(game.Position(), "rrrg gggb bbbr - yyyk# /");
    EXPECT_EQ(game.Board().BeltCapacity, 7);
    EXPECT_FALSE(game.Board().Orders->HasLockedSlot());

    Play(game, "AC");
    // A bay has been completed since, so there is nothing to undo, and no closed bay is left to
    // open. Neither tap uses a booster up.
    game.TapBooster(BoosterKind::Undo);
    game.TapBooster(BoosterKind::AddPlate);
    EXPECT_EQ(game.Board().TrucksCompleted, 1);
    EXPECT_EQ(TessartBi::BoosterList(&TessartBoosters::Count), "4,5,2,4");
    // Five uses are one added bay, three belt places and one undo.
    EXPECT_EQ(Reported("BrenvikBoosterUse").size(), 5u);
}

TEST(PuzzleBoosters, OneThatIsBoughtIsUsedAtOnceAndTheThirdOrderIsSoldForAVideo) {
    PuzzleGame game({.bays = "rrrg gggb bbby yyyr"});
    OfferVideos(game);
    auto answerOffer = [&](TextView button) {
        game.Run(0.6f);
        Ref<Node> window = UIManager::GetOpenedWindow<BrenvikBuyPropNoticeController>()->node;
        game.Tap(window->FindDescendant(button, false, "ButtonObject")->Path());
    };
    game.TapBooster(BoosterKind::BeltCapacity);
    answerOffer("Button");
    game.Run(0.6f);
    // Price and size of the pack are read from the configuration, so that the sums at the end hold
    // when the shop's numbers change.
    const Brenvik::Item pack =
        *BrenvikConfig::GameConfig().FindItem(TessartBoosters::ItemId(BoosterKind::BeltCapacity));
    EXPECT_EQ(game.TextOf(game.Hud("Safe/BeltNum")), "0/5");
    EXPECT_EQ(Reported("BrenvikBoosterBuy").size(), 1u);

    game.Tap(game.Hud("Safe/Orders/Order2/Bubble"));
    // This button pays with a video. The coins at the end must therefore lack the price of the
    // booster pack and nothing for the order.
    answerOffer("RvButton");
    EndVideo(game);
    game.Run(0.6f);
    EXPECT_FALSE(game.Board().Orders->HasLockedSlot());
    EXPECT_EQ(Reported("BrenvikOrderSlotUnlock").size(), 1u);
    game.TapBay("A");
    EXPECT_EQ(game.Board().Moves, 1);

    game.StartAgain();
    EXPECT_EQ(game.Coins(), 1000 - pack.BuyPrice);
    EXPECT_EQ(TessartBoosters::Count(BoosterKind::BeltCapacity), pack.BuyCount - 1);
}

TEST(PuzzleBoosters, AShuffleLightsItsBaysAndIsPaidWhenOneIsPicked) {
    PuzzleGame game({.bays = "rrrg ggg br bbb", .boosters = 1});
    auto isLit = [&](TextView id) {
        return game.Ctrl().Board->node->Find(Text("Built/Bay_") + id)->Layer() ==
               NodeLayers().Index("TessartHighlight");
    };
    Play(game, "C");
    game.TapBooster(BoosterKind::Shuffle);
    // B holds only g, so shuffling it would change nothing: it is not lit and the tap does not
    // choose it. A holds two colours and is lit.
    game.TapBay("B");
    EXPECT_TRUE(isLit("A") && !isLit("B"));
    const Camera& camera = *game.Ctrl().Cam;
    Vec3 place = game.Ctrl().Board->BayCenterTop("A");
    // The lit bays are drawn by a camera of their own. It has to see a place within one pixel of
    // where the main camera sees it, or they would jump when they light up.
    Vec3 litPlace = camera.node->Find("PickHighlightCamera")->Get<Camera>()->ToScreen(place);
    EXPECT_LT((litPlace - camera.ToScreen(place)).Length(), 1);
    // A second tap on the booster calls the choice off, and since no bay was picked it is still in
    // store.
    game.TapBooster(BoosterKind::Shuffle);
    EXPECT_FALSE(isLit("A"));
    EXPECT_EQ(TessartBoosters::Count(BoosterKind::Shuffle), 1);

    game.TapBooster(BoosterKind::Shuffle);
    game.TapBay("A");
    EXPECT_EQ(game.Board().Bays[0].Mouth()->Color, "r");
    // The board has its new order at once, with r at the mouth where g was, while the cakes on
    // screen are still more than half a unit from their slots.
    BoardView& view = *game.Ctrl().Board;
    EXPECT_GT((view.VisualOf(*game.Board().Bays[0].Mouth())->DisplayPosition() - view.SlotWorld("A", 3)).Length(),
              0.5f);
    game.TapBay("A");
    // The one move is the tap on C from the beginning. The shuffle itself counts as none, and it
    // cannot be undone.
    EXPECT_EQ(game.Board().Moves, 1) << "no tap while its cakes change places";
    EXPECT_EQ(TessartBoosters::Count(BoosterKind::Shuffle), 0);
    EXPECT_FALSE(game.Ctrl().CanUseBooster(BoosterKind::Undo));
}

TEST(PuzzleObstacles, AreIntroducedOneAfterTheOtherAndOnlyOnce) {
    PuzzleGame game({.bays = "r?rrg gggr -", .isOpenBelt = true, .meetsObstacles = true});
    // The question mark in A brings the first window and the open belt the second, which waits
    // until the first is closed.
    for (const char* title : {"Mystery Cakes", "Portals"}) {
        game.Run(0.8f);
        EXPECT_EQ(game.TextOf("CanvasBrenvik/Root/UINotify(Clone)/Root/UICommonBG/Root/TitleGroup/TitleText"), title);
        game.Tap("CanvasBrenvik/Root/UINotify(Clone)/Root/BtnsGroup/CenterBtn");
    }
    game.Run(0.8f);
    // Loading the level again meets the same obstacles, but both are remembered as introduced, so
    // no window opens.
    game.Ctrl().LoadLevel(5);
    game.Run(0.8f);
    EXPECT_FALSE(BrenvikUI::FindView<TessartObstacleIntro>());
}

TEST(PuzzleLevel, RunsFasterOnceTheBeltAloneWillWin) {
    PuzzleGame game({.bays = "rr rr"});
    game.Ctrl().AutoFastSpeed = 3;
    game.Board().BeltCapacity = 8;
    // B is tapped on the board itself, past the screen and its waiting. After A's tap all that is
    // still needed for the win is on its way, and the clock may run at 3.
    game.Board().TapBay("B");
    game.TapBays("A");
    game.Tick();
    EXPECT_EQ(game.engine->clock.timeScale, 3);
    game.Settle();
    EXPECT_TRUE(IsOpen<TessartWinController>());
    // The faster clock ends with the level, so that the win window runs at normal speed.
    EXPECT_EQ(game.engine->clock.timeScale, 1);
}

}  // namespace
}  // namespace sorting_puzzle
