#include "game/core/events/subject.h"

#include "engine/base/error.h"

namespace core {

namespace {

bool IsSameHandler(const HandlerList::Handler& a, const HandlerList::Handler& b) {
    return a.listener.owner == b.listener.owner && a.listener.call == b.listener.call &&
           std::memcmp(a.listener.code, b.listener.code, sizeof(a.listener.code)) == 0;
}

}  // namespace

std::vector<HandlerList::Handler> HandlerList::Living() const {
    std::vector<Handler> living;
    if (handlers) living = *handlers;
    std::erase_if(living, [](const Handler& handler) { return !handler.listener.owner; });
    return living;
}

void HandlerList::Add(Handler handler) {
    std::vector<Handler> changed = Living();
    if (std::ranges::any_of(changed, [&](const Handler& known) { return IsSameHandler(known, handler); })) return;
    changed.push_back(std::move(handler));
    handlers = std::make_shared<std::vector<Handler>>(std::move(changed));
}

void HandlerList::Remove(const Handler& handler) {
    std::vector<Handler> changed = Living();
    std::erase_if(changed, [&](const Handler& known) { return IsSameHandler(known, handler); });
    handlers = std::make_shared<std::vector<Handler>>(std::move(changed));
}

void HandlerList::RemoveAll(const Object* owner) {
    std::vector<Handler> changed = Living();
    std::erase_if(changed, [&](const Handler& known) { return known.listener.owner.Get() == owner; });
    handlers = std::make_shared<std::vector<Handler>>(std::move(changed));
}

void HandlerList::Call(const void* record) const {
    std::shared_ptr walked = handlers;  // a handler may change the list of the very record
    if (!walked) return;
    void* arguments[] = {const_cast<void*>(record)};
    for (const Handler& handler : *walked) {
        const Listeners::Listener& listener = handler.listener;
        if (Object* owner = listener.owner.Get())
            Guarded("an event's handler failed", [&] { listener.call(owner, listener, arguments); });
    }
}

}  // namespace core
