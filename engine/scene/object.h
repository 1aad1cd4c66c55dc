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
    uint32_t holders;  // Refs to an asset
};
extern ObjectSlot objectSlots[];

[[noreturn]] void FailOnMissingObject();
// Each object that a Ref holds.
void VisitHeldObjects(void (*visit)(void* self, Object* object), void* self);

// A Ref to an asset also holds it: sweeps spare it. The classes are named here, since a Ref must know it of a class
// that is only declared.
template <class T>
inline constexpr bool IsHeldByRefs = false;
#define ASSET_CLASS(Name) \
    class Name;           \
    template <>           \
    inline constexpr bool IsHeldByRefs<Name> = true;
ASSET_CLASS(AnimatorController)
ASSET_CLASS(Asset)
ASSET_CLASS(Atlas)
ASSET_CLASS(AudioClip)
ASSET_CLASS(ClipAsset)
ASSET_CLASS(FontAsset)
ASSET_CLASS(FontMaterial)
ASSET_CLASS(Material)
ASSET_CLASS(Mesh)
ASSET_CLASS(Skeleton)
ASSET_CLASS(Sprite)
ASSET_CLASS(Template)
ASSET_CLASS(TextAsset)
#undef ASSET_CLASS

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
    static constexpr bool holds = IsHeldByRefs<std::remove_const_t<T>>;

public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(const T* object) {
        if (!object) return;
        slot = object->Object::slot;
        generation = object->Object::generation;
        if constexpr (holds) Hold(1);
    }
    template <class Derived>
        requires std::is_convertible_v<Derived*, T*>
    Ref(const Ref<Derived>& other) : slot(other.slot), generation(other.generation) {
        if constexpr (holds) Hold(1);
    }

    Ref(const Ref&) = default;
    Ref& operator=(const Ref&) = default;
    ~Ref() = default;
    Ref(const Ref& other) noexcept
        requires holds
        : slot(other.slot), generation(other.generation) {
        Hold(1);
    }
    Ref& operator=(const Ref& other) noexcept
        requires holds
    {
        other.Hold(1);
        Hold(-1);
        slot = other.slot;
        generation = other.generation;
        return *this;
    }
    ~Ref()
        requires holds
    {
        Hold(-1);
    }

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
    void Hold(int more) const {
        if (*this) objectSlots[slot].holders += more;
    }
    uint32_t slot = 0, generation = 0;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return ref.Hash(); }
};
