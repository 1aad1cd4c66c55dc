// Raw bytes. They are kept and passed like text, so that what was read, received or unpacked goes into any operation
// that takes a text, and back, without a conversion.
#pragma once

#include <string>
#include <string_view>

namespace engine {

using Bytes = std::string;
using BytesView = std::string_view;

}  // namespace engine
