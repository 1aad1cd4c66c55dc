#include "game/progress/energy_model.h"

#include <gtest/gtest.h>

#include "game/config/cooking/game_config_manager.h"
#include "tests/support/running_game.h"

namespace progress {

TEST(Lives, RefillAlsoWhileTheGameIsClosedAndKeepWhatWasWaited) {
    struct Case {
        int spent;
        float periodsAway;
        int lives;
        float periodsToNext;
    };
    for (Case c : {Case{4, 0.5f, 1, 0.5f}, Case{4, 2.25f, 3, 0.75f}, Case{2, 9.5f, 5, 1}, Case{4, -3, 1, 4}}) {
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
        EXPECT_NEAR(lives.LeftAutoAddEnergyTime() / 1000, c.periodsToNext * period, 3) << c.periodsAway;
    }
}

TEST(Lives, AreNotSpentWhenTooFewOrUnlimited) {
    RunningGame game;
    EnergyModel& lives = EnergyModel::Instance();
    lives.AddEnergy(1, {});
    EXPECT_FALSE(lives.CostEnergy(2, {}));
    lives.SetEnergyUnlimitedTime(60'000, {});
    EXPECT_TRUE(lives.CostEnergy(2, {}));
    EXPECT_EQ(lives.EnergyNumber(), 1);
}

}  // namespace progress
