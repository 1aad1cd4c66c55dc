// A clip moves a tree of nodes by keys, and raises events on the way. It is a file, or a state of an animator:
//
//     <clip seconds="1.2" loop="true">                         without seconds, as long as what it holds
//       <move on="Lid" keys="0: 0 0; 0.3: 0 40, back-out 2; 1.2: 0 0"/>
//       <scale keys="0: 1.15 0.85; 0.22: 1" ease="back-out 2.5"/>
//       <turn on="Lid/Bow" keys="0: 0; 1.2: 360" ease="linear"/>
//       <fade on="Rows" each="0.05" keys="0: 0; 0.2: 1"/>      every active child, each so much later
//       <switch on="Glow" keys="0: off; 0.3: on"/>
//       <set on="Ring" field="Image.colour" keys="0: sun; 1: leaf 50%"/>
//       <play clip="kit/clips/food_placed" on="Dish" at="0.3"/>
//       <event at="0.3" call="Open" text="gold"/>              without a time, at the end
//     </clip>
//
// `on` is the path of a child. A key is "seconds: value", and perhaps the ease that leads to it; else that is the
// track's, else quad-out. Move, scale and turn count from where the node rests, so one clip suits any node. Fade uses
// the node's group, and adds one if need be. Set takes any field that is a number, vector, colour or switch.
#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/motion/ease.h"

namespace engine {

struct ComponentType;
struct Element;
struct Field;

using ClipValue = std::array<float, 4>;

struct ClipKey {
    float time = 0;
    ClipValue value{};
    Easing easing;
};

struct ClipTrack {
    enum class Kind { Move, Scale, Turn, Fade, Switch, Set };
    Kind kind{};
    Text path;
    std::optional<float> eachChild;            // the seconds from one child to the next
    const ComponentType* component = nullptr;  // of Set
    const Field* field = nullptr;
    std::vector<ClipKey> keys;  // at least one, by rising time

    // Before the first key its value, after the last key its value.
    ClipValue At(float time) const;
};

struct ClipEvent {
    float time = 0;
    Text name, text;
};

struct Clip {
    float seconds = 0;
    bool loops = false;
    std::vector<ClipTrack> tracks;  // of two on the same thing, the later one counts from its first key on
    std::vector<ClipEvent> events;  // by rising time
};

// Adds to a clip what an element holds and, by its own attributes, `seconds`, `loop`, a shared `clip` to play, a child
// that all of it is `on`, and `events` for its end ("Close; Pay gold"). What is damaged is left out, with a line in the
// log.
void ReadClip(const Element& element, Assets& assets, Clip& clip, float secondsIfEmpty = 0);

class ClipAsset : public Asset {
public:
    static constexpr const char* AssetType = "Clip";
    std::shared_ptr<const Clip> clip;
};

}  // namespace engine
