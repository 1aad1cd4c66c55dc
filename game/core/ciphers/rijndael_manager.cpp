/*
 * Enciphers and deciphers text and bytes with AES-CBC, under a key and IV decoded once from the
 * settings. The public methods pass through Encrypt and Decrypt, which check input, key and IV
 * before the cipher runs. EncryptStringToBase64 makes that check itself, because its cipher call
 * writes Base64 directly.
 */
#include "game/core/ciphers/rijndael_manager.h"

#include "engine/base/ciphers.h"
#include "game/core/ciphers/utf16_bytes.h"
#include "game/core/settings/configuration_controller.h"

namespace core {

constexpr BytesView Utf8Mark = "\xEF\xBB\xBF", Utf16LittleMark = "\xFF\xFE", Utf16BigMark = "\xFE\xFF";

// Serves both the Bytes and the Text result. Empty keys are caught earlier by RequireInput, so
// what fails here is put down to a wrong length.
template <class Enciphered>
static Enciphered Required(std::optional<Enciphered> enciphered) {
    if (!enciphered) throw Error("Key or IV has the wrong size");
    return std::move(*enciphered);
}

// A setting that isn't Base64 becomes an empty key or IV. Construction still succeeds, and the
// Error comes at the first use.
RijndaelManager::RijndaelManager()
    : RijndaelKey(FromBase64(ConfigurationController::Instance().RijndaelKey).value_or("")),
      RijndaelIV(FromBase64(ConfigurationController::Instance().RijndaelIV).value_or("")) {}

Bytes RijndaelManager::EncryptStringToBytes(TextView plainText) const { return Encrypt(plainText, "plainText"); }

Text RijndaelManager::EncryptStringToBase64(TextView plainText) const {
    RequireInput(plainText, "plainText");
    return Required(AesCbcEncipherToBase64(RijndaelKey, RijndaelIV, plainText));
}

Text RijndaelManager::DecryptStringFromBytes(BytesView cipherText) const {
    Bytes plain = Decrypt(cipherText, "cipherText");
    if (plain.starts_with(Utf8Mark)) return plain.substr(Utf8Mark.size());
    // The bytes FF FE 41 00 give "A", and so do FE FF 00 41 through the next line. Without a mark
    // the bytes are returned as they are.
    if (plain.starts_with(Utf16LittleMark)) return FromUtf16Bytes(plain.substr(Utf16LittleMark.size()));
    if (plain.starts_with(Utf16BigMark)) return FromUtf16Bytes(plain.substr(Utf16BigMark.size()), std::endian::big);
    return plain;
}

Bytes RijndaelManager::EncryptBytesToBytes(BytesView plainBytes) const { return Encrypt(plainBytes, "plainBytes"); }

Bytes RijndaelManager::DecryptBytesFromBytes(BytesView cipherBytes) const {
    return Decrypt(cipherBytes, "cipherBytes");
}

Bytes RijndaelManager::Encrypt(BytesView plain, TextView argument) const {
    RequireInput(plain, argument);
    return Required(AesCbcEncipher(RijndaelKey, RijndaelIV, plain));
}

Bytes RijndaelManager::Decrypt(BytesView enciphered, TextView argument) const {
    RequireInput(enciphered, argument);
    std::optional<Bytes> plain = AesCbcDecipher(RijndaelKey, RijndaelIV, enciphered);
    if (!plain) throw Error(Format("{0} is damaged, or was made with another key", argument));
    return std::move(*plain);
}

void RijndaelManager::RequireInput(BytesView input, TextView argument) const {
    // The input is checked first, so when the key is missing too, the message names the input.
    if (input.empty()) throw Error(Format("{0} is empty", argument));
    if (RijndaelKey.empty()) throw Error("Key is empty");
    if (RijndaelIV.empty()) throw Error("IV is empty");
}

}  // namespace core
