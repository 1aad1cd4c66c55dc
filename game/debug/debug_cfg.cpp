/*
 * Turns typed texts into numbers or an Error that quotes the text, and runs commands so that such
 * an Error ends in the log.
 */
#include "game/debug/debug_cfg.h"

#include "engine/base/error.h"
#include "engine/base/numbers.h"
#include "game/core/debug_util.h"

namespace debug {

template <class Number>
static Number OrRefuse(std::optional<Number> number, TextView text) {
    if (!number) throw Error(Format("\"{0}\" is not the number that is wanted here", text));
    return *number;
}

int WholeNumber(TextView text) { return OrRefuse(ParseInt(text), text); }

float DecimalNumber(TextView text) { return OrRefuse(ParseFloat(text), text); }

bool RunLogged(const Function<void()>& command) {
    try {
        command();
        // Reached only without an Error; exceptions of other types pass on to the caller.
        return true;
    } catch (const Error& error) {
        DebugUtil::LogError("{0}", error.Message());
        return false;
    }
}

}  // namespace debug
