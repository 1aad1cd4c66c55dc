/*
 * Exercises the event bus that finds listeners by an event's name. Listeners append what they hear
 * to a string, so a test can compare both who was called and in which order. Queued events wait
 * for the next tick of the game, and HeardInAFrame runs that tick and empties the string for the
 * next check. The dispatch calls return whether anybody was listening when the event was raised.
 */
#include "game/core/events/event_dispatcher.h"

#include <gtest/gtest.h>

#include <thread>

#include "game/core/events/activity_events.h"
#include "game/core/events/app_events.h"
#include "game/core/events/cooking_events.h"
#include "game/core/events/home_events.h"
#include "game/core/events/progress_events.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/social_events.h"
#include "game/core/events/store_events.h"
#include "tests/support/test_game.h"

namespace core {
namespace {

// The handlers cover the forms of callback that the bus takes: the base event, a specific record,
// or no argument at all.
struct BusEar : Object {
    void OnNamed(const BaseEvent& event) { heard += Format("{0} ", event.type.View()); }
    void OnBare() { heard += "bare "; }
    void OnResChange(const ResChangeEvent& event) {
        heard +=
            Format("{0},{1},{2} ", NameOf(event.CurrencyId), event.IgnoreNumber, event.AnimateChange ? "on" : "off");
    }
    void OnActivity(const ActivityUpdateEvent&) { heard += "activity "; }
    std::string heard;
};

// Members are built in this order and destroyed in reverse, so the game exists before the bus is
// asked for and is still there when the ear goes.
struct GameBus : testing::Test {
    TestGame game;
    EventDispatcher& bus = EventDispatcher::Instance();
    BusEar ear;

    std::string HeardInAFrame() {
        game.Tick();
        return std::exchange(ear.heard, {});
    }
};

TEST_F(GameBus, QueuedEventsComeWithTheFrameInTheirOrderAndImmediateOnesBefore) {
    bus.AddEventListener("A", &ear, &BusEar::OnNamed);
    bus.AddEventListener("B", &ear, &BusEar::OnNamed);
    bus.AddEventListener("C", &ear, &BusEar::OnNamed);
    // Raises C in the middle of a delivery. The immediate A is heard first, then the queue runs B,
    // the waiting A and finally C, which joined behind it but still comes in the same frame.
    bus.AddEventListener("B", &ear, [this] { bus.DispatchEvent("C"); });
    EXPECT_TRUE(bus.DispatchEvent("B"));
    EXPECT_TRUE(bus.DispatchEvent(BaseEvent("A")));
    EXPECT_EQ(ear.heard, "");
    EXPECT_TRUE(bus.DispatchEventImmediately("A"));
    EXPECT_EQ(HeardInAFrame(), "A B A C ");
    EXPECT_EQ(HeardInAFrame(), "");
}

TEST_F(GameBus, WhatNobodyListensToIsLost) {
    {
        // The listener dies without removing itself, and from then on the bus must treat A as
        // unheard.
        BusEar gone;
        bus.AddEventListener("A", &gone, &BusEar::OnNamed);
    }
    EXPECT_FALSE(bus.DispatchEvent("A"));
    EXPECT_FALSE(bus.DispatchEventImmediately("A"));
    EXPECT_FALSE(bus.DispatchEvent("B"));
    // Listening now is too late: an event that had no listener when it was raised was never
    // queued.
    bus.AddEventListener("A", &ear, &BusEar::OnNamed);
    bus.AddEventListener("B", &ear, &BusEar::OnNamed);
    EXPECT_EQ(HeardInAFrame(), "");

    bus.DispatchEvent("A");
    // A was queued while somebody listened, but the listener is gone when its turn comes.
    bus.RemoveEventListener("A", &ear, &BusEar::OnNamed);
    EXPECT_EQ(HeardInAFrame(), "");

    bus.DispatchEvent("B");
    // Drops the waiting B and the listeners as well, which is why the next dispatch returns false.
    bus.clearEvent();
    EXPECT_FALSE(bus.DispatchEvent("B"));
    EXPECT_EQ(HeardInAFrame(), "");
}

TEST_F(GameBus, RemovingTakesTheLatestEqualListener) {
    struct LongEar : BusEar {
    } longEar;
    bus.AddEventListener("A", &longEar, &LongEar::OnNamed);
    bus.AddEventListener("A", &longEar, &LongEar::OnBare);
    bus.AddEventListener("A", &longEar, &LongEar::OnNamed);
    bus.DispatchEventImmediately("A");
    // The method is inherited, so naming it through the base class must match the registration
    // made through LongEar. The listeners were named, bare, named; taking the last leaves "A bare
    // ", whereas taking the first would leave "bare A ".
    bus.RemoveEventListener("A", static_cast<BusEar*>(&longEar), &BusEar::OnNamed);
    // This ear never registered, so nothing may change.
    bus.RemoveEventListener("A", &ear, &BusEar::OnBare);
    bus.DispatchEventImmediately("A");
    EXPECT_EQ(longEar.heard, "A bare A A bare ");
}

TEST_F(GameBus, AnEventReachesThoseWhoListenedWhenItsTurnCame) {
    bus.AddEventListener("A", &ear, [this] {
        // The listener removes itself and its neighbour while A is being delivered. The neighbour
        // still hears this first A, because the listeners were settled when its turn came; the
        // second A, though queued earlier, finds only the new bare listener.
        bus.RemoveEventListeners(&ear);
        bus.AddEventListener("A", &ear, &BusEar::OnBare);
    });
    bus.AddEventListener("A", &ear, &BusEar::OnNamed);
    bus.DispatchEvent("A");
    bus.DispatchEvent("A");
    EXPECT_EQ(HeardInAFrame(), "A bare ");
}

TEST_F(GameBus, RecordsKnowTheirNames) {
    // No name is given here, since the record type in the method's signature supplies it.
    bus.AddEventListener(&ear, &BusEar::OnResChange);
    bus.AddEventListener(&ear, &BusEar::OnActivity);
    bus.AddEventListener(EventEnum::GDPR_ACCEPTED, &ear, &BusEar::OnNamed);
    bus.AddEventListener(EventEnum::DECORATION_CHECK_TASK, &ear, &BusEar::OnNamed);
    bus.DispatchEvent(ResChangeEvent(ResourceId::BattlePassEventCoin_12, ResHostUI::None));
    // A bare name also reaches a listener that is registered for a record type.
    bus.DispatchEvent(EventEnum::ACTIVITY_UPDATE);
    bus.DispatchEvent(PrivacyAcceptedEvent());
    // Names match by their text, even when it is put together at run time. The constant
    // DECORATION_CHECK_TASK carries the text DECORATION_CHECK_STORY, just as GDPR_ACCEPTED carries
    // PRIVACY_ACCEPTED.
    bus.DispatchEvent(EventName(Text("DECORATION_") + "CHECK_STORY"));
    EXPECT_EQ(HeardInAFrame(), "BattlePassEventCoin_12,0,on activity PRIVACY_ACCEPTED DECORATION_CHECK_STORY ");

    bus.RemoveEventListener(&ear, &BusEar::OnResChange);
    EXPECT_FALSE(bus.DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::Shop)));
}

