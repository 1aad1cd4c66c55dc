// Raising an event, beside the least that any bus by names does: a look-up in a hash table and an indirect call.
// A queued event does that twice, when it is raised and when it is delivered, and is kept on the heap in between.
#include "benchmarks/figures.h"
#include "engine/scene/engine.h"
#include "game/core/events/resource_events.h"
#include "game/core/events/sdk_events.h"

using namespace core;

namespace events_bench {

constexpr int Raises = 100, OtherNames = 200;
constexpr double Level = 1.2;  // level with the baseline, give or take the nanosecond by which runs differ

struct Counter : Object {
    void Count() { ++count; }
    int count = 0;
};

struct BareTable {
    std::unordered_map<std::string, std::function<void()>> listeners;

    void Raise(const std::string& name) const {
        auto found = listeners.find(name);
        if (found != listeners.end()) found->second();
    }
};

Function<void()> Often(auto raise) {
    return [raise] {
        for (int i = 0; i < Raises; ++i) raise();
    };
}

}  // namespace events_bench

FIGURES(Events) {
    using namespace events_bench;
    Engine engine;
    Counter counter;
    BareTable table;
    EventDispatcher& bus = EventDispatcher::Instance();
    for (int i = 0; i < OtherNames; ++i) {
        Text name = Format("OTHER_EVENT_{0}", i);
        bus.AddEventListener(EventName(name), &counter, &Counter::Count);
        table.listeners[name.ToString()] = [&] { counter.Count(); };
    }
    const std::string name(EventEnum::CURRENCY_CHANGED.View());
    table.listeners[name] = [&] { counter.Count(); };
    Function<void()> bare = Often([&] {
        bench::Keep(name);
        table.Raise(name);
    });
    Function<void()> queue = Often([&] { bus.DispatchEvent(ResChangeEvent(ResourceId::Coin, ResHostUI::None)); });
    Function<void()> trigger = Often([] { EventManager::Instance().Trigger<LoginEvent>().Trigger(); });

    bench::Compare("by name, unheard", 1, queue, bare);
    bench::Compare("by type, unheard", 1, trigger, bare);

    bus.AddEventListener(EventEnum::CURRENCY_CHANGED, &counter, &Counter::Count);
    EventManager::Instance().Subscribe<LoginEvent>(&counter, &Counter::Count);
    bench::Compare("by name, heard at once", Level,
                   Often([&] { bus.DispatchEventImmediately(EventEnum::CURRENCY_CHANGED); }), bare);
    bench::Compare("by type, heard", Level, trigger, bare);
    bench::Compare(
        "by name, queued and delivered", 4,
        [&] {
            queue();
            bus.Frame();
        },
        bare);
}
