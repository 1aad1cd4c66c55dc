// A server in the hands of a test:
//
//     FakeHttp server;
//     Http http(server, files);
//     server.Answer("/login", {.body = packed, .delay = 2});
//     server.Answer("/save", {.state = HttpState::Timeout});
//
// An address that nobody answers is a connection that fails. Delays count real time as the frames tell it.
#pragma once

#include "engine/base/http_transport.h"

namespace engine {

struct HttpReply {
    int status = 200;
    std::vector<HttpHeader> headers;
    Bytes body;
    float delay = 0.1f;                     // in seconds; one beyond the request's time-out ends in that
    HttpState state = HttpState::Finished;  // any other: no answer; time-outs come when the request says
    int breaksAfter = -1;                   // the connection is lost after so many bytes of the body

    // What a file server answers: the size for HEAD, a part where one is asked for.
    static HttpReply File(const HttpRequest& request, BytesView content);
};

class FakeHttp : public HttpTransport {
public:
    using Script = Function<HttpReply(const HttpRequest&)>;

    // How to answer requests to addresses with this text in them. The latest word counts.
    void Answer(TextView addressPart, HttpReply reply);
    void Answer(TextView addressPart, Script script);
    // Another transport carries them.
    void Forward(TextView addressPart, HttpTransport& transport);

    // Gives an exchange its reply, when that is due.
    static void Play(std::shared_ptr<HttpExchange> exchange, HttpReply reply);

    std::vector<HttpRequest> requests;  // all that came, in order

    void Begin(std::shared_ptr<HttpExchange> exchange) override;

private:
    struct Rule {
        Text addressPart;
        Script script;
        HttpTransport* transport = nullptr;
    };
    std::vector<Rule> rules;
};

}  // namespace engine
