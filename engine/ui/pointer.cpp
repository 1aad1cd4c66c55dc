/*
 * Finds the nodes under a point of the screen and brings pointer events to the components that
 * handle them. HitsAt gathers candidates from the canvas sheets and then asks the hit filters.
 * FindPointerHandler climbs from a node to the nearest one that handles a kind, SendPointer
 * delivers to a single node, and SendPointerUp does both. While any TouchLock is held, HitsAt
 * finds nothing and IsTouchOn is false.
 */
#include "engine/ui/pointer.h"

#include "engine/base/error.h"
#include "engine/ui/canvases.h"
#include "engine/ui/group.h"
#include "engine/ui/pointers.h"
#include "engine/ui/screen_points.h"

namespace engine {

// --- what is hit -----------------------------------------------------------------------------------------------------

namespace {

// Asks the graphic's node and those above it, up to a canvas with an order of its own.
bool PassesHitFilters(const Node* start, const Node* end, Vec2 screenPoint) {
    for (Ref<Node> node = start; node; node = node->Parent()) {
        // Goes by index and asks for the size each time, since a filter may add or remove
        // components.
        for (size_t i = 0; i < node->Components().size(); ++i) {
            Component* component = node->Components()[i];
            auto* filter = As<HitFilter>(component);
            if (filter && component->IsLive() && !filter->TakesHit(screenPoint)) return false;
        }
        // Checked after the node's own filters, so those on the end node count as well.
        if (node.Get() == end) break;
    }
    return true;
}

// A node scaled to nothing along one of its axes has no area to hit.
bool IsFlat(const Node* node) {
    const Matrix& place = node->ToWorld();
    return place.right.SquaredLength() == 0 || place.up.SquaredLength() == 0;
}

}  // namespace

Scratch<Ref<Node>> HitsAt(Vec2 screenPoint) {
    Scratch<Ref<Node>> hits;
    if (TouchLock::IsHeld()) return hits;
    // Kept by Ref and gathered in full before the first filter runs, so that no filter can disturb
    // the walk through the sheets.
    struct Candidate {
        Ref<Node> node, end;
    };
    Scratch<Candidate> candidates;
    const std::vector<CanvasSheet*>& sheets = Canvases::Current().Sheets();
    // Both loops run from the last entry to the first, and the hits keep that order. The test
    // comes before the decrement, so the unsigned index ends at 0 without wrapping.
    for (size_t i = sheets.size(); i-- > 0;) {
        const CanvasSheet& sheet = *sheets[i];
        Sight sight(screenPoint, sheet.outermost->ShownBy());
        for (size_t k = sheet.touchables.size(); k-- > 0;) {
            const Node* node = sheet.touchables[k]->node;
            if (!IsFlat(node) && sight.IsIn(*node, sheet.touchables[k]->touchMargin))
                candidates.push_back({node, sheet.canvas->node});
        }
    }
    // Filters may change the scene.
    for (const Candidate& candidate : candidates) {
        // Stays false when a filter throws: that node counts as missed and the others are still
        // asked.
        bool isHit = false;
        Guarded("a hit filter failed", [&] {
            isHit = candidate.node && PassesHitFilters(candidate.node.Get(), candidate.end.Get(), screenPoint);
        });
        if (isHit) hits.push_back(candidate.node);
    }
    return hits;
}

bool IsPointerOverUi(int finger) { return Pointers::Current().IsOverUi(finger); }

// --- who handles it --------------------------------------------------------------------------------------------------

namespace {

// Whether the component handles this kind; given an event, it also gets it.
template <class Handler, auto Method>
bool OfferEvent(Component* component, const PointerEvent* event) {
    Handler* handler = As<Handler>(component);
    if (handler && event) (handler->*Method)(*event);
    return handler;
}

struct EventKind {
    bool (*offer)(Component*, const PointerEvent*);
    PointerKind first, last;  // whoever handles one of these takes them all
};

const EventKind& KindOf(PointerKind kind) {
    using enum PointerKind;
    // Indexed by the kind's number, so the rows must follow the order of PointerKind. The ranges
    // rely on it too: Grab to EndDrag covers all four kinds of a drag.
    static constexpr EventKind kinds[] = {
        {OfferEvent<PressHandler, &PressHandler::OnDown>, Down, Up},
        {OfferEvent<PressHandler, &PressHandler::OnUp>, Down, Up},
        {OfferEvent<ClickHandler, &ClickHandler::OnClick>, Click, Click},
        {OfferEvent<HoverHandler, &HoverHandler::OnEnter>, Enter, Exit},
        {OfferEvent<HoverHandler, &HoverHandler::OnExit>, Enter, Exit},
        {OfferEvent<DragHandler, &DragHandler::OnGrab>, Grab, EndDrag},
        {OfferEvent<DragHandler, &DragHandler::OnBeginDrag>, Grab, EndDrag},
        {OfferEvent<DragHandler, &DragHandler::OnDrag>, Grab, EndDrag},
        {OfferEvent<DragHandler, &DragHandler::OnEndDrag>, Grab, EndDrag},
        {OfferEvent<WheelHandler, &WheelHandler::OnWheel>, Wheel, Wheel},
    };
    return kinds[static_cast<int>(kind)];
}

bool OfferPointer(Component* component, PointerKind kind, const PointerEvent* event) {
    const EventKind& known = KindOf(kind);
    auto* trigger = As<PointerTrigger>(component);
    if (!trigger) return known.offer(component, event);
    bool takes = false;
    // A trigger takes a kind if anything is registered for its whole range. One that listens only
    // to Drag also takes Grab, so the search for a handler stops at its node from the start of the
    // drag.
    for (int i = static_cast<int>(known.first); i <= static_cast<int>(known.last); ++i)
        takes |= !trigger->On(static_cast<PointerKind>(i)).IsEmpty();
    if (takes && event) trigger->On(kind)(*event);
    return takes;
}

}  // namespace

Ref<Node> SendPointer(Ref<Node> node, PointerKind kind, const PointerEvent& event) {
    if (!node) return nullptr;
    bool taken = false;
    PointerEvent sent = event;  // the handler may change what it came from
    // A copy by Ref, since handlers may add, remove or destroy components; those that are gone or
    // no longer live when their turn comes are passed over.
    Scratch<Ref<Component>> components;
    components.assign(node->Components().begin(), node->Components().end());
    for (const Ref<Component>& component : components)
        if (component && component->IsLive())
            Guarded("a pointer event failed", [&] { taken |= OfferPointer(component.Get(), kind, &sent); });
    return taken ? node : nullptr;
}

Ref<Node> FindPointerHandler(Ref<Node> node, PointerKind kind) {
    for (; node; node = node->Parent())
        for (Component* component : node->Components())
            if (component->IsLive() && OfferPointer(component, kind, nullptr)) return node;
    return nullptr;
}

Ref<Node> SendPointerUp(Ref<Node> node, PointerKind kind, const PointerEvent& event) {
    // If nobody handles it, the node is null and SendPointer returns null at once.
    return SendPointer(FindPointerHandler(node, kind), kind, event);
}

// --- locks -----------------------------------------------------------------------------------------------------------

namespace {
// Locks are matched by id and not by address, so a TouchLock can move without touching this list.
struct HeldTouchLock {
    uint64_t id;
    Ref<Object> owner;
};
std::vector<HeldTouchLock> heldTouchLocks;
// Counted up before use, so the first id is 1 and 0 can stand for holding nothing.
uint64_t touchLocksMade = 0;
}  // namespace

TouchLock::TouchLock(Ref<Object> owner) : id(++touchLocksMade) { heldTouchLocks.push_back({id, owner}); }

TouchLock::TouchLock(TouchLock&& other) noexcept : id(std::exchange(other.id, 0)) {}

TouchLock& TouchLock::operator=(TouchLock&& other) noexcept {
    // The lock held here before passes to other and stays in force until other lets it go.
    std::swap(id, other.id);
    return *this;
}

// Calling it twice, or on a lock that was moved from, does nothing.
void TouchLock::Release() {
    if (id) std::erase_if(heldTouchLocks, [this](const HeldTouchLock& lock) { return lock.id == id; });
    id = 0;
}

bool IsTouchOn(const Node& node) { return IsInteractable(node) && !TouchLock::IsHeld(); }

bool TouchLock::IsHeld() {
    // Locks whose owner is gone are dropped here, so one that was never released can't block
    // touches for good.
    std::erase_if(heldTouchLocks, [](const HeldTouchLock& lock) { return !lock.owner; });
    return !heldTouchLocks.empty();
}

}  // namespace engine
