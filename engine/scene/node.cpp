/*
 * Keeps the tree of nodes in order while nodes are made, moved, copied and destroyed. A living
 * node stands in one list: its parent's children, or the scene's roots or templates. Siblings()
 * picks that list from the current parent and isTemplate, so a node must leave its old list before
 * either changes. UpdateActive hands changes of visibility to the scene, which the node asks to
 * wake or stop things. A copy is built apart from the tree and joins it only when its references
 * are linked.
 */
#include "engine/scene/node.h"

#include "engine/base/error.h"
#include "engine/scene/scene.h"

namespace engine {

// Nodes come and go by the thousand, so the memory of one serves the next; but not where the sanitizer watches it.
constexpr bool ReusesNodes = !__has_feature(address_sanitizer);
static void* spareNodes = nullptr;  // each points to the next

// The first bytes of a spare block hold the address of the next one, which becomes the new head.
// Node is final, so all blocks have the same size and any spare one fits.
void* Node::operator new(size_t size) {
    if (!spareNodes) return ::operator new(size);
    return std::exchange(spareNodes, *static_cast<void**>(spareNodes));
}

void Node::operator delete(void* memory) {
    if (!ReusesNodes) return ::operator delete(memory);
    *static_cast<void**>(memory) = std::exchange(spareNodes, memory);
}

// A parent that is gone counts as none, and the node becomes a root. There are no components to
// wake yet, so activeInHierarchy is set directly instead of through UpdateActive. Below a hidden
// parent or in a template it starts as false.
Ref<Node> Node::Create(TextView name, Ref<Node> parent) {
    auto* node = new Node;
    node->name = name;
    node->id = ++Scene::Current().nodesMade;
    node->Move(parent.Get());
    node->activeInHierarchy = !parent || parent->activeInHierarchy;
    return node;
}

Ref<Node> Node::CreateTemplate(TextView name) {
    auto* node = new Node;
    node->name = name;
    node->id = ++Scene::Current().nodesMade;
    // Must come before Move, which would otherwise put the node among the scene's roots.
    // activeInHierarchy keeps its initial false.
    node->isTemplate = true;
    node->Move(nullptr);
    return node;
}

void Node::SetLayer(int newLayer) {
    layer = newLayer;
    PictureChanged();
}

// --- the tree --------------------------------------------------------------------------------------------------------

std::vector<Node*>& Node::Siblings() {
    if (parent) return parent->children;
    Scene& scene = Scene::Current();
    return isTemplate ? scene.templates : scene.roots;
}

// Call this while parent and isTemplate still have their old values, or the wrong list is
// searched. The order of the others is kept.
void Node::LeaveSiblings() {
    std::vector<Node*>& siblings = Siblings();
    // Who leaves is mostly the one that came last.
    for (size_t i = siblings.size(); i-- > 0;)
        if (siblings[i] == this) {
            siblings.erase(siblings.begin() + static_cast<ptrdiff_t>(i));
            break;
        }
}

// Appends the node as the last sibling. It does not take it out of an earlier list; that is up to
// the caller.
void Node::Move(Node* newParent) {
    parent = newParent;
    above = newParent;
    Siblings().push_back(this);
    PlaceChanged();
}

void Node::UpdateActive() {
    // The node's own switch counts only if all above are on. A node without a parent has just its
    // own, except for the root of a template, which is never active.
    bool now = active && (parent ? parent->activeInHierarchy : !isTemplate);
    if (now == activeInHierarchy) return;
    PictureChanged();
    if (now) {
        Scene::Current().Activate(this);
    } else {
        Scene::Current().Deactivate(this);
    }
}

void Node::SetActive(bool on) {
    if (on == active) return;
    active = on;
    // A removed node only notes the switch; the scene is not told.
    if (!removed) UpdateActive();
}

// Does nothing when the parent stays the same, so a template's root given no parent remains a
// template.
void Node::SetParent(Ref<Node> target, Keep keep) {
    Node* newParent = target.Get();
    if (newParent == parent || doomed || removed) return;
    // IsBelow counts the node itself, so making a node its own parent throws too. Without this
    // check the tree would get a loop and the walks up and down it would not end.
    if (newParent && newParent->IsBelow(this)) throw Error("a node can't move below itself: " + Path());
    // World values depend on the parent, so they are read before it changes.
    Vec3 position = Position();
    Quat turn = Rotation();
    Vec3 worldScale = Scale();
    LeaveSiblings();
    // Only after LeaveSiblings, which needs the flag to find the list of templates. From here on
    // the node is an ordinary one and may become active.
    isTemplate = false;
    Move(newParent);
    if (keep == Keep::World) {
        SetPosition(position);
        SetRotation(turn);
        SetScale(worldScale);
    } else if (keep == Keep::Nothing) {
        SetLocalPosition({});
        SetLocalRotation({});
        SetLocalScale(1);
    }
    UpdateActive();
    // Hidden components are told as well, but only those already created and whose type overrides
    // the call.
    VisitComponents(
        this, true,
        [](Component* component, void*) {
            if (component->created && component->Type().overrides & CallsParentChanged)
                Guarded("ParentChanged failed", [&] { component->ParentChanged(); });
            return false;
        },
        nullptr);
}

Ref<Node> Node::Child(int index) const {
    return index >= 0 && index < ChildCount() ? Ref<Node>(children[static_cast<size_t>(index)]) : nullptr;
}

std::vector<Ref<Node>> Node::Children() const { return {children.begin(), children.end()}; }

int Node::SiblingIndex() const {
    std::vector<Node*>& siblings = const_cast<Node*>(this)->Siblings();
    // A node that has left its list, as after Destroy, gets the length of the list.
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

// The index counts in the list without this node: in A, B, C, moving A to 1 gives B, A, C. Numbers
// outside the range are clamped, so -5 means first and 99 last.
void Node::SetSiblingIndex(int index) {
    if (doomed || removed) return;
    LeaveSiblings();
    std::vector<Node*>& siblings = Siblings();
    siblings.insert(siblings.begin() + Clamp(index, 0, static_cast<int>(siblings.size())), this);
    PictureChanged();
}

// The size still includes this node and is one too many once it has left; the clamp turns it into
// the end.
void Node::SetAsLastSibling() { SetSiblingIndex(static_cast<int>(Siblings().size())); }

bool Node::IsBelow(const Node* other) const {
    const Node* node = this;
    while (node && node != other) node = node->parent;
    return node != nullptr;
}

// --- look-ups --------------------------------------------------------------------------------------------------------

Ref<Node> Node::Find(TextView path) const {
    const Node* node = this;
    while (!path.empty()) {
        size_t end = std::min(path.find('/'), path.size());
        TextView wanted = path.substr(0, end);
        // Takes the name and its slash away: "A/B" leaves "B", then nothing. The smaller of the
        // two lengths keeps the last name, which has no slash, from overrunning the path.
        path.remove_prefix(std::min(end + 1, path.size()));
        auto match = std::find_if(node->children.begin(), node->children.end(),
                                  [&](const Node* child) { return child->name.View() == wanted; });
        // There is no going back: if two children are called "A" and only the second has a "B",
        // "A/B" finds nothing.
        if (match == node->children.end()) return nullptr;
        node = *match;
    }
    return node;
}

// Goes depth first, so a match deep below the first child wins over the second child. parentName
// is compared with the direct parent, which may be the node where the search began.
const Node* Node::FindBelow(TextView wanted, TextView parentName) const {
    for (const Node* child : children) {
        if (child->name.View() == wanted && (parentName.empty() || name.View() == parentName)) return child;
        if (const Node* found = child->FindBelow(wanted, parentName)) return found;
    }
    return nullptr;
}

Ref<Node> Node::FindDescendant(TextView wanted, bool orSelf, TextView parentName) const {
    // The node itself matches whatever parentName says.
    if (orSelf && name.View() == wanted) return this;
    return FindBelow(wanted, parentName);
}

Text Node::Path() const { return parent ? parent->Path() + "/" + name : name; }

bool VisitComponents(const Node* root, bool inactiveToo, ComponentVisitor visit, void* context) {
    if (!inactiveToo && !root->IsActiveInHierarchy()) return false;
    // Counts by index and asks for the size each time, so a visitor may add components to the node
    // while it is being visited.
    for (size_t i = 0; i < root->Components().size(); ++i)
        if (visit(root->Components()[i], context)) return true;
    for (int i = 0; i < root->ChildCount(); ++i)
        if (VisitComponents(root->Child(i).Get(), inactiveToo, visit, context)) return true;
    return false;
}

// The dynamic_cast behind `cast` runs once for each pair of component type and cast function. Its
// result is kept as a distance from the start of the component, which is the same for all objects
// of one type: if an interface lies 16 bytes in, later look-ups just add 16.
void* CastComponent(Component* component, ComponentCast cast) {
    struct Known {
        ComponentCast cast;
        ptrdiff_t offset;
    };
    // Refusals are remembered too. They need a value of their own, since 0 is the distance of a
    // part that lies at the very start.
    constexpr ptrdiff_t NotOfThatType = -1;
    static auto* known = new std::unordered_map<const ComponentType*, std::vector<Known>>;
    static const ComponentType* lastType = nullptr;  // look-ups mostly go over many components of few types
    static std::vector<Known>* lastKnown = nullptr;

    const ComponentType* type = &component->Type();
    if (type != lastType) {
        lastType = type;
        // The pointer stays valid when the map grows, since an unordered_map does not move its
        // values.
        lastKnown = &(*known)[type];
    }
    char* start = reinterpret_cast<char*>(component);
    for (const Known& entry : *lastKnown)
        if (entry.cast == cast) return entry.offset == NotOfThatType ? nullptr : start + entry.offset;
    void* result = cast(component);
    lastKnown->push_back({cast, result ? static_cast<char*>(result) - start : NotOfThatType});
    return result;
}

// --- components ------------------------------------------------------------------------------------------------------

Component* Node::Attach(const ComponentType& type) {
    // Makes and numbers the component but wakes nothing, so CopyNodes can fill in the fields
    // first.
    Component* component = type.make();
    component->node = this;
    component->order = ++Scene::Current().componentsMade;
    components.push_back(component);
    return component;
}

Component* Node::AddNew(const ComponentType& type) {
    Component* component = Attach(type);
    PictureChanged();
    // In an active node the component is woken and begun before the caller gets it, thus before
    // the caller can set fields. In a hidden node neither happens here.
    if (activeInHierarchy) {
        Scene::Current().Wake(component);
        Scene::Current().Begin(component);
    }
    return component;
}

// --- copies ----------------------------------------------------------------------------------------------------------

namespace {

void CopyField(const Field& field, const char* from, char* to) {
    from += field.offset;
    to += field.offset;
    // Assigns through the real type, so that texts and references are copied properly and not just
    // as bytes. The null pointers below only carry that type.
    auto copy = [&]<class Value>(Value*) { *reinterpret_cast<Value*>(to) = *reinterpret_cast<const Value*>(from); };
    switch (field.kind) {
        case FieldKind::Bool:
            return copy(static_cast<bool*>(nullptr));
        case FieldKind::Int:
        case FieldKind::Choice:
            return copy(static_cast<int*>(nullptr));
        case FieldKind::Float:
            return copy(static_cast<float*>(nullptr));
        case FieldKind::Text:
            return copy(static_cast<Text*>(nullptr));
        case FieldKind::Vec2:
            return copy(static_cast<Vec2*>(nullptr));
        case FieldKind::Vec3:
            return copy(static_cast<Vec3*>(nullptr));
        case FieldKind::Vec4:
            return copy(static_cast<Vec4*>(nullptr));
        case FieldKind::Colour:
            return copy(static_cast<Colour*>(nullptr));
        case FieldKind::Node:
        case FieldKind::Component:
            // Refs to nodes and components are just a slot and a generation, whatever their class,
            // so one type serves both. Assets need Ref<Asset>, whose assignment also counts
            // holders.
            return copy(static_cast<Ref<Object>*>(nullptr));
        case FieldKind::Asset:
            return copy(static_cast<Ref<Asset>*>(nullptr));
        case FieldKind::Written:
            return field.copy(from, to);
    }
}

}  // namespace

// Each source node and component notes its twin in `copy`, for LinkCopies. The new nodes are in no
// list of the scene and not active in the hierarchy, so nothing runs in them yet. isTemplate is
// not copied, which is how the copy of a template comes to life.
Node* Node::CopyNodes(Node* newParent) const {
    auto* made = new Node;
    copy = made;
    made->name = name;
    made->tag = tag;
    made->layer = layer;
    made->active = active;
    made->id = ++Scene::Current().nodesMade;
    made->CopyPlace(*this);
    made->parent = newParent;
    made->above = newParent;
    made->components.reserve(components.size());
    for (Component* component : components) {
        Component* twin = made->Attach(component->Type());
        component->copy = twin;
        twin->enabled = component->enabled;
        for (const Field& field : component->Type().Fields())
            CopyField(field, reinterpret_cast<const char*>(component), reinterpret_cast<char*>(twin));
    }
    made->children.reserve(children.size());
    for (const Node* child : children) made->children.push_back(child->CopyNodes(made));
    return made;
}

// References to what was copied along now lead to the copies.
void Node::LinkCopies() const {
    for (Component* component : components) {
        Component* twin = component->copy;
        for (const Field& field : component->Type().Fields()) {
            char* place = reinterpret_cast<char*>(twin) + field.offset;
            if (field.kind == FieldKind::Node) {
                auto& ref = *reinterpret_cast<Ref<Node>*>(place);
                // A target outside the copied tree has no `copy`, so the reference goes on
                // pointing to the same object as in the source.
                if (const Node* target = ref.Get(); target && target->copy) ref = target->copy;
            } else if (field.kind == FieldKind::Component) {
                auto& ref = *reinterpret_cast<Ref<Component>*>(place);
                if (const Component* target = ref.Get(); target && target->copy) ref = target->copy;
            }
        }
    }
    for (const Node* child : children) child->LinkCopies();
}

// A `copy` left behind would lead references of a later copy into this older one.
void Node::ForgetCopies() const {
    copy = nullptr;
    for (Component* component : components) component->copy = nullptr;
    for (const Node* child : children) child->ForgetCopies();
}

void Node::CallFilled() {
    VisitComponents(
        this, true,
        [](Component* component, void*) {
            if (component->Type().overrides & CallsFilled) Guarded("Filled failed", [&] { component->Filled(); });
            return false;
        },
        nullptr);
}

// The order matters: references are linked while the `copy` marks exist, Filled sees finished
// fields, and only then does the tree join its parent and wake.
Ref<Node> Node::CopyInto(Ref<Node> target, Keep keep) const {
    Node* newParent = target.Get();
    Vec3 position = Position();
    Quat turn = Rotation();
    Node* made = CopyNodes(nullptr);
    made->name = name + "(Clone)";
    LinkCopies();
    ForgetCopies();
    made->CallFilled();
    made->Move(newParent);
    if (keep == Keep::World) {
        made->SetPosition(position);
        made->SetRotation(turn);
        made->SetScale(Scale());
    }
    made->UpdateActive();
    return made;
}

// --- the end ---------------------------------------------------------------------------------------------------------

void Node::Destroy() {
    // Makes a second call harmless; the node would otherwise be listed as doomed twice.
    if (doomed || removed) return;
    doomed = true;
    // The parent's list loses the node, but `parent` stays set, so its own code can still ask for
    // Parent() or Path().
    LeaveSiblings();
    Scene::Current().doomedNodes.push_back(this);
    PictureChanged();
}

void Node::DestroyNow() {
    if (removed) return;
    // Does nothing if the node was doomed earlier; then only the removal is left to do.
    Destroy();
    Scene::Current().Remove(this);
}

void Node::DestroyChildren() {
    // Children() gives a list of its own, since each Destroy takes an entry out of `children`.
    for (const Ref<Node>& child : Children()) child->Destroy();
}

void Node::DestroyChildrenNow() {
    // Removing one child may run code that removes another, so each Ref is checked again before
    // use.
    for (const Ref<Node>& child : Children())
        if (child) child->DestroyNow();
}

}  // namespace engine
