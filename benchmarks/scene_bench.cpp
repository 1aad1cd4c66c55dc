// The scene tree beside the plainest tree that holds the same data.
#include "benchmarks/figures.h"
#include "engine/scene/engine.h"
#include "engine/scene/scene.h"

using namespace engine;

namespace scene_bench {

// 150 components dealt round 60 nodes give three to each of the first 30 and two to each of the
// rest.
constexpr int WindowNodes = 60, WindowComponents = 150;
constexpr int ManyNodes = 10000;
constexpr int ActiveComponents = 2000, HiddenComponents = 18000;
constexpr int FollowedRefs = 1000;

// Holds the same kinds of data as PlainComponent, a number, a colour, a caption and a target, so
// that a copy on either side has like content to carry.
class Piece : public Component {
    COMPONENT_NAMED(Piece, "MeasuredPiece")
public:
    float amount = 1;
    Colour colour;
    Text caption = "a caption of some length";
    Ref<Node> target;

    void Fields(FieldList& f) override {
        f("amount", amount);
        f("colour", colour);
        f("caption", caption);
        f("target", target);
    }
};

class Counter : public Component {
    COMPONENT_NAMED(Counter, "MeasuredCounter")
public:
    int frames = 0;
    void Frame() override { ++frames; }
};

struct PlainNode;

struct PlainComponent {
    virtual ~PlainComponent() = default;
    // Virtual, so that a copy made through the base pointer keeps its real type. The target is
    // copied as it stands and not turned towards the copied tree.
    virtual std::unique_ptr<PlainComponent> Copy() const { return std::make_unique<PlainComponent>(*this); }
    virtual void Frame() { ++frames; }
    float amount = 1;
    Colour colour;
    std::string caption = "a caption of some length";
    PlainNode* target = nullptr;
    int frames = 0;
};

struct PlainNode {
    std::string name, tag;
    Transform place;
    PlainNode* parent = nullptr;
    // Owned through pointers, so a node keeps its address when this vector grows. The parent
    // pointers and the list in BuildWindows rely on that.
    std::vector<std::unique_ptr<PlainNode>> children;
    std::vector<std::unique_ptr<PlainComponent>> components;

