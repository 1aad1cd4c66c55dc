// Takes the game server's place behind APIManager: requests wait here until the test answers them, oldest first.
//
//     ServerStandIn api;
//     ...
//     EXPECT_EQ(api.Next<CGetProfile>().oldVersion, 3u);
//     api.Answer(SGetProfile());                        // or api.Fail(ErrorCode::NetworkError)
#pragma once

#include "game/net/api_manager.h"

namespace net {

class ServerStandIn {
public:
    ServerStandIn() { Connect(); }
    // Again after a restart of the game; what was waiting is lost.
    void Connect() {
        calls.clear();
        APIManager::Instance().standIn = [this](const Message& request, APIManager::Done done) {
            // These would come between the requests of a long test.
            if (request.Name() == "CHeartBeat" || (request.Name() == "CSendEvents" && !takesEvents)) return;
            calls.push_back({Decode(request.Name(), request.Encode()), done});
        };
    }

    bool takesEvents = false;  // the uploads of analytics

    int Waiting() const { return calls.size(); }
    // Raises an error if none waits, or one of another type.
    template <class Request>
    const Request& Next() const {
        const Request* request = calls[0].request->As<Request>();
        if (!request) throw Error(Format("The next request is a {0}", calls[0].request->Name()));
        return *request;
    }

    void Answer(const Message& answer) { End({.answer = answer}); }
    void Fail(ErrorCode code, Maybe<Message> answer = {}) { End({code, "refused", answer}); }

private:
    struct Call {
        Maybe<Message> request;
        APIManager::Done done;
    };
    void End(const APIManager::Outcome& outcome) {
        APIManager::Done done = calls[0].done;
        calls.RemoveAt(0);
        done(outcome);
    }
    List<Call> calls;
};

}  // namespace net
