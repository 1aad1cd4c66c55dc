/*
 * Brings a player home again and again on six days full of events and presents, and checks that
 * the screen ends up free and its bars show what is really held. BeginDay sets the date and the
 * day's events, ComeHome passes through the chapter map with a won or lost level, Settle closes
 * what pops up, and ExpectAllDone compares.
 */
#include "game/deco/state_chapter_map.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/launch/campaign/robot_hand.h"
#include "game/launch/tour/tour_sight.h"
#include "game/live/activity_type.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/popup_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"

namespace home::coming_home_test {

// A player with all of the day's presents due, on the days of the shipped calendar.
struct BusyWeek : live::EventGame {
    // Each day's events are picked from this copy, because BeginDay changes the list in
    // realServer.
    RealServer shipped;
    std::vector<std::string> popups;

    // The empty `before` claims nothing and marks no offer as seen, so everything is still due.
    BusyWeek()
        : EventGame(EActivityType::OPS_EVENT_TYPE_MERGE, {.pastLevel = live::PastAllEventConditions, .before = [] {}}) {
        Settle();
    }

    void BeginDay() {
        PassTime(DayMs);
        server::ListOnly(realServer.data, server::RunsAt(shipped.data, clock.UtcMs()));
    }

    void ComeHome(bool won) {
        PopupManager& manager = PopupManager::Instance();
        popups.clear();
        // Removed first, or every further homecoming would add another listener and each popup
        // would be noted several times.
        manager.HasPopped.RemoveAll(&manager);
        manager.HasPopped.Add(&manager, [this](TextView popup) { popups.emplace_back(popup); });
        FsmParamDecoration param;
        param.WorldId = param.MapId = 1;
        param.FromCookingLevel = param.RewardCompletedLevelId = 1011;
        param.Success = won;
        param.ClickUpgradeWhenCookingFailed = !won;
        if (won) param.LevelCompletedBoxRewardDict = {{ResourceId::Coin, 50}, {ResourceId::Gem, 5}};
        // Goes to the map first, so that Decoration is entered from another state with the new
        // result.
        MyMain::myGame().Fsm.ChangeState(FsmStateType::ChapterMap, FsmParamChapterMap(0));
        Run(2, 0.1f);
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
        Settle();
    }

    bool IsQuiet() const {
        Ref<UIWindow> front = launch::WindowInFront();
        return Home() && !LoadingTransitionController::IsOpen() && (!front || front == Home()) &&
               Home()->Status() == DecoUIStatus::Normal && Home()->IsCanClicked() && !TouchLock::IsHeld();
    }
    // Leaves each window that comes, until none has come for a while.
    void Settle() {
        constexpr float Step = 0.05f, QuietSeconds = 2, LongestSeconds = 60, SecondsToLook = 1;
        // The quiet time has to be unbroken: with steps of 0.05 seconds, 2 seconds take about 40
        // calm ticks in a row, and a window or touch lock in between sets it back to 0. So a short
        // gap between two popups doesn't end the loop. The second spent looking at each window
        // isn't counted in `spent`.
        for (float quiet = 0, spent = 0; quiet < QuietSeconds; spent += Step) {
            ASSERT_LT(spent, LongestSeconds) << launch::WhatIsOpen().View();
            Tick(Step);
            quiet = IsQuiet() ? quiet + Step : 0;
            Ref<UIWindow> front = launch::WindowInFront();
            if (!front || front == Home()) continue;
            Run(SecondsToLook, Step);
            PressBack();
        }
    }
    void ExpectAllDone(TextView way) {
        EXPECT_LE(popups.size(), 3) << way << testing::PrintToString(popups);
        // Rewards fly to the bars, so a bar that missed one would still show the old sum here.
        EXPECT_EQ(BarText("HomeCoinNum"), Format("{0:N0}", Held(ResourceId::Coin))) << way;
        EXPECT_EQ(BarText("DiamondNum"), Format("{0:N0}", Held(ResourceId::Gem))) << way;
    }
    Text BarText(TextView bar) { return TextOf(BarsPath + bar + "/BgImage/__NumberText"); }
};

TEST(ComingHome, LeavesTheScreenFreeAndItsBarsTrueHoweverMuchIsDue) {
    BusyWeek game;
    for (int day = 1; day <= 6; ++day) {
        game.BeginDay();
        for (bool won : {false, true}) {
            game.ComeHome(won);
            game.ExpectAllDone(Format("day {0}, {1}", day, won ? "won" : "lost"));
        }
        // Noted before the restart, since opening the game again on the same day must not pay
        // anything twice.
        int coins = Held(ResourceId::Coin), gems = Held(ResourceId::Gem);
        game.Restart();
        game.Settle();
        game.ExpectAllDone("the same day again");
        EXPECT_EQ(Held(ResourceId::Coin), coins);
        EXPECT_EQ(Held(ResourceId::Gem), gems);
    }
}

}  // namespace home::coming_home_test
