// What a figure is made of, and how it can move. Lengths are canvas units, of which the world's unit has a hundred.
//
//     <skeleton blends="0.25">                                  seconds from one animation into the next, as it is seen
//       <bone name="Body">                                       at, turn, scale: its set-up pose in the bone around it
//         <bone name="Hand" at="40 90"/>
//       </bone>
//       <bone name="Head" round="110 120"/>                      moved, it turns: what hangs on it bends (round_turn.h)
//       <slot name="Cup" bone="Hand" shows="full" colour="white"/>                        later slots lie in front
//       <slot name="Hair" bone="Head" shows="plain" dyed="hair"/>                     with that part's colour (look.h)
//       <skin name="default">                                    what another skin lacks is taken from this one
//         <picture slot="Cup" name="full" sprite="food/soda" size="64 60" at="0 20" mirrored="true"/>
//         <picture slot="Hair" name="plain" sprite="hair/{hair}_front"/>                with the word of the look's
//         part
//       </skin>
//       <animation name="drink" seconds="1">
//         <turn on="Hand" keys="0: 0; 0.4: 30, back-out; 1: 0"/>
//         <show on="Cup" picture="empty" at="0.6"/>              without a picture the slot is empty
//         <event at="0.6" call="gulp"/>
//       </animation>
//     </skeleton>
//
// An animation is written like a clip (clip.h): move, scale and turn are on bones and count from the set-up pose, fade
// is on slots.
//
// With twoSided="true" a figure that is mirrored takes its pose's mirror image, and its pictures stay as they are: it
// looks the other way, but wears its parting on the same side. What is on "ArmL" goes to "ArmR" then, and back; bones
// without a partner turn and move the other way.
#pragma once

#include "engine/base/maths.h"
#include "engine/draw/texture.h"
#include "engine/motion/clip.h"

namespace engine {

class Skeleton : public Asset {
public:
    static constexpr const char* AssetType = "Skeleton";

    struct BonePose {
        Vec2 at, scale{1, 1};
        float turn = 0;
    };
    struct SlotPose {
        TextView shows;
        float opacity = 1;
    };
    // The bones' differences from the set-up pose, and what the slots show.
    struct Pose {
        std::vector<BonePose> bones;
        std::vector<SlotPose> slots;
    };

    struct Bone {
        Text name;
        int parent = -1;  // always an earlier one
        BonePose setUp;
        Vec2 round;          // half its width and height; none for what is flat
        int turnsWith = -1;  // the next round bone from here to the root
        int partner = 0;     // on the other side, or itself; slots have one too
    };
    struct Slot {
        Text name;
        int bone = 0;
        Text shows;
        Colour colour;
        Text dyed;  // by the look's part of that name
        int partner = 0;
    };
    struct Picture {
        int slot = 0;
        Text name;
        Text sprite;  // a path; without one it shows its region, or nothing
        Rect area;    // in its bone
        bool mirrored = false;
        TextureRegion region{};  // in skins that are made while the game runs
        Text part{};             // of the look, which the path asks for
    };
    struct Skin {
        Text name;
        std::vector<Picture> pictures;
    };
    struct Animation {
        struct Track {
            int target;  // a bone or a slot
            ClipTrack keys;
        };
        struct Show {
            float time;
            int slot;
            Text picture;
        };
        Text name;
        float seconds = 0;
        std::vector<Track> tracks;
        std::vector<Show> shows;  // by rising time
        std::vector<ClipEvent> events;

        // Overwrites what it has keys for, and leaves the rest.
        void Apply(float time, Pose& pose) const;
    };

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::vector<Skin> skins;
    std::vector<Animation> animations;
    float blendSeconds = 0;
    bool isTwoSided = false;

    // By exact name: -1 or null when there is none.
    int BoneIndex(TextView name) const;
    int SlotIndex(TextView name) const;
    const Skin* FindSkin(TextView name) const;
    const Animation* FindAnimation(TextView name) const;
    // In this skin, which may be null, else in the default one.
    const Picture* FindPicture(const Skin* skin, int slot, TextView name) const;

    Pose SetUpPose() const;
    void Mirror(Pose& pose) const;
    std::vector<Matrix> PlaceBones(const Pose& pose) const;
};

}  // namespace engine
