#include "game/net/api_manager.h"

#include "engine/base/calendar.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/settings/configuration_controller.h"

namespace net {

constexpr float NetworkPollSeconds = 1;
constexpr uint64_t LongestTrustedMs = 2 * HourMs;

static bool IsMessagePair(TextView request, TextView answer) {
    return request.starts_with('C') && answer.starts_with('S') && request.substr(1) == answer.substr(1);
}

void APIManager::SendMessage(const Message& request, TextView answerName, Done done) {
    if (!IsMessagePair(request.Name(), answerName)) {
        DebugUtil::LogError("request type {0} response type {1} not match", request.Name(), answerName);
        return done({ErrorCode::ParameterError, "request and response type not match"});
    }
    if (standIn) return standIn(request, done);
    waitingErrors.push_back([done] { done({ErrorCode::NetworkError, "no network"}); });
}

uint64_t APIManager::GetServerTime() const {
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    if (lastSyncLocalTime != 0 && (now < lastSyncLocalTime || now > lastSyncLocalTime + LongestTrustedMs)) {
        DebugUtil::LogError("时间前调");
        now = lastSyncLocalTime;
    }
    return now + GetServerTimeOffset();
}

void APIManager::SaveServerTime(uint64_t serverTime) {
    lastSyncLocalTime = DeviceHelper::CurrentTimeMillis();
    lastSyncServerTime = serverTime;
}

void APIManager::Created() {
    hasSecret = !ConfigurationController::Instance().APIServerSecret().IsEmpty();
    if (!hasSecret) DebugUtil::LogError("The build's settings have no server secret, so the game stays offline");
    PollNetwork();
}

void APIManager::Frame() {
    networkTimer += Engine::Current().clock.frameTime;
    if (networkTimer >= NetworkPollSeconds) PollNetwork();
    DeliverOneError();
}

void APIManager::PollNetwork() {
    networkStatus = hasSecret ? Outside<HostDevice>().Reach() : Reachability::None;
    networkTimer = 0;
}

void APIManager::DeliverOneError() {
    if (waitingErrors.empty()) return;
    Function<void()> deliver = waitingErrors.front();
    waitingErrors.RemoveAt(0);
    deliver();
}

}  // namespace net
