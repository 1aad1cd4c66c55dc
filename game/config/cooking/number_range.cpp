/*
 * Strips the brackets, splits at the comma and parses both parts: "[1011,1033]" gives 1011 and
 * 1033.
 */
#include "game/config/cooking/number_range.h"

#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace config {

NumberRange NumberRange::Parse(TextView text) {
    List<Text> pieces = Split(Replace(Replace(text, "[", ""), "]", ""), ",");
    std::optional<int> start = ParseInt(pieces[0]);
    // A lone number leaves the end unset and so raises the error below.
    std::optional<int> end = pieces.size() > 1 ? ParseInt(pieces[1]) : std::nullopt;
    if (!start || !end) throw Error(Format("\"{0}\" is no range of two numbers", text));
    return {*start, *end};
}

}  // namespace config
