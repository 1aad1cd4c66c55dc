// What fingers, mouse and keys did in this frame. Positions are pixels from the bottom left corner of the screen.
//
// Buttons, lists and everything else in a canvas hear of touches by themselves: see pointer.h.
#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "engine/base/text.h"
#include "engine/scene/callbacks.h"

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;
    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled; }
};

// The first finger on the screen; without any, the mouse.
struct PrimaryPointer {
    Vec2 position;
    bool wentDown = false;  // in this frame
    bool isDown = false;
    bool wentUp = false;  // in this frame
};

class Input {
public:
    Input();
    ~Input();
    static Input& Current();

    // In the order in which the fingers came. One that left in this frame is still listed.
    const std::vector<Touch>& Touches() const { return touches; }
    const PrimaryPointer& Pointer() const { return pointer; }
    bool BackPressed() const { return back; }
    Callbacks<> backPressed;
    Callbacks<> backTakers;  // as long as there is one, the key is theirs and nobody else sees it
    bool multiTouch = true;  // off: further fingers are not there as long as one is

    // For tools on a desk. Keys go by the name that is printed on them: "F5", "Escape".
    bool HasMouse() const { return hasMouse; }  // once one has been reported
    const PrimaryPointer& Mouse() const { return mouse; }
    float Wheel() const { return wheel; }
    bool WentDown(TextView key) const;
    // What was typed in this frame.
    const Text& Typed() const { return typed; }
    Ref<Object> typist;  // who takes it; a phone shows its keyboard as long as there is one

    // What the device or a test reports, in its order; it counts from the next frame on. A finger that comes and goes
    // between two frames is seen to come in the one and to go in the other.
    void ReportTouch(int finger, TouchPhase phase, Vec2 position);
    void ReportMouse(Vec2 position, bool isDown);
    void ReportWheel(float steps) { nextWheel += steps; }
    void ReportBack() { nextBack = true; }
    void ReportKey(TextView key) { nextKeys.emplace_back(key); }
    void ReportTyped(TextView text) { nextTyped = nextTyped + text; }

    void Step();  // called by the engine

private:
    bool Apply(const Touch& report);
    void UpdateMouse();
    void CancelTouches();
    std::vector<Touch> touches, reports;
    std::vector<std::pair<Vec2, bool>> mouseReports;
    PrimaryPointer pointer, mouse;
    std::vector<Text> keys, nextKeys;
    Text typed, nextTyped;
    float wheel = 0, nextWheel = 0;
    bool back = false, nextBack = false, wasPaused = false, hasMouse = false;
};

}  // namespace engine
