#include "game/core/events/event_dispatcher.h"

namespace core {

namespace {

inline void Deliver(const Listeners& listeners, const BaseEvent& event) {
    void* arguments[] = {const_cast<BaseEvent*>(&event)};
    listeners.Call(arguments);
}

}  // namespace

EventDispatcher::EventDispatcher() : mainThread(__builtin_thread_pointer()) {}

void EventDispatcher::Add(const EventName& type, const Listeners::Listener& listener) {
    std::lock_guard guard(lock);
    listeners[type].Add(listener);
}

void EventDispatcher::Remove(const EventName& type, const Listeners::Listener& listener) {
    std::lock_guard guard(lock);
    Listeners* list = listeners.Find(type);
    if (!list) return;
    list->Remove(listener);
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
    if (__builtin_thread_pointer() != mainThread) {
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
    if (!list || list->Count() == 0) return false;
    Deliver(*list, BaseEvent(type, datas));
    return true;
}

void EventDispatcher::Enqueue(BaseEvent* owned) {
    std::lock_guard guard(lock);
    queue.emplace_back(owned);
    isQueueFilled.store(true, std::memory_order_relaxed);
}

bool EventDispatcher::TakeQueue() {
    if (!isQueueFilled.load(std::memory_order_relaxed)) return false;
    std::lock_guard guard(lock);
    delivering.swap(queue);
    isQueueFilled.store(false, std::memory_order_relaxed);
    return true;
}

void EventDispatcher::Frame() {
    while (TakeQueue()) {
        for (const std::unique_ptr<BaseEvent>& event : delivering)
            if (const Listeners* list = listeners.Find(event->type)) Deliver(*list, *event);
        delivering.clear();
    }
}

}  // namespace core
