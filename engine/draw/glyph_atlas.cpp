/*
 * Turns letter outlines into grids of distances on shared texture pages. FindGlyph answers at once
 * with a letter's place, while its distances follow as an errand, which starts early if foresight
 * is on. FillGlyphs then finishes the errands of letters that are needed now, uploads whatever is
 * done and clears isComing. Both work on glyphPages, which belongs to one graphics context and is
 * emptied when FindGlyph meets another. In a frame, the FindGlyph calls come first, then
 * FillGlyphs, then the drawing.
 */
#include "engine/draw/glyph_atlas.h"

#include <epoxy/gl.h>

#include "engine/base/threads.h"
#include "engine/draw/foresight.h"
#include "engine/draw/texture_body.h"

namespace engine {

namespace {

constexpr int PageSize = 1024;
constexpr int LetterSize = 64;  // pixels to a letter size

// What has a place, and no distances there yet.
struct OutlinedGlyph {
    std::vector<std::vector<Vec2>> outline;
    Vec2 origin;
    unsigned page;
    int x, y, width, height;
    std::vector<float> distances{};
};
struct ComingGlyph {
    // Points into the map in GlyphPages. An unordered_map doesn't move its elements when it grows,
    // so the pointer holds until glyphPages is emptied, which drops this list as well.
    StoredGlyph* stored;
    std::shared_ptr<OutlinedGlyph> glyph;
    Errand measuring;
    bool isNeeded = false;  // by what is drawn now
};

struct GlyphPages {
    std::vector<ComingGlyph> coming;
    std::unordered_map<const Font*, std::unordered_map<uint32_t, StoredGlyph>> glyphs;
    unsigned page = 0;
    int x = 0, y = 0, rowHeight = 0;
    int context = 0;
};
GlyphPages glyphPages;

// Room for a letter on the newest page, in rows.
void PlaceOnPage(int width, int height, int& x, int& y) {
    GlyphPages& pages = glyphPages;
    // A letter that doesn't fit the row starts a new one below the highest letter so far: at x
    // 1000 a width of 40 would reach 1040, beyond 1024.
    if (pages.x + width > PageSize) {
        pages.y += pages.rowHeight;
        pages.x = pages.rowHeight = 0;
    }
    // Page 0 means that there is none yet. A full page is left as it is, since its letters keep
    // its texture name in their StoredGlyph.
    if (!pages.page || pages.y + height > PageSize) {
        glGenTextures(1, &pages.page);
        glBindTexture(GL_TEXTURE_2D, pages.page);
        // 8 bits are too few: the edges of large letters would ripple.
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R16F, PageSize, PageSize);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
        pages.x = pages.y = pages.rowHeight = 0;
    }
    x = pages.x;
    y = pages.y;
    pages.x += width;
    pages.rowHeight = std::max(pages.rowHeight, height);
}

// A grid of pixels around a letter, which comes piece by piece of its outline, in pixels.
struct LetterGrid {
    static constexpr float Reach = GlyphReach * LetterSize;

    // The squares start at the reach of 16 pixels, so pixels farther off keep just that distance.
    // `turns` takes its size from `nearest`, which must therefore be declared before it.
    LetterGrid(int width, int height)
        : width(width), height(height), nearest(size_t(width) * height, Reach * Reach), turns(nearest.size()) {}

    void Add(Vec2 a, Vec2 b) {
        // A piece without length would make MeasureFrom divide by zero, and it adds nothing to the
        // outline.
        if ((b - a).SquaredLength() == 0) return;
        MeasureFrom(a, b);
        CountTurns(a, b);
    }

    // Only for the pixels that the piece can be nearest to.
    void MeasureFrom(Vec2 a, Vec2 b) {
        Vec2 side = b - a;
        float squared = side.SquaredLength();
        int left = std::max(0, int(std::min(a.x, b.x) - Reach));
        int right = std::min(width - 1, int(std::max(a.x, b.x) + Reach));
        int low = std::max(0, int(std::min(a.y, b.y) - Reach));
        int high = std::min(height - 1, int(std::max(a.y, b.y) + Reach));
        for (int y = low; y <= high; ++y)
            for (int x = left; x <= right; ++x) {
                Vec2 off = Vec2{x + 0.5f, y + 0.5f} - a;
                // Goes from the pixel's centre to the nearest point of the piece: the share along
                // it is clamped to 0..1, so that beyond an end the end itself counts.
                off -= side * Clamp01((off.x * side.x + off.y * side.y) / squared);
                float& best = nearest[size_t(y) * width + x];
                best = std::min(best, off.x * off.x + off.y * off.y);
            }
    }

    // Those of the outline around a pixel: where it crosses the row to the pixel's left.
    void CountTurns(Vec2 a, Vec2 b) {
        int low = std::max(0, int(std::min(a.y, b.y) - 1)), high = std::min(height - 1, int(std::max(a.y, b.y) + 1));
        for (int y = low; y <= high; ++y) {
            float row = y + 0.5f;
            // An end right on the row counts as below it, so a corner shared by two pieces isn't
            // counted twice. Level pieces drop out here too, which keeps the division below from
            // meeting zero.
            if ((a.y <= row) == (b.y <= row)) continue;
            float crossing = a.x + (b.x - a.x) * (row - a.y) / (b.y - a.y);
            // The first pixel whose centre isn't left of the crossing: 3.2 gives pixel 3 with its
            // centre at 3.5, and 3.7 gives pixel 4.
            int x = std::clamp(int(std::ceil(crossing - 0.5f)), 0, width - 1);
            turns[size_t(y) * width + x] += b.y > a.y ? 1 : -1;
        }
    }

