/*
 * Collects what the device reports between frames and turns it into the state of one frame in
 * Step. Touches and mouse changes wait in queues, and those that would hide a press or a release
 * stay there for a later frame. Keys, typed text, wheel and back are gathered in "next" fields,
 * which Step moves over and empties. The pointer is worked out after touches and mouse, since it
 * is taken from them.
 */
#include "engine/ui/input.h"

#include "engine/base/error.h"
#include "engine/scene/application.h"

namespace engine {

static Input* currentInput = nullptr;

Input::Input() { currentInput = this; }

Input::~Input() { currentInput = nullptr; }

Input& Input::Current() {
    if (!currentInput) throw Error("no engine is running");
    return *currentInput;
}

bool Input::WentDown(TextView key) const { return std::find(keys.begin(), keys.end(), key) != keys.end(); }

void Input::ReportTouch(int finger, TouchPhase phase, Vec2 position) { reports.push_back({finger, phase, position}); }

void Input::ReportMouse(Vec2 position, bool isDown) { mouseReports.emplace_back(position, isDown); }

void Input::Step() {
    std::erase_if(touches, [](const Touch& touch) { return touch.IsOver(); });
    // Has to come before the reports: Apply turns away news of a finger that is still marked as
    // Began.
    for (Touch& touch : touches) touch.phase = TouchPhase::Stationary;
    // Reports that Apply refuses stay queued. When a finger comes and goes between two frames,
    // Began is taken now and Ended in the next Step.
    std::erase_if(reports, [this](const Touch& report) { return Apply(report); });
    UpdateMouse();

    bool paused = Application::Current().IsPaused();
    if (paused && !wasPaused) CancelTouches();
    wasPaused = paused;

    pointer = mouse;
    if (!touches.empty()) {
        const Touch& first = touches.front();
        pointer = {first.position, first.phase == TouchPhase::Began, !first.IsOver(), first.IsOver()};
    }

    keys.swap(nextKeys);
    nextKeys.clear();
    typed = std::exchange(nextTyped, Text());
    wheel = std::exchange(nextWheel, 0.0f);
    back = std::exchange(nextBack, false);
    // The flag is cleared before the takers are called, so neither they nor later readers see the
    // key, and backPressed stays silent.
    if (back && backTakers.Count() > 0) back = false, backTakers();
    if (back) backPressed();
}

// False when the report has to wait for the next frame: a finger comes or goes once a frame.
bool Input::Apply(const Touch& report) {
    auto known =
        std::find_if(touches.begin(), touches.end(), [&](const Touch& touch) { return touch.finger == report.finger; });
    if (known != touches.end()) {
        if (known->phase == TouchPhase::Began || known->IsOver()) return false;
        if (report.phase == TouchPhase::Began) {  // nobody said that it had left
            // The old touch is cancelled in this frame and removed in the next, where the waiting
            // Began then starts a new one.
            known->phase = TouchPhase::Cancelled;
            return false;
        }
        known->phase = report.phase;
        known->position = report.position;
        return true;
    }
    bool isFree = multiTouch || std::all_of(touches.begin(), touches.end(), [](const Touch& t) { return t.IsOver(); });
    // News of an unknown finger that isn't a Began is dropped, as is a further finger while
    // multiTouch is off; both count as done.
    if (report.phase == TouchPhase::Began && isFree) touches.push_back(report);
    return true;
}

void Input::UpdateMouse() {
    mouse.wentDown = mouse.wentUp = false;
    size_t done = 0;
    for (auto [position, isDown] : mouseReports) {
        if (isDown != mouse.isDown) {
            // One press or release a frame: down, up, down needs three frames, and the positions
            // after the break wait too.
            if (mouse.wentDown || mouse.wentUp) break;
            (isDown ? mouse.wentDown : mouse.wentUp) = true;
        }
        hasMouse = true;
        mouse.isDown = isDown;
        mouse.position = position;
        ++done;
    }
    mouseReports.erase(mouseReports.begin(), mouseReports.begin() + static_cast<ptrdiff_t>(done));
}

// The device tells nothing of what fingers do once the game is in the background.
void Input::CancelTouches() {
    reports.clear();
    mouseReports.clear();
    for (Touch& touch : touches) touch.phase = TouchPhase::Cancelled;
    // Reads isDown before the next line clears it, so a held button is seen to go up.
    mouse.wentUp = mouse.isDown;
    mouse.wentDown = mouse.isDown = false;
}

}  // namespace engine
