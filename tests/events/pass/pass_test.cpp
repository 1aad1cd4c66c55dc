/*
 * Takes a player through the pass: announcement, coins, free and golden tracks, shop, bundles and
 * the end of the event. Most cases use the four-level pass of PassGame, so their sums can be done
 * by hand, while a few run on the game's own tables. Coins first make a level reached; a refresh
 * or the window's animation then spends them, raises the current level and makes the prize
 * claimable. Cases therefore wait for a track's digits to change instead of reading them straight
 * after a purchase.
 */
#include "engine/ui/scroll_view.h"
#include "game/config/decoration_config_manager.h"
#include "game/deco/deco_area.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/halloween/halloween_main_controller.h"
#include "game/events/pass/windows/battle_pass_upgrade_controller.h"
#include "game/framework/player_manager.h"
#include "game/live/activity_type.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/common_text_ui_controller.h"
#include "tests/events/pass/pass_game.h"

namespace events::pass::pass_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr bool Free = true, Golden = false;
// The two decorations come with the golden area stages, and the head is the free prize of level 3,
// whose reward text is its id.
constexpr int Teapot = 1000011, Cupcakes = 1000021, TeddyHead = 101;

TEST(ThePass, CountsItsCoinsIntoLevels) {
    PassGame game;
    struct Step {
        int total, filling, inBar, missingToThird, levelsForTwentyMore;
        float line;
        const char* states;
    } steps[] = {{0, 2, 0, 30, 1, 0, "2000"},
                 {15, 3, 5, 15, 2, 1.25f, "2100"},
                 {60, 4, 30, 0, 3, 3, "2111"},
                 {100, 4, 70, 0, 3, 3 + 40 / 30.0f, "2111"}};
    for (const Step& step : steps) {
        SCOPED_TRACE(step.total);
        // Totals are cumulative, so only the difference is earned: 15, then 45, then 40.
        game.Earn(step.total - Pass().GetTotalEventCoinNumber());
        EXPECT_EQ(Pass().GetLevelWithCoinNum(), step.filling);
        EXPECT_EQ(Pass().GetCurrentLeftEventCoin(), step.inBar);
        EXPECT_EQ(Pass().GetUpgradeNeedEventCoin(3), step.missingToThird);
        EXPECT_EQ(Pass().CanUpLevel(20), step.levelsForTwentyMore);
        EXPECT_FLOAT_EQ(Pass().GetLevelProgressToValue(), step.line);
        EXPECT_EQ(States(Free), step.states);
    }
    // Enough coins for the last level do not move the current level by themselves; the refresh
    // below does. It spends 10, 20 and 30 of the 100 and leaves 40, so the win in between added
    // nothing to a pass already filled.
    EXPECT_EQ(Pass().CurrentLevel(), 1);
    Pass().AddEventCoinWhenLevelWin();
    Pass().Refresh();
    EXPECT_EQ(Pass().CurrentLevel(), 4);
    EXPECT_EQ(Held(PassCoin), 40);
    EXPECT_EQ(States(Golden), "0000");
}

TEST(ThePass, RefusesHoursThatNoClockHolds) {
    TestGame game;
    // Such a number of hours is far beyond a 64-bit integer, in either direction, so the
    // configuration has to be refused before it is turned into a time.
    for (const char* hours : {R"("PrewarmTime": 1e30)", R"("WillEndTime": -1e30)"})
        EXPECT_FALSE(
            BattlePassConfigManager::Instance().InitConfigs(Text(R"({"activityconfig": [{"Id": 1, )") + hours + "}]}"));
}

