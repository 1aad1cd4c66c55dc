/*
 * Keeps the node trees and decides when the callbacks of their components come. Activation lists a
 * tree's components, creates them and then begins them, which enters them in the tick lists that
 * Run walks. Destruction has two stages: removal makes the last callbacks and marks things as
 * removed, and FreeRemoved deletes them later, so plain pointers in the lists stay valid in
 * between. Callbacks may change the tree at almost every step, hence the copied lists, the loops
 * by index and the flags set before each call.
 */
#include "engine/scene/scene.h"

#include <span>

#include "engine/base/error.h"
#include "engine/scene/routine.h"

namespace engine {

static Scene* currentScene = nullptr;

Scene& Scene::Current() {
    if (!currentScene) throw Error("there is no scene: make an Engine first");
    return *currentScene;
}

bool Scene::Exists() { return currentScene; }

Scene::Scene() {
    if (currentScene) throw Error("there is one scene at a time");
    currentScene = this;
}

void Scene::Quit() {
    // Set before any callback runs, so that a Single asked for during the removal makes no new
    // node. The loop below takes the last root until none is left, which includes roots that
    // callbacks add.
    quitting = true;
    RemoveDoomed();
    while (!roots.empty()) roots.back()->DestroyNow();
}

Scene::~Scene() {
    Quit();
    while (!templates.empty()) templates.back()->DestroyNow();
    RemoveDoomed();
    FreeRemoved();
    currentScene = nullptr;
}

std::vector<Ref<Node>> Scene::Roots() const { return {roots.begin(), roots.end()}; }

// Each level compares one part of the path: for "Shop/List/Buy" this node must be "Shop", and its
// children are searched for "List/Buy". When one of several children of the same name leads
// nowhere, the next is tried.
static const Node* FindActiveByPath(const Node* node, TextView path) {
    size_t slash = path.find('/');
    if (!node->IsActiveInHierarchy() || node->Name() != path.substr(0, slash)) return nullptr;
    if (slash == TextView::npos) return node;
    for (int i = 0; i < node->ChildCount(); ++i)
        if (const Node* found = FindActiveByPath(node->Child(i).Get(), path.substr(slash + 1))) return found;
    return nullptr;
}

static const Node* FindActiveByName(const Node* node, TextView name) {
    if (!node->IsActiveInHierarchy()) return nullptr;
    if (node->Name() == name) return node;
    for (int i = 0; i < node->ChildCount(); ++i)
        if (const Node* found = FindActiveByName(node->Child(i).Get(), name)) return found;
    return nullptr;
}

Ref<Node> Scene::Find(TextView nameOrPath) const {
    // Chosen before the leading slash is cut off, so "/Shop" finds only a root of that name, while
    // "Shop" finds a node at any depth.
    auto find = nameOrPath.find('/') == TextView::npos ? FindActiveByName : FindActiveByPath;
    if (nameOrPath.starts_with('/')) nameOrPath.remove_prefix(1);
    for (const Node* root : roots)
        if (const Node* found = find(root, nameOrPath)) return found;
    return nullptr;
}

// Who is told may change the tree.
void Scene::TellAll(void (*tell)(Component*)) {
    std::vector<Component*> listeners;
    VisitAll([&](Component* component) {
        if (component->Type().overrides & CallsApp) listeners.push_back(component);
    });
    std::sort(listeners.begin(), listeners.end(),
              [](const Component* a, const Component* b) { return a->order < b->order; });
    // Tested right before each call, because an earlier listener may have disabled this one. The
    // test also leaves out templates and hidden components that were never begun, which VisitAll
    // lists too.
    for (Component* component : listeners)
        if (component->live) Guarded("an application callback failed", [&] { tell(component); });
}

// --- on and off ------------------------------------------------------------------------------------------------------

void Scene::Wake(Component* component) {
    if (component->created || component->removed || !component->node->activeInHierarchy) return;
    // Set before the call, so Created comes once even if it fails or activates its own node again.
    // A component whose node was never active stays uncreated and gets no Destroyed either.
    component->created = true;
    if (component->Type().overrides & CallsCreated) Guarded("Created failed", [&] { component->Created(); });
}

void Scene::Begin(Component* component) {
    if (component->live || component->removed || !component->created || !component->enabled) return;
    if (!component->node->activeInHierarchy) return;
    component->live = true;
    uint32_t calls = component->Type().overrides;
    // Hiding and showing a component before its first frame lists it twice; RunFirstFrames skips
    // the second entry by `begun`.
    if (!component->begun && calls & CallsFirstFrame) firstFrames.push_back(component);
    if (calls & CallsFixedFrame) fixed.Add(component);
    if (calls & CallsFrame) frame.Add(component);
    if (calls & CallsLateFrame) late.Add(component);
    if (calls & CallsSizeChanged) sized.Add(component);
    if (calls & CallsEnabled) Guarded("Enabled failed", [&] { component->Enabled(); });
}

void Scene::End(Component* component) {
    if (!component->live) return;
    // The component stays in its tick lists; the next Run over each drops it. Clearing `live`
    // before the callback makes an End from inside Disabled do nothing.
    component->live = false;
    if (component->Type().overrides & CallsDisabled) Guarded("Disabled failed", [&] { component->Disabled(); });
}

void Scene::Gather(Node* node, bool on) {
    node->activeInHierarchy = on;
    for (Component* component : node->components) waking.push_back(component);
    // A child that is switched off itself is already inactive in the hierarchy and stays so,
    // whatever happens above it.
    for (Node* child : node->children)
        if (child->active) Gather(child, on);
}

// All of a tree is created before the first of it is enabled, so that an Enabled step finds its neighbours ready.
void Scene::Activate(Node* root) {
    // `waking` serves as a stack for nested calls. With 3 entries present and 5 components in this
    // tree, this call works on 3 to 7, and an activation from inside a callback starts at 8 and
    // shrinks back to 8. Entries are read by index because the vector may grow meanwhile.
    size_t start = waking.size();
    Gather(root, true);
    size_t end = waking.size();
    for (size_t i = start; i < end; ++i) Wake(waking[i]);
    for (size_t i = start; i < end; ++i) Begin(waking[i]);
    waking.resize(start);
}

void Scene::Deactivate(Node* root) {
    size_t start = waking.size();
    Gather(root, false);
    size_t end = waking.size();
    for (size_t i = start; i < end; ++i) {
        if (waking[i]->node->activeInHierarchy) continue;  // an earlier one has shown it again
        End(waking[i]);
        if (waking[i]->hasRoutines) waking[i]->StopRoutines();
    }
    waking.resize(start);
}

// --- the frame -------------------------------------------------------------------------------------------------------

void Scene::TickList::Add(Component* component) {
    // The bit says that the component is in `components` or `added`. One that is hidden and shown
    // again before the next pass keeps its place and is not called twice.
    if (component->listed & bit) return;
    component->listed |= bit;
    added.push_back(component);
}

void Scene::TickList::Merge() {
    if (added.empty()) return;
    auto older = [](const Component* a, const Component* b) { return a->order < b->order; };
    std::sort(added.begin(), added.end(), older);
    // New components are mostly younger than the listed ones and can be appended: 10 and 12 go
    // behind 1, 4, 9. An older one that was shown again, such as 6, needs the merge to 1, 4, 6, 9.
    bool allNew = components.empty() || older(components.back(), added.front());
    std::vector<Component*> merged;
    if (allNew) {
        components.insert(components.end(), added.begin(), added.end());
    } else {
        merged.reserve(components.size() + added.size());
        std::merge(components.begin(), components.end(), added.begin(), added.end(), std::back_inserter(merged), older);
        components.swap(merged);
    }
    added.clear();
}

void Scene::TickList::Purge() {
    auto gone = [](const Component* component) { return component->removed; };
    std::erase_if(components, gone);
    std::erase_if(added, gone);
}

void Scene::RunFirstFrames() {
    // FirstFrame may show further components; these land in the emptied list and get their turn in
    // the next round, before any tick. One that is hidden by now is dropped here, and Begin lists
    // it again.
    while (!firstFrames.empty()) {
        std::vector<Component*> now;
        now.swap(firstFrames);
        std::sort(now.begin(), now.end(), [](const Component* a, const Component* b) { return a->order < b->order; });
        for (Component* component : now) {
            if (!component->live || component->begun) continue;
            component->begun = true;
            Guarded("FirstFrame failed", [&] { component->FirstFrame(); });
        }
    }
}

// The first pass over a list calls who is live and closes the gaps of those who no longer are.
template <class Tick>
void Scene::Run(TickList& list, Tick tick) {
    RunFirstFrames();
    list.Merge();
    // With A and C live and B hidden, A stays at 0, C moves to 1 and the size becomes 2. B loses
    // its bit, so that Begin can list it again. Components begun during the pass go to `added` and
    // wait for the next one.
    size_t kept = 0;
    std::vector<Component*>& components = list.components;
    for (size_t i = 0; i < components.size(); ++i) {
        Component* component = components[i];
        if (!component->live) {
            component->listed &= static_cast<uint8_t>(~list.bit);
            continue;
        }
        components[kept++] = component;
        try {
            tick(component);
        } catch (...) {
            LogCaught(component->Type().name);
        }
    }
    components.resize(kept);
}

void Scene::RunFixed() {
    Run(fixed, [](Component* component) { component->FixedFrame(); });
}
void Scene::RunFrame() {
    Run(frame, [](Component* component) { component->Frame(); });
}
void Scene::RunLate() {
    Run(late, [](Component* component) { component->LateFrame(); });
}

void Scene::ReportSizes() {
    Run(sized, [](Component* component) {
        Vec2 size = component->node->Size();
        if (size.x == component->reportedSize.x && size.y == component->reportedSize.y) return;
        // Stored before the call, so a size that SizeChanged itself alters is noticed in the next
        // pass, and a failing callback isn't repeated for the same size.
        component->reportedSize = size;
        component->SizeChanged();
    });
}

// --- the end ---------------------------------------------------------------------------------------------------------

void Scene::RemoveDoomed() {
    // Callbacks of what goes may destroy more, which goes with it.
    while (!doomedNodes.empty() || !doomedComponents.empty()) {
        std::vector<Component*> components;
        components.swap(doomedComponents);
        for (Component* component : components) Remove(component);
        std::vector<Node*> nodes;
        nodes.swap(doomedNodes);
        for (Node* node : nodes) Remove(node);
    }
}

void Scene::Remove(Component* component) {
    if (component->removed) return;
    End(component);
    if (component->hasRoutines) component->StopRoutines();
    CallDestroyed(component);
    Bury(component);
}

void Scene::Remove(Node* node) {
    if (node->removed) return;
    // Components that were to go at the end of the frame can't outlive their nodes.
    for (size_t i = 0; i < doomedComponents.size(); ++i)
        if (doomedComponents[i]->node->IsBelow(node)) Remove(doomedComponents[i]);
    // The active part of the tree gets its Disabled calls and loses its routines before the first
    // Destroyed comes, and nothing is marked as removed by this call until all were told.
    if (node->activeInHierarchy) Deactivate(node);
    CallDestroyed(node);
    Bury(node);
}

// Those who are called may destroy themselves and each other meanwhile.
void Scene::CallDestroyed(Node* node) {
    size_t start = waking.size();
    auto gather = [](Component* component, void* found) {
        if (component->Type().overrides & CallsDestroyed)
            static_cast<std::vector<Component*>*>(found)->push_back(component);
        return false;
    };
    VisitComponents(node, true, gather, &waking);
    for (size_t i = start, end = waking.size(); i < end; ++i) CallDestroyed(waking[i]);
    waking.resize(start);
}

void Scene::CallDestroyed(Component* component) {
    // `ended` is set before the call, so a component that destroys itself in Destroyed isn't told
    // again.
    if (std::exchange(component->ended, true) || !component->created) return;
    if (component->Type().overrides & CallsDestroyed) Guarded("Destroyed failed", [&] { component->Destroyed(); });
}

void Scene::Bury(Component* component) {
    if (component->removed) return;
    component->removed = true;
    component->Vanish();
    removedComponents.push_back(component);
}

void Scene::Bury(Node* node) {
    if (node->removed) return;
    node->removed = true;
    node->Vanish();
    removedNodes.push_back(node);
    for (Component* component : node->components) Bury(component);
    for (Node* child : node->children) Bury(child);
}

void Scene::FreeRemoved() {
    if (removedNodes.empty() && removedComponents.empty()) return;
    // These lists hold plain pointers and must let go of removed components before the deletes
    // below.
    for (TickList* list : {&fixed, &frame, &late, &sized}) list->Purge();
    std::erase_if(firstFrames, [](const Component* component) { return component->removed; });

    // What a routine or task still runs in stays, cut off from what goes.
    auto isPinned = [](const auto* removed) { return removed->pins > 0; };
    // Pinned ones move to the front and stay in the list, to be looked at again by later calls
    // until their pins are gone.
    auto keptNodes = std::partition(removedNodes.begin(), removedNodes.end(), isPinned);
    for (Node* node : std::span(removedNodes.begin(), keptNodes)) {
        // The world placement is taken over while the parent can still be read. Children and
        // unpinned components are unlinked because they may be deleted below.
        node->ToWorld();
        node->parent = nullptr;
        node->above = nullptr;
        node->children.clear();
        std::erase_if(node->components, [&](const Component* component) { return !isPinned(component); });
    }
    auto freeFrom = [](auto& removed, auto kept) {
        for (auto i = kept; i != removed.end(); ++i) delete *i;
        removed.erase(kept, removed.end());
    };
    freeFrom(removedComponents, std::partition(removedComponents.begin(), removedComponents.end(), isPinned));
    freeFrom(removedNodes, keptNodes);
}

}  // namespace engine
