/*
 * Plays taps, drags, hovering, mouse reports and the back key through a test game and checks which
 * nodes hear of them, and in what order. Handler components append their node's name and a word
 * for the event to one shared text, so a single comparison covers the order as well as the absence
 * of further events. Taking that text empties it, so an expectation sees only what came since the
 * last take. Tests that report to the input directly have to tick the game themselves before a
 * handler hears anything.
 */
#include <gtest/gtest.h>

#include "engine/scene/routine.h"
#include "engine/ui/graphic.h"
#include "engine/ui/pointer.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

std::string heard;  // what the nodes of a test were told

std::string TakeHeard() { return std::exchange(heard, ""); }

void Hear(const Component* component, TextView what) {
    heard.append(component->node->Name()).append(":").append(what).append(" ");
}

class Sheet : public Graphic {
    COMPONENT(Sheet)
public:
    void Draw(Painter&) override {}
};

class Key : public Component, public PressHandler, public ClickHandler {
    COMPONENT(Key)
public:
    void OnDown(const PointerEvent&) override { Hear(this, "down"); }
    void OnUp(const PointerEvent&) override { Hear(this, "up"); }
    void OnClick(const PointerEvent&) override { Hear(this, "click"); }
};

class Slate : public Component, public DragHandler {
    COMPONENT(Slate)
public:
    void OnGrab(const PointerEvent&) override { Hear(this, "grab"); }
    void OnBeginDrag(const PointerEvent&) override { Hear(this, "begin"); }
    // Writes the horizontal step instead of a word, cut to a whole number, so that the tests can
    // check distances too.
    void OnDrag(const PointerEvent& event) override { Hear(this, std::to_string(static_cast<int>(event.moved.x))); }
    void OnEndDrag(const PointerEvent&) override { Hear(this, "end"); }
};

class Halo : public Component, public HoverHandler {
    COMPONENT(Halo)
public:
    void OnEnter(const PointerEvent&) override { Hear(this, "enter"); }
    void OnExit(const PointerEvent&) override { Hear(this, "exit"); }
};

// A list with a key on it, in the middle of the screen.
class PointerTest : public testing::Test {
protected:
    // The shared text outlives a test, so it is cleared here in case a failed test has left
    // something in it.
    PointerTest() {
        heard.clear();
        list->SetSize({600, 200});
        list->Add<Sheet>();
        key->SetSize({100, 100});
        key->Add<Sheet>();
        key->Add<Key>();
    }
    // Members are initialized from top to bottom: the game has to come before its canvas, and each
    // node before its child.
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
    Ref<Node> list = Node::Create("list", canvas);
    Ref<Node> key = Node::Create("key", list);
    // onList is 200 to the left of the key's centre: beyond the key's half width of 50, but within
    // the list's 300. The point outside is 600 to the left and misses both.
    const Vec2 onKey{667, 375}, onList{467, 375}, outside{67, 75};
};

}  // namespace

TEST_F(PointerTest, AClickComesAndGoesOnTheSameHandler) {
    game.Tap("Canvas/list/key");
    EXPECT_EQ(TakeHeard(), "key:down key:up key:click ");
    // The key was pressed, so it gets its up even when the finger leaves elsewhere, but a click
    // needs both ends on it.
    game.Press(onKey);
    game.Move(onList);
    game.Release(onList);
    EXPECT_EQ(TakeHeard(), "key:down key:up ");
    game.Press(onList);
    game.Release(onKey);
    EXPECT_EQ(TakeHeard(), "");
}