TEST(ThePass, IsOnlyAnnouncedInItsFirstHours) {
    PassGame game(3);
    EXPECT_EQ(game.Reads("PlayButton/Text"), "OK");
    // An hour of the three has already gone by when the player arrives, so the two hours passed
    // below carry him just over the opening.
    EXPECT_THAT(game.Reads("TimerGroup/Text").Chars(), HasSubstr("Opens in 1h 59m"));
    game.Use("BattlePassNotice(Clone)/Root/PlayButton");
    EXPECT_FALSE(game.IsPassShown());
    Pass().AddEventCoinWhenLevelWin();
    EXPECT_EQ(Held(PassCoin), 0);

    game.Use("BattlePassButton(Clone)");
    // The announcement is left open across the opening, and a little over a second lets it change
    // by itself. The same window must then lead into the pass.
    game.PassTime(2 * HourMs);
    game.Run(1.1f, 0.1f);
    game.EnterPass();
    EXPECT_TRUE(game.IsPassShown());
}

TEST(ThePass, FillsWithAWinPaysItsFreeTrackAndKeepsThatOverARestart) {
    PassGame game;
    game.EnterPass();
    // Boost 3 is what level 2 pays on the free track, two of them, so its count is taken before
    // anything is claimed.
    int coins = Held(ResourceId::Coin), rockets = StoreUIModel::Instance().BoostCount(3);
    game.TapPrize(1, Free);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 200);
    game.CloseRewards();
    game.RunUntil([&] { return game.IsPassShown(); }, 2.5f);

    game.Use("BottomGroup/PlayButton");
    game.Run(1, 0.1f);
    game.Use("/close");
    game.RunUntil([&] { return game.IsPassShown(); }, 2);
    game.LeavePass();

    game.StartLevel();
    game.WinLevel();
    // Read straight after the win, while the bar still shows the count from before its ten coins.
    EXPECT_EQ(game.Reads("BattlePassProgress(Clone)/ProgressBar/__ProgressText"), "0/10");
    EXPECT_TRUE(game.Seen("BattlePassCoin"));
    game.GoHomeFromWin();
    // At home the pass opens unasked and plays the rise. The ten coins are spent on level 2, so
    // the balance returns to 0 and the next bar starts at 0/20.
    game.RunUntil([] { return States(Free) == "3200"; });
    EXPECT_EQ(Held(PassCoin), 0);
    EXPECT_EQ(game.Reads("RewardProgressGroup/ProgressBar/__ProgressText"), "0/20");

    game.Restart();
    game.Use("BattlePassButton(Clone)");
    game.TapPrize(2, Free);
    game.CloseRewards();
    game.RunUntil([&] { return game.IsPassShown(); }, 1.5f);
    // A second tap on a claimed prize. It may neither add boosts nor send another report, and the
    // list below would fail on one entry too many.
    game.TapPrize(2, Free);
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(3), rockets + 2);
    EXPECT_THAT(Reported("CookingPass"), ElementsAre(HasSubstr("ShowEntry"), HasSubstr("Play"), HasSubstr("201,200"),
                                                     HasSubstr("Progress"), HasSubstr("ShowEntry"), HasSubstr("3,2")));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheGoldenTicket, OpensWhatWasReachedRaisesTheLivesAndBuildsInTheTown) {
    PassGame game;
    game.EnterPass();
    game.TapPrize(1, Golden);
    EXPECT_EQ(game.Reads("Text2"), "Activate the golden ticket to get this reward!");
    game.Tap(Vec2{5, 5});
    // Level 4 of the golden track is a stage of the town and not an item, so its tap offers a
    // preview.
    game.TapPrize(4, Golden);
    game.Use("PreviewButton");
    EXPECT_FALSE(game.IsPassShown()) << "the town shows what the ticket would build";
    game.Use("BackButton");
    game.Use("GoActivateButton");
    EXPECT_FALSE(game.IsPassShown());
    // The dearer ticket brings 30 coins, exactly the price of levels 2 and 3, hence two levels for
    // a player on level 1.
    EXPECT_EQ(game.Reads("TagGroup/Text"), "Level +2");
    game.Use("TickAndCorn/BuyButton");
    game.RunUntil([] { return States(Golden) == "2220"; });
    EXPECT_EQ(Pass().CurrentLevel(), 3);
    // Only ticket 601 carries the extra lives, so the cap stays at 5 after this purchase and rises
    // to 8 when 601 is bought below.
    EXPECT_EQ(EnergyModel::Instance().MaxEnergy(), 5);

    int gems = Held(ResourceId::Gem);
    game.TapPrize(1, Golden);
    game.CloseRewards();
    game.RunUntil([&] { return game.IsPassShown(); });
    Pass().Purchase(601);
    game.Run(2, 0.1f);
    EXPECT_EQ(States(Golden), "3220") << "a second ticket gives nothing twice";
    EXPECT_EQ(Held(ResourceId::Gem), gems + 20);
    EXPECT_EQ(EnergyModel::Instance().MaxEnergy(), 8);

    // Level 3 has used up the ticket's 30 coins, so these 30 are just the price of level 4.
    game.Earn(30);
    EXPECT_EQ(Pass().GetLevelAnimationType(), TrackAnimation::LevelUnlock) << "the ticket had its scene";
    Pass().Refresh();
    game.Run(1, 0.1f);
    // Claiming the last stage also marks level 3 as claimed and leaves the town in preview, which
    // the back button has to end before the track can be tapped again.
    game.TapPrize(4, Golden);
    EXPECT_EQ(States(Golden), "3233") << "the later stage holds the earlier";
    EXPECT_TRUE(DecoWorld::ItemLib().Get(Teapot)->IsOwned());
    EXPECT_TRUE(DecoWorld::WorldLib().Get(1)->IsPreviewMode());
    game.Use("BackButton");
    EXPECT_FALSE(DecoWorld::WorldLib().Get(1)->IsPreviewMode());
    game.TapPrize(3, Free);
    EXPECT_TRUE(PlayerManager::Instance().IsHeadUnlock(TeddyHead));
    EXPECT_TRUE(PlayerManager::Instance().IsHeadRedPointExist(TeddyHead)) << "the profile points to the new face";

    game.End();
    // The higher cap belongs to the running pass and falls back with it.
    EXPECT_EQ(EnergyModel::Instance().MaxEnergy(), 5);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheGoldenTicket, IsOfferedOnceAtItsLevelAndBesideTheLives) {
    PassGame game;
    // The small pass names level 2 in ShowLevel. Ten coins reach it, and the offer comes when the
    // window is left after the rise.
    game.Earn(10);
    game.EnterPass();
    game.RunUntil([] { return Pass().CurrentLevel() == 2; });
    game.LeavePass();
    // The gems waiting on the golden track up to level 2, 20 and 7 together.
    EXPECT_EQ(game.Reads("Content/Item(Clone)/Text"), "×27");
    game.Use("BattlePassRewardShow(Clone)/Root/CloseButton");
    game.Use("BattlePassButton(Clone)");
    game.LeavePass();
    EXPECT_FALSE(game.Seen("BattlePassRewardShow(Clone)"));

    EnergyNoticeController::Open();
    game.Use("ButtonGroup/BuyButton");
    game.Use("Tick/BuyButton");
    // The plain ticket brings no coins, so only the two levels already reached become claimable.
    game.RunUntil([] { return States(Golden) == "2200"; });
    EXPECT_THAT(Reported("CookingPass").back(), HasSubstr("pass_ticket"));
}

