/*
 * Writes the log lines behind DebugUtil's templates. They all pass through Write, which formats a
 * message only while logging is enabled and somebody hears it.
 */
#include "game/core/debug_util.h"

namespace core {

static Text FilledOrAsItStands(TextView message, std::initializer_list<FormatArg> args) {
    // With nothing to fill in, the text bypasses the formatter.
    if (args.size() == 0) return message;
    try {
        return FormatList(message, args.begin(), args.size());
    } catch (const Error&) {
        return message;
    }
}

void DebugUtil::Write(LogLevel level, TextView tag, TextView message, std::initializer_list<FormatArg> args) {
    if (LogEnable && IsLogHeard()) LogLine(level, tag + FilledOrAsItStands(message, args));
}

void DebugUtil::Assert(bool test, TextView assertString) {
    if (!test) Write(LogLevel::Error, "[assert] ", assertString, {});
}

void DebugUtil::LogG(TextView message, std::source_location caller) {
    // The message goes in as an argument and not as part of the format, so its own braces are not
    // taken for placeholders.
    Log("[G] {0}: {1}", caller.function_name(), message);
}

void DebugUtil::LogP(TextView message, std::source_location caller) {
    Log("[P] {0}: {1}", caller.function_name(), message);
}

void DebugUtil::LogY(TextView message, std::source_location caller) {
    Log("[Y] {0}: {1}", caller.function_name(), message);
}

}  // namespace core
