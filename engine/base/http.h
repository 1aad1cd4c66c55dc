// Requests over HTTP:
//
//     HttpRequest request{.method = "POST", .address = host + "/login", .body = packed};
//     request.SetHeader("x-token", token);
//     http.Send(std::move(request), [=](const HttpAnswer& answer) { ... });
//
// The answer comes to the main thread in a later frame, never inside Send, and exactly once, also on failure. The
// caller's window may be gone by then: capture a Ref and test it.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/function.h"
#include "engine/base/text.h"

namespace engine {

class Files;
class HttpExchange;
class HttpTransport;

struct HttpHeader {
    Text name, value;
};

struct HttpRequest {
    Text method = "GET";
    Text address;
    std::vector<HttpHeader> headers;  // sent in this order
    Bytes body;                       // an empty one is none
    int connectTimeout = 20;          // in whole seconds; 0 is no limit
    int timeout = 60;                 // for all of it, the last byte included
    int64_t mostBytes = 64 << 20;     // of the answer; one that goes on ends as if the connection were lost
    int fragmentSize = 0;             // for a body that is received in fragments, see Http::Send
    bool useCookies = false;
    bool readsFiles = false;  // never for an address from outside, see Http::Send
    bool useCache = false;    // keep a successful answer on the disk, and take the next one from there

    // Replaces one of this name, in any case.
    void SetHeader(TextView name, TextView value);
    // Ask for a part: these bytes, or all from the first one on. A server may ignore that and send everything, with
    // status 200 in place of 206: then the file starts anew.
    void SetRange(int64_t first, int64_t last = -1);
};

enum class HttpState { Finished, Error, Aborted, ConnectTimeout, Timeout };

struct HttpAnswer {
    HttpState state = HttpState::Finished;
    int status = 0;  // 0 when there is no answer
    std::vector<HttpHeader> headers;
    Bytes body;
    Text error;  // not empty when there is no answer, and for a status of 400 and above

    bool IsSuccess() const { return status >= 200 && status < 300; }
    // The first header of this name, in any case; none when there is none.
    Text Header(TextView name) const;
};

// A request that was sent.
class HttpCall {
public:
    HttpCall() = default;
    explicit HttpCall(std::shared_ptr<HttpExchange> exchange) : exchange(std::move(exchange)) {}
    void Abort();    // its end comes in the next frame, without an answer
    void Dispose();  // nothing comes any more

private:
    std::shared_ptr<HttpExchange> exchange;
};

class Http {
public:
    using Listener = Function<void(const HttpAnswer&)>;

    // Only https goes out. A development build may also ask this very machine without it.
    Http(HttpTransport& transport, Files& files, bool isDevelopment = false);

    // With `received`, the body of a successful answer comes in batches while it arrives: each call has all whole
    // fragments since the last one, the last batch has the rest, and `done` has no body.
    //
    // With `readsFiles`, "file:///" with a path, or a path alone, reads one of the game's files (files.h).
    HttpCall Send(HttpRequest request, Listener done, Listener received = {});

    // For requests that name none.
    void SetUserAgent(Text agent) { userAgent = agent; }

    // Delete the kept answers that are older than this, then the oldest ones until the rest fits. For the start of the
    // game: kept answers are given as long as they are there.
    void TrimCache(int64_t nowUtcMs, int days, int64_t bytes);
    static TextView CacheFolder();

private:
    HttpTransport& transport;
    Files& files;
    bool isDevelopment;
    Text userAgent;
};

// How long to wait before trying again after this many failures in a row: from 1 second, doubled each time, to 64.
float SecondsBeforeRetry(int failures);

}  // namespace engine
