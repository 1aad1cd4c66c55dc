/*
 * Plays at home with a given progress and checks what the level window shows, which level it
 * offers, and what Play and the keys cost. Most checks compare the line of cells, in which the
 * chosen level stands in brackets, or the title of the chosen stage. Wins are booked as keys and
 * results without playing the level, and the list spends the keys when the window is opened.
 * Several tests tap twice, leave early or kill the game in the middle, since payments have to
 * happen exactly once and be saved before their animation ends.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "engine/ui/label.h"
#include "engine/ui/pointer.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/level/level_boosts.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/key_model.h"
#include "game/progress/start/boost_model.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace home {
namespace {

int Lives() { return EnergyModel::Instance().EnergyNumber(); }
int Stock(BoostTypeEnum boost) { return BoostModel::GetBoostCount(int(boost)); }

// As the win screen books them.
void Win(std::initializer_list<int> levelIds) {
    for (int levelId : levelIds) {
        const LevelModel* level = ClientMgr::Instance().GetLevelMode(levelId);
        // The last digit of an id counts the stages from one, the configs from zero: for 1152 it
        // is 2 - 1 = 1, the second stage. Keys are added before the level is finished, with the
        // number that the stage's own config gives.
        KeyModel::Instance().AddKey(level->GetSublevelConfig(levelId % 10 - 1).UnlockFragment, {}, ResourceId::Key);
        ClientMgr::Instance().FinishLevel(levelId);
    }
}

// Keys alone don't open the second restaurant: its area in the town must have this state too.
void OpenAreaOfSecondRestaurant() { UserDataMoudule::GetStorageArea(1, 102).State = 1; }

// After the way home from what the test has changed.
Text NamedOnPlay(LevelWindowGame& game) {
    game.Restart();
    return game.TextOf(PlayPath + "/Level");
}

TEST(PlayAtHome, NamesTheLevelThatItOpens) {
    // The name on the button and the title in the window are asked separately and have to agree at
    // four points of the progress. A difference would send the player to another level than the
    // one he was promised.
    for (int won : {0, 1011, 1021, 1032}) {
        LevelWindowGame game({.pastLevel = won});
        Text named = NamedOnPlay(game);
        game.Press(PlayPath);
        game.Run(5, game.Step);  // keys may open new levels first
        EXPECT_EQ(game.Reads("TitleText1"), named) << won;
    }
    LevelWindowGame game;  // who has a star on each level, and too few keys for the next restaurant
    // One stage of each level is won, so no level is locked and none is mastered. The choice then
    // rests on the rule for what to offer, not on the one open level.
    for (LevelModel* level : ClientMgr::Instance().WorldModel()->GetLevelsOfMap(1))
        ClientMgr::Instance().FinishLevel(level->FirstLevelId, [] {});
    Text named = NamedOnPlay(game);
    game.Press(PlayPath);
    EXPECT_EQ(game.Reads("TitleText1"), named);
}

TEST(PlayAtHome, LeadsToWhatIsLeftToWinWhenTheNewestRestaurantIsMastered) {
    LevelWindowGame game({.pastLevel = 5999});
    EXPECT_EQ(NamedOnPlay(game), "Challenge");
    game.Open();
    EXPECT_TRUE(game.Part("ChallengeStartButton"));

    // Two results are taken from a mastered game, so level 2 of the fourth restaurant has stages
    // to win again. The button has to turn from the challenge back to a level, and the window has
    // to open on that one.
    for (const char* lost : {"4022", "4023"}) GetStorage<StorageCook>().FindMap(4)->LevelResults.Remove(lost);
    Text named = NamedOnPlay(game);
    game.Open();
    EXPECT_TRUE(game.Part("Level4021"));
    EXPECT_EQ(game.Reads("TitleText1"), named);
}

TEST(TheLevelWindow, ShowsTheLevelsAndWhatTheChosenOneAsksAndGives) {
    LevelWindowGame game({.pastLevel = 1032});
    game.Open();
    // Past 1032, the first two levels have three stars each and the third has two: 3 + 3 + 2 = 8,
    // the 8 in "8/9" below. The fourth is chosen and has a key on its next stage, and eleven locks
    // fill the row up to fifteen.
    EXPECT_EQ(game.Cells(), "1*** 2*** 3** [4k] # # # # # # # # # # #");
    EXPECT_EQ(game.Reads("TitleText1"), "Level 4-1");
    EXPECT_EQ(game.Reads("Keys/Text"), "1");
    EXPECT_FALSE(game.Part("Target2"));
    EXPECT_EQ(game.Reads("SliderText"), "8/9");
    EXPECT_EQ(game.Reads("NextDish/Level"), "Level 5-1");
    game.TapPart("RewardIconGroup", 0.5f);
    EXPECT_TRUE(game.Part("RewardExplainGroup"));

    game.TapPart("Level1031");
    EXPECT_EQ(game.Cells(), "1*** 2*** [3**] 4k # # # # # # # # # # #");
    // Two stages of the third level are won, so its cell stands for the third, 1033. The expected
    // value below is read from that stage's data.
    EXPECT_EQ(game.Reads("TitleText1"), "Level 3-3");
    EXPECT_EQ(game.Reads("Target1/Text"), ToText(ClientMgr::Instance().GetLevelMode(1033)->StaticData->LevelPassValue));
    EXPECT_TRUE(game.Part("Target2/Scorch") && game.Part("Target3/Time") && game.Part("Prop1/BtnImage/Recommend"));
    game.TapPart("Target2");
    EXPECT_EQ(game.Reads("Text2"), "Don't let anything burn.");
    game.Tap(Vec2{20, 20});

    // Level 5 is still locked. Its tap must leave the third level chosen, and so must the way over
    // the food tab and back, which is why the cells are compared after both.
    game.TapPart("Level1051");
    game.TapPart("FoodToggle", 1.2f);
    game.TapPart("LevelToggle");
    EXPECT_EQ(game.Cells(), "1*** 2*** [3**] 4k # # # # # # # # # # #")
        << "neither a lock nor another tab changes the choice";
    game.TapPart("Level1011");
    // A level with three stars has nothing left to play, so the other state is shown in place of
    // the one that holds the play button.
    EXPECT_TRUE(game.Part("State2"));
    EXPECT_FALSE(game.Part("State1"));
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(TheLevelWindow, NamesAHardStageOnASignOfItsOwn) {
    LevelWindowGame game({.pastLevel = 1062});
    game.Open();
    // Two stages of the sixth level are won, so the tap chooses the third, the hard one. Its name
    // is read from TitleText2, not from TitleText1 as elsewhere.
    game.TapPart("Level1061");
    EXPECT_EQ(game.Reads("TitleText2"), "Level 6-3");
}

TEST(TheLevelWindow, HasTheLevelsThatKeysOpenAlsoWhenItStandsOnAnotherTab) {
    Text cells[2];
    // The same opening twice, once on the levels and once on the upgrades. On the second way the
    // list isn't in view while the new round opens, and must still hold the same cells once its
    // tab is tapped.
    for (auto tab : {OpenLevelUIEvent::Tab::Level, OpenLevelUIEvent::Tab::Upgrade}) {
        LevelWindowGame game({.pastLevel = 1021});
        CookingDataUtils::OpenCookingStart(tab, 1022);
        game.Run(3, game.Step);
        if (tab == OpenLevelUIEvent::Tab::Upgrade) game.TapPart("LevelToggle", 3);
        // The truth value is the index: 0 for the level tab, 1 for the upgrade tab.
        cells[tab == OpenLevelUIEvent::Tab::Upgrade] =
            TrimEnd(game.Cells(), " #");  // as many locks as there is room for
        EXPECT_EQ(game.errors, std::vector<Text>{});
    }
    EXPECT_EQ(cells[1], cells[0]);
}

TEST(TheLevelWindow, OpensOnTheLevelThatBringsThePlayerFurthest) {
    // The last keys lie on 1122, 1131, 1142 and 1152.
    struct Case {
        std::initializer_list<int> won;
        int offered;
    };
    // A level whose next stage has a key goes before one without, and among equals the one with
    // the fewest wins, then the earliest. With nothing more won, 12 has one win and 13 none, so
    // 1131 is offered before 1122. In the third case 13 is as far as 14, but only 14 has a key
    // next: 1142. In the last two no key is left, and 13 is behind or level with the others: 1132,
    // then 1133.
    for (Case c : {Case{{}, 1131}, Case{{1131, 1141, 1151}, 1122}, Case{{1122, 1131, 1141, 1151}, 1142},
                   Case{{1122, 1131, 1132, 1141, 1142, 1151}, 1152}, Case{{1122, 1131, 1141, 1142, 1151, 1152}, 1132},
                   Case{{1122, 1123, 1131, 1132, 1141, 1142, 1151, 1152}, 1133}}) {
        LevelWindowGame game({.pastLevel = 1121});
        Win(c.won);
        // The rule is asked directly, so the window needn't open for it.
        EXPECT_EQ(RestaurantUtils::FindLevel(*ClientMgr::Instance().GetRestaurantModel(1))->LevelId(), c.offered);
    }
}

TEST(TheLevelWindow, IsFoundByKeyByNewestLevelAndForALevelThatIsOfferedAgain) {
    LevelWindowGame game({.pastLevel = 1031});
    // Seven are the stages won: 3 + 3 + 1.
    EXPECT_EQ(RestaurantUtils::FindFinishedLevelCount(1), 7);
    // This answers the id and opens the window as well: the cells are read right after it without
    // a call of Open.
    EXPECT_EQ(RestaurantUtils::FindLevelNewest(), 1041);
    EXPECT_EQ(game.Cells(), "1*** 2*** 3*k [4k] # # # # # # # # # # #");
    // Levels 3 and 4 both have a key on their next stage. The earlier one is taken.
    RestaurantUtils::FindKey();
    EXPECT_EQ(game.Cells(), "1*** 2*** [3*k] 4k # # # # # # # # # # #");

    const LevelModel& mastered = *ClientMgr::Instance().GetLevelMode(1011);
    RestaurantUtils::FindExtraLevel(mastered);
    game.TapPart("RetryButton", 0.5f);
    EXPECT_EQ(game.Cells(), "1*** 2*** 3*k [4k] # # # # # # # # # # #") << "with none on offer it leads to the newest";
    // The stage is marked in the save, and the model reads it from there with the next call.
    // Without that call the search would still find nothing on offer.
    ClientMgr::Instance().WorldModel()->SaveReunlockLevel(1023, true);
    ClientMgr::Instance().WorldModel()->UpdateFromStorage();
    RestaurantUtils::FindExtraLevel(mastered);
    // The stage was won before, so the third level of the cell is named again, and the stars are
    // hidden while it is on offer.
    EXPECT_EQ(game.Reads("TitleText1"), "Level 2-3");
    EXPECT_FALSE(game.Part("LevelStarStates"));
}

TEST(TheLevelWindow, LeadsBackToAnEventOnceAndOnlyByItsCloseButton) {
    LevelWindowGame game;
    Text opened = "";
    // Two wishes in a row: the later one takes the place of the earlier, so "roulette" is never
    // added to the text.
    auto ask = [&opened] {
        LevelPropertyController::ReturnTo(EventToReturnTo::Roulette, [&opened] { opened = opened + "roulette"; });
        LevelPropertyController::ReturnTo(EventToReturnTo::Pass, [&opened] { opened = opened + "pass"; });
    };
    ask();
    game.Open();
    // Leaving by the back key drops the wish. The close button at the next opening then finds
    // nothing to return to, and the text stays empty.
    game.Back();
    game.Open();
    game.TapPart("Root/close", 0.5f);
    EXPECT_EQ(opened, "");
    ask();
    game.Open();
    // No time passes between these taps, so the second meets a window that is already closing. A
    // second call would make the text "passpass".
    game.TapPart("Root/close", 0);
    game.TapPart("Root/close", 0.5f);
    EXPECT_EQ(opened, "pass");
    EXPECT_FALSE(IsUp<LevelPropertyController>());
}

TEST(TheLevelWindow, StaysWhenTheBackKeyClosesTheHelpThatLiesOverIt) {
    LevelWindowGame game({.pastLevel = 1031});
    game.Open();
    game.TapPart("TitleGroup/IconImage", 0.5f);
    ASSERT_TRUE(game.Part("LevelPropertyBoostsNotice"));
    // One press closes one window, the topmost. The level window needs a second press.
    game.Back();
    EXPECT_FALSE(game.Part("LevelPropertyBoostsNotice"));
    EXPECT_TRUE(game.Part("State1/PlayButton"));
    game.Back();
    EXPECT_FALSE(IsUp<LevelPropertyController>());
}

// --- Play ------------------------------------------------------------------------------------------------------------

TEST(ThePlayButton, StartsTheChosenLevelWithTheChosenBoostsForOneLife) {
    LevelWindowGame game({.pastLevel = 1051});
    int lives = Lives(), cooks = Stock(BoostTypeEnum::SupperCook), rockets = Stock(BoostTypeEnum::InstantCook);
    List<int> entered;
    Object event;
    LevelStartHooks::Instance().Entered.Add(&event, [&entered](int levelId) { entered.push_back(levelId); });
    game.Press(PlayPath);
    // Prop1 is chosen and given back, Prop3 stays chosen, and Prop4 is locked and explains itself
    // instead. So one boost goes into the level, the one in stock as InstantCook.
    for (const char* boost : {"Prop1", "Prop3", "Prop1", "Prop4"}) game.TapPart(boost);
    EXPECT_EQ(game.Reads("Text2"), "Unlocks at\nLevel 16-1");
    game.Tap(Vec2{20, 20});
    // The cell that is already chosen is tapped again. The level to start has to stay 1052, the
    // second stage, and Prop3 has to stay chosen.
    game.TapPart("Level1051");
    EXPECT_EQ(Stock(BoostTypeEnum::InstantCook), rockets) << "choosing costs nothing";

    game.TapPart("State1/PlayButton", 0);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    EXPECT_EQ(level->LevelId, 1052);
    EXPECT_TRUE(IsBoostInUse(*level, BoostTypeEnum::InstantCook));
    EXPECT_EQ(entered, List<int>{1052});
    EXPECT_EQ(Reported("LevelEntryPlay"), Lines{"GameEvent GameEventLevelEntryPlay data1=1052"});
    // The game is killed before the stock is counted, so the numbers come from the save. One life
    // and one InstantCook are gone, and the SupperCook that was given back is still there.
    game.Kill();
    EXPECT_EQ((List<int>{Lives(), Stock(BoostTypeEnum::SupperCook), Stock(BoostTypeEnum::InstantCook)}),
              (List<int>{lives - 1, cooks, rockets - 1}));
}

TEST(ThePlayButton, IsNotPressedByADoubleTapOnTheOneThatOpensTheWindow) {
    for (float pause : {0.05f, 0.15f, 0.25f}) {
        LevelWindowGame game({.pastLevel = 1051});
        // The pixel is taken once, before the window opens. The later taps land on the same spot,
        // where the window has its own play button.
        Vec2 play = game.PixelOf(PlayPath);
        game.Tap(play);
        game.Run(pause);
        game.Tap(play);
        // The second tap comes up to a quarter of a second after the first and must count as part
        // of it. RunIntoLevel waits its full time here, since no level may begin.
        EXPECT_FALSE(game.RunIntoLevel()) << pause;
        // The same pixel works after the pause. So the second tap did lie on the button and was
        // refused for its time, not for its place.
        game.Tap(play);
        EXPECT_TRUE(game.RunIntoLevel()) << "it lies in the same place";
    }
}

TEST(ThePlayButton, AsksForLivesWhenThereAreNoneAndWorksAgainWithUnlimitedOnes) {
    LevelWindowGame game;
    EnergyModel::Instance().SetEnergy(0);
    game.Open();
    EXPECT_FALSE(game.Part("PlayButton/Life/Unlimited"));
    int windows = UIManager::Instance().AllUIWindows().size();
    game.TapPart("State1/PlayButton", 0.5f);
    // Whichever window asks for lives, there must be exactly one more than before, and the player
    // must still be at home.
    EXPECT_EQ(UIManager::Instance().AllUIWindows().size(), windows + 1);
    EXPECT_TRUE(MyMain::myGame().IsInDecoration());
    game.Back();
    game.Run(0.5f);
    // The window stayed open beneath, so the same button is tapped again. It has to ask anew for
    // the lives and not keep its earlier answer.
    EnergyModel::Instance().SetEnergyUnlimitedTime(60'000, {});
    game.TapPart("State1/PlayButton", 0);
    EXPECT_TRUE(game.RunIntoLevel());
}

TEST(ThePlayButton, NamesNoPriceWhileLivesAreUnlimited) {
    LevelWindowGame game;
    EnergyModel::Instance().SetEnergyUnlimitedTime(60'000, {});
    game.Open();
    EXPECT_TRUE(game.Part("PlayButton/Life/Unlimited"));
}

TEST(ThePlayButton, NamesItsPriceBesideItsTextHoweverLongThatIs) {
    LevelWindowGame game({.pastLevel = 1031});
    OfferVideos(game);
    game.Open();
    Ref<Node> text = game.Part("ButtonGroup/PlayButton/Text"), life = game.Part("ButtonGroup/PlayButton/Life");
    Ref<Label> label = text->Get<Label>();
    label->text = "Weiterspielen";
    // Text and price have their own local spaces, so both edges are brought into the world before
    // they are compared. No tick lies between the new text and the reading, so the place has to
    // follow at once.
    float textEnd = text->ToWorld().Point({label->TextRect().Right(), 0, 0}).x;
    EXPECT_LT(textEnd, life->ToWorld().Point({life->LocalRect().x, 0, 0}).x);
}

TEST(ThePlayButton, TakesABoostThatWasBoughtBesideIt) {
    LevelWindowGame game({.pastLevel = 1051});
    // With an empty stock the tap on Prop1 offers the boost for sale instead of choosing it.
    // Buying doesn't choose it either: that takes the second tap on Prop1, and one of those bought
    // is then used.
    GetStorage<StorageCook>().BoostsData.Clear();
    UserDataMoudule::SetRes(ResourceId::Gem, 100);
    game.Open();
    game.TapPart("Prop1", 0.5f);
    game.TapPart("ButtonObject/Button", 1);
    int bought = Stock(BoostTypeEnum::SupperCook);
    EXPECT_GT(bought, 0);
    game.TapPart("Prop1");
    game.TapPart("State1/PlayButton", 0);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    EXPECT_TRUE(IsBoostInUse(*level, BoostTypeEnum::SupperCook));
    EXPECT_EQ(Stock(BoostTypeEnum::SupperCook), bought - 1);
}

TEST(ThePlayButton, TakesAFreeBoostAlongButNotOneWhoseTimeHasRunOut) {
    LevelWindowGame game({.pastLevel = 1051});
    int cooks = Stock(BoostTypeEnum::SupperCook);
    // The first time is over after 3 seconds, the second lasts ten minutes. After the wait Prop1
    // shows its stock again, and since nobody chose it, the level must not take one. The other
    // goes along without a tap.
    UnlimitBuffModel::Instance().SetUnlimitedBuffTime(ResourceId::SupperCook_Unlimite, 3'000, {});
    UnlimitBuffModel::Instance().SetUnlimitedBuffTime(ResourceId::InstantCook_Unlimite, 600'000, {});
    game.Open();
    EXPECT_TRUE(game.Part("Prop1/BtnImage/TimeBG"));
    game.Run(4, 0.25f);
    EXPECT_EQ(game.Reads("Prop1/BtnImage/Number/Text"), ToText(cooks));
    game.TapPart("State1/PlayButton", 0);
    LevelCollection* level = game.RunIntoLevel();
    ASSERT_TRUE(level);
    EXPECT_TRUE(IsBoostInUse(*level, BoostTypeEnum::InstantCook));
    EXPECT_EQ(Stock(BoostTypeEnum::SupperCook), cooks);
}

TEST(ThePlayButton, OutlivesAVideoThatFailsAndStartsAfterOneThatIsWatched) {
    LevelWindowGame game({.pastLevel = 1031});
    OfferVideos(game);
    game.Open();
    // Two taps in a row ask for one video. After it has failed the button must work again, so
    // three taps make two videos in the count below.
    game.TapPart("RVButton");
    game.TapPart("RVButton");
    EndVideo(game, false);
    game.Run(1.5f, 0.1f);
    game.TapPart("RVButton");
    ASSERT_EQ(game.ads.shownPlacements.size(), 2);
    EndVideo(game);
    EXPECT_TRUE(game.RunIntoLevel());
}

// --- keys ------------------------------------------------------------------------------------------------------------

TEST(KeysInTheLevelList, OpenTheNextRoundCellByCell) {
    LevelWindowGame game;
    Win({1011});
    game.Open();
    // With one key the next level isn't there yet, and the count shows what he has. The second key
    // comes from 1021 and completes the price.
    EXPECT_EQ(game.Cells(), "1* [2k]");
    EXPECT_EQ(game.Reads("KeyImage/NumberText"), "1");
    EXPECT_TRUE(game.Part("RightText1"));
    game.Back();

    Win({1021});
    game.Open(1.3f);
    // The keys are paid before the new cell appears, so a game that dies during the animation has
    // already booked both the price and the level. The touch is held meanwhile.
    EXPECT_EQ(KeyModel::PlayerKeys(), 0);
    EXPECT_EQ(game.Cells(), "1* 2*");
    EXPECT_TRUE(TouchLock::IsHeld());
    game.Run(0.3f, 0.05f);
    // The cells come one after the other: first the level that was opened, later the locks behind
    // it. Once they stand, the touch is free and the new level is chosen.
    EXPECT_EQ(game.Cells(), "1* 2* 3k");
    game.Run(3, 0.05f);
    EXPECT_FALSE(TouchLock::IsHeld());
    EXPECT_TRUE(game.Cells().View().ends_with(" # # #"));
    EXPECT_EQ(game.Reads("TitleText1"), "Level 3-1");
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(KeysInTheLevelList, AreCountedForTheNextRoundWhereverTheListOpens) {
    LevelWindowGame game({.pastLevel = 1031});
    OpenAreaOfSecondRestaurant();
    game.Open();
    EXPECT_EQ(game.Reads("KeyImage/NumberText"), "13");
    EXPECT_TRUE(game.Part("RightText2"));
    game.Back();
    // The window opens on the first level here, far from the newest. The count is about the next
    // round and must not follow the chosen level.
    CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab::Level, 1013);  // lost, when played again
    game.Run(0.5f);
    EXPECT_EQ(game.Reads("KeyImage/NumberText"), "13");
}

TEST(KeysInTheLevelList, OpenTheNextRestaurantOnlyWhenTheTownHasItsArea) {
    LevelWindowGame game({.pastLevel = 1151});
    Win({1152});
    int keys = KeyModel::PlayerKeys();
    game.Open(2);
    // The keys would be enough, but the area is missing. Nothing may be paid for a restaurant that
    // can't be opened yet.
    EXPECT_EQ(KeyModel::PlayerKeys(), keys);
    game.Back();

    OpenAreaOfSecondRestaurant();
    game.Open(1);
    // After a second the old restaurant is still in view with its scene, and the next second
    // brings the new one. The name is read on both sides of the change.
    EXPECT_EQ(game.Reads("Root/TitleText"), "Burger Corner");
    game.Run(1, 0.05f);
    EXPECT_EQ(game.Reads("Root/TitleText"), "Pancake House");
    EXPECT_EQ(game.Cells(), "[16k] # #");
    EXPECT_FALSE(ClientMgr::Instance().GetRestaurantModel(2)->IsLocked());
    EXPECT_TRUE(game.Part("LockImageGroup/Shut") && game.Part("RightText1"));
    EXPECT_EQ(KeyModel::PlayerKeys(), 0);
    EXPECT_FALSE(TouchLock::IsHeld());
    EXPECT_EQ(Reported("FteUnlockMapTapBox").size(), 1);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(KeysInTheLevelList, OpenTheNextRestaurantAlsoForOneWhoComesFromAChallenge) {
    LevelWindowGame game({.pastLevel = 1151});
    Win({1152});
    // This makes the window open on the challenge, which the check below makes sure of. The list
    // then opens the restaurant when its tab is tapped, not when the window appears.
    ExtraModeManager::Instance().SetCurrentUsedTime(1, 1);
    OpenAreaOfSecondRestaurant();
    game.Open();
    ASSERT_TRUE(game.Part("ChallengeStartButton"));
    game.TapPart("LevelToggle", 2);
    EXPECT_EQ(game.Reads("Root/TitleText"), "Pancake House");
    EXPECT_EQ(game.Cells(), "[16k] # #");
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(KeysInTheLevelList, OpenALockedRestaurantThatIsAskedFor) {
    LevelWindowGame game({.pastLevel = 1151});
    Win({1152});
    OpenAreaOfSecondRestaurant();
    // This way in asks for the second restaurant itself. It is in view after half a second, a time
    // at which the way through the first one still shows the old name.
    ClientMgr::Instance().RestaurantModelManager->GetController(2)->OpenLevelProperty(false);
    game.Run(0.5f, 0.05f);
    EXPECT_EQ(game.Reads("Root/TitleText"), "Pancake House");
    EXPECT_EQ(game.Cells(), "[16k] # #");
    EXPECT_EQ(KeyModel::PlayerKeys(), 0);
}

TEST(KeysInTheLevelList, ArePaidOnceWhereverTheGameIsKilledOrTheWindowLeft) {
    // The first case opens a level in the same restaurant, the second opens the next restaurant.
    // Frames 28 to 31 lie at 1.4 to 1.55 seconds and are tried one by one, and each moment is
    // tried with a kill and with the back key.
    for (auto [pastLevel, lastWin, opened] : {std::tuple{1013, 1021, 1031}, {1151, 1152, 2011}})
        for (int frames : {0, 1, 2, 15, 28, 29, 30, 31, 36})
            for (bool kills : {true, false}) {
                SCOPED_TRACE(Format("{0}, {1} frames, kills: {2}", opened, frames, kills).Chars());
                LevelWindowGame game({.pastLevel = pastLevel});
                OpenAreaOfSecondRestaurant();
                Win({lastWin});
                // One key more than the price. If the round were paid twice, or not at all, the
                // count of one at the end couldn't come out.
                KeyModel::Instance().AddKey(1, {}, ResourceId::Key);
                game.Run(1.1f, 0.55f);
                game.Open(frames * LevelWindowGame::Step);
                kills ? game.Kill() : game.PressBack();
                game.Tick();
                EXPECT_FALSE(TouchLock::IsHeld());

                // Whatever the break has left undone is made up for at this opening: either the
                // payment was saved with the level, or both happen now.
                game.Open(2.5f);
                EXPECT_EQ(KeyModel::PlayerKeys(), 1);
                EXPECT_EQ(ClientMgr::Instance().GetLevelMode(opened)->LevelState, LevelState::Normal);
                EXPECT_TRUE(game.Part(Format("Level{0}", opened)));
            }
}

}  // namespace
}  // namespace home
