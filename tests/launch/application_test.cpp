/*
 * Drives the whole application through launch, pause, restart and end, and watches what its frame
 * loop does with time and errors. A RunningGame has been launched already, whereas a bare TestGame
 * lets a test see the moment before, or a root of its own. TickedModule joins the module manager
 * and writes down the time that each completed update was given.
 */
#include <gmock/gmock.h>

#include "game/assets/version_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/systems/network_sub_system.h"
#include "game/launch/start_up_systems.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace launch {

using testing::ElementsAre;
using testing::FloatEq;
using testing::IsEmpty;

namespace {

// Throws before it notes the time, so a failed update leaves no entry in ticks. std::exchange
// clears the flag in the same step, so the next update succeeds.
struct TickedModule : ModuleBase {
    void Update(float elapsed) override {
        if (std::exchange(failsOnce, false)) throw Error("a bad tick");
        ticks.push_back(elapsed);
    }
    std::vector<float> ticks;
    bool failsOnce = false;
};

class MainWithoutGame : public Main {
    COMPONENT(MainWithoutGame)
    std::unique_ptr<framework::Game> createGame() override { return nullptr; }
};

}  // namespace

TEST(TheApplication, BeginsTheLaunchBeforeItsSubsystemsStart) {
    TestGame game;
    MyMain::Launch();
    EXPECT_EQ(MyMain::myGame().Fsm.CurrentType(), FsmStateType::Launch);
    EXPECT_FALSE(CookingSubSystem::Instance().IsInit);
    EXPECT_TRUE(Application::Current().screenNeverSleeps);
    game.Run(0.1f);
    EXPECT_TRUE(CookingSubSystem::Instance().IsInit);
    EXPECT_EQ(SDKManagerPack::Instance().AdvertisingId, "test-advertising-id");
    EXPECT_FALSE(VersionManager::Instance().OfflineMode);
}

TEST(TheApplication, RunsPausesEndsAndStartsAgainWithoutAnError) {
    RunningGame game([](TestGame& around) { around.device.facts.versionCode = 42; });
    // The Ref does not keep the game alive: it turns empty when the restart destroys the old one,
    // which is checked below.
    Ref<MyGame> first = &MyMain::myGame();
    GetStorage<StorageGlobal>().MusicClose = true;
    game.Run(1);
    game.Leave();
    game.Return();
    game.Restart();
    EXPECT_FALSE(first);
    EXPECT_TRUE(MyMain::myGame().ObjectPoolMgr);
    EXPECT_TRUE(AudioLogicManager::Instance().MusicClose());
    EXPECT_FALSE(AudioLogicManager::Instance().SoundClose());
    EXPECT_EQ(GetStorage<StorageGlobal>().LastLoginVersion, 42);
    game.engine.reset();
    EXPECT_FALSE(Main::HasGame());
    EXPECT_FALSE(CookingSubSystem::Existing());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheApplication, ThePlayerComesBackToMusicUnlessItIsSwitchedOff) {
    RunningGame game;
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, framework::FsmParamDecoration());
    game.Run(1, 0.1f);
    for (bool isOff : {false, true}) {
        AudioManager::StopAllMusic();
        // A second and a half shows that the music does not come back by itself, so what plays
        // later is owed to the return.
        game.Run(1.5f, 0.5f);
        ASSERT_FALSE(AudioManager::AnyMusicPlaying());
        AudioManager::SetMusicClose(isOff);
        game.Leave();
        game.Return();
        EXPECT_EQ(AudioManager::AnyMusicPlaying(), !isOff);
    }
}

TEST(TheApplication, StartsOfflineAndFindsTheNetworkLater) {
    RunningGame game([](TestGame& around) { around.device.reach = Reachability::None; });
    EXPECT_TRUE(VersionManager::Instance().OfflineMode);
    game.Run(4, 0.1f);
    EXPECT_FALSE(NetworkSubSystem::Instance().UseNetwork());
    game.device.reach = Reachability::Carrier;
    game.Run(3, 0.1f);
    EXPECT_TRUE(NetworkSubSystem::Instance().UseNetwork());
}

TEST(TheApplication, TicksModulesWithAllTimeSinceTheirLastTickAndCarriesNoRest) {
    RunningGame game;
    // Uses up the time left from the start before the module joins, so that its first entry counts
    // from zero.
    game.Tick(1);
    Ref<TickedModule> module = MyMain::myGame().ModuleMgr.RegisterModule<TickedModule>();
    // 0.02 + 0.02 makes the first tick of 0.04, and 0.03 + 0.47 a single one of 0.5, not several.
    // A frame of exactly UPDATE_INTERVAL ticks at once with nothing added to it, and the last 0.01
    // is too short.
    for (float seconds : {0.02f, 0.02f, 0.03f, 0.47f, MyGame::UPDATE_INTERVAL, 0.01f}) game.Tick(seconds);
    EXPECT_THAT(module->ticks, ElementsAre(FloatEq(0.04f), FloatEq(0.5f), MyGame::UPDATE_INTERVAL));
}

TEST(TheApplication, AnErrorCostsOnlyTheRestOfItsFrame) {
    RunningGame game;
    Ref<TickedModule> module = MyMain::myGame().ModuleMgr.RegisterModule<TickedModule>();
    module->failsOnce = true;
    // Two frames of a second: the first throws and is logged, the second ticks as usual.
    game.Run(2, 1);
    EXPECT_EQ(game.errors.size(), 1u);
    EXPECT_EQ(module->ticks.size(), 1u);
}

TEST(TheApplication, ARootWithoutAGameSaysSoOnce) {
    TestGame game;
    Node::Create("Main")->Add<MainWithoutGame>();
    game.Leave();
    game.Restart();
    EXPECT_THAT(game.errors, ElementsAre("Framework.Main: no game instance created"));
}

}  // namespace launch
