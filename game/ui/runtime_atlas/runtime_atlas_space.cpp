/*
 * Keeps the free list and the count of used blocks in step as rectangles are handed out and come
 * back. TryAllocate takes a room off the list and puts its rests back, Free merges a returned
 * rectangle with its neighbours, and Rebuild starts from the whole page and cuts the occupied
 * rectangles out. Free relies on being given a rectangle that is in use, as it only subtracts the
 * area.
 */
#include "game/ui/runtime_atlas/runtime_atlas_space.h"

#include <algorithm>

namespace ui {

// Two blocks join only if the result is again an exact rectangle: they touch and the shared edge
// is equally long on both. Otherwise nothing is returned.
static std::optional<BlockRect> UnionOfBlocks(BlockRect a, BlockRect b) {
    if (a.y == b.y && a.height == b.height && (a.Right() == b.x || b.Right() == a.x))
        return BlockRect{std::min(a.x, b.x), a.y, a.width + b.width, a.height};
    if (a.x == b.x && a.width == b.width && (a.Top() == b.y || b.Top() == a.y))
        return BlockRect{a.x, std::min(a.y, b.y), a.width, a.height + b.height};
    return std::nullopt;
}

RuntimeAtlasSpace::RuntimeAtlasSpace(int widthBlocks, int heightBlocks) : page{0, 0, widthBlocks, heightBlocks} {
    Clear();
}

void RuntimeAtlasSpace::Clear() {
    usedBlocks = 0;
    free.clear();
    AddFree(page);
}

void RuntimeAtlasSpace::AddFree(BlockRect rect) {
    if (!rect.IsEmpty()) free.push_back(rect);
}

std::optional<BlockRect> RuntimeAtlasSpace::TryAllocate(int w, int h) {
    if (w < 1 || h < 1) return std::nullopt;
    const BlockRect* best = nullptr;
    // The strict comparison keeps the earliest of equally large rooms.
    for (const BlockRect& room : free)
        if (room.width >= w && room.height >= h && (!best || room.Area() < best->Area())) best = &room;
    if (!best) return std::nullopt;

    // Copied first, because erasing the entry makes the pointer invalid.
    BlockRect room = *best;
    free.erase(best);
    int restRight = room.width - w, restAbove = room.height - h;
    // The cut leaves the larger rest whole. For 4x4 out of a 10x6 room, 6 remain to the right and
    // 2 above, so the right piece is 6x6 and the upper one 4x2.
    bool isCutUpright = restAbove < restRight;
    AddFree({room.x + w, room.y, restRight, isCutUpright ? room.height : h});
    AddFree({room.x, room.y + h, isCutUpright ? w : room.width, restAbove});
    usedBlocks += w * h;
    return BlockRect{room.x, room.y, w, h};
}

void RuntimeAtlasSpace::Free(BlockRect rect) {
    if (rect.IsEmpty()) return;
    usedBlocks -= rect.Area();
    // An empty page becomes one rectangle again, whatever pieces it had been cut into.
    if (usedBlocks <= 0) return Clear();
    // Each join can give the rectangle a new full edge, so the list is walked again until a pass
    // removes nothing.
    for (int before = -1; before != free.size();) {
        before = free.size();
        for (int i = free.size() - 1; i >= 0; --i) {
            std::optional<BlockRect> grown = UnionOfBlocks(rect, free[i]);
            if (!grown) continue;
            rect = *grown;
            free.RemoveAt(i);
        }
    }
    free.push_back(rect);
}

void RuntimeAtlasSpace::Rebuild(const List<BlockRect>& occupied) {
    Clear();
    if (page.IsEmpty()) return;
    for (BlockRect rect : occupied) {
        Carve(rect);
        usedBlocks += rect.Area();
    }
    for (bool hasJoined = true; hasJoined;) hasJoined = JoinFirstPair();
}

// The pieces go to the end of the list, where the walk backwards doesn't meet them again.
void RuntimeAtlasSpace::Carve(BlockRect occupied) {
    for (int i = free.size() - 1; i >= 0; --i) {
        BlockRect room = free[i];
        int left = std::max(room.x, occupied.x), right = std::min(room.Right(), occupied.Right());
        if (left >= right || room.y >= occupied.Top() || occupied.y >= room.Top()) continue;
        free.RemoveAt(i);
        // Strips left and right get the full height, the middle column what is below and above.
        // Cutting 4x5 at (3,2) from a 10x10 room leaves 3x10, 3x10, 4x2 and 4x3. AddFree drops
        // sides with nothing left.
        AddFree({room.x, room.y, left - room.x, room.height});
        AddFree({right, room.y, room.Right() - right, room.height});
        AddFree({left, room.y, right - left, occupied.y - room.y});
        AddFree({left, occupied.Top(), right - left, room.Top() - occupied.Top()});
    }
}

bool RuntimeAtlasSpace::JoinFirstPair() {
    for (int i = 0; i < free.size(); ++i)
        for (int j = i + 1; j < free.size(); ++j) {
            std::optional<BlockRect> joined = UnionOfBlocks(free[i], free[j]);
            if (!joined) continue;
            free[i] = *joined;
            free.RemoveAt(j);
            return true;
        }
    return false;
}

}  // namespace ui
