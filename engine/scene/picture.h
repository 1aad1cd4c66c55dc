// Whatever changes the picture says so. A frame in which nobody did shows the last picture again.
#pragma once

#include <cstdint>
#include <utility>

namespace engine {

extern uint64_t pictureChanges;
inline void PictureChanged() { ++pictureChanges; }

// A value that can be seen. It reads and writes like the value itself: `image->colour = red;`. Another value changes
// the picture.
template <class T>
class Shown {
public:
    Shown() = default;
    explicit Shown(T initial) : stored(std::move(initial)) {}
    Shown(const Shown&) = default;
    Shown& operator=(T value) {
        if (!(stored == value)) PictureChanged();
        stored = std::move(value);
        return *this;
    }
    Shown& operator=(const Shown& other) { return *this = other.stored; }
    Shown& operator+=(const T& value) { return *this = stored + value; }
    Shown& operator-=(const T& value) { return *this = stored - value; }

    operator const T&() const { return stored; }
    const T& operator*() const { return stored; }
    const T* operator->() const { return &stored; }

private:
    friend class FieldList;
    T stored{};
};

}  // namespace engine
