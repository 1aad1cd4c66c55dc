/*
 * Visits the home screen on chosen days and checks which present is due, what it pays and what it
 * leaves on the screen. The `before` hook picks the subject: HaveNoWelcomeWeek leaves the daily
 * bonus due, while HaveSeenOffers leaves the welcome week open, which holds the daily bonus back.
 * BeginAtNoon fixes the hour, and ComeBackAfter then restarts the game at a later or earlier time.
 * A present that is due opens its window by itself, so an open window serves as the sign of it.
 */
#include "game/deco/deco_manager.h"
#include "game/home/daily/old_user_reward_model.h"
#include "game/home/daily/ui_beginner_sign_in_controller.h"
#include "game/home/daily/ui_daily_bouns_controller.h"
#include "game/home/daily/ui_welfare_controller.h"
#include "game/progress/energy_model.h"
#include "game/store/store_ui_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/tips/tip_reward_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"

namespace home {
namespace {

const Text Calendar = Windows + "UIDailyBouns(Clone)/DailyBounsUI/ScaleRoot/";
const Text Week = Windows + "BeginnerSignIn(Clone)/Root/";
const Text Welfare = Windows + "UIWelfare(Clone)/Root/";
const Text DailyButton = "RightGroup/FunctionGroup/UIDailyBounsButton";
const Text WelfareButton = "RightGroup/FunctionGroup/UIWelfareButton";

// The whole-number division drops the time of day: from day 5 at 03:00 this goes to day 105 at
// 12:00 UTC. Noon leaves twelve hours on either side before the date changes.
void BeginAtNoon(TestGame& game) { game.clock.utcMs = (game.clock.utcMs / DayMs + 100) * DayMs + DayMs / 2; }

// 0 while the window isn't up.
int DueBonusDay() {
    if (!IsUp<UIDailyBounsController>()) return 0;
    for (int day = 1; day <= 7; ++day) {
        Ref<Node> cell =
            UIManager::GetOpenedWindow<UIDailyBounsController>()->node->FindDescendant(Format("Day{0}", day));
        if (cell->Find("Day/dayCurrent")->IsActive()) return day;
    }
    // The window is up but marks no day, which must not be mistaken for the 0 of a closed window.
    return -1;
}

TEST(DailyBonus, IsClaimedAtHomeAndFliesToItsBar) {
    AtHome game({.pastLevel = 1041, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    ASSERT_EQ(DueBonusDay(), 1);
    // Closed unclaimed, so that the button can open it a second time.
    game.Back();
    game.Press(HomePath + DailyButton);
    int coins = Held(ResourceId::Coin);
    game.Press(Calendar + "Button/NextButton");
    // Time for the coins to fly, since the bar is compared right after.
    game.Run(3);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 100);
    EXPECT_EQ(game.BarText("HomeCoinNum"), ToText(coins + 100));
    EXPECT_FALSE(IsShownAtHome(DailyButton));
    EXPECT_TRUE(game.TakesTaps());
    // The first line is the window opening by itself, the second the press of the button. Then the
    // coins are booked, 200 + 100 = 300, before the claim is reported.
    EXPECT_EQ(Reported("DailyBonus"),
              (Lines{"GameEvent GameEventDailyBonusPop is_auto=true", "GameEvent GameEventDailyBonusPop",
                     "ItemChange Coin amount=100 current=300 DailyBonus data1=1",
                     "GameEvent GameEventClaimDailyBonus data1=1"}));
    EXPECT_THAT(game.errors, testing::IsEmpty());

    int boosts = StoreUIModel::Instance().BoostCount(1);
    game.ComeBackAfter(24);
    game.Press(Calendar + "Button/NextButton");
    // Restarted straight after the claim: the boost and the claimed day must both be in the save,
    // or the present would be lost or due again.
    game.Restart();
    EXPECT_EQ(StoreUIModel::Instance().BoostCount(1), boosts + 1);
    EXPECT_EQ(DueBonusDay(), 0);
}

TEST(DailyBonus, GoesByTheDaysOfThePlayersCalendarOnWhichHeLooksIn) {
    struct Visit {
        const char* what;
        // Counted from the visit before, so a row that is moved or removed shifts all those after
        // it.
        double hoursLater;
        int zoneHours, dueDay;
        bool claims = true;
    };
    // From noon, 11.9 hours lead to 23:54 of the same day and 0.2 more to 00:06 of the next, where
    // day 2 is due. Left unclaimed, it isn't offered again: 24 hours later it is day 3. Five days
    // away then move the count by just one, to 4.
    const Visit visits[] = {
        {"first day", 0, 0, 1},
        {"before midnight", 11.9, 0, 0},
        {"after midnight, not claimed", 0.2, 0, 2, false},
        {"that day is lost", 24, 0, 3},
        {"days away don't count", 24 * 5, 0, 4},
        {"flown west into yesterday", 1, -8, 0},
        {"the day that was claimed begins again", 9, -8, 0},
        {"flown east into tomorrow", 6, 9, 6},
        {"clock set back", -48, 9, 0},
        {"and put right, a day later", 72, 9, 7},
        {"the week begins anew", 24, 9, 1},
        {"the clock is weeks ahead", 24 * 30, 9, 2},
        {"and put right", -24 * 30, 9, 0},
        {"the next day", 24, 9, 3},
    };
    AtHome game({.pastLevel = 1041, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    for (const Visit& visit : visits) {
        // The player's own date decides. After the days away it is about 01:06 UTC, which at -8
        // hours is 17:06 of the day before, so nothing is due. Nine hours later it is 02:06 on the
        // day already claimed, and still nothing is due.
        game.clock.zoneMinutes = visit.zoneHours * 60;
        game.ComeBackAfter(visit.hoursLater);
        // Stops at the first wrong day, because each row builds on the claims of those before it.
        ASSERT_EQ(DueBonusDay(), visit.dueDay) << visit.what;
        if (visit.dueDay != 0 && visit.claims) game.Press(Calendar + "Button/NextButton");
    }
}

TEST(DailyBonus, AWindowThatWasOpenOverMidnightMovesOnToTheNewDay) {
    AtHome game({.pastLevel = 1041, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    game.clock.utcMs += DayMs;
    // The window was opened for day 1. This press moves it on to day 2 and leaves it open; the
    // next press claims that day.
    game.Press(Calendar + "Button/NextButton");
    EXPECT_EQ(DueBonusDay(), 2);
    game.Press(Calendar + "Button/NextButton");
    EXPECT_EQ(DueBonusDay(), 0);
}

TEST(DailyBonus, KeepsItsButtonAfterAVisitToTheWardrobe) {
    AtHome game({.pastLevel = 1041, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    game.Back();
    EXPECT_TRUE(IsShownAtHome(DailyButton));
    game.Press(BarsPath + "PersonalGroup/PersonalBg");
    // Long enough for the change to the wardrobe, as the run after closing it is for the way back.
    game.Run(3, 0.05f);
    game.Press(Windows + "DressUI(Clone)/Root/CloseButton");
    game.Run(5, 0.05f);
    EXPECT_TRUE(IsShownAtHome(DailyButton));
    game.Press(HomePath + DailyButton);
    EXPECT_EQ(DueBonusDay(), 1);
}

TEST(DailyBonus, HasItsButtonForWhoReturnsToTheOpenGameOnAnotherDay) {
    AtHome game({.pastLevel = 1041, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    game.Press(Calendar + "Button/NextButton");
    game.Run(3);
    EXPECT_FALSE(IsShownAtHome(DailyButton));
    // Leaving and returning keeps the game running, so the button has to reappear without the
    // fresh start that ComeBackAfter gives.
    game.Leave();
    game.clock.utcMs += DayMs;
    game.Return();
    game.Run(0.1f);
    game.Press(HomePath + DailyButton);
    EXPECT_EQ(DueBonusDay(), 2);
}

TEST(DailyBonus, WaitsForItsLevel) {
    AtHome game({.pastLevel = 1011, .before = HaveNoWelcomeWeek, .around = BeginAtNoon});
    EXPECT_EQ(DueBonusDay(), 0);
    EXPECT_FALSE(IsShownAtHome(DailyButton));
}

TEST(WelcomeWeek, IsTheFirstOfTheTwoThatANewPlayerMeets) {
    for (int won : {1011, 1021, 1031, 1041}) {
        // HaveSeenOffers doesn't close the welcome week, so the daily bonus stays hidden at each
        // of these levels.
        AtHome game({.pastLevel = won, .before = HaveSeenOffers, .around = BeginAtNoon});
        EXPECT_FALSE(IsUp<UIDailyBounsController>() || IsShownAtHome(DailyButton)) << won;
    }
}

TEST(WelcomeWeek, GivesADayAtEachVisitHoweverItIsClosedAndThenMakesWayForTheDailyBonus) {
    AtHome game({.pastLevel = 1041, .before = HaveSeenOffers, .around = BeginAtNoon});
    int coins = Held(ResourceId::Coin), gems = Held(ResourceId::Gem);
    for (int day = 1; day <= 6; ++day) {
        ASSERT_TRUE(IsUp<UIBeginnerSignInController>()) << day;
        // Back on day 2, the close button on day 3 and the claim button on the others all have to
        // pay the day's present.
        day == 2 ? game.Back() : game.Press(Week + (day == 3 ? "CloseButton" : "BuyButton"));
        EXPECT_TRUE(IsUp<CommonGetRewardController>());
        if (day == 4) EXPECT_TRUE(EnergyModel::Instance().IsEnergyUnlimited());
        // After day 5 the clock goes back 30 hours, and that visit must bring no window. The 100
        // hours that follow end 70 hours after the claim, where day 6 is due. On the other days
        // this is a second visit on the same day.
        game.ComeBackAfter(day == 5 ? -30 : 0);
        EXPECT_TRUE(game.TakesTaps()) << day;
        game.ComeBackAfter(day == 5 ? 100 : 24);
    }
    // The sum of the six days; the seventh gives buildings.
    EXPECT_EQ(std::pair(Held(ResourceId::Coin) - coins, Held(ResourceId::Gem) - gems), std::pair(500, 25));

    List<Ref<DecoItem>> buildings = OldUserRewardModel::Buildings();
    ASSERT_EQ(buildings.size(), 2);
    // Bought before the last day's claim: this building must stay owned and standing, while the
    // other becomes unlocked but not owned.
    buildings[0]->Node->Buy();
    game.Press(Week + "BuyButton");
    game.Restart();
    // Fetched again, because the restart has replaced the game that the old references belong to.
    buildings = OldUserRewardModel::Buildings();
    EXPECT_TRUE(buildings[0]->IsOwned() && buildings[0]->Node->CurrentItem() == buildings[0]);
    EXPECT_TRUE(!buildings[1]->IsOwned() && buildings[1]->IsAdvanceUnlock());
    EXPECT_TRUE(game.TakesTaps());
    game.ComeBackAfter(24);
    EXPECT_EQ(DueBonusDay(), 1);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(WelcomeWeek, AClockSetBackUnderTheOpenWindowCostsNoDay) {
    AtHome game({.pastLevel = 1041, .before = HaveSeenOffers, .around = BeginAtNoon});
    game.Back();
    game.ComeBackAfter(24);
    // The window for the second day is open when its date is taken away. Closing it now pays
    // nothing, which is why no reward window blocks the taps below.
    game.clock.utcMs -= DayMs;
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    int gems = Held(ResourceId::Gem);
    game.ComeBackAfter(24);
    game.Back();
    // The day that couldn't be claimed is paid at this visit instead, so it was put off and not
    // lost.
    EXPECT_EQ(Held(ResourceId::Gem), gems + 5);
}

TEST(WelcomeWeek, ShowsWhatABoxHoldsAndTheLastDaysBuildingsWithoutClaiming) {
    AtHome game({.pastLevel = 1041, .before = HaveSeenOffers, .around = BeginAtNoon});
    Ref<Node> days = game.Find(Week + "ShowGroup/LeftGroup");
    for (int day : {0, 1})
        EXPECT_EQ(days->Child(day)->Find("YellowBG")->IsActive(), day != 0) << "only today's is green";
    for (int day : {0, 4}) {
        // The cells share the name "Day", by which a path can't tell them apart, so the one to
        // press gets its own name for a moment.
        days->Child(day)->SetName("Tapped");
        game.Press(Week + "ShowGroup/LeftGroup/Tapped");
        days->Child(day)->SetName("Day");
        EXPECT_EQ(IsUp<TipRewardController>(), day == 4);
    }
    // Closes the tip and not the week's window, where Back would claim the day.
    game.Back();
    game.Press(Week + "ShowGroup/Item");
    EXPECT_TRUE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    game.Run(2);
    game.Back();
    EXPECT_FALSE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    EXPECT_TRUE(IsUp<UIBeginnerSignInController>());
    // Still 0: neither looking into the box nor the preview, with the two uses of Back, counted as
    // a claim.
    EXPECT_EQ(*GetStorage<StorageGlobal>().BeginnerSignIn.TotalLoginDays, 0);
}

TEST(FreeBuildings, AreOfferedPastOneLevelButNotDuringTheWelcomeWeek) {
    AtHome game({.pastLevel = 2011});
    EXPECT_FALSE(IsUp<UIWelfareController>());
    game.Press(HomePath + WelfareButton);
    EXPECT_EQ(game.TextOf(Welfare + "DescribeText"), "Win level 36-1, and these buildings are yours for free!");
    game.Press(Welfare + "SearchButton");
    game.Run(2);
    game.Press(Windows + "UIWelfarePreviewBuilding(Clone)/BottomGroup/BackButton");
    // The button that hands the buildings over in the next test gives none at this level; the home
    // screen is pausing instead.
    game.Press(Welfare + "PlayButton");
    EXPECT_FALSE(OldUserRewardModel::Buildings()[0]->IsOwned());
    EXPECT_TRUE(Home()->Pausing);

    GetStorage<StorageGlobal>().BeginnerSignIn.IsOpened = true;
    // The week was opened in the save without a restart, so the home screen gets a little over a
    // second to notice.
    game.Run(1.1f);
    EXPECT_FALSE(IsShownAtHome(WelfareButton));
}

TEST(FreeBuildings, ComeByThemselvesPastTheSecondLevelAndStandInTheTown) {
    AtHome game({.pastLevel = 3061});
    // Pressed without opening the window first: past this level it comes up by itself.
    game.Press(Welfare + "PlayButton");
    EXPECT_EQ(Reported("OldUserReward").size(), 1);
    // After a restart the buildings come from the save, so the checks below cover both owning them
    // and having them placed.
    game.Restart();
    for (Ref<DecoItem> item : OldUserRewardModel::Buildings())
        EXPECT_TRUE(item->IsOwned() && item->Node->CurrentItem() == item);
    EXPECT_FALSE(IsShownAtHome(WelfareButton));
    EXPECT_TRUE(game.TakesTaps());
}

}  // namespace
}  // namespace home
