/*
 * Holds a stateless visualizer for each kind of value and picks among them in GetVisualizer. The
 * Inspector calls InspectSelf for the row and, where the level below is shown, InspectChildren,
 * which gathers Elements and hands them back to the Inspector. Some values are changed in place
 * through pointers; for others a local copy is edited, and written back through the setters of the
 * node or component when the Inspector reports a change.
 */
#include "game/debug/inspector/visualizers.h"

#include "engine/assets/assets.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "engine/scene/picture.h"

namespace debug {

namespace {

// From March 1973 to the year 5138. A time counted in seconds, such as 1,700,000,000, lies below
// the range and stays a plain number.
constexpr int64_t EarliestTimeStamp = 100'000'000'000, LatestTimeStamp = 100'000'000'000'000;  // in milliseconds
constexpr int LongestListByHand = 10'000;

Inspected& RecordIn(Subject& value) { return std::get<Inspected>(value); }

// Runs in every frame with what the field shows, so the comparison keeps Set from being called
// when nothing was typed. Otherwise the answer is Set's own.
bool ApplyValueIfNotEqual(Inspected& value, const Text& wanted) {
    return wanted != value.ValueText() && value.Set(wanted);
}

List<Element> PartsOf(const Inspected& value) {
    List<Element> parts;
    for (const Inspected& part : value.Parts()) parts.push_back({part.Name(), part});
    return parts;
}

// --- what records hold -----------------------------------------------------------------------------------------------

// Answers that nothing was changed.
bool OnlyTells(const Text& remark) {
    GUITools::Remark(remark);
    return false;
}

struct RemarkVisualizer : VisualizerBase {
    bool InspectSelf(const Text&, Subject& value) const override { return OnlyTells(std::get<Text>(value)); }
};

struct PrimitiveVisualizer : VisualizerBase {
    bool InspectSelf(const Text& path, Subject& subject) const override {
        Inspected& value = RecordIn(subject);
        const ValueType& type = value.Type();
        Text shown = value.ValueText();
        if (type.kind == ValueKind::Bool)
            return ApplyValueIfNotEqual(value, GUITools::Toggle(path, shown == "true") ? "true" : "false");
        Text typed = GUITools::TextField(path, shown);
        // A number of 64 bits keeps its value for what is none, the others become 0.
        bool isLong = type.kind != ValueKind::Float && type.size == sizeof(int64_t);
        // "abc" typed for an int is written as 0, while for an int64_t it goes to Set as typed. A
        // double has eight bytes too, hence the look at the kind above.
        if (typed != shown && !isLong && !ParseDouble(typed)) typed = "0";
        return ApplyValueIfNotEqual(value, typed);
    }
};

struct UnixTimeStampVisualizer : VisualizerBase {
    Text GetLabelPostfix() const override { return Format(" [{0}]", Engine::Current().wallClock.ZoneName()); }
    bool InspectSelf(const Text&, Subject& value) const override {
        // The number is read without a check, because IsTimeStamp has already parsed it before
        // this visualizer was chosen.
        DateTime local = Engine::Current().wallClock.LocalAt(*ParseLong(RecordIn(value).ValueText()));
        return OnlyTells(ToText(local, "MM/dd/yyyy HH:mm:ss"));
    }
    bool HasChildren() const override { return true; }
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& value) const override {
        // The same number once more, to be edited. This name must not end in "Time", or
        // GetVisualizer would choose this visualizer again and each level would offer another
        // below it; as it stands, PrimitiveVisualizer gets it.
        return inspector.Inspect("Unix Time Stamp", path + ".ms", value);
    }
};

struct EnumVisualizer : VisualizerBase {
    bool InspectSelf(const Text&, Subject& value) const override { return OnlyTells(RecordIn(value).ValueText()); }
};

struct StringVisualizer : VisualizerBase {
    bool InspectSelf(const Text& path, Subject& subject) const override {
        Inspected& value = RecordIn(subject);
        if (value.IsNone()) return OnlyTells("null");
        return ApplyValueIfNotEqual(value, GUITools::TextField(path, value.ValueText()));
    }
};

struct CompositeVisualizer : VisualizerBase {
    bool InspectSelf(const Text&, Subject& subject) const override {
        Inspected& value = RecordIn(subject);
        return OnlyTells(Format(value.IsNone() ? "null [{0}]" : "{0}", value.TypeName()));
    }
    bool HasChildren() const override { return true; }
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& value) const override {
        return inspector.InspectMembers(path, PartsOf(RecordIn(value)));
    }
};

