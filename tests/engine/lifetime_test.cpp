// The frame's clocks, and callbacks that change the tree under the engine's feet.
#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/scene/routine.h"
#include "engine/scene/scene.h"
#include "engine/scene/task.h"
#include "engine/ui/group.h"
#include "engine/ui/hit_area.h"
#include "engine/ui/pointer.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

// Notes its callbacks, and does what the test has given it in each.
class Meddler : public Component {
    COMPONENT(Meddler)
public:
    std::string* notes = nullptr;
    Function<void()> deed;
    void FixedFrame() override { fixedSeconds += Engine::Current().clock.frameTime; }
    void Frame() override { frameSeconds.push_back(Engine::Current().clock.frameTime); }
    void Destroyed() override { Note("destroyed"); }
    void AppPaused(bool) override { Note("paused"); }
    float fixedSeconds = 0;
    std::vector<float> frameSeconds;

private:
    void Note(TextView what) {
        notes->append(node->Name()).append(":").append(what).append(" ");
        // The note comes first so that it stands even if the deed throws; nothing of the component
        // is touched afterwards, since the deed may destroy it.
        deed();
    }
};

class LifetimeTest : public testing::Test {
protected:
    Ref<Meddler> Add(TextView name, Ref<Node> parent = nullptr) {
        Ref<Meddler> meddler = Node::Create(name, parent)->Add<Meddler>();
        meddler->notes = &notes;
        return meddler;
    }
    // Declared before game, because components may still write here through their pointer while
    // game is taken down.
    std::string notes;
    TestGame game;
};

Routine CountAfterASecond(int* count) {
    co_await Seconds(1);
    ++*count;
}

Task<> CountFailure(Task<int> task, int* failures) {
    try {
        co_await task;
    } catch (const Error&) {
        ++*failures;
    }
}

}  // namespace

TEST_F(LifetimeTest, LongFramesAreNotCutAndTimeScaleZeroStopsFixedStepsOnly) {
    Ref<Meddler> meddler = Add("a");
    // Fixed steps last 0.02, so 3.01 gives 150 and leaves half a step over. At scale 0 the next
    // tick adds no fixed step, yet Frame still runs with a time of 0 and the real clock goes on to
    // 4.01.
    game.Tick(3.01f);
    game.engine->clock.timeScale = 0;
    game.Tick(1);
    EXPECT_EQ(game.engine->clock.fixedSteps, 150);
    EXPECT_NEAR(meddler->fixedSeconds, 3, 0.001f);
    EXPECT_EQ(meddler->frameSeconds, std::vector<float>({3.01f, 0}));
    EXPECT_NEAR(game.engine->clock.realTime, 4.01, 0.001);
}

TEST_F(LifetimeTest, EverybodyHearsOfItsEndOnceWhateverTheOthersDoThen) {
    void (*deeds[])(Meddler&) = {
        [](Meddler& self) { self.node->Destroy(); }, [](Meddler& self) { self.node->DestroyNow(); },
        [](Meddler& self) { self.DestroyNow(); },    [](Meddler& self) { self.node->Parent()->DestroyNow(); },
        [](Meddler&) { throw Error("burnt"); },
    };
    // Each deed runs inside first's Destroyed, while the end of box is already under way: ending
    // the component, node or parent again, or throwing, must neither repeat a note nor keep it
    // from second.
    for (auto deed : deeds) {
        Ref<Node> box = Node::Create("box");
        Meddler* first = Add("a", box).Get();
        first->deed = [=] { deed(*first); };
        Ref<Meddler> second = Add("b", box);
        box->Destroy();
        game.Tick();
        EXPECT_EQ(std::exchange(notes, ""), "a:destroyed b:destroyed ");
        EXPECT_FALSE(second);
    }
}

TEST_F(LifetimeTest, AllHearOfAPauseInTheOrderOfTheirCreation) {
    // The node of a ends only after all three have heard of the pause. c was made last, so it
    // hears last although it is the first sibling.
    Ref<Node> box = Node::Create("box");
    Ref<Meddler> first = Add("a", box);
    first->deed = [=] { first->node->Destroy(); };
    Add("b", box);
    Add("c", box)->node->SetAsFirstSibling();
    game.Leave();
    EXPECT_EQ(notes, "a:paused b:paused c:paused a:destroyed ");
}

