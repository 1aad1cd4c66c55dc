/*
 * Splits UTF-16 units into bytes and joins them again.
 */
#include "game/core/ciphers/utf16_bytes.h"

#include "engine/base/strings.h"

namespace core {

Bytes ToUtf16Bytes(TextView text) {
    Bytes bytes;
    // The unit 20AC becomes the bytes AC 20.
    for (char16_t unit : ToUtf16(text)) bytes += {static_cast<char>(unit), static_cast<char>(unit >> 8)};
    return bytes;
}

Text FromUtf16Bytes(BytesView bytes, std::endian order) {
    std::u16string units;
    // An odd last byte is dropped.
    for (size_t i = 0; i + 1 < bytes.size(); i += 2) {
        // Unsigned, so that a byte above 7F doesn't spread its sign into the other half of the
        // unit.
        uint8_t first = bytes[i], second = bytes[i + 1];
        units += static_cast<char16_t>(order == std::endian::little ? second << 8 | first : first << 8 | second);
    }
    return FromUtf16(units);
}

}  // namespace core
