#include "engine/draw/picture_pages.h"

#include <epoxy/gl.h>
#include <gtest/gtest.h>
#include <webp/encode.h>

#include "engine/base/threads.h"
#include "engine/draw/display.h"
#include "engine/draw/painter.h"
#include "engine/draw/screen.h"
#include "engine/draw/texture_packer.h"
#include "engine/draw/texture_page.h"
#include "tests/support/small_screen.h"

using namespace engine;

namespace {

constexpr int Side = 256;

// Each picture has a colour of its own, by its number.
class PicturePages : public testing::Test {
protected:
    void SetUp() override {
        screen = ScreenOrSkip(Side, Side);
        if (screen) painter = std::make_unique<Painter>();
    }

    Texture Picture(uint8_t number, int width, int height) {
        return Texture::Stored(width, height, [=, this] {
            ++reads;
            std::vector<std::array<uint8_t, 4>> pixels(size_t(width * height), {number, 100, 0, 255});
            return Texture(width, height, pixels[0].data());
        });
    }

    // Side by side at their own size, in rows as high as the first; answers the calls that it took.
    int Draw(const std::vector<Texture>& pictures, double seconds) {
        painter->Begin(*screen, {0, 0, Side, Side});
        for (size_t i = 0; i < pictures.size(); ++i) painter->DrawSprite(pictures[i], PlaceOf(pictures, i));
        int calls = painter->End().calls;
        GiveUnseenPicturesBack(seconds);
        return calls;
    }
    static Rect PlaceOf(const std::vector<Texture>& pictures, size_t i) {
        Vec2 cell = pictures[0].Size();
        size_t columns = std::max(1, int(Side / cell.x));
        return {float(i % columns) * cell.x, float(i / columns) * cell.y, pictures[i].Size().x, pictures[i].Size().y};
    }
    int NumberAt(float x, float y) {
        std::vector<uint8_t> pixels = screen->Pixels();
        const uint8_t* pixel = &pixels[(size_t(y) * Side + size_t(x)) * 4];
        return pixel[1] == 100 ? pixel[0] : -1;
    }

    // Their names are small numbers.
    static int TexturesOnCard() {
        int count = 0;
        for (unsigned name = 1; name < 1000; ++name) count += glIsTexture(name);
        return count;
    }

    std::unique_ptr<Screen> screen;
    std::unique_ptr<Painter> painter;
    int reads = 0;
};

}  // namespace

TEST_F(PicturePages, ManyAreDrawnInOneCallAndNoneCoversAnother) {
    std::vector<Texture> pictures;
    for (int i = 0; i < 48; ++i) pictures.push_back(Picture(uint8_t(i + 1), 30 - i % 7, 40 - i % 5));
    EXPECT_EQ(Draw(pictures, 0), 1);
    EXPECT_EQ(reads, 48);
    for (size_t i = 0; i < pictures.size(); ++i) {
        Rect place = PlaceOf(pictures, i);
        EXPECT_EQ(NumberAt(place.x, place.y), i + 1);
        EXPECT_EQ(NumberAt(place.Right() - 1, place.Top() - 1), i + 1);
    }
}

TEST_F(PicturePages, WhatIsNotDrawnForLongGivesItsPlaceBackAndIsReadAgain) {
    std::vector<Texture> first{Picture(1, 200, 100), Picture(2, 50, 50)}, second{Picture(3, 120, 60)};
    Draw(first, 0);
    Draw(second, 29);
    Draw(first, 30);
    EXPECT_EQ(reads, 3);
    for (double seconds : {59.0, 61.0}) Draw(second, seconds);
    EXPECT_EQ(first[0].Inside()->place.page, -1);
    EXPECT_GE(second[0].Inside()->place.page, 0);

    // Smaller ones in its place show nothing of it: beyond their edges, into which they fade, all is clear.
    std::vector<Texture> tiny{Picture(4, 8, 8)};
    Draw(tiny, 61);
    Texture small = Picture(5, 20, 20);
    painter->Begin(*screen, {0, 0, Side, Side}, {0, 0, 0, 1});
    painter->DrawSprite(small, {20, 20, 200, 200});
    painter->End();
    EXPECT_EQ(NumberAt(120, 120), 5);
    for (Vec2 edge : {Vec2(120, 20), Vec2(120, 219), Vec2(20, 120), Vec2(219, 120)})
        EXPECT_LT(screen->Pixels()[(size_t(edge.y) * Side + size_t(edge.x)) * 4 + 1], 70) << edge.x << " " << edge.y;

    Draw(first, 62);
    EXPECT_EQ(reads, 7);
    EXPECT_EQ(NumberAt(100, 50), 1);
}

