#include "engine/motion/tween.h"

#include <gtest/gtest.h>

#include "engine/base/curve.h"
#include "engine/base/error.h"
#include "engine/scene/routine.h"
#include "engine/scene/task.h"
#include "engine/ui/group.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "tests/support/test_game.h"

namespace engine {
namespace {

class Courier : public Component {
    COMPONENT(Courier)
public:
    int arrivals = 0;
    void Arrive() { ++arrivals; }
    Routine Deliver() {
        co_await MoveLocalXTo(node, 10, 1);
        Arrive();
    }
};

class TweenTest : public testing::Test {
protected:
    TestGame game;
    Ref<Node> box = Node::Create("Box");
    std::string heard;

    Function<void()> Say(char what) {
        return [this, what] { heard += what; };
    }
    Tween Slide(float x, float seconds) { return MoveLocalXTo(box, x, seconds).Ease(Ease::Linear); }
    float XAfter(float seconds) {
        game.Tick(seconds);
        return box->LocalPosition().x;
    }
};

TEST(Ease, IsReadByNameAndHasItsShape) {
    struct Case {
        const char* name;
        float atQuarter;
    };
    for (auto [name, atQuarter] :
         {Case{"linear", 0.25f}, Case{"jump", 0}, Case{"sine-in", 0.07612f}, Case{"quad-out", 0.4375f},
          Case{"cubic-in-out", 0.0625f}, Case{"quart-in", 0.00391f}, Case{"expo-out", 0.82322f},
          Case{"back-in", -0.06414f}, Case{"back-out 2.5", 0.92969f}, Case{"elastic-out", 0.91161f}}) {
        Easing easing = ParseEasing(name).value();
        EXPECT_NEAR(easing.At(0.25f), atQuarter, 1e-4f) << name;
        EXPECT_EQ(easing.At(1), 1) << name;
    }
    for (const char* wrong : {"", "quad", "back-out hard"}) EXPECT_FALSE(ParseEasing(wrong)) << wrong;
}

TEST_F(TweenTest, ReadsItsStartAtTheFirstStepAndEndsExactly) {
    Tween move = MoveLocalXTo(box, 0.7f, 1).OnStart(box, Say('s')).OnStep(box, Say('.'));
    move.OnComplete(box, Say('c')).OnKill(box, Say('k'));
    box->SetLocalPosition({-99.3f, 5});
    EXPECT_NEAR(XAfter(0.5f), -24.3f, 1e-4f);
    game.Tick(3);
    EXPECT_EQ(box->LocalPosition(), Vec3(0.7f, 5));
    EXPECT_EQ(heard, "s..ck");
    EXPECT_FALSE(move.IsRunning());
}

TEST_F(TweenTest, WaitsLoopsAndPauses) {
    Tween move = Slide(100, 1).Delay(1).Loops(2, Loop::BackAndForth).OnComplete(box, Say('c'));
    EXPECT_EQ(XAfter(0.5f), 0);
    EXPECT_EQ(XAfter(1), 50);
    PauseTweens(box);
    EXPECT_EQ(XAfter(9), 50);
    move.Resume();
    EXPECT_EQ(XAfter(0.75f), 75);
    EXPECT_EQ(XAfter(9), 0);
    EXPECT_EQ(heard, "c");
}

TEST_F(TweenTest, OnlyUnscaledOnesRunWhileTimeStands) {
    game.engine->clock.timeScale = 0;
    Slide(100, 1);
    FadeTo(box, 0, 1).Ease(Curve::EaseInOut()).Unscaled();
    EXPECT_EQ(XAfter(0.5f), 0);
    EXPECT_EQ(*box->Get<Group>()->alpha, 0.5f);
}

TEST_F(TweenTest, IsKilledAsItStandsOrCompleted) {
    Slide(100, 1).OnComplete(box, Say('1'));
    game.Tick(0.5f);
    KillTweens(box);
    EXPECT_EQ(XAfter(1), 50);

    Slide(7, 1).OnComplete(box, [&] {
        heard += '2';
        CompleteTweens(box);
    });
    CompleteTweens(box);
    EXPECT_EQ(box->LocalPosition().x, 7);
    EXPECT_EQ(heard, "2");
}

TEST_F(TweenTest, EndsSilentlyWithTargetOrOwnerAndSkipsListenersThatAreGone) {
    Ref<Node> level = Node::Create("Level");
    MoveTo(level, {1, 1}, 1).OnComplete(box, Say('1')).OnKill(box, Say('2'));
    Slide(100, 1).OwnedBy(level);
    ScaleTo(box, 2, 1).OnComplete(level, Say('3'));
    level->DestroyNow();
    EXPECT_EQ(XAfter(1), 0);
    EXPECT_EQ(box->LocalScale().x, 2);
    EXPECT_EQ(heard, "");
    EXPECT_TRUE(game.log.empty());
}

TEST_F(TweenTest, SequenceKeepsItsOrderInOneLongFrameAndWhenItLoops) {
    Sequence(box)
        .Append(Slide(100, 1))
        .AppendCall(box, Say('a'))
        .AppendWait(1)
        .Append(Slide(40, 2).OnComplete(box, Say('b')))
        .Insert(0.5f, CallAfter(box, 0, Say('i')))
        .Loops(2)
        .OnComplete(box, Say('c'));
    EXPECT_EQ(XAfter(3), 70);
    EXPECT_EQ(XAfter(1.25f), 25);
    EXPECT_EQ(XAfter(9), 40);
    EXPECT_EQ(heard, "iabiabc");
}

TEST_F(TweenTest, SequenceGoesBackAndMayBeKilledFromInside) {
    Sequence(box).Append(Slide(100, 1)).Append(Slide(300, 1)).Loops(2, Loop::BackAndForth);
    EXPECT_EQ(XAfter(2.5f), 200);
    EXPECT_EQ(XAfter(1), 50);
    EXPECT_EQ(XAfter(1), 0);

    Sequence(box).Append(Slide(5, 1)).AppendCall(box, [&] { KillTweens(box); }).Append(Slide(9, 1));
    EXPECT_EQ(XAfter(9), 5);
    EXPECT_FALSE(HasTweens(box));
}

TEST_F(TweenTest, FollowsPathsAtAnEvenSpeedAndTurnsTheShorterWay) {
    MoveAlong(box, {{10, 0}, {10, 30}}, 1, PathShape::Straight).Ease(Ease::Linear);
    TurnTo(box, {0, 0, 340}, 1).Ease(Ease::Linear);
    game.Tick(0.5f);
    EXPECT_EQ(box->Position(), Vec3(10, 10));
    EXPECT_NEAR(box->Euler().z, 350, 0.01f);
    game.Tick(0.5f);

    MoveAlong(box, {{110, 130}, {210, 30}}, 1).Ease(Ease::Linear);
    game.Tick(0.25f);
    EXPECT_GT(box->Position().y - 30, box->Position().x - 10 + 5) << "bulges beyond the straight line";
    game.Tick(0.25f);
    EXPECT_NEAR(box->Position().y, 130, 0.01f);
}

TEST_F(TweenTest, FillsSlidersAndScrollsLists) {
    Ref<Slider> slider = box->Add<Slider>();
    Ref<ScrollView> list = box->Add<ScrollView>();
    box->SetSize({100, 100});
    list->content = Node::Create("Content", box);
    list->content->SetSize({100, 500});
    list->SetPosition(Axis::Vertical, 1);
    FillTo(slider, 1, 1);
    ScrollTo(list, 0, 1);
    game.Tick(0.5f);
    EXPECT_EQ(slider->Value(), 0.75f);
    EXPECT_NEAR(list->Position().y, 0.25f, 1e-4f);
}

TEST_F(TweenTest, CountsLargeNumbersExactly) {
    constexpr int64_t Fortune = 9'007'199'254'740'993;
    int64_t shown = 0;
    CountTo(box, Fortune - 100, Fortune, 1, [&](int64_t value) { shown = value; });
    game.Tick(0.5f);
    EXPECT_EQ(shown, Fortune - 25);
    game.Tick(0.5f);
    EXPECT_EQ(shown, Fortune);
}

TEST_F(TweenTest, IsAwaitedByRoutinesAndTasks) {
    Ref<Courier> courier = box->Add<Courier>();
    courier->Start(courier->Deliver());
    Task<> task = [](Ref<Node> node) -> Task<> { co_await ScaleTo(node, 2, 1); }(box);
    game.Run(0.9f);
    EXPECT_FALSE(courier->arrivals || task.IsDone());
    game.Run(0.2f);
    EXPECT_TRUE(courier->arrivals && task.IsDone());
}

TEST_F(TweenTest, DelayedCallsComeInALaterStepAndFailAlone) {
    CallAfter(0, [] { throw Error("burnt"); });
    CallAfter(0, [&] { CallAfter(0, Say('2')), heard += '1'; });
    CallAfter(0, Say('x')).Kill();
    EXPECT_EQ(heard, "");
    game.Tick();
    EXPECT_EQ(heard, "1");
    game.Tick();
    EXPECT_EQ(heard, "12");
    EXPECT_EQ(game.log.size(), 1u);
}

TEST_F(TweenTest, RepeatingCallsEndByNameOrWhenTheirNodeHides) {
    Ref<Courier> courier = box->Add<Courier>();
    CallEvery(courier, 0.5f, 1, &Courier::Arrive);
    CallEvery(courier, 0, 1, Say('r'), "ring");
    game.Run(1.75f, 0.25f);
    StopCalling(courier, "ring");
    game.Tick(1);
    box->SetActive(false);
    game.Tick(1);
    box->SetActive(true);
    game.Tick(1);
    EXPECT_EQ(courier->arrivals, 3);
    EXPECT_EQ(heard, "rr");
}

}  // namespace
}  // namespace engine
