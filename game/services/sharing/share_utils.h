// Hands a picture to the system's sheet, with the game's logo in its corner.
#pragma once

#include "engine/draw/texture.h"
#include "game/core/singletons.h"

namespace services {

class ShareUtils : public Singleton<ShareUtils> {
public:
    // The watermark is a template; without a path it is the logo. A failure is logged, and nothing is shared.
    void ShareImg(const Texture& picture, const Text& shareTitle, const Text& shareContent, const Text& shareSubject,
                  TextView waterMarkPath = {});
    // Blends it in, so far from the lower right corner. What lies outside of the background is left out.
    static void AddWatermark(Texture& background, const Texture& watermark, int offsetX, int offsetY);

private:
    int index = 1;  // two files take turns: the last one may still be on its way
};

}  // namespace services
