/*
 * Keeps the handlers in one list per record type, where `type` is the address of that type's `key`
 * and not a text to read.
 */
#include "game/core/events/event_manager.h"

namespace core {

bool SubjectAggregation::Add(const char* type, HandlerList::Handler handler) {
    std::lock_guard guard(lock);
    handlers[type].Add(std::move(handler));
    return true;
}

bool SubjectAggregation::Remove(const char* type, const HandlerList::Handler& handler) {
    std::lock_guard guard(lock);
    if (HandlerList* list = handlers.Find(type)) list->Remove(handler);
    return true;
}

void SubjectAggregation::UnsubscribeAll(const Object* owner) {
    std::lock_guard guard(lock);
    for (auto& [type, list] : handlers) list.RemoveAll(owner);
}

// For raises outside the main thread: the list is returned by value, and the lock is free again
// before any handler runs.
HandlerList SubjectAggregation::HandlersApart(const char* type) {
    std::lock_guard guard(lock);
    const HandlerList* list = handlers.Find(type);
    return list ? list->Apart() : HandlerList();
}

}  // namespace core
