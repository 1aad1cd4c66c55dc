/*
 * Sends requests through Http over two transports: FakeHttp, whose answers and delays the tests
 * set, and the real network against a server on this machine. Listeners are called from RunPosted
 * on the test's own thread, so a test sends, lets time pass with Run or Wait, and then looks at
 * what was heard. FakeHttpTest moves a clock of its own and never sleeps; NetworkTest has to wait
 * in real time. A request ends with one call that carries its state, unless it was disposed.
 */
#include "engine/base/http.h"

#include <gtest/gtest.h>
#include <sys/socket.h>

#include <chrono>
#include <thread>

#include "engine/base/fake_http.h"
#include "engine/base/memory_files.h"
#include "engine/base/threads.h"
#include "engine/scene/outside.h"
#include "tests/support/loopback_server.h"

using namespace engine;

namespace {

// Hears everything about one request.
struct Heard {
    // Both callbacks hold this, so a Heard must outlive its request, or the request be disposed
    // first. With streamed, the body of a successful answer goes to batches; without it the body
    // comes whole with the end.
    HttpCall Send(Http& http, HttpRequest request, bool streamed = false) {
        Http::Listener receive = [this](const HttpAnswer& batch) { batches.push_back(batch.body); };
        return http.Send(
            std::move(request), [this](const HttpAnswer& end) { ends.push_back(end); }, streamed ? receive : nullptr);
    }
    std::vector<HttpAnswer> ends;
    std::vector<Bytes> batches;
};

class FakeHttpTest : public testing::Test {
protected:
    void Run(double seconds) {
        // Time moves in steps of 0.05, so that delays and timeouts come due in the order of their
        // times and not all in one round. now goes on from one Run to the next.
        for (double end = now + seconds; now < end; now += 0.05) threads.RunPosted(now);
    }
    Threads threads;
    MemoryFiles files;
    FakeHttp server;
    Http http{server, files};
    double now = 0;
};

}  // namespace

TEST_F(FakeHttpTest, EveryRequestEndsOnceAndInItsOwnTime) {
    server.Answer("/slow", {.body = "slow", .delay = 2});
    server.Answer("/fast", {.body = "fast", .delay = 1});
    server.Answer("/bad", {.status = 500, .body = "why"});
    server.Answer("/never", {.delay = 1000});
    server.Answer("/deaf", {.state = HttpState::ConnectTimeout});
    std::string order;
    for (const char* path : {"slow", "fast", "bad", "never", "deaf", "nobody"}) {
        // The delay of 1000 is far past the timeout of 5, so "never" ends at 5, after "deaf",
        // which ends at the connectTimeout of 4.
        HttpRequest request{.address = Text("https://game.test/") + path, .connectTimeout = 4, .timeout = 5};
        http.Send(request, [&order, path](const HttpAnswer& answer) {
            // Writes the path, the number of the state, and + for no error or - for one. A status
            // of 500 gives "bad0-": the exchange finished, but the answer still carries an error.
            order.append(path).append(std::to_string(int(answer.state))).append(answer.error.IsEmpty() ? "+ " : "- ");
            if (answer.state != HttpState::Finished) EXPECT_EQ(answer.status, 0);
        });
    }
    EXPECT_EQ(order, "");
    Run(10);
    EXPECT_EQ(order, "bad0- nobody1- fast0+ slow0+ deaf3- never4- ");
}

TEST_F(FakeHttpTest, RecordsWhatWasSent) {
    http.SetUserAgent("Game/1");
    HttpRequest request{.method = "POST", .address = "https://game.test/login", .body = "packed"};
    request.SetHeader("x-type", "a");
    // Header names match whatever their case, so this replaces the first value, and with the user
    // agent two headers are sent.
    request.SetHeader("X-Type", "b");
    // The Heard is gone after this statement, so the call is disposed before it could report to
    // it.
    Heard().Send(http, request).Dispose();
    ASSERT_EQ(server.requests.size(), 1u);
    EXPECT_EQ(server.requests[0].body, "packed");
    ASSERT_EQ(server.requests[0].headers.size(), 2u);
    EXPECT_EQ(server.requests[0].headers[0].value, "b");
    EXPECT_EQ(server.requests[0].headers[1].value, "Game/1");
}

