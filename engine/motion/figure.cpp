/*
 * Plays the animations of a skeleton on numbered tracks and turns them into pieces to draw. Most
 * methods first call Prepare, which starts the figure anew when its skeleton or look has changed.
 * Play and Queue fill the tracks, and Animate moves them on and then tells listeners of events and
 * ends. Pose applies the tracks in order, blends the bones with the pose left behind, and gives
 * places and colours to the pictures that the slots show.
 */
#include "engine/motion/figure.h"

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

void Figure::Fields(FieldList& f) {
    Animated::Fields(f);
    f("skeleton", skeleton);
    f("variant", variant);
    f("look", look);
    f("initialSkin", initialSkin);
    f("startingAnimation", startingAnimation);
    f("startingLoop", startingLoop);
    f("mirrored", mirrored);
    f("scale", scale);
}

void Figure::Enabled() {
    Animated::Enabled();
    Prepare();
}

// False without a skeleton.
bool Figure::Prepare() {
    if (prepared != *skeleton || dressed != *look) Initialise();
    return bool(prepared);
}

void Figure::Initialise() {
    sprites.clear();
    // Set before anything else is called, since ResetSlots, SetSkin and Play call Prepare again
    // and would otherwise come back here without end.
    prepared = skeleton;
    dressed = look;
    skin = nullptr;
    worn = nullptr;
    // This also drops leftPose, whose bones are those of the old skeleton.
    ClearTracks();
    if (!prepared) return;
    ResetSlots();
    if (!initialSkin.IsEmpty() && !SetSkin(initialSkin))
        LogOnce(LogLevel::Warning, Format("no skin \"{0}\" in \"{1}\"", initialSkin, prepared->Path()));
    if (!startingAnimation.IsEmpty() && !Play(startingAnimation, startingLoop))
        LogOnce(LogLevel::Warning, Format("no animation \"{0}\" in \"{1}\"", startingAnimation, prepared->Path()));
}

void Figure::ResetSlots() {
    if (!Prepare()) return;
    slotColours.clear();
    // One colour for each slot in the skeleton's order, so a slot's index finds its colour too. A
    // dyed slot is multiplied by the colour of its part if the look has that part.
    for (const Skeleton::Slot& slot : prepared->slots) {
        const Look::Part* part = dressed && !slot.dyed.IsEmpty() ? dressed->Find(slot.dyed) : nullptr;
        slotColours.push_back(part ? slot.colour * part->colour : slot.colour);
    }
    PictureChanged();
}

bool Figure::SetSkin(TextView name) {
    const Skeleton::Skin* found = Prepare() ? prepared->FindSkin(name) : nullptr;
    if (!found) return false;
    skin = found;
    worn = nullptr;
    ResetSlots();
    return true;
}

void Figure::Wear(std::shared_ptr<const Skeleton::Skin> madeSkin) {
    if (!Prepare()) return;
    // The made skin is kept alive by worn, while skin just points to it; null takes the skin off.
    worn = std::move(madeSkin);
    skin = worn.get();
    PictureChanged();
}

void Figure::CopyLook(Figure& from) {
    from.Prepare();
    skeleton = *from.skeleton;
    variant = *from.variant;
    look = *from.look;
    // Wear calls Prepare, which may start the figure anew for the copied skeleton and look. Skin
    // and colours must therefore come after it, or they would be lost. Skin is copied as well
    // because worn is null when the other figure has a skin of its skeleton.
    Wear(from.worn);
    skin = from.skin;
    slotColours = from.slotColours;
}

bool Figure::SetSlotColour(TextView slot, Colour colour) {
    int index = Prepare() ? prepared->SlotIndex(slot) : -1;
    if (index < 0) return false;
    slotColours[index] = colour;
    PictureChanged();
    return true;
}

void Figure::SetAllSlotColours(Colour colour) {
    if (!Prepare()) return;
    slotColours.assign(slotColours.size(), colour);
    PictureChanged();
}

