// Small conversions of texts that the readers of configurations share.
#pragma once

#include "engine/base/format.h"
#include "engine/base/pattern.h"
#include "game/core/utils/string_utils.h"

namespace CommonUtils {

using core::StringUtils::StringToInt;
using core::StringUtils::StringToIntList;
using engine::IsEmail;

template <class... Args>
Text ConnectString(TextView format, const Args&... args) {
    return Format(format, args...);
}

Text FirstCharToUpper(TextView text);

// The application's, as the assets' settings have it; 0, with a line in the log, if that is no number.
int GetVersionCode();

}  // namespace CommonUtils
