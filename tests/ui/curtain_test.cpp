/*
 * Runs the curtains that cover a change of scene and checks that the work behind them starts once
 * they cover, that callbacks keep their order, and that touch comes back at the end. The loading
 * curtain is driven through the state machine as well as by bare calls of Show and Hide, the other
 * transitions by calls alone. The times in the tests pick a stage of an animation, so a change to
 * the length of one shifts what a check meets.
 */
#include <gtest/gtest.h>

#include "engine/draw/screen.h"
#include "engine/ui/drawing.h"
#include "engine/ui/image.h"
#include "engine/ui/surface.h"
#include "engine/world/sprite_renderer.h"
#include "game/config/sfx_name_const.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/spare/transition_overlays.h"
#include "game/ui/transitions/transition_windows.h"
#include "game/ui/ui_root.h"
#include "tests/support/running_game.h"
#include "tests/support/small_screen.h"

namespace ui {

using LoadingCurtain = LoadingTransitionController;

static bool InterfaceTakesTouches() { return IsTouchOn(*UIRoot::Instance().mRoot); }

// Brings the game's own machine into the town, the state from which the tests change to another.
static Fsm& MachineInTown(TestGame& game) {
    Fsm& fsm = MyMain::myGame().Fsm;
    fsm.ChangeState(FsmStateType::Decoration, framework::FsmParamDecoration());
    game.Tick();
    return fsm;
}

TEST(LoadingCurtain, CoversAChangeOfStateAndGivesTouchBack) {
    RunningGame game;
    Fsm& fsm = MachineInTown(game);
    fsm.ChangeState(FsmStateType::Dress);
    game.Run(0.3f);
    // The curtain is still closing, so the old state must stay current, yet touch is already off.
    EXPECT_EQ(fsm.CurrentType(), FsmStateType::Decoration);
    EXPECT_FALSE(InterfaceTakesTouches());
    // The back key must neither stop the change nor take the curtain away.
    UIManager::Instance().Back();
    game.Run(0.3f);
    EXPECT_EQ(fsm.CurrentType(), FsmStateType::Dress);
    EXPECT_TRUE(LoadingCurtain::IsOpen());
    // The limit of 60 frames lets a curtain that never lifts fail the test instead of hanging it.
    for (int frame = 0; frame < 60 && LoadingCurtain::IsOpen(); ++frame) game.Tick();
    EXPECT_FALSE(LoadingCurtain::IsOpen());
    EXPECT_TRUE(InterfaceTakesTouches());
    Ref<AudioClip> closing = AudioLogicManager::Instance().LoadAudio(AudioType::Sound, SfxNameConst::panel_out);
    EXPECT_FALSE(AudioManager::GetSoundAudio(closing)) << "it was heard when it lifted";
}

TEST(LoadingCurtain, LiftsOnceWhatItWillShowIsReady) {
    RunningGame game;
    // Without a screen there is nothing to draw on, and the test ends here.
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    Drawing::Current().ShowOn(screen.get());
    LoadingCurtain::Show({}, {}, {});
    auto isClosed = [] {
        return UIManager::GetOpenedWindow<LoadingCurtain>()->CurrentStatus() == CurtainWindow::Status::Loading;
    };
    for (int frame = 0; frame < 200 && !isClosed(); ++frame) game.Tick();
    // Layer and position are those of the interface root, which brings the tree into the picture.
    // Its sprite is new to the drawing, so the scene can't be uncovered yet and the Hide below has
    // to wait.
    Ref<Node> tree = Node::Create("tree", UIRoot::Instance().worldRoot);
    tree->SetLayer(UIRoot::Instance().mRootCanvas->node->Layer());
    tree->SetPosition(UIRoot::Instance().mRoot->Position());
    tree->Add<SpriteRenderer>()->sprite = Assets::Current().Load<Sprite>("town/ferris_wheel");
    game.Tick();
    EXPECT_FALSE(Drawing::Current().CanBeUncovered());
    LoadingCurtain::Hide({});
    game.Tick(0.1f);
    EXPECT_TRUE(isClosed());
    // With no screen there is nothing left to wait for. The Hide from before now takes effect
    // without being asked for again.
    Drawing::Current().ShowOn(nullptr);
    game.Tick(0.1f);
    EXPECT_FALSE(isClosed()) << "nobody looks";
}

TEST(LoadingCurtain, AlsoCoversEffectsAndGuides) {
    RunningGame game;
    LoadingCurtain::Show({}, {}, {});
    int order = UIManager::GetOpenedWindow<LoadingCurtain>()->WindowCanvas->order;
    // With a lower order, effects or guides would show on top of the closed curtain.
    for (Ref<Node> below : {UIRoot::Instance().CookingEffectRoot, UIRoot::Instance().mGuideRoot})
        EXPECT_GT(order, *below->Get<Canvas>()->order);
}

TEST(LoadingCurtain, WaitsForASlowStateAndLiftsFromOneThatFails) {
    // Its loading ends only when the test finishes or fails the task, which holds the curtain for
    // as long as needed. EnterFinish notes whether the player could already touch the interface at
    // that moment.
    struct Slow : IFsmState {
        FsmStateType Type() const override { return FsmStateType::Dress; }
        Task<bool> PreEnterAsync(AnyFsmParam) override { return loading.GetTask(); }
        void EnterFinish() override { hadTouchAtTheEnd = InterfaceTakesTouches(); }
        TaskSource<bool> loading;
        bool hadTouchAtTheEnd = false;
    };
    for (bool fails : {false, true}) {
        RunningGame game;
        // The machine takes ownership of the state below; the bare pointer is kept to steer the
        // loading.
        Slow* slow = new Slow;
        MachineInTown(game).RigsterState(FsmStateType::Visit, std::unique_ptr<IFsmState>(slow));
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Visit);
        game.Run(5, 0.1f);
        EXPECT_FALSE(InterfaceTakesTouches());
        fails ? slow->loading.Fail(std::make_exception_ptr(Error("no room"))) : slow->loading.Finish(true);
        game.Run(1, 0.1f);
        EXPECT_FALSE(LoadingCurtain::IsOpen());
        EXPECT_TRUE(InterfaceTakesTouches());
        // After a success touch is back before EnterFinish runs. After a failure the flag must
        // keep its first value, false.
        EXPECT_EQ(slow->hadTouchAtTheEnd, !fails);
    }
}

