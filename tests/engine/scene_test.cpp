/*
 * Exercises the scene layer: component callbacks, the life of nodes, copies, layout, routines,
 * tasks, listeners, singletons and pools. Components and routines write words into one shared
 * diary, and a test takes it after each step to compare what happened and in which order. Time
 * moves only when a test calls Tick, with the seconds it passes. Destroy takes full effect by the
 * next tick, DestroyNow at once, and many expectations rest on that difference.
 */
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/engine.h"
#include "engine/scene/pool.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "engine/scene/single.h"
#include "engine/scene/task.h"

using namespace engine;

namespace {

std::string diary;  // what the components of a test did, in order

class Diarist : public Component {
    COMPONENT(Diarist)
public:
    Text name;
    Ref<Node> friendNode;
    Ref<Diarist> friendDiarist;
    int ticks = 0;

    // The fields named here are the ones the copy test expects to find in a copy, with references
    // turned to the copied nodes where needed.
    void Fields(FieldList& f) override {
        f("name", name);
        f("friendNode", friendNode);
        f("friendDiarist", friendDiarist);
    }
    void Created() override { Write("created"); }
    void Enabled() override { Write("enabled"); }
    void FirstFrame() override { Write("first"); }
    void Frame() override {
        // Only the first frame is written down, so the number of ticks does not change the diary.
        if (ticks++ == 0) Write("frame");
    }
    void Disabled() override { Write("disabled"); }
    void Destroyed() override { Write("destroyed"); }
    void Write(TextView what) { diary.append(node->Name()).append(":").append(what).append(" "); }
};

class SceneTest : public testing::Test {
protected:
    // The diary is global and may still hold entries of an earlier test.
    void SetUp() override { diary.clear(); }
    Engine game;
};

// Empties the diary as it reads it, so each expectation covers only what happened since the last
// one.
std::string TakeDiary() { return std::exchange(diary, ""); }

}  // namespace

TEST_F(SceneTest, CallbacksComeInOrder) {
    Ref<Node> box = Node::Create("box");
    box->Add<Diarist>();
    EXPECT_EQ(TakeDiary(), "box:created box:enabled ");
    game.Tick(0.1f);
    EXPECT_EQ(TakeDiary(), "box:first box:frame ");
    box->SetActive(false);
    // The second call changes nothing and must not bring a second "disabled".
    box->SetActive(false);
    EXPECT_EQ(TakeDiary(), "box:disabled ");
    game.Tick(0.1f);
    box->SetActive(true);
    box->Destroy();
    // Destroy only dooms the node; references to it stay valid until the next tick.
    EXPECT_TRUE(box);
    game.Tick(0.1f);
    EXPECT_EQ(TakeDiary(), "box:enabled box:disabled box:destroyed ");
    EXPECT_FALSE(box);
}

TEST_F(SceneTest, HiddenTreesWakeParentsFirst) {
    Ref<Node> top = Node::Create("top");
    top->SetActive(false);
    Ref<Node> below = Node::Create("below", top);
    // The lower component is added first on purpose. Waking follows the tree and not the order of
    // adding, and the whole tree is created before any of it is enabled.
    below->Add<Diarist>();
    top->Add<Diarist>();
    EXPECT_EQ(TakeDiary(), "");
    top->SetActive(true);
    EXPECT_EQ(TakeDiary(), "top:created below:created top:enabled below:enabled ");
}

TEST_F(SceneTest, ADoomedNodeLeavesItsSurroundingsAtOnceButWorksOn) {
    Ref<Node> top = Node::Create("top");
    Ref<Node> old = Node::Create("cell", top);
    old->SetLocalPosition({3, 4});
    Node::Create("label", old);
    // The doomed child is out of its parent's count and search at once, so a new node can take its
    // name in the same frame. The old one keeps its own children and its position until the tick.
    top->DestroyChildren();
    EXPECT_EQ(top->ChildCount(), 0);
    EXPECT_FALSE(top->Find("cell"));
    Ref<Node> fresh = Node::Create("cell", top);
    EXPECT_TRUE(old->Find("label"));
    EXPECT_EQ(old->Position(), Vec3(3, 4, 0));
    game.Tick(0);
    EXPECT_FALSE(old);
    EXPECT_EQ(top->Find("cell"), fresh);
}

