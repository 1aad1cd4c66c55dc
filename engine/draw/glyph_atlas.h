// Letters on the graphics card, as distances to their outline: any size, any thickness and any outline come from the
// same picture. For the sources of this room.
#pragma once

#include "engine/draw/font.h"

namespace engine {

struct StoredGlyph {
    unsigned texture = 0;   // 0 when there is nothing to see, as for a blank
    Rect shape;             // around the letter, from its place on the baseline, in letter sizes
    Rect stored;            // where that lies in the texture, in parts of it
    bool isComing = false;  // its distances aren't there yet
};

// How far from the outline distances are known, in letter sizes.
constexpr float GlyphReach = 0.25f;

// Finds the letter a place when it is asked for the first time.
const StoredGlyph& FindGlyph(const Font& font, uint32_t glyph);

// Brings what FindGlyph has promised: to be called before anything is drawn with it.
void FillGlyphs();

}  // namespace engine
