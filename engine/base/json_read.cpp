/*
 * Parses JSON with simdjson and writes it into values by their type descriptions, or into a Json
 * tree. ReadElement picks the member and runs a JsonReader, which calls itself for what lies
 * within lists, maps, boxes and records. Reading anew fills a fresh value and swaps it in at the
 * end; filling goes through the document twice, first to check and then to write, so that in both
 * cases malformed input leaves the value alone. Each thread reuses one parser: what ParseDocument
 * returns points into it and holds only until that thread parses its next text.
 */
#include <simdjson.h>

#include "engine/base/error.h"
#include "engine/base/json.h"
#include "engine/base/json_document.h"
#include "engine/base/numbers.h"
#include "engine/base/value_access.h"

namespace engine {

using JsonElement = simdjson::dom::element;
using JsonType = simdjson::dom::element_type;

constexpr size_t KeptJsonSize = 4 << 20;  // the memory for a larger text is not kept for the next

static char SmallLetter(char c) { return c >= 'A' && c <= 'Z' ? c + 32 : c; }

// Names are short: a call of memcmp costs more than comparing them word by word.
static bool AreSameBytes(const char* a, const char* b, size_t size) {
    for (; size >= 4; a += 4, b += 4, size -= 4)
        if (std::memcmp(a, b, 4) != 0) return false;
    for (; size > 0; --size)
        if (*a++ != *b++) return false;
    return true;
}

static bool IsNamed(const RecordField& field, TextView key) {
    if (key.size() != field.length || field.isComputed) return false;
    // Only the first letter differs: with lowerFirst a member Price answers to price. key[0] needs
    // a key that is not empty, which FindField sees to.
    char first = field.lowerFirst ? SmallLetter(field.name[0]) : field.name[0];
    return key[0] == first && AreSameBytes(key.data() + 1, field.name + 1, key.size() - 1);
}
static bool IsNamedInAnyCase(const RecordField& field, TextView key) {
    if (key.size() != field.length || field.isComputed) return false;
    for (size_t i = 0; i < key.size(); ++i)
        if (SmallLetter(key[i]) != SmallLetter(field.name[i])) return false;
    return true;
}

// Reads one document into one value. The first pass over a value that is there already only checks.
class JsonReader {
public:
    JsonReader(bool anyCase, bool fills, bool onlyChecks) : anyCase(anyCase), fills(fills), onlyChecks(onlyChecks) {}

    // The place is null for what only a writing pass would make.
    bool Read(const ValueType& type, void* place, JsonElement value) {
        switch (type.kind) {
            case ValueKind::Bool:
                return ReadBool(place, value);
            case ValueKind::Int:
            case ValueKind::UInt:
                return ReadWhole(type, place, value);
            case ValueKind::Float:
                return ReadFloat(type, place, value);
            case ValueKind::Text:
                return ReadText(place, value);
            case ValueKind::List:
                return ReadList(type, place, value);
            case ValueKind::Map:
                return ReadMap(type, place, value);
            case ValueKind::Boxed:
                return ReadBoxed(type, place, value);
            case ValueKind::Record:
                return ReadRecord(type.record(), static_cast<char*>(place), value);
            case ValueKind::AnyValue: {
                // What to read is known only from the value that is there, so this place must not
                // be null, not even while checking.
                const AnyValue& any = *static_cast<AnyValue*>(place);
                return Read(*any.type, any.place, value);
            }
            case ValueKind::Other:
                break;
        }
        return Fail("nothing that can be read");
    }

    Text Error() const { return "Expected " + expected + " at " + (path.empty() ? "the top" : path); }

private:
    bool Fail(const char* what) {
        expected = what;
        return false;
    }
    bool FailIn(const std::string& part) {
        // Grows from the inside out as the failed reads return: price, [2].price, rows[2].price,
        // shop.rows[2].price. No dot goes before a bracket.
        path = path.empty() || path[0] == '[' ? part + path : part + "." + path;
        return false;
    }
    template <class T>
    void Store(void* place, T value) {
        // T must be the exact type of the member, since its size decides how many bytes are
        // written. While checking, the place may be null and is not touched.
        if (!onlyChecks) *static_cast<T*>(place) = value;
    }

    bool ReadBool(void* place, JsonElement value) {
        std::optional<bool> truth;
        if (value.is_bool())
            truth = bool(value);
        else if (value.is_int64())
            truth = int64_t(value) != 0;
        else if (value.is_string())
            truth = ParseBool(TextView(value));
        if (!truth) return Fail("true or false");
        Store(place, *truth);
        return true;
    }

