// Listeners with priorities, the lowest first, each at most once. Unlike Callbacks, one that is removed during a call
// is not reached by it any more. One that is added waits for the next outermost call; one that fails is logged.
#pragma once

#include "engine/base/error.h"
#include "game/second_game/framework/handler.h"
#include "game/second_game/framework/priority_list.h"

namespace second_game {

template <class... Args>
class NiceDelegate {
public:
    using Listener = Handler<Args...>;

    void AddListener(const Listener& listener, int priority = 0) {
        if (!listener || delegates.Contains(listener) || toAdd.Contains(listener)) return;
        (calls > 0 ? toAdd : delegates).Enqueue(listener, priority);
    }
    void RemoveListener(const Listener& listener) {
        delegates.ResetItem(listener, {});
        toAdd.RemoveAll(listener);
        DropBlanks();
    }
    void Clear() {
        for (const auto& entry : delegates) delegates.ResetItem(entry.Item, {});
        toAdd.Clear();
        DropBlanks();
    }
    NiceDelegate& operator+=(const Listener& listener) { return AddListener(listener), *this; }
    NiceDelegate& operator-=(const Listener& listener) { return RemoveListener(listener), *this; }

    void Invoke(Args... args) {
        if (calls++ == 0) {
            for (const auto& entry : toAdd) delegates.Enqueue(entry.Item, entry.Priority);
            toAdd.Clear();
        }
        for (const auto& entry : delegates) Guarded("a listener failed", [&] { entry.Item(args...); });
        --calls;
        DropBlanks();
    }

private:
    void DropBlanks() {
        if (calls == 0) delegates.RemoveAll([](const PriorityNode<Listener>& entry) { return !entry.Item; });
    }

    PriorityList<Listener> delegates, toAdd;
    int calls = 0;  // under way, nested ones included
};

}  // namespace second_game
