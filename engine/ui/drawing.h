// Draws what the cameras see, canvases and renderers, at the end of every frame in which something has changed.
#pragma once

#include <memory>

#include "engine/draw/painter.h"
#include "engine/scene/node.h"

namespace engine {

class Camera;
struct CanvasItem;
struct CanvasSheet;
class Graphic;
class Renderer;
class RenderTarget;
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
    bool isPutOff = false;  // the next frame shows what changes in this one
    const DrawnPicture& LastPicture() const { return last; }
    // Whether it lies on a canvas that isn't seen yet: it has just come, or its pictures are on their way.
    bool IsAwaited(const Node& node) const;
    // Whether all that has come below a cover or above it, until the last picture, could be shown without a wait.
    bool CanBeUncovered() const { return lackingBelow == 0 && lackingAbove == 0 && !wasPutOff; }
    // Half the pictures would do: nothing has moved so fast lately that the eye would see it jump.
    bool IsCalm() const;

    // Draws what a camera sees now, on its background, also when it is switched off or hidden. From here on nothing is
    // drawn in a game that has never been shown.
    void Render(Camera& camera, RenderTarget& target);
    // Fills a target with a picture of any size.
    void Copy(const Texture& picture, RenderTarget& target);
    // Hands over what a camera sees at the end of this frame, once, unless the camera is gone by then. The picture
    // lasts for the call.
    void AfterNextPicture(Ref<Camera> camera, Function<void(const Texture&)> take);

    void Step();  // called by the engine

private:
    struct WantedPicture {
        Ref<Camera> camera;
        Function<void(const Texture&)> take;
    };
    void HandOverPictures();
    void DrawScreen();
    void AwaitPictures(const std::vector<CanvasSheet*>& sheets);
    bool StandsStill(const std::vector<CanvasSheet*>& sheets);
    bool PrepareCovered(const std::vector<Ref<Camera>>& cameras, const std::vector<CanvasSheet*>& sheets);
    const Graphic* FindCover(const std::vector<Ref<Camera>>& cameras, const std::vector<CanvasSheet*>& sheets);
    bool CoversScreen(const CanvasItem& item, const Camera* camera);
    bool BeginOn(const RenderTarget& target, Colour background);
    void DrawSeenBy(const Camera* camera, const std::vector<CanvasSheet*>& sheets);
    void DrawRenderer(Renderer& renderer, const Camera& camera);
    void DrawSheet(const CanvasSheet& sheet, const Camera* camera, bool isAhead = false);
    void PlaceOn(Matrix place, const Camera* camera);
    void UseMask(int mask, const Camera* camera);

    Screen* screen = nullptr;
    std::unique_ptr<Painter> painter;
    std::vector<int> openMasks;
    std::vector<WantedPicture> wantedPictures;
    uint64_t shown = 0;  // how many changes the present picture knows
    int64_t pictures = 0;
    DrawnPicture last;
    double livelyUntil = 0, lastShownAt = 0;  // in unscaled seconds
    bool wasPutOff = false;                   // the last frame
    int quickPictures = 0;                    // up to now
    const Graphic* cover = nullptr;           // nothing is drawn before it
    bool isCovered = false;
    std::pair<uint64_t, size_t> below;  // the renderers and solids that are ready
    int lackingBelow = 0;               // for so many pictures, not all have been
    int lackingAbove = 0;               // the same of what has opened
    int latePictures = 0;               // in a row
    ptrdiff_t seenSheets = 0;           // in the last picture
};

}  // namespace engine
