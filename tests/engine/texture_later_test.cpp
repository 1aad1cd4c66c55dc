/*
 * Checks textures whose pixels come from a function that is called on first access, not when the
 * texture is made.
 */
#include <gtest/gtest.h>

#include "engine/draw/texture.h"

using namespace engine;

TEST(TextureLater, FetchesItsPixelsOnceAndOnlyWhenNeeded) {
    int fetched = 0;
    uint8_t red[8] = {255, 0, 0, 255, 255, 0, 0, 255}, pixel[4] = {};
    Texture texture = Texture::Later(2, 1, [&] { return ++fetched, Texture(2, 1, red); });
    // Copies share the fetch: reading one and writing the other calls the function once.
    Texture copy = texture;
    EXPECT_EQ(copy.Width(), 2);
    EXPECT_FALSE(copy.IsNone());
    EXPECT_EQ(fetched, 0);
    EXPECT_TRUE(copy.Read(1, 0, 1, 1, pixel));
    EXPECT_TRUE(texture.Write(0, 0, 1, 1, pixel));
    EXPECT_EQ(pixel[0], 255);
    EXPECT_EQ(fetched, 1);
}

TEST(TextureLater, IsNoneOnceFetchingFailed) {
    uint8_t pixel[4];
    // A fetch that gives nothing turns the texture into none, despite the size it was given.
    Texture texture = Texture::Later(2, 1, [] { return Texture(); });
    EXPECT_FALSE(texture.Read(0, 0, 1, 1, pixel));
    EXPECT_TRUE(texture.IsNone());
}
