// A value that may be none, kept apart from its owner: a member of a record that an answer may lack, or a record within
// a record of its own type.
#pragma once

#include <utility>

#include "engine/base/list.h"

namespace engine {

[[noreturn]] void RaiseNone();

// Copies copy the value.
template <class T>
class Boxed {
public:
    Boxed() = default;
    Boxed(T value) : place(new T(std::move(value))) {}
    Boxed(const Boxed& other) : place(other.place ? new T(*other.place) : nullptr) {}
    Boxed(Boxed&& other) noexcept : place(std::exchange(other.place, nullptr)) {}
    Boxed& operator=(Boxed other) noexcept {
        std::swap(place, other.place);
        return *this;
    }
    ~Boxed() { delete place; }

    bool IsNone() const { return !place; }
    explicit operator bool() const { return place; }
    // On none, an error.
    T& operator*() { return place ? *place : (RaiseNone(), *place); }
    const T& operator*() const { return const_cast<Boxed&>(*this).operator*(); }
    T* operator->() { return &**this; }
    const T* operator->() const { return &**this; }

    friend bool operator==(const Boxed& a, const Boxed& b) {
        return a.place && b.place ? *a.place == *b.place : a.place == b.place;
    }

private:
    T* place = nullptr;
};

template <class T>
inline constexpr bool MovesAsBytes<Boxed<T>> = true;

}  // namespace engine
