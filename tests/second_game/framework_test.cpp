/*
 * Checks what the second game is built on: two ways of sending messages, timers, resource paths,
 * views and the path of flying rewards. Hearers write their letters into one shared story, so a
 * single string shows order, repeats and omissions; it is emptied before each telling. The view
 * tests step the view manager by hand, since the animations decide when a tap counts and when a
 * view is gone.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/framework/fly_bundle.h"
#include "game/second_game/framework/res_tool.h"
#include "game/second_game/framework/ui_view.h"
#include "tests/support/running_game.h"

namespace second_game {
namespace {

struct Ping {};

// Writes its letter, and then does what the test says.
struct Hearer : Object {
    Hearer(std::string& story, char letter) : story(story), letter(letter) {}
    void Hear(const Ping&) { Step(); }
    void Step() {
        story += letter;
        // The plan is taken out before it runs, so a nested call of the same hearer finds none and
        // can't repeat it. With nothing planned an empty Function is called, which must do
        // nothing.
        std::exchange(once, {})();
    }
    Handler<const Ping&> Listener() { return {this, &Hearer::Hear}; }

    std::string& story;
    char letter;
    Function<void()> once;
};

struct SecondGameBuses : testing::Test {
    std::string Told(const Function<void()>& tell) {
        story.clear();
        tell();
        return story;
    }
    std::string Sent() {
        return Told([] { EventBus::Send(Ping()); });
    }
    std::string Raised() {
        return Told([] { EventDispatcherExtension::Invoke(Ping()); });
    }

    TestGame game;
    std::string story;
    Hearer a{story, 'a'}, b{story, 'b'}, c{story, 'c'}, d{story, 'd'};
};

TEST_F(SecondGameBuses, TheBusCallsWhoWasThereWhenItBeganAndStopsAtAnError) {
    for (Hearer* each : {&a, &b, &a, &c}) EventBus::Register(each->Listener());
    a.once = [&] {
        EventBus::UnRegister(c.Listener());
        EventBus::Register(d.Listener());
    };
    // a was listed twice but is called once. The list is fixed when a sending begins, so c still
    // hears the first one and d only the second.
    EXPECT_EQ(Sent(), "abc");
    EXPECT_EQ(Sent(), "abd");
    b.once = [] { throw Error("no"); };
    EXPECT_THROW(Sent(), Error);
    EXPECT_EQ(story, "ab");
}

TEST_F(SecondGameBuses, TheDispatcherGoesByPriorityAndHeedsARemovalAtOnce) {
    using Pings = Brenvik::EventDispatcher<Ping>;
    Pings::AddListener(a.Listener());
    Pings::AddListener(b.Listener(), -1);
    Pings::AddListener(c.Listener());
    Pings::AddListener(a.Listener(), -5);
    // Lower numbers go first, equal ones in order of adding. The second entry for a is ignored; at
    // -5 it would have come before b.
    EXPECT_EQ(Raised(), "bac");

    b.once = [&] {
        Pings::RemoveListener(c.Listener());
        Pings::AddListener(d.Listener(), -9);
        Pings::Invoke({});
    };
    // The outer call writes b, the nested one b and a, then the outer one a. A removal counts at
    // once, while an added listener has to wait.
    EXPECT_EQ(Raised(), "bbaa") << "the nested call has neither of the two";
    d.once = [] { throw Error("no"); };
    EXPECT_EQ(Raised(), "dba");
    EXPECT_EQ(game.errors.size(), 1u);
}

TEST_F(SecondGameBuses, DelaysServeTheLatestFirstAndNeverCatchUp) {
    DelayTool& timers = DelayTool::Instance();
    timers.Delay(0, [&] { a.Step(); });
    DelayTool::Handle repeated = timers.Repeat(0.05f, [&] { b.Step(); });
    timers.Delay(-1, [&] { timers.Delay(0, [&] { c.Step(); }); });
    // The latest timer runs first, and the c it adds waits for the next tick. b steps once
    // although 0.3 seconds hold six of its periods.
    EXPECT_EQ(Told([&] { game.Tick(0.3f); }), "ba");
    EXPECT_EQ(Told([&] { game.Tick(0.01f); }), "c");

    game.engine->clock.timeScale = 0;
    timers.Delay(0.1f, [&] { d.Step(); }, true);
    EXPECT_EQ(Told([&] { game.Run(0.2f); }), "d");
    game.engine->clock.timeScale = 1;
    b.once = [&] { repeated.Cancel(); };
    EXPECT_EQ(Told([&] { game.Run(0.3f); }), "b");
    EXPECT_TRUE(repeated.IsDone());
}

TEST(SecondGameResources, PathsAreMadeEvenAndKnowTheirOwner) {
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"assets\\Export//Brenvik/UI/Main/UILobby.prefab", "Brenvik/UI/Main/UILobby", true},
        {"Assets/Bundle/Assets/Export/tessart/v1.2/game", "tessart/v1.2/game", true},
        {"Config/Brenvik", "Config/Brenvik", false},
        {"BrenvikOld/a.json", "BrenvikOld/a", false}};
    // The owner is told by the whole first folder, and a dot in a folder's name doesn't begin an
    // extension.
    for (auto [path, even, isOwn] : cases) {
        EXPECT_EQ(ResTool::Normalize(path), even);
        EXPECT_EQ(BrenvikBundles::Owns(even), isOwn) << even;
    }
}

class ProbeView : public UIPopupView {
    COMPONENT(ProbeView)
public:
    int taps = 0, removals = 0;
    Function<void()> removed;
    void OnCreate() override {
        UIPopupView::OnCreate();
        BindButtonEvent("Ok", [this] { ++taps; });
    }
    void OnRemove() override {
        removed();
        UIPopupView::OnRemove();
    }
};

struct SecondGameViews : testing::Test {
    SecondGameViews() {
        Ref<Node> canvas = game.AddCanvas();
        views.Init(canvas->Get<Canvas>(), canvas, nullptr);
    }
    Ref<ProbeView> Open() {
        return views.OpenWithInstance<ProbeView>(ReadTemplate(Assets::Current(), R"(<template><node name="Probe">
            <Animator><state name="Appear" seconds="0.2"/><state name="Disappear" seconds="0.5"/></Animator>
            <button name="Ok"/></node></template>)",
                                                              "probe")
                                                     ->CopyInto(nullptr));
    }
    void Step(int steps) {
        while (steps--) views.FixedUpdate(FixedStep);
    }

    RunningGame game;
    Brenvik::UIManager& views = Brenvik::UIManager::Instance();
};

TEST_F(SecondGameViews, AViewTakesTapsOnlyBetweenItsAnimationsAndIsOpenUntilItHasGone) {
    Ref<ProbeView> view = Open();
    Ref<Button> ok = view->BindItem<Button>("Ok");
    ok->clicked();
    Step(11);
    ok->clicked();
    EXPECT_EQ(view->taps, 1);
    EXPECT_EQ(UIPopupView::PopupCount(), 1);

    view->PauseAnim();
    views.Close<ProbeView>();
    ok->clicked();
    // Twenty steps fall short of the 0.5 seconds of Disappear, and until it has ended a new view
    // is refused.
    Step(20);
    EXPECT_EQ(view->taps, 1);
    EXPECT_FALSE(Open());
    Step(6);
    EXPECT_EQ(views.OpenedCount(), 0) << "also a paused one leaves";
    EXPECT_EQ(UIPopupView::PopupCount(), 0);
    EXPECT_TRUE(Open());
}

TEST_F(SecondGameViews, ClosedTwiceItGoesAtOnceAndOnce) {
    int removals = 0;
    Ref<ProbeView> view = Open();
    view->removed = [&] { ++removals; };
    EventBus::Send(EVENT_UI_CLOSE_ALL_POPUP());
    view->Close();
    // No step lies between the two closings, so the second has cut Disappear short.
    EXPECT_EQ(views.OpenedCount(), 0);
    Step(40);
    EXPECT_EQ(removals, 1);
}

TEST(SecondGameFlights, ThePathBowsUpwardsEitherWayAndEndsSlowly) {
    for (float toX : {300.0f, -300.0f}) {
        Vec3 control = FlyPath::GetAutoControlPoint({0, 0}, {toX, 0});
        // The control point lies a third along the way and a fifth of the distance above it, also
        // when the flight goes left.
        EXPECT_NEAR(control.x, toX / 3, 0.001f);
        EXPECT_NEAR(control.y, 60, 0.001f);
    }
    // This is a cubic curve whose last point counts twice, 8/8 + 80*3/8 + 800*(3/8 + 1/8), which
    // slows the arrival.
    EXPECT_FLOAT_EQ(FlyPath::CalculateBezierPoint(0.5f, {8, 0, 0}, {80, 0, 0}, {800, 0, 0}).x, 1 + 30 + 400);
}

}  // namespace
}  // namespace second_game