struct CollectionVisualizerBase : VisualizerBase {
    bool InspectSelf(const Text&, Subject& subject) const override {
        Inspected& value = RecordIn(subject);
        return OnlyTells(value.IsNone() ? Text("null") : Text("Count: ") + value.ValueText());
    }
    bool HasChildren() const override { return true; }
};

struct ListVisualizer : CollectionVisualizerBase {
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& subject) const override {
        Inspected& list = RecordIn(subject);
        if (list.IsNone()) return false;
        List<Element> elements = PartsOf(list);
        inspector.gui.LabelField("Size");
        // Typing -5 gives 0 and so empties the list.
        int64_t size = std::max<int64_t>(GUITools::LongField(path + "#", elements.size()), 0);
        GUITools::EndRow();
        // A size over the limit is ignored and the list is drawn as it was. After a resize the
        // elements aren't drawn in this frame, because they were gathered before it and may refer
        // to parts that have moved or gone.
        if (size == elements.size() || size > LongestListByHand) return inspector.EditDict(path, std::move(elements));
        list.Resize(size);
        return true;
    }
};

struct DictionaryVisualizer : CollectionVisualizerBase {
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& value) const override {
        List<Element> entries = PartsOf(RecordIn(value));
        // Sorted whatever `options.sortFields` says, so the order of rows and groups follows from
        // the keys and not from the map.
        Inspector::SortByKey(entries);
        return inspector.EditDict(path, std::move(entries));
    }
};

// --- the scene -------------------------------------------------------------------------------------------------------

struct EngineValueVisualizer : VisualizerBase {
    bool HasChildren() const override { return true; }
    bool AlwaysShowChildren() const override { return true; }
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& subject) const override {
        const EngineValue& value = std::get<EngineValue>(subject);
        List<Element> members;
        // The size of `members` before each push is the letter's place: "xyz" gives x numbers[0],
        // y numbers[1], z numbers[2]. The floats must lie side by side, and an edit writes
        // straight into them.
        for (const char& letter : value.letters)
            members.push_back({TextView(&letter, 1), Inspected(value.numbers[members.size()])});
        return inspector.InspectMembers(path, members);
    }
};

// Bool, number, text, vector and colour fields come back as views into the component, so editing
// them changes it directly and the result must not outlive it. The other kinds are copies:
// references can be followed but not replaced, and the rest is only shown as text.
Subject FieldOf(Component& component, const Field& field) {
    void* place = reinterpret_cast<char*>(&component) + field.offset;
    switch (field.kind) {
        case FieldKind::Bool:
            return Inspected(*static_cast<bool*>(place));
        case FieldKind::Int:
            return Inspected(*static_cast<int*>(place));
        case FieldKind::Float:
            return Inspected(*static_cast<float*>(place));
        case FieldKind::Text:
            return Inspected(*static_cast<Text*>(place));
        case FieldKind::Vec2:
            return EngineValue{static_cast<float*>(place), "xy"};
        case FieldKind::Vec3:
            return EngineValue{static_cast<float*>(place), "xyz"};
        case FieldKind::Vec4:
            return EngineValue{static_cast<float*>(place), "xyzw"};
        case FieldKind::Colour:
            return EngineValue{static_cast<float*>(place), "rgba"};
        case FieldKind::Choice:
            // As a size_t a negative choice becomes huge, so -1 fails the test like any number
            // past the end and is shown as "-1" instead of a name.
            if (size_t choice = *static_cast<int*>(place); choice < field.choices.size()) return field.choices[choice];
            return ToText(*static_cast<int*>(place));
        case FieldKind::Node:
            return *static_cast<Ref<Node>*>(place);
        case FieldKind::Component:
            return Ref<Component>(dynamic_cast<Component*>(static_cast<Ref<Object>*>(place)->Get()));
        case FieldKind::Asset:
            return Text(*static_cast<Ref<Object>*>(place) ? field.assetType : "-");
        case FieldKind::Written:
            return Text("unreadable");
    }
}

