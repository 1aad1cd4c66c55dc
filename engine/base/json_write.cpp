/*
 * Turns engine values and Json trees into JSON text. JsonWriter walks the input recursively, a
 * value by its ValueType or a tree by its kind, and appends to a JsonText, whose memory all
 * writers of a thread share. Lists, maps, records and objects keep the character that goes before
 * their next part, so no comma has to be taken back. Finish checks the whole text for UTF-8 once,
 * and a writer must get there before another one writes on the same thread.
 */
#include <fmt/format.h>
#include <simdjson.h>

#include <charconv>

#include "engine/base/json.h"
#include "engine/base/value_access.h"

namespace engine {

// How many bytes the letter at the start of a text has, or 0 if they are no UTF-8.
static size_t LetterSize(TextView text) {
    // The shortest valid start is one letter. For E2 82 AC the sizes 1 and 2 fail and 3 is
    // returned; a lone FF fails at every size.
    for (size_t size = 1; size <= 4 && size <= text.size(); ++size)
        if (simdjson::validate_utf8(text.data(), size)) return size;
    return 0;
}

// Texts may come from anywhere, and what is not UTF-8 would make the whole document unreadable.
static Text ValidUtf8(TextView text) {
    if (simdjson::validate_utf8(text.data(), text.size())) return text;
    std::string valid;
    // Of bytes that start no letter just one is dropped at a time, so a quote behind a cut-off
    // letter survives: E2 22 gives U+FFFD, then the quote.
    while (!text.empty()) {
        size_t size = LetterSize(text);
        valid += size ? text.substr(0, size) : "\uFFFD";
        text.remove_prefix(std::max<size_t>(size, 1));
    }
    return valid;
}

// The text that is being written. Its memory is kept for the thread's next one: a save is written every second.
class JsonText {
public:
    JsonText() : end(memory.data()), limit(end + memory.size()) {}
    void Add(char c) { *Room(1) = c, ++end; }
    void Add(TextView text) {
        std::memcpy(Room(text.size()), text.data(), text.size());
        end += text.size();
    }
    void AddNumber(std::integral auto number) {
        fmt::format_int digits(number);
        Add(TextView(digits.data(), digits.size()));
    }
    // In the shortest text that reads back to the same value.
    void AddNumber(std::floating_point auto number) {
        char* start = Room(32);
        end += std::to_chars(start, start + 32, number).ptr - start;
    }
    // The shortest form of 0x1p63 is 9223372036854775808, which looks whole; here it becomes
    // 9.223372036854776e+18.
    void AddWithExponent(auto number) {
        char* start = Room(32);
        end += std::to_chars(start, start + 32, number, std::chars_format::scientific).ptr - start;
    }
    void AddQuoted(TextView text) {
        char* start = Room(text.size() * 6 + 2);  // each letter may become \u001f
        char* to = start;
        *to++ = '"';
        // Bytes from 0x80 up belong to longer UTF-8 letters and pass unchanged. Without the cast
        // they would be negative where char is signed, and be escaped.
        for (char c : text) {
            if (static_cast<unsigned char>(c) >= ' ' && c != '"' && c != '\\')
                *to++ = c;
            else
                to = Escape(to, c);
        }
        *to++ = '"';
        end += to - start;
    }
    void AddName(char before, const RecordField& field) {
        // The 4 are the character before, two quotes and the colon: Hp with lowerFirst gives
        // ,"hp": in 6 bytes. The name is copied without escapes, so it may hold nothing that needs
        // one.
        char* to = Room(field.length + 4u);
        *to++ = before;
        to[0] = '"';
        std::memcpy(to + 1, field.name, field.length);
        char first = field.name[0];  // what has just been copied would have to be waited for
        if (field.lowerFirst && first >= 'A' && first <= 'Z') to[1] = char(first + 'a' - 'A');
        to[field.length + 1] = '"';
        to[field.length + 2] = ':';
        end += field.length + 4u;
    }
    TextView View() const { return {memory.data(), end}; }

private:
    // Leaves end where it is; the caller moves it by what was really written. The pointer holds
    // until the next call, which may move the memory.
    char* Room(size_t size) {
        if (size > static_cast<size_t>(limit - end)) [[unlikely]]
            Grow(size);
        return end;
    }
    [[gnu::noinline]] void Grow(size_t size) {
        // Kept as a count, since resize may move the bytes that end points into.
        size_t used = View().size();
        memory.resize((used + size) * 2 + 1000);
        end = memory.data() + used;
        limit = memory.data() + memory.size();
    }
    static char* Escape(char* to, char c) {
        constexpr TextView letters = "\"\\\b\f\n\r\t", names = "\"\\bfnrt";
        *to++ = '\\';
        // Both strings have the same order: a newline is found at 4, where names has the n.
        size_t index = letters.find(c);
        if (index != TextView::npos) {
            *to++ = names[index];
            return to;
        }
        // Only control characters get here, so c >> 4 is 0 or 1: 0x1f gives 1 and f.
        for (char digit : {'u', '0', '0', "01"[c >> 4], "0123456789abcdef"[c & 15]}) *to++ = digit;
        return to;
    }
    // Each JsonText starts again at the front of this string, so two in use at once would
    // overwrite each other. It never shrinks, and what lies behind end is left over.
    inline static thread_local std::string memory;
    char *end, *limit;
};

class JsonWriter {
public:
    explicit JsonWriter(JsonNone none) : writesNone(none == JsonNone::Null) {}

