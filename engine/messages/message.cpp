/*
 * Compares, hashes and merges messages of any type by walking the table of fields that each type
 * carries, and manages the messages that holders own. The work descends from the message to its
 * fields and from there to single values, and comes back to the message for those nested inside.
 * Equality and hash must change together: whatever counts as equal has to give the same hash.
 * Fields unknown to the type take part in all three operations.
 */
#include "engine/messages/message.h"

#include "engine/base/error.h"
#include "engine/messages/message_fields.h"

namespace engine {

namespace {

bool SameValue(WireKind kind, const void* a, const void* b) {
    switch (kind) {
        case WireKind::Text:
            return ValueAt<Text>(a) == ValueAt<Text>(b);
        case WireKind::Bytes:
            return ValueAt<Bytes>(a) == ValueAt<Bytes>(b);
        case WireKind::Message:
            return ValueAt<Message>(a) == ValueAt<Message>(b);
        default:
            // Numbers are compared by their bytes, so a NaN equals itself and 0.0 differs from
            // -0.0.
            return std::memcmp(a, b, WidthOf(kind)) == 0;
    }
}

uint64_t HashOfValue(WireKind kind, const void* value) {
    switch (kind) {
        case WireKind::Text:
            return std::hash<TextView>()(ValueAt<Text>(value));
        case WireKind::Bytes:
            return std::hash<TextView>()(ValueAt<Bytes>(value));
        case WireKind::Message:
            return ValueAt<Message>(value).Hash();
        default:
            return std::hash<TextView>()({static_cast<const char*>(value), WidthOf(kind)});
    }
}

// Single values and texts are replaced, but a message is merged into the one already there.
void MergeValue(WireKind kind, void* into, const void* from) {
    switch (kind) {
        case WireKind::Text:
            *static_cast<Text*>(into) = ValueAt<Text>(from);
            break;
        case WireKind::Bytes:
            *static_cast<Bytes*>(into) = ValueAt<Bytes>(from);
            break;
        case WireKind::Message:
            static_cast<Message*>(into)->Merge(ValueAt<Message>(from));
            break;
        default:
            std::memcpy(into, from, WidthOf(kind));
    }
}

bool SameField(const MessageField& field, const Message& a, const Message& b) {
    const void *mine = PlaceOf(field, a), *other = PlaceOf(field, b);
    if (field.shape == MessageField::Repeated) {
        int size = SizeOfList(mine);
        if (SizeOfList(other) != size) return false;
        for (int i = 0; i < size; ++i)
            if (!SameValue(field.kind, ElementAt(field, mine, i), ElementAt(field, other, i))) return false;
        return true;
    }
    if (field.shape == MessageField::Mapped)
        return SizeOfMap(mine) == SizeOfMap(other) && EachEntry(field, mine, [&](MapEntryView entry) {
                   const void* value = field.map->find(other, entry.key);
                   return value && SameValue(field.kind, entry.value, value);
               });
    if (field.kind != WireKind::Message) return SameValue(field.kind, mine, other);
    const Message *one = MessageAt(field, a), *two = MessageAt(field, b);
    // Two absent messages are equal, but an absent one differs from one that is present and empty.
    return one && two ? *one == *two : one == two;
}

uint64_t HashOfField(const MessageField& field, const Message& message) {
    const void* place = PlaceOf(field, message);
    uint64_t hash = 0;
    if (field.shape == MessageField::Repeated) {
        // Multiplying at each step makes the order count, as it does in the comparison.
        for (int i = 0; i < SizeOfList(place); ++i)
            hash = hash * 31 + HashOfValue(field.kind, ElementAt(field, place, i));
    } else if (field.shape == MessageField::Mapped) {
        EachEntry(field, place, [&](MapEntryView entry) {  // a sum, since equal maps may differ in order
            hash += HashOfValue(field.key, entry.key) * 31 ^ HashOfValue(field.kind, entry.value);
            return true;
        });
    } else if (field.kind == WireKind::Message) {
        // The field number keeps the same inner message from giving the same hash in two different
        // fields.
        if (const Message* inner = MessageAt(field, message)) hash = inner->Hash() ^ field.number;
    } else if (!IsDefault(field.kind, place)) {
        hash = HashOfValue(field.kind, place);
    }
    return hash;
}

void MergeField(const MessageField& field, Message& into, const Message& from) {
    void* place = PlaceOf(field, into);
    const void* other = PlaceOf(field, from);
    if (field.shape == MessageField::Repeated) {
        // Elements are appended, so merging 1, 2 with 2, 3 gives 1, 2, 2, 3.
        for (int i = 0; i < SizeOfList(other); ++i)
            MergeValue(field.kind, field.element(place, SizeOfList(place)), ElementAt(field, other, i));
    } else if (field.shape == MessageField::Mapped) {
        EachEntry(field, other, [&](MapEntryView entry) {
            // Renewing the entry first means that a value from the other map replaces the old one,
            // even where it is a message.
            MergeValue(field.kind, field.map->renew(place, entry.key), entry.value);
            return true;
        });
    } else if (field.kind == WireKind::Message) {
        if (const Message* inner = MessageAt(field, from)) MakeMessageAt(field, into).Merge(*inner);
    } else if (!IsDefault(field.kind, other)) {
        MergeValue(field.kind, place, other);
    }
}

}  // namespace

bool IsDefault(WireKind kind, const void* value) {
    switch (kind) {
        case WireKind::Text:
            return ValueAt<Text>(value).IsEmpty();
        case WireKind::Bytes:
            return ValueAt<Bytes>(value).empty();
        case WireKind::Message:
            // For a message, presence decides instead of content, and callers find that out with
            // MessageAt.
            return false;
        case WireKind::Float:
            // Compared as a number, so -0.0 counts as default too, though its bytes aren't all
            // zero.
            return ValueAt<float>(value) == 0;
        case WireKind::Double:
            return ValueAt<double>(value) == 0;
        case WireKind::Bool:
            return !ValueAt<bool>(value);
        default:
            return WidthOf(kind) == 8 ? ValueAt<int64_t>(value) == 0 : ValueAt<int32_t>(value) == 0;
    }
}

TextView Message::Name() const {
    TextView name = type->name;
    // Without a dot, rfind gives the largest position, and adding 1 wraps to 0, so the whole name
    // is returned.
    return name.substr(name.rfind('.') + 1);
}

// The answer is the same for every message, so it can't serve to tell two of them apart.
Text Message::ToText() const { return "pb::JsonFormatter.ToDiagnosticString not supported on Native Platform"; }

void Message::Merge(const Message& other) {
    // Types are compared by address, and before anything is changed, so a refused merge leaves the
    // message as it was.
    if (other.type != type) throw Error(Text("A ") + other.type->name + " does not merge into a " + type->name);
    // Merging with itself needs a separate object to read from: a list that grows while it is
    // being read would never come to an end.
    if (&other == this) return Merge(*Maybe<Message>(other));
    for (const MessageField& field : type->fields) MergeField(field, *this, other);
    MessageAccess::AddUnknown(*this, MessageAccess::Unknown(other));
}

bool Message::Place(const Message& member) {
    for (const MessageField& field : type->fields) {
        // The type of the member alone picks the field, and the first match wins. Without a match,
        // nothing changes and the answer is false.
        if (field.shape != MessageField::OneOfSeveral || field.message != member.type) continue;
        MessageAccess::Hold(PlaceOf(field, *this), member);  // copied before the old one goes, in which it may lie
        return true;
    }
    return false;
}

bool operator==(const Message& a, const Message& b) {
    if (&a == &b) return true;
    if (a.type != b.type || a.unknown != b.unknown) return false;
    return std::all_of(a.type->fields.begin(), a.type->fields.end(),
                       [&](const MessageField& field) { return SameField(field, a, b); });
}

uint64_t Message::Hash() const {
    uint64_t hash = 1;
    // Fields at their default add 0, so they leave the hash as it is.
    for (const MessageField& field : type->fields) hash ^= HashOfField(field, *this);
    return unknown ? hash ^ std::hash<BytesView>()(*unknown) : hash;
}

MessageHolder::MessageHolder(const Message& message) : held(message.type->make(&message)) {}

// Copies the message itself, so that no two holders free the same one. An absent message stays
// absent.
MessageHolder::MessageHolder(const MessageHolder& other)
    : held(other.held ? other.held->type->make(other.held) : nullptr) {}

MessageHolder::~MessageHolder() {
    // The type that made the message also frees it, since the holder knows it only as a Message.
    if (held) held->type->free(held);
}

void MessageHolder::Renew(const MessageType& type) {
    // Made before the old one is freed, so if making it throws, the holder keeps what it had.
    Message* fresh = type.make(nullptr);
    if (held) held->type->free(held);
    held = fresh;
}

// Throws instead of giving a null reference. A const holder still hands out a message that can be
// changed.
Message& MessageHolder::Present() const {
    if (!held) throw Error("The message is absent");
    return *held;
}

}  // namespace engine
