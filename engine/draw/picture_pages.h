// Sprites on the graphics card: side by side on a few pages, so that many are drawn in one call. Each comes when it is
// first drawn, and goes when it hasn't been for a while; its file is read again if it ever returns. Pages that are nearly
// empty are given up. For the sources of this room.
#pragma once

#include "engine/draw/texture_body.h"

namespace engine {

struct StoredPicture {
    unsigned texture = 0;  // 0 when there is nothing to draw
    Vec2 origin, pixel;    // of the picture within the texture, in parts of it
    Rect Part(Rect pixels) const {
        return {origin.x + pixels.x * pixel.x, origin.y + pixels.y * pixel.y, pixels.width * pixel.x,
                pixels.height * pixel.y};
    }
};

// For these pixels of any texture; one that nobody can read again has a place of its own. `shrink` tells how many of them
// come to lie side by side on one of the target, or 0 if that isn't known: where the card would use a smaller copy
// anyway, no more of the picture is kept.
StoredPicture FindPicture(const Texture& texture, Rect pixels, float shrink = 0);

// Brings what FindPicture has promised: to be called before anything is drawn with it. Answers whether all is there: where
// that would take long and the picture may wait, it is worked out aside.
bool FillPages(bool mayWait = false);

// One that can be read again was drawn, from wherever it lies.
void NoteSeen(Texture::Body* body);
// It ends, or becomes a picture that can't be read again.
void GiveBack(Texture::Body* body);

// After each picture of the screen: takes off the card what it hasn't shown for long, and sooner where that is much. A
// picture in which all was asked for, also what something covers, tells what stays until that cover goes.
void GiveUnseenPicturesBack(double now, bool wasAllAskedFor = true);

}  // namespace engine
