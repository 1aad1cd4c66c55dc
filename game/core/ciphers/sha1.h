// The SHA-1 digest of a text, as text.
#pragma once

#include "engine/base/ciphers.h"
#include "game/rooms.h"

namespace core::Sha1 {

inline Text Hash(TextView text) { return Base64(engine::Sha1(text)); }
// In lower-case hexadecimal digits, as the login's checksum is written.
inline Text HashEx(TextView text) { return Hex(engine::Sha1(text)); }

}  // namespace core::Sha1
