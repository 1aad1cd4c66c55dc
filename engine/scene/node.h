// The scene tree. A node has a name, a place, children and components; hiding it hides and stops all below it.
#pragma once

#include <type_traits>
#include <vector>

#include "engine/base/text.h"
#include "engine/scene/component.h"
#include "engine/scene/object.h"
#include "engine/scene/transform.h"

namespace engine {

// What a look-up answers: a Ref that may be none; for an interface, which no Ref can hold, a pointer that may be null.
template <class T>
using Found = std::conditional_t<std::is_base_of_v<Object, T>, Ref<T>, T*>;

enum class Keep { Local, World, Nothing };  // what a node keeps of its place when it gets another parent

class Node final : public Object, public Transform {
public:
    // A new active node, at the root of the scene or below a parent.
    static Ref<Node> Create(TextView name, Ref<Node> parent = nullptr);
    // The root of a template: nothing in it ever runs, copies of it do.
    static Ref<Node> CreateTemplate(TextView name);

    const Text& Name() const { return name; }
    void SetName(TextView newName) { name = newName; }
    int64_t Id() const { return id; }
    int Layer() const { return layer; }
    void SetLayer(int newLayer);
    const Text& Tag() const { return tag; }
    void SetTag(TextView newTag) { tag = newTag; }

    // The node's own switch, and whether it is on here and everywhere above.
    bool IsActive() const { return active; }
    bool IsActiveInHierarchy() const { return activeInHierarchy; }
    void SetActive(bool on);

    Ref<Node> Parent() const { return parent; }
    void SetParent(Ref<Node> newParent, Keep keep = Keep::World);
    int ChildCount() const { return static_cast<int>(children.size()); }
    Ref<Node> Child(int index) const;  // none outside the range
    std::vector<Ref<Node>> Children() const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    bool IsBelow(const Node* other) const;  // a node is below itself

    // The first match by direct children, "A/B/C"; "" is the node itself. Inactive ones count. None when missing.
    Ref<Node> Find(TextView path) const;
    // The first descendant of that name, parents before children; with `parentName`, only below such a parent.
    Ref<Node> FindDescendant(TextView name, bool orSelf = false, TextView parentName = {}) const;
    // "Canvas/Window/Box": the way from the root, for messages.
    Text Path() const;

    // Components, by their class or by an interface.
    template <class T>
    Ref<T> Add() {
        return static_cast<T*>(AddNew(T::componentType));
    }
    Ref<Component> Add(const ComponentType& type) { return AddNew(type); }
    template <class T>
    Found<T> Get() const;
    template <class T>
    Ref<T> GetOrAdd();
    template <class T>
    Found<T> GetAbove() const;  // on this node, else on the nearest one above
    template <class T>
    Found<T> GetBelow(bool inactiveToo = false) const;
    template <class T>
    std::vector<Found<T>> AllBelow(bool inactiveToo = false) const;
    const std::vector<Component*>& Components() const { return components; }

    // A copy is a snapshot: fields and references inside the tree point to the copies. It is named after the source
    // with "(Clone)" behind.
    Ref<Node> Copy() const { return CopyInto(parent, Keep::Local); }
    Ref<Node> CopyInto(Ref<Node> newParent, Keep keep = Keep::Local) const;

    // The surroundings lose the node at once; its own code goes on until the end of the frame.
    void Destroy();
    void DestroyNow();
    void DestroyChildren();
    void DestroyChildrenNow();
    bool IsDoomed() const { return doomed; }

    // Tells all components below that their fields have been set, as reading a template does at its end.
    void CallFilled();

    Node() = default;  // for the scene; everyone else calls Create
    static void* operator new(size_t size);
    static void operator delete(void* memory);

private:
    friend class Component;
    friend class Scene;
    friend class Transform;
    friend struct HostPin;

    Component* AddNew(const ComponentType& type);
    Component* Attach(const ComponentType& type);
    std::vector<Node*>& Siblings();
    void Move(Node* newParent);
    void LeaveSiblings();
    void UpdateActive();
    Node* CopyNodes(Node* newParent) const;
    void LinkCopies() const;
    void ForgetCopies() const;
    const Node* FindBelow(TextView wanted, TextView parentName) const;

    Text name, tag;
    Node* parent = nullptr;
    std::vector<Node*> children;
    std::vector<Component*> components;
    mutable Node* copy = nullptr;  // while its tree is being copied
    int64_t id = 0;
    int layer = 0;
    int pins = 0;
    bool active = true, activeInHierarchy = false, doomed = false, removed = false, isTemplate = false;
};

// ---------------------------------------------------------------------------------------------------------------------

// A component as another of its types, or null. The answer is remembered for each pair of types.
using ComponentCast = void* (*)(Component*);
void* CastComponent(Component* component, ComponentCast cast);

template <class T>
T* As(Component* component) {
    return static_cast<T*>(CastComponent(component, [](Component* c) -> void* { return dynamic_cast<T*>(c); }));
}

// Visits the components of a tree, parents before children, until the visitor answers true.
using ComponentVisitor = bool (*)(Component* component, void* context);
bool VisitComponents(const Node* root, bool inactiveToo, ComponentVisitor visit, void* context);

template <class T>
Found<T> Node::Get() const {
    for (Component* component : components)
        if (T* match = As<T>(component)) return match;
    return nullptr;
}

template <class T>
Ref<T> Node::GetOrAdd() {
    Ref<T> present = Get<T>();
    return present ? present : Add<T>();
}

template <class T>
Found<T> Node::GetAbove() const {
    for (const Node* node = this; node; node = node->parent)
        if (Found<T> match = node->Get<T>()) return match;
    return nullptr;
}

template <class T>
Found<T> Node::GetBelow(bool inactiveToo) const {
    T* found = nullptr;
    VisitComponents(
        this, inactiveToo,
        [](Component* component, void* context) { return (*static_cast<T**>(context) = As<T>(component)) != nullptr; },
        &found);
    return found;
}

template <class T>
std::vector<Found<T>> Node::AllBelow(bool inactiveToo) const {
    std::vector<Found<T>> found;
    VisitComponents(
        this, inactiveToo,
        [](Component* component, void* context) {
            if (T* match = As<T>(component)) static_cast<std::vector<Found<T>>*>(context)->push_back(match);
            return false;
        },
        &found);
    return found;
}

}  // namespace engine
