/*
 * Maps template attributes to the fields of the story components and unpacks texts that hold
 * several values. The step components only store what they read; a step's Position isn't among it,
 * as it comes from the place of its node. The anchor and the happy lists are worked out anew on
 * each call from what was read.
 */
#include "game/deco/spare/decoration_story_data.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/scene/scene.h"

namespace deco {

std::optional<List<Text>> ReadStoryTexts(TextView text) { return Split(text, ";"); }

// One bad piece rejects the whole text: "1;x;3" gives nothing rather than two numbers.
std::optional<List<float>> ReadStoryNumbers(TextView text) {
    List<float> numbers;
    for (const Text& piece : Split(text, ";")) {
        std::optional<float> number = ParseFloat(piece);
        if (!number) return std::nullopt;
        numbers.push_back(*number);
    }
    return numbers;
}

void DecorationStoryAction::Fields(FieldList& f) {
    f("type", step.Type, FindValue<DecorationStoryActionType>);
    f("direction", step.Direction, FindValue<DecorationWalkDirection>);
    f("seconds", step.Duration);
    f("area", step.AreaId);
    f("buildingPoint", step.BuildingPointId);
    f("building", step.BuildingId);
    f("animation", step.AnimationName);
    f("npc", step.NpcName);
    f("story", step.StoryName);
    f("content", step.Content);
    f("loop", step.IsLoop);
}

void DecorationStoryCameraAction::Fields(FieldList& f) {
    f("type", step.Type, FindValue<DecorationStoryCameraActionType>);
    f("seconds", step.Duration);
    f("size", step.Size);
}

void DecorationStoryActionPath::Fields(FieldList& f) {
    f("area", path.AreaId);
    f("loop", path.IsLoop);
}

void DecorationStoryComponent::Fields(FieldList& f) {
    f("area", AreaId);
    f("npcs", NpcNameList, ReadStoryTexts);
    f("cameraAt", CameraInitPosition);
    f("cameraSize", CameraInitSize);
}

Vec3 DecorationStoryComponent::FindAreaBaseAnchor() {
    // A failed search is tried again on the next call, while a root that was found or bound is
    // kept.
    if (!contentRoot) contentRoot = Scene::Current().Find("WorldMapIso/MapLayer/Viewport/Content");
    Ref<Node> anchor = contentRoot ? contentRoot->Find(Format("Areas/{0}/BaseAnchor", AreaId)) : nullptr;
    return anchor ? anchor->Position() : Vec3();
}

void DecorationStoryCenter::Fields(FieldList& f) { f("happy", NpcHappyDataList, ReadStoryTexts); }

List<DecorationStoryCenter::NpcHappyData> DecorationStoryCenter::GetHappyDataList() const {
    List<NpcHappyData> figures;
    for (const Text& entry : NpcHappyDataList) {
        List<Text> parts = Split(entry, "#");
        NpcHappyData& figure = figures.emplace_back(NpcHappyData{parts.front()});
        // "Mia#clap,1.5" has the parts "Mia" and "clap,1.5", and the second splits into a name and
        // its seconds. Both lists grow together, so one index fits both. Each part after the name
        // needs its comma; seconds that are no number count as 0.
        for (int i = 1; i < parts.size(); ++i) {
            List<Text> pair = Split(parts[i], ",");
            figure.AnimationNameList.push_back(pair[0]);
            figure.DurationList.push_back(ParseFloat(pair[1]).value_or(0));
        }
    }
    return figures;
}

}  // namespace deco
