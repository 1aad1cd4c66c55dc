// All canvases of the running game: their sizes, and what lies on them in which order. The engine steps it.
#pragma once

#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"

namespace engine {

class Group;

struct CanvasItem {
    Graphic* graphic;
    float alpha;  // of all groups around it
    int mask;     // -1 for none
    Vec3 shift;   // from its place in the world, while what it belongs to arrives or flies in
};

struct CanvasMask {
    Mask* mask;
    int outer;  // the mask around it, -1 for none
    Vec3 shift;
};

// Where something lies among all that one camera shows: the greater one is on top.
struct DrawingRank {
    int sortingLayer = 0, order = 0;
    float nearness = 0;  // its distance in front of the camera, below 0
    friend auto operator<=>(const DrawingRank&, const DrawingRank&) = default;
};

// A canvas with an order of its own, with all that lies on it and on the canvases that are part of it.
struct CanvasSheet {
    Canvas* canvas = nullptr;
    Canvas* outermost = nullptr;
    ptrdiff_t camera = 0;  // the place of the one that shows it among all
    DrawingRank rank;
    size_t treeOrder = 0;
    bool isAwaited = false;            // not drawn before all its pictures are there
    std::vector<CanvasItem> items;     // in drawing order
    std::vector<Graphic*> touchables;  // likewise, those that a touch can reach
};

class Canvases {
public:
    Canvases();
    ~Canvases();
    static Canvases& Current();

    void Add(Canvas* canvas);
    void Remove(Canvas* canvas);

    // Follows the screen and the cameras.
    void FitToScreen();

    // From the lowest to the topmost, per camera; made anew only when something has changed. Good until the next
    // change.
    const std::vector<CanvasSheet*>& Sheets();
    // Those of one camera, on the screen or not. Good until either is asked for again.
    const std::vector<CanvasSheet*>& SheetsOf(Ref<Camera> camera);
    const std::vector<CanvasMask>& Masks() const { return masks; }

private:
    struct Around {
        CanvasSheet* sheet;
        float alpha;
        int mask;  // of all below
        bool blocksHits, takesTouches;
        Vec3 shift;
        const Control* control = nullptr;
        int ownMask = -1;  // of the node itself, which its own mask doesn't cut
    };
    void Collect(const std::vector<Ref<Camera>>& cameras);
    void Walk(const Node* node, Around around);
    void Enter(Group& group, Around& around);
    void Enter(Canvas& canvas, Around& around);
    static void PutGraphics(const Node& node, const Around& around);
    CanvasSheet* Begin(Canvas* canvas, Canvas* outermost);

    std::vector<Canvas*> canvases;
    std::vector<std::unique_ptr<CanvasSheet>> store;  // kept for their memory
    size_t used = 0;
    std::vector<CanvasSheet*> sheets;
    std::vector<CanvasMask> masks;
    uint64_t collectedAt = ~uint64_t(0);
};

}  // namespace engine
