#include "engine/draw/picture_pages.h"

#include <epoxy/gl.h>

#include <atomic>
#include <thread>

#include "engine/draw/display.h"

namespace engine {

namespace {

constexpr int CellSide = 16, CellsAcross = 64, PageSide = CellSide * CellsAcross;
constexpr int Levels = 5;  // of smaller copies: in the last one a cell is one pixel
constexpr int Gap = 4;     // on each side: at its edge, a sprite that is enlarged or drawn small shows what lies beyond
constexpr double SecondsUnseen = 30;
constexpr float ShownAtHalf = 1.45f;  // from here on the card uses the first smaller copy

struct PicturePage {
    unsigned name = 0;
    std::array<uint64_t, CellsAcross> taken{};  // a bit for each cell of a row

    bool IsEmpty() const {
        return std::ranges::all_of(taken, [](uint64_t row) { return row == 0; });
    }

    // The lowest place where so many cells are free, from its lower left one.
    bool Find(PlaceOnPage& place) const {
        for (place.y = 0; place.y + place.high <= CellsAcross; ++place.y) {
            uint64_t free = ~uint64_t(0);
            for (int row = 0; row < place.high; ++row) free &= ~taken[size_t(place.y + row)];
            // A bit stays where the cells to its right are free as well.
            for (int known = 1; free && known < place.across;) {
                int more = std::min(known, place.across - known);
                free &= free >> more;
                known += more;
            }
            if (!free) continue;
            place.x = std::countr_zero(free);
            return true;
        }
        return false;
    }

