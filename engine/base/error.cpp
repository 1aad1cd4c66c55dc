/*
 * Builds one log line from the exception in flight, adding file and line for an Error.
 */
#include "engine/base/error.h"

#include <exception>

#include "engine/base/log.h"

namespace engine {

void LogCaught(TextView what) {
    std::string line(what);
    try {
        // Throws the current exception again to learn its type; outside a catch block this ends
        // the program.
        throw;
    } catch (const Error& error) {
        TextView file = error.Place().file_name();
        line.append(": ").append(error.Message()).append(" (").append(file);
        line.append(":").append(std::to_string(error.Place().line())).append(")");
    } catch (const std::exception& error) {
        line.append(": ").append(error.what());
    } catch (...) {
        line.append(": unknown error");
    }
    LogError(line);
}

}  // namespace engine