TEST(TheGoldenTicket, IsNoLongerOfferedBesideTheLivesOnceThePassIsOver) {
    PassGame game;
    game.Use("BattlePassNotice(Clone)/Root/CloseButton");
    game.Run(1, 0.1f);
    EnergyNoticeController::Open();
    game.Run(1.5f, 0.1f);
    EXPECT_TRUE(game.Seen("GoldTicketGroup/ButtonGroup/BuyButton"));
    game.End();
    game.Run(1.5f, 0.1f);
    EXPECT_FALSE(game.Seen("GoldTicketGroup/ButtonGroup/BuyButton"));
    // The lives notice itself stays open; only its ticket part has to disappear while the player
    // is looking at it.
    EXPECT_TRUE(game.Seen("NoticeGroup/CloseButton"));
}

TEST(TheShop, SellsThePassItsCoinsAndItsTicketAndLeadsBackToIt) {
    PassGame game;
    game.EnterPass();
    game.Use("RewardProgressGroup");
    EXPECT_FALSE(game.IsPassShown());
    StoreUIModel::Instance().Purchase(701, {});
    game.CloseRewards();
    // Fifty coins cover levels 2 and 3 and leave 20 of the 30 for level 4. The balance still holds
    // all 50, because nothing is spent until the pass is back in view.
    game.RunUntil([&] { return game.Reads("BattlePassProgress(Clone)/ProgressBar/__ProgressText") == "20/30"; });
    EXPECT_EQ(Held(PassCoin), 50);
    game.Run(1, 0.1f);
    game.Use("StoreUI(Clone)/CloseButton");
    game.RunUntil([] { return States(Free) == "2220"; });
    game.LeavePass();

    StoreUIController::Open({});
    game.Use("BattlePassShopBundle(Clone)/BuyButton");
    game.Use("Tick/BuyButton");
    game.RunUntil([] { return States(Golden) == "2220"; });
    // Buying the ticket leads to the pass, so the shop must not stay open behind it.
    EXPECT_FALSE(game.Seen("StoreUI(Clone)"));
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheShop, SellsNoCoinsOfAPassThatHasEndedMeanwhile) {
    PassGame game;
    game.EnterPass();
    game.Use("RewardProgressGroup");
    game.Run(1, 0.1f);
    // The shop is already open with coins on sale when the pass ends. The tap must start no
    // payment and explain itself in a text window instead.
    game.End();
    game.Use("StoreUIBaseCommodityCell(Clone)/BgImage/PriceButtonGroup/PriceButton");
    EXPECT_FALSE(StoreUIModel::Instance().IsPaying);
    EXPECT_TRUE(OpenedWindow<CommonTextUIController>());
}

