// What the two buses share: a listener is an owner and one of its methods, or a small lambda that lives as long as its
// owner. Listeners of events of all types have the same form, so that the lists that hold them are no templates.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/rooms.h"

namespace core {

// The thread in which this was made. Asking costs one instruction.
class MakingThread {
public:
    bool IsCurrent() const { return __builtin_thread_pointer() == thread; }

private:
    const void* thread = __builtin_thread_pointer();
};

class Listeners : public CallbackList {
public:
    using CallbackList::Add;
    using CallbackList::Call;
    using CallbackList::Listener;
    using CallbackList::Remove;

    // Its one argument is a `Carried`, which `Hand::To(code, carried)` passes on in the form that the code takes.
    template <class Carried, class Hand, class Owner, class Code>
    static Listener Make(Owner* owner, Code code) {
        static_assert(std::is_base_of_v<Object, Owner>, "a listener's owner is an Object: it ends with it");
        static_assert(std::is_trivially_copyable_v<Code>, "capture `this`, numbers and Refs only");
        static_assert(sizeof(Code) <= sizeof(Listener::code), "captures too much: keep it in the owner");
        Listener listener{owner, &Invoke<Carried, Hand, typename OwnerOf<Owner, Code>::Type, Code>};
        if constexpr (!std::is_empty_v<Code>) std::memcpy(listener.code, &code, sizeof(Code));
        return listener;
    }

private:
    // A base's method is the same listener, whether the base or a derived class names it.
    template <class Owner, class Code>
    struct OwnerOf {
        using Type = Owner;
    };
    template <class Owner, class Base, class Signature>
        requires std::is_base_of_v<Object, Base>
    struct OwnerOf<Owner, Signature Base::*> {
        using Type = Base;
    };

    template <class Carried, class Hand, class Owner, class Code>
    static void Invoke(Object* owner, const Listener& self, void** arguments) {
        const Carried& carried = *static_cast<const Carried*>(arguments[0]);
        Code code = *reinterpret_cast<const Code*>(self.code);
        if constexpr (std::is_member_function_pointer_v<Code>) {
            Owner* object = static_cast<Owner*>(owner);
            Hand::To([&](const auto&... args) -> decltype((object->*code)(args...)) { (object->*code)(args...); },
                     carried);
        } else {
            Hand::To(code, carried);
        }
    }
};

// What a listener's method or lambda takes: the record's type, or void.
template <class Code>
struct HeardBy : HeardBy<decltype(&Code::operator())> {};
template <class Base>
struct HeardBy<void (Base::*)()> : std::type_identity<void> {};
template <class Base>
struct HeardBy<void (Base::*)() const> : std::type_identity<void> {};
template <class Base, class Record>
struct HeardBy<void (Base::*)(const Record&)> : std::type_identity<Record> {};
template <class Base, class Record>
struct HeardBy<void (Base::*)(const Record&) const> : std::type_identity<Record> {};

template <class Code>
using Heard = typename HeardBy<Code>::type;

}  // namespace core
