// Texts made fit to stand in a web address.
#pragma once

#include "engine/base/text.h"

namespace engine {

// Percent-encoded: all but letters, digits and "-_.~", in capital hexadecimal digits: "a b/ü" gives "a%20b%2F%C3%BC".
Text EscapeUrl(TextView text);

// As web forms write it: a blank as "+", lower-case digits, and some more signs kept: "a b/ü" gives "a+b%2f%c3%bc".
Text EscapeForm(TextView text);

}  // namespace engine
