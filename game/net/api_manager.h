// The one client of the game server. It also knows whether there is a network, and what time it is on the server.
//
//     APIManager::Instance().Send<CGetProfile, SGetProfile>(
//         request, [](const SGetProfile& answer) { ... },
//         [](ErrorCode code, const Text& text, const Maybe<SGetProfile>& answer) { ... });
//
// A request that needs a login waits for one that is under way. The sender's window may be gone when the answer comes:
// capture a Ref and test it.
#pragma once

#include "engine/outside/device.h"
#include "game/core/singletons.h"
#include "game/net/messages/error_code.h"

namespace net {

class APIManager : public Manager<APIManager> {
    COMPONENT(APIManager)
public:
    static constexpr float HEART_BEAT_INTERVAL = 60;
    static constexpr size_t LargestBodyWithinAFrame = 64 << 10;  // a larger one is packed and unpacked aside

    // Exactly one of the two is called, in a later frame; only a request that has no endpoint, or is no pair with the
    // answer, fails at once. The error comes with the answer if the server sent one.
    template <class Request, class Answer>
    void Send(const Request& request, Function<void(const Answer&)> onResponse,
              Function<void(ErrorCode, const Text&, const Maybe<Answer>&)> onError) {
        SendMessage(request, Answer().Name(), [onResponse, onError](const Outcome& outcome) {
            const Answer* answer = outcome.answer ? outcome.answer->As<Answer>() : nullptr;
            if (outcome.code == ErrorCode::Success) return onResponse(*answer);
            onError(outcome.code, outcome.text, answer ? Maybe<Answer>(*answer) : nullptr);
        });
    }

    // Hears what the server says unasked, one listener for each type. No connection to the server carries such
    // messages.
    template <class Pushed>
    void OnPush(Function<void(const Pushed&)> callback) {
        AddPushCallback(Pushed().Name(), [callback](const Message& message) { callback(*message.As<Pushed>()); });
    }

    // The server's address and secret have been read.
    bool Inited() const { return inited; }

    // As the device told at most a second ago. A build without a server secret has none.
    bool HasNetwork() const { return networkStatus != Reachability::None; }
    Reachability GetNetworkStatus() const { return networkStatus; }

    // Asks for the server's time. One goes out by itself every minute, and when the player comes back to the game.
    void HeartBeat() { HeartBeatWithCallback({}); }
    void HeartBeatWithCallback(Function<void(bool success)> onFinish);

    // Times are milliseconds since 1970, UTC. Until the server has told its time, it is the device's. A device's clock
    // that is behind the last sync, or hours ahead of it, is not believed: then the time of that sync is answered.
    uint64_t GetServerTime() const;
    void SaveServerTime(uint64_t serverTime);
    uint64_t GetLastSyncServerTime() const { return lastSyncServerTime; }
    uint64_t GetLastSyncLocalTime() const { return lastSyncLocalTime; }
    int64_t GetServerTimeOffset() const { return static_cast<int64_t>(lastSyncServerTime - lastSyncLocalTime); }

    // For analytics: each heart beat, whatever becomes of it; an answer that can't be read, or a callback that raised.
    Callbacks<> heartBeatSent;
    Callbacks<const Error&, TextView /*request*/> exceptionCaught;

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
    void AppPaused(bool paused) override;

private:
    friend class APICall;
    struct Delivery {
        Text request;
        Outcome outcome;
        Done done;
    };

    void InitImmediately() override;
    void SendMessage(const Message& request, TextView answerName, Done done);
    void AddPushCallback(TextView name, Function<void(const Message&)> callback);
    void DeliverOne(List<Delivery>& queue);
    void PollNetwork();

    bool inited = false;
    Text host, secret;
    Reachability networkStatus = Reachability::None;
    float networkTimer = 0, heartBeatTimer = 0;
    uint64_t lastSyncServerTime = 0, lastSyncLocalTime = 0;
    List<Delivery> waitingAnswers, waitingErrors;
    Map<Text, Function<void(const Message&)>> pushCallbacks;
};

}  // namespace net
