// Small components for templates that have to do with fingers.
#pragma once

#include "engine/ui/hit_area.h"
#include "engine/ui/scroll_view.h"
#include "game/rooms.h"

namespace ui {

// Catches touches, and does nothing with them.
class QVEmptyRaycast : public HitArea {
    COMPONENT(QVEmptyRaycast)
};

// Unseen; it gets the taps that a QVScrollView passes on.
class QVEmptyButton : public HitArea {
    COMPONENT(QVEmptyButton)
public:
    Callbacks<> OnPointClick;
    void OnClick() { OnPointClick(); }
};

// A scroll view that passes a tap on to every QVEmptyButton under the finger, also to those that lie below others.
class QVScrollView : public ScrollView, public PressHandler {
    COMPONENT(QVScrollView)
public:
    static constexpr int MinTapTime = 50;         // milliseconds
    static constexpr float LongestTapMove = 120;  // pixels

    bool IsTouched = false;
    Vec2 LastTouchPoint;
    Callbacks<> OnTapScreen;  // at every press, whatever becomes of it

    void OnDown(const PointerEvent& event) override;
    void OnUp(const PointerEvent& event) override;

private:
    double lastDownTime = 0;
};

// Calls in every frame in which it is held.
class ButtonLongPress : public Component, public PressHandler, public HoverHandler {
    COMPONENT(ButtonLongPress)
public:
    Callbacks<> onPress;

    void OnDown(const PointerEvent&) override { isPressing = true; }
    void OnUp(const PointerEvent&) override { isPressing = false; }
    void OnExit(const PointerEvent&) override { isPressing = false; }
    void Disabled() override { isPressing = false; }
    void Frame() override;

private:
    bool isPressing = false;
};

}  // namespace ui
