// The engine's log: one line a happening, heard by whoever asks. Tokens, receipts, saves and keys never go in.
#pragma once

#include "engine/base/text.h"

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Write one line. With Format: LogWarning(Format("No sprite \"{0}\" in atlas \"{1}\"", sprite, atlas)).
void LogLine(LogLevel level, TextView line);
void LogInfo(TextView line);
void LogWarning(TextView line);
void LogError(TextView line);
// The same line once only, however often it comes: for what is missing and asked for in every frame.
void LogOnce(LogLevel level, TextView line);

// Who hears the log. The present one is asked first, from the thread that logs; what it logs itself is dropped.
// Off, the default of release builds, is no sink. Returns the previous one.
using LogSink = void (*)(void* owner, LogLevel level, TextView line);
struct LogTarget {
    LogSink sink = nullptr;
    void* owner = nullptr;
};
LogTarget SetLogTarget(LogTarget target);
bool IsLogHeard();
LogTarget ConsoleLog();  // "HH:mm:ss.fff " in front, to standard error

}  // namespace engine