TEST(LoadingCurtain, AnswersWhoeverAsksWhileItIsThere) {
    // The second Show meets the first curtain at different stages, from still closing at 0.2 s to
    // past the covered moment at 0.7 s. Each request must get its own call, so the count is 2, and
    // the interface must not stay locked.
    for (float later : {0.2f, 0.52f, 0.7f}) {
        RunningGame game;
        int covered = 0;
        auto work = [&] {
            ++covered;
            LoadingCurtain::Hide({});
        };
        LoadingCurtain::Show({}, {}, work);
        game.Run(later);
        LoadingCurtain::Show({}, {}, work);
        game.Run(1.2f);
        EXPECT_EQ(covered, 2) << later;
        EXPECT_TRUE(InterfaceTakesTouches()) << later;
    }
}

TEST(LoadingCurtain, AnEarlyHideWaitsAndAFailureBehindItLiftsIt) {
    RunningGame game;
    Text told = "";
    // Nothing is shown yet, so this Hide is dropped together with its callback. The one after Show
    // comes too early as well, but it is kept until "shown " has been told.
    LoadingCurtain::Hide([&] { told = told + "never "; });
    LoadingCurtain::Show({}, {}, [&] { told = told + "shown "; });
    LoadingCurtain::Hide([&] { told = told + "hidden"; });
    game.Run(1.2f);
    EXPECT_EQ(told, "shown hidden");

    // The callback throws before anyone calls Hide, so the curtain has to lift by itself or touch
    // would stay off.
    LoadingCurtain::Show({}, {}, [] { throw Error("no level"); });
    game.Run(1.2f);
    EXPECT_TRUE(InterfaceTakesTouches());
}

