/*
 * Packs many pictures onto one page and tells for each which share of the page it got. The work
 * has two stages: the sizes alone decide the places, shrinking all pictures by one factor until a
 * single page holds them, and a closure then composes the pixels whenever the page is needed. The
 * closure relies on the places chosen in the first stage, so these must be final before it is
 * made. An index means the same picture in the list of textures, the places, the files and the
 * decoded pixels.
 */
#include "engine/draw/texture_packer.h"

#include "engine/base/threads.h"
#include "engine/draw/rectangle_packer.h"
#include "engine/draw/texture_body.h"
#include "engine/draw/texture_page.h"

namespace engine {

namespace {

// Each new pixel is the average of those that it covers; colours count by their opacity.
std::vector<uint8_t> ShrunkPixels(const Texture& texture, int width, int height) {
    std::vector<uint8_t> from = texture.Pixels(), to(size_t(width) * height * 4);
    // Empty pixels are passed on as they are, and a picture of the right size is spared the
    // averaging.
    if (from.empty() || (width == texture.Width() && height == texture.Height())) return from;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // The spans meet without overlap when shrinking: 5 pixels onto 2 give 0 to 2 and 2 to
            // 5. The maximum keeps at least one pixel in each span, so the count below is never
            // zero.
            int left = x * texture.Width() / width, right = std::max(left + 1, (x + 1) * texture.Width() / width);
            int low = y * texture.Height() / height, high = std::max(low + 1, (y + 1) * texture.Height() / height);
            int sum[4] = {}, count = (right - left) * (high - low);
            for (int row = low; row < high; ++row)
                for (int column = left; column < right; ++column) {
                    const uint8_t* pixel = &from[(size_t(row) * texture.Width() + column) * 4];
                    for (int part = 0; part < 3; ++part) sum[part] += pixel[part] * pixel[3];
                    sum[3] += pixel[3];
                }
            uint8_t* pixel = &to[(size_t(y) * width + x) * 4];
            // Weighing by opacity keeps clear pixels from tinting their neighbours: an opaque red
            // one and a clear one give red 255 with opacity 127, not a darker red. Where all are
            // clear, the colour is 0 and nothing is divided by zero.
            for (int part = 0; part < 3; ++part) pixel[part] = uint8_t(sum[3] ? sum[part] / sum[3] : 0);
            pixel[3] = uint8_t(sum[3] / count);
        }
    return to;
}

// A picture that kept its size is copied directly. One that was shrunk, or whose copy answers
// false, takes the way through its pixels.
void PutInPlace(Texture& page, const Texture& picture, const PackedRectangle& place) {
    bool isAsItWas = place.width == picture.Width() && place.height == picture.Height();
    if (!isAsItWas || !page.Copy(picture, 0, 0, place.width, place.height, place.x, place.y))
        page.Write(place.x, place.y, place.width, place.height,
                   ShrunkPixels(picture, place.width, place.height).data());
}

// The pixels of those that lie in files, in the size of their places.
std::vector<std::vector<uint8_t>> DecodeTogether(const std::vector<Texture>& textures,
                                                 const std::vector<PackedRectangle>& places) {
    std::vector<Bytes> files(textures.size());
    // Files are read one after the other here, and only the decoding is shared out. An entry stays
    // empty for a picture without a file or one whose file gave nothing, and the caller then takes
    // another way.
    for (size_t i = 0; i < textures.size(); ++i)
        if (!textures[i].IsNone() && textures[i].Inside()->readFile) files[i] = textures[i].Inside()->readFile();
    std::vector<std::vector<uint8_t>> decoded(textures.size());
    // Each call writes only the entry of its own index, so the calls need no lock among
    // themselves.
    WorkTogether(files.size(), [&](size_t i) {
        if (!files[i].empty()) decoded[i] = ShrunkPixels(Texture::Decode(files[i]), places[i].width, places[i].height);
    });
    return decoded;
}

// In the smallest square, or nearly: on a wider page most of a row would be empty.
std::vector<PackedPage> PackClosely(std::vector<PackedRectangle>& places, int largestSide, int gap) {
    float area = 0;
    for (const PackedRectangle& place : places) area += float(place.width + gap) * float(place.height + gap);
    // The search starts at the side whose square equals the summed area, gaps included: 64
    // pictures of 30 by 30 with a gap of 2 start at 256, then try 273. Each step adds a sixteenth,
    // plus 1 so that small sides grow too.
    for (int side = int(std::sqrt(area)); side < largestSide; side += side / 16 + 1) {
        std::vector<PackedPage> pages = PackRectangles(places, side, gap);
        bool allFit = std::ranges::all_of(
            places, [](const PackedRectangle& place) { return place.page == 0 || place.width <= 0; });
        if (pages.size() == 1 && allFit) return pages;
    }
    // The last try may need several pages or leave something out, so the caller has to check the
    // result again.
    return PackRectangles(places, largestSide, gap);
}

// Where they don't fit, all are made smaller until they do.
std::optional<PackedPage> PackOnOnePage(const std::vector<Texture>& textures, std::vector<PackedRectangle>& places,
                                        int largestSide, int gap) {
    constexpr float smaller = 0.9f;
    // Gives up once the scaled largest side would fall below about one pixel, which also bounds
    // the number of rounds.
    for (float scale = 1; scale * largestSide >= smaller; scale *= smaller) {
        for (size_t i = 0; i < textures.size(); ++i) {
            if (textures[i].IsNone()) continue;
            // Sizes are taken from the original each round, so rounding doesn't add up: 33 becomes
            // 29 at 0.9. Nothing shrinks to zero, which would pass for an empty place in
            // PackClosely.
            places[i].width = std::max(1, int(textures[i].Width() * scale));
            places[i].height = std::max(1, int(textures[i].Height() * scale));
        }
        std::vector<PackedPage> pages = PackClosely(places, largestSide, gap);
        bool allFit = pages.size() <= 1;
        for (size_t i = 0; i < textures.size(); ++i) allFit &= textures[i].IsNone() || places[i].page == 0;
        // No page at all means that there was nothing to pack, which the caller treats like a
        // failure.
        if (allFit) return pages.empty() ? std::nullopt : std::optional(pages[0]);
    }
    return std::nullopt;
}

}  // namespace

