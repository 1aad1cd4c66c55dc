/*
 * Takes the requests that a test's game sends to the shipped address and hands them to a game
 * server in the same process, which plays its reply back on the same exchange.
 */
#include "tests/support/real_server.h"

#include "tests/support/fake_device.h"
#include "tests/support/fake_store.h"

namespace server {

constexpr const char* ShippedAddress = "//127.0.0.1:8470/";

// The clock asks for the current engine at each call, so it follows whichever game runs.
RealServer::RealServer(Text folder)
    : GameServer({.now = [this] { return Engine::Current().wallClock.UtcMs() + aheadMs; }, .folder = folder}) {}

void RealServer::Serve(TestGame& game) {
    game.server.Forward(ShippedAddress, line);
    game.native.results["getVersionCode"] = game.device.facts.versionCode;  // at 0 it would be asked to update
    game.store.makeReceipt = [this](const Text& id, const Text& transactionId) {
        return signer.Receipt({id, transactionId});
    };
}

Function<void(TestGame&)> RealServer::Serving() {
    return [this](TestGame& game) { Serve(game); };
}

void RealServer::Line::Begin(std::shared_ptr<HttpExchange> exchange) {
    if (exchange->request.method != "POST") return FakeHttp::Play(exchange, {.status = 404, .delay = 0});
    // Counted before the server answers, so Count doesn't depend on the reply.
    if (const APIEntry* entry = EntryFor(exchange->request)) ++server.counts[entry->request];
    server.Serve(exchange->request, [exchange](HttpReply reply) { FakeHttp::Play(exchange, std::move(reply)); });
}

}  // namespace server
