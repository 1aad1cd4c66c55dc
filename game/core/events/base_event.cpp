/*
 * Gives names made at run time a text that lasts, and gives events their memory. Deleting a small
 * event puts its place on a list of the thread that deletes it, and the next small event made in
 * that thread takes it off again. A typed read that finds nothing ends here too, as an exception.
 */
#include "game/core/events/base_event.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/locks.h"
#include "game/core/singletons.h"

namespace core {

namespace {

// Keeps the texts that names made at run time point into.
struct MadeEventNames : Singleton<MadeEventNames> {
    TextView Keep(const Text& name) {
        return names.With([&](Map<Text, Text>& kept) {
            kept.Add(name, name);
            return kept.at(name).View();
        });
    }
    SharedMap<Text, Text> names;
};

constexpr size_t PlaceSize = 128;  // of nearly all records
constexpr int MostSpares = 1024;

struct SparePlace {
    SparePlace* next;
};
thread_local SparePlace* spares = nullptr;
thread_local int spareCount = 0;

}  // namespace

// `text` is declared before `hash`, so the hash is taken from the kept copy.
EventName::EventName(const Text& made) : text(MadeEventNames::Instance().Keep(made)), hash(HashOf(text)) {}

void* BaseEvent::operator new(size_t size) {
    if (size > PlaceSize || !spares) return ::operator new(std::max(size, PlaceSize));
    --spareCount;
    return std::exchange(spares, spares->next);
}
void BaseEvent::operator delete(void* place, size_t size) {
    // Each place has at least 128 bytes, so one that held a 72-byte record can later hold a
    // 120-byte one.
    if (size > PlaceSize || spareCount == MostSpares) return ::operator delete(place);
    ++spareCount;
    spares = new (place) SparePlace{spares};
}

void BaseEvent::FailOnMissingPayload() const {
    throw Error(Format("the event \"{0}\" does not carry what its listener asks for", type.View()));
}

}  // namespace core