bool Figure::Play(TextView animation, bool loop, int track) {
    // The pose has to be taken before the tracks change. A name that isn't found starts no blend.
    if (Prepare() && prepared->FindAnimation(animation)) BlendFromHere();
    if (!Queue(animation, loop, track)) return false;
    // Queue has put the new entry last; the track begins afresh with it alone, so nothing of an
    // older pass is left.
    tracks[track] = {{tracks[track].entries.back()}};
    return true;
}

bool Figure::Queue(TextView animation, bool loop, int track) {
    const Skeleton::Animation* found = Prepare() ? prepared->FindAnimation(animation) : nullptr;
    if (!found || track < 0) return false;
    // Tracks skipped over stay empty, and the pose passes over them.
    if (track >= std::ssize(tracks)) tracks.resize(track + 1);
    std::vector<FigureEntry>& entries = tracks[track].entries;
    // An entry that is over stays to hold its last pose until another is queued. It must go then,
    // as Advance stops at a front entry that is over.
    std::erase_if(entries, [](const FigureEntry& entry) { return entry.isOver; });
    entries.push_back({.name = found->name, .loops = loop, .end = found->seconds});
    PictureChanged();
    return true;
}

void Figure::ClearTracks() {
    tracks.clear();
    leftPose.clear();
    PictureChanged();
}

FigureEntry* Figure::Current(int track) {
    if (!Prepare() || track < 0 || track >= std::ssize(tracks) || tracks[track].entries.empty()) return nullptr;
    PictureChanged();  // the caller may set its time
    return &tracks[track].entries.front();
}

// Listeners hear of it when all tracks have moved, so they may do with the figure what they like.
void Figure::Animate(float seconds) {
    if (!Prepare()) return;
    // At this point wasMirrored still has the old side, so the blend leaves from what was seen
    // before the turn. A skeleton that isn't two-sided flips at once.
    if (mirrored != wasMirrored && prepared->isTwoSided) BlendFromHere();
    wasMirrored = mirrored;
    if (!leftPose.empty()) PictureChanged();
    // The blend runs in plain seconds; stateSpeed acts on the tracks alone, and a negative one
    // holds them still.
    blendTime += seconds;
    if (blendTime >= prepared->blendSeconds) leftPose.clear();

    std::vector<Notice> notices;
    for (Track& track : tracks) Advance(track, std::max(0.0f, seconds * stateSpeed), notices);
    // A listener may remove the figure, so this is asked again before each notice.
    Ref<Figure> self = this;
    for (const Notice& notice : notices)
        if (self) (notice.isEvent ? happened : completed)(notice.name);
}

void Figure::Advance(Track& track, float seconds, std::vector<Notice>& notices) const {
    while (!track.entries.empty() && !track.entries.front().isOver) {
        FigureEntry& entry = track.entries.front();
        float from = std::max(entry.time, entry.start), reached = from + seconds;
        entry.time = std::min(reached, entry.end);
        if (entry.time != from) PictureChanged();
        // An event counts when it lies after the old time and not after the new one. One exactly
        // at the old time was told in the step before, unless the pass is new.
        for (const ClipEvent& event : prepared->FindAnimation(entry.name)->events)
            if ((event.time > from || (track.passIsNew && event.time == from)) && event.time <= entry.time)
                notices.push_back({event.name, true});
        track.passIsNew = false;
        if (reached < entry.end) return;

        notices.push_back({entry.name, false});
        // What the step has left goes to the next entry or pass: from 0.9, a step of 0.3 over an
        // end at 1 leaves 0.2. An entry that was set beyond its end can't make the rest longer
        // than the step.
        seconds = std::min(seconds, reached - entry.end);
        track.passIsNew = true;
        // An entry that waits takes over at the end of the present pass, even from a loop.
        if (track.entries.size() > 1) {
            track.entries.erase(track.entries.begin());
            PictureChanged();
        } else if (entry.loops) {
            entry.time = entry.start;
            if (entry.end <= entry.start) return;  // a pass of no length ends once a frame
        } else {
            entry.isOver = true;
        }
    }
}

