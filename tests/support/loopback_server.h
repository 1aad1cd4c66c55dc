// A real server on this machine, which answers one connection after the other in a thread of its own:
//
//     LoopbackServer server([](int connection, const std::string& request) { SendAll(connection, "HTTP/1.1 …"); });
//     http.Send({.address = server.base + "/file"}, …);
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <string>
#include <thread>

#include "engine/base/function.h"
#include "engine/base/text.h"

namespace engine {

// The constructor opens the port and starts the thread, and Serve then handles one connection at a
// time until the destructor ends it. The answerer runs on that thread, so what it shares with the
// test needs guarding.
class LoopbackServer {
public:
    using Answerer = Function<void(int connection, const std::string& request)>;
    explicit LoopbackServer(Answerer answer) : answer(answer) {
        // Port 0 lets the system pick a free one; getsockname reads it back for `base`, and so has
        // to follow bind.
        sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 8);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        base = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { Serve(); });
    }
    ~LoopbackServer() {
        // On Linux this makes the waiting accept fail, which ends Serve. The listener is closed
        // only after the join, so that the thread never uses a closed descriptor.
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
    }
    Text base;

private:
    void Serve() {
        // The loop closes each connection itself, so the answerer must leave it open.
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0; close(connection)) {
            timeval patience{.tv_sec = 3, .tv_usec = 0};
            setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
            setsockopt(connection, SOL_SOCKET, SO_SNDTIMEO, &patience, sizeof patience);
            std::string request;
            char block[4096];
            while (!IsWhole(request)) {
                ssize_t count = recv(connection, block, sizeof block, 0);
                // The other side has closed, an error came or 3 s passed in silence. The answerer
                // still gets what has arrived, perhaps nothing.
                if (count <= 0) break;
                request.append(block, size_t(count));
            }
            answer(connection, request);
        }
    }
    static bool IsWhole(const std::string& request) {
        size_t end = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
        if (end == std::string::npos) return false;
        // 16 is the length of "Content-Length: ", and a match after the headers belongs to the
        // body and is ignored. With a length of 5, the request is whole 9 bytes past `end`: 4 for
        // the blank line and 5 for the body.
        size_t body = length < end ? std::stoul(request.substr(length + 16)) : 0;
        return request.size() >= end + 4 + body;
    }
    int listener = socket(AF_INET, SOCK_STREAM, 0);
    Answerer answer;
    std::thread thread;
};

// False when the other side has gone.
inline bool SendAll(int connection, TextView bytes) {
    while (!bytes.empty()) {
        // One send may take only part of the bytes, hence the loop. Without MSG_NOSIGNAL, writing
        // to a closed connection would raise SIGPIPE, which ends the process by default.
        ssize_t sent = send(connection, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (sent <= 0) return false;
        bytes.remove_prefix(size_t(sent));
    }
    return true;
}

}  // namespace engine
