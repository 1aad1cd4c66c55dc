// What carries requests: the network, or a test's hand (fake_http.h).
#pragma once

#include <atomic>
#include <chrono>
#include <condition_variable>
#include <memory>
#include <mutex>

#include "engine/base/http.h"

namespace engine {

// One request on its way. The transport reports here, from any thread; the game hears of it in the main thread.
class HttpExchange : public std::enable_shared_from_this<HttpExchange> {
public:
    HttpExchange(HttpRequest request, Http::Listener done, Http::Listener received);
    const HttpRequest request;

    // For the transport: the head, any number of pieces of the body, the end. Whatever follows an end counts nothing.
    void Answer(int status, std::vector<HttpHeader> headers);
    void Receive(BytesView bytes);
    void End(HttpState state, TextView error = {});
    bool IsWanted() const { return isWanted; }  // no: stop, nobody listens
    // Until then at most.
    void AwaitEnd(std::chrono::steady_clock::time_point latest);
    bool IsFull() const;  // hold back: the game is behind with taking what has come

    // For the game.
    void Abort();
    void Dispose();

private:
    void EndHeld(HttpState state, TextView error);
    void PostDelivery();
    void Deliver();
    bool TakeBatch(HttpAnswer& batch);

    const bool isStreamed;
    Http::Listener done, received;  // for the main thread
    bool isOver = false;            // the end was heard
    std::atomic<bool> isWanted = true;
    std::condition_variable ended;
    mutable std::mutex lock;  // for all below
    HttpAnswer answer;
    int64_t bytesReceived = 0;
    bool hasEnded = false, isDeliveryPosted = false;
};

class HttpTransport {
public:
    virtual ~HttpTransport() = default;
    virtual void Begin(std::shared_ptr<HttpExchange> exchange) = 0;
};

// The network.
std::unique_ptr<HttpTransport> NetworkTransport();

}  // namespace engine
