/*
 * Hands each line to one replaceable target, in the thread that logs. The target is copied under
 * the lock but called outside it, so a sink may call the log's own functions without a deadlock.
 * Lines for once only are remembered in a set until the target changes.
 */
#include "engine/base/log.h"

#include <cstdio>
#include <ctime>
#include <mutex>
#include <unordered_set>

namespace engine {

namespace {

std::mutex logLock;
LogTarget logTarget = ConsoleLog();
// Never deleted, so code that logs while statics are being destroyed still finds it.
std::unordered_set<std::string>* linesLoggedOnce = new std::unordered_set<std::string>;

}  // namespace

bool IsLogHeard() {
    std::lock_guard lock(logLock);
    return logTarget.sink;
}

void LogLine(LogLevel level, TextView line) {
    LogTarget target;
    {
        std::lock_guard lock(logLock);
        target = logTarget;
    }
    // A listener that logs would hear itself without end.
    thread_local bool isBeingHeard = false;
    // Without a sink the exchange isn't reached, so the flag stays false and the thread is heard
    // once a sink is set.
    if (!target.sink || std::exchange(isBeingHeard, true)) return;
    target.sink(target.owner, level, line);
    isBeingHeard = false;
}

void LogInfo(TextView line) { LogLine(LogLevel::Info, line); }
void LogWarning(TextView line) { LogLine(LogLevel::Warning, line); }
void LogError(TextView line) { LogLine(LogLevel::Error, line); }

void LogOnce(LogLevel level, TextView line) {
    {
        std::lock_guard lock(logLock);
        // The level isn't part of the key: a text logged as a warning isn't repeated as an error.
        // The lock must be released before LogLine takes it again.
        if (!linesLoggedOnce->emplace(line).second) return;
    }
    LogLine(level, line);
}

LogTarget SetLogTarget(LogTarget target) {
    std::lock_guard lock(logLock);
    linesLoggedOnce->clear();
    return std::exchange(logTarget, target);
}

LogTarget ConsoleLog() {
    return {[](void* stream, LogLevel level, TextView line) {
                timespec now;
                std::timespec_get(&now, TIME_UTC);
                tm local;
                localtime_r(&now.tv_sec, &local);
                const char* mark = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
                // The length goes along because a view need not end in a zero.
                std::fprintf(static_cast<std::FILE*>(stream), "%02d:%02d:%02d.%03d %s%.*s\n", local.tm_hour,
                             local.tm_min, local.tm_sec, static_cast<int>(now.tv_nsec / 1000000), mark,
                             static_cast<int>(line.size()), line.data());
            },
            stderr};
}

}  // namespace engine