// The festival's window waits beneath the shop, and the shop beneath the ticket's.
TEST(TheShop, LeavesNoHiddenWindowBehindWhenATicketClosesIt) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS);
    game.PressBack();
    ListEvent(EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021);
    halloween::HalloweenMainController::Open();
    game.Run(0.6f, 0.05f);
    game.Use("BuildingGroup/HalloweenCurrencyNum");
    EXPECT_FALSE(game.Seen("HalloweenMain(Clone)"));
    game.Run(0.6f, 0.05f);
    // Scrolled back to the start of the shop, where the bundle of the pass can be tapped.
    game.Seen("StoreUI(Clone)/ScrollView")->Get<ScrollView>()->SetPosition(Axis::Horizontal, 0);
    game.Use("BattlePassShopBundle(Clone)/BuyButton");
    game.Use("Tick/BuyButton");
    game.Use("BottomBtn");
    game.Use("BattlePassMain(Clone)/Root/TopGroup/CloseButton");
    EXPECT_FALSE(OpenedWindow<halloween::HalloweenMainController>()) << "the home screen would wait for it";
}

TEST(TheBundlesOfThePass, ComeOnItsLastDayAndSellOnceEach) {
    PassGame game;
    EXPECT_FALSE(Pass().CanShowBundle());
    // WillEndTime is 24 hours in the small pass, and this brings the clock into that last day.
    game.PassTime(5 * DayMs + HourMs);
    game.Restart();
    game.Use("BattlePassNotice(Clone)/Root/CloseButton");
    EXPECT_FALSE(game.Seen("BattlePassGiftBag(Clone)"));
    // The first start of the day belongs to the announcement; the bundles come up by themselves
    // only at the next one.
    game.Restart();
    game.RunUntil([&] { return bool(game.Seen("BattlePassGiftBag(Clone)")); });
    int gems = Held(ResourceId::Gem);
    game.Use("item/BuyButton");
    game.RunUntil([&] { return Held(ResourceId::Gem) == gems + 60; });
    EXPECT_FALSE(game.Seen("BattlePassGiftBag(Clone)"));
    EXPECT_EQ(Held(PassCoin), 15);
    // The bundle's 15 coins reach level 2 and leave 5, but its prize still waits for the rise.
    EXPECT_EQ(States(Free), "2100");
    EXPECT_FALSE(Pass().TryAutoOpenBundle());
    EXPECT_FALSE(Pass().CanBuyBunlde(BattlePassConfigManager::Instance().BattlePassBundleConfigs[0]));
    // The first bundle is sold and no longer opens by itself, yet the second keeps the offer alive
    // until it is bought as well.
    EXPECT_TRUE(Pass().CanShowBundle());
    game.CloseRewards();
    Pass().Purchase(1502);
    game.RunUntil([] { return !Pass().CanShowBundle(); });
}

