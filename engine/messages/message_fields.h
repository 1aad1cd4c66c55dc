// The way from a message's type to the values in it, for operations that walk all fields.
#pragma once

#include <cstring>

#include "engine/messages/message_type.h"

namespace engine {

struct MessageAccess {
    static const MessageType& TypeOf(const Message& message) { return *message.type; }
    static BytesView Unknown(const Message& message) { return message.unknown ? *message.unknown : BytesView(); }
    static void AddUnknown(Message& message, BytesView fields) {
        if (fields.empty()) return;
        if (!message.unknown) message.unknown = Bytes();
        message.unknown->append(fields);
    }
    static void Hold(void* holder, const Message& copied) {
        *static_cast<MessageHolder*>(holder) = MessageHolder(copied);
    }
    static Message* Held(const void* holder) { return static_cast<const MessageHolder*>(holder)->held; }
    static void Renew(void* holder, const MessageType& type) { static_cast<MessageHolder*>(holder)->Renew(type); }
};

inline size_t WidthOf(WireKind kind) {
    switch (kind) {
        case WireKind::Int64:
        case WireKind::Uint64:
        case WireKind::Sint64:
        case WireKind::Fixed64:
        case WireKind::Sfixed64:
        case WireKind::Double:
            return 8;
        case WireKind::Bool:
            return 1;
        default:
            return 4;
    }
}

inline void* PlaceOf(const MessageField& field, Message& message) {
    return reinterpret_cast<char*>(&message) + field.offset;
}
inline const void* PlaceOf(const MessageField& field, const Message& message) {
    return reinterpret_cast<const char*>(&message) + field.offset;
}

// The message of a single field or of a one-of member, or null.
inline const Message* MessageAt(const MessageField& field, const Message& message) {
    const Message* held = MessageAccess::Held(PlaceOf(field, message));
    return held && &MessageAccess::TypeOf(*held) == field.message ? held : nullptr;
}
inline Message& MakeMessageAt(const MessageField& field, Message& message) {
    if (!MessageAt(field, message)) MessageAccess::Renew(PlaceOf(field, message), *field.message);
    return *MessageAccess::Held(PlaceOf(field, message));
}

inline int SizeOfList(const void* list) { return static_cast<const ListStore*>(list)->size(); }
inline const void* ElementAt(const MessageField& field, const void* list, int index) {
    return field.element(const_cast<void*>(list), index);
}
inline int SizeOfMap(const void* map) { return static_cast<const MapStore*>(map)->size(); }
template <class Visit>
bool EachEntry(const MessageField& field, const void* map, Visit visit) {
    return field.map->walk(
        map, [](void* code, MapEntryView entry) { return (*static_cast<Visit*>(code))(entry); }, &visit);
}

template <class T>
const T& ValueAt(const void* place) {
    return *static_cast<const T*>(place);
}

// Whether a single field would not be written. Both zeros of a float are its default; no other value is.
bool IsDefault(WireKind kind, const void* value);

}  // namespace engine
