// What a node does and shows is the sum of its components. A component is a class with plain fields:
//
//     class ShopPanel : public Component {
//         COMPONENT(ShopPanel)
//     public:
//         int price = 1;
//         Ref<Button> buy;                            // <ShopPanel price="3" buy="Box/Buy"/>
//
//         void Fields(FieldList& f) override { f("price", price); f("buy", buy); }
//         void Created() override { buy->clicked.Add(this, &ShopPanel::OnBuy); }
//     ...
//     };
#pragma once

#include "engine/scene/fields.h"
#include "engine/scene/object.h"

namespace engine {

class Component;
class Node;
class Routine;
class RunningRoutine;

// One type of component, known by a name that never changes.
struct ComponentType {
    const char* name;
    Component* (*make)();
    bool (*includes)(const Component*);  // whether one is of this type, or of one derived from it
    uint32_t overrides;                  // which callbacks the type has: the others are never called

    static const ComponentType* Find(TextView name);
    const std::vector<Field>& Fields() const;

    ComponentType(const char* name, Component* (*make)(), bool (*includes)(const Component*), uint32_t overrides);

private:
    mutable std::vector<Field> fields;
    mutable bool fieldsKnown = false;
};

class Component : public Object {
public:
    Node* node = nullptr;  // the node it sits on: there as long as the component's own code runs

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    // Enabled, on a node that is active with all above it, and its Enabled step has begun.
    bool IsLive() const { return live; }

    // Removed at the end of the frame, or within the call. What its code still does goes on normally.
    void Destroy();
    void DestroyNow();
    bool IsDoomed() const { return doomed; }

    // Runs a routine of this component up to its first wait, then frame by frame until it ends, the node hides or the
    // component goes.
    RunningRoutine Start(Routine routine);
    void StopRoutines();

    // What a template may set.
    virtual void Fields(FieldList&) {}

    // The callbacks, in the order in which they come. Created and Enabled run within the call that adds the component
    // to an active node; FirstFrame after the caller has set its data, before the first of the ticking ones.
    virtual void Filled() {}  // a template has set the fields
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void FirstFrame() {}
    virtual void FixedFrame() {}  // every 0.02 s of game time
    virtual void Frame() {}
    virtual void LateFrame() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    virtual void ParentChanged() {}
    virtual void SizeChanged() {}
    virtual void AppPaused(bool) {}
    virtual void AppFocused(bool) {}
    virtual void AppQuits() {}
    virtual void LowMemory() {}

    virtual const ComponentType& Type() const = 0;

private:
    friend class Node;
    friend class Scene;
    friend class Routines;
    friend struct HostPin;

    uint64_t order = 0;         // callbacks of one kind run in the order in which components were created
    Component* copy = nullptr;  // while its tree is being copied
    Vec2 reportedSize{-1, -1};  // what SizeChanged last told
    int pins = 0;               // routines and tasks that still run in it: its memory stays for them
    bool enabled = true;
    bool live = false, created = false, begun = false, ended = false;
    bool doomed = false, removed = false, hasRoutines = false;
    uint8_t listed = 0;  // the ticking lists that hold it
};

// Which callbacks a type has of its own. What can't be named from outside is private, and so an override.
#define ENGINE_OVERRIDES(Type, Callback) \
    (requires { requires std::is_same_v<decltype(&Type::Callback), decltype(&Component::Callback)>; } ? 0u : 1u)

enum ComponentCallback : uint32_t {
    CallsFilled = 1 << 0,
    CallsCreated = 1 << 1,
    CallsEnabled = 1 << 2,
    CallsFirstFrame = 1 << 3,
    CallsFixedFrame = 1 << 4,
    CallsFrame = 1 << 5,
    CallsLateFrame = 1 << 6,
    CallsDisabled = 1 << 7,
    CallsDestroyed = 1 << 8,
    CallsParentChanged = 1 << 9,
    CallsSizeChanged = 1 << 10,
    CallsApp = 1 << 11,
};

template <class T>
ComponentType DescribeComponent(const char* name) {
    uint32_t overrides =
        ENGINE_OVERRIDES(T, Filled) * CallsFilled | ENGINE_OVERRIDES(T, Created) * CallsCreated |
        ENGINE_OVERRIDES(T, Enabled) * CallsEnabled | ENGINE_OVERRIDES(T, FirstFrame) * CallsFirstFrame |
        ENGINE_OVERRIDES(T, FixedFrame) * CallsFixedFrame | ENGINE_OVERRIDES(T, Frame) * CallsFrame |
        ENGINE_OVERRIDES(T, LateFrame) * CallsLateFrame | ENGINE_OVERRIDES(T, Disabled) * CallsDisabled |
        ENGINE_OVERRIDES(T, Destroyed) * CallsDestroyed | ENGINE_OVERRIDES(T, ParentChanged) * CallsParentChanged |
        ENGINE_OVERRIDES(T, SizeChanged) * CallsSizeChanged |
        (ENGINE_OVERRIDES(T, AppPaused) | ENGINE_OVERRIDES(T, AppFocused) | ENGINE_OVERRIDES(T, AppQuits) |
         ENGINE_OVERRIDES(T, LowMemory)) *
            CallsApp;
    auto includes = [](const Component* component) { return dynamic_cast<const T*>(component) != nullptr; };
    return ComponentType(name, []() -> Component* { return new T; }, includes, overrides);
}

// First line of every component class. The name is what templates call it.
#define COMPONENT(Class) COMPONENT_NAMED(Class, #Class)
#define COMPONENT_NAMED(Class, name)                                                                      \
public:                                                                                                   \
    inline static const ::engine::ComponentType componentType = ::engine::DescribeComponent<Class>(name); \
    const ::engine::ComponentType& Type() const override { return componentType; }                        \
                                                                                                          \
private:

}  // namespace engine
