/*
 * Packs before enciphering, since enciphered bytes hardly shrink, and undoes the two in reverse
 * order.
 */
#include "game/net/wire/bodies.h"

#include "engine/base/ciphers.h"

namespace net {

constexpr size_t LongestUnpackedBody = 1024;

WireBody ToWire(BytesView secret, BytesView message, bool mayPack) {
    bool isPacked = mayPack && message.size() > LongestUnpackedBody;
    std::optional<Bytes> bytes = isPacked ? Rc4(secret, Gzip(message)) : Rc4(secret, message);
    if (!bytes) throw Error("There is no API secret");
    return {std::move(*bytes), isPacked};
}

std::optional<Bytes> FromWire(BytesView secret, BytesView body, bool isPacked, size_t limit) {
    std::optional<Bytes> plain = Rc4(secret, body);
    // An empty body skips Gunzip, and the limit is not applied to one that came unpacked.
    return plain && isPacked && !plain->empty() ? Gunzip(*plain, limit) : plain;
}

}  // namespace net