TEST_F(SceneTest, ADoomedComponentEndsAtTheLatestWithItsNode) {
    Ref<Node> top = Node::Create("top");
    Ref<Diarist> diarist = Node::Create("box", top)->Add<Diarist>();
    TakeDiary();
    diarist->Destroy();
    EXPECT_EQ(TakeDiary(), "");
    // The component was already waiting for its end. Destroying the node brings that forward, and
    // the tick after it must not end the component a second time.
    top->DestroyNow();
    EXPECT_EQ(TakeDiary(), "box:disabled box:destroyed ");
    game.Tick(0);
    EXPECT_EQ(TakeDiary(), "");
}

TEST_F(SceneTest, CopiesPointToCopies) {
    // Components on a template are not woken, hence the empty diary further down; only the copy
    // gets its callbacks.
    Ref<Node> shape = Node::CreateTemplate("shape");
    Ref<Node> inner = Node::Create("inner", shape);
    Ref<Node> outside = Node::Create("outside");
    Ref<Diarist> diarist = shape->Add<Diarist>();
    diarist->friendNode = inner;
    diarist->friendDiarist = inner->Add<Diarist>();
    inner->Get<Diarist>()->friendNode = outside;
    diarist->name = "Ada";
    EXPECT_EQ(TakeDiary(), "");

    Ref<Node> copy = shape->CopyInto(nullptr);
    EXPECT_EQ(copy->Name(), "shape(Clone)");
    Ref<Diarist> twin = copy->Get<Diarist>();
    EXPECT_EQ(twin->name, "Ada");
    // References within the copied tree move to the matching copies, while one that leads outside
    // keeps its target.
    EXPECT_EQ(twin->friendNode, copy->Find("inner"));
    EXPECT_EQ(twin->friendDiarist, copy->Find("inner")->Get<Diarist>());
    EXPECT_EQ(twin->friendDiarist->friendNode, outside);
    EXPECT_EQ(TakeDiary(), "shape(Clone):created inner:created shape(Clone):enabled inner:enabled ");

    // Here inner lies outside the copied tree. What replaced it in the earlier copy must not leak
    // into this one.
    outside->Add<Diarist>()->friendNode = inner;
    EXPECT_EQ(outside->CopyInto(nullptr)->Get<Diarist>()->friendNode, inner) << "not to what another copy made of it";
}

TEST_F(SceneTest, RectanglesFollowTheirAnchors) {
    Ref<Node> screen = Node::Create("screen");
    screen->SetSize({1000, 500});
    Ref<Node> bar = Node::Create("bar", screen);
    bar->SetAnchors({0, 1}, {1, 1});
    bar->SetPivot({0.5f, 1});
    // Size is the anchors' share of the parent plus the delta: 1000 - 40 = 960 wide, and 0 + 50
    // high since both anchors lie on the top edge. With its pivot on top too, the bar stands at
    // half the screen's height, 250, and at 200 once the screen is 400 high.
    bar->SetSizeDelta({-40, 50});
    EXPECT_EQ(bar->Size(), (Vec2{960, 50}));
    EXPECT_EQ(bar->Position(), Vec3(0, 250, 0));
    screen->SetSize({600, 400});
    EXPECT_EQ(bar->Size(), (Vec2{560, 50}));
    EXPECT_EQ(bar->Position(), Vec3(0, 200, 0));
}

TEST_F(SceneTest, ReparentingKeepsWhatIsAskedFor) {
    Ref<Node> tray = Node::Create("tray");
    tray->SetPosition({10, 0});
    tray->SetLocalScale({2, 2, 0});
    Ref<Node> cup = Node::Create("cup");
    cup->SetPosition({14, 6, 1});
    // Keeping the world position means undoing the tray's: (14 - 10) / 2 = 2 and 6 / 2 = 3. The
    // depth cannot be divided by a scale of 0.
    cup->SetParent(tray, Keep::World);
    EXPECT_EQ(cup->LocalPosition(), Vec3(2, 3, 0)) << "an axis of scale 0 maps to 0";
    // Now the local numbers stay and the place in the world changes.
    cup->SetParent(nullptr, Keep::Local);
    EXPECT_EQ(cup->Position(), Vec3(2, 3, 0));
    // A node below its own child would close a circle, so this is refused.
    EXPECT_THROW(tray->SetParent(Node::Create("below", tray)), Error);
}

// --- routines --------------------------------------------------------------------------------------------------------

