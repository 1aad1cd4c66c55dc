#include "engine/draw/texture.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"
#include "engine/draw/painter.h"
#include "engine/draw/screen.h"

using namespace engine;

namespace {

// Every pixel tells its place.
Texture Numbered(int width, int height) {
    std::vector<uint8_t> pixels;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) pixels.insert(pixels.end(), {uint8_t(x), uint8_t(y), 0, 255});
    return Texture(width, height, pixels.data());
}

void ExpectCopies() {
    Texture from = Numbered(8, 8), to(8, 8);
    EXPECT_TRUE(to.Copy(from, 2, 3, 4, 5, 1, 0));
    EXPECT_FALSE(to.Copy(from, 5, 3, 4, 5, 0, 0));
    EXPECT_FALSE(to.Copy(from, 2, 3, 4, 5, 0, 4));
    EXPECT_FALSE(to.Copy(Texture(), 0, 0, 1, 1, 0, 0));
    EXPECT_FALSE(Texture(8, 8, TextureFormat::Half).Copy(from, 0, 0, 1, 1, 0, 0));
    std::vector<uint8_t> pixels = to.Pixels();
    ASSERT_EQ(pixels.size(), 8u * 8 * 4);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 8; ++x) {
            bool copied = x >= 1 && x < 5 && y < 5;
            const uint8_t* pixel = &pixels[(y * 8 + x) * 4];
            EXPECT_EQ(pixel[0], copied ? x + 1 : 0);
            EXPECT_EQ(pixel[1], copied ? y + 3 : 0);
        }
}

}  // namespace

TEST(Texture, CopiesBlocksBetweenTexturesInMemory) { ExpectCopies(); }

TEST(Texture, CopiesBlocksBetweenTexturesOnTheCard) {
    try {
        Screen screen = Screen::Picture(16, 16);
        ExpectCopies();
    } catch (const Error& error) {
        GTEST_SKIP() << error.Message().Chars();
    }
}

TEST(Texture, OfHalfTheMemoryKeepsSixteenSteps) {
    try {
        Screen screen = Screen::Picture(16, 16);
        Texture texture(2, 1, TextureFormat::Half);
        uint8_t pixels[8] = {200, 100, 0, 255, 10, 20, 30, 0};
        EXPECT_TRUE(texture.Write(0, 0, 2, 1, pixels));
        EXPECT_TRUE(texture.Copy(texture, 0, 0, 1, 1, 1, 0));  // which takes it to the card
        EXPECT_EQ(texture.Bytes(), 4u);
        EXPECT_NEAR(texture.Pixels()[0], 200, 9);
        EXPECT_NEAR(texture.Pixels()[5], 100, 9);
    } catch (const Error& error) {
        GTEST_SKIP() << error.Message().Chars();
    }
}

TEST(Texture, StaysSharpWhenEnlargedIfAsked) {
    try {
        Screen screen = Screen::Picture(40, 20);
        Painter painter;
        uint8_t pixels[8] = {0, 0, 0, 255, 255, 255, 255, 255};
        Texture texture(2, 1, pixels);
        for (bool smooth : {true, false}) {
            texture.SetSampling({.smooth = smooth});
            painter.Begin(screen, {0, 0, 40, 20});
            painter.DrawSprite(texture, {0, 0, 40, 20});
            painter.End();
            int beforeTheMiddle = screen.Pixels()[(10 * 40 + 18) * 4];
            if (smooth)
                EXPECT_GT(beforeTheMiddle, 50);
            else
                EXPECT_EQ(beforeTheMiddle, 0);
        }
    } catch (const Error& error) {
        GTEST_SKIP() << error.Message().Chars();
    }
}

TEST(Texture, FetchesItsPixelsOnceAndOnlyWhenNeeded) {
    int fetched = 0;
    uint8_t pixel[4] = {};
    Texture texture = Texture::Later(2, 1, [&] { return ++fetched, Numbered(2, 1); });
    Texture copy = texture;
    EXPECT_EQ(copy.Width(), 2);
    EXPECT_FALSE(copy.IsNone());
    EXPECT_EQ(fetched, 0);
    EXPECT_TRUE(copy.Read(1, 0, 1, 1, pixel));
    EXPECT_TRUE(texture.Write(0, 0, 1, 1, pixel));
    EXPECT_EQ(pixel[0], 1);
    EXPECT_EQ(fetched, 1);
}

TEST(Texture, IsNoneOnceFetchingFailed) {
    uint8_t pixel[4];
    Texture texture = Texture::Later(2, 1, [] { return Texture(); });
    EXPECT_FALSE(texture.Read(0, 0, 1, 1, pixel));
    EXPECT_TRUE(texture.IsNone());
}
