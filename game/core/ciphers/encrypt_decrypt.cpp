/*
 * Enciphers and deciphers with AES-ECB under PluginConfigKey, which is read from the settings at
 * each call. The text pair wraps the byte pair in Base64, and Required turns a cipher's missing
 * result into an Error, so callers get either bytes or an exception.
 */
#include "game/core/ciphers/encrypt_decrypt.h"

#include "engine/base/ciphers.h"
#include "game/core/settings/configuration_controller.h"

namespace core::EncryptDecrypt {

static Bytes Required(std::optional<Bytes> bytes, const char* otherwise) {
    if (!bytes) throw Error(otherwise);
    return std::move(*bytes);
}

Text Encrypt(TextView input) { return input.empty() ? Text() : Base64(EncryptBytes(input)); }

Text Decrypt(TextView input) {
    // Returns before the key is needed, as Encrypt does.
    if (input.empty()) return {};
    return DecryptBytes(Required(FromBase64(input), "The enciphered text is no Base64"));
}

Bytes EncryptBytes(BytesView input) {
    return Required(AesEcbEncipher(ConfigurationController::Instance().PluginConfigKey, input),
                    "PluginConfigKey must be 16 letters long");
}

Bytes DecryptBytes(BytesView input) {
    return Required(AesEcbDecipher(ConfigurationController::Instance().PluginConfigKey, input),
                    "The enciphered text is damaged, or was made with another key");
}

}  // namespace core::EncryptDecrypt
