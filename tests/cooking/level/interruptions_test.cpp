// Whatever second a level is left, retried, paused or sent to the background in, nothing of it is left behind.
#include <gmock/gmock.h>

#include "engine/audio/audio_source.h"
#include "engine/base/strings.h"
#include "engine/motion/tweens.h"
#include "engine/scene/scene.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/progress/energy_utils.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/ui_root.h"
#include "tests/cooking/level_game.h"
#include "tests/support/play_from_home.h"

namespace cooking {

using testing::IsEmpty;

namespace {

// From the target's window over the first arrivals to a full kitchen with food that flies and burns.
constexpr float Moments[] = {0, 0.4f, 1.3f, 2.6f, 3.5f, 4.9f, 6.2f, 7.7f, 9.1f, 11.4f, 14.3f, 18.8f};
constexpr float CoarseStep = 0.1f;

// A hidden node ends the walk, since nothing below it is seen. An active node without a Graphic is
// not listed itself, but its children are still visited and carry its name in their path.
void ListShown(Ref<Node> node, const Text& path, std::vector<Text>& lines) {
    if (!node->IsActive()) return;
    if (node->Get<Graphic>()) lines.push_back(path + node->Name());
    for (Ref<Node> child : node->Children()) ListShown(child, path + node->Name() + "/", lines);
}

// All that is seen, heard, waiting or held.
std::vector<Text> Traces() {
    std::vector<Text> lines;
    ListShown(UIRoot::Instance().node, "", lines);
    for (Ref<Node> root : Scene::Current().Roots())
        for (Ref<AudioSource> source : root->AllBelow<AudioSource>())
            if (source->IsPlaying()) lines.push_back("sound " + source->clip->Path());
    // Counts are written as lines too, so one tween too many shows up as two changes: the old line
    // missing and the new line added.
    lines.push_back(Format("{0} tweens", Tweens::Current().Count()));
    lines.push_back(Format("{0} nodes in the windows' root", UIRoot::Instance().mRoot->ChildCount()));
    lines.push_back(TouchLock::IsHeld() ? "touch locked" : "touch free");
    // ChangesSince feeds the list to set_symmetric_difference, which needs both ranges sorted.
    std::ranges::sort(lines);
    return lines;
}

// Gives the lines that are in one list and not in the other, so something missing counts as much
// as something left over. Equal lines are matched one for one: a second window with the same path
// is a change as well.
std::vector<Text> ChangesSince(const std::vector<Text>& before) {
    std::vector<Text> changes;
    std::ranges::set_symmetric_difference(Traces(), before, std::back_inserter(changes));
    return changes;
}

// Judges by the clip's path: only what plays from below audios/sound counts, and other clips may
// go on without being noticed here.
bool HearsAnEffect() {
    return std::ranges::any_of(Traces(),
                               [](const Text& line) { return line.View().starts_with("sound audios/sound"); });
}

// One running level for each test, chosen by the level id in the parameter. TearDown makes any
// error logged along the way a failure, whatever the test itself looked at.
class AnInterruptedLevel : public testing::TestWithParam<int> {
protected:
    void TearDown() override { EXPECT_THAT(game.errors, IsEmpty()); }

    // Spends the time in coarse ticks as long as the game is paused, as it is behind the target's
    // window, and cooks for the rest. If the window stands for 1 second, a moment of 2.6 leaves
    // about 1.6 to cook; if it outlasts the moment, CookFor gets zero or slightly less.
    void PlayFor(float seconds) {
        for (; seconds > 0 && game.Play().IsPause; seconds -= CoarseStep) game.Tick(CoarseStep);
        game.CookFor(seconds);
    }
    void AwaitCurtain() {
        game.RunUntil([] { return !LoadingTransitionController::IsOpen(); }, 5, CoarseStep);
    }
    // Energy is added first, so the two dozen retries of a test do not depend on what the player
    // began with. The curtain has to open before the wait for play, because the target's window
    // comes in between.
    void Retry() {
        progress::EnergyUtils::AddEnergy(1, {});
        RetryLevel(game.Level(), {});
        AwaitCurtain();
        game.RunUntilPlaying();
    }
    // Both clocks and the patience of each customer, as exact values: the tuples are compared with
    // ==, so the smallest step forward counts as movement.
    auto Standing() const {
        std::vector<float> patience;
        for (Ref<Customer> customer : game.Level().CustomerMgr->CustomerBornList)
            patience.push_back(customer->PatientTime);
        return std::tuple(game.Play().SceneTotalElapseTime, game.Level().CustomerMgr->QueueElapseTime, patience);
    }