TEST_F(PointerTest, TheSecondHalfOfADoubleTapPressesNothingThatTheFirstHasPutThere) {
    // A window that appears after a double tap must not take a hasty third tap. After 0.2 seconds
    // at the same place the tap is swallowed; after 0.4 seconds, or at once but 200 away, it
    // counts.
    for (auto [pause, where, isHeard] : {std::tuple{0.2f, onKey, false}, {0.4f, onKey, true}, {0.0f, onList, true}}) {
        // Keeps the taps of the round before from counting in this one.
        game.Run(1);
        Ref<Node> window = Node::Create("window", canvas);
        window->SetSize({600, 200});
        window->Add<Sheet>();
        window->SetActive(false);
        game.Tap(onKey);
        game.Tap(onKey);
        EXPECT_EQ(TakeHeard(), "key:down key:up key:click key:down key:up key:click ") << "it may take both itself";
        window->SetActive(true);
        window->Add<Key>();
        game.Run(pause);
        game.Tap(where);
        EXPECT_EQ(TakeHeard(), isHeard ? "window:down window:up window:click " : "") << pause;
        window->Destroy();
    }
}

TEST_F(PointerTest, ADragTakesTheFingerAwayFromAKey) {
    list->Add<Slate>();
    game.Press(onKey);
    game.Move(onKey + Vec2{4, 0});
    EXPECT_EQ(TakeHeard(), "key:down list:grab ");
    // A movement of 4 has only grabbed the list; at 20 the drag begins, and the key is let go
    // without a click. The first step is 20 - 4 = 16, counted from the last position and not from
    // the press.
    game.Move(onKey + Vec2{20, 0});
    EXPECT_EQ(TakeHeard(), "list:begin key:up list:16 ");
    game.Tick();
    game.Release(onKey);
    EXPECT_EQ(TakeHeard(), "list:-20 list:end ");
}

TEST_F(PointerTest, HoveringTellsAllNodesOnTheWay) {
    list->Add<Halo>();
    key->Add<Halo>();
    // Entering is told from the outer node to the inner one, leaving from the inner to the outer,
    // as the tap at the end shows.
    game.Press(onKey);
    EXPECT_EQ(TakeHeard(), "list:enter key:enter key:down ");
    game.Move(onList);
    EXPECT_EQ(TakeHeard(), "key:exit ");
    game.Release(outside);
    EXPECT_EQ(TakeHeard(), "list:exit key:up ");
    game.Tap(onKey);
    EXPECT_EQ(TakeHeard(), "list:enter key:enter key:down key:up key:click key:exit list:exit ");
}

TEST_F(PointerTest, EveryFingerPressesOnItsOwn) {
    Input& input = Input::Current();
    input.ReportTouch(1, TouchPhase::Began, onKey);
    input.ReportTouch(2, TouchPhase::Began, outside);
    // Beginning and end of this touch arrive before the same tick. The end is held back for one
    // frame, so that code which looks once a frame cannot miss the touch.
    input.ReportTouch(1, TouchPhase::Ended, onKey);
    game.Tick();
    ASSERT_EQ(input.Touches().size(), 2u);
    EXPECT_TRUE(input.Pointer().wentDown);
    EXPECT_EQ(TakeHeard(), "key:down ") << "coming and going are seen in two frames";
    EXPECT_TRUE(IsPointerOverUi(1));
    EXPECT_FALSE(IsPointerOverUi(2));
    game.Tick();
    EXPECT_TRUE(input.Touches()[0].IsOver());
    EXPECT_TRUE(IsPointerOverUi(1)) << "also in the frame in which the finger leaves";
    EXPECT_EQ(TakeHeard(), "key:up key:click ");
    game.Tick();
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Pointer().position, outside);
}

TEST_F(PointerTest, APauseEndsGesturesWithoutAClick) {
    list->Add<Slate>();
    game.Press(onKey);
    game.Move(onKey + Vec2{20, 0});
    TakeHeard();
    game.Leave();
    // There is no key:up here, because the key had already got it when the drag began.
    EXPECT_EQ(TakeHeard(), "list:end ");
    game.Return();
    game.Press(onKey);
    game.Leave();
    // The drag had only been grabbed and not begun, so the list hears no end, while the key that
    // is still pressed gets its up.
    EXPECT_EQ(TakeHeard(), "key:down list:grab key:up ");
}

