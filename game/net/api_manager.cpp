/*
 * Carries requests to the game server and hands their outcomes back on the frame loop. SendMessage
 * checks a request's name and endpoint, then starts an APICall; Frame later takes deliveries from
 * two queues and runs their callbacks. The same loop polls the network and sends heart beats,
 * whose answers feed the clock estimate behind GetServerTime. The secret has to be read first:
 * while it is empty, the network counts as unreachable.
 */
#include "game/net/api_manager.h"

#include "engine/base/calendar.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/api_call.h"
#include "game/net/api_config.h"
#include "game/net/messages/others.h"

namespace net {

constexpr float NetworkPollSeconds = 1;
constexpr uint64_t LongestTrustedMs = 2 * HourMs;

void APIManager::Created() {
    InitImmediately();
    PollNetwork();
}

void APIManager::InitImmediately() {
    // A second call returns here, so the settings are read once, whoever calls first.
    if (std::exchange(inited, true)) return;
    secret = ConfigurationController::Instance().APIServerSecret();
    host = ConfigurationController::Instance().APIServerURL();
    DebugUtil::Log("api server host = {0}", host);
    if (secret.IsEmpty()) DebugUtil::LogError("The build's settings have no server secret, so the game stays offline");
}

void APIManager::Frame() {
    float seconds = Engine::Current().clock.frameTime;
    networkTimer += seconds;
    if (networkTimer >= NetworkPollSeconds) PollNetwork();
    heartBeatTimer += seconds;
    if (heartBeatTimer > HEART_BEAT_INTERVAL) {
        heartBeatTimer = 0;
        HeartBeat();
    }
    // At most one answer and one error leave per frame, so a burst is spread over several frames.
    DeliverOne(waitingAnswers);
    DeliverOne(waitingErrors);
}

// After some hours the old estimate stands still.
void APIManager::AppPaused(bool paused) {
    // Adding to infinity leaves it infinite, so the next Frame sends a heart beat at once.
    if (!paused) heartBeatTimer = INFINITY;
}

void APIManager::PollNetwork() {
    networkStatus = secret.IsEmpty() ? Reachability::None : Outside<HostDevice>().Reach();
    networkTimer = 0;
}

// -- Requests ---------------------------------------------------------------------------------------------------------

void APIManager::SendMessage(const Message& request, TextView answerName, Done done) {
    // AnswerNameOf replaces the first letter whatever it is, so the C is tested apart: XListMail
    // would also yield SListMail.
    if (!request.Name().starts_with('C') || AnswerNameOf(request.Name()) != answerName) {
        DebugUtil::LogError("request type {0} response type {1} not match", request.Name(), answerName);
        return done({ErrorCode::ParameterError, "request and response type not match"});
    }
    const APIEntry* entry = APIConfig::APIEntries().Find(request.Name());
    if (!entry)
        return done({ErrorCode::ApiNotExistsError, Format("api mapping dosen't contain the {0}", request.Name())});
    if (standIn) return standIn(request, done);
    Start(APICall::Run(this, *entry, request, done));
}

void APIManager::DeliverOne(List<Delivery>& queue) {
    if (queue.empty()) return;
    // Taken off the queue before the callback runs, so that one which throws is not delivered
    // again.
    Delivery delivery = std::move(queue.front());
    queue.RemoveAt(0);
    try {
        delivery.done(delivery.outcome);
    } catch (const Error& error) {
        LogCaught(delivery.request);
        exceptionCaught(error, delivery.request);
    }
}

void APIManager::AddPushCallback(TextView name, Function<void(const Message&)> callback) {
    if (pushCallbacks.Find(name)) DebugUtil::Log("push callback duplicated, replacing...");
    pushCallbacks[name] = callback;
}

// -- The server's time ------------------------------------------------------------------------------------------------

void APIManager::HeartBeatWithCallback(Function<void(bool)> onFinish) {
    Send<CHeartBeat, SHeartBeat>(
        {},
        [this, onFinish](const SHeartBeat& answer) {
            // Saved first, so that onFinish already sees the new time.
            SaveServerTime(answer.timestamp);
            onFinish(true);
        },
        [onFinish](ErrorCode code, const Text& text, const auto&) {
            onFinish(false);
            DebugUtil::Log("heart beat errno = {0} errmsg = {1}", NameOf(code), text);
        });
    heartBeatSent();
}

uint64_t APIManager::GetServerTime() const {
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    // Synced at local 1000 with server 4000, the offset is 3000: local 1500 gives 4500, while a
    // clock set back to 900 gives 1000 + 3000 = 4000.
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

}  // namespace net