    void Write(const ValueType& type, const void* place) {
        // Comes before the switch, whose cases read the place as a value that is there.
        if (ValueAccess::IsNone(type, place)) return text.Add("null");
        switch (type.kind) {
            case ValueKind::Bool:
                return *static_cast<const bool*>(place) ? text.Add("true") : text.Add("false");
            case ValueKind::Int:
                return text.AddNumber(ValueAccess::Whole(type, place));
            case ValueKind::UInt:
                return text.AddNumber(static_cast<uint64_t>(ValueAccess::Whole(type, place)));
            case ValueKind::Float:
                // A float is not widened first, or 0.1f would come out as 0.10000000149011612
                // instead of 0.1.
                return type.size == sizeof(float) ? WriteReal(*static_cast<const float*>(place))
                                                  : WriteReal(*static_cast<const double*>(place));
            case ValueKind::Text:
                return text.AddQuoted(*static_cast<const Text*>(place));
            case ValueKind::List:
                return WriteList(type, place);
            case ValueKind::Map:
                return WriteMap(type, place);
            case ValueKind::Boxed:
                return Write(*type.element, *static_cast<void* const*>(place));
            case ValueKind::Record:
                return WriteRecord(type.record(), static_cast<const char*>(place));
            case ValueKind::AnyValue:
                return Write(*static_cast<const AnyValue*>(place)->type, static_cast<const AnyValue*>(place)->place);
            case ValueKind::Other:
                return text.Add("null");
        }
    }
    void Write(const Json& tree) {
        switch (tree.GetKind()) {
            case Json::Kind::None:
            case Json::Kind::Null:
                return text.Add("null");
            case Json::Kind::Bool:
                return text.Add(tree.AsBool() ? "true" : "false");
            case Json::Kind::Int:
                return text.AddNumber(tree.AsInt());
            case Json::Kind::UInt:
                return text.AddNumber(static_cast<uint64_t>(tree.AsInt()));
            case Json::Kind::Float:
                return WriteReal(tree.AsFloat());
            case Json::Kind::Text:
                return text.AddQuoted(tree.AsText());
            case Json::Kind::List:
            case Json::Kind::Object:
                return WriteParts(tree);
        }
    }

    Text Finish() { return ValidUtf8(text.View()); }

private:
    template <class T>
    void WriteReal(T number) {
        // JSON has no number for NaN or infinity.
        if (!std::isfinite(number)) return text.Add("null");
        // In plain digits it would be read as a whole number that is too large, and fail the whole document.
        if (std::abs(number) >= 0x1p63) return text.AddWithExponent(number);
        text.AddNumber(number);
    }
    void WriteParts(const Json& tree) {
        bool isObject = tree.GetKind() == Json::Kind::Object;
        // The opening bracket goes out with the first part, and exchange leaves a comma for the
        // later ones: 1 and 2 give [1 then ,2 then ]. Without parts the bracket must be added
        // separately.
        char before = isObject ? '{' : '[';
        if (tree.size() == 0) text.Add(before);
        for (const Json& part : tree) {
            text.Add(std::exchange(before, ','));
            if (isObject) text.AddQuoted(part.Name()), text.Add(':');
            Write(part);
        }
        text.Add(isObject ? '}' : ']');
    }
    void WriteList(const ValueType& type, const void* list) {
        char before = '[';
        int count = static_cast<const ListStore*>(list)->size();
        for (int i = 0; i < count; ++i) {
            text.Add(std::exchange(before, ','));
            Write(*type.element, ValueAccess::Element(type, list, i));
        }
        if (count == 0) text.Add('[');
        text.Add(']');
    }
    void WriteMap(const ValueType& type, const void* map) {
        char before = '{';
        // The prefetch takes the first word of a key as the address of its letters, which suits
        // Text keys only.
        bool hasTexts = type.key->kind == ValueKind::Text;
        for (MapNode* entry = ValueAccess::NextEntry(map, nullptr); entry; entry = entry->next) {
            // The letters of keys lie all over the memory: the next ones are on their way while this entry is written.
            if (hasTexts && entry->next) __builtin_prefetch(*static_cast<void**>(ValueAccess::Key(entry->next)));
            text.Add(std::exchange(before, ','));
            WriteKey(*type.key, ValueAccess::Key(entry));
            text.Add(':');
            Write(*type.element, ValueAccess::Value(type, entry));
        }
        if (before == '{') text.Add('{');
        text.Add('}');
    }
    void WriteKey(const ValueType& type, const void* key) {
        if (type.kind == ValueKind::Text) return text.AddQuoted(*static_cast<const Text*>(key));
        // JSON names must be strings, so the key 7 becomes "7".
        text.Add('"');
        Write(type, key);
        text.Add('"');
    }
    void WriteRecord(const RecordType& type, const char* record) {
        char before = '{';
        for (const RecordField& field : type) {
            const void* place = record + field.offset;
            // Skipping comes before the exchange, so a skipped field leaves no comma: a none
            // followed by b = 5 gives {"b":5}.
            if (field.isComputed || (!writesNone && ValueAccess::IsNone(*field.type, place))) continue;
            text.AddName(std::exchange(before, ','), field);
            Write(*field.type, place);
        }
        // Still the bracket if there were no fields or all were skipped.
        if (before == '{') text.Add('{');
        text.Add('}');
    }

    JsonText text;
    // Matters for record fields only; a none in a list or as a map value is written as null either
    // way.
    bool writesNone;
};

Text WriteJson(AnyValue value, JsonNone none) {
    JsonWriter writer(none);
    writer.Write(*value.type, value.place);
    return writer.Finish();
}

Text Json::ToText() const {
    JsonWriter writer(JsonNone::Null);
    writer.Write(*this);
    return writer.Finish();
}

}  // namespace engine