    PlainNode& Add(TextView childName) {
        PlainNode& child = *children.emplace_back(std::make_unique<PlainNode>());
        child.name = childName;
        child.parent = this;
        return child;
    }
    // Copies depth first. The new node is on the heap, so its address can be given to the children
    // as their parent before the node itself is handed back.
    std::unique_ptr<PlainNode> Copy(PlainNode* newParent) const {
        // Fills the first four members in their declared order and leaves both vectors empty, so a
        // member put in between would have to be added here too.
        auto made = std::make_unique<PlainNode>(PlainNode{name, tag, place, newParent});
        for (const auto& component : components) made->components.push_back(component->Copy());
        for (const auto& child : children) made->children.push_back(child->Copy(made.get()));
        return made;
    }
    // Cuts the path at its first slash, looks for a child of that name and lets it search for the
    // rest. For the last part, such as "Child57", no slash is found, so the end becomes the length
    // 7 and the rest is empty, which makes the child return itself. Of children with equal names
    // only the first is followed.
    const PlainNode* Find(TextView path) const {
        if (path.empty()) return this;
        size_t end = std::min(path.find('/'), path.size());
        for (const auto& child : children)
            if (child->name == path.substr(0, end)) return child->Find(path.substr(std::min(end + 1, path.size())));
        return nullptr;
    }
};

// The same window in both forms: two or three children a node.
void BuildWindows(Ref<Node> window, PlainNode& plainWindow) {
    // Both lists hold the nodes in the order of their making, so the parent of node i, at (i - 1)
    // / 3, is there already. Node 57 hangs below 18, that below 5, that below 1, and that below
    // the window.
    std::vector<Ref<Node>> nodes{window};
    std::vector<PlainNode*> plainNodes{&plainWindow};
    for (int i = 1; i < WindowNodes; ++i) {
        Text name = Format("Child{0}", i);
        nodes.push_back(Node::Create(name, nodes[(i - 1) / 3]));
        plainNodes.push_back(&plainNodes[(i - 1) / 3]->Add(name));
    }
    for (int i = 0; i < WindowComponents; ++i) {
        nodes[i % WindowNodes]->Add<Piece>()->target = window;
        plainNodes[i % WindowNodes]->components.push_back(std::make_unique<PlainComponent>());
    }
}

// The timed code that calls this runs no tick, so it clears away what was destroyed by itself.
// That counts the cost of removal and keeps dead nodes from piling up between runs. Nodes are
// removed first and freed second.
void Clean() {
    Scene::Current().RemoveDoomed();
    Scene::Current().FreeRemoved();
}

void CompareWindows() {
    Ref<Node> window = Node::CreateTemplate("Window"), holder = Node::Create("Holder");
    PlainNode plainWindow;
    BuildWindows(window, plainWindow);
    bench::Compare(
        "copy and remove a window of 60 nodes", 2,
        [&] {
            window->CopyInto(holder)->Destroy();
            // The plain copy below needs no such call, since it is a temporary that dies at the
            // end of its statement.
            Clean();
        },
        [&] { bench::Keep(plainWindow.Copy(nullptr)); });

    TextView path = "Child1/Child5/Child18/Child57";
    // A search that fails may end early and would look fast, so both trees must know the path
    // before it is timed.
    if (!window->Find(path) || !plainWindow.Find(path)) throw Error("the measured path leads nowhere");
    bench::Compare(
        "find a child four levels down", 2, [&] { bench::Keep(window->Find(path)); },
        [&] { bench::Keep(plainWindow.Find(path)); });
}

void CompareManyNodes() {
    bench::Compare(
        "create and remove 10,000 nodes", 2,
        [] {
            Ref<Node> root = Node::Create("Root");
            for (int i = 0; i < ManyNodes; ++i) Node::Create("Child", root);
            root->Destroy();
            Clean();
        },
        [] {
            // The root dies with the lambda, so taking the plain tree down is counted as well.
            PlainNode root;
            for (int i = 0; i < ManyNodes; ++i) root.Add("Child");
            bench::Keep(root);
        });
}

// The plain side has no counterpart to the 18,000 hidden components, so whatever those cost a tick
// shows up as a difference.
void CompareTicks() {
    Ref<Node> shown = Node::Create("Shown"), hidden = Node::Create("Hidden");
    std::vector<std::unique_ptr<PlainComponent>> plain;
    for (int i = 0; i < ActiveComponents; ++i) plain.push_back(std::make_unique<PlainComponent>());
    for (int i = 0; i < ActiveComponents; ++i) Node::Create("Node", shown)->Add<Counter>();
    for (int i = 0; i < HiddenComponents; ++i) Node::Create("Node", hidden)->Add<Counter>();
    hidden->SetActive(false);
    bench::Compare(
        "tick 2,000 components, 18,000 hidden", 2, [] { Engine::Current().Tick(1.0f / 60); },
        [&] {
            for (const auto& component : plain) component->Frame();
        });
}

void CompareRefs() {
    std::vector<Ref<Piece>> refs;
    // They point to the very components that the Refs hold, so both loops read the same memory.
    // Nothing here destroys a node while they are in use.
    std::vector<Piece*> pointers;
    for (int i = 0; i < FollowedRefs; ++i) {
        refs.push_back(Node::Create("Node")->Add<Piece>());
        pointers.push_back(refs.back().Get());
    }
    // One generic loop serves both kinds of handle, so that only the step from handle to component
    // differs.
    auto follow = [](const auto& handles) {
        for (const auto& handle : handles) bench::Keep(float(handle->amount));
    };
    bench::Compare("follow 1,000 Refs, against pointers", 3, [&] { follow(refs); }, [&] { follow(pointers); });
}

}  // namespace scene_bench

FIGURES(Scene) {
    using namespace scene_bench;
    // A new engine for each comparison, so that the nodes left by one do not weigh on the next.
    for (auto compare : {CompareWindows, CompareManyNodes, CompareTicks, CompareRefs}) {
        Engine engine;
        compare();
    }
}
