#include "engine/patches/routine_entry.h"

#include <dlfcn.h>
#include <sys/mman.h>
#include <unistd.h>

#include "engine/base/bytes.h"
#include "engine/base/error.h"

namespace engine {

constexpr BytesView FarJumpCode("\xff\x25\0\0\0\0", 6);  // to the address that follows it
constexpr size_t FarJumpBytes = FarJumpCode.size() + sizeof(void*);
constexpr char NoOperationCode = '\x90';
constexpr uint16_t IdleEntryCode = 0x9066;
constexpr uint8_t ShortJumpCode = 0xeb;
constexpr size_t SanitizerMarkBytes = 8;  // in sanitizer builds the routine's type stands between room and entry

static bool IsRoomForJump(const char* place) {
    BytesView bytes(place, FarJumpBytes);
    return bytes.starts_with(FarJumpCode) || bytes.find_first_not_of(NoOperationCode) == BytesView::npos;
}

static uint16_t ShortJumpBack(const char* entry, const char* room) {
    auto distance = static_cast<uint8_t>(room - (entry + sizeof(uint16_t)));
    return static_cast<uint16_t>(ShortJumpCode | distance << 8);
}

static char* RoomBeforeEntry(char* entry) {
    uint16_t code;
    std::memcpy(&code, entry, sizeof(code));
    if (code != IdleEntryCode && static_cast<uint8_t>(code) != ShortJumpCode) return nullptr;
    for (char* room : {entry - FarJumpBytes, entry - FarJumpBytes - SanitizerMarkBytes})
        if (IsRoomForJump(room) && (code == IdleEntryCode || code == ShortJumpBack(entry, room))) return room;
    return nullptr;
}

RoutineEntry::RoutineEntry(const Text& symbol) : entry(static_cast<char*>(dlsym(RTLD_DEFAULT, symbol.Chars()))) {
    if (!entry) throw Error("the program has no routine " + symbol);
    room = RoomBeforeEntry(entry);
    if (!room) throw Error("the routine " + symbol + " can't be replaced");
    SetWritable(true);  // a system that forbids it says so now, before anything has changed
    SetWritable(false);
}

// The pages stay executable meanwhile: this very code may lie in them.
void RoutineEntry::SetWritable(bool writable) const {
    char* page = room - reinterpret_cast<uintptr_t>(room) % static_cast<uintptr_t>(getpagesize());
    size_t size = static_cast<size_t>(entry - page) + sizeof(uint16_t);
    if (mprotect(page, size, PROT_READ | PROT_EXEC | (writable ? PROT_WRITE : 0)) != 0)
        throw Error("the system lets no code be changed");
}

template <class Word>
static void StoreCode(char* place, Word word) {
    std::atomic_thread_fence(std::memory_order_release);
    __builtin_memcpy_inline(place, &word, sizeof(Word));
}

void RoutineEntry::Redirect(void* replacement) const {
    SetWritable(true);
    FarJumpCode.copy(room, FarJumpCode.size());
    StoreCode(room + FarJumpCode.size(), replacement);
    StoreCode(entry, ShortJumpBack(entry, room));
    SetWritable(false);
}

// The far jump stays, for a thread that is between the two.
void RoutineEntry::Restore() const {
    SetWritable(true);
    StoreCode(entry, IdleEntryCode);
    SetWritable(false);
}

}  // namespace engine
