// The real game server behind a test's games, without sockets: a reply comes in the frame after its request.
//
//     RealServer server;
//     RunningGame phone(server.Serving());             // or server.Serve(game) for one that runs already
//     server.faults.Add("UpdateProfile=drop,times=1");
//     server.data.Put("config/Settings.json", "{}");
//
// It keeps its players over the games' restarts, and must outlive the games. Its clock is that of the game which asks.
// Two devices take turns, since only one engine runs at a time: phone.engine.reset(), later phone.Restart().
#pragma once

#include "server/game_server.h"
#include "tests/support/test_game.h"

namespace server {

class RealServer : public GameServer {
public:
    // With a folder of the machine it keeps its database and writes its files there.
    explicit RealServer(Text folder = {});

    void Serve(TestGame& game);
    using GameServer::Serve;
    Function<void(TestGame&)> Serving();

    // How many requests of this name have come: Count("CLogin").
    int Count(TextView request) const { return counts.Get(request); }

    const Signer& signer = setup.signer;
    int64_t aheadMs = 0;  // of the game's clock

private:
    struct Line : HttpTransport {
        explicit Line(RealServer& server) : server(server) {}
        void Begin(std::shared_ptr<HttpExchange> exchange) override;
        RealServer& server;
    } line{*this};
    Map<Text, int> counts;
};

}  // namespace server

using server::RealServer;
