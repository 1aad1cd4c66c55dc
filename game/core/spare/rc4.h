// The stream cipher of the game server's request and answer bodies. An empty key raises an Error.
#pragma once

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace core::RC4 {

Bytes Encrypt(BytesView key, BytesView data);
Bytes Decrypt(BytesView key, BytesView data);

// Key and text count as UTF-16, and what is enciphered is written in Base64.
Text EncryptText(TextView key, TextView data);
Text DecryptText(TextView key, TextView data);

}  // namespace core::RC4
