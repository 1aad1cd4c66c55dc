/*
 * Runs the loading screen inside a running game: its progress bar, the state it hands over to, the
 * questions it puts to the player and its choice of files to download. The fixture builds the
 * screen from its template, and Load starts the version check and then names the state to enter.
 * Time passes only through the game's Run, so a test can look at the screen halfway.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/ciphers.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/version_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/small_states.h"
#include "game/launch/loading_controller.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace launch::loading_controller_test {

class LoadingScreen : public testing::Test {
protected:
    void Load(FsmStateType state, AnyFsmParam param = {}) {
        screen->Start(screen->CheckNextSceneResourceVersion());
        screen->SetLoadingParm(FsmParamTransition(state, param));
    }
    static FsmStateType State() { return MyMain::myGame().Fsm.CurrentType(); }

    // The game has to be declared before the screen, since members are built in that order and the
    // screen is hung under the UI root of the running game.
    RunningGame game;
    Ref<launch::LoadingController> screen =
        CreateFromTemplate("Scenes/LoadingScene", UIRoot::Instance().mRoot)->Get<launch::LoadingController>();
};

TEST_F(LoadingScreen, FillsItsBarAndOnlyThenEntersTheNextState) {
    Load(FsmStateType::CG);
    game.Run(0.2f);
    // The bar is well on its way after 0.2 seconds, yet the state must not have changed.
    EXPECT_GT(screen->slider->Value(), 0.3f);
    EXPECT_NE(State(), FsmStateType::CG);
    EXPECT_FALSE(screen->loadingTips->GetText().IsEmpty());
    game.Run(1);
    EXPECT_EQ(screen->loadingText->GetText(), "100.0%");
    EXPECT_EQ(State(), FsmStateType::CG);

    // Hiding the screen puts the bar and its text back to zero, so the next load doesn't begin
    // with a full bar.
    screen->node->SetActive(false);
    EXPECT_EQ(screen->slider->Value(), 0);
    EXPECT_EQ(screen->loadingText->GetText(), "0.0%");
}

TEST_F(LoadingScreen, TheTownIsNotEnteredOfflineUnlessThePlayerTriesAgain) {
    game.device.reach = Reachability::None;
    Load(FsmStateType::Decoration, framework::FsmParamDecoration());
    // Standing in CG makes the wait visible: had the screen gone on by itself, the state would be
    // Decoration after these two seconds.
    MyMain::myGame().Fsm.ChangeState(FsmStateType::CG);
    game.Run(2);
    EXPECT_EQ(State(), FsmStateType::CG);
    // The device is still offline here, so it is the tap alone that lets the player in.
    game.Tap(UIManager::GetOpenedWindow<NoticeController>()->node->Path() + "/notice/ButtonObject/RetryButton");
    EXPECT_EQ(State(), FsmStateType::Decoration);
}

TEST_F(LoadingScreen, TheBackKeyAsksOnceAtATimeWhetherToQuit) {
    auto question = [] { return UIManager::GetOpenedWindow<NoticeController>(); };
    // The first button only closes the question and the second one quits. The check at the top of
    // the second round shows that the first didn't quit.
    for (TextView button : {"ButtonObject/MapButton", "ButtonObject/RetryButton"}) {
        EXPECT_FALSE(Application::Current().HasQuit());
        game.PressBack();
        game.Run(0.5f);
        ASSERT_TRUE(question());
        EXPECT_TRUE(screen->ClickedBackButton);
        game.Tap(question()->node->Path() + "/notice/" + button);
        game.Run(0.5f);
    }
    EXPECT_TRUE(Application::Current().HasQuit());
}

TEST_F(LoadingScreen, WantsOnlyFilesThatAreMissingOrChanged) {
    for (const char* name : {"same.ab", "changed.ab"})
        ASSERT_TRUE(game.files.Write(FilePathTools::GetBundleLoadPath(name), "old"));
    Text digest = Hex(Md5("old"));
    // same.ab holds "old", whose digest fits in spite of the line break behind it, so it is left
    // out. changed.ab has another digest than 1234, and new.ab isn't on the disk, so both are
    // wanted.
    Map<Text, Text> wanted = launch::LoadingController::FiterUpdateFiles(
        {{"same.ab", digest + "\n"}, {"changed.ab", "1234"}, {"new.ab", digest}});
    EXPECT_EQ(wanted, (Map<Text, Text>{{"changed.ab", "1234"}, {"new.ab", digest}}));
}

}  // namespace launch::loading_controller_test
