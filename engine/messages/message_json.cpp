#include "engine/messages/message_json.h"

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "engine/messages/message_fields.h"

namespace engine {

static Text WireValueAsJson(const MessageField& field, WireKind kind, const void* value) {
    switch (kind) {
        case WireKind::Text:
            return ToJson(Text(ValueAt<Text>(value).View()));
        case WireKind::Bytes:
            return ToJson(Base64(ValueAt<Bytes>(value)));
        case WireKind::Message:
            return FieldsAsJson(ValueAt<Message>(value));
        case WireKind::Enum:
            return ToJson(NameOf(field.enumeration(), ValueAt<int32_t>(value)));
        case WireKind::Bool:
            return ToJson(ValueAt<bool>(value));
        case WireKind::Float:
            return ToJson(ValueAt<float>(value));
        case WireKind::Double:
            return ToJson(ValueAt<double>(value));
        case WireKind::Uint32:
        case WireKind::Fixed32:
            return ToText(ValueAt<uint32_t>(value));
        case WireKind::Uint64:
        case WireKind::Fixed64:
            return ToText(ValueAt<uint64_t>(value));
        default:
            return WidthOf(kind) == 8 ? ToText(ValueAt<int64_t>(value)) : ToText(ValueAt<int32_t>(value));
    }
}

// None for a field that is left out.
static Text FieldAsJson(const MessageField& field, const Message& message) {
    const void* place = PlaceOf(field, message);
    List<Text> parts;
    if (field.shape == MessageField::Repeated) {
        for (int i = 0; i < SizeOfList(place); ++i)
            parts.push_back(WireValueAsJson(field, field.kind, ElementAt(field, place, i)));
        return parts.empty() ? Text() : "[" + Join(parts, ",") + "]";
    }
    if (field.shape == MessageField::Mapped) {
        EachEntry(field, place, [&](MapEntryView entry) {
            Text key = WireValueAsJson(field, field.key, entry.key);
            if (field.key != WireKind::Text) key = ToJson(key);
            parts.push_back(key + ":" + WireValueAsJson(field, field.kind, entry.value));
            return true;
        });
        return parts.empty() ? Text() : "{" + Join(parts, ",") + "}";
    }
    if (field.kind == WireKind::Message) {
        const Message* inner = MessageAt(field, message);
        return inner ? FieldsAsJson(*inner) : Text();
    }
    bool isLeftOut = field.kind != WireKind::Enum && IsDefault(field.kind, place);
    return isLeftOut ? Text() : WireValueAsJson(field, field.kind, place);
}

Text FieldsAsJson(const Message& message) {
    List<Text> members;
    for (const MessageField& field : MessageAccess::TypeOf(message).fields)
        if (Text value = FieldAsJson(field, message); !value.IsNone())
            members.push_back(Format("\"{0}\":{1}", field.name, value));
    return "{" + Join(members, ",") + "}";
}

}  // namespace engine