Skeleton::Pose Figure::PoseOfTracks() const {
    Skeleton::Pose pose = prepared->SetUpPose();
    // The look's own pose lies beneath the tracks, so they are applied on top of it.
    if (const Skeleton::Animation* build = dressed ? prepared->FindAnimation(dressed->pose) : nullptr)
        build->Apply(0, pose);
    for (const Track& track : tracks)
        if (!track.entries.empty())
            prepared->FindAnimation(track.entries.front().name)->Apply(track.entries.front().time, pose);
    return pose;
}

// What is seen glides from one animation into the next; the animations themselves know nothing of it.
Skeleton::Pose Figure::BlendedPose() const {
    Skeleton::Pose pose = PoseOfTracks();
    if (wasMirrored && prepared->isTwoSided) prepared->Mirror(pose);
    if (leftPose.empty()) return pose;
    // No division by zero: BlendFromHere leaves no pose behind unless blendSeconds is above 0.
    // Only bones glide, while slots change at once.
    float share = Easing(Ease::SineInOut).At(blendTime / prepared->blendSeconds);
    for (size_t i = 0; i < pose.bones.size(); ++i) {
        Skeleton::BonePose& bone = pose.bones[i];
        bone = {Lerp(leftPose[i].at, bone.at, share), Lerp(leftPose[i].scale, bone.scale, share),
                Lerp(leftPose[i].turn, bone.turn, share)};
    }
    return pose;
}

void Figure::BlendFromHere() {
    if (prepared->blendSeconds <= 0 || tracks.empty()) return;
    // This may itself be half a blend, so a glide that is interrupted goes on from what is seen.
    leftPose = BlendedPose().bones;
    blendTime = 0;
}

std::vector<FigurePiece> Figure::Pose() {
    if (!Prepare()) return {};
    Skeleton::Pose pose = BlendedPose();
    std::vector<Matrix> places = prepared->PlaceBones(pose);
    // A two-sided skeleton was mirrored bone by bone in BlendedPose; any other is flipped here by
    // a negative width.
    Matrix facing = Matrix::Place({}, {}, {mirrored && !prepared->isTwoSided ? -*scale : *scale, *scale, 1});
    std::vector<FigurePiece> pieces;
    for (int i = 0; i < std::ssize(pose.slots); ++i) {
        const Skeleton::Picture* picture = prepared->FindPicture(skin, i, pose.slots[i].shows);
        // A picture that belongs to a part is left out unless the look has that part.
        if (!picture || (!picture->part.IsEmpty() && !(dressed && dressed->Find(picture->part)))) continue;
        int bone = prepared->slots[i].bone, round = prepared->bones[bone].turnsWith;
        FigurePiece& piece =
            pieces.emplace_back(picture, facing * places[bone], slotColours[i] * Colour{.a = pose.slots[i].opacity});
        // A negative index means that the bone turns with no other, and the piece keeps its turn
        // as it began.
        if (round < 0) continue;
        piece.turn = {prepared->bones[round].round, pose.bones[round].at};
        piece.turning = facing * places[round];
    }
    return pieces;
}

Ref<Sprite> Figure::SpriteOf(const Skeleton::Picture& picture) {
    if (picture.sprite.IsEmpty()) return nullptr;
    // Sprites are kept under the name as written, with its "*", so a new variant makes them all
    // stale. A new look empties them in Initialise.
    if (std::exchange(spritesVariant, *variant) != *variant) sprites.clear();
    Ref<Sprite>& sprite = sprites[picture.sprite];
    if (sprite) return sprite;
    Text path = Replace(picture.sprite, "*", *variant);
    if (const Look::Part* part = dressed ? dressed->Find(picture.part) : nullptr)
        path = Replace(path, "{" + part->name + "}", part->word);
    return sprite = Assets::Current().Load<Sprite>(path);
}

}  // namespace engine
