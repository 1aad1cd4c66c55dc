/*
 * Drives the game's state machine through its smaller states and checks what each needs on
 * entering and clears away on leaving. The state tests start a RunningGame, call ChangeState with
 * or without a parameter, and look at the current state, the entered callback, windows, downloads
 * and collected errors. Changes that take time are followed by game.Run. The last test calls the
 * curtain's parameter function directly, without changing state.
 */
#include "game/framework/small_states.h"

#include <gtest/gtest.h>

#include "engine/motion/tween.h"
#include "game/assets/download_manager.h"
#include "game/core/audio/audio_manager.h"
#include "game/deco/deco_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/launch/state_curtain.h"
#include "game/live/state_activity.h"
#include "game/ui/global.h"
#include "game/ui/ui_public_text_fly_controller.h"
#include "tests/support/running_game.h"

namespace framework {

TEST(SmallStates, ATransitionLeadsOnWithItsParameter) {
    RunningGame game;
    Fsm& fsm = MyMain::myGame().Fsm;
    // The parameter wraps the target state and that state's own parameter, and the transition
    // passes both on within this one call. Without a parameter, as below, there is nowhere to go
    // and the machine stays in Transition.
    fsm.ChangeState(FsmStateType::Transition,
                    FsmParamTransition(FsmStateType::Activity, live::FsmParamEnterActivity()));
    EXPECT_EQ(fsm.CurrentType(), FsmStateType::Activity);
    EXPECT_EQ(fsm.PreviousState()->Type(), FsmStateType::Transition);
    EXPECT_TRUE(game.errors.empty());
    fsm.ChangeState(FsmStateType::Transition);
    EXPECT_EQ(fsm.CurrentType(), FsmStateType::Transition);
}

TEST(SmallStates, AnActivityNeedsItsParameterAndCompletesTweensWhenItIsLeft) {
    RunningGame game;
    Fsm& fsm = MyMain::myGame().Fsm;
    bool entered = false;
    // Without its parameter the activity reports one error and the entered callback is not called.
    // The machine must still be able to change to another state afterwards.
    fsm.ChangeState(FsmStateType::Activity, nullptr, false, [&] { entered = true; });
    EXPECT_FALSE(entered);
    EXPECT_EQ(game.errors.size(), 1u);

    Ref<Node> balloon = Node::Create("Balloon");
    MoveTo(balloon, {0, 80, 0}, 10);
    // The move was to take 10 seconds and no time has passed, so a height of 80 means that leaving
    // the state completed the tween instead of dropping it.
    fsm.ChangeState(FsmStateType::CG);
    EXPECT_EQ(balloon->Position().y, 80);
}

TEST(SmallStates, AnActivityLeavesNoWindowAndNoDownloadBehind) {
    RunningGame game;
    Fsm& fsm = MyMain::myGame().Fsm;
    fsm.ChangeState(FsmStateType::Activity, live::FsmParamEnterActivity());
    ui::Global::ShowHint("Welcome");
    // Makes sure the window really is open, or its absence after the change would prove nothing.
    ASSERT_TRUE(ui::UIManager::GetOpenedWindow<ui::UIPublicTextFlyController>());
    SharedDownload art = DownloadManager::Instance().DownloadInSeconds("events", "art.ab", "00ff", {}, {});
    fsm.ChangeState(FsmStateType::CG);
    // Half a second in short frames, for the window to go and the download to end as aborted.
    game.Run(0.5f, 0.1f);
    EXPECT_FALSE(ui::UIManager::GetOpenedWindow<ui::UIPublicTextFlyController>());
    EXPECT_EQ(art->result, DownloadResult::ForceAbort);
}

TEST(SmallStates, TheDressUpShopIsEnteredFromTheTownAndLeftAgain) {
    RunningGame game;
    MyGame& application = MyMain::myGame();
    application.Fsm.ChangeState(FsmStateType::Decoration, framework::FsmParamDecoration());
    bool entered = false;
    application.Fsm.ChangeState(FsmStateType::Dress, nullptr, false, [&] { entered = true; });
    // The change is not complete when ChangeState returns. The callback and the state are looked
    // at only after four seconds of frames.
    game.Run(4, 0.1f);
    EXPECT_TRUE(entered);
    EXPECT_FALSE(application.IsInDecoration());
    EXPECT_TRUE(AudioManager::AnyMusicPlaying());
    application.Fsm.ChangeState(FsmStateType::Decoration, framework::FsmParamDecoration());
    game.Run(4, 0.1f);
    EXPECT_TRUE(application.IsInDecoration());
}

TEST(StateCurtain, IsDressedForWhatComes) {
    RunningGame game;
    using enum FsmStateType;
    // Flattens the four fields that matter into a tuple, so that a whole look is compared at once.
    auto look = [](FsmStateType state, AnyFsmParam param) {
        ui::LoadingTransitionPara para = launch::StateCurtain::ParaFor(state, param);
        return std::tuple(para.LoadingType, para.MapId, para.uiType, para.worldId);
    };
    framework::TinyGameFsmParam level;
    level.LevelID = 12034;
    framework::FsmParamDecoration town;
    // The map comes from the level number: 12034 / 1000 = 12.
    EXPECT_EQ(look(Cooking, level), std::tuple(ui::LoadingType::Cooking, 12, ui::UIType::Normal, 0));
    EXPECT_EQ(look(Merge, nullptr), std::tuple(ui::LoadingType::Dress, 0, ui::UIType::Normal, 0));
    EXPECT_EQ(look(Decoration, town), std::tuple(ui::LoadingType::Decoration, 0, ui::UIType::Normal, 0));

    deco::DecoWorld second({.id = 2, .areaIds = {}});
    // The town's look depends on the current world as well as on the parameter. With world 2
    // current, the same call yields the World2 style and the world's id.
    MyMain::myGame().DecorationMgr->CurrentWorld = &second;
    EXPECT_EQ(look(Decoration, town), std::tuple(ui::LoadingType::Decoration, 0, ui::UIType::World2, 2));

    // A parameter of the wrong kind, or none where the town needs one, must throw and not fall
    // back to some default look. Merge, above, does without.
    EXPECT_THROW(look(Cooking, town), Error);
    EXPECT_THROW(look(Decoration, nullptr), Error);
}

}  // namespace framework