namespace {

class Runner : public Component {
    COMPONENT(Runner)
public:
    // Writes when the routine's local variables are destroyed, which shows that a routine cut
    // short still cleans up.
    struct Guard {
        ~Guard() { diary += "guard "; }
    };
    Routine Blink() {
        Guard guard;
        diary += "a ";
        co_await NextFrame();
        diary += "b ";
        co_await Seconds(0.25f);
        diary += "c ";
        co_await Inner(7);
        diary += "d ";
    }
    Routine Inner(int number) {
        diary += std::to_string(number) + " ";
        co_await EndOfFrame();
        diary += "end ";
    }
    Routine HideMyself() {
        Guard guard;
        // The routine runs on to its next co_await even though its host is already hidden; there
        // it ends.
        node->SetActive(false);
        diary += "still here ";
        co_await NextFrame();
        diary += "never ";
    }
    Routine Fail() {
        Guard guard;
        // Using an empty reference raises an error, and by then the routine has been resumed by a
        // tick and not by its starter.
        Ref<Node> nothing;
        co_await NextFrame();
        nothing->SetActive(true);
    }
    // A task is not tied to its component as a routine is, so it goes on after the node is
    // destroyed.
    Task<int> Price(int milliseconds) {
        co_await Milliseconds(milliseconds);
        price = milliseconds;  // also when the component is gone by then
        co_return price;
    }
    int price = 0;
};

}  // namespace

TEST_F(SceneTest, RoutinesStepWithTheFrames) {
    Ref<Runner> runner = Node::Create("runner")->Add<Runner>();
    RunningRoutine blink = runner->Start(runner->Blink());
    EXPECT_EQ(TakeDiary(), "a ");
    game.Tick(0.1f);
    EXPECT_EQ(TakeDiary(), "b ");
    game.Tick(0.1f);
    game.Tick(0.1f);
    EXPECT_EQ(TakeDiary(), "");
    // The wait of 0.25 began in the first tick; two more ticks make 0.2 and this one 0.3. The
    // inner routine waits only for the end of the same frame, so everything left happens within
    // this tick.
    game.Tick(0.1f);
    EXPECT_EQ(TakeDiary(), "c 7 end d guard ");
    EXPECT_FALSE(blink.IsRunning());
}

TEST_F(SceneTest, ARoutineEndsWithItsHostAndGivesBackWhatItTook) {
    Ref<Runner> runner = Node::Create("runner")->Add<Runner>();
    runner->Start(runner->HideMyself());
    EXPECT_EQ(TakeDiary(), "still here guard ");
    // A hidden host starts nothing: not even the "a" of this routine appears in the diary below.
    EXPECT_FALSE(runner->Start(runner->Blink()).IsRunning());
    runner->node->SetActive(true);
    runner->Start(runner->Blink());
    runner->node->DestroyNow();
    EXPECT_EQ(TakeDiary(), "a guard ");
}

TEST_F(SceneTest, AnErrorEndsItsRoutineOnly) {
    Ref<Runner> runner = Node::Create("runner")->Add<Runner>();
    runner->Start(runner->Fail());
    RunningRoutine other = runner->Start(runner->Blink());
    game.Tick(0.1f);
    // The "guard" comes from the failed routine, the "b" from the other one, which is stepped in
    // the same tick.
    EXPECT_EQ(TakeDiary(), "a guard b ");
    EXPECT_TRUE(other.IsRunning());
}

// --- tasks -----------------------------------------------------------------------------------------------------------

static Task<int> Sum(Task<int> a, Task<int> b) {
    // Awaits one after the other, but both tasks are already under way, so their waits overlap.
    int first = co_await a;
    co_return first + co_await b;
}

static Task<> FailLater() {
    co_await NextFrame();
    throw Error("lost");
}

TEST_F(SceneTest, TasksRunOnRealTimeAndOutliveTheirWindow) {
    // Game time stands still, yet the waits go on. After 0.2 seconds only the 150 ms are over;
    // after 0.4 the 250 ms are too, as they began together.
    game.clock.timeScale = 0;
    Ref<Runner> runner = Node::Create("runner")->Add<Runner>();
    Task<int> sum = Sum(runner->Price(150), runner->Price(250));
    runner->node->DestroyNow();
    game.Tick(0.2f);
    EXPECT_FALSE(sum.IsDone());
    game.Tick(0.2f);
    ASSERT_TRUE(sum.IsDone());
    EXPECT_EQ(sum.Result(), 400);
}

TEST_F(SceneTest, ATasksErrorGoesToWhoAwaitsIt) {
    Task<> failing = FailLater();
    // The task is passed as a parameter because a coroutine keeps its parameters, whereas captures
    // would vanish with the temporary lambda.
    Task<> awaiting = [](Task<> failing) -> Task<> { co_await failing; }(failing);
    game.Tick(0.1f);
    ASSERT_TRUE(awaiting.IsDone());
    // The error passes through the awaiting task and is kept until someone asks for the result.
    EXPECT_THROW(awaiting.Result(), Error);
}

