/*
 * Tests how the UIManager opens, orders, pauses, hides and closes windows. The windows here write
 * each hook they are told of into one shared diary, which a test empties with Heard, so each check
 * covers what happened since the last one. Closing has two sides that end at different times: the
 * controller hears of it and may be gone while its picture still plays out on the screen, so many
 * tests check the diary and the count of pictures separately. Some tests need a real screen,
 * because they depend on when a window is first drawn.
 */
#include "game/ui/ui_manager.h"

#include <gtest/gtest.h>

#include "engine/ui/canvas.h"
#include "game/config/sfx_name_const.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/ui_root.h"
#include "game/ui/ui_window_controller.h"
#include "tests/support/small_screen.h"

namespace ui {
namespace {

using Told = std::vector<Text>;

// Shared through a singleton because the manager creates the windows, so a test cannot hand them a
// list of its own.
struct WindowDiary : Singleton<WindowDiary> {
    Told lines;
};

// Takes the lines out, so calling it and ignoring the result discards what the preparation of a
// test wrote.
Told Heard() { return std::exchange(WindowDiary::Instance().lines, {}); }

struct Greeting {
    // The word that shows up in the diary when a window is opened without data.
    Text word = "nothing";
};

// Writes down all that it is told.
template <UIWindowType Kind = UIWindowType::Popup, UIWindowLayer Layer = UIWindowLayer::Normal, int Jump = 1>
class Diarist : public UIWindowController {
public:
    // Empty by default. A test sets it to the name of a clip, which HideAnimationName then
    // returns.
    Text hideState;
    // Called inside OnCloseWindow after the line is written, so the diary has its entry even if
    // this throws.
    Function<void()> whenClosed;
    using UIWindow::root;

    UIWindowType WindowType() const override { return Kind; }
    UIWindowLayer WindowLayer() const override { return Layer; }
    int JumpOrder() const override { return Jump; }
    TextView HideAnimationName() const override { return hideState; }

    void PrivateAwake() override { BindEvent("Root/CloseButton", &Diarist::Disappear); }
    void OnOpenWindow(const UIWindowData& data) override { Write("opens with " + data.Get<Greeting>().word); }
    void OnCloseWindow(bool destroy) override {
        // Tells a window that is destroyed from one that is hidden and kept for its next opening.
        Write(destroy ? "goes" : "hides");
        whenClosed();
    }
    void OnPause(Ref<UIWindow> from) override { Write("pauses for " + from->WindowName); }
    void OnResume() override { Write("resumes"); }
    void OnSnap(Ref<UIWindow>) override { Write("snaps"); }
    void OnRestoreSnap() override { Write("restores"); }

private:
    void Write(const Text& what) { WindowDiary::Instance().lines.push_back(WindowName + " " + what); }
};

// Makes a controller class whose name is the window's name plus "Controller". Windows opened by
// path alone are matched to their class by that name. Without further arguments it is a popup in
// the normal layer with a jump of 1.
#define DIARIST(Name, ...)                                 \
    class Name##Controller : public Diarist<__VA_ARGS__> { \
        COMPONENT(Name##Controller)                        \
    }
DIARIST(Street, UIWindowType::FullScreen);
DIARIST(Cellar, UIWindowType::FullScreen);
DIARIST(Menu);
DIARIST(Bill);
DIARIST(Shelf, UIWindowType::Fixed);
DIARIST(Hand, UIWindowType::Popup, UIWindowLayer::Guide);
DIARIST(Alarm, UIWindowType::Popup, UIWindowLayer::Notice);
// The large jump shows in the numbering: this window goes to 100 instead of the next free number.
DIARIST(Banner, UIWindowType::Popup, UIWindowLayer::Tips, 100);

class TapCounter : public Component, public ClickHandler {
    COMPONENT(TapCounter)
public:
    int taps = 0;
    void OnClick(const PointerEvent&) override { ++taps; }
};

// Looks at its neighbour in every frame.
class Watcher : public Component {
    COMPONENT(Watcher)
public:
    void Created() override { Start(Watch()); }
    // Never ends by itself and needs a TapCounter on the same node. If it ran on after the window
    // is closed, it would reach for a neighbour that is gone.
    Routine Watch() {
        while (true) {
            node->Get<TapCounter>()->taps = 0;
            co_await NextFrame();
        }
    }
};

class Windows : public testing::Test {
protected:
    Windows() {
        // Each window gets the same plain dialog, which brings the Root and CloseButton that the
        // controllers bind to.
        for (const char* name : {"Street", "Cellar", "Menu", "Bill", "Shelf", "Hand", "Alarm", "Banner"})
            game.assets.Put(Format("Prefabs/UI/{0}.xml", name), "<template><dialog/></template>");
    }
    static Ref<UIWindow> Open(TextView path) { return UIManager::OPEN_WINDOW_WITH_PATH(path); }
    static Ref<MenuController> OpenMenu() { return UIManager::OpenWindow<MenuController>("Menu"); }
    static int Order(Ref<UIWindow> window) { return window->WindowCanvas->order; }
    // Counts active children of the root, which includes the picture of a closed window until its
    // animation is over.
    static int PicturesOnScreen() {
        return std::ranges::count_if(UIRoot::Instance().mRoot->Children(), [](Ref<Node> n) { return n->IsActive(); });
    }
    Told HeardAfter(float seconds) {
        game.Run(seconds);
        return Heard();
    }

