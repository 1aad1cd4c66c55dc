/*
 * Keeps the list of enabled canvases and turns their node trees into sorted sheets of graphics.
 * Collect starts a walk at each outermost canvas that is to be seen; the walk hands its
 * surroundings down by value, so what a node changes reaches its children but not its siblings. A
 * canvas with its own order, or a group in flight, opens a further sheet. Both ways of asking for
 * sheets fill the same lists, so one answer replaces the other.
 */
#include "engine/ui/canvases.h"

#include "engine/base/error.h"
#include "engine/scene/layers.h"
#include "engine/ui/arrival.h"
#include "engine/ui/control.h"
#include "engine/ui/fly_in.h"
#include "engine/ui/group.h"

namespace engine {

static Canvases* currentCanvases = nullptr;

Canvases::Canvases() { currentCanvases = this; }

Canvases::~Canvases() { currentCanvases = nullptr; }

Canvases& Canvases::Current() {
    if (!currentCanvases) throw Error("no engine is running");
    return *currentCanvases;
}

void Canvases::Add(Canvas* canvas) { canvases.push_back(canvas); }

void Canvases::Remove(Canvas* canvas) { std::erase(canvases, canvas); }

void Canvases::FitToScreen() {
    for (Canvas* canvas : canvases) canvas->FitToScreen();
}

const std::vector<CanvasSheet*>& Canvases::Sheets() {
    if (collectedAt != pictureChanges) Collect(Camera::OnScreen());
    collectedAt = pictureChanges;
    return sheets;
}

const std::vector<CanvasSheet*>& Canvases::SheetsOf(Ref<Camera> camera) {
    Collect({camera});
    // The lists now hold one camera's sheets. This mark differs from the counter, so the next
    // Sheets() collects afresh.
    collectedAt = ~uint64_t(0);
    return sheets;
}

static float DistanceFromCamera(const Canvas& outermost) {
    // An overlay has no camera to measure from, so this must be settled before ShownBy() is
    // followed.
    if (outermost.IsOverlay()) return 0;
    return outermost.fillsScreen ? *outermost.distance : outermost.ShownBy()->ToScreen(outermost.node->Position()).z;
}

void Canvases::Collect(const std::vector<Ref<Camera>>& cameras) {
    used = 0;
    sheets.clear();
    masks.clear();
    // Later cameras draw over earlier ones, and overlays lie above all that cameras draw.
    for (Canvas* canvas : canvases) {
        if (!canvas->IsOutermost()) continue;
        // An overlay isn't found among the cameras and gets the place after the last: with two
        // cameras at 0 and 1 it gets 2, and so sorts above both.
        auto camera = std::find(cameras.begin(), cameras.end(), canvas->ShownBy());
        if (camera == cameras.end() && !canvas->IsOverlay()) continue;
        size_t first = sheets.size();
        Walk(canvas->node, {nullptr, 1, -1, true, false});
        // One walk may have opened several sheets. They share the camera and distance of the
        // outermost canvas, which Begin leaves unset.
        for (size_t i = first; i < sheets.size(); ++i) {
            sheets[i]->camera = camera - cameras.begin();
            sheets[i]->rank.nearness = -DistanceFromCamera(*canvas);
        }
    }
    // No two sheets have the same treeOrder, so equal ranks still have one fixed order, which
    // std::sort alone wouldn't give.
    std::sort(sheets.begin(), sheets.end(), [](const CanvasSheet* a, const CanvasSheet* b) {
        return std::tuple(a->camera, a->rank, a->treeOrder) < std::tuple(b->camera, b->rank, b->treeOrder);
    });
}

CanvasSheet* Canvases::Begin(Canvas* canvas, Canvas* outermost) {
    // Sheets from earlier collections are used again, with the capacity of their vectors. They are
    // held by pointer, so the addresses in the list stay good when the store grows.
    if (used == store.size()) store.push_back(std::make_unique<CanvasSheet>());
    CanvasSheet* sheet = store[used].get();
    sheet->treeOrder = used++;
    sheet->canvas = canvas;
    sheet->outermost = outermost;
    sheet->isAwaited = false;
    sheet->rank = {SortingLayers().Index(*canvas->sortingLayer), canvas->order};
    sheet->items.clear();
    sheet->touchables.clear();
    sheets.push_back(sheet);
    return sheet;
}

void Canvases::Walk(const Node* node, Around around) {
    // Taken before the components are looked at: a mask on this node cuts its children, while its
    // own graphics keep the mask from above.
    around.ownMask = around.mask;
    bool hasGraphics = false;
    const Arrival* arrival = nullptr;
    for (Component* component : node->Components()) {
        auto* part = As<CanvasPart>(component);
        if (!part) continue;
        if (!part->IsLive()) {
            if (part->role == CanvasPart::Role::Canvas) return;  // one that is switched off hides all that lies on it
            continue;
        }
        switch (part->role) {
            case CanvasPart::Role::Graphic:
                hasGraphics = true;
                break;
            case CanvasPart::Role::Group:
                arrival = As<Arrival>(part);
                Enter(*static_cast<Group*>(part), around);
                break;
            case CanvasPart::Role::Control:
                around.control = static_cast<Control*>(part);
                break;
            case CanvasPart::Role::Mask:
                masks.push_back({static_cast<Mask*>(part), around.mask, around.shift});
                around.mask = static_cast<int>(masks.size()) - 1;
                break;
            case CanvasPart::Role::Canvas:
                Enter(*static_cast<Canvas*>(part), around);
                break;
        }
    }
    // Waits until the components have been gone through, so a group or control counts wherever it
    // stands among them. Coming before the children, the node's graphics lie beneath theirs.
    if (hasGraphics) PutGraphics(*node, around);
    int place = 0;
    for (int i = 0; i < node->ChildCount(); ++i) {
        const Node* child = node->Child(i).Get();
        if (!child->IsActiveInHierarchy()) continue;
        Around aroundChild = around;
        if (arrival) {
            float share = arrival->ShareOf(place++);
            aroundChild.alpha *= Clamp01(share);
            // A share of 0.25 puts the child three quarters of Rise below its place, and 1 puts it
            // there exactly. The shift also follows shares outside 0 to 1, which alpha is clamped
            // against.
            aroundChild.shift += node->ToWorld().up * (Arrival::Rise * (share - 1));
        }
        Walk(child, aroundChild);
    }
}

void Canvases::Enter(Group& group, Around& around) {
    around.alpha *= group.alpha;
    around.blocksHits &= *group.blocksHits;
    auto* comer = As<FlyIn>(&group);
    if (!comer || !comer->IsFlying()) return;
    // It flies over all else, and no mask cuts it.
    around.sheet = Begin(around.sheet->canvas, around.sheet->outermost);
    ++around.sheet->rank.order;
    around.shift += comer->Shift();
    around.mask = around.ownMask = -1;
}

void Canvases::Enter(Canvas& canvas, Around& around) {
    // Set before the return, because a canvas that is part of another still decides about touches
    // for itself.
    around.takesTouches = canvas.takesTouches;
    if (around.sheet && !canvas.ownOrder) return;
    around.sheet = Begin(&canvas, around.sheet ? around.sheet->outermost : &canvas);
    around.mask = around.ownMask = -1;
}

void Canvases::PutGraphics(const Node& node, const Around& around) {
    for (Component* component : node.Components()) {
        auto* part = As<CanvasPart>(component);
        if (!part || part->role != CanvasPart::Role::Graphic || !part->IsLive()) continue;
        auto* graphic = static_cast<Graphic*>(part);
        graphic->control = around.control;
        around.sheet->items.push_back({graphic, around.alpha, around.ownMask, around.shift});
        if (graphic->takesHits && around.blocksHits && around.takesTouches) around.sheet->touchables.push_back(graphic);
    }
}

}  // namespace engine