TEST_F(PointerTest, TriggersTakeOnlyWhatTheyHaveEntriesFor) {
    list->Add<Slate>();
    Ref<PointerTrigger> trigger = key->Add<PointerTrigger>();
    auto hear = [](const PointerEvent&) { heard += "trigger "; };
    // With entries for clicks alone, the trigger lets the drag pass to the list above it. Adding
    // the same function twice makes it run twice.
    trigger->On(PointerKind::Click).Add(trigger.Get(), hear);
    trigger->On(PointerKind::Click).Add(trigger.Get(), hear);
    game.Tap(onKey);
    EXPECT_EQ(TakeHeard(), "key:down list:grab key:up key:click trigger trigger ");
    // One entry for the end of a drag makes the trigger the target of the whole drag, so the list
    // does not even hear a grab.
    trigger->On(PointerKind::EndDrag).Add(trigger.Get(), hear);
    game.Press(onKey);
    game.Move(onList);
    game.Release(onList);
    EXPECT_EQ(TakeHeard(), "key:down key:up trigger ");
}

TEST_F(PointerTest, EventsCanBeSentByCode) {
    PointerEvent event;
    // SendPointer asks just the given node, SendPointerUp also those above it; both answer with
    // the node that took the event, or null.
    EXPECT_EQ(SendPointer(list, PointerKind::Click, event), nullptr);
    EXPECT_EQ(SendPointerUp(key, PointerKind::Click, event), key);
    EXPECT_EQ(TakeHeard(), "key:click ");
    key->Get<Key>()->SetEnabled(false);
    EXPECT_EQ(SendPointerUp(key, PointerKind::Click, event), nullptr);
}

namespace {

class Curtain : public Component {
    COMPONENT(Curtain)
public:
    Routine Fall() {
        // The lock lives in the frame of the routine and is released when the routine ends, a
        // second later.
        TouchLock lock(this);
        co_await Seconds(1);
    }
};

}  // namespace

TEST_F(PointerTest, TouchLocksEndWithTheirOwner) {
    Ref<Curtain> curtain = Node::Create("curtain")->Add<Curtain>();
    curtain->Start(curtain->Fall());
    TouchLock second(curtain);
    game.Tap(onKey);
    EXPECT_EQ(TakeHeard(), "");
    game.Run(1.1f);
    game.Tap(onKey);
    EXPECT_EQ(TakeHeard(), "") << "another one is still held";
    // The variable second is still in scope here: what ends its lock is the destruction of the
    // owner.
    curtain->Destroy();
    game.Tick();
    game.Tap(onKey);
    EXPECT_EQ(TakeHeard(), "key:down key:up key:click ");
}

TEST_F(PointerTest, TheMouseStandsInForAFinger) {
    Input& input = Input::Current();
    key->Add<Halo>();
    input.ReportMouse(onKey, false);
    game.Tick();
    EXPECT_EQ(TakeHeard(), "key:enter ");
    EXPECT_TRUE(IsPointerOverUi());
    // Down and up before one tick are spread over two frames, as with a touch.
    input.ReportMouse(onKey, true);
    input.ReportMouse(onKey, false);
    game.Tick();
    EXPECT_TRUE(input.Pointer().wentDown);
    game.Tick();
    EXPECT_EQ(TakeHeard(), "key:down key:up key:click ");
}

TEST_F(PointerTest, TheBackKeyIsHeardOnce) {
    Ref<Key> listener = key->Get<Key>();
    Input::Current().backPressed.Add(listener.Get(), [] { heard += "back "; });
    game.PressBack();
    EXPECT_TRUE(Input::Current().BackPressed());
    game.Tick();
    EXPECT_FALSE(Input::Current().BackPressed());
    EXPECT_EQ(TakeHeard(), "back ");
}
