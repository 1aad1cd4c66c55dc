// The wire format: each field as a key (its number and the way its value is written) and the value.
#include "engine/base/strings.h"
#include "engine/messages/message_fields.h"

namespace engine {

namespace {

// The numbers are the lowest three bits of each key, so they are part of the format and can't be
// changed without making older data unreadable.
enum class WireType : uint32_t { Varint = 0, Wide = 1, Counted = 2, GroupStart = 3, GroupEnd = 4, Narrow = 5 };

// Bounds the recursion on nested input, so that deep nesting can't use up the stack. The outermost
// message has depth 0; depth 100 is still read, 101 is refused.
constexpr int DeepestMessage = 100;

// Writer and reader both ask here, so they agree on each kind. Whatever isn't listed, such as Bool
// and Enum, is a varint.
WireType WireTypeOf(WireKind kind) {
    using enum WireType;
    switch (kind) {
        case WireKind::Fixed64:
        case WireKind::Sfixed64:
        case WireKind::Double:
            return Wide;
        case WireKind::Fixed32:
        case WireKind::Sfixed32:
        case WireKind::Float:
            return Narrow;
        case WireKind::Text:
        case WireKind::Bytes:
        case WireKind::Message:
            return Counted;
        default:
            return Varint;
    }
}

// Texts go on into the save and onto the screen, so nothing but valid UTF-8 comes in.
Text ValidText(TextView text) {
    // Bytes from 0x80 up are negative as signed char. Text without them is plain ASCII, valid as
    // it stands, and is spared the detour through UTF-16.
    bool isPlain = std::all_of(text.begin(), text.end(), [](char c) { return static_cast<signed char>(c) >= 0; });
    return isPlain ? Text(text) : FromUtf16(ToUtf16(text));
}

// Appends everything to one buffer, inner messages included. Counts are put in afterwards by
// WriteCounted, so no size has to be worked out beforehand.
class MessageWriter {
    using enum WireType;

public:
    Bytes bytes;

    void WriteMessage(const Message& message) {
        for (const MessageField& field : MessageAccess::TypeOf(message).fields) WriteField(field, message);
        // Unknown fields were kept with their keys, so they can be appended as they are, and a
        // message from a newer schema survives being read and written again.
        bytes += MessageAccess::Unknown(message);
    }

private:
    void WriteField(const MessageField& field, const Message& message) {
        const void* place = PlaceOf(field, message);
        if (field.shape == MessageField::Repeated) {
            WriteList(field, place);
        } else if (field.shape == MessageField::Mapped) {
            // Each entry is a counted message of its own, with the key as field 1 and the value as
            // field 2. Both are written even when they are defaults.
            EachEntry(field, place, [&](MapEntryView entry) {
                WriteKey(field.number, Counted);
                WriteCounted([&] {
                    WriteKeyedValue(1, field.key, entry.key);
                    WriteKeyedValue(2, field.kind, entry.value);
                });
                return true;
            });
        } else if (field.kind == WireKind::Message) {
            // An absent message writes nothing, while a present but empty one writes its key and a
            // count of 0, so the difference survives.
            if (const Message* inner = MessageAt(field, message)) WriteKeyedValue(field.number, field.kind, inner);
        } else if (!IsDefault(field.kind, place)) {
            WriteKeyedValue(field.number, field.kind, place);
        }
    }

    void WriteList(const MessageField& field, const void* list) {
        int size = SizeOfList(list);
        if (size == 0) return;
        // Counted kinds repeat the key for each element. Numbers share one key and one count: 1, 2
        // and 300 in field 4 become 22 04 01 02 AC 02 in hexadecimal. An empty list leaves no
        // trace.
        if (WireTypeOf(field.kind) == Counted) {
            for (int i = 0; i < size; ++i) WriteKeyedValue(field.number, field.kind, ElementAt(field, list, i));
            return;
        }
        WriteKey(field.number, Counted);
        WriteCounted([&] {
            for (int i = 0; i < size; ++i) WriteValue(field.kind, ElementAt(field, list, i));
        });
    }

    void WriteKeyedValue(uint32_t number, WireKind kind, const void* value) {
        WriteKey(number, WireTypeOf(kind));
        WriteValue(kind, value);
    }

