#include "engine/draw/picture_pages.h"

#include <epoxy/gl.h>

#include "engine/base/threads.h"
#include "engine/draw/display.h"
#include "engine/draw/foresight.h"

namespace engine {

namespace {

constexpr int CellSide = 16, CellsAcross = 64, PageSide = CellSide * CellsAcross;
constexpr int Levels = 5;  // of smaller copies: in the last one a cell is one pixel
constexpr int Gap = 4;     // on each side: at its edge, a sprite that is enlarged or drawn small shows what lies beyond
constexpr int CellsOfPage = CellsAcross * CellsAcross, FreeCellsKept = CellsOfPage / 4;
constexpr double SecondsUnseen = 30;
constexpr size_t UnseenKept = 8 << 20;  // bytes without their smaller copies
constexpr int CellsMoved = 512;         // after one picture
constexpr float ShownAtHalf = 1.45f;    // from here on the card uses the first smaller copy
constexpr float PackedAtHalf = 2;       // the same of a packed texture, whose parts stay as sharp as they were there
constexpr size_t SentAhead = 4 << 20;   // bytes in one picture, new textures included; a single one may be larger

constexpr size_t WorthWaiting = 1 << 20;  // bytes of pictures that lack

struct PicturePage {
    unsigned name = 0;
    bool hasRoom = false;                       // its texture has been made
    std::array<uint64_t, CellsAcross> taken{};  // a bit for each cell of a row