TEST_F(LifetimeTest, TheSceneIsLoadedOnceAndGlobalRoutinesNeedNoWindow) {
    int loads = 0, count = 0;
    game.engine->sceneLoaded.Add(Add("a").Get(), [&loads] { ++loads; });
    StartGlobally(CountAfterASecond(&count));
    EXPECT_EQ(loads, 0);
    // Eight frames of 0.25 raise the event once and carry the routine past its second.
    game.Run(2, 0.25f);
    EXPECT_EQ(loads, 1);
    EXPECT_EQ(count, 1);
}

TEST_F(LifetimeTest, AWaitEndsInTheFrameInWhichItsTimeIsFull) {
    int count = 0;
    StartGlobally(CountAfterASecond(&count));
    // Forty-nine frames leave the wait just short and the fiftieth must end it, although steps of
    // 0.02 do not add up to exactly 1 in binary.
    game.Run(0.98f, 0.02f);
    EXPECT_EQ(count, 0);
    game.Tick(0.02f);
    EXPECT_EQ(count, 1);
}

TEST_F(LifetimeTest, AllWhoAwaitAFailedTaskHearOfIt) {
    TaskSource<int> source;
    int failures = 0;
    // Both wait on the one source before it fails, and their own tasks are dropped, so they must
    // live on without a holder.
    for (int i = 0; i < 2; ++i) CountFailure(source.GetTask(), &failures);
    source.Fail(std::make_exception_ptr(Error("burnt")));
    game.Tick();
    EXPECT_EQ(failures, 2);
}

TEST_F(LifetimeTest, ListenersThatAreGoneDoNotPileUp) {
    Callbacks<> coinsChanged;
    for (int i = 0; i < 100; ++i) {
        // window dies at the end of each turn, so its listener is already dead when the next is
        // added; the callbacks are never called in between.
        Object window;
        coinsChanged.Add(&window, [] {});
    }
    EXPECT_LT(coinsChanged.Count(), 10);
}

TEST_F(LifetimeTest, APlaceThatIsSetAgainChangesNoPicture) {
    Ref<Node> coin = Node::Create("coin");
    uint64_t before = 0;
    // Only the second turn is measured: the first gives the values, and before is read again just
    // ahead of setting the same ones.
    for (int i = 0; i < 2; ++i) {
        coin->ToWorld();
        before = pictureChanges;
        coin->SetOffsets({-5, -4}, {11, 12});
        coin->SetPosition({3, 4});
        coin->SetLocalScale(2);
        coin->SetLocalEuler({0, 0, 30});
    }
    EXPECT_EQ(pictureChanges, before);
}

TEST_F(LifetimeTest, APathOfTheScenePassesHiddenNamesakes) {
    Ref<Node> root = Node::Create("root");
    // The hidden window was added first, so a search that took the first match would return it. A
    // leading slash starts from the roots, where no window is.
    Node::Create("window", root)->SetActive(false);
    Ref<Node> shown = Node::Create("window", root);
    EXPECT_EQ(Scene::Current().Find("root/window"), shown);
    EXPECT_EQ(Scene::Current().Find("/root/window"), shown);
    EXPECT_FALSE(Scene::Current().Find("/window"));
}

TEST_F(LifetimeTest, ACopyThatKeepsItsPlaceKeepsItsScale) {
    Ref<Node> large = Node::Create("large");
    large->SetLocalScale(4);
    // The world scale stays 1 under a parent of 4, so the local one has to become a quarter.
    EXPECT_EQ(Node::Create("coin")->CopyInto(large, Keep::World)->Scale(), Vec3(1, 1, 1));
}

TEST_F(LifetimeTest, TouchIsOnWhenItsSwitchIsAndNoLockIsHeld) {
    Ref<Node> canvas = game.AddCanvas();
    canvas->Add<HitArea>();
    Ref<Group> all = canvas->Add<Group>();
    // Two offs are undone by one on, so SetTouch is a switch and not a count. The lock then blocks
    // touch although the switch is on.
    for (bool on : {false, false, true}) {
        all->SetTouch(on);
        EXPECT_EQ(IsTouchOn(*canvas), on);
        EXPECT_EQ(HitsAt({9, 9}).empty(), !on);
    }
    TouchLock lock(all);
    EXPECT_FALSE(IsTouchOn(*canvas));
}
