/*
 * Checks what live events do to a level, using the fake events of ScreenGame in place of real
 * ones. A test opens events and sets their buffs, then lets the screen take them in through
 * ResetByGame or ShowLevelTarget and runs the clock. The fakes write what was shown into a diary,
 * in order, and keep there the callback that closes the current item. Since the diary only grows,
 * tests that go through several cases empty it before each one. Whether the level is paused is
 * checked beside the diary, because an announcement must hold the level and then let it go.
 */
#include <gtest/gtest.h>

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/game_helper.h"
#include "game/live/activity_type.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "tests/cooking/screens/screen_game.h"

namespace cooking {

TEST(Streaks, MakeTheirBoostsFreeWhileTheyAreOpen) {
    using enum BoostTypeEnum;
    ScreenGame game({.levelId = 1012});
    game.events.streak.buffs = {InstantCook, SupperCook};
    game.events.box.buffs = {AutoServe, InstantCook};
    // One of each in stock makes it visible which boost is paid for and which is free.
    for (BoostTypeEnum boost : {AutoServe, DoubleProfit})
        GetStorage<StorageCook>().BoostsData.Set(ToText(int(boost)), 1);
    // Buffs that are listed count for nothing while both events are closed.
    EXPECT_TRUE(LevelCollection(1012).WinStreakBoosts.empty());

    game.events.streak.isOpen = game.events.box.isOpen = true;
    LevelCollection level(1012, {AutoServe, DoubleProfit});
    // The streak's boosts come first, then those of the box that aren't there yet: InstantCook is
    // in both lists and appears once.
    EXPECT_EQ(level.WinStreakBoosts, (List<BoostTypeEnum>{InstantCook, SupperCook, AutoServe}));
    EXPECT_TRUE(level.LevelResult.UseAutoServeBoost());
    // AutoServe was chosen but comes free from the box, so its stock stays at 1. DoubleProfit is
    // in neither list and goes from 1 to 0.
    EXPECT_EQ(GameHelper::GetBoostCount(AutoServe), 1);
    EXPECT_EQ(GameHelper::GetBoostCount(DoubleProfit), 0);
}

TEST(EventWidgets, OneStreakAnnouncesOneBuffAndHoldsTheLevelMeanwhile) {
    using enum BoostTypeEnum;
    // The streak goes before the box, and SmallFood before another buff of the same streak:
    // SupperCook with SmallFood gives only the sweets. In the last case the box has no sweets and
    // BoostIds is empty, so nothing is announced and the level isn't held.
    const struct {
        List<BoostTypeEnum> streak, box;
        Text shown;
    } cases[] = {{{InstantCook, SupperCook}, {SmallFood}, "streak Buff1"},
                 {{SupperCook, SmallFood}, {}, "streak sweets"},
                 {{}, {SmallFood}, "box sweets"},
                 {{}, {SupperCook}, ""}};
    ScreenGame game({.levelId = 1012});
    game.events.streak.isOpen = game.events.box.isOpen = true;
    // Counted before the first reset, this is the number of children without a widget. A reset
    // that left an old widget behind would raise it from case to case.
    int children = game.Screen().node->ChildCount();
    for (const auto& [streak, box, shown] : cases) {
        SCOPED_TRACE(TextView(shown));
        game.events.streak.buffs = game.Level().BoostIds = streak;
        game.events.box.buffs = box;
        game.events.diary = {};
        game.Screen().ResetByGame();
        EXPECT_EQ(game.Screen().node->ChildCount(), children) << "the last attempt's widget is gone";
        // The announcement still holds the level after 2.4 s and has released it by 2.9 s, so its
        // end lies between the two checks.
        game.Run(2.4f, 0.1f);
        EXPECT_EQ(game.events.diary.shown, shown);
        EXPECT_EQ(game.Play().IsPause, !shown.IsEmpty());
        game.Run(0.5f, 0.1f);
        EXPECT_FALSE(game.Play().IsPause);
    }
}

TEST(EventWidgets, TheComboMasterFollowsTheStreakAndItsSignHearsTheBestCombo) {
    ScreenGame game({.levelId = 1012});
    game.events.streak.isOpen = game.events.master.isOpen = true;
    game.events.streak.buffs = game.Level().BoostIds = {BoostTypeEnum::AutoServe};
    game.Screen().ResetByGame();
    // Time enough for the streak's announcement to finish. The master's display follows and,
    // unlike the streak's, holds the level until it is closed.
    game.Run(4, 0.1f);
    EXPECT_EQ(game.events.diary.shown, "streak Buff4, display");
    EXPECT_TRUE(game.Play().IsPause);

    game.events.diary.close();
    EXPECT_FALSE(game.Play().IsPause);
    EXPECT_FALSE(game.Shows("display"));
    EXPECT_TRUE(game.Shows("TopGameUI/ComboMaster/sign"));
    game.Level().ComboMgr->MaxComboRecord = 4;
    // The count falls to 0, yet the sign must be told the record of 4 and not the current count.
    game.Screen().SetComboCount(0);
    EXPECT_EQ(game.events.master.told, 4);

    // No combo can be -1, so the value shows whether the reset told the sign anything. The sign
    // stays hidden until the display has been closed again.
    game.events.master.told = -1;
    game.Screen().ResetByGame();
    EXPECT_EQ(game.events.master.told, -1);
    EXPECT_FALSE(game.Shows("TopGameUI/ComboMaster/sign"));
}

TEST(EventWidgets, LetNoLevelRunBehindThePauseWindow) {
    ScreenGame game({.levelId = 1012});
    game.events.streak.isOpen = true;
    game.events.streak.buffs = {BoostTypeEnum::AutoServe};
    game.Screen().ResetByGame();
    game.Screen().ShowLevelTarget();
    game.Run(0.5f, 0.1f);
    game.RunUntilPlaying();
    game.Screen().OnClickPauseBtn();
    // Long enough for a late step of the streak's widget to arrive. If such a step resumed the
    // game regardless of the window, the level would run behind it.
    game.Run(2, 0.1f);
    EXPECT_TRUE(game.Play().IsPause);
    game.PressBack();
    game.Run(0.5f, 0.1f);
    EXPECT_FALSE(game.Play().IsPause);
}

TEST(EventWidgets, CountersAreThereForTheEventsThatCollect) {
    ScreenGame game({.levelId = 1012});
    EXPECT_FALSE(game.Shows("TopGameUI/DiceGroup"));
    game.events.adventure.isOpen = game.events.candy.isOpen = game.events.rank.isOpen = true;
    game.events.adventure.coins = 3;
    game.Screen().ResetByGame();
    EXPECT_TRUE(game.Shows("TopGameUI/DiceGroup"));
    EXPECT_EQ(game.Reads("TopGameUI/DiceGroup/Text"), "3");
    EXPECT_EQ(game.Part("TopGameUI/CollectChallengePoint")->ChildCount(), 0) << "it is no level of the ranking";
    game.ServeCustomer();
    EXPECT_EQ(game.events.diary.shown, "candies, candy flies");

    game.Level().ActivityType = live::EActivityType::OPS_EVENT_TYPE_COLLECTION_RANK;
    game.Screen().ResetByGame();
    // The second reset must replace the counters and not add to them, so both places still have
    // one child.
    game.Screen().ResetByGame();
    EXPECT_EQ(game.Part("TopGameUI/CollectChallengePoint")->ChildCount(), 1);
    EXPECT_EQ(game.Part("TopGameUI/HalloweenCandyPoint")->ChildCount(), 1);
}

TEST(BuffNotices, ComeOneAfterTheOtherBeforeTheLevelStarts) {
    // The video notice comes alone or after the hat's, while the summer buff shows its own notice
    // and no other, though all three events are open.
    const std::pair<EventBuffKind, const char*> cases[] = {{EventBuffKind::None, "video notice"},
                                                           {EventBuffKind::MagicHat, "hat notice, video notice"},
                                                           {EventBuffKind::SpringSummerDay, "summer notice"}};
    ScreenGame game({.levelId = 1012});
    game.events.hat.isOpen = game.events.summer.isOpen = game.events.buff.isVideo = true;
    for (auto [kind, shown] : cases) {
        game.events.buff.kind = kind;
        // The summer notice also needs its restaurant to be this level's map. The case stands
        // last, so the other kinds run before the id is set.
        if (kind == EventBuffKind::SpringSummerDay)
            ActivityBuffModel::Instance().ActivityRestaurantId = game.Level().MapId;
        game.events.diary = {};
        game.Screen().ShowLevelTarget();
        game.Run(3, 0.1f);
        // The slot is emptied before the callback runs, because closing one notice may open the
        // next, which stores its own callback there. Emptying it afterwards would lose that one.
        // The loop ends when a close leaves the slot empty.
        while (Function<void()> close = std::exchange(game.events.diary.close, {})) {
            EXPECT_TRUE(game.Play().IsPause);
            close();
        }
        EXPECT_EQ(game.events.diary.shown, shown);
        EXPECT_FALSE(game.Play().IsPause);
    }
}

TEST(FailWarnings, OnlyTheFirstEventWithSomethingToLoseWarns) {
    ScreenGame game({.levelId = 1012});
    FakeLevelEvents& open = game.events;
    open.streak.isOpen = open.adventure.isOpen = open.hat.isOpen = true;
    open.box.isOpen = open.master.isOpen = open.candy.isOpen = true;
    open.adventure.coins = open.box.wins = 1;
    open.buff.kind = EventBuffKind::MagicHat;
    Text candies = NameOf(live::EActivityType::OPS_EVENT_TYPE_HALLOWEEN_CANDY);
    game.Result().CurrentActivityCount[candies] = 1;
    game.Level().IsCollectionActivity[candies] = true;

    // Asks for a warning and returns what was shown. The step after it must not run before the
    // warning is closed, and where nothing warned it doesn't run at all, so gaveUp ends equal to
    // warned.
    auto warning = [&] {
        open.diary = {};
        bool gaveUp = false;
        bool warned = game.Screen().TryWaringBeforeFailing({}, [&] { gaveUp = true; }, "quit");
        EXPECT_FALSE(gaveUp);
        open.diary.close();
        EXPECT_EQ(gaveUp, warned) << "the warning has the next step";
        return open.diary.shown;
    };
    // From here the events are silenced one by one, and the next in line must speak: streak,
    // adventure, hat, box, master, candy.
    EXPECT_EQ(warning(), "streak warning");
    open.streak.isOpen = false;
    EXPECT_EQ(warning(), "adventure warning");
    open.adventure.coins = 0;
    EXPECT_EQ(warning(), "hat warning");
    // A pass on this map silences the hat and the box too, although the box still has a win to
    // lose, so the master is next.
    open.pass.mapId = game.Level().MapId;
    EXPECT_EQ(warning(), "master warning");
    open.pass.mapId = 0;
    // The summer restaurant on this map has the same effect as the pass.
    ActivityBuffModel::Instance().ActivityRestaurantId = game.Level().MapId;
    EXPECT_EQ(warning(), "master warning");
    ActivityBuffModel::Instance().ActivityRestaurantId = 0;
    // With neither of them on the map and no hat buff, the box is heard again, and before the
    // master.
    open.buff.kind = EventBuffKind::None;
    EXPECT_EQ(warning(), "box warning");
    open.box.wins = 0;
    // With a target of 3 the master has no warning to give, which leaves the candies collected in
    // this level.
    open.master.target = 3;
    EXPECT_EQ(warning(), "candy warning");
    game.Result().CurrentActivityCount[candies] = 0;
    EXPECT_EQ(warning(), "");
}

}  // namespace cooking
