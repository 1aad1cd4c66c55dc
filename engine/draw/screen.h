// Where the game is seen: a window, or a picture in memory on a machine without a screen. Either also brings up the
// graphics card; a machine that has none throws an Error that says so.
#pragma once

#include "engine/draw/texture.h"

struct SDL_Window;

namespace engine {

class Screen {
public:
    static Screen Picture(int width, int height);
    static Screen Window(const Text& title, int width, int height);
    ~Screen();
    Screen(Screen&& other) noexcept;

    // Size in true pixels; a window's user may have changed it since the last frame.
    int Width() const;
    int Height() const;
    void Resize(int width, int height);
    // True pixels to a unit in which the system counts windows and touches.
    float Density() const;

    // Show what was drawn; waits for the display if that was asked for.
    void Show();
    bool IsBlank() const { return !hasShown; }  // until the first time
    void WaitForDisplay(bool wait);

    // What was drawn last, rows from the bottom.
    std::vector<uint8_t> Pixels() const;
    // Write it as PNG; false when the file can't be written.
    bool Save(const Text& path) const;

    // Draw here from now on; the painter does this.
    void DrawHere();

private:
    Screen() = default;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    Texture picture;
    bool hasShown = false;
};

}  // namespace engine