    // The upper half of the largest type is passed on as negative numbers.
    static std::optional<int64_t> WholeOf(JsonElement value, bool isLargest) {
        switch (value.type()) {
            case JsonType::INT64:
                if (isLargest && int64_t(value) < 0) return {};
                return int64_t(value);
            case JsonType::UINT64:
                // simdjson gives this type only to numbers above the largest int64_t, which fit no
                // other type.
                if (!isLargest) return {};
                return static_cast<int64_t>(uint64_t(value));
            case JsonType::DOUBLE: {
                double real = double(value);
                // 1e3 is taken as 1000 and 2.5 is refused. 9e15 lies just below 2 to the power of
                // 53, up to which a double holds every whole number exactly.
                if (real != std::floor(real) || std::abs(real) > 9e15 || (isLargest && real < 0)) return {};
                return static_cast<int64_t>(real);
            }
            case JsonType::STRING:
                if (isLargest) return ParseULong(TextView(value));
                return ParseLong(TextView(value));
            default:
                return {};
        }
    }
    bool ReadWhole(const ValueType& type, void* place, JsonElement value) {
        bool isPlainInt = type.kind == ValueKind::Int && type.size == sizeof(int) && value.type() == JsonType::INT64;
        // The order matters: int64_t(value) raises an error for an element of another type, and
        // isPlainInt has ruled that out.
        if (!isPlainInt || !std::in_range<int>(int64_t(value))) return ConvertWhole(type, place, value);
        Store(place, int(int64_t(value)));
        return true;
    }
    [[gnu::noinline]] bool ConvertWhole(const ValueType& type, void* place, JsonElement value) {
        std::optional<int64_t> whole = WholeOf(value, type.kind == ValueKind::UInt && type.size == 8);
        if (!whole && value.is_string() && type.names) whole = type.names().Parse(TextView(value));
        if (!whole || !ValueAccess::FitsWhole(type, *whole)) return Fail("a whole number that fits");
        if (!onlyChecks) ValueAccess::SetWhole(type, place, *whole);
        return true;
    }

    bool ReadFloat(const ValueType& type, void* place, JsonElement value) {
        std::optional<double> real;
        if (value.is_number())
            real = value.is_double()  ? double(value)
                   : value.is_int64() ? double(int64_t(value))
                                      : double(uint64_t(value));
        else if (value.is_string())
            real = ParseDouble(TextView(value));
        if (!real) return Fail("a number");
        if (type.size == sizeof(float))
            Store(place, static_cast<float>(*real));
        else
            Store(place, *real);
        return true;
    }

    bool ReadText(void* place, JsonElement value) {
        // Everything but a list or an object can be a text: true gives True, 12 gives 12.
        if (value.is_object() || value.is_array()) return Fail("a text");
        if (onlyChecks) return true;
        Text& text = *static_cast<Text*>(place);
        if (value.is_string())
            text = Shared(TextView(value));
        else if (value.is_bool())
            text = bool(value) ? "True" : "False";
        else
            text = simdjson::minify(value);
        return true;
    }

    // Rows often say the same as others before them: then they hold one text.
    const Text& Shared(TextView text) {
        // Just a quick guess at the slot: ab gives 2 * 5 + 97 * 3 + 98 = 399, which is slot 15 of
        // 16. Two texts with the same slot only push each other out, as the whole text is compared
        // below.
        size_t sum = text.empty() ? 0 : text.size() * 5 + text.front() * 3 + text.back();
        Text& last = lastTexts[sum % std::size(lastTexts)];
        // A slot not used yet is none and must not pass for the empty text, which is present.
        if (last.IsNone() || last != text) last = text;
        return last;
    }

    bool ReadList(const ValueType& type, void* place, JsonElement value) {
        simdjson::dom::array elements;
        if (value.get_array().get(elements)) return Fail("a list");
        if (!onlyChecks) ValueAccess::MakeRoom(type, place, static_cast<int>(elements.size()));
        int index = 0;
        for (JsonElement element : elements) {
            // A null still takes its place: [1, null, 3] gives three elements, the second as new.
            // The number in the error counts from 0 in the document, also when filling appends to
            // a list that has elements.
            void* added = onlyChecks ? nullptr : ValueAccess::AddElement(type, place);
            if (!element.is_null() && !Read(*type.element, added, element))
                return FailIn("[" + std::to_string(index) + "]");
            ++index;
        }
        return true;
    }

