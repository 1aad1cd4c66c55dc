/*
 * Asserts at compile time which argument lists an event key accepts, then checks at run time who
 * hears an event and in what order. The fixture is itself the listener: it registers under `this`,
 * and its callbacks append to `heard`, which the tests compare as a whole, so order and repetition
 * count as well as presence. The last test has nothing to do with the bus and ticks a countdown
 * timer on its own.
 */
#include "game/cooking/level/game_event_dispatcher.h"

#include <gtest/gtest.h>

#include "game/cooking/level/count_down_timer.h"
#include "tests/support/test_game.h"

namespace cooking {

// The requires expression turns a call that does not compile into false, so refusals can be
// asserted as well as acceptances.
template <class Key, class... Args>
constexpr bool CanBeRaisedWith =
    requires(GameEventDispatcher bus, Key key, Args... args) { bus.Dispatch(key, args...); };

static_assert(CanBeRaisedWith<decltype(GameEventConst::C_ProvideFood), int, Ref<Customer>>);
static_assert(!CanBeRaisedWith<decltype(GameEventConst::C_ProvideFood), Ref<Customer>, int>);
static_assert(!CanBeRaisedWith<decltype(GameEventConst::C_ProvideFood)>);
// C_UseBoost carries a BoostTypeEnum, and an int does not convert to an enum by itself.
static_assert(!CanBeRaisedWith<decltype(GameEventConst::C_UseBoost), int>);

struct LevelBusTest : testing::Test, Object {
    void OnPause() { heard.push_back("pause"); }
    void OnCombo(Ref<Customer>, int count) { heard.push_back(Format("combo {0}", count)); }

    TestGame game;
    GameEventDispatcher& bus = GameEventDispatcher::Instance();
    List<Text> heard;
};

TEST_F(LevelBusTest, AnEventRaisedByAListenerIsDeliveredBeforeTheNextListenerHearsTheFirst) {
    bus.AddListener(GameEventConst::C_Combo, this, &LevelBusTest::OnCombo);
    // The nested Dispatch runs to its end inside the outer one, so "combo 3" is in the list before
    // the second food listener is called.
    bus.AddListener(GameEventConst::C_ProvideFood, this,
                    [this](int, Ref<Customer> customer) { bus.Dispatch(GameEventConst::C_Combo, customer, 3); });
    bus.AddListener(GameEventConst::C_ProvideFood, this,
                    [this](int food, Ref<Customer>) { heard.push_back(Format("food {0}", food)); });

    // The robots' event has the same name but another key; were the two mixed up, "food 110" would
    // be heard as well.
    bus.Dispatch(RobotEventConst::C_ProvideFood, 110, nullptr);
    bus.Dispatch(GameEventConst::C_ProvideFood, 120, nullptr);
    EXPECT_EQ(heard, (List<Text>{"combo 3", "food 120"}));
}

TEST_F(LevelBusTest, AnEventReachesTheListenersThatThereWereAlsoWhenOneFails) {
    // The first listener takes off every listener of the fixture, adds a new one and throws. The
    // round under way still reaches OnPause, and "late" is heard from the second round on.
    bus.AddListener(GameEventConst::C_GamePause, this, [this] {
        bus.RemoveListeners(this);
        bus.AddListener(GameEventConst::C_GamePause, this, [this] { heard.push_back("late"); });
        throw Error("broken");
    });
    bus.AddListener(GameEventConst::C_GamePause, this, &LevelBusTest::OnPause);

    bus.Dispatch(GameEventConst::C_GamePause);
    bus.Dispatch(GameEventConst::C_GamePause);
    EXPECT_EQ(heard, (List<Text>{"pause", "late"}));
    EXPECT_EQ(game.errors.size(), 1u);
}

TEST_F(LevelBusTest, AListenerAddedTwiceIsTakenOffOneByOne) {
    bus.AddListener(GameEventConst::C_GamePause, this, &LevelBusTest::OnPause);
    bus.AddListener(GameEventConst::C_GamePause, this, &LevelBusTest::OnPause);
    // Each round takes off one registration, hence 2, 1 and 0 calls; the last removal finds
    // nothing left to take off.
    for (int calls : {2, 1, 0}) {
        heard.clear();
        bus.Dispatch(GameEventConst::C_GamePause);
        EXPECT_EQ(heard.size(), calls);
        bus.RemoveListener(GameEventConst::C_GamePause, this, &LevelBusTest::OnPause);
    }
}

TEST(CountDownTimer, FiresOnceATickAfterMoreThanItsPeriodAndKeepsTheRest) {
    CountDownTimer timer(1);
    // With a period of 1 the sum must exceed it: 1.0 does not fire, 2.5 fires and leaves 1.5, a
    // tick of 0 fires again and leaves 0.5, the next 0 does not, and 0.75 makes 1.25.
    for (auto [seconds, fires] : {std::pair{1.0f, false}, {1.5f, true}, {0, true}, {0, false}, {0.75f, true}})
        EXPECT_EQ(timer.Tick(seconds), fires) << seconds;
}

}  // namespace cooking
