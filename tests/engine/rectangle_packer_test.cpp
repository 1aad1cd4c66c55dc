/*
 * Checks rectangle packing on its own and then through the texture packer. PackRectangles writes
 * page and position back into the rectangles it is given and returns the pages, so the tests
 * compare the two. The texture test goes further and reads pixels back from the packed picture.
 */
#include "engine/draw/rectangle_packer.h"

#include <gtest/gtest.h>

#include "engine/draw/texture_packer.h"

using namespace engine;

TEST(RectanglePacker, KeepsRectanglesApartAndOnTheirPages) {
    std::vector<PackedRectangle> rectangles;
    // Widths run from 20 to 69 and heights from 15 to 74, the same on each run.
    for (int i = 0; i < 60; ++i) rectangles.push_back({20 + i * 7 % 50, 15 + i * 11 % 60});
    rectangles.push_back({256, 256});  // just fits
    // The gap of 3 is owed between neighbours, not along the page edge, or the 256 rectangle could
    // not fit a 256 page.
    std::vector<PackedPage> pages = PackRectangles(rectangles, 256, 3);
    for (size_t i = 0; i < rectangles.size(); ++i) {
        const PackedRectangle& a = rectangles[i];
        // An assertion that stops the test, since page is used as an index right below.
        ASSERT_GE(a.page, 0);
        EXPECT_GE(std::min(a.x, a.y), 0);
        EXPECT_LE(a.x + a.width, pages[a.page].width);
        EXPECT_LE(a.y + a.height, pages[a.page].height);
        for (size_t j = 0; j < i; ++j) {
            const PackedRectangle& b = rectangles[j];
            bool apart = a.page != b.page || a.x >= b.x + b.width + 3 || b.x >= a.x + a.width + 3 ||
                         a.y >= b.y + b.height + 3 || b.y >= a.y + a.height + 3;
            EXPECT_TRUE(apart) << i << " and " << j;
        }
    }
    for (const PackedPage& page : pages) EXPECT_LE(std::max(page.width, page.height), 256);
}

TEST(RectanglePacker, LeavesOutWhatNoPageCanHold) {
    // 65 is one more than the page side and a width of 0 leaves nothing to place; neither may open
    // a page.
    std::vector<PackedRectangle> rectangles{{10, 10}, {65, 4}, {0, 5}};
    EXPECT_EQ(PackRectangles(rectangles, 64, 2).size(), 1u);
    EXPECT_EQ(rectangles[0].page, 0);
    EXPECT_EQ(rectangles[1].page, -1);
    EXPECT_EQ(rectangles[2].page, -1);
}

TEST(TexturePacker, AnswersWhereEachTextureLies) {
    uint8_t colours[3][4] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 128}};
    for (int side : {64, 16}) {  // the second one is too small for the pictures as they are
        std::vector<Texture> textures;
        for (auto& colour : colours) {
            std::vector<uint8_t> pixels;
            for (int i = 0; i < 12 * 20; ++i) pixels.insert(pixels.end(), colour, colour + 4);
            textures.emplace_back(12, 20, pixels.data());
        }
        textures.emplace_back();  // none stays none
        PackedTextures packed = PackTextures(textures, 1, side);
        EXPECT_LE(std::max(packed.texture.Width(), packed.texture.Height()), side);
        ASSERT_EQ(packed.places.size(), 4u);
        for (int i = 0; i < 3; ++i) {
            // Places are fractions of the packed texture, so the same check holds for both sides,
            // even where pictures 20 high had to shrink to fit into 16.
            Vec2 centre = packed.places[i].Centre() * packed.texture.Size();
            uint8_t pixel[4];
            ASSERT_TRUE(packed.texture.Read(int(centre.x), int(centre.y), 1, 1, pixel));
            EXPECT_TRUE(std::equal(pixel, pixel + 4, colours[i]));
        }
    }
}
