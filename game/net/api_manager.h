// The one client of the game server. It also knows whether there is a network, and what time it is on the server.
//
//     APIManager::Instance().Send<CGetProfile, SGetProfile>(
//         request, [](const SGetProfile& answer) { ... },
//         [](ErrorCode code, const Text& text, const Maybe<SGetProfile>& answer) { ... });
//
// No request leaves the device yet: each ends with "no network".
#pragma once

#include "engine/outside/device.h"
#include "game/core/singletons.h"
#include "game/net/messages/error_code.h"

namespace net {

class APIManager : public Manager<APIManager> {
    COMPONENT(APIManager)
public:
    // Exactly one of the two is called, in a later frame; only a request and an answer that are no pair fail at once.
    // The error comes with the answer if the server sent one.
    template <class Request, class Answer>
    void Send(const Request& request, Function<void(const Answer&)> onResponse,
              Function<void(ErrorCode, const Text&, const Maybe<Answer>&)> onError) {
        SendMessage(request, Answer().Name(), [onResponse, onError](const Outcome& outcome) {
            const Answer* answer = outcome.answer ? outcome.answer->As<Answer>() : nullptr;
            if (outcome.code == ErrorCode::Success) return onResponse(*answer);
            onError(outcome.code, outcome.text, answer ? Maybe<Answer>(*answer) : nullptr);
        });
    }

    // As the device told at most a second ago. A build without a server secret has none.
    bool HasNetwork() const { return networkStatus != Reachability::None; }
    Reachability GetNetworkStatus() const { return networkStatus; }

    // Times are milliseconds since 1970, UTC. Until the server has told its time, it is the device's. A device's clock
    // that is behind the last sync, or hours ahead of it, is not believed: then the time of that sync is answered.
    uint64_t GetServerTime() const;
    void SaveServerTime(uint64_t serverTime);
    uint64_t GetLastSyncServerTime() const { return lastSyncServerTime; }
    uint64_t GetLastSyncLocalTime() const { return lastSyncLocalTime; }
    int64_t GetServerTimeOffset() const { return static_cast<int64_t>(lastSyncServerTime - lastSyncLocalTime); }

    struct Outcome {
        ErrorCode code = ErrorCode::Success;
        Text text;
        Maybe<Message> answer;
    };
    using Done = Function<void(const Outcome&)>;
    // When set, it gets every request in the server's place (tests/support/server_stand_in.h).
    Function<void(const Message& request, Done done)> standIn;

    void Created() override;
    void Frame() override;

private:
    void SendMessage(const Message& request, TextView answerName, Done done);
    void PollNetwork();
    void DeliverOneError();

    Reachability networkStatus = Reachability::None;
    bool hasSecret = false;
    float networkTimer = 0;
    uint64_t lastSyncServerTime = 0, lastSyncLocalTime = 0;
    List<Function<void()>> waitingErrors;
};

}  // namespace net
