// What the sources made from schema files say about their messages. Only they and the operations on messages read it.
#pragma once

#include <cstddef>
#include <span>

#include "engine/messages/enum_names.h"
#include "engine/messages/message.h"

namespace engine {

enum class WireKind : uint8_t {
    Int32,
    Int64,
    Uint32,
    Uint64,
    Sint32,
    Sint64,
    Fixed32,
    Fixed64,
    Sfixed32,
    Sfixed64,
    Bool,
    Enum,
    Float,
    Double,
    Text,
    Bytes,
    Message,
};

// How the elements of a list of any type are reached: the one at the index, added first if it is the next one.
using ListElement = void* (*)(void* list, int index);

struct MapEntryView {
    const void* key;
    const void* value;
};
struct MapOperations {
    // Calls visit for each entry, in order, until it answers false.
    bool (*walk)(const void* map, bool (*visit)(void* context, MapEntryView entry), void* context);
    const void* (*find)(const void* map, const void* key);
    void* (*renew)(void* map, const void* key);  // the key's value, at its default
};

struct MessageField {
    enum Shape : uint8_t { Single, Repeated, Mapped, OneOfSeveral };

    uint32_t number;
    const char* name;  // in the schema
    uint32_t offset;   // in the message
    WireKind kind;     // of a map: that of its values
    Shape shape = Single;
    WireKind key = WireKind::Text;  // of a map
    const MessageType* message = nullptr;
    const EnumType& (*enumeration)() = nullptr;
    ListElement element = nullptr;
    const MapOperations* map = nullptr;
};

struct MessageType {
    const char* name;                           // "Mail.Reward"
    std::span<const MessageField> fields;       // by ascending number
    Message* (*make)(const Message* original);  // a copy, or an empty one
    void (*free)(Message* message);
};

template <class M>
Message* MakeMessage(const Message* original) {
    return original ? new M(*static_cast<const M*>(original)) : new M;
}
template <class M>
void FreeMessage(Message* message) {
    delete static_cast<M*>(message);
}

template <class E>
const EnumType& EnumTypeFor() {
    return EnumTypeOf(E());
}

template <class T>
void* ElementOf(void* list, int index) {
    List<T>& elements = *static_cast<List<T>*>(list);
    return index < elements.size() ? elements.data() + index : &elements.emplace_back();
}

template <class K, class V>
inline constexpr MapOperations OperationsOf = {
    [](const void* map, bool (*visit)(void*, MapEntryView), void* context) {
        for (const auto& entry : *static_cast<const Map<K, V>*>(map))
            if (!visit(context, {&entry.key, &entry.value})) return false;
        return true;
    },
    [](const void* map, const void* key) -> const void* {
        return static_cast<const Map<K, V>*>(map)->Find(*static_cast<const K*>(key));
    },
    [](void* map, const void* key) -> void* {
        V& value = (*static_cast<Map<K, V>*>(map))[*static_cast<const K*>(key)];
        value = V();
        return &value;
    },
};

// The messages and enumerations of one schema file, known by name from the start of the program.
struct SchemaFile {
    SchemaFile(const char* name, std::span<const MessageType* const> messages);

    const char* name;
    std::span<const MessageType* const> messages;
    SchemaFile* next;
};

}  // namespace engine
