/*
 * Keeps the display that was built last as the current one, and stores a reported size and safe
 * area before it calls PictureChanged, so that the new values are already there.
 */
#include "engine/draw/display.h"

#include "engine/base/error.h"
#include "engine/scene/picture.h"

namespace engine {

static Display* currentDisplay = nullptr;

Display::Display() { currentDisplay = this; }

Display::~Display() { currentDisplay = nullptr; }

Display& Display::Current() {
    if (!currentDisplay) throw Error("no engine is running");
    return *currentDisplay;
}

bool Display::HalvesSprites() { return currentDisplay && currentDisplay->halvesSprites; }

void Display::Report(Vec2 newSize, Rect newSafeArea) {
    size = newSize;
    safeArea = newSafeArea;
    PictureChanged();
}

}  // namespace engine
