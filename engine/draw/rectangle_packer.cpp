/*
 * Fills one page after another by means of stb_rect_pack: what finds no room on a page stays in
 * the waiting list for the next, until the list is empty. Results go back into the caller's
 * rectangles by index.
 */
#include "engine/draw/rectangle_packer.h"

#include <algorithm>

#define STB_RECT_PACK_IMPLEMENTATION
#define STBRP_STATIC
#include <stb/stb_rect_pack.h>

namespace engine {

std::vector<PackedPage> PackRectangles(std::vector<PackedRectangle>& rectangles, int largestSide, int gap) {
    std::vector<stbrp_rect> waiting;
    for (size_t i = 0; i < rectangles.size(); ++i) {
        PackedRectangle& wanted = rectangles[i];
        wanted.page = -1;
        // These keep page -1. The rest fit on an empty page, so each round places something and
        // the loop below ends.
        if (wanted.width <= 0 || wanted.height <= 0 || wanted.width > largestSide || wanted.height > largestSide)
            continue;
        waiting.push_back({int(i), wanted.width + gap, wanted.height + gap, 0, 0, 0});
    }
    // Each rectangle brings its gap on the right and on top; the last one's may stick out.
    int room = largestSide + gap;
    std::vector<stbrp_node> nodes(size_t(std::max(room, 1)));
    std::vector<PackedPage> pages;
    while (!waiting.empty()) {
        stbrp_context context;
        stbrp_init_target(&context, room, room, nodes.data(), int(nodes.size()));
        stbrp_pack_rects(&context, waiting.data(), int(waiting.size()));
        PackedPage& page = pages.emplace_back();
        for (const stbrp_rect& placed : waiting) {
            if (!placed.was_packed) continue;
            PackedRectangle& rectangle = rectangles[size_t(placed.id)];
            rectangle.page = int(pages.size()) - 1;
            rectangle.x = placed.x;
            rectangle.y = placed.y;
            // Measured without the gap, so the page stays within largestSide.
            page.width = std::max(page.width, placed.x + rectangle.width);
            page.height = std::max(page.height, placed.y + rectangle.height);
        }
        std::erase_if(waiting, [](const stbrp_rect& rectangle) { return rectangle.was_packed; });
    }
    return pages;
}

}  // namespace engine