    TestGame game;
};

TEST_F(Windows, OpenOnceWithTheirDataAndCloseByTheirButton) {
    Ref<MenuController> menu = UIManager::OpenWindow<MenuController>("Menu", Greeting{"hello"});
    // The second opening returns the same window, reports an error and ignores its data: the diary
    // knows of "hello" alone.
    EXPECT_EQ(UIManager::OpenWindow<MenuController>("Menu", Greeting{"again"}), menu);
    EXPECT_EQ(game.errors, Told{"同一个UI打开两次，检查逻辑是否有问题"});
    EXPECT_EQ(HeardAfter(1), Told{"Menu opens with hello"});

    game.Tap(menu->node->Path() + "/Root/CloseButton");
    EXPECT_EQ(Heard(), Told{"Menu goes"});
    EXPECT_FALSE(menu);
    // The controller is already gone here, but its picture needs up to 0.3 s more to leave.
    EXPECT_EQ(PicturesOnScreen(), 1);
    game.Run(0.3f);
    EXPECT_EQ(PicturesOnScreen(), 0);
    EXPECT_FALSE(UIManager::CloseWindow<MenuController>());
}

TEST_F(Windows, RunNothingOnceTheyAreClosed) {
    Ref<MenuController> menu = OpenMenu();
    menu->node->Add<TapCounter>();
    menu->node->Add<Watcher>();
    game.Run(1);
    UIManager::CloseWindow<MenuController>();
    // One frame after closing the picture is still there, so the watcher would have had its turn
    // if it were still running.
    game.Tick();
    EXPECT_EQ(PicturesOnScreen(), 1);
    EXPECT_EQ(game.errors, Told{});
}

TEST_F(Windows, ThatCloseBeforeTheyAreSeenNeverAre) {
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    Drawing::Current().ShowOn(screen.get());
    game.Tick();
    // Each shows a picture that nothing has drawn before.
    auto closes = [&](TextView name, TextView sprite, Function<void()> close) {
        game.assets.Put(Format("Prefabs/UI/{0}.xml", name),
                        Format(R"(<template><dialog><icon sprite="{0}"/></dialog></template>)", sprite));
        Ref<UIWindow> window = Open(name);
        game.Tick();
        // Makes sure that the case is the intended one: the window is open, but its picture has
        // not been drawn yet.
        ASSERT_TRUE(Drawing::Current().IsAwaited(*window->node));
        close();
        game.Tick();
        // One frame is enough, as there is no closing animation for what nobody saw.
        EXPECT_EQ(PicturesOnScreen(), 0) << name;
    };
    closes("Menu", "town/ferris_wheel", [] { UIManager::Instance().Back(); });
    closes("Bill", "food/burger", [] { UIManager::CloseWindow<BillController>(); });
}

TEST_F(Windows, ThatAreNotSeenYetTakeNoTapNorLetItThrough) {
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    Drawing::Current().ShowOn(screen.get());
    game.assets.Put("Prefabs/UI/Menu.xml", R"(<template><dialog><icon sprite="town/fountain"/></dialog></template>)");
    Ref<TapCounter> below = Open("Bill")->node->Add<TapCounter>();
    game.Run(1);
    Ref<MenuController> menu = OpenMenu();
    Ref<TapCounter> counter = menu->node->Add<TapCounter>();
    // The window is asked after each tap, so every tap starts while it is still awaited, and there
    // is at least one.
    for (bool isAwaited = true; isAwaited; isAwaited = Drawing::Current().IsAwaited(*menu->node)) game.Tap({30, 20});
    EXPECT_EQ(counter->taps, 0);
    game.Run(1);
    game.Tap({30, 20});
    EXPECT_EQ(counter->taps, 1);
    // The menu lies above the bill and covers it, both before and after it is seen.
    EXPECT_EQ(below->taps, 0);
}

// However long it took to come.
TEST_F(Windows, ThatOpenByThemselvesTakeNoTapWhenTheyAreFirstSeen) {
    std::unique_ptr<Screen> screen = ScreenOrSkip();
    if (!screen) return;
    Drawing::Current().ShowOn(screen.get());
    game.assets.Put("Prefabs/UI/Menu.xml", R"(<template><dialog><icon sprite="town/fountain"/></dialog></template>)");
    Ref<MenuController> menu = OpenMenu();
    Ref<TapCounter> counter = menu->node->Add<TapCounter>();
    LetHastyTapsPass(menu);
    // Holds back the drawing for a whole second, longer than hasty taps are ignored. If the time
    // were counted from the opening, it would be over by the first tap.
    Drawing::Current().isPutOff = true;
    game.Run(1);
    Drawing::Current().isPutOff = false;
    while (Drawing::Current().IsAwaited(*menu->node)) game.Tick();
    game.Tick();
    game.Tap({30, 20});
    EXPECT_EQ(counter->taps, 0);
    game.Run(1);
    game.Tap({30, 20});
    EXPECT_EQ(counter->taps, 1);
}

TEST_F(Windows, ThatCannotBeMadeAreNone) {
    EXPECT_FALSE(Open("Sale/Unknown"));
    // Here the controller is known but there is no template. That fails too, and nothing is left
    // in the manager's list.
    EXPECT_FALSE(UIManager::OpenWindow<MenuController>("Lost"));
    EXPECT_EQ(game.errors.back(), "Create ui fail: Lost");
    EXPECT_TRUE(UIManager::Instance().AllUIWindows().empty());
}

TEST_F(Windows, PauseTheFullScreenOneOnceAndResumeItAtTheEndOfTheFrame) {
    Open("Street");
    Open("Hand")->Disappear();
    Heard();
    Ref<UIWindow> menu = Open("Menu");
    Open("Bill")->Disappear();
    // The street is paused once, for the menu. The bill opens and closes above it without a
    // further word to the street.
    EXPECT_EQ(HeardAfter(0.1f),
              (Told{"Street pauses for Menu", "Menu opens with nothing", "Bill opens with nothing", "Bill goes"}));

    menu->Disappear();
    Ref<UIWindow> bill = Open("Bill");
    // The menu closes and the bill opens within one frame. As resuming waits for the end of the
    // frame, the street is not resumed in between, just paused for the bill.
    EXPECT_EQ(HeardAfter(0.1f), (Told{"Menu goes", "Street pauses for Bill", "Bill opens with nothing"}));

    bill->Disappear();
    EXPECT_EQ(Heard(), Told{"Bill goes"});
    EXPECT_EQ(HeardAfter(0.1f), Told{"Street resumes"});

    // With true as the third argument the window below is snapped and restored instead of paused
    // and resumed.
    UIManager::OpenWindow<MenuController>("Menu", {}, true)->Disappear();
    EXPECT_EQ(HeardAfter(0.1f), (Told{"Street snaps", "Menu opens with nothing", "Menu goes", "Street restores"}));
}

TEST_F(Windows, GiveWayToAFullScreenOneButForNotices) {
    Open("Street");
    // Hidden and not destroyed, yet the next full-screen window removes it as well.
    Open("Menu")->CloseWindowWithinUIMgr(false);
    Ref<UIWindow> alarm = Open("Alarm");
    Heard();
    Open("Cellar");
    EXPECT_EQ(HeardAfter(0.1f), (Told{"Street goes", "Menu goes", "Cellar opens with nothing"}));
    UIManager::Instance().ClearAllWindows();
    // The alarm in the notice layer outlives both the full-screen window and the clearing.
    EXPECT_EQ(PicturesOnScreen(), 1);
    EXPECT_TRUE(alarm->IsWindowOpened());
}

TEST_F(Windows, AreHeardToCloseOnlyWhereThatIsSeen) {
    auto isHeard = [this](auto close) {
        close(Open("Menu"));
        AudioLogicManager& audio = AudioLogicManager::Instance();
        // Looks for a playing source with the closing sound right after the close. The second that
        // follows lets it finish, so that it cannot be taken for the sound of the next case.
        bool plays = bool(AudioManager::GetSoundAudio(audio.LoadAudio(AudioType::Sound, SfxNameConst::panel_out)));
        game.Run(1);
        return plays;
    };
    EXPECT_TRUE(isHeard([](Ref<UIWindow> window) { window->Disappear(); }));
    EXPECT_FALSE(isHeard([](Ref<UIWindow>) { UIManager::Instance().ClearAllWindows(); })) << "the scene changes";
    EXPECT_FALSE(isHeard([](Ref<UIWindow> window) {
        window->node->SetActive(false);
        window->Disappear();
    })) << "it has stepped aside";
}

TEST_F(Windows, AreNumberedByLayerAndLastOpening) {
    Ref<UIWindow> alarm = Open("Alarm"), menu = Open("Menu"), bill = Open("Bill");
    auto orders = [&] { return std::vector{Order(menu), Order(bill), Order(alarm)}; };
    // The alarm was opened first but its layer is higher, so it comes after the menu and the bill.
    EXPECT_EQ(orders(), (std::vector{3, 4, 5}));
    menu->CloseWindowWithinUIMgr(false);
    UIManager::OpenWindow<MenuController>("Menu", {}, false, 77);
    // The menu was opened last and would be 4 after the bill's 3, but the given 77 takes the place
    // of that number. The alarm still counts on to 5.
    EXPECT_EQ(orders(), (std::vector{77, 3, 5}));
    EXPECT_EQ(Order(Open("Banner")), 100);
    // Opening the banner numbers all anew and the 77 is lost: bill 3, menu 4, banner 100 by its
    // jump, and the alarm above it 101.
    EXPECT_EQ(orders(), (std::vector{4, 3, 101}));
}

TEST_F(Windows, GetTheBackKeyFromTheTopHiddenOnesToo) {
    Open("Street");
    Open("Menu");
    Open("Alarm")->CloseWindowWithinUIMgr(false);
    Open("Shelf");
    Heard();
    // The first press closes the hidden alarm and the second the menu. The fixed shelf and the
    // full-screen street do not react, so the third is unused.
    for (bool used : {true, true, false}) EXPECT_EQ(UIManager::Instance().Back(), used);
    EXPECT_EQ(Heard(), (Told{"Alarm goes", "Menu goes"}));
}

TEST_F(Windows, WithAHideStateAreToldOfTheirClosingAfterItsClip) {
    Ref<MenuController> menu = OpenMenu();
    menu->hideState = "disappear";
    Heard();
    // The clip has to play on even while game time stands still, or the window would never leave a
    // paused game.
    Engine::Current().clock.timeScale = 0;
    menu->CloseWindowWithinUIMgr(false);
    EXPECT_EQ(HeardAfter(0.1f), Told{});
    EXPECT_EQ(HeardAfter(0.2f), Told{"Menu hides"});
    // A hidden window is kept and can still be found, so finding one does not prove that it is
    // open.
    EXPECT_EQ(UIManager::GetOpenedWindow<MenuController>(), menu);
    EXPECT_FALSE(menu->IsWindowOpened());
    EXPECT_EQ(PicturesOnScreen(), 0);
}

TEST_F(Windows, DisappearThenActThenClose) {
    Ref<MenuController> menu = OpenMenu();
    Heard();
    // Both are asked for while the same animation runs. The first callback is kept and the second
    // dropped.
    for (Text name : {"first", "second"})
        menu->PlayDisappearAnim([name] { WindowDiary::Instance().lines.push_back(name); });
    EXPECT_TRUE(UIManager::Instance().Back());
    EXPECT_EQ(HeardAfter(0.1f), Told{});
    // The back key was pressed during the animation, but the window closes after it and after the
    // callback.
    EXPECT_EQ(HeardAfter(0.2f), (Told{"first", "Menu goes"}));
    EXPECT_EQ(PicturesOnScreen(), 0);
}

TEST_F(Windows, WithoutAnAnimatorSwellAndKeepTheirScale) {
    game.assets.Put("Prefabs/UI/Bare.xml", R"(<template><node name="Bare"><board scale="0.5"/></node></template>)");
    Ref<MenuController> menu = UIManager::OpenWindow<MenuController>("Bare");
    Ref<Node> panel = menu->root = menu->FindObj("Root");
    int calls = 0;
    // The steps of 1 and 10 tell which callbacks ran: 10 means that the interrupted appearing
    // never called back, while 11 would mean both.
    menu->PlayAppearAnim([&] { calls += 1; });
    game.Run(0.05f);
    menu->PlayDisappearAnim([&] { calls += 10; });
    game.Run(0.5f);
    EXPECT_EQ(calls, 10);
    // Although it was stopped in the middle of swelling, the panel ends at the template's scale,
    // not at the one it had reached.
    EXPECT_EQ(panel->LocalScale().x, 0.5f);
}

TEST_F(Windows, CloseWhateverTheirHookDoes) {
    Ref<MenuController> menu = OpenMenu();
    menu->whenClosed = [&] {
        // Closing again from inside the hook must not tell the window a second time, and the error
        // after it must not keep the picture on the screen.
        menu->Disappear();
        throw Error("broken");
    };
    menu->Disappear();
    EXPECT_EQ(HeardAfter(0.3f), (Told{"Menu opens with nothing", "Menu goes"}));
    EXPECT_EQ(PicturesOnScreen(), 0);
}

// Every way of leaving is cut short by every other, and the window is opened again in the middle of that.
TEST_F(Windows, SurviveAnythingInTheMiddleOfTheirAnimations) {
    using Step = void (*)(Ref<MenuController>);
    const Step steps[] = {
        [](Ref<MenuController>) {},
        [](Ref<MenuController> menu) { menu->CloseWindowWithinUIMgr(true); },
        [](Ref<MenuController> menu) { menu->CloseWindowWithinUIMgr(false); },
        [](Ref<MenuController> menu) { menu->PlayDisappearAnim(); },
        [](Ref<MenuController> menu) { menu->node->Destroy(); },
    };
    Ref<UIWindow> street = Open("Street");
    // The remainder by 5 picks the first step and round / 5 % 5 the second; from 25 on the window
    // has a clip name. Round 38, for example, starts the animation (3) and then hides the window
    // (2), with the clip.
    for (int round = 0; round < 2 * 5 * 5; ++round) {
        // Both steps would do nothing, so the window would still be open and opening it again
        // would be an error.
        if (round % 25 == 0) continue;
        SCOPED_TRACE(round);
        Ref<MenuController> first = OpenMenu();
        first->hideState = round < 25 ? "" : "disappear";
        for (Step step : {steps[round % 5], steps[round / 5 % 5]}) {
            // The first step may already have destroyed the window.
            if (first) step(first);
            game.Run(0.05f);
        }
        Ref<MenuController> again = OpenMenu();
        // A hidden window comes back as the same object and must stay. Any other survivor is a
        // leftover and is closed.
        if (first && first != again) first->Disappear();
        game.Run(0.5f, 0.1f);
        ASSERT_TRUE(again && again->IsWindowOpened() && street->Pausing);
        // The street and the new menu; a picture left behind by the first menu would make it
        // three.
        EXPECT_EQ(PicturesOnScreen(), 2);

        game.Tap(again->node->Path() + "/Root/CloseButton");
        game.Run(0.3f, 0.1f);
        ASSERT_FALSE(again || street->Pausing);
        EXPECT_EQ(PicturesOnScreen(), 1);
    }
    EXPECT_EQ(game.errors, Told{});
}

TEST_F(Windows, NameTheChildrenThatTheyMiss) {
    Ref<MenuController> menu = OpenMenu();
    EXPECT_TRUE(menu->GetItem<Button>("CloseButton", menu->GetItem("Root")));
    EXPECT_FALSE(menu->GetItem<Button>("Nowhere"));
    // The child exists but has no such component, so the message names the type as well.
    EXPECT_FALSE(menu->GetItem<Toggle>("Root"));
    EXPECT_FALSE(menu->BindEvent("Nowhere", [](Ref<Node>) {}));
    EXPECT_EQ(game.errors,
              (Told{"GetItem failed, window controller name : MenuController,  key = Nowhere",
                    "GetItem failed, window controller name : MenuController,  game object name = Root, Component "
                    "type:Toggle",
                    "未找到　Dialog(Clone)/Nowhere"}));
}

}  // namespace
}  // namespace ui