TEST_F(GameBus, AListenerThatAsksForWhatIsNotCarriedFailsAlone) {
    const EventName& name = EventEnum::CURRENCY_CHANGED;
    // Three listeners fail in turn: this one wants a record where loose values were sent, the next
    // reads the number 7 as a bool, and the third asks for index 2 of two values. Each leaves one
    // log line, and the last listener still gets its turn.
    bus.AddEventListener(&ear, &BusEar::OnResChange);
    bus.AddEventListener(name, &ear, [](const BaseEvent& event) { event.Data<bool>(0); });
    bus.AddEventListener(name, &ear, [](const BaseEvent& event) { event.Data<int>(2); });
    bus.AddEventListener(name, &ear, [this](const BaseEvent& event) {
        ear.heard += Format("{0} {1}", event.Data<int>(0), event.Data<Text>(1));
    });
    bus.DispatchEvent(name, {7, Text("eggs")});
    game.log.clear();
    EXPECT_EQ(HeardInAFrame(), "7 eggs");
    EXPECT_EQ(game.log.size(), 3u);
}

TEST_F(GameBus, OtherThreadsRaiseWhileListenersComeAndGo) {
    constexpr int Raises = 500;
    int next = 0;
    // Counts an event only if its number is the next one due, so a lost or swapped event stops the
    // count short of 500.
    bus.AddEventListener("A", &ear, [&next](const BaseEvent& event) { next += event.Data<int>() == next; });
    std::thread worker([this] {
        for (int i = 0; i < Raises; ++i) bus.DispatchEvent("A", {i});
    });
    for (int i = 0; i < 100; ++i) {
        bus.AddEventListener(EventName(Format("B{0}", i)), &ear, &BusEar::OnBare);
        game.Tick();
    }
    // Joining before the last tick ensures that whatever is still queued gets delivered.
    worker.join();
    game.Tick();
    EXPECT_EQ(next, Raises);
}

}  // namespace
}  // namespace core
