// The states that an animator can play. They stand in its template, or in a file that many share:
//
//     <controller start="appear">
//       <state name="appear" clip="kit/clips/window_opens" on="Root"/>
//       <state name="disappear" clip="kit/clips/window_closes" on="Root" events="Disappear"/>
//       <state name="spin" clipName="Wheel_spin"><turn keys="0: 0; 3: -1080"/><event call="Stopped"/></state>
//       <state name="Win_hide" like="disappear" events="Close"/>     its motion, without its events
//       <state name="cheer" events="Pay"/>
//     </controller>
//
// A state is written like a clip (clip.h), and its clip is called like the state unless it says otherwise. One that has
// neither tracks nor a length has no clip: it runs for a second and its events come at the end, so that missing art
// holds up nothing.
#pragma once

#include "engine/motion/clip.h"

namespace engine {

struct AnimatorState {
    Text name;
    Text clipName;  // none: it has no clip, and `clip` stands in
    std::shared_ptr<const Clip> clip;
};

class AnimatorController : public Asset {
public:
    static constexpr const char* AssetType = "AnimatorController";

    std::vector<AnimatorState> states;
    Text start;  // the state that plays when the node is activated, if any

    // Null when there is none of exactly that name.
    const AnimatorState* FindState(TextView name) const;
    const Clip* FindClip(TextView name) const;

    // The states inside an element. They take the place of those of the same name.
    void AddStates(const Element& element, Assets& assets);
};

}  // namespace engine