    bool ReadMap(const ValueType& type, void* place, JsonElement value) {
        simdjson::dom::object members;
        if (value.get_object().get(members)) return Fail("an object");
        if (type.element->kind == ValueKind::AnyValue) return ReadPresentEntries(type, place, members);
        if (!onlyChecks) ValueAccess::MakeRoom(type, place, static_cast<int>(members.size()));
        for (auto [key, element] : members) {
            void* entry = onlyChecks ? nullptr : ValueAccess::SetEntry(type, place, key);
            // While checking nothing may be added, so IsKey answers what SetEntry would show by
            // returning null. Fail comes before FailIn, whose false is what is returned.
            if (onlyChecks ? !ValueAccess::IsKey(type, key) : !entry)
                return Fail("a whole number as name"), FailIn(std::string(key));
            if (!element.is_null() && !Read(*type.element, entry, element)) return FailIn(std::string(key));
        }
        return true;
    }
    // Values of any type are filled where they are, since nobody could make new ones.
    bool ReadPresentEntries(const ValueType& type, void* place, simdjson::dom::object members) {
        for (auto [key, element] : members) {
            void* entry = ValueAccess::FindEntry(type, place, key);
            if (entry && !element.is_null() && !Read(*type.element, entry, element)) return FailIn(std::string(key));
        }
        return true;
    }

    bool ReadBoxed(const ValueType& type, void* place, JsonElement value) {
        // While checking, an empty box stays empty: what a box holds is looked at if there is
        // something, and only the writing pass calls MakeBoxed.
        void* within = place ? *static_cast<void**>(place) : nullptr;
        return Read(*type.element, onlyChecks ? within : ValueAccess::MakeBoxed(type, place), value);
    }

    bool ReadRecord(const RecordType& type, char* record, JsonElement value) {
        simdjson::dom::object members;
        if (value.get_object().get(members)) return Fail("an object");
        int next = 0;
        for (auto [key, element] : members) {
            const RecordField* field = FindField(type, key, next);
            // Passed over before its value is looked at, so a member unknown here may be of any
            // kind.
            if (!field) continue;
            // Adding the offset to null would give a place that no longer looks like null to the
            // readers below.
            void* place = record ? record + field->offset : nullptr;
            if (element.is_null())
                SetNone(*field->type, place);
            else if (!Read(*field->type, place, element))
                return FailIn(std::string(key));
        }
        return true;
    }
    void SetNone(const ValueType& type, void* place) {
        // A number or bool keeps what a new value has. Checking is done only when filling, so
        // Reset never meets the null place of a checking pass.
        if (!fills && type.kind >= ValueKind::Text && type.kind <= ValueKind::Boxed) ValueAccess::Reset(type, place);
    }

    // Members mostly come in the order of their declaration, so the search begins behind the last one found.
    const RecordField* FindField(const RecordType& type, TextView key, int& next) const {
        if (key.empty()) return nullptr;
        if (const RecordField* field = Search(type, key, next, IsNamed)) return field;
        return anyCase ? Search(type, key, next, IsNamedInAnyCase) : nullptr;
    }
    static const RecordField* Search(const RecordType& type, TextView key, int& next,
                                     bool (*matches)(const RecordField&, TextView)) {
        // Goes round once from next: with members a, b, c and d, and c found last, a is met after
        // d, at the second try. After the last member was found next equals the count, and the
        // first line below turns it to 0.
        for (int n = 0, i = next; n < type.count; ++n, ++i) {
            if (i >= type.count) i = 0;
            if (!matches(type.fields[i], key)) continue;
            next = i + 1;
            return &type.fields[i];
        }
        return nullptr;
    }

