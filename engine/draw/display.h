// The screen that the game fills, in pixels from its bottom left corner. It may change in any frame.
#pragma once

#include "engine/base/maths.h"

namespace engine {

class Display {
public:
    Display();
    ~Display();
    static Display& Current();

    Vec2 Size() const { return size; }
    // The part without notches and rounded corners.
    Rect SafeArea() const { return safeArea; }

    // For a weak device: sprites are kept at half their size, in a quarter of the memory.
    bool halvesSprites = false;
    static bool HalvesSprites();  // also without an engine

    // What the device or a test reports.
    void Report(Vec2 newSize, Rect newSafeArea);
    void Report(Vec2 newSize) { Report(newSize, {0, 0, newSize.x, newSize.y}); }

private:
    Vec2 size{1334, 750};
    Rect safeArea{0, 0, 1334, 750};
};

}  // namespace engine
