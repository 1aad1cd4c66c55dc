// How one of many figures with the same skeleton looks: for each of its parts a word, which completes the paths of the
// skeleton's sprites, and a colour, which dyes the slots of that part.
//
//     <look pose="child" skin="#D99A68" hair="curls #4A3548" hat="beret"/>
//
// A picture whose path asks for a part that the look doesn't name isn't shown. The pose is an animation, which the
// figure holds below all that it plays: how tall it is, how broad.
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/maths.h"

namespace engine {

class Look : public Asset {
public:
    static constexpr const char* AssetType = "Look";

    struct Part {
        Text name, word;
        Colour colour;
    };
    Text pose;
    std::vector<Part> parts;

    const Part* Find(TextView part) const;
};

}  // namespace engine