    void WriteValue(WireKind kind, const void* value) {
        switch (kind) {
            case WireKind::Int32:
            case WireKind::Enum:
                // The sign is extended to 64 bits first, so -1 takes ten bytes; the reader keeps
                // the lower 32 bits and gets -1 back.
                WriteVarint(static_cast<uint64_t>(int64_t(ValueAt<int32_t>(value))));
                break;
            case WireKind::Uint32:
                WriteVarint(ValueAt<uint32_t>(value));
                break;
            case WireKind::Int64:
            case WireKind::Uint64:
                WriteVarint(ValueAt<uint64_t>(value));
                break;
            case WireKind::Sint32: {
                int32_t number = ValueAt<int32_t>(value);
                // Folds the sign into the lowest bit so that small negative numbers stay short: 0,
                // -1, 1, -2 become 0, 1, 2, 3. The left shift is done unsigned to keep the top bit
                // from overflowing a signed number.
                WriteVarint(static_cast<uint32_t>(number) << 1 ^ static_cast<uint32_t>(number >> 31));
                break;
            }
            case WireKind::Sint64: {
                int64_t number = ValueAt<int64_t>(value);
                WriteVarint(static_cast<uint64_t>(number) << 1 ^ static_cast<uint64_t>(number >> 63));
                break;
            }
            case WireKind::Bool:
                bytes += ValueAt<bool>(value) ? '\1' : '\0';
                break;
            case WireKind::Text:
                WriteBytes(ValueAt<Text>(value));
                break;
            case WireKind::Bytes:
                WriteBytes(ValueAt<Bytes>(value));
                break;
            case WireKind::Message:
                WriteCounted([&] { WriteMessage(ValueAt<Message>(value)); });
                break;
            default:
                // Numbers of fixed width go out just as they lie in memory; ReadRaw copies them
                // back the same way.
                bytes.append(static_cast<const char*>(value), WidthOf(kind));
        }
    }

    // Widened before the shift, so that no bits of a large field number are lost. Field 1 with
    // Counted gives 1 << 3 | 2, which is 10.
    void WriteKey(uint32_t number, WireType type) { WriteVarint(uint64_t(number) << 3 | static_cast<uint32_t>(type)); }

    void WriteVarint(uint64_t value) {
        // Ten digits of seven bits hold any 64-bit value.
        char digits[10];
        bytes.append(digits, DigitsOf(value, digits));
    }

    void WriteBytes(BytesView content) {
        WriteVarint(content.size());
        bytes += content;
    }

    // The count stands in front of what it counts, and is known last.
    template <class Write>
    void WriteCounted(Write write) {
        // A position is kept rather than a pointer, since the buffer may move as it grows. Nested
        // calls insert their counts only behind this start, so it stays right, and their digits
        // are included in the count taken here.
        size_t start = bytes.size();
        write();
        char digits[10];
        size_t count = DigitsOf(bytes.size() - start, digits);
        bytes.insert(start, digits, count);
    }

    static size_t DigitsOf(uint64_t value, char* digits) {
        size_t count = 0;
        // Seven bits at a time, lowest first; the top bit says that more follow. 300 becomes AC
        // 02. A value of 0 still takes one byte.
        for (; value >= 0x80; value >>= 7) digits[count++] = static_cast<char>(value | 0x80);
        digits[count++] = static_cast<char>(value);
        return count;
    }
};

// Reading stops at the first malformed byte: every operation answers false from there on.
class MessageReader {
    using enum WireType;

public:
    // Only looks into the bytes, which must outlive the reader.
    explicit MessageReader(BytesView bytes, int depth = 0)
        : at(bytes.data()), end(bytes.data() + bytes.size()), depth(depth) {}