    LevelGame game{{.levelId = GetParam(), .skipsTarget = false}};
};

}  // namespace

TEST_P(AnInterruptedLevel, LeavesNothingWhenItIsLeft) {
    std::vector<Text> atHome;
    for (float moment : Moments) {
        PlayFor(moment);
        // The finger goes down in the level and is lifted only at home, so leaving has to cope
        // with a touch that never ended there.
        game.Press(game.PixelOf("Main/UI/Canvas/Root"));
        QuitLevel(game.Level());
        AwaitCurtain();
        game.Release({});
        // Gives closing animations time to run out; a tween still under way would be taken for
        // something left behind.
        game.Run(3, 0.25f);
        // The first departure sets the measure for the later ones, so its own comparison cannot
        // fail. The check for a single window below holds for the first round too.
        if (atHome.empty()) atHome = Traces();
        EXPECT_THAT(ChangesSince(atHome), IsEmpty()) << "left after " << moment;
        EXPECT_EQ(UIRoot::Instance().mRoot->ChildCount(), 1);

        progress::EnergyUtils::AddEnergy(1, {});
        PlayFromHome(game);
        AwaitCurtain();
        // The next round needs a level to leave, so the test stops here if the way back in failed.
        ASSERT_TRUE(MyMain::myGame().IsInTinyGame());
    }
}

TEST_P(AnInterruptedLevel, BeginsAfreshWhenItIsRetried) {
    game.RunUntilPlaying();
    game.Level().TimelineConfig.Infos[0].Time = 1;  // else somebody else stands there each time
    std::vector<Text> atTheStart;
    for (float moment : Moments) {
        PlayFor(moment);
        Retry();
        // Holds the new attempt at its beginning, so that the three seconds settle the animations
        // without the kitchen moving on.
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
        game.Run(3, 0.25f);
        if (atTheStart.empty()) atTheStart = Traces();
        EXPECT_THAT(ChangesSince(atTheStart), IsEmpty()) << "retried after " << moment;
        EXPECT_EQ(game.Result().CurrentScore, 0);
        EXPECT_EQ(game.Level().ComboMgr->CurrentComboCount(), 0);
        EXPECT_EQ(game.Level().DeskCtr->GetEmptySeatCount(), 4);
        // The level was left paused above; another retry gives the next moment a running level to
        // start from.
        Retry();
    }
}

TEST_P(AnInterruptedLevel, StandsStillAndSilentWhileItIsPausedOrInTheBackground) {
    game.RunUntilPlaying();
    bool hasSounded = false;
    for (int turn = 0; turn < 16; ++turn) {
        SCOPED_TRACE(turn);
        game.CookFor(1.3f);
        hasSounded |= HearsAnEffect();
        // Even turns pause by the button, odd turns by losing the focus with a finger on the
        // screen. Both have to end in the same pause window, and the touch must not survive the
        // second way.
        if (turn % 2 == 0) {
            game.Level().GameUICtr->OnClickPauseBtn();
        } else {
            game.Press(game.PixelOf("Main/UI/Canvas/Root"));
            game.Leave();
            game.Return();
        }
        ASSERT_TRUE(game.Opened<PauseController>());
        game.Run(0.5f, CoarseStep);  // what is in the air lands
        auto standing = Standing();
        game.Run(3, 0.25f);
        EXPECT_EQ(Standing(), standing);
        EXPECT_THAT(Input::Current().Touches(), IsEmpty());
        EXPECT_FALSE(HearsAnEffect());
        game.Tap("Main/UI/Canvas/Root/Pause(Clone)/Pause/Button/ContinueButton");
        game.RunUntilPlaying();
    }
    // Sixteen turns of 1.3 seconds cook for 20.8 in all, so more than 15 on the clock shows that
    // the level went on between the pauses. The flag shows that there was a sound to silence.
    EXPECT_GT(game.Play().SceneTotalElapseTime, 15);
    EXPECT_TRUE(hasSounded);
}

TEST(ALevel, IsHeardAgainOnceItsSoundIsSwitchedOnAmidIt) {
    LevelGame game({.levelId = 1012});
    // Each call presses the sound button once, so the first switches the sound off and the second
    // switches it on again, both in the middle of the same level.
    auto cookAfterTheSwitch = [&] {
        game.Level().GameUICtr->OnClickPauseBtn();
        game.Run(0.6f, CoarseStep);
        game.Tap("Main/UI/Canvas/Root/Pause(Clone)/Pause/MidUI/ButtonSound");
        game.Tap("Main/UI/Canvas/Root/Pause(Clone)/Pause/Button/ContinueButton");
        game.RunUntilPlaying();
        game.CookFor(1);
        return HearsAnEffect();
    };
    game.CookFor(3);
    EXPECT_TRUE(HearsAnEffect());
    EXPECT_FALSE(cookAfterTheSwitch());
    EXPECT_TRUE(cookAfterTheSwitch());
}

TEST(ALevelThatShowsItsTarget, OpensNoPauseWindowForItToRunBehind) {
    LevelGame game({.levelId = 1012, .skipsTarget = false});
    game.Run(1, CoarseStep);
    game.Tap("Main/UI/Canvas/Root/GameUI(Clone)/PauseButton");
    EXPECT_FALSE(game.Opened<PauseController>());
    game.RunUntilPlaying();
    // The same tap now opens the window, which proves that the first one was refused and did not
    // simply miss the button.
    game.Tap("Main/UI/Canvas/Root/GameUI(Clone)/PauseButton");
    EXPECT_TRUE(game.Opened<PauseController>());
}

TEST(ALevel, WaitsBehindTheQuestionWhichSaveToKeep) {
    LevelGame game({.levelId = 1012});
    ChooseProgressController::Open({});
    game.Run(1, CoarseStep);
    float elapsed = game.Play().SceneTotalElapseTime;
    game.Run(20, CoarseStep);
    EXPECT_EQ(game.Play().SceneTotalElapseTime, elapsed);
    UIManager::CloseWindow<ChooseProgressController>();
    // Closing the question does not set the level going; a pause window is there as well and has
    // to be left by its own button.
    game.Tap("Main/UI/Canvas/Root/Pause(Clone)/Pause/Button/ContinueButton");
    game.RunUntilPlaying();
}

TEST(AWonLevel, EndsInItsOneWindowAndLeadsHomeWheneverTheFocusIsLostOnTheWay) {
    for (float afterTheLastDish : {0.0f, 1.0f, 2.2f, 4.0f, 5.0f, 7.0f}) {
        SCOPED_TRACE(afterTheLastDish);
        LevelGame game({.levelId = 1012});
        // One point short, so the next thing that scores wins the level.
        game.Result().CurrentScore = game.Result().NeedScore - 1;
        // The limit of 600 steps, 60 seconds of cooking, ends the loop if the level is never won,
        // and the check for the win window then fails.
        for (int tap = 0; tap < 600 && !game.Result().IsLevelSuccess(); ++tap) game.CookFor(0.1f);
        game.Run(afterTheLastDish, CoarseStep);
        game.Leave();
        game.Return();
        game.Run(4, 0.25f);
        // If the focus was lost early enough for the pause window to open, it is continued by
        // hand; once the win window is there, nothing needs to be done.
        if (!game.Opened<LevelWinUIController>() && game.Opened<PauseController>())
            game.Opened<PauseController>()->OnClickContinue();
        game.Run(8, 0.25f);
        EXPECT_FALSE(game.Opened<PauseController>());
        ASSERT_TRUE(game.Opened<LevelWinUIController>());

        game.Tap("Main/UI/Canvas/Root/LevelWinUI(Clone)/LevelWinUI/Button/UpgradeButton");
        game.Run(6, CoarseStep);
        EXPECT_TRUE(MyMain::myGame().IsInDecoration());
        EXPECT_TRUE(CommonUtils::IsPassedLevel(1012));
        EXPECT_EQ(progress::EnergyUtils::EnergyNumber(), 5);
        EXPECT_THAT(game.errors, IsEmpty());
    }
}

INSTANTIATE_TEST_SUITE_P(BothRestaurants, AnInterruptedLevel, testing::Values(1061, 2061));

}  // namespace cooking