TEST(TheBundlesOfThePass, AreStillPaidOutWhenThePassIsOver) {
    PassGame game;
    const TableShop& row = *StoreUIModel::GetShopConfigById(1501);
    // The note is written while the pass still runs. After the end and a restart without any
    // listed event it has to be enough to pay the bundle out.
    Text note = ProductKinds::Instance().Find(row.productType)->note(row);
    game.End();
    server::ListOnly(game.realServer.data, {});
    game.Restart();
    int gems = Held(ResourceId::Gem);
    // The row is looked up again because the restart may have replaced the tables that the earlier
    // reference points into.
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(1501), "late", note));
    EXPECT_EQ(Held(ResourceId::Gem), gems + 60);
}

TEST(ThePass, ClosesItsWindowAtItsEndAndHandsOverWhatWasLeftOnce) {
    PassGame game;
    game.EnterPass();
    game.Earn(60);
    ASSERT_TRUE(Pass().TicketPurchasedSuccessfully(601));
    int gems = Held(ResourceId::Gem), coins = Held(ResourceId::Coin);
    game.End();
    game.Run(1.5f, 0.1f);
    EXPECT_FALSE(game.IsPassShown());

    game.RunUntil([&] { return bool(game.Seen("CommonGetReward(Clone)")); });
    server::ListOnly(game.realServer.data, {});
    // The prizes must be booked before their windows are shown, or a restart here would lose them
    // or pay them twice. The 30 gems are 20 and 7 from the golden track and 3 from the last free
    // level.
    game.Restart();  // before any window was answered
    game.Run(2, 0.1f);
    EXPECT_FALSE(game.Seen("CommonGetReward(Clone)"));
    EXPECT_EQ(Held(ResourceId::Gem), gems + 30);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 200);
    EXPECT_TRUE(PlayerManager::Instance().IsHeadUnlock(TeddyHead));
    EXPECT_TRUE(DecoWorld::ItemLib().Get(Cupcakes)->IsOwned());

    EXPECT_FALSE(Pass().TicketPurchasedSuccessfully(601)) << "without a pass a payment stays owed";
    game.BeginAgain();
    // A new run starts from nothing: only the first level, which costs no coins, is claimable, and
    // neither ticket nor coins carry over.
    EXPECT_EQ(States(Free), "2000");
    EXPECT_FALSE(Pass().IsActivedTicket());
    EXPECT_EQ(Held(PassCoin), 0);
}

TEST(ThePass, KeepsItsRewardsToClaimWhenTheServerMovesItsEnd) {
    PassGame game;
    game.Earn(10);
    game.run.end += 2 * DayMs;
    game.run.rewardEnd += 2 * DayMs;
    server::ListOnly(game.realServer.data, {game.run});
    // Lands a day before the new end and so a day after the old one. A game that kept the old end
    // would have closed the pass and handed out its prizes.
    game.PassTime(game.run.end - DayMs - game.clock.UtcMs());
    game.Restart();
    game.Use("BattlePassNotice(Clone)/Root/CloseButton");  // the other popups come after it
    game.Run(2, 0.1f);
    EXPECT_TRUE(Pass().IsActivityRealOpened());
    EXPECT_EQ(States(Free), "2100");
}