TEST(LoadingCurtain, NamesWhatComesInTheColoursOfItsTheme) {
    struct Case {
        LoadingTransitionPara para;
        const char *title, *picture;
        Colour sky;
    };
    // The last two cases have no title of their own, one for its type and one for its numbers, 99
    // and 7. They fall back to the general title, the burger and the same sky that the wardrobe
    // has.
    const Case cases[] = {
        {{LoadingType::Cooking, 2, UIType::SummerDay}, "Pancake House", "pancakes", Rgb(0x1F4FA0)},
        {{LoadingType::Decoration, 0, UIType::World2, 1}, "Saffron Town", "town", Rgb(0x2C1B45)},
        {{LoadingType::Dress}, "Wardrobe", "wardrobe", Rgb(0x3B2A78)},
        {{LoadingType::SpringDay, 2, UIType::SummerDay}, "Loading…", "burger", Rgb(0x3B2A78)},
        {{LoadingType::Cooking, 99, UIType(7)}, "Loading…", "burger", Rgb(0x3B2A78)},
    };
    RunningGame game;
    for (const Case& c : cases) {
        LoadingCurtain::Show(c.para, {}, [] { LoadingCurtain::Hide({}); });
        game.Tick();
        Ref<Node> curtain = UIManager::GetOpenedWindow<LoadingCurtain>()->node;
        EXPECT_EQ(game.TextOf(curtain->Path() + "/Text"), c.title);
        EXPECT_EQ((*curtain->Find("Dish")->Get<Image>()->sprite)->name, c.picture);
        EXPECT_EQ(*curtain->Get<Surface>()->colour, c.sky);
        // One tick after Show the rounds have to be faint still, as they fade in.
        EXPECT_LT(curtain->Find("RoundGroup/Round1")->Get<Graphic>()->colour->a, 0.5f);
        // Long enough for this curtain to close and lift, so that the next case opens a fresh one.
        game.Run(1.5f, 0.1f);
    }
    EXPECT_TRUE(game.errors.empty());
}

TEST(Transitions, TheStripedCurtainsCallBackBeforeTheyPart) {
    RunningGame game;
    bool isHidden = false;
    UILoading_cutainsController::Show({}, [&] { UILoading_cutainsController::Hide([&] { isHidden = true; }); });
    game.Run(0.6f);
    // Hide has called back while touch is still off, so whatever waits for it runs before the
    // stripes have parted.
    EXPECT_TRUE(isHidden);
    EXPECT_FALSE(InterfaceTakesTouches());
    game.Run(0.6f);
    EXPECT_TRUE(InterfaceTakesTouches());
}

TEST(Transitions, TheBluePrintIsOpenAsLongAsItsClip) {
    RunningGame game;
    StartGlobally(UITransitionToBluePrintController::StartAnimation());
    game.Run(1);
    // This is the length of the whole clip and not the time left: 1.2 after one second, and 0 once
    // the window has closed at 1.2 s.
    EXPECT_FLOAT_EQ(UITransitionToBluePrintController::GetAnimationLength(), 1.2f);
    game.Run(0.3f);
    EXPECT_EQ(UITransitionToBluePrintController::GetAnimationLength(), 0);
}

TEST(Transitions, AnOverlayAppearsWholeBeforeItGoes) {
    RunningGame game;
    Text told = "";
    UITransitionToCarController::Show([&] { told = told + "shown "; });
    // No brush is shown, so this calls back without waiting, ahead of the car's "shown ". The
    // loading curtain, in contrast, drops such a callback.
    UITransitionToBrushController::Hide([&] { told = told + "no brush "; });
    UITransitionToCarController::Hide([&] { told = told + "hidden"; });
    game.Run(0.9f);
    EXPECT_EQ(told, "no brush shown ");
    EXPECT_FALSE(InterfaceTakesTouches());
    game.Run(0.5f);
    EXPECT_EQ(told, "no brush shown hidden");
    EXPECT_TRUE(InterfaceTakesTouches());
    // The overlay must not leave its node behind under the curtain root.
    EXPECT_EQ(UIRoot::Instance().mCurtainRoot->ChildCount(), 0);
}

}  // namespace ui
