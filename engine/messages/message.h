// Messages as they travel to the game server and back. Each is a plain struct, made from a schema file when the program
// is built: "net/mail.proto" is included as "net/mail.h".
//
//     CListMail request;
//     request.page = 2;
//     Bytes body = request.Encode();
//
//     Maybe<SListMail> answer = Decode<SListMail>(body);  // none when the bytes are malformed
//     for (const Mail& mail : answer->mails) ...
#pragma once

#include <type_traits>

#include "engine/base/boxed.h"
#include "engine/base/bytes.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/text.h"

namespace engine {

struct MessageType;
template <class M>
class Maybe;

class Message {
public:
    // Its name in the schema, without the messages that it is nested in: "CListMail".
    TextView Name() const;

    // The bytes to send. Fields at their default take none; fields of a newer schema that were received go back
    // unchanged.
    Bytes Encode() const;
    size_t EncodedSize() const;

    // Take over what the other one has set: values replace mine, lists and maps grow, messages inside are merged.
    // Both must be of one type.
    void Merge(const Message& other);

    // Put a copy of the message into the one-of member named like it; false when there is none of that name.
    bool Place(const Message& member);

    // This message as what it really is, or null.
    template <class M>
    const M* As() const {
        return type == &M::Schema ? static_cast<const M*>(this) : nullptr;
    }
    template <class M>
    M* As() {
        return type == &M::Schema ? static_cast<M*>(this) : nullptr;
    }

    // Equal are two messages of one type with equal fields, floats compared by their bits.
    friend bool operator==(const Message& a, const Message& b);
    uint64_t Hash() const;

    // The same notice for every message: what they hold is not for logs.
    Text ToText() const;

protected:
    explicit Message(const MessageType& type) : type(&type) {}
    Message(const Message&) = default;
    Message(Message&&) = default;
    Message& operator=(const Message&) = default;
    Message& operator=(Message&&) = default;
    ~Message() = default;

private:
    template <class M>
    friend Maybe<M> Decode(BytesView bytes);
    friend Maybe<Message> Decode(TextView name, BytesView bytes);
    bool Read(BytesView bytes);  // on top of what is here

    friend class MessageHolder;
    friend struct MessageAccess;
    const MessageType* type;
    Boxed<Bytes> unknown;  // fields that the schema does not know, as received; none without any
};

// What Maybe and OneOf share: a message of any type, or none. Copies are deep.
class MessageHolder {
public:
    explicit operator bool() const { return held; }

protected:
    MessageHolder() = default;
    explicit MessageHolder(const Message& message);  // a copy
    MessageHolder(const MessageHolder& other);
    MessageHolder(MessageHolder&& other) noexcept : held(std::exchange(other.held, nullptr)) {}
    MessageHolder& operator=(const MessageHolder& other) { return *this = MessageHolder(other); }
    MessageHolder& operator=(MessageHolder&& other) noexcept {
        std::swap(held, other.held);
        return *this;
    }
    ~MessageHolder();

    void Renew(const MessageType& type);  // hold one of this type, with all fields at their default
    Message& Present() const;             // raises an error when there is none
    Message* held = nullptr;

    friend struct MessageAccess;
};

// One message, or none: a field that may be absent. Reading through none raises an error, so ask first.
template <class M>
class Maybe : public MessageHolder {
public:
    Maybe() = default;
    Maybe(std::nullptr_t) {}
    Maybe(const M& message) : MessageHolder(message) {}
    template <class Other>
        requires(!std::is_same_v<M, Other> && std::is_base_of_v<M, Other>)
    Maybe(Maybe<Other> other) : MessageHolder(std::move(other)) {}

    const M* operator->() const { return &**this; }
    M* operator->() { return &**this; }
    const M& operator*() const { return static_cast<const M&>(Present()); }
    M& operator*() { return static_cast<M&>(Present()); }

    // The message, made with all fields at their default if there was none.
    M& Make() {
        if (!held) Renew(M::Schema);
        return **this;
    }
};

// At most one message, of one of several types.
template <class... Members>
class OneOf : public MessageHolder {
    template <class M>
    static constexpr bool isMember = (std::is_same_v<M, Members> || ...);

public:
    OneOf() = default;
    OneOf(std::nullptr_t) {}
    template <class M>
        requires isMember<M>
    OneOf(const M& message) : MessageHolder(message) {}

    // The message if it is of this type, or null.
    template <class M>
        requires isMember<M>
    const M* As() const {
        return held ? held->As<M>() : nullptr;
    }
    template <class M>
        requires isMember<M>
    M* As() {
        return held ? held->As<M>() : nullptr;
    }

    // The message of this type, made with all fields at their default if there was none or one of another type.
    template <class M>
        requires isMember<M>
    M& Make() {
        if (!As<M>()) Renew(M::Schema);
        return *As<M>();
    }
};

// Read a message. None when the bytes are malformed.
template <class M>
Maybe<M> Decode(BytesView bytes) {
    Maybe<M> message;
    if (!message.Make().Read(bytes)) message = {};
    return message;
}
// The same by the name in the schema, for answers whose type follows from that of the request. None for an unknown name
// too.
Maybe<Message> Decode(TextView name, BytesView bytes);

}  // namespace engine
