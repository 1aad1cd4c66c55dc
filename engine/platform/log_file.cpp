#include "engine/platform/log_file.h"

#include <filesystem>

namespace engine {

static std::FILE* BeginLogFile(const Text& path) {
    std::error_code toldByOpen;
    std::filesystem::create_directories(std::filesystem::path(path.View()).parent_path(), toldByOpen);
    std::filesystem::rename(path.View(), (path + ".old").View(), toldByOpen);
    std::FILE* file = std::fopen(path.Chars(), "we");
    if (file) std::setvbuf(file, nullptr, _IOLBF, BUFSIZ);  // the last lines before a crash are the ones that count
    return file;
}

LogFile::LogFile(const Text& path, LogLevel leastOnConsole) : file(BeginLogFile(path)), leastOnConsole(leastOnConsole) {
    auto write = [](void* self, LogLevel level, TextView line) { static_cast<LogFile*>(self)->Write(level, line); };
    outer = SetLogTarget({write, this});
    if (!file) LogWarning("The log can't be written to " + path);
}

LogFile::~LogFile() {
    SetLogTarget(outer);
    if (file) std::fclose(file);
}

void LogFile::Write(LogLevel level, TextView line) const {
    // The console's form, in whichever stream its owner is.
    if (file) ConsoleLog().sink(file, level, line);
    if (level >= leastOnConsole) ConsoleLog().sink(stderr, level, line);
}

}  // namespace engine
