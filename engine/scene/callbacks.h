// Lists of listeners. A listener is known by its owner and method, so that it can be taken off again:
//
//     buy->clicked.Add(this, &ShopPanel::OnBuy);
//     buy->clicked.Remove(this, &ShopPanel::OnBuy);
//
// A call walks the list as it stood when the call began. Listeners whose owner is gone are skipped; an error in one is
// logged and the next one runs.
#pragma once

#include <cstring>
#include <type_traits>

#include "engine/scene/object.h"

namespace engine {

// The list itself, whatever the arguments are.
class CallbackList {
public:
    CallbackList() = default;
    CallbackList(const CallbackList&) {}  // a copied object has listeners of its own
    CallbackList& operator=(const CallbackList&) { return *this; }
    ~CallbackList() { Clear(); }

    bool IsEmpty() const { return !entries; }
    int Count() const;
    void Clear();
    void RemoveAll(const Object* owner);

protected:
    struct Listener {
        Ref<Object> owner;
        void (*call)(Object* owner, const Listener& listener, void** arguments) = nullptr;
        alignas(8) char code[32] = {};
    };
    void Add(const Listener& listener);
    void Remove(const Listener& listener);  // the latest equal one
    bool Call(void** arguments) const;      // false when nobody was there

private:
    struct Entries;
    static void Release(Entries* entries);
    void MakeOwn();
    Entries* entries = nullptr;
};

template <class... Args>
class Callbacks : public CallbackList {
public:
    template <class Owner, class Base>
    void Add(Owner* owner, void (Base::*method)(Args...)) {
        CallbackList::Add(Make(owner, method));
    }
    template <class Owner, class Base>
    void Remove(Owner* owner, void (Base::*method)(Args...)) {
        CallbackList::Remove(Make(owner, method));
    }
    // A lambda lives as long as its owner; take it off with RemoveAll(owner). It may capture `this`, numbers and Refs.
    template <class Owner, class Code>
        requires std::is_invocable_v<Code&, Args...>
    void Add(Owner* owner, Code code) {
        static_assert(std::is_trivially_copyable_v<Code>, "capture `this`, numbers and Refs only");
        static_assert(sizeof(Code) <= sizeof(Listener::code), "captures too much: keep it in the owner");
        Listener listener{owner, [](Object*, const Listener& self, void** arguments) {
                              Code code = *reinterpret_cast<const Code*>(self.code);
                              Spread(code, arguments, std::index_sequence_for<Args...>());
                          }};
        std::memcpy(listener.code, &code, sizeof(Code));
        CallbackList::Add(listener);
    }
    template <class Owner, class Base>
    void ReplaceAll(Owner* owner, void (Base::*method)(Args...)) {
        Clear();
        Add(owner, method);
    }

    void operator()(Args... args) const {
        if (IsEmpty()) return;
        void* arguments[] = {const_cast<void*>(static_cast<const void*>(&args))..., nullptr};
        Call(arguments);
    }

private:
    template <class Owner, class Base>
    static Listener Make(Owner* owner, void (Base::*method)(Args...)) {
        using Method = void (Base::*)(Args...);
        Listener listener{owner, [](Object* owner, const Listener& self, void** arguments) {
                              Method method;
                              std::memcpy(&method, self.code, sizeof(Method));
                              auto call = [&](auto&... args) { (static_cast<Owner*>(owner)->*method)(args...); };
                              Spread(call, arguments, std::index_sequence_for<Args...>());
                          }};
        std::memcpy(listener.code, &method, sizeof(Method));
        return listener;
    }
    template <class Code, size_t... I>
    static void Spread(Code& code, [[maybe_unused]] void** arguments, std::index_sequence<I...>) {
        code(*static_cast<std::remove_reference_t<Args>*>(arguments[I])...);
    }
};

}  // namespace engine
