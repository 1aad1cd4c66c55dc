/*
 * Shows the value at a typed place in memory as names, texts and parts, and writes changes back
 * into it. An Inspected owns nothing: it holds a type and a place, and each part points into the
 * memory of its owner, so it goes stale once that memory moves, as after Resize. Parts passes the
 * saved flags down, while members of a record take those of their own field. Set, SetPresent and
 * Resize change the value first and then report it if it is saved.
 */
#include "engine/base/inspect.h"

#include "engine/base/format.h"
#include "engine/base/json.h"
#include "engine/base/saved.h"
#include "engine/base/value_access.h"

namespace engine {

Inspected::Inspected(Text name, AnyValue value, const Inspected& owner)
    : value(value), name(std::move(name)), isSaved(owner.isSaved), writesNow(owner.writesNow) {}

static Text TypeNameOf(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Other:
            return "?";
        case ValueKind::Bool:
            return "bool";
        case ValueKind::Int:
        case ValueKind::UInt:
            if (type.isEnum) return "enum";
            // A size of 4 bytes gives int32 or uint32.
            return Format(type.kind == ValueKind::Int ? "int{0}" : "uint{0}", type.size * 8);
        case ValueKind::Float:
            return type.size == sizeof(float) ? "float" : "double";
        case ValueKind::Text:
            return "Text";
        case ValueKind::List:
            return Format("List<{0}>", TypeNameOf(*type.element));
        case ValueKind::Map:
            return Format("Map<{0}, {1}>", TypeNameOf(*type.key), TypeNameOf(*type.element));
        case ValueKind::Boxed:
            return TypeNameOf(*type.element);
        case ValueKind::Record:
            // Only the name, not the members, so a record that holds a list of its own kind comes
            // to an end.
            return type.record().name;
        case ValueKind::AnyValue:
            return "any";
    }
}

Text Inspected::TypeName() const { return TypeNameOf(*value.type); }

// Counts on the order of ValueKind: a kind put between Bool and Text would become one that can be
// set. CanBeNone depends on the order likewise.
bool Inspected::CanSet() const { return value.type->kind >= ValueKind::Bool && value.type->kind <= ValueKind::Text; }

Text Inspected::ValueText() const {
    const ValueType& type = *value.type;
    if (ValueAccess::IsNone(type, value.place)) return "none";
    if (type.kind == ValueKind::Text) return *static_cast<const Text*>(value.place);
    if (type.names) return type.names().NameOf(ValueAccess::Whole(type, value.place));
    return CanSet() ? WriteJson(value) : ToText(Parts().size());
}

bool Inspected::Set(TextView text) {
    if (!CanSet()) return false;
    Text before = WriteJson(value);
    // The input is packed as a JSON text, so 12, true or the name of an enumeration's value all go
    // the way that ReadJson has for numbers, bools and names given as texts. Where that fails, the
    // value is as before.
    if (!ReadJson(ToJson(Text(text)), value)) return false;
    if (!IsSameSaved(before, WriteJson(value))) ReportChanged();
    return true;
}

void Inspected::ReportChanged() const {
    if (isSaved) ReportChange({.writeNow = writesNow});
}

bool Inspected::CanBeNone() const { return Type().kind >= ValueKind::Text && Type().kind <= ValueKind::Boxed; }

bool Inspected::IsNone() const { return ValueAccess::IsNone(Type(), value.place); }

void Inspected::SetPresent(bool isPresent) {
    // Present is asked for and it is not none, or none is asked for and it is none: either way
    // nothing is left to do or report.
    if (!CanBeNone() || isPresent != IsNone()) return;
    if (!isPresent)
        ValueAccess::Reset(Type(), value.place);
    else if (Type().kind == ValueKind::Boxed)
        ValueAccess::MakeBoxed(Type(), value.place);
    else
        ValueAccess::MakePresent(Type(), value.place);
    ReportChanged();
}

void Inspected::Resize(int size) {
    if (Type().kind != ValueKind::List) return;
    int present = IsNone() ? 0 : static_cast<ListStore*>(value.place)->size();
    alignas(ListStore) char resized[sizeof(ListStore)];
    ValueAccess::Construct(Type(), resized);
    ValueAccess::MakeRoom(Type(), resized, size);
    for (int index = 0; index < size; ++index) {
        void* element = ValueAccess::AddElement(Type(), resized);
        // From 3 elements to 5, three are swapped over and two stay new; from 3 down to 2, the
        // third stays in the old list, which is destroyed below.
        if (index < present)
            ValueAccess::Swap(*Type().element, element, ValueAccess::Element(Type(), value.place, index));
    }
    ValueAccess::Swap(Type(), resized, value.place);
    ValueAccess::Destroy(Type(), resized);
    ReportChanged();
}

List<Inspected> Inspected::Parts() const {
    List<Inspected> parts;
    const ValueType& type = *value.type;
    char* place = static_cast<char*>(value.place);
    if (ValueAccess::IsNone(type, place)) return parts;

    if (type.kind == ValueKind::Record) {
        for (const RecordField& field : type.record()) {
            Inspected& part = parts.emplace_back(Inspected(field.Name(), {*field.type, place + field.offset}, *this));
            part.isSaved = field.isSaved;
            part.writesNow = field.writesNow;
        }
    } else if (type.kind == ValueKind::List) {
        for (int i = 0; i < static_cast<ListStore*>(value.place)->size(); ++i)
            parts.push_back(Inspected(ToText(i), {*type.element, ValueAccess::Element(type, place, i)}, *this));
    } else if (type.kind == ValueKind::Map) {
        for (MapNode* entry = nullptr; (entry = ValueAccess::NextEntry(place, entry));) {
            // Goes through ValueText, so an enumeration as key gives its name where it has names.
            Text key = Inspected({*type.key, ValueAccess::Key(entry)}).ValueText();
            parts.push_back(Inspected(key, {*type.element, ValueAccess::Value(type, entry)}, *this));
        }
    } else if (type.kind == ValueKind::Boxed) {
        return Inspected({*type.element, *static_cast<void**>(value.place)}).Parts();
    } else if (type.kind == ValueKind::AnyValue) {
        return Inspected(*static_cast<AnyValue*>(value.place)).Parts();
    }
    return parts;
}

}  // namespace engine
