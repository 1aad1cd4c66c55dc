#include "engine/ui/canvases.h"

#include "engine/base/error.h"
#include "engine/scene/layers.h"
#include "engine/ui/control.h"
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
    if (collectedAt != pictureChanges) Collect();
    collectedAt = pictureChanges;
    return sheets;
}

void Canvases::Collect() {
    used = 0;
    sheets.clear();
    masks.clear();
    // Later cameras draw over earlier ones, and overlays lie above all that cameras draw.
    std::vector<Ref<Camera>> cameras = Camera::All();
    for (Canvas* canvas : canvases) {
        if (!canvas->IsOutermost()) continue;
        auto camera = std::find(cameras.begin(), cameras.end(), canvas->ShownBy());
        if (camera == cameras.end() && !canvas->IsOverlay()) continue;
        size_t first = sheets.size();
        Walk(canvas->node, {nullptr, 1, -1, true, false});
        for (size_t i = first; i < sheets.size(); ++i) sheets[i]->camera = camera - cameras.begin();
    }
    std::sort(sheets.begin(), sheets.end(), [](const CanvasSheet* a, const CanvasSheet* b) {
        return std::tuple(a->camera, a->sortingLayer, a->order, a->treeOrder) <
               std::tuple(b->camera, b->sortingLayer, b->order, b->treeOrder);
    });
}

CanvasSheet* Canvases::Begin(Canvas* canvas, Canvas* outermost) {
    if (used == store.size()) store.push_back(std::make_unique<CanvasSheet>());
    CanvasSheet* sheet = store[used].get();
    sheet->treeOrder = used++;
    sheet->canvas = canvas;
    sheet->outermost = outermost;
    sheet->sortingLayer = SortingLayers().Index(*canvas->sortingLayer);
    sheet->order = canvas->order;
    sheet->items.clear();
    sheet->touchables.clear();
    sheets.push_back(sheet);
    return sheet;
}

void Canvases::Walk(const Node* node, Around around) {
    int graphics = 0;
    int outerMask = around.mask;
    for (Component* component : node->Components()) {
        auto* part = As<CanvasPart>(component);
        if (!part) continue;
        if (!part->IsLive()) {
            if (part->role == CanvasPart::Role::Canvas) return;  // one that is switched off hides all that lies on it
            continue;
        }
        switch (part->role) {
            case CanvasPart::Role::Graphic:
                ++graphics;
                break;
            case CanvasPart::Role::Group: {
                auto* group = static_cast<Group*>(part);
                around.alpha *= group->alpha;
                around.blocksHits &= *group->blocksHits;
                break;
            }
            case CanvasPart::Role::Control:
                around.control = static_cast<Control*>(part);
                break;
            case CanvasPart::Role::Mask:
                masks.push_back({static_cast<Mask*>(part), around.mask});
                around.mask = static_cast<int>(masks.size()) - 1;
                break;
            case CanvasPart::Role::Canvas: {
                auto* canvas = static_cast<Canvas*>(part);
                around.takesTouches = canvas->takesTouches;
                if (around.sheet && !canvas->ownOrder) break;
                around.sheet = Begin(canvas, around.sheet ? around.sheet->outermost : canvas);
                around.mask = outerMask = -1;
                break;
            }
        }
    }
    for (Component* component : node->Components()) {
        if (graphics == 0) break;
        auto* part = As<CanvasPart>(component);
        if (!part || part->role != CanvasPart::Role::Graphic || !part->IsLive()) continue;
        --graphics;
        auto* graphic = static_cast<Graphic*>(part);
        graphic->control = around.control;
        around.sheet->items.push_back({graphic, around.alpha, outerMask});
        if (graphic->takesHits && around.blocksHits && around.takesTouches) around.sheet->touchables.push_back(graphic);
    }
    for (int i = 0; i < node->ChildCount(); ++i) {
        const Node* child = node->Child(i).Get();
        if (child->IsActiveInHierarchy()) Walk(child, around);
    }
}

}  // namespace engine
