/*
 * Carries each finger, and the mouse, from frame to frame in a Pointer record, and takes it
 * through aiming, pressing, dragging and letting go in that order. Each step reads what the one
 * before left in the record's event: Aim sets the hit, Press picks from it who takes the press,
 * the click and the drag, and Drag and LetGo use these picks and clear them. The last click is
 * shared by all fingers, and a new press is held against it.
 */
#include "engine/ui/pointers.h"

#include "engine/base/error.h"
#include "engine/draw/display.h"
#include "engine/scene/engine.h"
#include "engine/ui/drawing.h"

namespace engine {

// A finger that moves less than this part of the screen's height taps, and doesn't drag.
constexpr float DragThreshold = 1.0f / 75;

// Two taps as close as this, in time and in parts of the screen's height, are one double tap.
constexpr double DoubleTapSeconds = 0.35;
// On a screen 1500 pixels high, the second tap must be less than 100 pixels from the first.
constexpr float DoubleTapReach = 1.0f / 15;

static Pointers* currentPointers = nullptr;

Pointers::Pointers() { currentPointers = this; }

// Clears the pointer without asking whose it is, so two instances must not overlap.
Pointers::~Pointers() { currentPointers = nullptr; }

Pointers& Pointers::Current() {
    if (!currentPointers) throw Error("no engine is running");
    return *currentPointers;
}

void Pointers::Step() {
    // A finger that has left keeps its record until the next step, so that IsOverUi still answers
    // for it in the frame in which it leaves.
    std::erase_if(pointers, [](const auto& pointer) { return pointer->isOver; });
    const Input& input = Input::Current();
    for (const Touch& touch : input.Touches()) {
        Pointer& pointer = Find(touch.finger);
        // Aiming comes first: the press takes over the hit and the position that it sets.
        Aim(pointer, touch.position);
        if (touch.phase == TouchPhase::Began) Press(pointer);
        Drag(pointer);
        if (!touch.IsOver()) continue;
        // A touch that is over without having Ended still brings Up and EndDrag, but no click.
        LetGo(pointer, touch.phase == TouchPhase::Ended);
        Hover(pointer, nullptr);
        pointer.isOver = true;
    }
    if (input.Touches().empty() && input.HasMouse()) StepMouse(input.Mouse(), input.Wheel());
}

void Pointers::StepMouse(const PrimaryPointer& mouse, float wheel) {
    Pointer& pointer = Find(MouseFinger);
    bool isIdle = !mouse.isDown && !mouse.wentUp && wheel == 0;
    // A resting mouse is aimed anew only when pictureChanges has moved on, since the hit can
    // change under it without any motion.
    if (isIdle && mouse.position == pointer.event.position && pointer.seenAt == pictureChanges) return;
    Aim(pointer, mouse.position);
    if (mouse.wentDown) Press(pointer);
    Drag(pointer);
    if (mouse.wentUp) LetGo(pointer, true);
    pointer.event.wheel = wheel;
    if (wheel != 0) SendPointerUp(pointer.event.hit, PointerKind::Wheel, pointer.event);
    pointer.seenAt = pictureChanges;
}

Pointers::Pointer& Pointers::Find(int finger) {
    for (const auto& pointer : pointers)
        if (pointer->event.finger == finger) return *pointer;
    // Each record has its own allocation, so a reference to it outlasts the growth of the vector.
    Pointer& added = *pointers.emplace_back(std::make_unique<Pointer>());
    added.event.finger = finger;
    return added;
}

void Pointers::Aim(Pointer& pointer, Vec2 position) {
    PointerEvent& event = pointer.event;
    event.moved = position - event.position;
    event.position = position;
    Scratch<Ref<Node>> hits = HitsAt(position);
    event.hit = hits.empty() ? nullptr : hits.front();
    pointer.isOverUi = !hits.empty();
    Hover(pointer, event.hit);
}

void Pointers::Press(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    // A new finger's way is reckoned from the default position, and would pass for a huge step.
    event.moved = {};
    event.pressPosition = event.position;
    event.pressTime = Engine::Current().clock.unscaledTime;
    event.isDragging = false;
    // Nobody means what he doesn't see yet, nor what that is about to cover.
    Ref<Node> meant = event.hit && Drawing::Current().IsAwaited(*event.hit) ? nullptr : event.hit;
    event.clicks = FindPointerHandler(meant, PointerKind::Click);
    event.dragged = FindPointerHandler(meant, PointerKind::Drag);
    event.pressed = FindPointerHandler(meant, PointerKind::Down);
    DragHandler* dragged = event.dragged ? event.dragged->Get<DragHandler>() : nullptr;
    // To be asked before Grab is sent below: a ScrollView stops on that, and would no longer be
    // rushing.
    bool isCaught = dragged && dragged->IsRushing();
    pointer.isHalfOfDoubleTap = IsHalfOfDoubleTap(event);
    // The drag is kept, so a caught list can still be pulled on. This has to follow
    // IsHalfOfDoubleTap, which reads clicks.
    if (isCaught || pointer.isHalfOfDoubleTap) event.pressed = event.clicks = nullptr;
    SendPointer(event.pressed, PointerKind::Down, event);
    SendPointer(event.dragged, PointerKind::Grab, event);
}

// Its second tap is meant for what took the first, not for what that has opened, moved or uncovered under the finger;
// nor for the world below, if nothing is left there.
bool Pointers::IsHalfOfDoubleTap(const PointerEvent& press) const {
    float reach = Display::Current().Size().y * DoubleTapReach;
    // Quick taps on one and the same click handler all count. After a click pressed at 10.0 s, a
    // press nearby at 10.3 s on another handler, or on none, is swallowed; one at 10.4 s isn't.
    return (!press.clicks || press.clicks != lastClick.clicks) &&
           press.pressTime - lastClick.pressTime < DoubleTapSeconds &&
           (press.position - lastClick.position).SquaredLength() < reach * reach;
}

void Pointers::Drag(Pointer& pointer) {
    PointerEvent& event = pointer.event;
    if (!event.dragged || event.moved == Vec2()) return;
    if (!event.isDragging) {
        float threshold = Display::Current().Size().y * DragThreshold;
        // Held against the place of the press, not that of the last frame, so that a slow drag
        // adds up. At a height of 1500 the threshold is 20 pixels: (9, 12) is 15 away and waits,
        // (15, 20) is 25 away and drags.
        if ((event.position - event.pressPosition).SquaredLength() < threshold * threshold) return;
        event.isDragging = true;
        SendPointer(event.dragged, PointerKind::BeginDrag, event);
        // What is dragged takes the finger away from what was pressed.
        if (event.clicks != event.dragged) event.clicks = nullptr;
        // Emptied before the event goes out, so that LetGo doesn't send a second Up.
        if (event.pressed != event.dragged) SendPointer(std::exchange(event.pressed, nullptr), PointerKind::Up, event);
    }
    SendPointer(event.dragged, PointerKind::Drag, event);
}

void Pointers::LetGo(Pointer& pointer, bool isClick) {
    PointerEvent& event = pointer.event;
    SendPointer(event.pressed, PointerKind::Up, event);
    // Looked up again from where the finger is now. After a drag, clicks is still set only if the
    // same node takes both.
    if (isClick && event.clicks && event.clicks == FindPointerHandler(event.hit, PointerKind::Click)) {
        lastClick = event;
        SendPointer(event.clicks, PointerKind::Click, event);
    }
    if (event.isDragging) SendPointer(event.dragged, PointerKind::EndDrag, event);
    // The mouse keeps its record between presses; without this its next motion would go on
    // dragging.
    event.pressed = event.clicks = event.dragged = nullptr;
    event.isDragging = false;
}

void Pointers::Hover(Pointer& pointer, Ref<Node> hit) {
    if (pointer.entered.empty() ? !hit : pointer.entered.back() == hit) return;
    Scratch<Ref<Node>> now, before;
    for (Ref<Node> node = hit; node; node = node->Parent()) now.push_back(node);
    std::reverse(now.begin(), now.end());
    before.assign(pointer.entered.begin(), pointer.entered.end());
    // Stored before the events go out, so that the record is up to date while handlers run.
    pointer.entered = now;
    size_t same = 0;
    while (same < std::min(now.size(), before.size()) && now[same] == before[same]) ++same;
    // Exits go from the innermost node upwards, entries from the outermost down. From root/panel/a
    // to root/panel/b the first two are the same, so only a is left and only b entered.
    for (size_t i = before.size(); i-- > same;) SendPointer(before[i], PointerKind::Exit, pointer.event);
    for (size_t i = same; i < now.size(); ++i) SendPointer(now[i], PointerKind::Enter, pointer.event);
}

bool Pointers::IsOverUi(int finger) const {
    const std::vector<Touch>& touches = Input::Current().Touches();
    // While there are touches, the mouse stands for the first of them.
    if (finger == MouseFinger && !touches.empty()) finger = touches.front().finger;
    for (const auto& pointer : pointers)
        if (pointer->event.finger == finger) return pointer->isOverUi || pointer->isHalfOfDoubleTap;
    return false;
}

}  // namespace engine