TEST_F(FakeHttpTest, AbortEndsWithoutAnswerAndDisposeWithoutACall) {
    server.Answer("/", {.body = "text"});
    Heard aborted, disposed, late;
    HttpCall abortedCall = aborted.Send(http, {.address = "https://game.test/"});
    disposed.Send(http, {.address = "https://game.test/"}).Dispose();
    HttpCall lateCall = late.Send(http, {.address = "https://game.test/"});
    abortedCall.Abort();
    // Abort reports from RunPosted too, not from within the call.
    EXPECT_TRUE(aborted.ends.empty());
    Run(1);
    // This request has already ended and the other was aborted before, so neither call may add a
    // second end.
    lateCall.Abort();
    abortedCall.Abort();
    Run(1);
    ASSERT_EQ(aborted.ends.size(), 1u);
    EXPECT_EQ(aborted.ends[0].state, HttpState::Aborted);
    EXPECT_EQ(aborted.ends[0].status, 0);
    EXPECT_TRUE(disposed.ends.empty());
    ASSERT_EQ(late.ends.size(), 1u);
    EXPECT_EQ(late.ends[0].body, "text");
}

TEST_F(FakeHttpTest, StreamsOnlyWhatBelongsToTheFile) {
    server.Answer("/file", [](const HttpRequest& request) { return HttpReply::File(request, "0123456789"); });
    server.Answer("/lost", {.body = "0123456789", .breaksAfter = 7});
    Heard part, lost, missing;
    HttpRequest request{.address = "https://game.test/file", .fragmentSize = 4};
    // Both ends of the range count, so 2 to 8 are seven bytes.
    request.SetRange(2, 8);
    part.Send(http, request, true);
    lost.Send(http, {.address = "https://game.test/lost", .fragmentSize = 4}, true);
    server.Answer("/none", {.status = 404, .body = "<html>"});
    missing.Send(http, {.address = "https://game.test/none", .fragmentSize = 4}, true);
    Run(1);
    // The seven bytes come as one batch, so fragmentSize is no upper limit for a batch.
    EXPECT_EQ(part.batches, std::vector<Bytes>{"2345678"});
    EXPECT_EQ(part.ends.at(0).status, 206);
    EXPECT_EQ(part.ends.at(0).body, "");
    EXPECT_EQ(lost.batches, std::vector<Bytes>{"0123456"});
    EXPECT_EQ(lost.ends.at(0).state, HttpState::Error);
    // The body of a refusal is not part of the file, so it comes with the end and not as a batch.
    EXPECT_TRUE(missing.batches.empty());
    EXPECT_EQ(missing.ends.at(0).body, "<html>");
}

TEST_F(FakeHttpTest, WhatComesWhileABatchIsHandedOverIsNotLost) {
    struct ByHand : HttpTransport {
        std::shared_ptr<HttpExchange> exchange;
        void Begin(std::shared_ptr<HttpExchange> begun) override { exchange = std::move(begun); }
    } byHand;
    Http own(byHand, files, true);
    Bytes heard;
    own.Send(
        {.address = "https://game.test/", .fragmentSize = 1}, [&](const HttpAnswer&) { heard += "."; },
        [&](const HttpAnswer& batch) {
            heard += batch.body;
            // Body and end arrive while the first batch is still being handed over. Both must wait
            // their turn: the second batch comes next, then the end. The listener repeats these
            // calls for the second batch, but after the first End they change nothing.
            byHand.exchange->Receive(", second");
            byHand.exchange->End(HttpState::Finished, "");
        });
    byHand.exchange->Answer(200, {});
    byHand.exchange->Receive("first");
    Run(1);
    EXPECT_EQ(heard, "first, second.");
}

TEST_F(FakeHttpTest, AReceiverMayAbort) {
    server.Answer("/", {.body = "text"});
    // Declared ahead of Send, as the listener reaches it by reference and is first called after it
    // has been assigned.
    HttpCall call;
    std::vector<HttpState> ends;
    call = http.Send(
        {.address = "https://game.test/"}, [&](const HttpAnswer& end) { ends.push_back(end.state); },
        [&](const HttpAnswer&) { call.Abort(); });
    Run(1);
    EXPECT_EQ(ends, std::vector<HttpState>{HttpState::Aborted});
}

