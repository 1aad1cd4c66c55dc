/*
 * Reads the states of an animator, from a controller file through the registered asset kind or
 * from any element given to AddStates. They are read in order, and one may borrow the motion of a
 * state that is already there, so the model must come first. Each gets a clip, and an empty
 * clipName marks one that only stands in.
 */
#include "engine/motion/controller.h"

#include "engine/assets/element.h"

namespace engine {

namespace {

constexpr float SecondsWithoutClip = 1;

Clip MotionOfState(const Element& element, const AnimatorController& controller) {
    if (element["like"].IsEmpty()) return {};
    const AnimatorState* model = controller.FindState(element["like"]);
    if (model) return {model->clip->seconds, model->clip->loops, model->clip->tracks};
    element.Complain("there is no state \"" + element["like"] + "\" before it");
    return {};
}

AnimatorState ReadAnimatorState(const Element& element, const AnimatorController& controller, Assets& assets) {
    element.Allow({"name", "clipName", "like", "seconds", "loop", "clip", "on", "events"});
    // The borrowed motion is a copy, so what the element adds leaves the model as it was.
    auto clip = std::make_shared<Clip>(MotionOfState(element, controller));
    ReadClip(element, assets, *clip, SecondsWithoutClip);
    // Without tracks, a length of 1 may just be what ReadClip was given for an empty clip; only a
    // written `seconds` tells that it was meant.
    bool hasClip = !clip->tracks.empty() || clip->seconds != SecondsWithoutClip || !element["seconds"].IsEmpty();
    Text clipName = element["clipName"].IsEmpty() ? element["name"] : element["clipName"];
    return {element["name"], hasClip ? clipName : Text(), std::move(clip)};
}

Asset* ReadAnimatorController(const AssetRequest& request) {
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    std::optional<Element> element = xml ? ReadElement(*xml, request.path, "controller") : std::nullopt;
    if (!element) return nullptr;
    element->Allow({"start"});
    auto* controller = new AnimatorController;
    controller->start = (*element)["start"];
    controller->AddStates(*element, request.assets);
    return controller;
}
const AssetKind animatorControllers(AnimatorController::AssetType, &ReadAnimatorController);

}  // namespace

const AnimatorState* AnimatorController::FindState(TextView name) const {
    auto found = std::ranges::find_if(states, [&](const AnimatorState& state) { return state.name == name; });
    return found == states.end() ? nullptr : &*found;
}

const Clip* AnimatorController::FindClip(TextView name) const {
    // States without a clip have no clipName, and an empty name mustn't find them.
    for (const AnimatorState& state : states)
        if (!state.clipName.IsNone() && state.clipName == name) return state.clip.get();
    return nullptr;
}

void AnimatorController::AddStates(const Element& element, Assets& assets) {
    for (const Element& written : element.children) {
        if (written.name != "state" || written["name"].IsEmpty()) {
            written.Complain("only states with a name may stand here");
            continue;
        }
        AnimatorState state = ReadAnimatorState(written, *this, assets);
        // Only after reading, so that a state may be like the one of the same name that it
        // replaces. Pointers from FindState don't outlast this.
        std::erase_if(states, [&](const AnimatorState& old) { return old.name == state.name; });
        states.push_back(std::move(state));
    }
}

}  // namespace engine
