/*
 * Grows and shifts the storage under List<T> knowing only element sizes, with a null Mover where
 * bytes may be copied; an opened gap is counted but still raw, for the caller to construct in.
 */
#include "engine/base/list.h"

#include <cstdlib>
#include <cstring>

#include "engine/base/error.h"

namespace engine {

alignas(std::max_align_t) char ListStore::emptyItems[1];

void ListStore::Reserve(int wanted, size_t size, Mover move) {
    MakePresent();
    if (wanted <= room) return;
    // Room 4 with 5 wanted becomes 6, so adding one by one seldom allocates.
    int grown = std::max({wanted, room + room / 2, 4});
    void* fresh;
    // With room 0, items is the static emptyItems, which realloc must not get.
    if (!move && room > 0) {
        fresh = std::realloc(items, grown * size);
    } else {
        fresh = std::malloc(grown * size);
        if (move) move(fresh, items, count);
        FreeItems();
    }
    items = fresh;
    room = grown;
}

void ListStore::OpenGap(int index, int width, size_t size, Mover move) {
    // An index equal to count passes: that appends.
    CheckRange(index, index);
    Reserve(count + width, size, move);
    char* gap = static_cast<char*>(items) + index * size;
    if (width == 0)
        return;
    else if (move)
        move(gap + width * size, gap, count - index);
    else
        std::memmove(gap + width * size, gap, (count - index) * size);
    count += width;
}

void ListStore::CloseGap(int index, int width, size_t size, Mover move) {
    if (width == 0) return;
    char* gap = static_cast<char*>(items) + index * size;
    // Of 5 elements, removing 2 at index 1 leaves 2 to shift.
    int behind = count - index - width;
    if (move)
        move(gap, gap + width * size, behind);
    else
        std::memmove(gap, gap + width * size, behind * size);
    count -= width;
}

void ListStore::RaiseIndex(int64_t index, int count) {
    throw Error("No element " + std::to_string(index) + " in a list of " + std::to_string(count));
}

}  // namespace engine
