/*
 * Exercises the event bus on which the type of a record selects its handlers. A record is taken
 * from the bus with Trigger, filled with Data and sent with a final Trigger, or with
 * TriggerInMainThread from a worker. It brings along the handlers that were subscribed when it was
 * handed out, so subscribing has to come first. The handlers append to one string, which the tests
 * compare.
 */
#include "game/core/events/event_manager.h"

#include <gtest/gtest.h>

#include <thread>

#include "game/core/events/component_subject.h"
#include "game/core/events/sdk_events.h"
#include "tests/support/test_game.h"

namespace core {
namespace {

struct FileEar : Object, IEventHandler<DownloadFileEvent> {
    void OnNotify(const DownloadFileEvent& event) override { heard += event.name + " "; }
    void OnResolved(const ProfileResolvedEvent& event) { heard += event.server ? "server " : "local "; }
    void OnLogin() { heard += "login "; }
    std::string heard;
};

struct TypedBus : testing::Test {
    TestGame game;
    EventManager& bus = EventManager::Instance();
    FileEar ear;

    // Returns a filled record that has not been sent; its handlers are fixed at this point, and
    // the caller still has to trigger it.
    DownloadFileEvent Finished(Text name) { return bus.Trigger<DownloadFileEvent>().Data(name, "finish", 1); }
};

TEST_F(TypedBus, HandlersHearTheirTypeOnceUntilTheyLeave) {
    // Leaving without having subscribed counts as success.
    EXPECT_TRUE(bus.Unsubscribe<DownloadFileEvent>(&ear));
    Finished("unheard").Trigger();
    // The second round of subscriptions must add nothing, or the first raise would be heard twice.
    // It gives "map server login ", the second raise only "login ", and the third nothing.
    for (int twice = 0; twice < 2; ++twice) {
        bus.Subscribe<DownloadFileEvent>(&ear);
        bus.Subscribe(&ear, &FileEar::OnResolved);
        bus.Subscribe<LoginEvent>(&ear, &FileEar::OnLogin);
    }
    auto raiseAll = [&] {
        Finished("map").Trigger();
        bus.Trigger<ProfileResolvedEvent>().Data(true).Trigger();
        bus.Trigger<LoginEvent>().Trigger();
    };
    raiseAll();
    bus.Unsubscribe(&ear, &FileEar::OnResolved);
    bus.Unsubscribe<DownloadFileEvent>(&ear);
    raiseAll();
    bus.UnsubscribeAll(&ear);
    raiseAll();
    EXPECT_EQ(ear.heard, "map server login login ");
}

TEST_F(TypedBus, ARecordKeepsTheHandlersThatItWasHandedOutWith) {
    auto functor = bus.Subscribe<DownloadFileEvent>([&](const DownloadFileEvent& event) { ear.OnNotify(event); });
    DownloadFileEvent early = Finished("early");
    bus.Unsubscribe(functor);
    // This record was handed out after the handler left, so nobody hears it, while the early one
    // still reaches that handler.
    Finished("late").Trigger();
    early.Trigger();
    // The clone still reaches the handler but brings no name, which leaves the second space in the
    // expected text.
    early.Clone().Trigger();
    EXPECT_EQ(ear.heard, "early  ");
}

TEST_F(TypedBus, HandlersThatFailOrAreGoneHarmNobody) {
    auto gone = std::make_unique<FileEar>();
    bus.Subscribe<DownloadFileEvent>(gone.get());
    bus.Subscribe<DownloadFileEvent>(&ear, [] { throw Error("no disk"); });
    bus.Subscribe<DownloadFileEvent>(&ear);
    // Destroyed without unsubscribing; the bus has to skip it. The next handler throws, which is
    // logged, and the last one still hears the record.
    gone.reset();
    Finished("map").Trigger();
    EXPECT_EQ(ear.heard, "map ");
    EXPECT_NE(game.log.back().View().find("no disk"), TextView::npos);
}

TEST_F(TypedBus, AWorkersRecordsReachTheMainThreadInOrder) {
    bus.Subscribe<DownloadFileEvent>(&ear);
    std::thread([&] {
        Finished("one").TriggerInMainThread();
        Finished("two").TriggerInMainThread();
    }).join();
    // Nothing may run on the worker's thread; the records wait for the tick.
    EXPECT_EQ(ear.heard, "");
    game.Tick();
    EXPECT_EQ(ear.heard, "one two ");
}

TEST_F(TypedBus, ANodeHasABusOfItsOwn) {
    Ref<Node> node = Node::Create("Pack");
    // A node without a ComponentSubject cannot take handlers, so the call fails and logs the
    // node's name.
    EXPECT_FALSE(ComponentSubjectExtension::Subscribe<DownloadFileEvent>(node, &ear));
    EXPECT_NE(game.log.back().View().find("Pack"), TextView::npos);
    node->Add<ComponentSubject>();
    EXPECT_TRUE(ComponentSubjectExtension::Subscribe<DownloadFileEvent>(node, &ear));
    Finished("everybody's").Trigger();
    // A null node still yields a record that can be filled and triggered, only without handlers.
    ComponentSubjectExtension::Notification<DownloadFileEvent>(nullptr).Data("nobody's", "finish", 1).Trigger();
    ComponentSubjectExtension::Notification<DownloadFileEvent>(node).Data("own", "finish", 1).Trigger();
    EXPECT_EQ(ear.heard, "own ");
}

TEST_F(TypedBus, RecordsTidyWhatTheyAreGiven) {
    EXPECT_EQ(AdsOnCurrencySpend().Data("x", -5).cut, 0);
    // Keys are case sensitive: "Route" does not fill the route, but it stays in the raw data.
    DeepLinkEvent link = DeepLinkEvent().Data({{"Route", "shop"}, {"content", "gems"}});
    EXPECT_TRUE(link.route.IsNone());
    EXPECT_EQ(link.content, "gems");
    EXPECT_EQ(link.rawData.size(), 2);
}

}  // namespace
}  // namespace core
