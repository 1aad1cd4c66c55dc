/*
 * Keeps the canvas of the second game and works out what has to lie on top when both games have
 * something open. Ensure builds the canvas once and leaves it inactive; Show and Hide switch it.
 * For the layering, the orders of the host's shown windows and of the lifted views are compared,
 * and what opens next gets the highest plus one.
 */
#include "game/second_game/views/host_canvas.h"

#include "engine/scene/layers.h"
#include "engine/ui/canvas.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/ui/ui_root.h"

namespace second_game {

constexpr TextView SharedSortingLayer = "Default";

// Reports a new size only when it is at least 1 away from the last one reported. The stored size
// stays as it is until then, so small steps add up instead of being lost.
class SizeWatcher : public Component {
    COMPONENT(SizeWatcher)
public:
    Callbacks<> changed;

    void Created() override { size = node->Size(); }
    void SizeChanged() override {
        if ((node->Size() - size).Length() < 1) return;
        size = node->Size();
        DebugUtil::Log("[BrenvikCanvas] 逻辑区变为 {0:0}×{1:0}", size.x, size.y);
        changed();
    }

private:
    Vec2 size;
};

// --- the canvas ------------------------------------------------------------------------------------------------------

Ref<Canvas> BrenvikHostCanvas::Ensure() {
    BrenvikHostCanvas& host = Instance();
    if (host.canvas) return host.canvas;
    Ref<Node> top = Node::Create("CanvasBrenvik");
    top->SetActive(false);
    top->SetLayer(NodeLayers().Index("UI"));
    host.canvas = top->Add<Canvas>();
    host.canvas->fillsScreen = true;
    host.canvas->reference = ReferenceResolution;
    host.canvas->fit = CanvasFit::Expand;
    host.canvas->order = SortingOrder;
    host.canvas->takesTouches = true;
    host.root = Node::Create("Root", top);
    host.root->SetLayer(top->Layer());
    host.root->SetAnchors({0, 0}, {1, 1});
    host.root->SetOffsets({}, {});
    return host.canvas;
}

Ref<Canvas> BrenvikHostCanvas::Show() {
    Ref<Canvas> canvas = Ensure();
    // Taken at each Show, because the canvas outlives a single visit and Ensure does not set a
    // camera.
    canvas->camera = UIRoot::Instance().mRootCanvas->camera;
    canvas->node->SetActive(true);
    canvas->FitToScreen();
    LocalizationManager::Instance().FontOnEmptyTerm = true;
    return canvas;
}

void BrenvikHostCanvas::Hide() {
    // Root is none before Ensure, so hiding never builds a canvas.
    if (Root()) Root()->Parent()->SetActive(false);
    LocalizationManager::Instance().FontOnEmptyTerm = false;
}

void BrenvikCanvas::Adopt(Ref<Node> view) {
    if (view && view->Parent() != Root() && IsTopLevel(view->Parent())) view->SetParent(Root(), Keep::Local);
}

// Top level means directly below a node "Root" whose own parent has a Canvas and no parent. Views
// nested deeper fail this and are left in place by Adopt.
bool BrenvikCanvas::IsTopLevel(Ref<Node> parent) {
    Ref<Node> top = parent && parent->Name() == "Root" ? parent->Parent() : nullptr;
    return top && !top->Parent() && top->Get<engine::Canvas>();
}

Callbacks<>& BrenvikCanvas::SizeChanged() { return RectTransform()->GetOrAdd<SizeWatcher>()->changed; }

// --- what lies on top ------------------------------------------------------------------------------------------------

static std::optional<int> ShownOrderOf(Ref<Canvas> canvas) {
    // Orders can be compared only within one sorting layer, so a canvas on another layer does not
    // count.
    bool counts = canvas && canvas->node->IsActiveInHierarchy() && *canvas->sortingLayer == SharedSortingLayer;
    return counts ? std::optional(*canvas->order) : std::nullopt;
}

std::optional<int> BrenvikQv6Layer::TopQv6Order() {
    // An empty optional is less than any number, so hidden windows drop out of the maximum, and
    // none shown gives none.
    std::optional<int> top;
    if (UIManager* windows = UIManager::Existing())
        for (const auto& [type, window] : windows->AllUIWindows())
            if (window) top = std::max(top, ShownOrderOf(window->WindowCanvas));
    return top;
}

std::optional<int> BrenvikQv6Layer::TopLiftedOrder() {
    std::optional<int> top;
    if (Ref<Node> root = BrenvikHostCanvas::Root())
        for (Ref<Node> view : root->Children())
            if (Ref<Canvas> own = view->Get<Canvas>(); own && own->ownOrder) top = std::max(top, ShownOrderOf(own));
    return top;
}

void BrenvikQv6Layer::LiftIfCovered(Ref<Node> view) {
    if (!view || view->Parent() != BrenvikHostCanvas::Root()) return;
    int top = std::max(TopQv6Order(), TopLiftedOrder()).value_or(0);
    // With nothing shown, or a top of 0, the view stays at the canvas's own order of 1. A host
    // window at 5 lifts it to 6.
    if (top < BrenvikHostCanvas::SortingOrder) return;
    Ref<Canvas> own = view->GetOrAdd<Canvas>();
    own->ownOrder = true;
    own->sortingLayer = Text(SharedSortingLayer);
    own->order = top + 1;
    own->takesTouches = true;
}

int BrenvikQv6Layer::ForceOrder() {
    std::optional<int> lifted = TopLiftedOrder();
    // With windows up to 5 and a view lifted to 6 this gives 7. While no view is lifted, the
    // host's own ordering is enough.
    return lifted ? *std::max(TopQv6Order(), lifted) + 1 : UIManager::NoForcedOrder;
}

void BrenvikQv6Layer::LiftWindow(Ref<UIWindow> window) {
    if (window && TopLiftedOrder()) window->WindowCanvas->order = ForceOrder();
}

}  // namespace second_game
