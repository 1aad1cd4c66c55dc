/*
 * Keeps the table by which a Ref tells whether its object still exists. An object takes a slot and
 * notes its generation; Vanish raises the slot's generation, so older Refs no longer match, and
 * frees the slot for another object.
 */
#include "engine/scene/object.h"

#include <cxxabi.h>
#include <dlfcn.h>

#include "engine/base/error.h"

namespace engine {

constexpr uint32_t MostObjects = 1 << 22;

// Untouched pages of the table take no memory. Slot 0 belongs to none.
ObjectSlot objectSlots[MostObjects];

namespace {
uint32_t firstFreeSlot = 0;  // free slots form a list through their `object`
uint32_t slotsUsed = 1;
}  // namespace

void FailOnMissingObject() {
    Text message = "used something that is gone or was never there";
    Dl_info caller;
    if (dladdr(__builtin_return_address(0), &caller) && caller.dli_sname) {
        int status = 0;
        std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(caller.dli_sname, nullptr, nullptr, &status),
                                                    std::free);
        message = message + ", in " + (name ? name.get() : caller.dli_sname);
    }
    throw Error(message);
}

void VisitHeldObjects(void (*visit)(void* self, Object* object), void* self) {
    // Free slots have no holders, so the list link in their `object` is never passed on as an
    // object.
    for (uint32_t slot = 1; slot < slotsUsed; ++slot)
        if (objectSlots[slot].holders > 0) visit(self, objectSlots[slot].object);
}

Object::Object() {
    if (firstFreeSlot) {
        slot = firstFreeSlot;
        firstFreeSlot = static_cast<uint32_t>(reinterpret_cast<uintptr_t>(objectSlots[slot].object));
    } else {
        if (slotsUsed == MostObjects) throw Error("too many objects");
        slot = slotsUsed++;
        // A reused slot keeps the generation that Vanish raised; 0 is left to empty Refs.
        objectSlots[slot].generation = 1;
    }
    objectSlots[slot].object = this;
    generation = objectSlots[slot].generation;
}

void Object::Vanish() {
    ObjectSlot& place = objectSlots[slot];
    // The destructor calls this again after an earlier Vanish. By then the slot may belong to
    // another object, which must not lose it.
    if (place.generation != generation) return;
    ++place.generation;
    place.holders = 0;
    place.object = reinterpret_cast<Object*>(static_cast<uintptr_t>(firstFreeSlot));
    firstFreeSlot = slot;
}

Object::~Object() { Vanish(); }

}  // namespace engine
