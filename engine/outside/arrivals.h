// What reaches the game from outside without being asked for: push messages and links. Absent, nothing ever comes.
#pragma once

#include "engine/base/map.h"
#include "engine/outside/service.h"
#include "engine/scene/callbacks.h"

namespace engine {

class PushService : public OutsideService {
public:
    Callbacks<const Text&> tokenReceived;
    Callbacks<const Map<Text, Text>&> messageReceived;

    // Whether the device has all that the service needs.
    virtual Task<bool> CheckDependencies() { return AnswerNextFrame(false); }
    // Add the listeners first: the token follows.
    virtual void Start() {}

    // What the service reports, from any thread.
    void ReportToken(Text token) {
        Post([this, token] { tokenReceived(token); });
    }
    void ReportMessage(Map<Text, Text> data) {
        Post([this, data] { messageReceived(data); });
    }
};

class DeepLinks : public OutsideService {
public:
    Callbacks<const Text&> opened;

    // The link that the game was last opened with, for those who begin to listen late; empty without one.
    const Text& Latest() const { return latest; }

    // What the device reports, from any thread.
    void ReportLink(Text address) {
        Post([this, address] {
            latest = address;
            opened(address);
        });
    }

    void EngineEnded() override { latest = {}; }

private:
    Text latest;
};

}  // namespace engine
