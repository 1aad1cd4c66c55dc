// What routines and tasks share: the parameters that they may take, and how they keep their object's memory.
#pragma once

#include <coroutine>
#include <string_view>
#include <type_traits>

namespace engine {

class Component;
class Node;
class Object;

// Keeps the memory of a component while one of its coroutines runs: it may be destroyed at any wait, and the code after
// that wait then still finds its fields.
struct HostPin {
    HostPin() = default;
    explicit HostPin(Component* host);
    ~HostPin();
    HostPin(const HostPin&) = delete;
    HostPin& operator=(const HostPin&) = delete;
    Component* host = nullptr;
    Node* node = nullptr;
};

template <class T>
consteval bool IsLambda() {
    return std::string_view(__PRETTY_FUNCTION__).find("(lambda at") != std::string_view::npos;
}

// A coroutine outlives the call that made it, so it must not keep what ends with the call.
template <class T>
constexpr bool IsKept = !std::is_reference_v<T> && !std::is_same_v<std::remove_cv_t<T>, std::string_view> &&
                        !std::is_convertible_v<T, const Object*>;

// The first one is the object itself when the coroutine is a member, or a lambda (whose type is not complete yet).
template <class First, class... Rest>
constexpr bool CheckCoroutineParameters() {
    using Self = std::remove_cvref_t<First>;
    if constexpr (!IsLambda<Self>()) {
        static_assert(!std::is_reference_v<First> || std::is_class_v<Self>,
                      "take values: a reference is gone after the first wait");
        static_assert(IsKept<Self>, "take a Text instead of a text view, and a Ref instead of a pointer to an object");
    }
    static_assert((IsKept<Rest> && ...),
                  "take values: references, text views and pointers to objects are gone after the first wait; "
                  "take a Text or a Ref instead");
    return true;
}
template <class... Parameters>
    requires(sizeof...(Parameters) == 0)
constexpr bool CheckCoroutineParameters() {
    return true;
}

template <class First>
Component* ComponentToPin(First& first) {
    static_assert(!IsLambda<First>() || std::is_empty_v<First>,
                  "a lambda's captures are gone after the first wait: pass them as parameters");
    if constexpr (std::is_base_of_v<Component, First>) return const_cast<std::remove_const_t<First>*>(&first);
    return nullptr;
}

}  // namespace engine
