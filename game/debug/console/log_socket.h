// Sends the log's errors to a TCP listener that the tester runs, each as its text and "___".
#pragma once

#include <atomic>

#include "engine/base/log.h"
#include "game/core/singletons.h"

namespace debug {

class LogSocket : public Singleton<LogSocket> {
public:
    static constexpr const char* ExampleAddress = "eg:127.0.0.1:21245";

    ~LogSocket() override { Close(); }

    // Connects to "host:port" and waits for that, or closes the connection that there is. The log tells how it went.
    void Switch(const Text& address);
    bool IsConnected() const { return socket >= 0; }

private:
    void Connect(const Text& host, int port);
    void Close();
    void OnLogByEngine(LogLevel level, TextView line);

    std::atomic<int> socket = -1;
    std::optional<LogTarget> outer;  // who hears the log behind it
};

}  // namespace debug