TEST_F(PicturePages, OfMuchThatIsUnseenTheLatestStays) {
    std::vector<Texture> pictures;
    for (int i = 0; i < 8; ++i)
        pictures.push_back(Picture(uint8_t(i + 1), 900, i % 2 ? 900 : 1100));  // 3 to 5 megabytes
    for (size_t i = 0; i < pictures.size(); ++i) Draw({pictures[i]}, double(i));
    for (size_t i = pictures.size(); i-- > 0;) Draw({pictures[i]}, 10 - double(i) / 8);
    EXPECT_GE(reads, 8 + 3);
    EXPECT_LE(reads, 8 + 5);
}

TEST_F(PicturePages, WhatIsLeftOfManyMovesTogether) {
    constexpr int Count = 36;  // 16 to a page
    std::vector<Texture> pictures, left;
    for (int i = 0; i < Count; ++i) pictures.push_back(Picture(uint8_t(i + 1), 240, 240));
    for (int i = 0; i < Count; i += 5) left.push_back(pictures[size_t(i)]);
    Draw(pictures, 0);
    auto pagesUsed = [&] {
        std::set<int> pages;
        for (const Texture& picture : left) pages.insert(picture.Inside()->place.page);
        return pages.size();
    };
    EXPECT_EQ(pagesUsed(), 3u);
    int onCard = TexturesOnCard();
    for (int i = 0; i < 20; ++i) Draw(left, 31 + i);
    EXPECT_EQ(pagesUsed(), 1u);
    EXPECT_EQ(onCard - TexturesOnCard(), 2) << "empty pages are given back";
    EXPECT_EQ(reads, Count) << "they were copied on the card";
    painter->Begin(*screen, {0, 0, Side, Side});
    for (size_t i = 0; i < left.size(); ++i) painter->DrawSprite(left[i], {float(i) * 32, 0, 30, 30});
    painter->DrawSprite(left[7], {0, 40, 200, 200});
    painter->End();
    for (size_t i = 0; i < left.size(); ++i) EXPECT_EQ(NumberAt(float(i) * 32 + 15, 15), int(i) * 5 + 1);
    EXPECT_EQ(NumberAt(100, 140), 36);
}

TEST_F(PicturePages, WhatComesTogetherLiesTogether) {
    std::vector<Texture> pictures, together;
    for (int i = 0; i < 18; ++i) pictures.push_back(Picture(uint8_t(i + 1), 240, 240));  // 16 to a page
    Draw(pictures, 0);
    pictures.erase(pictures.begin() + 3);
    Draw(pictures, 31);
    for (int i = 0; i < 2; ++i) together.push_back(Picture(uint8_t(i + 1), 200, 200));
    EXPECT_EQ(Draw(together, 32), 1);
}

TEST_F(PicturePages, OfWhatIsForeseenEachPictureMakesRoomForOneOnly) {
    Threads threads;
    std::vector<uint8_t> pixels(950 * 950 * 4, 100);
    uint8_t* packed = nullptr;
    size_t size = WebPEncodeLosslessRGBA(pixels.data(), 950, 950, 950 * 4, &packed);
    Bytes file(reinterpret_cast<char*>(packed), size);
    WebPFree(packed);
    std::vector<Texture> pictures;
    for (int i = 0; i < 3; ++i) pictures.push_back(StoredInFile(950, 950, [=] { return file; }));
    auto areThere = [&] {
        return std::ranges::count_if(pictures, [](const Texture& one) { return one.Inside()->place.page >= 0; });
    };
    for (int drawn = 0; drawn < 500 && areThere() < 3; ++drawn) {
        int before = int(areThere());
        painter->Begin(*screen, {0, 0, Side, Side});
        painter->BeginForesight();
        for (const Texture& picture : pictures) painter->DrawSprite(picture, {0, 0, 950, 950});
        EXPECT_FALSE(painter->EndForesight());
        std::this_thread::sleep_for(std::chrono::milliseconds(50));  // for all to be decoded
        painter->End();
        EXPECT_LE(areThere(), before + 1);
    }
    EXPECT_EQ(areThere(), 3);
}

TEST_F(PicturePages, OneIsDrawnSmallAndLargeInTheSamePicture) {
    Texture tree = Picture(1, 100, 60), coin = Picture(2, 48, 28);
    painter->Begin(*screen, {0, 0, Side, Side});
    painter->DrawSprite(tree, {0, 0, 40, 24});
    painter->DrawSprite(tree, {50, 0, 100, 60});
    painter->DrawSprite(coin, {0, 100, 48, 28});
    painter->End();
    EXPECT_EQ(NumberAt(20, 12), 1);
    EXPECT_EQ(NumberAt(100, 30), 1);
    EXPECT_EQ(NumberAt(20, 110), 2);
}

