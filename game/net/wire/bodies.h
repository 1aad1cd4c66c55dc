// A message's bytes on the wire, in both directions: packed where that pays, then enciphered with the API secret.
// Any thread may call these.
#pragma once

#include <optional>

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace net {

struct WireBody {
    Bytes bytes;
    bool isPacked = false;  // the header "x-gzip"
};

WireBody ToWire(BytesView secret, BytesView message, bool mayPack);
// None when it is damaged, or unpacks to more than the limit.
std::optional<Bytes> FromWire(BytesView secret, BytesView body, bool isPacked, size_t limit);

}  // namespace net
