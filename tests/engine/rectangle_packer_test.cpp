#include "engine/draw/rectangle_packer.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(RectanglePacker, KeepsRectanglesApartAndOnTheirPages) {
    std::vector<PackedRectangle> rectangles;
    for (int i = 0; i < 60; ++i) rectangles.push_back({20 + i * 7 % 50, 15 + i * 11 % 60});
    rectangles.push_back({256, 256});  // just fits
    std::vector<PackedPage> pages = PackRectangles(rectangles, 256, 3);
    for (size_t i = 0; i < rectangles.size(); ++i) {
        const PackedRectangle& a = rectangles[i];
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
    std::vector<PackedRectangle> rectangles{{10, 10}, {65, 4}, {0, 5}};
    EXPECT_EQ(PackRectangles(rectangles, 64, 2).size(), 1u);
    EXPECT_EQ(rectangles[0].page, 0);
    EXPECT_EQ(rectangles[1].page, -1);
    EXPECT_EQ(rectangles[2].page, -1);
}
