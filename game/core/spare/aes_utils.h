// AES-CFB under the settings' _AesKey, with a new start vector for each message. Without that setting, and for a
// message shorter than its start vector, an Error is raised; a key of the wrong size is logged and gives none.
#pragma once

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace core::AESUtils {

// The first 16 bytes carry the start vector.
std::optional<Bytes> AESEncrypt(BytesView plain);

// What was enciphered, with its 1 to 16 bytes of padding still behind it.
std::optional<Bytes> AESDecryptBytes(BytesView encrypted);
Text AESDecrypt(BytesView encrypted);

}  // namespace core::AESUtils
