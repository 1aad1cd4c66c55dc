// Draws all canvases at the end of every frame in which something has changed.
#pragma once

#include <memory>

#include "engine/draw/painter.h"
#include "engine/scene/node.h"

namespace engine {

class Camera;
class Screen;

class Drawing {
public:
    Drawing();
    ~Drawing();
    static Drawing& Current();

    // From now on the game is seen here; null is nowhere, as at the start.
    void ShowOn(Screen* newScreen);
    Screen* ShownOn() const { return screen; }
    int64_t PicturesDrawn() const { return pictures; }

    void Step();  // called by the engine

private:
    void DrawCanvases();
    void PlaceOn(Matrix place, const Camera* camera);
    void UseMask(int mask, const Camera* camera);

    Screen* screen = nullptr;
    std::unique_ptr<Painter> painter;
    std::vector<int> openMasks;
    uint64_t shown = 0;  // how many changes the present picture knows
    int64_t pictures = 0;
};

}  // namespace engine