struct ComponentVisualizer : VisualizerBase {
    bool InspectSelf(const Text&, Subject& value) const override {
        Ref<Component> component = std::get<Ref<Component>>(value);
        return OnlyTells(component ? component->node->Name() : Text("-"));
    }
    bool HasChildren() const override { return true; }
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& value) const override {
        Ref<Component> component = std::get<Ref<Component>>(value);
        if (!component) return false;
        // This goes through a copy, because it is changed with SetEnabled and not in memory like
        // the fields.
        bool isEnabled = component->IsEnabled();
        List<Element> members{{"enabled", Inspected(isEnabled)}};
        for (const Field& field : component->Type().Fields())
            members.push_back({field.name, FieldOf(*component, field)});
        if (!inspector.InspectMembers(path, members)) return false;
        // The reference is tested again, since edits further down the tree may have run in
        // between.
        if (component) component->SetEnabled(isEnabled);
        // The fields were written past any setter, so the picture has to be told here.
        PictureChanged();
        return true;
    }
};

struct EngineObjectVisualizer : VisualizerBase {
    bool InspectSelf(const Text&, Subject& value) const override {
        Ref<Node> node = std::get<Ref<Node>>(value);
        return OnlyTells(!node ? "-" : node->IsActive() ? "" : "inactive");
    }
    bool HasChildren() const override { return true; }
    bool InspectChildren(Inspector& inspector, const Text& path, Subject& value) const override {
        Ref<Node> node = std::get<Ref<Node>>(value);
        if (!node) return false;
        List<Element> components, children;
        for (Component* component : node->Components()) components.push_back({component->Type().name, Ref(component)});
        // The number in front gives children of one name paths of their own, such as "0 Cell" and
        // "1 Cell". It also means that a foldout belongs to the place among the children, not to
        // the node, when their order changes.
        for (Ref<Node> child : node->Children())
            children.push_back({Format("{0} {1}", children.size(), child->Name()), child});
        bool isChanged = inspector.InspectMembers(path, components);
        isChanged |= InspectPlace(inspector, path, *node);
        return inspector.EditDict(path, children) || isChanged;
    }

    // Edits copies, and if one of them changed, sets all three; the untouched ones get the value
    // that was just read. Position and scale are taken as three floats in a row, starting at x.
    static bool InspectPlace(Inspector& inspector, const Text& path, Node& node) {
        bool isActive = node.IsActive();
        Vec3 position = node.LocalPosition(), scale = node.LocalScale();
        if (!inspector.InspectMembers(path, {{"active", Inspected(isActive)},
                                             {"position", EngineValue{&position.x, "xyz"}},
                                             {"scale", EngineValue{&scale.x, "xyz"}}}))
            return false;
        node.SetLocalPosition(position);
        node.SetLocalScale(scale);
        node.SetActive(isActive);
        return true;
    }
};

// One instance of each visualizer serves all values of its kind and lives as long as the program,
// so GetVisualizer can hand out references.
template <class Visualizer>
constexpr Visualizer The;

bool IsTimeStamp(const Text& name, const Inspected& value) {
    if (!name.View().ends_with("Time")) return false;
    int64_t number = ParseLong(value.ValueText()).value_or(0);
    return number >= EarliestTimeStamp && number < LatestTimeStamp;
}

// The order matters: an enum is caught before its kind is looked at, and texts, lists and maps
// before CanSet, so only what remains and can't be set is taken for a composite. A timestamp is a
// settable number too, and must be tested before the plain ones.
const VisualizerBase& VisualizerOfRecord(const Text& name, const Inspected& value) {
    if (value.Type().isEnum) return The<EnumVisualizer>;
    if (value.Type().kind == ValueKind::Text) return The<StringVisualizer>;
    if (value.Type().kind == ValueKind::List) return The<ListVisualizer>;
    if (value.Type().kind == ValueKind::Map) return The<DictionaryVisualizer>;
    if (!value.CanSet()) return The<CompositeVisualizer>;
    if (IsTimeStamp(name, value)) return The<UnixTimeStampVisualizer>;
    return The<PrimitiveVisualizer>;
}

}  // namespace

const VisualizerBase& GetVisualizer(const Text& name, const Subject& value) {
    if (const Inspected* record = std::get_if<Inspected>(&value)) return VisualizerOfRecord(name, *record);
    if (std::holds_alternative<EngineValue>(value)) return The<EngineValueVisualizer>;
    if (std::holds_alternative<Ref<Node>>(value)) return The<EngineObjectVisualizer>;
    if (std::holds_alternative<Ref<Component>>(value)) return The<ComponentVisualizer>;
    return The<RemarkVisualizer>;
}

}  // namespace debug