    int Free() const {
        int free = 0;
        for (uint64_t row : taken) free += CellsAcross - std::popcount(row);
        return hasRoom ? free : 0;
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

// The pixels of a file as the card wants them: those of cells, or of a texture of its own.
struct DecodedPicture {
    Bytes file;
    int width, height;
    PlaceOnPage place;
    std::vector<uint8_t> pixels{};
    bool isThere = false;
    void Decode();
};

// What has a place, and no pixels there yet.
struct ComingPicture {
    Texture::Body* body;
    std::shared_ptr<DecodedPicture> picture;
    Errand decoding;
    bool isNeeded = false;  // by what is drawn now
};

struct PicturesOnCard {
    std::vector<PicturePage> pages;  // an empty one has no texture
    int latest = -1;                 // the page that one was chosen on; -1 when it may go
    std::vector<ComingPicture> coming;
    std::vector<Texture::Body*> seen;
    std::vector<PlaceOnPage> left;  // the present picture may still show what lies there
    double allAskedForAt = 0;       // also what something covers
    int context = 0;
};

PicturesOnCard& OnCard() {
    static auto* pictures = new PicturesOnCard;  // outlives all textures
    return *pictures;
}

int CellsFor(int pixels) { return (pixels + 2 * Gap + CellSide - 1) / CellSide; }

size_t BytesOnCard(const Texture::Body& body) {
    size_t alone = body.name ? size_t(body.width) * size_t(body.height) : 0;
    return (alone + size_t(body.place.across * body.place.high * CellSide * CellSide)) * 4;
}

PicturePage& PageOf(const PlaceOnPage& place) { return OnCard().pages[size_t(place.page)]; }

unsigned NameOf(PicturePage& page) {
    if (!page.name) glGenTextures(1, &page.name);
    return page.name;
}

void MakeTexture(PicturePage& page) {
    glBindTexture(GL_TEXTURE_2D, NameOf(page));
    page.hasRoom = true;
    glTexStorage2D(GL_TEXTURE_2D, Levels, GL_RGBA8, PageSide, PageSide);
    ApplySampling({});
}

// What comes together lies together, and is drawn in fewer calls. A page without a texture comes last: one takes long.
void Choose(PlaceOnPage& place) {
    auto& pages = OnCard().pages;
    int& latest = OnCard().latest;
    auto find = [&](bool isThere) {
        auto hasRoom = [&](const PicturePage& page) { return page.hasRoom == isThere && page.Find(place); };
        return int(std::ranges::find_if(pages, hasRoom) - pages.begin());
    };
    if (latest < 0 || !pages[size_t(latest)].Find(place)) latest = find(true);
    if (latest == int(pages.size())) latest = find(false);
    if (latest == int(pages.size())) pages.emplace_back().Find(place);
    place.page = latest;
    pages[size_t(latest)].Mark(place, true);
}

// Each pixel of the copy is the average of four. Two parts of a pixel are added up at a time.
void Halve(const uint8_t* from, int width, int height, uint8_t* to) {
    constexpr uint32_t Parts = 0xff00ff;
    for (int y = 0; y < height; y += 2, from += width * 8)
        for (int x = 0; x < width; x += 2, to += 4) {
            uint32_t four[4];
            std::memcpy(four, from + x * 4, 8);
            std::memcpy(four + 2, from + (width + x) * 4, 8);
            uint32_t even = 0x20002, odd = 0x20002;
            for (uint32_t pixel : four) {
                even += pixel & Parts;
                odd += pixel >> 8 & Parts;
            }
            uint32_t average = (even >> 2 & Parts) | (odd >> 2 & Parts) << 8;
            std::memcpy(to, &average, 4);
        }
}

// All that is put into the cells, from the largest copy to the smallest: what lay there before would be seen at the
// edges. `write` puts the whole picture into rows that begin so many bytes apart.
std::vector<uint8_t> CellsOf(const PlaceOnPage& place, const Function<void(uint8_t* rows, size_t stride)>& write) {
    int width = place.across * CellSide, height = place.high * CellSide;
    size_t size = 0;
    for (int level = 0; level < Levels; ++level) size += size_t(width >> level) * size_t(height >> level) * 4;
    std::vector<uint8_t> cells(size);
    auto writeWithin = [&](uint8_t* pixels, size_t across, size_t gap) {
        write(pixels + (gap * across + gap) * 4, across * 4);
    };
    if (place.pixelsInOne == 2) {
        std::vector<uint8_t> whole(size_t(width) * size_t(height) * 16);
        writeWithin(whole.data(), size_t(width) * 2, Gap * 2);
        Halve(whole.data(), width * 2, height * 2, cells.data());
    } else {
        writeWithin(cells.data(), size_t(width), Gap);
    }
    uint8_t* pixels = cells.data();
    for (int level = 0; level + 1 < Levels; ++level) {
        uint8_t* smaller = pixels + (width >> level) * (height >> level) * 4;
        Halve(pixels, width >> level, height >> level, smaller);
        pixels = smaller;
    }
    return cells;
}

void PutInCells(const PlaceOnPage& place, const std::vector<uint8_t>& cells) {
    PicturePage& page = PageOf(place);
    if (!page.hasRoom) MakeTexture(page);
    glBindTexture(GL_TEXTURE_2D, page.name);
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
void DecodedPicture::Decode() {
    auto write = [&](uint8_t* rows, size_t stride) { isThere = DecodeForCard(file, width, height, rows, stride); };
    if (place.page >= 0) {
        pixels = CellsOf(place, write);
    } else {
        pixels.resize(size_t(width) * size_t(height) * 4);
        write(pixels.data(), size_t(width) * 4);
    }
    if (!isThere) std::ranges::fill(pixels, 0);
    file = {};
}

// The bytes of the texture that must be made for it first.
size_t RoomLacking(const ComingPicture& one) {
    const PlaceOnPage& place = one.picture->place;
    if (place.page >= 0) return PageOf(place).hasRoom ? 0 : size_t(PageSide) * PageSide * 4;
    return one.body->name && one.body->context == GraphicsContext() ? 0 : one.picture->pixels.size();
}

void PutInTexture(Texture::Body* body, const std::vector<uint8_t>& pixels) {
    glBindTexture(GL_TEXTURE_2D, RoomOnCard(body));
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, body->width, body->height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    body->small = false;
    ++textureChanges;
}

int FreeCells() {
    int free = 0;
    for (const PicturePage& page : OnCard().pages) free += page.Free();
    return free;
}

// In a picture to which nothing came: what opens next finds room, and needn't wait for a new page.
void KeepRoom() {
    auto& pages = OnCard().pages;
    if (pages.empty() || OnCard().context != GraphicsContext() || FreeCells() >= FreeCellsKept) return;
    auto unused = std::ranges::find(pages, false, &PicturePage::hasRoom);
    MakeTexture(unused == pages.end() ? pages.emplace_back() : *unused);
}

void Free(const PlaceOnPage& place) { OnCard().pages[size_t(place.page)].Mark(place, false); }

void CopyCells(const PlaceOnPage& from, const PlaceOnPage& to) {
    unsigned canvas = 0;
    glGenFramebuffers(1, &canvas);
    glBindFramebuffer(GL_FRAMEBUFFER, canvas);
    glBindTexture(GL_TEXTURE_2D, PageOf(to).name);
    for (int level = 0; level < Levels; ++level) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, PageOf(from).name, level);
        auto pixels = [&](int cells) { return cells * CellSide >> level; };
        glCopyTexSubImage2D(GL_TEXTURE_2D, level, pixels(to.x), pixels(to.y), pixels(from.x), pixels(from.y),
                            pixels(from.across), pixels(from.high));
    }
    glDeleteFramebuffers(1, &canvas);
}

// A page goes only as a whole: bit by bit what lies on the emptiest one moves to the others. These keep more room than
// KeepRoom asks for, or it would soon make a new one.
void GiveAPageBack() {
    auto& pages = OnCard().pages;
    if (FreeCells() - CellsOfPage < 2 * FreeCellsKept) return;
    auto emptiest = std::ranges::max_element(pages, {}, &PicturePage::Free);
    int left = int(emptiest - pages.begin()), moved = 0;
    if (OnCard().latest == left) OnCard().latest = -1;
    for (Texture::Body* body : OnCard().seen) {
        if (body->place.page != left || moved >= CellsMoved) continue;
        PlaceOnPage place = body->place;
        for (place.page = 0; place.page < int(pages.size()); ++place.page) {
            PicturePage& page = pages[size_t(place.page)];
            if (place.page == left || !page.hasRoom || !page.Find(place)) continue;
            page.Mark(place, true);
            CopyCells(body->place, place);
            Free(std::exchange(body->place, place));
            moved += place.across * place.high;
            break;
        }
    }
    if (emptiest->Free() < CellsOfPage) return;
    glDeleteTextures(1, &emptiest->name);
    *emptiest = {};
}

bool FitsOnPage(const Texture::Body& body, int pixelsInOne) {
    return body.isStored && body.format == TextureFormat::Full && body.sampling == TextureSampling() &&
           std::max(body.width, body.height) / pixelsInOne + 2 * Gap <= PageSide;
}

// The present picture may still show what lies there.
void Leave(const PlaceOnPage& place) {
    if (place.page >= 0 && OnCard().context == GraphicsContext()) OnCard().left.push_back(place);
}

void TakePlace(Texture::Body* body, const PlaceOnPage& place) {
    if (place.page >= 0 && body->place != place) Leave(std::exchange(body->place, place));
}

void ForgetComing(const Texture::Body* body, bool alsoNeeded = true) {
    std::erase_if(OnCard().coming, [&](const ComingPicture& one) {
        if (one.body != body || (one.isNeeded && !alsoNeeded)) return false;
        if (one.picture->place != body->place) Leave(one.picture->place);
        return true;
    });
}

// Has the file of a picture decoded for a place of that size, or a texture of its own. Answers whether the picture will
// be there when the present one is drawn: foresight doesn't wait for it.
bool Expect(Texture::Body* body, PlaceOnPage place) {
    std::vector<ComingPicture>& coming = OnCard().coming;
    auto one = std::ranges::find_if(coming, [&](const ComingPicture& known) {
        const PlaceOnPage& its = known.picture->place;
        return known.body == body && (its.across > 0) == (place.across > 0) && its.pixelsInOne <= place.pixelsInOne;
    });
    if (one == coming.end()) {
        ForgetComing(body, false);
        if (place.across > 0) Choose(place);
        auto picture = std::make_shared<DecodedPicture>(body->readFile(), body->width, body->height, place);
        one = coming.insert(coming.end(), {body, picture, Errand([picture] { picture->Decode(); })});
        if (foresight.isOn) one->decoding.Begin();
    }
    foresight.isLacking |= foresight.isOn;
    if (foresight.isOn) return false;
    one->isNeeded = true;
    TakePlace(body, one->picture->place);
    return true;
}

StoredPicture FindAlone(Texture::Body* body, bool withSmall) {
    unsigned name = 0;
    if (body->readFile && !withSmall && (!body->name || body->context != GraphicsContext())) {
        NoteSeen(body);
        if (Expect(body, {})) name = RoomOnCard(body);
    } else {
        name = TextureOnCard(body, withSmall);
    }
    return {name, {}, {1.0f / float(body->width), 1.0f / float(body->height)}};
}

bool PutOnPage(Texture::Body* body, PlaceOnPage place) {
    if (!FetchForCard(body)) return false;
    Choose(place);
    TakePlace(body, place);
    PutInCells(place, CellsOf(place, [&](uint8_t* rows, size_t stride) {
                   for (size_t y = 0, row = size_t(body->width) * 4; y < size_t(body->height); ++y)
                       std::copy_n(&body->pixels[y * row], row, rows + y * stride);
               }));
    std::vector<uint8_t>().swap(body->pixels);
    return true;
}

// A packed texture needn't be put together for a picture that has a place of its own.
const PackedPart* FindPart(const Texture::Body& body, Rect pixels) {
    Vec2 middle = pixels.Centre(), half{std::fabs(pixels.width) / 2, std::fabs(pixels.height) / 2};
    for (const PackedPart& part : body.parts) {
        Vec2 away = middle - part.place.Centre(), room = part.place.Size() / 2 - half + Vec2{0.01f, 0.01f};
        if (std::fabs(away.x) <= room.x && std::fabs(away.y) <= room.y) return &part;
    }
    return nullptr;
}

StoredPicture FindInPart(const PackedPart& part, float shrink) {
    Vec2 whole = part.picture.Size(), growth{whole.x / part.place.width, whole.y / part.place.height};
    shrink *= growth.x * ShownAtHalf / PackedAtHalf;
    StoredPicture stored = FindPicture(part.picture, {0, 0, whole.x, whole.y}, shrink);
    Vec2 pixel = stored.pixel * growth;
    return {stored.texture, stored.origin - Vec2{part.place.x, part.place.y} * pixel, pixel};
}

// At once, or aside where that would take long and the frame may wait. Then it answers false.
bool DecodeNeeded(bool mayWait) {
    std::vector<const ComingPicture*> needed;
    size_t bytes = 0;
    for (const ComingPicture& one : OnCard().coming) {
        if (!one.isNeeded) continue;
        needed.push_back(&one);
        bytes += size_t(one.body->width) * size_t(one.body->height) * 4;
    }
    if (mayWait && bytes > WorthWaiting) {
        for (const ComingPicture* one : needed) one->decoding.Begin();
        return false;
    }
    WorkTogether(needed.size(), [&](size_t i) { needed[i]->decoding.Finish(); });
    return true;
}

}  // namespace

Foresight foresight;

StoredPicture FindPicture(const Texture& texture, Rect pixels, float shrink) {
    Texture::Body* body = texture.Inside();
    if (!body || body->released || !GraphicsContext()) return {};
    if (const PackedPart* part = FindPart(*body, pixels)) return FindInPart(*part, shrink);
    shrink /= foresight.growth;
    bool isSmall = shrink >= ShownAtHalf;
    int pixelsInOne = isSmall || Display::HalvesSprites() ? 2 : 1;
    if (!FitsOnPage(*body, pixelsInOne)) return FindAlone(body, shrink == 0 || isSmall);
    NoteSeen(body);
    PlaceOnPage& place = body->place;
    if (place.page < 0 || place.pixelsInOne > pixelsInOne) {
        PlaceOnPage wanted{.across = CellsFor(body->width / pixelsInOne),
                           .high = CellsFor(body->height / pixelsInOne),
                           .pixelsInOne = pixelsInOne};
        if (body->readFile ? !Expect(body, wanted) : !PutOnPage(body, wanted)) return {};
    }
    float pixel = 1.0f / float(PageSide * place.pixelsInOne);
    Vec2 origin{float(place.x * CellSide + Gap), float(place.y * CellSide + Gap)};
    return {NameOf(PageOf(place)), origin / PageSide, {pixel, pixel}};
}

bool FillPages(bool mayWait) {
    std::vector<ComingPicture>& coming = OnCard().coming;
    if (coming.empty()) {
        KeepRoom();
        return true;
    }
    bool waits = !DecodeNeeded(mayWait);
    size_t sent = 0;
    std::erase_if(coming, [&](const ComingPicture& one) {
        const DecodedPicture& picture = *one.picture;
        if (waits || !one.isNeeded) {
            if (!one.decoding.IsDone()) return false;
            size_t bytes = picture.pixels.size() + RoomLacking(one);
            if (sent > 0 && sent + bytes > SentAhead) return false;
            sent += bytes;
        }
        picture.place.page >= 0 ? PutInCells(picture.place, picture.pixels) : PutInTexture(one.body, picture.pixels);
        if (!one.isNeeded) TakePlace(one.body, picture.place);
        one.body->released = !picture.isThere;
        return true;
    });
    return !waits || std::ranges::none_of(coming, &ComingPicture::isNeeded);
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
    std::erase(OnCard().seen, body);
    ForgetComing(body);
    Leave(std::exchange(body->place, {}));
}

void GiveUnseenPicturesBack(double now, bool wasAllAskedFor) {
    PicturesOnCard& known = OnCard();
    if (wasAllAskedFor) known.allAskedForAt = now;
    std::vector<Texture::Body*> unseen;
    for (Texture::Body* body : known.seen) {
        if (body->lastSeen == JustSeen) body->lastSeen = now;
        if (body->lastSeen != now && body->lastSeen != known.allAskedForAt) unseen.push_back(body);
    }
    std::ranges::sort(unseen, std::greater(), &Texture::Body::lastSeen);
    size_t kept = 0;
    for (Texture::Body* body : unseen) {
        kept += BytesOnCard(*body);
        if (kept <= UnseenKept && now - body->lastSeen < SecondsUnseen) continue;
        GiveBack(body);
        DropFromCard(body);
    }
    if (known.context != GraphicsContext()) return;
    for (const PlaceOnPage& place : std::exchange(known.left, {})) Free(place);
    GiveAPageBack();
}

}  // namespace engine
