// Places rectangles close together on pages, without overlap.
#pragma once

#include <vector>

namespace engine {

struct PackedRectangle {
    int width = 0, height = 0;    // what is wanted
    int page = -1, x = 0, y = 0;  // where it lies, from the page's bottom left corner; page -1: larger than a page
};
struct PackedPage {
    int width = 0, height = 0;
};

// Says where each rectangle goes, on as many pages as it takes. The gap stays free between neighbours; a page is no
// larger than what lies on it.
std::vector<PackedPage> PackRectangles(std::vector<PackedRectangle>& rectangles, int largestSide, int gap);

}  // namespace engine
