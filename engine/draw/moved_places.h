// How far the quickest thing on a picture has gone since the last one. Things are known by the order in which they are
// drawn and by a mark, which tells them from their neighbours and doesn't change while they move. What comes, goes or
// jumps doesn't count, nor does it hide that others move. For the sources that draw.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/maths.h"

namespace engine {

class MovedPlaces {
public:
    void Begin();
    void Add(Vec2 pixel, uint64_t mark) { now.push_back({pixel, mark}); }
    // In pixels, of a picture that is so many high.
    float Farthest(float height) const;

private:
    struct Place {
        Vec2 pixel;
        uint64_t mark;
    };
    std::vector<Place> now, before;
};

}  // namespace engine
