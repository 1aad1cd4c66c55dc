// Values of the player's save. Setting one to something else is reported in one place, from which the save is written.
#pragma once

#include <cstdint>
#include <utility>

#include "engine/base/text.h"

namespace engine {

// What a change asks for beyond being written within a second.
struct SaveUrgency {
    bool writeNow = false;              // to be on disk in the next frame
    bool uploadNow = false;             // to be at the server as soon as possible
    bool writeNowWhenAssigned = false;  // of a list or map: when it is replaced as a whole
};

// What has changed since the last writing; the save manager reads and resets it.
struct SaveChanges {
    uint64_t version = 0;  // one more with every change
    bool writeNow = false;
    bool uploadNow = false;
};
extern SaveChanges saveChanges;

// For what is changed within a record past its saved members.
inline void ReportChange(SaveUrgency urgency = {}) {
    ++saveChanges.version;
    saveChanges.writeNow |= urgency.writeNow;
    saveChanges.uploadNow |= urgency.uploadNow;
}

template <class T>
bool IsSameSaved(const T& a, const T& b) {
    return a == b;
}
inline bool IsSameSaved(const Text& a, const Text& b) { return a.IsNone() == b.IsNone() && a == b; }

// Reads like a T and is set like one: role.Gender = 1. Where only a real T will do, *role.Gender is one. It can't be
// copied, and so neither can a record that has one.
template <class T, bool now>
class SavedValue {
public:
    using Stored = T;
    static constexpr bool writesNow = now;

    SavedValue() = default;
    SavedValue(T first) : value(std::move(first)) {}
    SavedValue(const SavedValue&) = delete;  // a copy's changes would be lost: take a reference, or `*member`
    SavedValue(SavedValue&&) = default;
    SavedValue& operator=(const SavedValue& other) { return *this = other.value; }
    SavedValue& operator=(T next) {
        if (IsSameSaved(value, next)) return *this;
        value = std::move(next);
        ReportChange({.writeNow = now});
        return *this;
    }

    operator const T&() const { return value; }
    const T& operator*() const { return value; }
    const T* operator->() const { return &value; }

    SavedValue& operator+=(const T& other) { return *this = static_cast<T>(value + other); }
    SavedValue& operator-=(const T& other) { return *this = static_cast<T>(value - other); }
    SavedValue& operator|=(const T& other) { return *this = static_cast<T>(value | other); }
    SavedValue& operator&=(const T& other) { return *this = static_cast<T>(value & other); }
    SavedValue& operator++() { return *this = static_cast<T>(value + 1); }
    SavedValue& operator--() { return *this = static_cast<T>(value - 1); }

private:
    T value{};
};

template <class T>
using Saved = SavedValue<T, false>;
template <class T>
using SavedNow = SavedValue<T, true>;  // each change is written in the next frame

}  // namespace engine
