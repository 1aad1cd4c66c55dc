/*
 * Buys, speeds up and celebrates upgrades in the tabs of the level window, and follows the coins,
 * the gems and the item's level through it. An upgrade is paid at once and then runs by the clock,
 * also while the window or the game is closed, and its end is celebrated when the window is there
 * to show it or is being left. The tests shift that end to different moments: on another tab, at
 * home, between two taps or after a kill. The last ones look at what upgrades do in a level and at
 * a single card by itself.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/strings.h"
#include "engine/ui/pointer.h"
#include "game/ads/ad_logic_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/level_result.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/upgrades/upgrade_dialogs.h"
#include "game/home/upgrades/upgrade_item_controller.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/ui/tips/tip_box_controller.h"
#include "tests/cooking/level_game.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/leave_shop.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace home {
namespace {

constexpr int Patty = 101, Grill = 102, DrinksMachine = 104, Stove = 108;
constexpr float NewRoundSeconds = 5, UnpackingSeconds = 1.2f;

int LevelOf(int item) { return FCUpgradeManager::Instance().GetUpgradeItemLevel(1, item); }
// This is the step from level 0 to 1: its price and its time are what a first purchase costs.
const UpgradeConfig& FirstStepOf(int item) { return *FCUpgradeManager::Instance().GetUpgradeConfig(1, item, 0); }

struct CookersGame : LevelWindowGame {
    // The coins are set before the window opens, since it chooses the item to show by what the
    // player can afford. The waits let the new round of levels and the unpacking of the cards
    // pass, which hold the touch.
    explicit CookersGame(int coins = 1000, int gems = 20) : LevelWindowGame({.pastLevel = 1021}) {
        UserDataMoudule::SetRes(ResourceId::Coin, coins);
        UserDataMoudule::SetRes(ResourceId::Gem, gems);
        Tap(PlayPath);
        Run(NewRoundSeconds, Step);
        TapPart("CookerToggle", UnpackingSeconds);
    }
};

TEST(TheUpgradeTabs, SellAnUpgradeThatEndsByItselfAndIsCelebratedOnce) {
    CookersGame game;
    EXPECT_TRUE(game.Part("CookerToggle/UpgradeNotice"));
    EXPECT_FALSE(game.Part("FoodToggle/UpgradeNotice")) << "one arrow is enough";
    EXPECT_EQ(game.Reads("Trench/UpgradeScheduleGroup/NextText"), "4");
    game.TapPart("UpgradeButton");
    // The button to speed up appears where the finger has just bought. A tap a tenth of a second
    // later must not spend gems, so all 20 are still there.
    game.TapPart("SpeedButton");
    EXPECT_EQ((List<int>{Coins(), Gems()}), (List<int>{1000 - FirstStepOf(Grill).Cash, 20})) << "a double tap";
    EXPECT_TRUE(game.Part("Item102/Cell/Upgrading") && game.Part("CookerToggle/UpgradeingNotice"));

    // The stove is still locked and names the level that unlocks it. It also takes the panel away
    // from the Grill, which has to come back by itself when it is done.
    game.TapPart("Item108");
    EXPECT_EQ(game.Reads("LevelText"), "Level 3-1");
    Ref<AudioClip> chime = AudioLogicManager::Instance().LoadAudio(AudioType::Sound, "sfx_upgrade");
    bool isHeard = false;
    // The sound is short, so it is looked for after each tenth of a second and not once at the
    // end.
    for (float time = 0; time < FirstStepOf(Grill).Gradetime + 1.5f; time += 0.1f) {
        game.Run(0.1f, 0.1f);
        isHeard |= bool(AudioManager::GetSoundAudio(chime));
    }
    EXPECT_TRUE(isHeard);
    EXPECT_EQ(game.Reads("DescriptionGroup/TitleBg/TitleText"), "Grill");
    EXPECT_TRUE(game.Part("Item102/Cell/LevelGroup/EnabledState/GradeEnabledGroup/Image (1)"));
    EXPECT_FALSE(game.Part("CookerToggle/UpgradeingNotice"));

    game.TapPart("Root/close", 0.8f);
    // While the window stood open, the end was shown by the chime and the panel. The notice comes
    // when the player closes the window.
    EXPECT_EQ(game.Reads("NameText"), "Grill");
    game.TapPart("ButtonObject/Button");
    EXPECT_EQ(game.errors, std::vector<Text>{});
    // After a restart the notice must stay away: that it was seen has been saved, as has the new
    // level.
    game.Kill();
    game.Open();
    EXPECT_FALSE(IsUp<LevelPropertyUpgradeNoticeController>());
    EXPECT_EQ(LevelOf(Grill), 1);
}

TEST(TheUpgradeTabs, CelebrateWhatFinishedBeforeTheWindowOpensAgain) {
    CookersGame game;
    game.TapPart("UpgradeButton", 0.6f);
    // The window is closed while the upgrade still runs, and the wait is longer than the rest of
    // it. The notice belongs to the next opening.
    game.TapPart("Root/close", FirstStepOf(Grill).Gradetime + 2.5f);
    game.Open();
    EXPECT_EQ(game.Reads("NameText"), "Grill");
}

TEST(TheUpgradeTabs, CelebrateAllThatFinishedMeanwhileOnAPageEach) {
    CookersGame game;
    for (int item : {Grill, DrinksMachine}) {
        game.TapPart(Format("Item{0}/Cell", item));
        game.TapPart("UpgradeButton", 0.6f);
    }
    // Both run out while the player is away from the game, and share one notice. The first page
    // has no button to the left, the last none to the right.
    game.ComeBackAfter(1);
    game.Run(2, game.Step);
    ASSERT_TRUE(IsUp<LevelPropertyUpgradeNoticeController>());
    EXPECT_FALSE(game.Part("LeftTabButton"));
    game.TapPart("RightTabButton", 1);
    EXPECT_TRUE(game.Part("LeftTabButton") && !game.Part("RightTabButton"));
    game.TapPart("ButtonObject/Button", 2);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_EQ((List<int>{LevelOf(Grill), LevelOf(DrinksMachine)}), (List<int>{1, 1}));
}

TEST(TheUpgradeTabs, CelebrateWhatFinishedMeanwhileWhenTheyOpenAndWhatTakesNoTimeAtOnce) {
    CookersGame game;
    game.TapPart("UpgradeButton");
    game.Back();
    // The game reads the same config, so this item's upgrade is done as soon as it is bought and
    // is celebrated within the 0.6 seconds after the tap.
    const_cast<UpgradeConfig&>(FirstStepOf(DrinksMachine)).Gradetime = 0;
    game.Run(FirstStepOf(Grill).Gradetime + 1.5f, 0.1f);
    // At home nothing is shown, though the time is over. The notice waits for the window.
    EXPECT_FALSE(IsUp<LevelPropertyUpgradeNoticeController>());
    game.Open();
    EXPECT_EQ(game.Reads("NameText"), "Grill");
    game.TapPart("ButtonObject/Button", 0.5f);

    game.TapPart("CookerToggle");
    game.TapPart("Item104/Cell");
    game.TapPart("UpgradeButton", 0.6f);
    EXPECT_EQ(game.Reads("NameText"), "Drinks Machine");
}

TEST(TheUpgradeTabs, KeepTheirPanelWhenAnItemOfTheOtherTabFinishes) {
    CookersGame game;
    game.TapPart("UpgradeButton");
    game.TapPart("FoodToggle", FirstStepOf(Grill).Gradetime + 1.5f);
    // The Grill is done, but its tab isn't in view, so the panel keeps the patty. Back on the
    // cookers it shows the price of the Grill's next step, which is the config for its present
    // level.
    EXPECT_EQ(game.Reads("DescriptionGroup/TitleBg/TitleText"), "Patty");
    game.TapPart("CookerToggle");
    EXPECT_EQ(game.Reads("Reward1/NumberText"), ToText(FCUpgradeManager::Instance().GetUpgradeConfig(1, Grill)->Cash));
    game.TapPart("LevelToggle");
    EXPECT_FALSE(game.Part("__FCStateInfo"));
}

TEST(TheUpgradeTabs, SellNothingToAFingerThatMeantTheItemShownBefore) {
    CookersGame game(10'000);
    game.TapPart("UpgradeButton", 0.6f);
    game.TapPart("Item104/Cell");
    int coins = Coins();
    // The wait ends in the very step in which the panel jumps from the drinks machine back to the
    // Grill, or after 200 steps of 0.05 seconds.
    for (int i = 0; i < 200 && game.Reads("DescriptionGroup/TitleBg/TitleText") != "Grill"; ++i) game.Tick(game.Step);
    ASSERT_TRUE(game.Part("UpgradeButton"));
    // The finger meant the other item, so this tap buys nothing. With 10,000 coins it can't be the
    // price that stops it, and the next tap, 0.6 seconds later, does buy.
    game.TapPart("UpgradeButton", 0.6f);
    EXPECT_EQ(Coins(), coins);
    game.TapPart("UpgradeButton");
    EXPECT_LT(Coins(), coins);
}

TEST(TheUpgradeTabs, SellLackingCoinsAndTheRestOfTheWaitForGems) {
    CookersGame game(0, 3);
    game.TapPart("UpgradeButton", 0.6f);
    game.TapPart("ButtonObject/Button", 0.6f);
    EXPECT_EQ(Gems(), 3) << "too few";
    LeaveShop(game);

    int rate = UpgradeShopItemModel(1, Grill).CoinGemExchangeRate;
    // The player lacks one coin more than a single gem buys, so the price is rounded up to 2 gems.
    // Of his 3 one is left, which is just enough for the rest of the wait.
    UserDataMoudule::SetRes(ResourceId::Coin, FirstStepOf(Grill).Cash - rate - 1);
    game.TapPart("UpgradeButton", 0.6f);
    EXPECT_EQ(game.Reads("NumberText2"), "2");
    game.TapPart("ButtonObject/Button", 0.6f);
    int gems = Gems();
    // Without gems the button leads to the shop and the upgrade goes on running. With the one gem
    // back it ends at once, and coins and gems both stand at 0.
    UserDataMoudule::SetRes(ResourceId::Gem, 0);
    game.TapPart("SpeedButton", 0.6f);
    EXPECT_EQ(LevelOf(Grill), 0);
    LeaveShop(game);
    UserDataMoudule::SetRes(ResourceId::Gem, gems);
    game.TapPart("SpeedButton");
    EXPECT_EQ((List<int>{LevelOf(Grill), Coins(), Gems()}), (List<int>{1, 0, 0}));
    EXPECT_TRUE(IsUp<LevelPropertyUpgradeNoticeController>());
    EXPECT_EQ(Reported("InstantDiamond"),
              Lines{"GameEvent GameEventUpgradeInstantDiamond data1=1 data2=1 data3=3 data4=1"});
}

TEST(TheUpgradeTabs, ShortenTheWaitForAVideo) {
    CookersGame game;
    OfferVideos(game);
    game.TapPart("UpgradeButton", 1.5f);
    game.TapPart("GetForFreeButton");
    // The tap alone gives nothing. The upgrade ends when the video has been watched.
    EXPECT_EQ(LevelOf(Grill), 0);
    EndVideo(game);
    EXPECT_EQ(LevelOf(Grill), 1);
    EXPECT_TRUE(IsUp<LevelPropertyUpgradeNoticeController>());
    EXPECT_EQ(Reported("SpeedupAd"), Lines{"GameEvent GameEventUpgradeSpeedupAd data1=1 data2=1 data3=3 data4=true"});
}

TEST(TheUpgradeTabs, LoseNothingAndTakeNothingTwiceWhereverTheGameIsKilled) {
    for (const char* lastTap : {"UpgradeButton", "SpeedButton"})
        for (int frames : {0, 1, 2, 3, 10, 25}) {
            SCOPED_TRACE(Format("{0} frames after {1}", frames, lastTap).Chars());
            CookersGame game;
            bool speedsUp = TextView(lastTap) == "SpeedButton";
            if (speedsUp) game.TapPart("UpgradeButton", 0.6f);
            game.TapPart(lastTap, frames * LevelWindowGame::Step);
            game.Kill();

            bool hasPaidCoins = Coins() == 1000 - FirstStepOf(Grill).Cash;
            // A kill right after the tap may come before the purchase is saved, so both outcomes
            // are allowed there. One step later, and when the tap was on SpeedButton, the coins
            // must be gone.
            EXPECT_TRUE(hasPaidCoins || (Coins() == 1000 && frames == 0 && !speedsUp));
            // The gem and the level belong together in the save: either 19 gems and level 1, or 20
            // gems and level 0.
            EXPECT_EQ(Gems(), LevelOf(Grill) == 1 ? 19 : 20);
            if (speedsUp && frames > 0) EXPECT_EQ(LevelOf(Grill), 1);
            // A paid upgrade runs to its end after the restart, and an unpaid one never begins.
            game.Run(8, 0.25f);
            EXPECT_EQ(LevelOf(Grill), hasPaidCoins ? 1 : 0);
        }
}

TEST(TheUpgradeTabs, GiveTheTouchBackWhenTheyAreLeftWhileUnpacking) {
    LevelWindowGame game({.pastLevel = 1021});
    game.Open(NewRoundSeconds);
    // The window is left 0.3 seconds into the unpacking, while it holds the touch. If the hold
    // outlived the tab, the player couldn't tap anything at home.
    game.TapPart("CookerToggle", 0.3f);
    EXPECT_TRUE(TouchLock::IsHeld());
    game.Back();
    game.Run(0.3f);
    EXPECT_FALSE(TouchLock::IsHeld());
    game.Open();
    game.TapPart("CookerToggle");
    EXPECT_FALSE(TouchLock::IsHeld()) << "each is unpacked once";
}

TEST(TheUpgradeTabs, OpenOnWhatThePlayerCanAffordAfterALoss) {
    // The Grill comes first, then the drinks machine, then the patty. 150 coins are too few for
    // the Grill but pay for the machine, and 130 leave the patty. With none the choice falls back
    // to the Grill.
    for (auto [coins, shown] : {std::pair{1000, "Grill"}, {150, "Drinks Machine"}, {130, "Patty"}, {0, "Grill"}}) {
        LevelWindowGame game({.pastLevel = 1021});
        UserDataMoudule::SetRes(ResourceId::Coin, coins);
        // The cards count as introduced, so no unpacking comes between the opening and the reading
        // 0.2 seconds later.
        for (int item : {Patty, Grill, DrinksMachine}) UpgradeShopItemModel(1, item).SaveIntroduced();
        CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab::Upgrade, 1022);
        game.Run(0.2f);
        EXPECT_EQ(game.Reads("__FCStateInfo/DescriptionGroup/TitleBg/TitleText"), shown) << coins;
    }
}

TEST(AnUpgradedKitchen, HasMorePlacesAndEarnsMoreForTheSameDishes) {
    struct Outcome {
        int stations;
        float coinsAGuest;
    };
    auto play = [](int level) {
        // Both runs play the same level for the same time with the same skill and differ in the
        // level of the upgrades. The takings are divided by the guests served, so a faster kitchen
        // doesn't win merely by its number of guests.
        LevelGame game({.levelId = 1031,
                        .before = [level](TestGame&) { ClientMgr::Instance().DebugUpgradeAllFoodAndCooker(1, level); },
                        .robotSkill = 1});
        int stations = game.OpenStations().size();
        game.Run(30, 0.05f);
        return Outcome{stations, float(game.Result().CurrentScore) / float(game.Result().ServeCustomerCount)};
    };
    Outcome plain = play(0), upgraded = play(2);
    EXPECT_GT(upgraded.stations, plain.stations);
    EXPECT_GT(upgraded.coinsAGuest, plain.coinsAGuest * 1.2f);
}

TEST(AnUpgradeCard, UnpacksItselfTellsWhatUnlocksItAndShowsTheDetailsAtTheTop) {
    LevelWindowGame game({.pastLevel = 1021});
    game.Open(NewRoundSeconds);
    auto show = [&game](int item) {
        // The card is put into the window from its template, without the tab around it. Two
        // seconds are enough for it to unpack itself, and it is then marked as introduced.
        Ref<Node> card = CreateFromTemplate(UpgradeItemView::TemplatePath, game.Part("ROOT"));
        card->SetName(Format("Card{0}", item));
        card->Add<UpgradeItemController>()->Init(std::make_shared<UpgradeShopItemModel>(1, item));
        game.Run(2, 0.1f);
    };
    show(Grill);
    EXPECT_TRUE(UpgradeShopItemModel(1, Grill).IsIntroduced());
    EXPECT_EQ(game.Reads("Card102/State/Text"), Format("LV:0 EXP:0/{0}", FirstStepOf(Grill).CookerExp));
    show(Stove);
    game.TapPart("Card108");
    ASSERT_TRUE(IsUp<TipBoxController>());
    Text tip = UIManager::GetOpenedWindow<TipBoxController>()->node->AllBelow<Label>().front()->text;
    EXPECT_TRUE(StartsWith(tip, "Win this first")) << tip.View();
    game.Back();
    // A level in the save outweighs the lock: the stove isn't locked any more, though the level
    // that unlocks it hasn't been won.
    FCUpgradeManager::Instance().SetUpgradeItemLevel(1, Stove, 1);
    EXPECT_NE(UpgradeShopItemModel(1, Stove).ItemState, UpgradeShopItemState::Locked) << "it has been bought";
    FCUpgradeManager::Instance().SetUpgradeItemLevel(1, Patty, 2);
    show(Patty);
    game.TapPart("Card101");
    // For a dish the details at the top tell of coins and not of time.
    EXPECT_TRUE(game.Part("UI/Coin"));
    EXPECT_FALSE(game.Part("UI/Time"));
}

}  // namespace
}  // namespace home