TEST_F(FakeHttpTest, ReadsTheGamesFilesByAddress) {
    files.Place("built-in/pack/a b.ab", "bundle");
    struct {
        const char* address;
        int status;
    } cases[] = {{"built-in/pack/a b.ab", 200},
                 {"file:///built-in/pack/a%20b.ab", 200},
                 {"file:///built-in/pack/none", 404},
                 {"file:///etc/hostname", 404},
                 {"built-in/%2e%2e/pack/a b.ab", 404}};
    // %20 is decoded to a space, but a path that climbs with %2e%2e is not found, nor is a file
    // outside the game's own.
    for (const auto& each : cases) {
        Heard heard;
        heard.Send(http, {.address = each.address, .readsFiles = true});
        heard.Send(http, {.address = each.address});
        EXPECT_TRUE(heard.ends.empty());
        Run(0.1);
        ASSERT_EQ(heard.ends.size(), 2u);
        EXPECT_EQ(heard.ends[1].state, HttpState::Error) << "only who asks for it reads files: " << each.address;
        EXPECT_EQ(heard.ends[0].status, each.status) << each.address;
        EXPECT_EQ(heard.ends[0].body, each.status == 200 ? "bundle" : "");
        EXPECT_EQ(heard.ends[0].error.IsEmpty(), each.status == 200);
    }
}

TEST_F(FakeHttpTest, KeepsSuccessfulAnswersAsLongAsTheLimitsAllow) {
    // The body names its own address, so a kept answer given to the wrong path would show.
    server.Answer("/", [](const HttpRequest& request) { return HttpReply{.body = request.address.ToString()}; });
    server.Answer("/none", {.status = 404});
    auto ask = [&](const char* path, bool streamed) {
        Heard heard;
        size_t before = server.requests.size();
        heard.Send(http, {.address = Text("https://game.test/") + path, .useCache = true}, streamed);
        Run(0.2);
        if (heard.ends.at(0).status == 200)
            EXPECT_EQ(streamed ? heard.batches.at(0) : heard.ends[0].body, Bytes("https://game.test/") + path);
        return server.requests.size() > before ? "asked" : "kept";
    };
    constexpr int64_t Day = 24 * 3600 * 1000;
    EXPECT_STREQ(ask("none", false), "asked");
    EXPECT_STREQ(ask("none", false), "asked");
    for (const char* path : {"a", "b", "c"}) {
        EXPECT_STREQ(ask(path, true), "asked");
        EXPECT_STREQ(ask(path, false), "kept");
        EXPECT_STREQ(ask(path, true), "kept");
        // a is stored at time 0, b after one day and c after two; the clock then stands at three
        // days.
        files.SetTime((path[0] - 'a' + 1) * Day);
    }
    // Each body is 19 bytes long, so b and c together would need 38 where 25 are allowed, and the
    // newer c stays.
    http.TrimCache(3 * Day, 2, 25);  // "a" is too old, and only one of the others fits
    EXPECT_STREQ(ask("c", false), "kept");
    EXPECT_STREQ(ask("a", false), "asked");
    EXPECT_STREQ(ask("b", false), "asked");
}

TEST_F(FakeHttpTest, CanBeAwaited) {
    server.Answer("/", {.body = "text"});
    Task<HttpAnswer> answer = Fetch(http, {.address = "https://game.test/"});
    EXPECT_FALSE(answer.IsDone());
    Run(1);
    ASSERT_TRUE(answer.IsDone());
    EXPECT_EQ(answer.Result().body, "text");
}