TEST_F(SceneTest, ATaskCanBeFinishedFromAnotherThreadOrNotInTime) {
    TaskSource<int> source;
    // Running out of time only answers false; the source can still be finished later.
    Task<bool> inTime = DoneWithin(source.GetTask(), 100);
    // One task may be awaited twice, and both awaits get the 4.
    Task<int> sum = Sum(source.GetTask(), source.GetTask());
    game.Tick(0.2f);
    EXPECT_FALSE(inTime.Result());
    std::thread([&] { source.Finish(4); }).join();
    EXPECT_FALSE(sum.IsDone()) << "nothing goes on inside the call that ends the wait";
    // Waiting tasks resume in a tick, not on the thread that finished the source; even a tick of
    // no length is enough.
    game.Tick(0);
    EXPECT_EQ(sum.Result(), 8);
}

// --- listeners -------------------------------------------------------------------------------------------------------

namespace {

struct Hearer : Object {
    Callbacks<int>* event = nullptr;
    int heard = 0;
    void Hear(int number) { heard += number; }
    // Replaces itself while the event is still calling its listeners. The factor 10 tells in the
    // sum which of the two methods heard a number.
    void HearOnce(int number) {
        heard += 10 * number;
        event->Remove(this, &Hearer::HearOnce);
        event->Add(this, &Hearer::Hear);
    }
    void Fail(int) { throw Error("deaf"); }
};

}  // namespace

TEST(Callbacks, WalkASnapshotAndSkipWhoIsGone) {
    Callbacks<int> event;
    Hearer hearer;
    hearer.event = &event;
    {
        Hearer gone;
        event.Add(&gone, &Hearer::Hear);
    }
    event.Add(&hearer, &Hearer::Fail);
    event.Add(&hearer, &Hearer::HearOnce);
    // The error of the first listener does not stop the next. Hear is added during this call but
    // misses it, or the sum would be 11.
    event(1);
    EXPECT_EQ(hearer.heard, 10);
    event(2);
    EXPECT_EQ(hearer.heard, 12);
    event.Add(&hearer, &Hearer::Hear);
    event.Remove(&hearer, &Hearer::Hear);
    event(1);
    EXPECT_EQ(hearer.heard, 13) << "removing takes one of two equal listeners";
    // A lambda belongs to the object it is added with, so RemoveAll below takes it along with the
    // methods. It runs after Hear and overwrites the sum with 5.
    event.Add(&hearer, [&hearer](int number) { hearer.heard = number; });
    event(5);
    EXPECT_EQ(hearer.heard, 5);
    event.RemoveAll(&hearer);
    event(1);
    EXPECT_EQ(hearer.heard, 5);
}

// --- singletons and pools --------------------------------------------------------------------------------------------

TEST_F(SceneTest, ASingletonIsFoundFromItsOwnBeginning) {
    // Static, so the lambda can count without capturing, and set back because it outlives a
    // repeated run of the test.
    static int begun = 0;
    begun = 0;
    Ref<Runner> bank = Single<Runner>([](Runner& runner) {
        ++begun;
        // The singleton is already registered while it begins; asking for it here must not make
        // another.
        EXPECT_EQ(Single<Runner>().Get(), &runner);
    });
    EXPECT_EQ(bank->node->Name(), "Runner (Singleton)");
    EXPECT_EQ(Single<Runner>(), bank);
    EXPECT_EQ(begun, 1);
}

TEST_F(SceneTest, APoolDropsWhatOthersDestroyed) {
    int made = 0;
    Pool<Ref<Node>> pool({.make =
                              [&] {
                                  ++made;
                                  return Node::Create("coin");
                              },
                          .destroy = [](Ref<Node> node) { node->Destroy(); },
                          .mostParked = 1});
    Ref<Node> first = pool.Take(), second = pool.Take();
    pool.Return(first);
    // Only one coin may be parked, so the second goes to destroy instead.
    pool.Return(second);
    EXPECT_EQ(pool.Parked(), 1u);
    EXPECT_TRUE(second->IsDoomed());
    first->DestroyNow();
    // The parked coin is gone, so the pool has to pass over it and make a third.
    EXPECT_TRUE(pool.Take());
    EXPECT_EQ(made, 3);
}
