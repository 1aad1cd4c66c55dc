/*
 * Puts itself in front of the engine's log target while a TCP connection lasts, hands the lines on
 * to the target behind it and sends the errors to the listener. Switch closes what is open, or
 * else parses an address and calls Connect, which hooks into the log only once the connection
 * stands. A failed send drops the socket but keeps the hook until the next Close.
 */
#include "game/debug/console/log_socket.h"

#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstring>

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/core/utils/string_utils.h"

namespace debug {

void LogSocket::Switch(const Text& address) {
    bool wasConnected = IsConnected();
    // Runs even when unconnected, since a failed send leaves the log hook in place without a
    // socket.
    Close();
    if (wasConnected) return LogInfo("已关闭socket连接");
    List<Text> parts = StringUtils::TryParse(address, ':');
    if (Contains(address, "eg") || parts.size() != 2) return LogInfo("请正确输入socket地址！");
    std::optional<int> port = ParseInt(parts[1]);
    if (!port) return LogInfo(Text("地址格式输入有误或服务未打开:") + parts[1]);
    Connect(parts[0], *port);
}

void LogSocket::Connect(const Text& host, int port) {
    auto fail = [](const char* why) {
        LogInfo(Text("Socket连接失败，请检查地址是否有误或服务是否开启然后重试:") + why);
    };
    addrinfo wanted{.ai_family = AF_INET, .ai_socktype = SOCK_STREAM}, *found = nullptr;
    if (int problem = getaddrinfo(host.Chars(), ToText(port).Chars(), &wanted, &found))
        return fail(gai_strerror(problem));
    socket = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    // The error code is copied at once, as the cleanup calls below may overwrite errno.
    int problem = connect(socket, found->ai_addr, found->ai_addrlen) == 0 ? 0 : errno;
    freeaddrinfo(found);
    if (problem) {
        Close();
        return fail(std::strerror(problem));
    }

    auto hear = [](void* self, LogLevel level, TextView line) {
        static_cast<LogSocket*>(self)->OnLogByEngine(level, line);
    };
    outer = SetLogTarget({hear, this});
    LogInfo("已建立socket连接");
}

void LogSocket::Close() {
    if (IsConnected()) close(socket.exchange(-1));
    if (!outer) return;
    // The one behind it may have ended meanwhile, and put another in its place.
    if (LogTarget present = SetLogTarget(*outer); present.owner != this) SetLogTarget(present);
    outer.reset();
}

void LogSocket::OnLogByEngine(LogLevel level, TextView line) {
    if (outer && outer->sink) outer->sink(outer->owner, level, line);
    if (level != LogLevel::Error || !IsConnected()) return;
    // An error "boom" goes out as "boom___" and a line feed.
    std::string message = std::string(line) + "___\n";
    if (send(socket, message.data(), message.size(), MSG_NOSIGNAL) < 0) close(socket.exchange(-1));
}

}  // namespace debug
