/*
 * Plays a web server from rules that tie a piece of an address to a script or to another
 * transport. Begin notes the request, looks for a rule and either passes the exchange on or gives
 * the script's reply to Play. Play settles the outcome against the request's time-outs and fills
 * the exchange later, through OneShot. A rule must be in place before its request begins, as Begin
 * looks it up at once.
 */
#include "engine/base/fake_http.h"

#include <charconv>

#include "engine/base/threads.h"

namespace engine {

HttpReply HttpReply::File(const HttpRequest& request, BytesView content) {
    HttpReply reply{.headers = {{"Content-Length", std::to_string(content.size())}}};
    if (request.method == "HEAD") return reply;
    reply.body = content;
    Text range = HttpAnswer{.headers = request.headers}.Header("Range");
    constexpr TextView unit = "bytes=";
    if (!range.View().starts_with(unit)) return reply;

    // Both ends of a range count: of 10 bytes, "bytes=2-5" gives 4. With nothing after the dash,
    // last stays at the size and substr cuts at the end, so "bytes=7-" gives 3.
    size_t first = 0, last = content.size();
    const char* end = range.Chars() + range.Bytes();
    const char* dash = std::from_chars(range.Chars() + unit.size(), end, first).ptr;
    if (dash != end) std::from_chars(dash + 1, end, last);
    if (first >= content.size()) return {.status = 416};
    reply.body = content.substr(first, last - first + 1);
    reply.status = 206;
    reply.headers = {{"Content-Length", std::to_string(reply.body.size())}};
    return reply;
}

void FakeHttp::Answer(TextView addressPart, HttpReply reply) {
    Answer(addressPart, [reply = std::move(reply)](const HttpRequest&) { return reply; });
}

void FakeHttp::Answer(TextView addressPart, Script script) { rules.push_back({addressPart, std::move(script)}); }

void FakeHttp::Forward(TextView addressPart, HttpTransport& transport) {
    rules.push_back({addressPart, {}, &transport});
}

void FakeHttp::Begin(std::shared_ptr<HttpExchange> exchange) {
    const HttpRequest& request = exchange->request;
    requests.push_back(request);
    for (auto rule = rules.rbegin(); rule != rules.rend(); ++rule) {
        if (request.address.View().find(rule->addressPart) == TextView::npos) continue;
        // The script runs now, not when its reply is due, so it sees the test's state as it is at
        // the request.
        return rule->transport ? rule->transport->Begin(exchange) : Play(exchange, rule->script(request));
    }
    Play(exchange, {.state = HttpState::Error});
}

void FakeHttp::Play(std::shared_ptr<HttpExchange> exchange, HttpReply reply) {
    const HttpRequest& request = exchange->request;
    // The connect time-out sets its delay first, so that the limit for the whole request can still
    // overrule it: with connectTimeout 10 and timeout 5, the exchange ends as Timeout after 5
    // seconds.
    if (reply.state == HttpState::ConnectTimeout) reply.delay = float(request.connectTimeout);
    bool isTooLate = request.timeout > 0 && reply.delay > float(request.timeout);
    if (isTooLate) reply.state = HttpState::Timeout;
    if (reply.state == HttpState::Timeout) reply.delay = float(request.timeout);

    OneShot(int(reply.delay * 1000), [exchange, reply = std::move(reply)] {
        if (reply.state != HttpState::Finished) return exchange->End(reply.state);
        exchange->Answer(reply.status, reply.headers);
        bool breaks = reply.breaksAfter >= 0;
        // A breaksAfter beyond the body delivers all of it, and the exchange still ends in Error.
        exchange->Receive(breaks ? BytesView(reply.body).substr(0, size_t(reply.breaksAfter)) : reply.body);
        exchange->End(breaks ? HttpState::Error : HttpState::Finished, breaks ? "the connection was lost" : "");
    });
}

}  // namespace engine
