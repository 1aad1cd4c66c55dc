// As long as it lives, the whole log goes into a file, and only what matters to the console.
#pragma once

#include <cstdio>

#include "engine/base/log.h"

namespace engine {

class LogFile {
public:
    // The path is one of the machine. What the file held is kept once, with ".old" behind its name. A file that can't
    // be written is told on the console, and the rest goes on.
    LogFile(const Text& path, LogLevel leastOnConsole);
    ~LogFile();
    LogFile(const LogFile&) = delete;

private:
    void Write(LogLevel level, TextView line) const;

    std::FILE* file;
    const LogLevel leastOnConsole;
    LogTarget outer;
};

}  // namespace engine