    // In letter sizes, above 0 within the letter.
    std::vector<float> Distances() const {
        std::vector<float> distances;
        for (int y = 0; y < height; ++y) {
            int around = 0;
            for (int x = 0; x < width; ++x) {
                size_t i = size_t(y) * width + x;
                // The sum along the row tells how often the outline goes around this pixel.
                // Anything but 0 is inside, so overlapping contours stay filled, and a hole has to
                // run the other way round.
                around += turns[i];
                distances.push_back(std::sqrt(nearest[i]) / LetterSize * (around ? 1 : -1));
            }
        }
        return distances;
    }

    int width, height;
    std::vector<float> nearest;  // squared
    std::vector<int> turns;
};

std::vector<float> Distances(const std::vector<std::vector<Vec2>>& outline, Vec2 origin, int width, int height) {
    LetterGrid grid(width, height);
    // Contours are closed: the last point is joined to the first.
    for (const std::vector<Vec2>& contour : outline)
        for (size_t i = 0; i < contour.size(); ++i)
            grid.Add((contour[i] - origin) * LetterSize, (contour[(i + 1) % contour.size()] - origin) * LetterSize);
    return grid.Distances();
}

void Store(std::vector<std::vector<Vec2>> outline, StoredGlyph& stored) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const auto& contour : outline)
        for (Vec2 point : contour) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    // Holds only if there was no point at all, as for a blank. The letter then keeps texture 0.
    if (low.x > high.x) return;
    // The reach and one pixel more, 17 pixels on each side: a letter half a letter size wide takes
    // 32 + 34 = 66 pixels.
    const float margin = GlyphReach + 1.0f / LetterSize;
    Vec2 origin = low - Vec2{margin, margin};
    int width = int(std::ceil((high.x + margin - origin.x) * LetterSize));
    int height = int(std::ceil((high.y + margin - origin.y) * LetterSize));
    if (width > PageSize || height > PageSize) return;
    int x = 0, y = 0;
    PlaceOnPage(width, height, x, y);
    const float page = PageSize;
    stored = {glyphPages.page,
              {origin.x, origin.y, float(width) / LetterSize, float(height) / LetterSize},
              {x / page, y / page, width / page, height / page},
              true};
    // Shared with the errand's function, so the outline stays alive for it even if glyphPages is
    // emptied meanwhile.
    auto glyph = std::make_shared<OutlinedGlyph>(std::move(outline), origin, glyphPages.page, x, y, width, height);
    Errand measuring(
        [glyph] { glyph->distances = Distances(glyph->outline, glyph->origin, glyph->width, glyph->height); });
    if (foresight.isOn) measuring.Begin();
    glyphPages.coming.push_back({&stored, glyph, measuring});
}

}  // namespace

const StoredGlyph& FindGlyph(const Font& font, uint32_t glyph) {
    // Texture names mean nothing in another context, so places and pages are forgotten together.
    // References handed out earlier end here.
    if (glyphPages.context != GraphicsContext()) {
        glyphPages = {};
        glyphPages.context = GraphicsContext();
    }
    // Letters without a picture are remembered too, so their outline isn't asked for again.
    auto [found, isNew] = glyphPages.glyphs[&font].try_emplace(glyph);
    if (isNew) Store(font.Outline(glyph), found->second);
    if (found->second.isComing) {
        foresight.isLacking |= foresight.isOn;
        // The search must succeed: Store sets isComing together with the entry in `coming`, and
        // FillGlyphs ends both together. A letter first met in foresight becomes needed once it is
        // asked for in earnest.
        std::ranges::find(glyphPages.coming, &found->second, &ComingGlyph::stored)->isNeeded |= !foresight.isOn;
    }
    return found->second;
}

void FillGlyphs() {
    if (glyphPages.coming.empty() || glyphPages.context != GraphicsContext()) return;
    std::vector<const ComingGlyph*> needed;
    for (const ComingGlyph& glyph : glyphPages.coming)
        if (glyph.isNeeded) needed.push_back(&glyph);
    // `needed` points into `coming`, so nothing may be added or erased there before this returns.
    WorkTogether(needed.size(), [&](size_t i) { needed[i]->measuring.Finish(); });
    std::erase_if(glyphPages.coming, [](const ComingGlyph& one) {
        // Letters that foresight has begun but that aren't needed yet are taken along if they are
        // done; the others wait for a later call.
        if (!one.measuring.IsDone()) return false;
        const OutlinedGlyph& glyph = *one.glyph;
        glBindTexture(GL_TEXTURE_2D, glyph.page);
        glTexSubImage2D(GL_TEXTURE_2D, 0, glyph.x, glyph.y, glyph.width, glyph.height, GL_RED, GL_FLOAT,
                        glyph.distances.data());
        ++textureChanges;
        one.stored->isComing = false;
        return true;
    });
}

}  // namespace engine
