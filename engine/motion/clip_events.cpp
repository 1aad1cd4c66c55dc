/*
 * Holds, for one node, the callbacks that want to hear clip events and the events that states are
 * expected to raise. Add and Expect fill the two lists, Tell runs the callbacks, and ExpectedOf
 * merges what was expected of a state without doubles.
 */
#include "engine/motion/clip_events.h"

#include "engine/base/error.h"

namespace engine {

void ClipListeners::Add(Ref<Component> owner, TextView event, Function<void(const Text&)> code) {
    // Tell only skips listeners whose owner is gone; here they are swept out.
    std::erase_if(listeners,
                  [&](const Listener& old) { return !old.owner || (old.owner == owner && old.event == event); });
    listeners.push_back({owner, event, std::move(code)});
}

void ClipListeners::Expect(TextView state, std::vector<Text> events) {
    std::erase_if(expectations, [&](const Expectation& old) { return old.state == state && old.events == events; });
    expectations.push_back({state, std::move(events)});
}

void ClipListeners::Tell(TextView event, const Text& text) const {
    // A copy is walked, since a callback may add a listener and so move the list.
    for (const Listener& listener : std::vector(listeners))
        if (listener.owner && listener.event == event) Guarded("a clip event failed", [&] { listener.code(text); });
}

std::vector<Text> ClipListeners::ExpectedOf(TextView state) const {
    std::vector<Text> events;
    for (const Expectation& expectation : expectations)
        for (const Text& event : expectation.events)
            if (expectation.state == state && !std::ranges::count(events, event)) events.push_back(event);
    return events;
}

void ExpectClipEvents(Component* receiver, TextView state, std::vector<Text> events) {
    receiver->node->GetOrAdd<ClipListeners>()->Expect(state, std::move(events));
}

}  // namespace engine
