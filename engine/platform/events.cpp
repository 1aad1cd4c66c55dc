/*
 * Turns SDL's events into reports to the input, the application and the drawing.
 * ReportSystemEvents empties the queue once a call and hands each event to ReportSystemEvent,
 * which chooses the report by its type. Mouse and touch end in the same form, a numbered finger at
 * a pixel counted from the bottom left. Whether the mouse button is down is remembered here
 * between calls, and forgotten when the game goes to the background.
 */
#include "engine/platform/events.h"

#include <SDL.h>

#include "engine/draw/display.h"
#include "engine/scene/application.h"
#include "engine/scene/picture.h"
#include "engine/ui/drawing.h"
#include "engine/ui/input.h"

namespace engine {

namespace {

constexpr int FingerOfMouse = 0;  // real ones count on from here

// The system may keep back that the button came up while the window was away, and then believes it to be down.
bool isMousePressed = false;

// The system counts from the top.
Vec2 PixelOfMouse(int x, int y, float density) {
    // The half leads to the middle of the system's unit. With a density of 2 and a display 1500
    // pixels high, the point 10, 0 becomes 21, 1499.
    return {(x + 0.5f) * density, Display::Current().Size().y - (y + 0.5f) * density};
}

void ReportMouseButton(const SDL_MouseButtonEvent& event, float density) {
    // SDL also makes mouse events out of touches. They are left out, since ReportFinger tells of
    // the same touch.
    if (event.button != SDL_BUTTON_LEFT || event.which == SDL_TOUCH_MOUSEID) return;
    bool isDown = isMousePressed = event.type == SDL_MOUSEBUTTONDOWN;
    Vec2 pixel = PixelOfMouse(event.x, event.y, density);
    Input::Current().ReportMouse(pixel, isDown);
    Input::Current().ReportTouch(FingerOfMouse, isDown ? TouchPhase::Began : TouchPhase::Ended, pixel);
}

void ReportMouseMotion(const SDL_MouseMotionEvent& event, float density) {
    if (event.which == SDL_TOUCH_MOUSEID) return;
    Vec2 pixel = PixelOfMouse(event.x, event.y, density);
    Input::Current().ReportMouse(pixel, isMousePressed);
    // A mouse that only hovers is no finger, so it moves without a touch.
    if (isMousePressed) Input::Current().ReportTouch(FingerOfMouse, TouchPhase::Moved, pixel);
}

void ReportFinger(const SDL_TouchFingerEvent& event, TouchPhase phase) {
    // SDL's ids have 64 bits. The low 28 of them plus one fit an int and can't give 0, the mouse's
    // number.
    int finger = FingerOfMouse + 1 + static_cast<int>(event.fingerId & 0xFFFFFFF);
    // SDL gives fingers as shares of the window from its top left: 0.25, 0.1 on 1000 by 500 pixels
    // becomes 250, 450.
    Input::Current().ReportTouch(finger, phase, Vec2{event.x, 1 - event.y} * Display::Current().Size());
}

// A key that is held repeats, as a text field wants it; but one long press closes one window only.
void ReportKeyDown(const SDL_KeyboardEvent& event) {
    bool isBack = event.keysym.sym == SDLK_ESCAPE || event.keysym.sym == SDLK_AC_BACK;
    if (isBack && event.repeat) return;
    if (isBack) Input::Current().ReportBack();
    // The back key is reported here as well, after ReportBack.
    Input::Current().ReportKey(SDL_GetKeyName(event.keysym.sym));
}

void ReportBackground() {
    isMousePressed = false;
    Application::Current().ReportFocus(false);
    Application::Current().ReportPause(true);
}

void ReportWindow(const SDL_WindowEvent& event) {
    Application& application = Application::Current();
    switch (event.event) {
        case SDL_WINDOWEVENT_EXPOSED:  // what it showed is lost
            return Drawing::Current().ShowOn(Drawing::Current().ShownOn());
        case SDL_WINDOWEVENT_MINIMIZED:
            return ReportBackground();
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_MAXIMIZED:
            return application.ReportPause(false);
        case SDL_WINDOWEVENT_FOCUS_LOST:
            return application.ReportFocus(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
            // The pause ends before the focus returns, the reverse of the order in
            // ReportBackground.
            application.ReportPause(false);
            return application.ReportFocus(true);
    }
}

void ReportSystemEvent(const SDL_Event& event, float density) {
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            return ReportMouseButton(event.button, density);
        case SDL_MOUSEMOTION:
            return ReportMouseMotion(event.motion, density);
        case SDL_MOUSEWHEEL:
            return Input::Current().ReportWheel(event.wheel.preciseY);
        case SDL_FINGERDOWN:
            return ReportFinger(event.tfinger, TouchPhase::Began);
        case SDL_FINGERMOTION:
            return ReportFinger(event.tfinger, TouchPhase::Moved);
        case SDL_FINGERUP:
            return ReportFinger(event.tfinger, TouchPhase::Ended);
        case SDL_KEYDOWN:
            return ReportKeyDown(event.key);
        case SDL_TEXTINPUT:
            return Input::Current().ReportTyped(event.text.text);
        case SDL_WINDOWEVENT:
            return ReportWindow(event.window);
        case SDL_APP_WILLENTERBACKGROUND:
            return ReportBackground();
        case SDL_APP_DIDENTERFOREGROUND:
            return Application::Current().ReportPause(false);
        case SDL_APP_LOWMEMORY:
            return Application::Current().ReportLowMemory();
    }
}

}  // namespace

bool ReportSystemEvents(float density) {
    bool isClosed = false;
    for (SDL_Event event; SDL_PollEvent(&event);) {
        // Gathered with an or, so that events after the closing one are still reported and don't
        // undo the answer.
        isClosed |= event.type == SDL_QUIT;
        ReportSystemEvent(event, density);
    }
    return isClosed;
}

}  // namespace engine