    bool ReadMessage(Message& message) {
        if (depth > DeepestMessage) return false;
        std::span<const MessageField> fields = MessageAccess::TypeOf(message).fields;
        size_t next = 0;  // fields come in order, as a rule
        while (at < end) {
            const char* start = at;
            uint32_t number;
            WireType type;
            if (!ReadKey(number, type)) return false;
            // The index stays at the field found last, so a run of the same number, as in a list
            // of texts, needs no new search. The search itself requires the fields of a type to be
            // sorted by number.
            if (next == fields.size() || fields[next].number != number)
                next =
                    std::lower_bound(fields.begin(), fields.end(), number,
                                     [](const MessageField& field, uint32_t number) { return field.number < number; }) -
                    fields.begin();
            // A known number written in a way that doesn't fit counts as unknown; its bytes are
            // kept instead of being misread.
            bool known = next < fields.size() && fields[next].number == number && Fits(fields[next], type);
            if (!(known ? ReadField(fields[next], type, message) : Skip(number, type))) return false;
            // From the start of the key to the end of the value, so that the writer can put it
            // back unchanged.
            if (!known) MessageAccess::AddUnknown(message, {start, at});
        }
        return true;
    }

private:
    static bool Fits(const MessageField& field, WireType type) {
        if (field.shape == MessageField::Mapped) return type == Counted;
        // A list of numbers may come packed or one by one, whatever the writer here prefers.
        return type == WireTypeOf(field.kind) || (field.shape == MessageField::Repeated && type == Counted);
    }

    bool ReadField(const MessageField& field, WireType type, Message& message) {
        void* place = PlaceOf(field, message);
        if (field.shape == MessageField::Mapped) return ReadEntry(field, place);
        if (field.shape == MessageField::Repeated) {
            // The index equal to the size is the place behind the last element, so values are
            // appended. One list may therefore arrive in several pieces, packed and single ones
            // mixed.
            if (type == WireTypeOf(field.kind)) return ReadValue(field.kind, field.element(place, SizeOfList(place)));
            MessageReader packed(BytesView{});
            if (!ReadInner(packed)) return false;
            while (packed.at < packed.end)
                if (!packed.ReadValue(field.kind, field.element(place, SizeOfList(place)))) return false;
            return true;
        }
        return ReadValue(field.kind, field.kind == WireKind::Message ? &MakeMessageAt(field, message) : place);
    }

    // An entry is a message of two fields, key and value, which may come in any order and more than once.
    bool ReadEntry(const MessageField& field, void* map) {
        MessageReader entry(BytesView{});
        if (!ReadInner(entry)) return false;
        // Two passes over the same bytes: the value is read straight into the map, which needs the
        // key first, even if the key comes later in the entry.
        MessageReader again = entry;
        // An entry without a key keeps these defaults and lands under the empty text or 0. The
        // number has 64 bits, enough room for a numeric key of either width.
        Text text;
        uint64_t number = 0;
        void* key = field.key == WireKind::Text ? static_cast<void*>(&text) : &number;
        if (!entry.ReadOnly(1, field.key, key)) return false;
        // The entry is renewed before any value is read, so a key without a value gets an entry
        // too.
        return again.ReadOnly(2, field.kind, field.map->renew(map, key));
    }

    // Goes through to the end instead of stopping at the first match, so of several numbers or
    // texts the last one counts. Other fields are stepped over and not kept.
    bool ReadOnly(uint32_t wanted, WireKind kind, void* value) {
        while (at < end) {
            uint32_t number;
            WireType type;
            if (!ReadKey(number, type)) return false;
            bool isWanted = number == wanted && type == WireTypeOf(kind);
            if (!(isWanted ? ReadValue(kind, value) : Skip(number, type))) return false;
        }
        return true;
    }

    bool ReadValue(WireKind kind, void* value) {
        uint64_t number;
        switch (WireTypeOf(kind)) {
            case Varint:
                if (!ReadVarint(number)) return false;
                SetNumber(kind, value, number);
                return true;
            case Counted:
                break;
            default:
                return ReadRaw(value, WidthOf(kind));
        }
        MessageReader inner(BytesView{});
        if (!ReadInner(inner)) return false;
        if (kind == WireKind::Message) return inner.ReadMessage(*static_cast<Message*>(value));
        if (kind == WireKind::Text)
            *static_cast<Text*>(value) = ValidText({inner.at, static_cast<size_t>(inner.end - inner.at)});
        else
            static_cast<Bytes*>(value)->assign(inner.at, inner.end);
        return true;
    }