PackedTextures PackTextures(const std::vector<Texture>& textures, int gap, int largestSide, TextureFormat format) {
    std::vector<PackedRectangle> places(textures.size());
    std::optional<PackedPage> fitting = PackOnOnePage(textures, places, largestSide, gap);
    if (!fitting) return {};

    auto [width, height] = std::pair(fitting->width, fitting->height);
    PackedTextures packed;
    for (size_t i = 0; i < textures.size(); ++i) {
        // Textures that are none get an entry too, so that the places keep the order and number of
        // the textures.
        Rect& share = packed.places.emplace_back();
        if (!textures[i].IsNone())
            share = {float(places[i].x) / width, float(places[i].y) / height, float(places[i].width) / width,
                     float(places[i].height) / height};
    }
    // Everything is captured by value, since the pixels may be asked for long after this function
    // has returned.
    auto compose = [=] {
        Texture page(width, height, format);
        std::vector<std::vector<uint8_t>> decoded = DecodeTogether(textures, places);
        for (size_t i = 0; i < textures.size(); ++i) {
            const PackedRectangle& place = places[i];
            if (!decoded[i].empty())
                page.Write(place.x, place.y, place.width, place.height, decoded[i].data());
            else if (!textures[i].IsNone())
                PutInPlace(page, textures[i], place);
        }
        return page;
    };
    // The page can be composed again at any time only if every picture in it can be fetched again;
    // a single one that can't makes the whole page unstored.
    bool areStored =
        std::ranges::all_of(textures, [](const Texture& one) { return one.IsNone() || one.Inside()->isStored; });
    packed.texture = ComposeTexture(width, height, format, compose, areStored);
    // These places are in pixels, unlike the shares above, and textures that are none are left
    // out, so the indexes of parts and places may differ.
    for (size_t i = 0; areStored && i < textures.size(); ++i)
        if (!textures[i].IsNone())
            packed.texture.Inside()->parts.push_back(
                {textures[i],
                 {float(places[i].x), float(places[i].y), float(places[i].width), float(places[i].height)}});
    return packed;
}

}  // namespace engine
