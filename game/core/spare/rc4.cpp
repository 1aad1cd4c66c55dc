/*
 * Enciphers and deciphers with RC4, which combines the data with a key stream by XOR, so that the
 * same step serves both directions. The text functions wrap it: UTF-16 bytes go in and Base64
 * comes out, or the reverse.
 */
#include "game/core/spare/rc4.h"

#include "engine/base/ciphers.h"
#include "game/core/ciphers/utf16_bytes.h"

namespace core::RC4 {

Bytes Encrypt(BytesView key, BytesView data) {
    std::optional<Bytes> enciphered = Rc4(key, data);
    if (!enciphered) throw Error("RC4 needs a key");
    return std::move(*enciphered);
}

Bytes Decrypt(BytesView key, BytesView data) { return Encrypt(key, data); }

Text EncryptText(TextView key, TextView data) { return Base64(Encrypt(ToUtf16Bytes(key), ToUtf16Bytes(data))); }

Text DecryptText(TextView key, TextView data) {
    std::optional<Bytes> enciphered = FromBase64(data);
    if (!enciphered) throw Error("What RC4 is to decipher is no Base64");
    return FromUtf16Bytes(Decrypt(ToUtf16Bytes(key), *enciphered));
}

}  // namespace core::RC4
