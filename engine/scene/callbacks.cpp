/*
 * Holds listeners in a counted block that a list shares with the calls walking it. Changing the
 * list during a call swaps in a copy, so the walk goes on over the old block, and whoever lets go
 * last deletes it.
 */
#include "engine/scene/callbacks.h"

#include "engine/base/error.h"

namespace engine {

// Shared between the list and the calls that walk it: whoever changes a list that is being walked makes a copy first.
struct CallbackList::Entries {
    int users = 1;
    std::vector<Listener> listeners;
};

void CallbackList::Release(Entries* entries) {
    if (entries && --entries->users == 0) delete entries;
}

// With one call under way users is 2: the listeners are copied, the old block drops to 1 and is
// deleted when that call ends.
void CallbackList::MakeOwn() {
    if (entries && entries->users == 1) return;
    auto* own = new Entries;
    if (entries) own->listeners = entries->listeners;
    Release(entries);
    entries = own;
}

// Those whose owner is gone don't count.
int CallbackList::Count() const {
    if (!entries) return 0;
    auto isLiving = [](const Listener& listener) { return static_cast<bool>(listener.owner); };
    return static_cast<int>(std::ranges::count_if(entries->listeners, isLiving));
}

void CallbackList::Clear() { Release(std::exchange(entries, nullptr)); }

void CallbackList::Add(const Listener& listener) {
    MakeOwn();
    std::vector<Listener>& listeners = entries->listeners;
    // A list that lives long would else keep every window that ever listened.
    if (listeners.size() == listeners.capacity())
        std::erase_if(listeners, [](const Listener& old) { return !old.owner; });
    listeners.push_back(listener);
}

void CallbackList::Remove(const Listener& wanted) {
    if (!entries) return;
    for (size_t i = entries->listeners.size(); i-- > 0;) {
        const Listener& listener = entries->listeners[i];
        if (listener.owner != wanted.owner || listener.call != wanted.call) continue;
        // Make leaves the bytes beyond the method zero, so the whole array can be compared.
        if (std::memcmp(listener.code, wanted.code, sizeof(wanted.code)) != 0) continue;
        // May replace the block. The copy has the same order, so i still fits.
        MakeOwn();
        entries->listeners.erase(entries->listeners.begin() + i);
        break;
    }
    if (Count() == 0) Clear();
}

void CallbackList::RemoveAll(const Object* owner) {
    if (!entries) return;
    MakeOwn();
    std::erase_if(entries->listeners, [&](const Listener& listener) { return listener.owner == Ref<Object>(owner); });
    if (Count() == 0) Clear();
}

// Needs a block, which operator() checks with IsEmpty. After the loop only the local pointer is
// used, so a listener may clear the list.
bool CallbackList::Call(void** arguments) const {
    Entries* walked = entries;
    ++walked->users;
    bool wasHeard = false;
    for (const Listener& listener : walked->listeners) {
        // Asked anew for each listener, since an earlier one may have ended this owner.
        Object* owner = listener.owner.Get();
        if (!owner) continue;
        wasHeard = true;
        try {
            listener.call(owner, listener, arguments);
        } catch (...) {
            LogCaught("a listener failed");
        }
    }
    if (--walked->users == 0) [[unlikely]]
        delete walked;
    return wasHeard;
}

}  // namespace engine
