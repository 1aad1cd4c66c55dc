/*
 * Reads skeletons from XML and works out where their bones stand in a pose. Elements are read in
 * file order and refer to each other by name, so a bone must come before the slots and animations
 * that name it, and a slot before its pictures. Partners are sought last, when all names are
 * known. From then on everything goes by index: a pose has one entry for each bone and slot, which
 * animations write, mirroring swaps and PlaceBones turns into matrices.
 */
#include "engine/motion/skeleton.h"

#include "engine/assets/element.h"
#include "engine/assets/words.h"
#include "engine/base/format.h"

namespace engine {

namespace {

constexpr TextView DefaultSkin = "default";

// The first one wins where a name occurs twice; -1 when there is none.
template <class Named>
int IndexOfNamed(const std::vector<Named>& all, TextView name) {
    auto found = std::ranges::find_if(all, [&](const Named& one) { return one.name == name; });
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

// "ArmL" and "ArmR" are partners.
template <class Named>
void FindPartners(std::vector<Named>& all) {
    for (int i = 0; i < std::ssize(all); ++i) {
        TextView name = all[i].name;
        // One without a counterpart is its own partner, which Mirror takes as the sign that it
        // lies in the middle.
        all[i].partner = i;
        if (!name.ends_with('L') && !name.ends_with('R')) continue;
        Text other = Text(name.substr(0, name.size() - 1)) + (name.ends_with('L') ? "R" : "L");
        if (int found = IndexOfNamed(all, other.View()); found >= 0) all[i].partner = found;
    }
}

// What is damaged is left out, with a line in the log.
class SkeletonReader {
public:
    SkeletonReader(Skeleton& skeleton, Assets& assets) : skeleton(skeleton), assets(assets) {}

    void Read(const Element& part) {
        if (part.name == "bone") return ReadBone(part, -1);
        if (part.name == "slot") return ReadSlot(part);
        if (part.name == "skin") return ReadSkin(part);
        if (part.name == "animation") return ReadAnimation(part);
        part.Complain("a skeleton holds no such thing");
    }

private:
    static Vec2 Pair(const Element& element, TextView attribute, Vec2 otherwise = {}) {
        if (element[attribute].IsEmpty()) return otherwise;
        std::vector<float> numbers = ReadNumbers(element[attribute]);
        // A single number is both front and back, so "2" means 2 and 2.
        if (numbers.size() == 1 || numbers.size() == 2) return {numbers.front(), numbers.back()};
        element.Complain(Format("{0} should be one or two numbers", attribute));
        return otherwise;
    }

    int BoneNamed(const Element& element, TextView name) const {
        int bone = skeleton.BoneIndex(name);
        if (bone < 0) element.Complain(Format("there is no bone \"{0}\"", name));
        return bone;
    }

    int SlotNamed(const Element& element, TextView name) const {
        int slot = skeleton.SlotIndex(name);
        if (slot < 0) element.Complain(Format("there is no slot \"{0}\"", name));
        return slot;
    }

    void ReadBone(const Element& element, int parent) {
        element.Allow({"name", "at", "scale", "turn", "round"});
        int index = static_cast<int>(skeleton.bones.size());
        Vec2 round = Pair(element, "round");
        // The nearest round bone, itself included: a round head has its own index, and all below
        // it inherit that until another round one begins. -1 where there is none.
        int turnsWith = round == Vec2() ? parent < 0 ? -1 : skeleton.bones[parent].turnsWith : index;
        skeleton.bones.push_back({element["name"],
                                  parent,
                                  {Pair(element, "at"), Pair(element, "scale", {1, 1}), element.Number("turn")},
                                  round,
                                  turnsWith});
        // Children follow their parent in the list, and PlaceBones relies on it. They get its
        // index, not a reference, because the vector may move as it grows.
        for (const Element& child : element.children) ReadBone(child, index);
    }

    void ReadSlot(const Element& element) {
        element.Allow({"name", "bone", "shows", "colour", "dyed"});
        // No colour means the default one. One that can't be read is complained about, but the
        // slot stays, with the default too.
        std::optional<Colour> colour = element["colour"].IsEmpty() ? Colour() : ReadColour(element["colour"]);
        if (!colour) element.Complain("its colour is none");
        if (int bone = BoneNamed(element, element["bone"]); bone >= 0)
            skeleton.slots.push_back(
                {element["name"], bone, element["shows"], colour.value_or(Colour()), element["dyed"]});
    }

    void ReadSkin(const Element& element) {
        element.Allow({"name"});
        Skeleton::Skin& skin = skeleton.skins.emplace_back(element["name"]);
        for (const Element& picture : element.children) {
            picture.Allow({"slot", "name", "sprite", "size", "at", "mirrored"});
            // `at` is the picture's middle: 100 by 60 at 10, 20 has its corner at -40, -10.
            Vec2 size = Pair(picture, "size", {100, 100}), corner = Pair(picture, "at") - size / 2;
            Rect area{corner.x, corner.y, size.x, size.y};
            if (int slot = SlotNamed(picture, picture["slot"]); slot >= 0)
                skin.pictures.push_back({slot, picture["name"], picture["sprite"], area, picture["mirrored"] == "true",
                                         TextureRegion(), PartIn(picture["sprite"])});
        }
    }

    // The name between the first braces: "hats/{hat}" gives "hat". Empty when a brace is missing
    // or they stand the wrong way round.
    static Text PartIn(const Text& path) {
        TextView view = path;
        size_t begin = view.find('{'), end = view.find('}');
        return end == TextView::npos || begin > end ? Text() : Text(view.substr(begin + 1, end - begin - 1));
    }

    // Takes a copy, because the show elements are removed from it before ReadClip gets the rest.
    void ReadAnimation(Element element) {
        element.Allow({"name", "seconds"});
        Skeleton::Animation& animation = skeleton.animations.emplace_back(element["name"]);
        auto isShow = [](const Element& part) { return part.name == "show"; };
        for (const Element& part : element.children)
            if (isShow(part)) ReadShow(part, animation);
        // Apply and the length below need them by time. Stable, so that of two at the same moment
        // on one slot the later in the file wins.
        std::ranges::stable_sort(animation.shows, {}, &Skeleton::Animation::Show::time);
        std::erase_if(element.children, isShow);

        Clip clip;
        ReadClip(element, assets, clip);
        // A picture may change after the last key: a clip of 0.5 seconds with a show at 0.8 lasts
        // 0.8.
        animation.seconds = std::max(clip.seconds, animation.shows.empty() ? 0 : animation.shows.back().time);
        animation.events = std::move(clip.events);
        for (ClipTrack& track : clip.tracks)
            if (int target = TargetOf(element, track); target >= 0)
                animation.tracks.push_back({target, std::move(track)});
    }

    void ReadShow(const Element& element, Skeleton::Animation& animation) const {
        element.Allow({"on", "picture", "at"});
        if (int slot = SlotNamed(element, element["on"]); slot >= 0)
            animation.shows.push_back({element.Number("at"), slot, element["picture"]});
    }

    int TargetOf(const Element& element, const ClipTrack& track) const {
        if (track.kind == ClipTrack::Kind::Fade) return SlotNamed(element, track.path);
        // Leans on the order of ClipTrack::Kind: those before Fade go to bones, Fade to a slot,
        // and those after it are refused.
        if (track.kind < ClipTrack::Kind::Fade) return BoneNamed(element, track.path);
        element.Complain("a figure has nothing to switch or set");
        return -1;
    }

    Skeleton& skeleton;
    Assets& assets;
};

Asset* ReadSkeleton(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    std::optional<Element> element = xml ? ReadElement(*xml, request.path, "skeleton") : std::nullopt;
    if (!element) return nullptr;
    auto skeleton = std::make_unique<Skeleton>();
    skeleton->blendSeconds = element->Number("blends");
    skeleton->isTwoSided = (*element)["twoSided"] == "true";
    SkeletonReader reader(*skeleton, request.assets);
    for (const Element& part : element->children) reader.Read(part);
    // Only now, since a partner may stand further down in the file.
    FindPartners(skeleton->bones);
    FindPartners(skeleton->slots);
    return skeleton.release();
}
const AssetKind skeletonAssets(Skeleton::AssetType, &ReadSkeleton);

}  // namespace

int Skeleton::BoneIndex(TextView name) const { return IndexOfNamed(bones, name); }

int Skeleton::SlotIndex(TextView name) const { return IndexOfNamed(slots, name); }

// The pointer leads into `skins` and holds only while that vector isn't changed.
const Skeleton::Skin* Skeleton::FindSkin(TextView name) const {
    int index = IndexOfNamed(skins, name);
    return index < 0 ? nullptr : &skins[index];
}

const Skeleton::Animation* Skeleton::FindAnimation(TextView name) const {
    int index = IndexOfNamed(animations, name);
    return index < 0 ? nullptr : &animations[index];
}

const Skeleton::Picture* Skeleton::FindPicture(const Skin* skin, int slot, TextView name) const {
    // The default skin fills what the given one lacks, and a null skin leaves just the default.
    // The picture belongs to the skin it was found in, so that skin must outlive the pointer.
    for (const Skin* asked : {skin, FindSkin(DefaultSkin)}) {
        if (!asked) continue;
        for (const Picture& picture : asked->pictures)
            if (picture.slot == slot && picture.name == name) return &picture;
    }
    return nullptr;
}

// Bones hold only changes, which PlaceBones puts on top of their set-up; slots begin with the
// picture they show by themselves.
Skeleton::Pose Skeleton::SetUpPose() const {
    Pose pose{.bones = std::vector<BonePose>(bones.size())};
    for (const Slot& slot : slots) pose.slots.push_back({slot.shows});
    return pose;
}

void Skeleton::Mirror(Pose& pose) const {
    // Partners swap, so without the copy the second of a pair would get back its own pose.
    Pose before = pose;
    for (int i = 0; i < std::ssize(bones); ++i) {
        pose.bones[i] = before.bones[bones[i].partner];
        // One of a pair takes its partner's pose as it is. Only a bone in the middle is flipped: a
        // turn of 10 becomes -10, and a move to the right one to the left.
        if (bones[i].partner != i) continue;
        pose.bones[i].at.x *= -1;
        pose.bones[i].turn *= -1;
    }
    for (int i = 0; i < std::ssize(slots); ++i) pose.slots[i] = before.slots[slots[i].partner];
}

std::vector<Matrix> Skeleton::PlaceBones(const Pose& pose) const {
    std::vector<Matrix> places;
    for (size_t i = 0; i < bones.size(); ++i) {
        const BonePose &setUp = bones[i].setUp, &change = pose.bones[i];
        // A round bone isn't moved by its own `at`; its turn and scale still count.
        Vec2 move = bones[i].turnsWith == int(i) ? Vec2() : change.at;
        // Moves and turns add to the set-up, scales multiply: a turn of 30 changed by 10 is 40, a
        // scale of 2 changed by 0.5 is 1.
        Matrix place = Matrix::Place(setUp.at + move, Quat::Euler({0, 0, setUp.turn + change.turn}),
                                     {setUp.scale * change.scale, 1});
        // The parent's place is there already, because parents come first in `bones`.
        places.push_back(bones[i].parent < 0 ? place : places[bones[i].parent] * place);
    }
    return places;
}

// Overwrites rather than adds, and only what its own tracks name. Animations applied one after
// another to a pose therefore lie in layers, the last on top.
void Skeleton::Animation::Apply(float time, Pose& pose) const {
    for (const auto& [target, keys] : tracks) {
        ClipValue value = keys.At(time);
        if (keys.kind == ClipTrack::Kind::Move) pose.bones[target].at = {value[0], value[1]};
        if (keys.kind == ClipTrack::Kind::Scale) pose.bones[target].scale = {value[0], value[1]};
        if (keys.kind == ClipTrack::Kind::Turn) pose.bones[target].turn = value[2];
        if (keys.kind == ClipTrack::Kind::Fade) pose.slots[target].opacity = Clamp01(value[0]);
    }
    // Sorted by time, so the last one reached stays: of shows at 0, 0.3 and 0.6 on one slot, 0.4
    // gives the second. Before the first, the slot keeps what the pose had.
    for (const Show& show : shows)
        if (show.time <= time) pose.slots[show.slot].shows = show.picture;
}

}  // namespace engine