TEST(ThePass, ShowsItsLeftoversOneWindowAfterTheOtherAndGivesTheTownBack) {
    PassGame game;
    game.Earn(60);
    Pass().TicketPurchasedSuccessfully(601);
    game.End();
    server::ListOnly(game.realServer.data, {});
    game.Restart();
    // One round for each reward window. The town's stage is shown after them and has to leave its
    // preview without a tap, or the level below could not be started.
    for (int window = 0; window < 3; ++window) game.CloseRewards();
    EXPECT_TRUE(DecoWorld::WorldLib().Get(1)->IsPreviewMode());
    game.RunUntil([] { return !DecoWorld::WorldLib().Get(1)->IsPreviewMode(); });
    game.StartLevel();
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ThePass, ThatEndsDuringALevelTakesNothingFromIt) {
    PassGame game;
    game.Use("BattlePassNotice(Clone)/Root/CloseButton");
    game.StartLevel();
    game.End();
    // The level began while the pass was running, but coins are decided at the win, when it is
    // already over.
    game.WinLevel();
    EXPECT_FALSE(game.Seen("BattlePassCoin"));
    EXPECT_EQ(Held(PassCoin), 0);
    game.GoHomeFromWin();
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ThePass, SellsLevelsOnlyAtAPriceThatIsPaid) {
    PassGame game;
    UserDataMoudule::SetRes(ResourceId::Gem, 70);
    EXPECT_FALSE(Pass().BuyLevel(3));
    // At two gems a coin, level 4 costs 60 coins or 120 gems, too much for the 70 held, and
    // nothing is bought. One level less costs 30 coins or 60 gems and leaves 10.
    Pass().GemsForACoin = 2;
    BattlePassUpgradeController::Open();
    for (int taps = 0; taps < 3; ++taps) game.Use("Root/AddButton");
    EXPECT_EQ(game.Reads("UpgragedLevel/Text"), "4");
    game.Use("Root/BuyButton");
    EXPECT_EQ(States(Free), "2000");
    game.Use("Root/ReduceButton");
    game.Use("Root/BuyButton");
    EXPECT_EQ(Held(ResourceId::Gem), 10);
    EXPECT_EQ(States(Free), "2110");
}

TEST(ThePass, IsGivenWholeToWhoHasFinishedEveryRestaurant) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS, {.pastLevel = 5152});
    EXPECT_FALSE(Pass().CanOpenForceLevelUp());
    // The player stands one level before the last. Passing it is what allows the pass to be filled
    // as a whole, as no further win could bring coins.
    CommonUtils::LevelPassed(5153);
    BattlePassMainController::Open();
    game.Use("BattlePassDescription(Clone)/Root/PlayButton");
    game.Use("BottomBtn");
    game.RunUntil([] { return Pass().IsUnlockedAllLevels(); });
}

TEST(EverySkinOfThePass, HasItsOwnTitleCoinThemeAndAllItsPictures) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS);
    Map<Text, int> titles;
    for (EActivityType kind : BattlePassActivityModel::Kinds()) {
        ListEvent(kind);
        // Marks the help as seen, so that it does not open over the window being checked.
        Pass().GetStorageActivityData().IsFirstOpenHelp = true;
        BattlePassMainController::Open();
        Ref<TableView> table = OpenedWindow<BattlePassMainController>()->node->GetBelow<TableView>();
        // A table builds only the rows near its position. Stepping through it by fours brings the
        // whole track into view, so a missing picture shows up among the errors.
        for (int row = 0; row <= Pass().GetMaxLevel(); row += 4) table->ReloadData(TableReloadType::ScrollTo, row);
        game.Run(0.1f, 0.05f);
        ++titles[game.Reads("TopGroup/Title/Text")];
        EXPECT_EQ(int(Pass().EventCoinId()), 2000 + Pass().GetTypeNum());
        EXPECT_EQ(bool(game.Seen("Root/RightGroup/Icon")), Pass().IsFixedFirstCell());
        EXPECT_EQ(DecorationConfigManager::Instance().GetActivityAreaStageConfig(Pass().ThemeId(), 3)->activityName,
                  NameOf(kind));
        UIManager::CloseWindow<BattlePassMainController>();
        game.Run(0.5f, 0.1f);
    }
    // The map counts distinct titles, so two skins sharing one would give fewer than twelve.
    EXPECT_EQ(titles.size(), 12);
    EXPECT_THAT(game.errors, IsEmpty());
}

}  // namespace events::pass::pass_test
