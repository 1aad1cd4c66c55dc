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
    if (pages.x + width > PageSize) {
        pages.y += pages.rowHeight;
        pages.x = pages.rowHeight = 0;
    }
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

// Distances in letter sizes, above 0 within the letter. Each piece of the outline only looks at the pixels that it can
// be nearest to.
std::vector<float> Distances(const std::vector<std::vector<Vec2>>& outline, Vec2 origin, int width, int height) {
    const float reach = GlyphReach * LetterSize;
    std::vector<float> nearest(size_t(width) * height, reach * reach);
    std::vector<int> winding(size_t(width) * height);
    for (const std::vector<Vec2>& contour : outline) {
        for (size_t i = 0; i < contour.size(); ++i) {
            Vec2 a = (contour[i] - origin) * LetterSize, b = (contour[(i + 1) % contour.size()] - origin) * LetterSize;
            Vec2 side = b - a;
            float squared = side.SquaredLength();
            if (squared == 0) continue;
            int left = std::max(0, int(std::min(a.x, b.x) - reach)),
                right = std::min(width - 1, int(std::max(a.x, b.x) + reach));
            int low = std::max(0, int(std::min(a.y, b.y) - reach)),
                high = std::min(height - 1, int(std::max(a.y, b.y) + reach));
            for (int y = low; y <= high; ++y)
                for (int x = left; x <= right; ++x) {
                    Vec2 off = Vec2{x + 0.5f, y + 0.5f} - a;
                    float t = Clamp01((off.x * side.x + off.y * side.y) / squared);
                    off -= side * t;
                    float& best = nearest[size_t(y) * width + x];
                    best = std::min(best, off.x * off.x + off.y * off.y);
                }
            // The outline's turns around a pixel: count where the row crosses it to the pixel's left.
            for (int y = std::max(0, int(std::min(a.y, b.y) - 1));
                 y <= std::min(height - 1, int(std::max(a.y, b.y) + 1)); ++y) {
                float row = y + 0.5f;
                if ((a.y <= row) == (b.y <= row)) continue;
                float crossing = a.x + side.x * (row - a.y) / side.y;
                int turn = b.y > a.y ? 1 : -1;
                winding[size_t(y) * width + std::clamp(int(std::ceil(crossing - 0.5f)), 0, width - 1)] += turn;
            }
        }
    }
    for (int y = 0; y < height; ++y) {
        int turns = 0;
        for (int x = 0; x < width; ++x) {
            size_t i = size_t(y) * width + x;
            turns += winding[i];
            nearest[i] = std::sqrt(nearest[i]) / LetterSize * (turns ? 1 : -1);
        }
    }
    return nearest;
}

void Store(std::vector<std::vector<Vec2>> outline, StoredGlyph& stored) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const auto& contour : outline)
        for (Vec2 point : contour) {
            low = {std::min(low.x, point.x), std::min(low.y, point.y)};
            high = {std::max(high.x, point.x), std::max(high.y, point.y)};
        }
    if (low.x > high.x) return;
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
    auto glyph = std::make_shared<OutlinedGlyph>(std::move(outline), origin, glyphPages.page, x, y, width, height);
    Errand measuring(
        [glyph] { glyph->distances = Distances(glyph->outline, glyph->origin, glyph->width, glyph->height); });
    if (foresight.isOn) measuring.Begin();
    glyphPages.coming.push_back({&stored, glyph, measuring});
}

}  // namespace

const StoredGlyph& FindGlyph(const Font& font, uint32_t glyph) {
    if (glyphPages.context != GraphicsContext()) {
        glyphPages = {};
        glyphPages.context = GraphicsContext();
    }
    auto [found, isNew] = glyphPages.glyphs[&font].try_emplace(glyph);
    if (isNew) Store(font.Outline(glyph), found->second);
    if (found->second.isComing) {
        foresight.isLacking |= foresight.isOn;
        std::ranges::find(glyphPages.coming, &found->second, &ComingGlyph::stored)->isNeeded |= !foresight.isOn;
    }
    return found->second;
}

void FillGlyphs() {
    if (glyphPages.coming.empty() || glyphPages.context != GraphicsContext()) return;
    std::vector<const ComingGlyph*> needed;
    for (const ComingGlyph& glyph : glyphPages.coming)
        if (glyph.isNeeded) needed.push_back(&glyph);
    WorkTogether(needed.size(), [&](size_t i) { needed[i]->measuring.Finish(); });
    std::erase_if(glyphPages.coming, [](const ComingGlyph& one) {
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
