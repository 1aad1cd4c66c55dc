// All nodes of the running game, and the order in which their callbacks come. There is one scene: its roots are
// switched on and off.
#pragma once

#include "engine/scene/node.h"

namespace engine {

class Scene {
public:
    Scene();
    ~Scene();
    static Scene& Current();
    static bool Exists();

    std::vector<Ref<Node>> Roots() const;
    // An active node by its path from a root, or the first active one of that name.
    Ref<Node> Find(TextView nameOrPath) const;
    // The first component of a type among all nodes, inactive ones included.
    template <class T>
    Found<T> First() const {
        for (Node* root : roots)
            if (Found<T> found = root->GetBelow<T>(true)) return found;
        return nullptr;
    }
    // Every component there is, those of templates and inactive nodes included.
    template <class Visit>
    void VisitAll(Visit visit) const {
        auto call = [](Component* component, void* visit) {
            (*static_cast<Visit*>(visit))(component);
            return false;
        };
        for (const std::vector<Node*>* trees : {&roots, &templates})
            for (const Node* root : *trees) VisitComponents(root, true, call, &visit);
    }
    // What the application tells every component that wants to know.
    void TellAll(void (*tell)(Component*));

    // The steps of a frame, called by the engine.
    void RunFixed();
    void RunFrame();
    void RunLate();
    void ReportSizes();   // SizeChanged, for the rectangles that layout left changed
    void RemoveDoomed();  // what was destroyed in this frame
    void FreeRemoved();   // gives back memory: only when no code of a component runs

    void Quit();  // the game ends: everything is removed, with its callbacks
    bool IsQuitting() const { return quitting; }

private:
    friend class Component;
    friend class Node;

    // Components that tick, in the order of their creation. Those that hide stay until the next pass skips them.
    struct TickList {
        uint8_t bit;
        std::vector<Component*> components, added;
        void Add(Component* component);
        void Merge();
        void Purge();
    };

    void Gather(Node* node, bool on);  // switches a tree, and lists its components in `waking`
    void Activate(Node* root);
    void Deactivate(Node* root);
    void Wake(Component* component);   // created, if it wasn't yet
    void Begin(Component* component);  // enabled
    void End(Component* component);    // disabled
    void RunFirstFrames();
    template <class Tick>
    void Run(TickList& list, Tick tick);
    void Remove(Node* node);
    void Remove(Component* component);
    void CallDestroyed(Node* node);
    void CallDestroyed(Component* component);
    void Bury(Node* node);
    void Bury(Component* component);

    std::vector<Node*> roots, templates;
    std::vector<Component*> waking;  // scratch of the activations and removals that are running
    TickList fixed{1}, frame{2}, late{4}, sized{8};
    std::vector<Component*> firstFrames;
    std::vector<Node*> doomedNodes, removedNodes;
    std::vector<Component*> doomedComponents, removedComponents;
    uint64_t componentsMade = 0;
    int64_t nodesMade = 0;
    bool quitting = false;
};

}  // namespace engine