TEST_F(FakeHttpTest, OnlyHttpsGoesOut) {
    Http development{server, files, true};
    struct {
        const char* address;
        bool released, inDevelopment;
    } cases[] = {{"https://game.test/", true, true},
                 {"HTTPS://game.test/", true, true},
                 {"http://game.test/", false, false},
                 {"http://127.0.0.1:80/", false, true},
                 {"http://localhost/", false, true},
                 {"http://127.0.0.1@game.test/", false, false},
                 {"http://127.game.test/", false, false},
                 {"ftp://game.test/", false, false},
                 {"https://", false, false}};
    // The real host decides: what stands before @ is only a user name, and a name that merely
    // begins with 127 is not the loopback address. Development mode lets plain http through to
    // this machine alone.
    for (const auto& each : cases) {
        for (bool inDevelopment : {false, true}) {
            server.requests.clear();
            Heard heard;
            heard.Send(inDevelopment ? development : http, {.address = each.address});
            Run(0.2);
            bool isAllowed = inDevelopment ? each.inDevelopment : each.released;
            // A refused address never reaches the transport, yet its request ends once like the
            // others.
            EXPECT_EQ(server.requests.size(), isAllowed ? 1u : 0u) << each.address;
            EXPECT_EQ(heard.ends.size(), 1u);
        }
    }
    Heard heard;
    // A line break in a value would begin a header of its own, so the request fails.
    heard.Send(http, {.address = "https://game.test/", .headers = {{"x-name", "a\r\nx-token: b"}}});
    Run(0.2);
    EXPECT_EQ(heard.ends.at(0).state, HttpState::Error);
}

// ---------------------------------------------------------------------------------------------------------------------

namespace {

constexpr size_t LargeBody = 20 << 20;

void AnswerForTests(int connection, const std::string& request) {
    std::string path = request.substr(request.find(' ') + 1);
    path.resize(path.find(' '));
    // head is the status line with further headers behind it, without the last line break, which
    // is added here. Content-Length is sent for HEAD too, though the body is not.
    auto answer = [&](TextView head, TextView body) {
        SendAll(connection, "HTTP/1.1 " + std::string(head) +
                                "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n");
        if (!request.starts_with("HEAD")) SendAll(connection, body);
    };
    if (path == "/echo") answer("200 OK\r\nX-Twice: one\r\nX-Twice: two\r\nx-empty:", request);
    if (path == "/moved") answer("302 Found\r\nX-Twice: no\r\nLocation: /echo", "moved");
    if (path == "/cookie") answer("200 OK\r\nSet-Cookie: taste=sweet", "");
    if (path == "/none") answer("404 Not Found", "nothing");
    if (path == "/large") answer("200 OK", std::string(LargeBody, 'x'));
    // Gives ten of the hundred bytes promised, so that the loss shows only by the length.
    if (path == "/lost") SendAll(connection, "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n0123456789");
    if (path.starts_with("/endless")) {
        // Sends until SendAll reports failure: newlines as a body, or header lines of 1010 bytes
        // that no blank line ever closes.
        const std::string block(1 << 16, '\n'), header = "x-more: " + std::string(1000, 'x') + "\r\n";
        SendAll(connection, path == "/endless-refusal" ? "HTTP/1.1 404 No\r\n" : "HTTP/1.1 200 OK\r\n");
        if (path != "/endless-head") SendAll(connection, "\r\n");
        while (SendAll(connection, path == "/endless-head" ? header : block)) continue;
    }
    char nothing;
    if (path == "/silent") recv(connection, &nothing, 1, 0);  // until the other side gives up
}

class NetworkTest : public testing::Test {
protected:
    HttpAnswer Wait(Heard& heard) {
        // Gives up after 10000 rounds of at least a millisecond, ten seconds or more, so that an
        // answer that never comes fails the test instead of hanging it.
        for (int i = 0; i < 10000 && heard.ends.empty(); ++i) {
            threads.RunPosted(i * 0.001);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return heard.ends.empty() ? HttpAnswer{.error = "the test gave up"} : heard.ends[0];
    }
    HttpAnswer Ask(HttpRequest request) {
        Heard heard;
        request.address = server.base + request.address;
        heard.Send(http, std::move(request));
        return Wait(heard);
    }
    Threads threads;
    LoopbackServer server{AnswerForTests};
    MemoryFiles files;
    std::unique_ptr<HttpTransport> network = NetworkTransport();
    // Http uses network and files, so both are declared above it. The last argument allows plain
    // http to the loopback server.
    Http http{*network, files, true};
};

}  // namespace

TEST_F(NetworkTest, SendsExactlyWhatWasAsked) {
    // The length is given because the zero byte would otherwise end the body after "a".
    HttpRequest request{.method = "POST", .address = "/echo", .body = Bytes("a\0b", 3)};
    request.headers = {{"x-first", "1"}, {"x-empty", ""}, {"x-last", "2"}};
    HttpAnswer answer = Ask(request);
    EXPECT_EQ(answer.status, 200);
    // Header names are found whatever their case, and the first of two equal ones counts. A header
    // with an empty value is there, which differs from none.
    EXPECT_EQ(answer.Header("x-twice"), "one");
    EXPECT_FALSE(answer.Header("X-Empty").IsNone());
    EXPECT_TRUE(answer.Header("x-none").IsNone());
    EXPECT_TRUE(answer.body.starts_with("POST /echo HTTP/1.1\r\n")) << answer.body;
    EXPECT_NE(answer.body.find("x-first: 1\r\nx-empty:\r\nx-last: 2\r\n"), Bytes::npos) << answer.body;
    EXPECT_EQ(answer.body.find("Content-Type"), Bytes::npos) << answer.body;
    EXPECT_TRUE(answer.body.ends_with(BytesView("\r\n\r\na\0b", 7)));
    EXPECT_TRUE(Ask({.method = "POST", .address = "/echo"}).body.starts_with("POST"));
    EXPECT_TRUE(Ask({.method = "PUT", .address = "/echo", .body = "x"}).body.starts_with("PUT"));
}

TEST_F(NetworkTest, SendsCookiesBackOnlyWhereTheyAreWanted) {
    Ask({.address = "/cookie", .useCookies = true});
    // The cookie was stored by the request before, and goes out only with requests that set
    // useCookies.
    EXPECT_NE(Ask({.address = "/echo", .useCookies = true}).body.find("Cookie: taste=sweet"), Bytes::npos);
    EXPECT_EQ(Ask({.address = "/echo"}).body.find("Cookie"), Bytes::npos);
}

TEST_F(NetworkTest, TellsFailuresApart) {
    HttpAnswer missing = Ask({.address = "/none"});
    EXPECT_EQ(missing.state, HttpState::Finished);
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.body, "nothing");
    EXPECT_FALSE(missing.error.IsEmpty());

