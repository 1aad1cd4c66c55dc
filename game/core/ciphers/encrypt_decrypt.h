// The cipher of the short configuration texts that are shipped: AES-128-ECB under the settings' PluginConfigKey. What
// doesn't decipher raises an Error.
#pragma once

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace core::EncryptDecrypt {

// To and from Base64; none for an empty text.
Text Encrypt(TextView input);
Text Decrypt(TextView input);

Bytes EncryptBytes(BytesView input);
Bytes DecryptBytes(BytesView input);

}  // namespace core::EncryptDecrypt
