// A GameServer on a port of 127.0.0.1, for as long as this lives.
#pragma once

#include <memory>

#include "server/game_server.h"

namespace server {

class Listener {
public:
    // Listens when this returns; port 0 takes a free one. The files of `resources`, if there is such a folder, are
    // served under /resources/. The faces of the demo friends are at /pictures/ID/picture.
    explicit Listener(GameServer& server, int port = 0, const Text& resources = {});
    // Waits for the connections that are open.
    ~Listener();

    // "http://127.0.0.1:40123"
    Text Address() const;

private:
    struct Sockets;
    std::unique_ptr<Sockets> sockets;
};

}  // namespace server
