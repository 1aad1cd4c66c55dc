// The light cipher of bundles: four key bytes from a secret and the file's length. The tool that packs bundles uses it
// too, so it stands on the engine alone.
#pragma once

#include <cstdint>

#include "engine/base/bytes.h"
#include "engine/base/error.h"
#include "engine/base/strings.h"

namespace assets {

class BundleKeys {
public:
    // Raises an Error for a secret of less than 16 letters, or one that gives a divisor of 0.
    BundleKeys(engine::TextView secret, int64_t fileLength) {
        std::u16string letters = engine::ToUtf16(secret);
        if (letters.size() < 16) throw engine::Error("EnhancedEncryptionSecret must be 16 letters long or more");
        k1 = KeyByte(&letters[0], fileLength, {48271, 11939, 251, 127});
        k2 = KeyByte(&letters[4], fileLength, {69621, 30011, 241, 113});
        a1 = KeyByte(&letters[8], fileLength, {40692, 77023, 239, 109});
        a2 = KeyByte(&letters[12], fileLength, {16807, 52361, 233, 107});
    }

    // In place, wherever in the file the bytes stand.
    void Decrypt(char* bytes, size_t count) const {
        for (char* b = bytes; b < bytes + count; ++b) *b = char(a2 + (k2 ^ (a1 + (*b ^ k1))));
    }
    void Encrypt(char* bytes, size_t count) const {
        for (char* b = bytes; b < bytes + count; ++b) *b = char(k1 ^ ((k2 ^ (*b - a2)) - a1));
    }

    // A whole bundle as it is stored.
    static engine::Bytes Enciphered(engine::TextView secret, engine::Bytes bundle) {
        BundleKeys(secret, int64_t(bundle.size())).Encrypt(bundle.data(), bundle.size());
        return bundle;
    }

private:
    struct Constants {
        int64_t multiplier, addend, firstModulus, secondModulus;
    };
    static uint8_t KeyByte(const char16_t* four, int64_t fileLength, Constants constants) {
        int64_t divisor = (four[0] + four[1]) % constants.firstModulus;
        if (divisor == 0) throw engine::Error("EnhancedEncryptionSecret gives no key: choose another");
        return uint8_t((fileLength * constants.multiplier + constants.addend) % divisor +
                       (four[2] + four[3]) % constants.secondModulus);
    }

    uint8_t k1, k2, a1, a2;
};

}  // namespace assets
