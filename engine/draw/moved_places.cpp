#include "engine/draw/moved_places.h"

#include <algorithm>

namespace engine {

constexpr size_t Reach = 64;         // places before and after its own, where a thing of the last picture is sought
constexpr float LongestStep = 0.1f;  // heights of the picture; what has gone farther is another thing that looks alike

void MovedPlaces::Begin() {
    before.swap(now);
    now.clear();
}

float MovedPlaces::Farthest(float height) const {
    float farthest = 0, longest = LongestStep * height;
    size_t next = 0;
    for (const Place& place : now) {
        float nearest = longest;
        size_t end = std::min(next + Reach, before.size());
        auto look = [&](size_t i) {
            if (before[i].mark != place.mark) return;
            Vec2 way = place.pixel - before[i].pixel;
            float length = std::max(std::fabs(way.x), std::fabs(way.y));
            if (length >= nearest) return;
            nearest = length;
            next = i + 1;
        };
        size_t own = next;
        if (own < end) look(own);
        for (size_t i = own - std::min(own, Reach); i < end && nearest > 0; ++i) look(i);
        if (nearest < longest) farthest = std::max(farthest, nearest);
    }
    return farthest;
}

}  // namespace engine