    HttpAnswer lost = Ask({.address = "/lost"});
    // The ten bytes that came are dropped along with the status, so a broken body cannot be taken
    // for a whole one.
    EXPECT_EQ(lost.state, HttpState::Error);
    EXPECT_EQ(lost.status, 0);
    EXPECT_EQ(lost.body, "");

    EXPECT_EQ(Ask({.address = "/silent", .timeout = 1}).state, HttpState::Timeout);

    HttpAnswer moved = Ask({.address = "/moved"});
    // The redirect is followed and the last answer's headers remain; otherwise the "no" of the
    // first would be found.
    EXPECT_EQ(moved.Header("X-Twice"), "one");

    HttpAnswer head = Ask({.method = "HEAD", .address = "/large"});
    EXPECT_EQ(head.Header("Content-Length"), std::to_string(LargeBody));
    EXPECT_EQ(head.body, "");
}

TEST_F(NetworkTest, AnAnswerWithoutEndIsCutOff) {
    for (Text path : {"/endless", "/endless-refusal", "/endless-head"}) {
        // 3 << 20 is 3 MiB. The limit holds for the body of a success, the body of a refusal and
        // the headers alike.
        HttpAnswer answer = Ask({.address = path, .mostBytes = 3 << 20});
        EXPECT_EQ(answer.state, HttpState::Error) << path.View();
        EXPECT_EQ(answer.body, "");
    }
    // A body of just the allowed size still passes.
    EXPECT_EQ(Ask({.address = "/large", .mostBytes = LargeBody}).body.size(), LargeBody);
}

TEST_F(NetworkTest, HoldsALargeBodyBackWhileTheGameIsBusy) {
    size_t largest = 0, total = 0;
    Heard heard;
    http.Send(
        {.address = server.base + "/large", .fragmentSize = 10240},
        [&](const HttpAnswer& end) { heard.ends.push_back(end); },
        [&](const HttpAnswer& batch) {
            largest = std::max(largest, batch.body.size());
            total += batch.body.size();
        });
    // No posted work runs for 300 ms while the server goes on sending. Were the body not held
    // back, it could pile up into one huge batch; the largest must stay under half of it, 10 MiB.
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    EXPECT_EQ(Wait(heard).state, HttpState::Finished);
    EXPECT_EQ(total, LargeBody);
    EXPECT_LT(largest, LargeBody / 2);
}