    bool anyCase;
    bool fills;
    bool onlyChecks;
    Text lastTexts[16];
    std::string expected;
    std::string path;
};

static bool Succeeded(simdjson::error_code failure, Text* error) {
    if (failure && error) *error = simdjson::error_message(failure);
    return !failure;
}

// Parsers keep their memory for the next text, unless it was a large one.
static simdjson::dom::parser& JsonParser(size_t size) {
    static thread_local simdjson::dom::parser parser;
    // After a large text the next small one gets a new parser, which frees the memory; a row of
    // large ones goes on with the same parser.
    if (parser.capacity() > KeptJsonSize && size < KeptJsonSize) parser = simdjson::dom::parser();
    return parser;
}

static bool ParseDocument(TextView text, JsonElement& root, Text* error) {
    // simdjson reads a little beyond the end, so it copies the text to a padded buffer of its own
    // when there is no room behind it; callers need no padding.
    return Succeeded(JsonParser(text.size()).parse(text.data(), text.size()).get(root), error);
}

static bool ReadElement(JsonElement root, AnyValue into, const JsonRules& rules, Text* error, bool fills) {
    if (into.type->kind == ValueKind::AnyValue) into = *static_cast<AnyValue*>(into.place);
    const ValueType& type = *into.type;
    if (!rules.member.empty() && !root.is_object()) return Succeeded(simdjson::INCORRECT_TYPE, error);
    // A missing member is no failure: reading anew then swaps in a new value, and filling changes
    // nothing.
    bool isMissing = !rules.member.empty() && root.at_key(rules.member).get(root) != simdjson::SUCCESS;

    auto read = [&](void* place, bool onlyChecks) {
        if (isMissing) return true;
        JsonReader reader(rules.anyCase, fills, onlyChecks);
        if (reader.Read(type, place, root)) return true;
        if (error) *error = reader.Error();
        return false;
    };
    // The second pass can rely on the first: kinds, ranges and keys have been found good before
    // the first byte is written.
    if (fills) return read(into.place, true) && read(into.place, false);

    void* fresh = ::operator new(type.size);
    ValueAccess::Construct(type, fresh);
    bool done = read(fresh, false);
    // After the swap fresh holds the old value, so Destroy below clears away that one, or after a
    // failure the half read one.
    if (done) ValueAccess::Swap(type, fresh, into.place);
    ValueAccess::Destroy(type, fresh);
    ::operator delete(fresh);
    return done;
}

static bool ReadInto(TextView text, AnyValue into, const JsonRules& rules, Text* error, bool fills) {
    JsonElement root;
    return ParseDocument(text, root, error) && ReadElement(root, into, rules, error, fills);
}

bool ReadJson(TextView text, AnyValue into, const JsonRules& rules, Text* error) {
    return ReadInto(text, into, rules, error, false);
}
bool FillJson(TextView text, AnyValue into, const JsonRules& rules, Text* error) {
    return ReadInto(text, into, rules, error, true);
}
bool ReadTable(TextView text, AnyValue rows, JsonRules rules, Text* error) {
    // Takes the place of any member the caller named. An object without v is still a success and
    // leaves rows as new.
    if (text.starts_with('{')) rules.member = "v";
    return ReadInto(text, rows, rules, error, false);
}
void RaiseJson(const Text& error) { throw Error("JSON cannot be read: " + error); }

// Has memory of its own, apart from the parser's, so other texts may be parsed while this document
// is in use.
struct JsonDocument::Parsed {
    simdjson::dom::document document;
};

// The memory of the last document serves the next.
static thread_local simdjson::dom::document spareDocument;

JsonDocument::JsonDocument(TextView text) : parsed(std::make_unique<Parsed>()) {
    // The spare is left empty meanwhile, so a second document made before this one ends starts
    // without memory instead of sharing it.
    std::swap(parsed->document, spareDocument);
    auto root = JsonParser(text.size()).parse_into_document(parsed->document, text.data(), text.size());
    if (root.error()) RaiseJson(simdjson::error_message(root.error()));
}
JsonDocument::~JsonDocument() {
    // Goes to the spare of the thread that ends the document; a large one is freed instead.
    if (parsed->document.capacity() <= KeptJsonSize) std::swap(parsed->document, spareDocument);
}

void JsonDocument::Read(AnyValue into, const JsonRules& rules) const {
    Text error;
    if (!ReadElement(parsed->document.root(), into, rules, &error, false)) RaiseJson(error);
}

struct JsonTree {
    // Calls itself for each level of nesting; simdjson by default refuses what is nested deeper
    // than 1024, so the depth has a bound.
    static void Fill(Json& tree, JsonElement value) {
        switch (value.type()) {
            case JsonType::NULL_VALUE:
                tree.kind = Json::Kind::Null;
                break;
            case JsonType::BOOL:
                tree.kind = Json::Kind::Bool;
                tree.truth = bool(value);
                break;
            case JsonType::INT64:
                tree.kind = Json::Kind::Int;
                tree.whole = int64_t(value);
                break;
            case JsonType::UINT64:
                tree.kind = Json::Kind::UInt;
                tree.whole = static_cast<int64_t>(uint64_t(value));
                break;
            case JsonType::DOUBLE:
                tree.kind = Json::Kind::Float;
                tree.real = double(value);
                break;
            case JsonType::STRING:
                tree.kind = Json::Kind::Text;
                tree.text = TextView(value);
                break;
            case JsonType::ARRAY:
                tree.kind = Json::Kind::List;
                for (JsonElement element : simdjson::dom::array(value)) Fill(tree.parts.emplace_back(), element);
                break;
            case JsonType::OBJECT:
                tree.kind = Json::Kind::Object;
                for (auto [key, element] : simdjson::dom::object(value)) {
                    Json& member = tree.parts.emplace_back();
                    member.name = key;
                    Fill(member, element);
                }
                break;
        }
    }
};

Json Json::Parse(TextView text, class Text* error) {
    Json tree;
    JsonElement root;
    if (ParseDocument(text, root, error)) JsonTree::Fill(tree, root);
    return tree;
}

}  // namespace engine
