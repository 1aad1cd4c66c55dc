// The free room on one page of a run-time atlas, as a list of rectangles that never overlap. A request takes the corner
// of the one that it fits best, whose rest is cut in two; what comes back joins those that share a whole edge with it.
// Among equals the earliest in the list wins, so the order is part of the result.
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "game/rooms.h"

namespace ui {

// From the page's lower left corner. A block is a pixel: no format of the engine is compressed.
struct BlockRect {
    int x = 0, y = 0, width = 0, height = 0;

    int Right() const { return x + width; }
    int Top() const { return y + height; }
    int Area() const { return width * height; }
    bool IsEmpty() const { return width < 1 || height < 1; }
    friend bool operator==(const BlockRect&, const BlockRect&) = default;
};

class RuntimeAtlasSpace {
public:
    RuntimeAtlasSpace(int widthBlocks, int heightBlocks);

    std::optional<BlockRect> TryAllocate(int w, int h);
    void Free(BlockRect rect);
    // Free is all but these from now on, in as few pieces as simple joining gives.
    void Rebuild(const List<BlockRect>& occupied);

    int WidthBlocks() const { return page.width; }
    int HeightBlocks() const { return page.height; }
    int UsedBlocks() const { return usedBlocks; }
    const List<BlockRect>& FreeRects() const { return free; }

private:
    void Clear();
    void AddFree(BlockRect rect);
    void Carve(BlockRect occupied);
    bool JoinFirstPair();

    BlockRect page;
    List<BlockRect> free;
    int usedBlocks = 0;
};

}  // namespace ui
