// A server on a clock that the test moves, and devices that speak its wire without a game.
#pragma once

#include <gmock/gmock.h>

#include "engine/base/ciphers.h"
#include "engine/base/numbers.h"
#include "game/net/messages/account.h"
#include "game/net/messages/profile.h"
#include "game/net/wire/bodies.h"
#include "server/game_server.h"

namespace server {

constexpr const char* ShippedSecret = "fennel";

template <class Answer>
struct Told {
    ErrorCode code;
    Maybe<Answer> answer;
    const Answer* operator->() const { return &*answer; }
};

class Phone {
public:
    using Line = Function<HttpReply(const HttpRequest&)>;
    Phone(Text id, Line line) : id(id), line(line) {}

    HttpRequest RequestFor(const Message& message) const {
        for (const EndpointGroup& group : EndpointGroups())
            for (const APIEntry& entry : group.entries) {
                if (entry.request != message.Name()) continue;
                WireBody body = ToWire(ShippedSecret, message.Encode(), entry.gzip);
                return {"POST",
                        entry.uri,
                        {{"x-method", entry.method}, {"x-token", token}, {"x-gzip", body.isPacked ? "1" : ""}},
                        body.bytes};
            }
        throw Error("No endpoint");
    }
    static ErrorCode CodeOf(const HttpReply& reply) {
        return ErrorCode(ParseInt(HttpAnswer{.headers = reply.headers}.Header("x-errno")).value_or(-1));
    }
    template <class Answer>
    Told<Answer> Ask(const Message& message) const {
        HttpReply reply = line(RequestFor(message));
        return {CodeOf(reply), Decode<Answer>(*FromWire(ShippedSecret, reply.body, false, 0))};
    }

    // By the device, unless the request has another proof.
    Told<SLogin> LogIn(CLogin request = {}) {
        request.deviceId = id;
        if (request.checksum.IsEmpty()) request.checksum = Hex(Sha1(id + ShippedSecret));
        Told<SLogin> told = Ask<SLogin>(request);
        token = told->token;
        return told;
    }
    ErrorCode Create(const Text& json, uint64_t version) const {
        CCreateProfile request;
        request.profile = ProfileOf(json, version);
        return Ask<SCreateProfile>(request).code;
    }
    Told<SUpdateProfile> Update(const Text& json, uint64_t version, uint64_t oldVersion) const {
        CUpdateProfile request;
        request.profile = ProfileOf(json, version);
        request.oldVersion = oldVersion;
        return Ask<SUpdateProfile>(request);
    }
    Told<SGetProfile> Fetch(uint64_t oldVersion = 0) const {
        CGetProfile request;
        request.oldVersion = oldVersion;
        return Ask<SGetProfile>(request);
    }

    Text id, token;
    Line line;

private:
    static Profile ProfileOf(const Text& json, uint64_t version) {
        Profile profile;
        profile.json = json;
        profile.version = version;
        return profile;
    }
};

inline Phone::Line LineTo(GameServer& server) {
    return [&server](const HttpRequest& request) {
        HttpReply reply;
        server.Serve(request, [&](HttpReply given) { reply = std::move(given); });
        return reply;
    };
}

struct ServerTest : testing::Test {
    int64_t now = 1'000'000;
    GameServer server{{.now = [this] { return now; }}};
    Phone ann{"ann's phone", LineTo(server)}, bob{"bob's phone", LineTo(server)};
};

}  // namespace server
