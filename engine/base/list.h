// A row of values, used like std::vector, with the habits of the game: counts are int, an index that is not there
// raises an error, and a list that was never set is none, which reads as empty.
#pragma once

#include <cstddef>
#include <cstdint>
#include <cstdlib>
#include <initializer_list>
#include <iterator>
#include <new>
#include <type_traits>
#include <utility>

namespace engine {

// Whether a value may be moved by copying its bytes and forgetting the old place.
template <class T>
inline constexpr bool MovesAsBytes = std::is_trivially_copyable_v<T>;

// What lists of all types share. Sizes are those of one element.
class ListStore {
    friend struct ValueAccess;  // which knows the elements only at run time

public:
    int size() const { return count; }
    bool empty() const { return count == 0; }
    bool IsNone() const { return !items; }
    // Empty, if it was none.
    void MakePresent() {
        if (!items) items = emptyItems;
    }

protected:
    // Moves elements to another place, which may overlap; none where copying the bytes will do.
    using Mover = void (*)(void* to, void* from, int count);

    void Reserve(int wanted, size_t size, Mover move);
    void OpenGap(int index, int width, size_t size, Mover move);   // counts it
    void CloseGap(int index, int width, size_t size, Mover move);  // of elements that are destroyed already
    void FreeItems() {
        if (room > 0) std::free(items);
    }
    void CheckIndex(int64_t index) const {
        if (static_cast<uint64_t>(index) >= static_cast<uint64_t>(count)) RaiseIndex(index, count);
    }
    void CheckRange(int64_t first, int64_t last) const {
        if (first < 0 || first > last || last > count) RaiseIndex(first < 0 || first > count ? first : last, count);
    }
    [[noreturn]] static void RaiseIndex(int64_t index, int count);

    static char emptyItems[];  // where a list points that is empty but not none
    void* items = nullptr;
    int count = 0;
    int room = 0;
};

// References and iterators hold until the list grows or what stands before them is removed, as in std::vector.
template <class T>
class List : public ListStore {
public:
    using value_type = T;
    using size_type = int;
    using difference_type = std::ptrdiff_t;
    using reference = T&;
    using const_reference = const T&;
    using iterator = T*;
    using const_iterator = const T*;

    List() = default;
    explicit List(int size) { resize(size); }
    List(int size, const T& value) { assign(size, value); }
    List(std::initializer_list<T> values) : List(values.begin(), values.end()) {}
    template <std::input_iterator Iterator>
    List(Iterator first, Iterator last) {
        clear();
        for (; first != last; ++first) emplace_back(*first);
    }
    List(const List& other) {
        if (!other.IsNone()) insert(end(), other.begin(), other.end());
    }
    List(List&& other) noexcept { swap(other); }
    List& operator=(List other) noexcept {
        swap(other);
        return *this;
    }
    ~List() {
        Destroy(0, count);
        FreeItems();
    }

    T* begin() { return static_cast<T*>(items); }
    T* end() { return begin() + count; }
    const T* begin() const { return static_cast<const T*>(items); }
    const T* end() const { return begin() + count; }
    T* data() { return begin(); }
    const T* data() const { return begin(); }

    T& operator[](int64_t index) { return CheckIndex(index), begin()[index]; }
    const T& operator[](int64_t index) const { return CheckIndex(index), begin()[index]; }
    T& front() { return (*this)[0]; }
    const T& front() const { return (*this)[0]; }
    T& back() { return (*this)[count - 1]; }
    const T& back() const { return (*this)[count - 1]; }

    void push_back(T value) { emplace_back(std::move(value)); }
    template <class... Args>
    T& emplace_back(Args&&... args) {
        if (count < room) {
            T* place = new (end()) T(std::forward<Args>(args)...);
            ++count;
            return *place;
        }
        T value(std::forward<Args>(args)...);  // first, since it may be made from an element that moves now
        Reserve(count + 1, sizeof(T), Move());
        return *new (begin() + count++) T(std::move(value));
    }
    void pop_back() { RemoveAt(count - 1); }

    T* insert(const T* place, T value) {
        int index = static_cast<int>(place - begin());
        OpenGap(index, 1, sizeof(T), Move());
        return new (begin() + index) T(std::move(value));
    }
    template <std::forward_iterator Iterator>
    T* insert(const T* place, Iterator first, Iterator last) {
        int index = static_cast<int>(place - begin());
        OpenGap(index, static_cast<int>(std::distance(first, last)), sizeof(T), Move());
        for (T* to = begin() + index; first != last; ++first, ++to) new (to) T(*first);
        return begin() + index;
    }
    T* erase(const T* place) { return erase(place, place + 1); }
    T* erase(const T* first, const T* last) {
        int from = static_cast<int>(first - begin()), to = static_cast<int>(last - begin());
        CheckRange(from, to);
        Destroy(from, to);
        CloseGap(from, to - from, sizeof(T), Move());
        return begin() + from;
    }

    // Empty afterwards, but not none: for that, assign {}.
    void clear() {
        Destroy(0, count);
        count = 0;
        MakePresent();
    }
    void reserve(int wanted) { Reserve(wanted, sizeof(T), Move()); }
    void resize(int size) {
        if (size < count) erase(begin() + size, end());
        Reserve(size, sizeof(T), Move());
        while (count < size) emplace_back();
    }
    void assign(int size, const T& value) {
        List fresh;
        fresh.Reserve(size, sizeof(T), Move());
        while (fresh.count < size) fresh.emplace_back(value);
        swap(fresh);
    }
    void swap(List& other) noexcept {
        std::swap(items, other.items);
        std::swap(count, other.count);
        std::swap(room, other.room);
    }

    // Where the first equal element stands, or -1.
    int IndexOf(const T& value) const {
        for (int i = 0; i < count; ++i)
            if (begin()[i] == value) return i;
        return -1;
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    // Remove the first equal element; false when there is none.
    bool Remove(const T& value) {
        int index = IndexOf(value);
        if (index >= 0) erase(begin() + index);
        return index >= 0;
    }
    void RemoveAt(int index) {
        CheckIndex(index);
        erase(begin() + index);
    }
    // Remove every element that the condition holds for; how many that were.
    template <class Condition>
    int RemoveIf(Condition condition) {
        int before = count;
        for (int i = 0; i < count;)
            if (condition(std::as_const(begin()[i])))
                erase(begin() + i);
            else
                ++i;
        return before - count;
    }

    friend bool operator==(const List& a, const List& b) {
        if (a.count != b.count) return false;
        for (int i = 0; i < a.count; ++i)
            if (!(a.begin()[i] == b.begin()[i])) return false;
        return true;
    }

private:
    void Destroy(int from, int to) {
        if constexpr (!__is_trivially_destructible(T))
            for (int i = from; i < to; ++i) begin()[i].~T();
    }
    static void MoveEach(void* to, void* from, int count) {
        T *target = static_cast<T*>(to), *source = static_cast<T*>(from);
        for (int n = 0; n < count; ++n) {
            int i = target < source ? n : count - 1 - n;
            new (target + i) T(std::move(source[i]));
            source[i].~T();
        }
    }
    static constexpr Mover Move() {
        static_assert(alignof(T) <= alignof(std::max_align_t));
        if constexpr (MovesAsBytes<T>)
            return nullptr;
        else
            return MoveEach;
    }
};

template <class T>
inline constexpr bool MovesAsBytes<List<T>> = true;

}  // namespace engine
