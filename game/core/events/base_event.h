// What travels on the game's event bus (event_dispatcher.h): a name, and either loose values or a record's own fields.
//
//     inline constexpr EventName BoardRefresh = "MERGE_BOARD_REFRESH";       // a room may have names of its own
//     struct BoardRefreshEvent : NamedEvent<BoardRefresh> { int cell; ... };  // and records
#pragma once

#include <any>

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace core {

// Any text is a name; case and spelling count. One that stands in the code is hashed by the compiler.
class EventName {
public:
    consteval EventName(const char* literal) : text(literal), hash(HashOf(text)) {}
    // A name that is put together while the game runs. It holds until the game ends.
    explicit EventName(const Text& made);

    constexpr TextView View() const { return text; }
    constexpr uint64_t Hash() const { return hash; }
    friend constexpr bool operator==(const EventName& a, const EventName& b) {
        return a.hash == b.hash && (a.text.data() == b.text.data() || a.text == b.text);
    }

private:
    static constexpr uint64_t HashOf(TextView text) {
        uint64_t hash = 0xcbf29ce484222325;  // FNV-1a
        for (char letter : text) hash = (hash ^ static_cast<uint8_t>(letter)) * 0x100000001b3;
        return hash;
    }
    TextView text;
    uint64_t hash;
};

// The loose values of a raise: {cell, oldCell, source}. Give a text as Text.
using EventData = std::initializer_list<std::any>;

class BaseEvent {
public:
    explicit BaseEvent(EventName type) : type(type) {}
    BaseEvent(EventName type, EventData values) : type(type) {
        for (const std::any& value : values) datas.push_back(value);
    }
    BaseEvent(const BaseEvent&) = default;
    BaseEvent(BaseEvent&&) = default;
    virtual ~BaseEvent() = default;

    // A frame may queue hundreds, more than the heap keeps at hand: each thread has some places to use again.
    static void* operator new(size_t size);
    static void* operator new(size_t, void* place) { return place; }
    static void operator delete(void* place, size_t size);

    EventName type;
    List<std::any> datas;

    // A loose value by its position, as exactly the type that it was given as; anything else is an error.
    template <class T>
    const T& Data(int index = 0) const {
        const T* value = index >= 0 && index < datas.size() ? std::any_cast<T>(&datas[index]) : nullptr;
        if (!value) FailOnMissingPayload();
        return *value;
    }
    // This event as the record that it is; as any other, an error.
    template <class Record>
    const Record& As() const {
        const Record* record = dynamic_cast<const Record*>(this);
        if (!record) FailOnMissingPayload();
        return *record;
    }

private:
    [[noreturn]] void FailOnMissingPayload() const;
};

// The base of a record that is always raised under one name. By itself it is a record without fields.
template <const EventName& name>
struct NamedEvent : BaseEvent {
    static constexpr const EventName& Name = name;
    NamedEvent() : BaseEvent(name) {}
};

}  // namespace core

template <>
struct std::hash<core::EventName> {
    size_t operator()(const core::EventName& name) const { return name.Hash(); }
};
