// Text as UTF-16, two bytes a unit.
#pragma once

#include <bit>

#include "engine/base/bytes.h"
#include "game/rooms.h"

namespace core {

// The low byte first.
Bytes ToUtf16Bytes(TextView text);
Text FromUtf16Bytes(BytesView bytes, std::endian order = std::endian::little);

}  // namespace core
