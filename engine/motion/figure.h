// A figure of bones and pictures that plays its skeleton's animations. A FigureGraphic beside it shows it in a canvas,
// a FigureRenderer in the scene; whoever drives it need not know which.
//
//     <Figure skeleton="Skeletons/person" look="people/girl" startingAnimation="stand"/>
//     <FigureGraphic/>
//
//     if (!figure->Play("walk", true)) LogError(...);
#pragma once

#include <memory>

#include "engine/draw/atlas.h"
#include "engine/motion/animated.h"
#include "engine/motion/look.h"
#include "engine/motion/round_turn.h"
#include "engine/motion/skeleton.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"

namespace engine {

// An animation on a track. It plays from `start` to `end`, which are its whole length unless someone narrows them.
struct FigureEntry {
    Text name;
    bool loops = false;
    float time = 0;  // within the present pass
    float start = 0, end = 0;
    bool isOver = false;  // it doesn't loop, and holds its last pose
};

// One picture of a pose.
struct FigurePiece {
    const Skeleton::Picture* picture;
    Matrix place;  // of its bone, in the figure's node
    Colour colour;
    RoundTurn turn{};  // of the round bone that it hangs on,
    Matrix turning{};  // which is there
};

class Figure : public Animated {
    COMPONENT(Figure)
public:
    Shown<Ref<Skeleton>> skeleton;
    Shown<Text> variant;  // stands for "*" in the paths of the skeleton's sprites
    Shown<Ref<Look>> look;
    Text initialSkin, startingAnimation;
    bool startingLoop = true;
    Shown<bool> mirrored{false};
    Shown<float> scale{1};
    float stateSpeed = 1;  // counts beside `speed`, so that whoever pauses it need not remember that

    Callbacks<const Text&> completed;  // at the end of every pass, with the animation's name
    Callbacks<const Text&> happened;   // an event of an animation, by its name

    void Fields(FieldList& f) override;

    // Back to the initial skin and the starting animation. Done by itself at first use and for another skeleton.
    void Initialise();

    // False, and nothing changes, when there is no skin of exactly that name. Slots get their own colours back.
    bool SetSkin(TextView name);
    // A skin made while the game runs, out of copies of the skeleton's pictures. The slots keep their colours.
    void Wear(std::shared_ptr<const Skeleton::Skin> madeSkin);
    const std::shared_ptr<const Skeleton::Skin>& Worn() const { return worn; }
    // Its skeleton, look, skin and slot colours, but not what it plays.
    void CopyLook(Figure& from);
    bool SetSlotColour(TextView slot, Colour colour);  // false when there is no such slot
    void SetAllSlotColours(Colour colour);
    void ResetSlots();  // to their own colours

    // From its start, also when it is playing already. Later tracks lie above earlier ones. False,
    // and the track goes on as it was, when there is no animation of that name.
    bool Play(TextView animation, bool loop, int track = 0);
    // The same, once those before it on the track have ended a pass.
    bool Queue(TextView animation, bool loop, int track = 0);
    void ClearTracks();
    // Null on an empty track. For the length of a statement; its times may be set.
    FigureEntry* Current(int track = 0);

    // The pictures as they stand now, from the back to the front.
    std::vector<FigurePiece> Pose();
    // For its variant; loaded when it is first asked for, which is never without a screen.
    Ref<Sprite> SpriteOf(const Skeleton::Picture& picture);

    void Enabled() override;

private:
    struct Notice {
        Text name;
        bool isEvent;
    };
    struct Track {
        std::vector<FigureEntry> entries;  // the current one, then those that wait
        bool passIsNew = true;             // events at its very start are still to come
    };
    bool Prepare();
    void Animate(float seconds) override;
    void Advance(Track& track, float seconds, std::vector<Notice>& notices) const;
    Skeleton::Pose PoseOfTracks() const;
    Skeleton::Pose BlendedPose() const;
    void BlendFromHere();

    Ref<Skeleton> prepared;
    Ref<Look> dressed;
    const Skeleton::Skin* skin = nullptr;
    std::shared_ptr<const Skeleton::Skin> worn;  // keeps `skin` where that is a made one
    std::vector<Colour> slotColours;
    std::vector<Track> tracks;
    std::vector<Skeleton::BonePose> leftPose;  // where the bones were when the present blend began
    float blendTime = 0;
    bool wasMirrored = false;
    std::unordered_map<Text, Ref<Sprite>> sprites;  // by the skeleton's paths
    Text spritesVariant;
};

}  // namespace engine
