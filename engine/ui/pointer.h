// Fingers and mouse on the canvases. A component hears of them by implementing one of the handlers:
//
//     class Cell : public Component, public ClickHandler {
//         COMPONENT(Cell)
//         void OnClick(const PointerEvent&) override { Open(); }
//     };
//
// An event goes to the first node that handles it, from the graphic under the finger upwards.
#pragma once

#include <vector>

#include "engine/base/scratch.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"

namespace engine {

constexpr int MouseFinger = -1;

// May be kept, and sent again later: a gesture that a pause cut off is ended that way.
struct PointerEvent {
    int finger = MouseFinger;
    Vec2 position;  // pixels
    Vec2 moved;     // since the last frame
    Vec2 pressPosition;
    double pressTime = 0;  // unscaled
    float wheel = 0;
    bool isDragging = false;
    Ref<Node> hit;      // the topmost graphic's node now
    Ref<Node> pressed;  // what took the press
    Ref<Node> clicks;   // what a click would go to, if the finger leaves it there
    Ref<Node> dragged;  // what takes the drag
};

class PressHandler {
public:
    virtual void OnDown(const PointerEvent&) {}
    virtual void OnUp(const PointerEvent&) {}  // wherever the finger is by then
};

// The finger came and went on the same handler, and didn't drag another. Of a double tap a second handler hears
// nothing: what the first tap opens, moves or uncovers under the finger isn't pressed unseen.
class ClickHandler {
public:
    virtual void OnClick(const PointerEvent&) = 0;
};

// Also told to everything above the node, which the pointer enters as well.
class HoverHandler {
public:
    virtual void OnEnter(const PointerEvent&) {}
    virtual void OnExit(const PointerEvent&) {}
};

class DragHandler {
public:
    virtual void OnGrab(const PointerEvent&) {}  // the finger went down, and may or may not drag
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) = 0;
    virtual void OnEndDrag(const PointerEvent&) {}
    // While it moves fast by itself, a finger that comes only catches it, and presses nothing on it.
    virtual bool IsRushing() const { return false; }
};

class WheelHandler {
public:
    virtual void OnWheel(const PointerEvent&) = 0;
};

enum class PointerKind { Down, Up, Click, Enter, Exit, Grab, BeginDrag, Drag, EndDrag, Wheel };

// Handlers given from outside: `node->GetOrAdd<PointerTrigger>()->On(PointerKind::Down).Add(this, &Board::OnDown);`
class PointerTrigger : public Component {
    COMPONENT(PointerTrigger)
public:
    Callbacks<const PointerEvent&>& On(PointerKind kind) { return callbacks[static_cast<int>(kind)]; }

private:
    Callbacks<const PointerEvent&> callbacks[10];
};

// Asked with the screen point when a graphic on its node or below is touched: false lets the touch through. It may act
// and answer false.
class HitFilter {
public:
    virtual bool TakesHit(Vec2 screenPoint) = 0;
};

// The nodes of all graphics at a point of the screen that take hits, topmost first.
Scratch<Ref<Node>> HitsAt(Vec2 screenPoint);
// Whether a finger, or the mouse, is on any canvas; the game world below asks this before it takes a touch.
bool IsPointerOverUi(int finger = MouseFinger);

// Send an event to a node, or to the first one that handles it from there upwards. Answer who took it, or none.
Ref<Node> SendPointer(Ref<Node> node, PointerKind kind, const PointerEvent& event);
Ref<Node> SendPointerUp(Ref<Node> node, PointerKind kind, const PointerEvent& event);
Ref<Node> FindPointerHandler(Ref<Node> node, PointerKind kind);

// Whether the canvas of this node takes touches: its switch is on (Group::SetTouch), and no lock is held.
bool IsTouchOn(const Node& node);

// As long as one is held, no canvas takes a touch. It is let go at the latest when its owner is gone:
//
//     Routine FlyCoins() {
//         TouchLock lock(this);
//         co_await Seconds(0.5f);
//     }
class TouchLock {
public:
    TouchLock() = default;  // holds nothing yet
    explicit TouchLock(Ref<Object> owner);
    TouchLock(TouchLock&& other) noexcept;
    TouchLock& operator=(TouchLock&& other) noexcept;
    ~TouchLock() { Release(); }
    void Release();
    static bool IsHeld();

private:
    uint64_t id = 0;
};

}  // namespace engine