    void Mark(const PlaceOnPage& place, bool isTaken) {
        uint64_t cells = (place.across < 64 ? (uint64_t(1) << place.across) - 1 : ~uint64_t(0)) << place.x;
        for (int row = 0; row < place.high; ++row) {
            uint64_t& marks = taken[size_t(place.y + row)];
            marks = isTaken ? marks | cells : marks & ~cells;
        }
    }
};

// What has a place, and no pixels there yet.
struct ComingPicture {
    Texture::Body* body;
    Bytes file;
    std::vector<uint8_t> cells{};  // all that is put into its cells, from the largest copy to the smallest
    bool isThere = false;
};

struct PicturesOnCard {
    std::vector<PicturePage> pages;  // an empty one has no texture
    std::vector<ComingPicture> coming;
    std::vector<Texture::Body*> seen;
    double lastOpen = 0;  // when nothing covered the screen
    int context = 0;
};

PicturesOnCard& OnCard() {
    static auto* pictures = new PicturesOnCard;  // outlives all textures
    return *pictures;
}

int CellsFor(int pixels) { return (pixels + 2 * Gap + CellSide - 1) / CellSide; }

void MakeTexture(PicturePage& page) {
    glGenTextures(1, &page.name);
    glBindTexture(GL_TEXTURE_2D, page.name);
    glTexStorage2D(GL_TEXTURE_2D, Levels, GL_RGBA8, PageSide, PageSide);
    ApplySampling({});
}

void Choose(PlaceOnPage& place) {
    auto& pages = OnCard().pages;
    for (place.page = 0; place.page < int(pages.size()); ++place.page)
        if (pages[size_t(place.page)].Find(place)) break;
    if (place.page == int(pages.size())) pages.emplace_back().Find(place);
    PicturePage& page = pages[size_t(place.page)];
    if (!page.name) MakeTexture(page);
    page.Mark(place, true);
}

// Each pixel becomes the average of four.
void Halve(std::vector<uint8_t>& pixels, int width, int height) {
    uint8_t* to = pixels.data();
    for (int y = 0; y < height; y += 2) {
        const uint8_t *low = &pixels[size_t(y) * size_t(width) * 4], *high = low + width * 4;
        for (int x = 0; x < width; x += 2, low += 8, high += 8)
            for (int part = 0; part < 4; ++part)
                *to++ = uint8_t((low[part] + low[part + 4] + high[part] + high[part + 4] + 2) / 4);
    }
}

// All of its cells are filled: what lay there before would be seen at the edges.
std::vector<uint8_t> CellsOf(const PlaceOnPage& place, const Texture::Body& picture) {
    int width = place.across * CellSide * place.pixelsInOne, height = place.high * CellSide * place.pixelsInOne;
    std::vector<uint8_t> level(size_t(width) * size_t(height) * 4), cells;
    size_t row = size_t(picture.width) * 4, gap = size_t(Gap * place.pixelsInOne);
    for (size_t y = 0; y < size_t(picture.height) && !picture.pixels.empty(); ++y)
        std::copy_n(&picture.pixels[y * row], row, &level[((y + gap) * size_t(width) + gap) * 4]);
    if (place.pixelsInOne == 2) Halve(level, std::exchange(width, width / 2), std::exchange(height, height / 2));
    cells.reserve(size_t(width) * size_t(height) * 6);
    for (int copy = 0; copy < Levels; ++copy) {
        cells.insert(cells.end(), level.begin(), level.begin() + (width >> copy) * (height >> copy) * 4);
        if (copy + 1 < Levels) Halve(level, width >> copy, height >> copy);
    }
    return cells;
}

void PutInCells(const PlaceOnPage& place, const std::vector<uint8_t>& cells) {
    glBindTexture(GL_TEXTURE_2D, OnCard().pages[size_t(place.page)].name);
    ++textureChanges;
    const uint8_t* pixels = cells.data();
    for (int level = 0; level < Levels; ++level) {
        int width = place.across * CellSide >> level, height = place.high * CellSide >> level;
        glTexSubImage2D(GL_TEXTURE_2D, level, place.x * CellSide >> level, place.y * CellSide >> level, width, height,
                        GL_RGBA, GL_UNSIGNED_BYTE, pixels);
        pixels += width * height * 4;
    }
}

// On any core.
void Decode(ComingPicture& coming) {
    Texture::Body picture{.width = coming.body->width, .height = coming.body->height};
    Texture whole = Texture::Decode(coming.file);
    coming.isThere = whole.Width() == picture.width && whole.Height() == picture.height;
    if (coming.isThere) picture.pixels.swap(whole.Inside()->pixels);
    MultiplyByOpacity(picture.pixels);
    coming.cells = CellsOf(coming.body->place, picture);
}

bool FitsOnPage(const Texture::Body& body) {
    return body.isStored && body.format == TextureFormat::Full && body.sampling == TextureSampling() &&
           std::max(body.width, body.height) + 2 * Gap <= PageSide;
}

}  // namespace

StoredPicture FindPicture(const Texture& texture, float shrink) {
    Texture::Body* body = texture.Inside();
    if (!body || body->released || !GraphicsContext()) return {};
    if (!FitsOnPage(*body)) return {TextureOnCard(body), {}, {1.0f / float(body->width), 1.0f / float(body->height)}};
    int pixelsInOne = shrink >= ShownAtHalf || Display::HalvesSprites() ? 2 : 1;
    if (body->place.pixelsInOne > pixelsInOne) GiveBack(body);
    NoteSeen(body);
    PlaceOnPage& place = body->place;
    if (place.page < 0) {
        if (!body->readFile && !FetchForCard(body)) return {};
        place.pixelsInOne = pixelsInOne;
        place.across = CellsFor(body->width / place.pixelsInOne);
        place.high = CellsFor(body->height / place.pixelsInOne);
        Choose(place);
        if (body->readFile)
            OnCard().coming.push_back({body, body->readFile()});
        else
            PutInCells(place, CellsOf(place, *body));
        std::vector<uint8_t>().swap(body->pixels);
    }
    float pixel = 1.0f / float(PageSide * place.pixelsInOne);
    Vec2 origin{float(place.x * CellSide + Gap), float(place.y * CellSide + Gap)};
    return {OnCard().pages[size_t(place.page)].name, origin / PageSide, {pixel, pixel}};
}

void FillPages() {
    std::vector<ComingPicture> coming = std::exchange(OnCard().coming, {});
    std::atomic<size_t> next = 0;
    auto work = [&] {
        for (size_t i; (i = next++) < coming.size();) Decode(coming[i]);
    };
    std::vector<std::thread> others;
    for (size_t i = 1; i < std::min<size_t>(std::thread::hardware_concurrency(), coming.size()); ++i)
        others.emplace_back(work);
    work();
    for (std::thread& other : others) other.join();
    for (ComingPicture& picture : coming) {
        PutInCells(picture.body->place, picture.cells);
        picture.body->released = !picture.isThere;
    }
}

void NoteSeen(Texture::Body* body) {
    PicturesOnCard& known = OnCard();
    if (known.context != GraphicsContext()) {
        for (Texture::Body* seen : std::exchange(known.seen, {})) {
            seen->place = {};
            seen->lastSeen = NeverSeen;
        }
        known = {.context = GraphicsContext()};
    }
    if (std::exchange(body->lastSeen, JustSeen) == NeverSeen) known.seen.push_back(body);
}

void GiveBack(Texture::Body* body) {
    if (std::exchange(body->lastSeen, NeverSeen) == NeverSeen) return;
    PicturesOnCard& known = OnCard();
    std::erase(known.seen, body);
    std::erase_if(known.coming, [&](const ComingPicture& picture) { return picture.body == body; });
    PlaceOnPage place = std::exchange(body->place, {});
    if (place.page < 0 || known.context != GraphicsContext()) return;
    PicturePage& page = known.pages[size_t(place.page)];
    page.Mark(place, false);
    if (!page.IsEmpty()) return;
    glDeleteTextures(1, &page.name);
    page.name = 0;
}

void GiveUnseenPicturesBack(double now, bool isCovered) {
    PicturesOnCard& known = OnCard();
    if (!isCovered) known.lastOpen = now;
    for (size_t i = known.seen.size(); i-- > 0;) {
        Texture::Body* body = known.seen[i];
        if (body->lastSeen == JustSeen) body->lastSeen = now;
        if (now - body->lastSeen < SecondsUnseen || body->lastSeen == known.lastOpen) continue;
        GiveBack(body);
        DropFromCard(body);
    }
}

}  // namespace engine
