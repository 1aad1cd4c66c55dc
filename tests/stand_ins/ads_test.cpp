/*
 * Shows demo ads over a test game and plays the viewer, who waits, skips or presses back. An ad is
 * loaded and then shown, and the task from Show tells at its end whether the reward is earned.
 */
#include "stand_ins/ads.h"

#include <gtest/gtest.h>

#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "tests/support/test_game.h"

namespace stand_ins {

TEST(TheDemoAds, HoldTheGameAndRewardOnlyWhoWaitsForTheEnd) {
    TestGame game;
    DemoAds network;
    for (bool skips : {true, false}) {
        network.Load(AdKind::Rewarded, "unit");
        Task<bool> isEarned = network.Show(AdKind::Rewarded, "unit", "Energy");
        // The ad's own countdown goes on although the game's clock stands at zero, so it can't
        // depend on scaled time.
        game.Run(4.5f);
        EXPECT_EQ(game.TextOf("StandIn/Root/Text"), "Placement: Energy\nYour reward comes in 1 s");
        EXPECT_EQ(Engine::Current().clock.timeScale, 0);
        EXPECT_TRUE(HitsAt({5, 5})[0]->IsBelow(game.Find("StandIn").Get())) << "no tap reaches the game";
        if (skips) game.Tap("StandIn/Root/Choices/Skip");
        game.Run(1.5f);
        EXPECT_EQ(isEarned.Result(), !skips);
        EXPECT_EQ(Engine::Current().clock.timeScale, 1);
    }
}

TEST(TheDemoAds, TakeTheBackKeyFromTheGameBeneathThem) {
    TestGame game;
    DemoAds network;
    int heard = 0;
    Input::Current().backPressed.Add(game.AddCanvas().Get(), [&] { ++heard; });
    network.Load(AdKind::Rewarded, "unit");
    Task<bool> isEarned = network.Show(AdKind::Rewarded, "unit", "Energy");
    game.Run(1);
    // The first press ends the ad without a reward and must not reach the game's listener, which
    // hears the next one.
    Input::Current().ReportBack();
    game.Run(1.5f);
    EXPECT_FALSE(isEarned.Result());
    EXPECT_EQ(heard, 0);
    Input::Current().ReportBack();
    game.Run(0.1f);
    EXPECT_EQ(heard, 1);
}

}  // namespace stand_ins
