#include "engine/motion/controller.h"

#include "engine/assets/element.h"

namespace engine {

namespace {

constexpr float SecondsWithoutClip = 1;

AnimatorState ReadAnimatorState(const Element& element, Assets& assets) {
    element.Allow({"name", "clipName", "seconds", "loop", "clip", "on", "events"});
    auto clip = std::make_shared<Clip>(ReadClip(element, assets, SecondsWithoutClip));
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
        std::erase_if(states, [&](const AnimatorState& state) { return state.name == written["name"]; });
        states.push_back(ReadAnimatorState(written, assets));
    }
}

}  // namespace engine
