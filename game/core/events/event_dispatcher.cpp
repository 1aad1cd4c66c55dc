/*
 * Holds the listeners by event name and hands queued events to them once a frame. The main thread
 * raises straight into `queue`; other threads leave their events in `arrived`, under the lock,
 * until the main thread takes them over. An event that is raised immediately passes by both and
 * runs its listeners on the spot.
 */
#include "game/core/events/event_dispatcher.h"

namespace core {

namespace {

inline bool Deliver(const Listeners& listeners, const BaseEvent& event) {
    // The call takes untyped, non-const pointers; Invoke reads this one back as a const BaseEvent,
    // so listeners still cannot change the event.
    void* arguments[] = {const_cast<BaseEvent*>(&event)};
    return listeners.Call(arguments);
}

}  // namespace

void EventDispatcher::Add(const EventName& type, const Listeners::Listener& listener) {
    std::lock_guard guard(lock);
    listeners[type].Add(listener);
}

void EventDispatcher::Remove(const EventName& type, const Listeners::Listener& listener) {
    std::lock_guard guard(lock);
    Listeners* list = listeners.Find(type);
    if (!list) return;
    list->Remove(listener);
    // Other threads ask IsHeard only whether the name has an entry, so an empty list left here
    // would have them queue events for nobody.
    if (list->IsEmpty()) listeners.erase(type);
}

void EventDispatcher::RemoveEventListeners(const Object* owner) {
    std::lock_guard guard(lock);
    for (auto& [type, list] : listeners) list.RemoveAll(owner);
    listeners.RemoveIf([](const auto& entry) { return entry.value.IsEmpty(); });
}

void EventDispatcher::clearEvent() {
    std::lock_guard guard(lock);
    listeners.clear();
}

bool EventDispatcher::IsHeard(const EventName& type) {
    if (!mainThread.IsCurrent()) {
        std::lock_guard guard(lock);
        return listeners.contains(type);  // whether their owners still live, only the main thread may ask
    }
    const Listeners* list = listeners.Find(type);
    return list && list->Count() > 0;
}

bool EventDispatcher::DispatchEvent(const EventName& type, EventData datas) {
    if (!IsHeard(type)) return false;
    Enqueue(new BaseEvent(type, datas));
    return true;
}

bool EventDispatcher::DispatchEventImmediately(const EventName& type, EventData datas) {
    const Listeners* list = listeners.Find(type);
    return list && Deliver(*list, BaseEvent(type, datas));
}

void EventDispatcher::Enqueue(BaseEvent* owned) {
    if (mainThread.IsCurrent()) {
        // What other threads have already left goes in first, so it stays ahead of this event.
        if (haveArrived) TakeArrived();
        queue.emplace_back(owned);
        return;
    }
    std::lock_guard guard(lock);
    arrived.emplace_back(owned);
    haveArrived = true;
}

void EventDispatcher::TakeArrived() {
    std::lock_guard guard(lock);
    for (std::unique_ptr<BaseEvent>& event : arrived) queue.push_back(std::move(event));
    arrived.clear();
    // Cleared under the lock that also guards setting it, so an event that arrives right after
    // this sets it anew and is not forgotten.
    haveArrived = false;
}

void EventDispatcher::Frame() {
    if (haveArrived) TakeArrived();
    while (!queue.empty()) {
        // Listeners may raise events, which grows `queue`; walking a separate vector keeps this
        // loop's iterators valid. If a listener of A raises B, B is delivered in the next round of
        // the outer loop.
        delivering.swap(queue);
        for (const std::unique_ptr<BaseEvent>& event : delivering)
            if (const Listeners* list = listeners.Find(event->type)) Deliver(*list, *event);
        delivering.clear();
    }
}

}  // namespace core
