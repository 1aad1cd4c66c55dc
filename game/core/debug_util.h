// The game's one way into the log: DebugUtil::LogError("No row {0} in {1}", id, table). Where nobody hears the log, as
// in release builds, nothing is formatted. No call here can fail or stops a flow.
#pragma once

#include <source_location>

#include "engine/base/format.h"
#include "engine/base/log.h"
#include "game/rooms.h"

namespace core {

class DebugUtil {
public:
    inline static std::atomic<bool> LogEnable = true;

    // A message whose braces are no placeholders, such as a JSON text, is written as it stands.
    template <class... Args>
    static void Log(TextView message, const Args&... args) {
        Write(LogLevel::Info, {}, message, {FormatArg(args)...});
    }
    template <class... Args>
    static void LogWarning(TextView message, const Args&... args) {
        Write(LogLevel::Warning, {}, message, {FormatArg(args)...});
    }
    template <class... Args>
    static void LogError(TextView message, const Args&... args) {
        Write(LogLevel::Error, {}, message, {FormatArg(args)...});
    }

    // These two report and return.
    static void Assert(bool test, TextView assertString);
    template <class... Args>
    static void ThrowException(TextView message, const Args&... args) {
        Write(LogLevel::Error, "[fatal] ", message, {FormatArg(args)...});
    }

    // Lines that stand out by a tag, the first three with the name of their caller.
    static void LogG(TextView message, std::source_location caller = std::source_location::current());
    static void LogP(TextView message, std::source_location caller = std::source_location::current());
    static void LogY(TextView message, std::source_location caller = std::source_location::current());
    template <class... Args>
    static void LogPjTransTip(TextView message, const Args&... args) {
        Write(LogLevel::Info, "[tip] ", message, {FormatArg(args)...});
    }

private:
    static void Write(LogLevel level, TextView tag, TextView message, std::initializer_list<FormatArg> args);
};

}  // namespace core
