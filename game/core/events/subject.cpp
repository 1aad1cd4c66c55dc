/*
 * Keeps a record's handlers in a counted vector that isn't changed once it is made. Add, Remove
 * and RemoveAll build a new vector from the handlers whose owners still live and put it in place
 * of the old one, so other copies of the list keep what they had. The count is a plain int, which
 * is why a list bound for another thread must first go through Apart.
 */
#include "game/core/events/subject.h"

#include "engine/base/error.h"

namespace core {

namespace {

// Owner, call and all bytes of the stored code must agree. The kept functor isn't compared.
bool IsSameHandler(const HandlerList::Handler& a, const HandlerList::Handler& b) {
    return a.listener.owner == b.listener.owner && a.listener.call == b.listener.call &&
           std::memcmp(a.listener.code, b.listener.code, sizeof(a.listener.code)) == 0;
}

}  // namespace

void HandlerList::Free(Shared* unused) { delete unused; }

HandlerList HandlerList::Apart() const { return shared ? HandlerList(shared->handlers) : HandlerList(); }

std::vector<HandlerList::Handler> HandlerList::Living() const {
    std::vector<Handler> living;
    if (shared) living = shared->handlers;
    std::erase_if(living, [](const Handler& handler) { return !handler.listener.owner; });
    return living;
}

void HandlerList::Add(Handler handler) {
    std::vector<Handler> changed = Living();
    // A handler that is already known keeps its place in the order.
    if (std::ranges::any_of(changed, [&](const Handler& known) { return IsSameHandler(known, handler); })) return;
    changed.push_back(std::move(handler));
    *this = HandlerList(std::move(changed));
}

void HandlerList::Remove(const Handler& handler) {
    std::vector<Handler> changed = Living();
    std::erase_if(changed, [&](const Handler& known) { return IsSameHandler(known, handler); });
    *this = HandlerList(std::move(changed));
}

void HandlerList::RemoveAll(const Object* owner) {
    std::vector<Handler> changed = Living();
    std::erase_if(changed, [&](const Handler& known) { return known.listener.owner.Get() == owner; });
    *this = HandlerList(std::move(changed));
}

void HandlerList::CallAll(Shared* walked, const void* record) {
    // If a handler unsubscribes itself, Remove puts a new list into the record and gives up the
    // old one, whose count goes from 2 to 1. The loop can finish, and the decrement at the end
    // frees it.
    ++walked->users;  // a handler may change the list of the very record
    void* arguments[] = {const_cast<void*>(record)};
    for (const Handler& handler : walked->handlers) {
        const Listeners::Listener& listener = handler.listener;
        try {
            // Asked anew for each handler, since one that ran earlier in this walk may have
            // destroyed the next one's owner.
            if (Object* owner = listener.owner.Get()) listener.call(owner, listener, arguments);
        } catch (...) {
            LogCaught("an event's handler failed");
        }
    }
    if (--walked->users == 0) Free(walked);
}

}  // namespace core
