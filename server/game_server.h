// The game's server, without its sockets: a request goes in, and a reply comes out. Listener puts it on a port, and
// tests/support/real_server.h behind a test's game. What it answers stands in server/endpoints/ (endpoint.h).
//
// Errors too are replies of status 200, or the game would lose their number. No token, receipt or save is logged.
#pragma once

#include "engine/base/fake_http.h"
#include "game/net/wire/endpoints.h"
#include "server/endpoint.h"
#include "server/faults.h"

namespace server {

constexpr size_t LargestBody = 4 << 20;  // also when it is unpacked

struct ServerSetup {
    Function<int64_t()> now;  // milliseconds since 1970
    Text folder;              // of the database; without one it lies in memory
    Signer signer;
};

class GameServer {
public:
    using Respond = Function<void(HttpReply)>;

    explicit GameServer(ServerSetup setup);

    // From any thread. Responds once: within the call, unless a fault holds the reply back.
    void Serve(const HttpRequest& request, Respond respond);
    // What was held back leaves, the latest first.
    void ReleaseHeld() { Release(held); }

    const ServerSetup setup;
    Faults faults;
    DataFiles data, content;

private:
    HttpReply Reply(const APIEntry* entry, const HttpRequest& request, Fault fault);
    Maybe<Message> Answer(const APIEntry* entry, const HttpRequest& request, Fault fault);
    Maybe<Message> ReadBody(const APIEntry& entry, const HttpRequest& request) const;
    void Spoil(HttpReply& reply, Fault fault) const;
    void Release(List<Function<void()>>& replies);

    Text apiSecret;
    std::mutex lock;  // for all below
    Database db;
    List<Function<void()>> held, swapped;
};

// What a request asks for, or null. Its address is a path, with or without a host before it.
const APIEntry* EntryFor(const HttpRequest& request);

// The folder of this program, beside which the build leaves server-data/ and the content.
Text ProgramFolder();

}  // namespace server