    static void SetNumber(WireKind kind, void* value, uint64_t number) {
        // A Bool is set on its own, because the branches by width would cut the number: 256 is
        // still true here.
        if (kind == WireKind::Bool)
            *static_cast<bool*>(value) = number != 0;
        else if (kind == WireKind::Sint32)
            *static_cast<uint32_t*>(value) = uint32_t(number) >> 1 ^ (0 - (uint32_t(number) & 1));
        else if (kind == WireKind::Sint64)
            *static_cast<uint64_t*>(value) = number >> 1 ^ (0 - (number & 1));
        else if (WidthOf(kind) == 8)
            *static_cast<uint64_t*>(value) = number;
        else
            *static_cast<uint32_t*>(value) = static_cast<uint32_t>(number);
    }

    bool ReadKey(uint32_t& number, WireType& type) {
        uint64_t key;
        // A key below 8 would mean field number 0, which doesn't exist; one beyond 32 bits doesn't
        // fit a field number.
        if (!ReadVarint(key) || key > UINT32_MAX || key < 8) return false;
        number = static_cast<uint32_t>(key >> 3);
        type = static_cast<WireType>(key & 7);
        return true;
    }

    bool ReadVarint(uint64_t& value) {
        value = 0;
        // Takes ten digits at most, with shifts from 0 to 63. It fails if the tenth still
        // announces another, or if the bytes end first.
        for (int shift = 0; shift < 70 && at < end; shift += 7) {
            uint64_t digit = static_cast<unsigned char>(*at++);
            value |= (digit & 0x7F) << shift;
            if (digit < 0x80) return true;
        }
        return false;
    }

    bool ReadRaw(void* value, size_t count) {
        // Compares with what is left instead of moving the pointer first, so a count that is too
        // large never forms a pointer beyond the end.
        if (static_cast<size_t>(end - at) < count) return false;
        std::memcpy(value, at, count);
        at += count;
        return true;
    }

    bool ReadInner(MessageReader& inner) {
        uint64_t count;
        if (!ReadVarint(count) || count > static_cast<uint64_t>(end - at)) return false;
        // The inner reader sees only its own bytes, and this one moves behind them at once.
        // Whatever the inner one does, reading goes on at the right place.
        inner = MessageReader({at, static_cast<size_t>(count)}, depth + 1);
        at += count;
        return true;
    }

    bool Skip(uint32_t number, WireType type) {
        uint64_t ignored;
        MessageReader inner(BytesView{});
        switch (type) {
            case Varint:
                return ReadVarint(ignored);
            case Wide:
                return ReadRaw(&ignored, 8);
            case Narrow:
                return ReadRaw(&ignored, 4);
            case Counted:
                return ReadInner(inner);
            case GroupStart:
                return SkipGroup(number);
            // The end of a group that was never begun, or one of the two type numbers without a
            // meaning here.
            default:
                return false;
        }
    }

    // A group has no count, so its fields are skipped one by one until its end, which must bear
    // the same number. Groups inside it come back here through Skip.
    bool SkipGroup(uint32_t group) {
        // Groups count towards the same limit as messages. The depth is restored only on success,
        // since a failure ends the reading anyway.
        if (++depth > DeepestMessage) return false;
        uint32_t number;
        WireType type;
        while (ReadKey(number, type)) {
            if (type == GroupEnd) return --depth, number == group;
            if (!Skip(number, type)) return false;
        }
        return false;
    }

    const char* at;
    const char* end;
    int depth;
};

}  // namespace

Bytes Message::Encode() const {
    MessageWriter writer;
    writer.WriteMessage(*this);
    // Moved explicitly, because a member of a local object would otherwise be copied on return.
    return std::move(writer.bytes);
}

// Costs as much as encoding the whole message; whoever needs the bytes as well should take their
// size.
size_t Message::EncodedSize() const { return Encode().size(); }

// Nothing is cleared first: what is read is added to what the message holds. After a false answer,
// the fields read so far remain.
bool Message::Read(BytesView bytes) { return MessageReader(bytes).ReadMessage(*this); }

}  // namespace engine
