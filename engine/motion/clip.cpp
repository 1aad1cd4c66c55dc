#include "engine/motion/clip.h"

#include "engine/assets/element.h"
#include "engine/assets/words.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/scene/component.h"

namespace engine {

namespace {

using TrackKind = ClipTrack::Kind;
constexpr TextView TrackNames[] = {"move", "scale", "turn", "fade", "switch", "set"};  // in the order of the kinds

// What stands before and behind the first mark.
std::pair<Text, Text> CutAtMark(TextView text, char mark) {
    size_t at = text.find(mark);
    return {Trim(text.substr(0, at)), at == TextView::npos ? Text() : Trim(text.substr(at + 1))};
}

Text PathBelow(const Text& above, const Text& path) {
    return above.IsEmpty() ? path : path.IsEmpty() ? above : above + "/" + path;
}

bool HoldsSwitch(const ClipTrack& track) {
    return track.kind == TrackKind::Switch || (track.field && track.field->kind == FieldKind::Bool);
}

std::optional<ClipValue> ReadKeyValue(const ClipTrack& track, TextView text) {
    if (HoldsSwitch(track)) {
        if (text != "on" && text != "off") return std::nullopt;
        return ClipValue{text == "on" ? 1.0f : 0.0f};
    }
    if (track.field && track.field->kind == FieldKind::Colour) {
        std::optional<Colour> colour = ReadColour(text);
        return colour ? std::optional(std::bit_cast<ClipValue>(*colour)) : std::nullopt;
    }
    std::vector<float> numbers = ReadNumbers(text);
    if (numbers.empty() || numbers.size() > 4) return std::nullopt;
    if (numbers.size() == 1 && track.kind == TrackKind::Turn) return ClipValue{0, 0, numbers[0]};
    if (numbers.size() == 1 && track.kind == TrackKind::Move) return std::nullopt;
    numbers.resize(4, numbers.size() == 1 ? numbers[0] : track.kind == TrackKind::Scale ? 1.0f : 0.0f);
    return ClipValue{numbers[0], numbers[1], numbers[2], numbers[3]};
}

bool ReadKeys(const Element& element, ClipTrack& track) {
    for (const Text& written : Split(element["keys"], ";")) {
        auto [when, rest] = CutAtMark(written, ':');
        auto [what, ease] = CutAtMark(rest, ',');
        if (ease.IsEmpty()) ease = element["ease"];
        std::optional<float> time = ParseFloat(when);
        std::optional<ClipValue> value = ReadKeyValue(track, what);
        std::optional<Easing> easing = HoldsSwitch(track) ? Easing{Ease::Jump}
                                       : ease.IsEmpty()   ? Easing()
                                                          : ParseEasing(ease);
        if (!time || !value || !easing || *time < (track.keys.empty() ? 0 : track.keys.back().time)) {
            element.Complain(Format("\"{0}\" is no key that fits here, with the ease \"{1}\"", Trim(written), ease));
            return false;
        }
        track.keys.push_back({*time, *value, *easing});
    }
    return true;
}

bool ReadTrackField(const Element& element, ClipTrack& track) {
    auto [component, name] = CutAtMark(element["field"], '.');
    track.component = ComponentType::Find(component);
    if (track.component)
        for (const Field& field : track.component->Fields())
            if (field.name == name && field.kind <= FieldKind::Colour && field.kind != FieldKind::Text)
                track.field = &field;
    if (!track.field)
        element.Complain(Format("\"{0}\" is no number, vector, colour or switch of a component", element["field"]));
    return track.field;
}

void AddTrack(Clip& clip, const Element& element) {
    auto name = std::ranges::find(TrackNames, element.name.View());
    if (name == std::end(TrackNames)) return element.Complain("a clip holds no such thing");
    element.Allow({"on", "each", "keys", "ease", "field"});
    ClipTrack track{.kind = static_cast<TrackKind>(name - TrackNames), .path = element["on"]};
    if (!element["each"].IsEmpty()) track.eachChild = element.Number("each");
    if (track.kind == TrackKind::Set && !ReadTrackField(element, track)) return;
    if (!ReadKeys(element, track)) return;
    clip.seconds = std::max(clip.seconds, track.keys.back().time);
    clip.tracks.push_back(std::move(track));
}

void AddSharedClip(Clip& clip, Assets& assets, TextView path, const Text& on, float at) {
    Ref<ClipAsset> shared = assets.Load<ClipAsset>(path);
    if (!shared) return;
    for (ClipTrack track : shared->clip->tracks) {
        track.path = PathBelow(on, track.path);
        for (ClipKey& key : track.keys) key.time += at;
        clip.tracks.push_back(std::move(track));
    }
    for (const ClipEvent& event : shared->clip->events)
        clip.events.push_back({at + event.time, event.name, event.text});
    clip.seconds = std::max(clip.seconds, at + shared->clip->seconds);
    clip.loops |= shared->clip->loops;
}

void AddClipPart(Clip& clip, const Element& part, Assets& assets) {
    if (part.name == "play") {
        part.Allow({"clip", "on", "at"});
        AddSharedClip(clip, assets, part["clip"], part["on"], part.Number("at"));
    } else if (part.name == "event") {
        part.Allow({"call", "text", "at"});
        clip.events.push_back({part.Number("at", INFINITY), part["call"], part["text"]});
        if (std::isfinite(clip.events.back().time)) clip.seconds = std::max(clip.seconds, clip.events.back().time);
    } else {
        AddTrack(clip, part);
    }
}

Asset* ReadClipAsset(const AssetRequest& request) {
    static std::vector<Text> beingRead;
    std::optional<Bytes> xml = request.ReadFile({"xml"});
    std::optional<Element> element = xml ? ReadElement(*xml, request.path, "clip") : std::nullopt;
    if (!element) return nullptr;
    if (std::ranges::count(beingRead, request.path)) {
        element->Complain("clips play each other in a circle");
        return nullptr;
    }
    element->Allow({"seconds", "loop", "clip", "on", "events"});
    auto clip = std::make_shared<Clip>();
    beingRead.push_back(request.path);
    ReadClip(*element, request.assets, *clip);
    beingRead.pop_back();
    auto* asset = new ClipAsset;
    asset->clip = std::move(clip);
    return asset;
}
const AssetKind clipAssets(ClipAsset::AssetType, &ReadClipAsset);

}  // namespace

ClipValue ClipTrack::At(float time) const {
    auto next = std::ranges::upper_bound(keys, time, {}, &ClipKey::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;
    const ClipKey& last = *(next - 1);
    float share = next->easing.At((time - last.time) / (next->time - last.time));
    ClipValue value;
    for (size_t i = 0; i < value.size(); ++i) value[i] = LerpUnclamped(last.value[i], next->value[i], share);
    return value;
}

void ReadClip(const Element& element, Assets& assets, Clip& clip, float secondsIfEmpty) {
    AddSharedClip(clip, assets, element["clip"], {}, 0);
    for (const Element& part : element.children) AddClipPart(clip, part, assets);
    for (ClipTrack& track : clip.tracks) track.path = PathBelow(element["on"], track.path);
    if (clip.seconds == 0 && clip.tracks.empty()) clip.seconds = secondsIfEmpty;
    clip.seconds = std::max(element.Number("seconds", clip.seconds), 0.0f);
    clip.loops = ParseBool(element["loop"]).value_or(clip.loops);

    for (const Text& written : Split(element["events"], ";", EmptyPieces::Drop)) {
        auto [name, text] = CutAtMark(Trim(written), ' ');
        clip.events.push_back({clip.seconds, name, text});
    }
    for (ClipEvent& event : clip.events) event.time = Clamp(event.time, 0.0f, clip.seconds);
    std::ranges::stable_sort(clip.events, {}, &ClipEvent::time);
}

}  // namespace engine
