/*
 * Moves lives and unlimited boosts through time and reads back what is left. Time passes in two
 * ways: adding to game.clock.utcMs jumps without running a frame, while game.Run lets the game
 * itself see the time go by. The models are singletons, so a test builds its RunningGame first and
 * then fetches them.
 */
#include "game/progress/energy_model.h"

#include <gtest/gtest.h>

#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/resource_events.h"
#include "game/progress/unlimit_buff_model.h"
#include "tests/support/running_game.h"

namespace progress {

TEST(Lives, RefillAlsoWhileTheGameIsClosedAndKeepWhatWasWaited) {
    struct Case {
        int spent;
        float periodsAway;
        int lives;
        float periodsToNext;
    };
    // One life is left after spending 4 of 5. Away for 2.25 periods, two whole ones bring it to 3
    // and the quarter already waited leaves 0.75 to go. 3 lives and 9 periods stop at the limit of
    // 5, with a full period shown. A clock set back by 3 periods takes no life and starts a full
    // wait.
    for (Case c : {Case{4, 0.5f, 1, 0.5f}, Case{4, 2.25f, 3, 0.75f}, Case{2, 9.5f, 5, 1}, Case{4, -3, 1, 1}}) {
        RunningGame game;
        int period = GameConfigManager::Instance().GlobalConfig.EnergyRefillTime;
        EnergyModel::Instance().AddEnergy(5, {});
        ASSERT_TRUE(EnergyModel::Instance().CostEnergy(c.spent, {}));
        game.clock.utcMs += int64_t(c.periodsAway * period) * 1000;
        game.Restart();
        EnergyModel& lives = EnergyModel::Instance();
        lives.OnGameResReady();
        game.Run(1.5f, 0.5f);
        EXPECT_EQ(lives.EnergyNumber(), c.lives) << c.periodsAway;
        // The tolerance of 3 seconds takes in the 1.5 seconds just run and the cut to whole
        // seconds above.
        EXPECT_NEAR(lives.LeftAutoAddEnergyTime() / 1000, c.periodsToNext * period, 3) << c.periodsAway;
    }
}

TEST(Lives, AreNotSpentWhenTooFewOrUnlimited) {
    RunningGame game;
    EnergyModel& lives = EnergyModel::Instance();
    lives.AddEnergy(1, {});
    EXPECT_FALSE(lives.CostEnergy(2, {}));
    lives.SetEnergyUnlimitedTime(60'000, {});
    // Unlimited time lets a cost of 2 pass with 1 life in hand, and the count stays as it was.
    EXPECT_TRUE(lives.CostEnergy(2, {}));
    EXPECT_EQ(lives.EnergyNumber(), 1);
}

struct LivesListener : Object {
    LivesListener() {
        EventDispatcher::Instance().AddEventListener(
            this, [this](const EnergyChangedEvent& change) { heard.push_back(change.IsEnergyUnlimited); });
    }
    List<bool> heard;
};

TEST(Lives, UnlimitedTimeAddsUpAndItsBeginningAndEndAreAnnouncedOnce) {
    RunningGame game;
    EnergyModel& lives = EnergyModel::Instance();
    LivesListener listener;
    lives.OnGameResReady();
    // The two grants make 7 seconds. At 4.5 seconds the first alone would be over, so the state
    // proves that they add up; at 9.5 seconds both are. The second grant falls within unlimited
    // time and is not announced again.
    lives.SetEnergyUnlimitedTime(4'000, {});
    lives.SetEnergyUnlimitedTime(3'000, {});
    game.Run(4.5f, 0.25f);
    EXPECT_EQ(lives.GetEnergyState(), EnergyState::Unlimited);
    game.Run(5, 0.25f);
    EXPECT_EQ(lives.GetEnergyState(), EnergyState::Zero);
    EXPECT_EQ(listener.heard, (List<bool>{true, false}));
}

TEST(Lives, UnlimitedTimeReadsInItsLargestUnitWithHalvesToTheEven) {
    RunningGame game;
    // 1.5 hours and 2.5 hours both read "2h", since a half goes to the even neighbour. Seconds are
    // cut instead: 59.999 reads 00:59.
    std::pair<int64_t, Text> cases[] = {{59'999, "00:59"}, {5'400'000, "2h"}, {9'000'000, "2h"}, {86'400'000, "1d"}};
    for (auto [left, text] : cases) EXPECT_EQ(EnergyModel::Instance().GetUnlimiteLeftTimeString(left), text);
}

TEST(UnlimitedBoosts, RunOnFromTheirEndOrElseFromNow) {
    RunningGame game;
    UnlimitBuffModel& boosts = UnlimitBuffModel::Instance();
    auto minutesLeft = [&] { return boosts.NormalBuff2UnlimitedBuffLeftTime(ResourceId::InstantCook) / 60'000.0; };
    boosts.Add10MinBuff();
    game.clock.utcMs += 6 * 60'000;
    // After 6 of 10 minutes 4 are left, and 10 more make 14. The later grant comes when the boost
    // has long run out, so it counts from now and gives 10, not 10 less the time since the end.
    boosts.SetUnlimitedBuffTime(ResourceId::InstantCook_Unlimite, 600'000, {});
    EXPECT_NEAR(minutesLeft(), 14, 0.02);
    game.clock.utcMs += 60 * 60'000;
    EXPECT_FALSE(boosts.IsHaveUnlimitBuff(ResourceId::InstantCook));
    boosts.SetUnlimitedBuffTime(ResourceId::InstantCook_Unlimite, 600'000, {});
    EXPECT_NEAR(minutesLeft(), 10, 0.02);
    EXPECT_EQ(boosts.ParseRewardNumText(ResourceId::AddTime), "");
}

}  // namespace progress
