// Whatever can be pointed to and may be gone the next time one looks: nodes, components, assets, models.
#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>

namespace engine {

class Object;

// One place in the table that every Ref looks into.
struct ObjectSlot {
    Object* object;
    uint32_t generation;
};
extern ObjectSlot objectSlots[];

[[noreturn]] void FailOnMissingObject();

class Object {
public:
    Object();
    Object(const Object&) : Object() {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object();

protected:
    // From now on every Ref to this object is none, though the object itself lives on for the code that runs in it.
    void Vanish();

private:
    template <class T>
    friend class Ref;
    uint32_t slot, generation;
};

// Points to an object and is none once that is gone. `->` on none ends the running callback, routine or task with a
// log line, and harms nothing else.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(const T* object) {
        if (!object) return;
        slot = object->Object::slot;
        generation = object->Object::generation;
    }
    template <class Derived>
        requires std::is_convertible_v<Derived*, T*>
    Ref(const Ref<Derived>& other) : slot(other.slot), generation(other.generation) {}

    // The object, or null. For the length of a statement: keep the Ref, not the pointer.
    T* Get() const {
        const ObjectSlot& place = objectSlots[slot];
        return place.generation == generation ? static_cast<T*>(place.object) : nullptr;
    }
    T* operator->() const {
        T* object = Get();
        if (!object) [[unlikely]]
            FailOnMissingObject();
        return object;
    }
    T& operator*() const { return *operator->(); }
    explicit operator bool() const { return slot && objectSlots[slot].generation == generation; }

    // Two Refs are equal when they were made of the same object, gone or not.
    friend bool operator==(const Ref& a, const Ref& b) { return a.slot == b.slot && a.generation == b.generation; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
    size_t Hash() const { return (static_cast<size_t>(generation) << 32) | slot; }

private:
    template <class Other>
    friend class Ref;
    uint32_t slot = 0, generation = 0;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return ref.Hash(); }
};