TEST_F(PicturePages, OneLargerThanAPageIsGivenBackToo) {
    std::vector<Texture> wide{Picture(7, 1100, 20)}, other{Picture(8, 10, 10)};
    Draw(wide, 0);
    EXPECT_EQ(NumberAt(100, 10), 7);
    painter->Begin(*screen, {0, 0, Side, Side});
    painter->DrawSprite(wide[0], {0, 0, 220, 4});
    painter->End();
    EXPECT_EQ(NumberAt(100, 2), 7) << "its smaller copies are there when it is drawn small";
    Draw(other, 0);
    Draw(other, 31);
    EXPECT_EQ(wide[0].Inside()->name, 0u);
    Draw(wide, 32);
    EXPECT_EQ(NumberAt(100, 10), 7);
}

TEST_F(PicturePages, APackedTextureIsDrawnFromItsPartsUntilItChanges) {
    PackedTextures packed = PackTextures({Picture(1, 40, 30), Picture(2, 20, 50)}, 2, 64);
    auto draw = [&] {
        painter->Begin(*screen, {0, 0, Side, Side});
        for (int i = 0; i < 2; ++i) {
            Rect part = packed.places[size_t(i)];
            Vec2 whole = packed.texture.Size();
            Rect pixels{part.x * whole.x, part.y * whole.y, part.width * whole.x, part.height * whole.y};
            painter->DrawSprite({packed.texture, pixels}, {60.0f * float(i), 0, 40, 40});
        }
        painter->End();
    };
    draw();
    for (Vec2 corner : {Vec2(1, 1), Vec2(38, 38)}) {
        EXPECT_EQ(NumberAt(corner.x, corner.y), 1);
        EXPECT_EQ(NumberAt(60 + corner.x, corner.y), 2);
    }
    EXPECT_EQ(packed.texture.Inside()->place.page, -1);

    std::vector<uint8_t> other;
    for (int i = 0; i < packed.texture.Width() * packed.texture.Height(); ++i)
        other.insert(other.end(), {9, 100, 0, 255});
    packed.texture.Write(0, 0, packed.texture.Width(), packed.texture.Height(), other.data());
    draw();
    EXPECT_EQ(NumberAt(20, 20), 9);
}

TEST_F(PicturePages, AChangedPictureStaysAsItIs) {
    std::vector<Texture> pictures{Picture(1, 20, 20)};
    Draw(pictures, 0);
    uint8_t pixel[4] = {9, 100, 0, 255};
    EXPECT_TRUE(pictures[0].Write(3, 3, 1, 1, pixel));
    Draw({Picture(2, 20, 20)}, 0);
    Draw({Picture(2, 20, 20)}, 60);
    Draw(pictures, 61);
    EXPECT_EQ(NumberAt(3, 3), 9);
    EXPECT_EQ(NumberAt(4, 4), 1);
}

TEST_F(PicturePages, AWeakDeviceKeepsAQuarterOfEach) {
    Display display;
    display.halvesSprites = true;
    std::vector<Texture> pictures{Picture(1, 101, 61), Picture(2, 101, 61), Picture(3, 100, 60)};
    Draw(pictures, 0);
    EXPECT_EQ(pictures[0].Inside()->place.across, 4);
    for (size_t i = 0; i < pictures.size(); ++i) {
        Rect place = PlaceOf(pictures, i);
        EXPECT_EQ(NumberAt(place.x + 2, place.y + 2), i + 1);
        EXPECT_EQ(NumberAt(place.Right() - 3, place.Top() - 3), i + 1);
    }
}

TEST(Texture, ReadsWebPFromTheBottom) {
    const uint8_t pixels[] = {1, 2, 3, 255, 4, 5, 6, 128};  // from the top
    uint8_t* packed = nullptr;
    size_t size = WebPEncodeLosslessRGBA(pixels, 1, 2, 4, &packed);
    std::string_view bytes(reinterpret_cast<char*>(packed), size);
    EXPECT_EQ(Texture::Decode(bytes).Pixels(), (std::vector<uint8_t>{4, 5, 6, 128, 1, 2, 3, 255}));
    EXPECT_TRUE(Texture::Decode(bytes, 1).IsNone());
    EXPECT_TRUE(Texture::Decode(bytes.substr(0, size / 2)).IsNone());
    WebPFree(packed);
}
