// VersionManager: asks the game server whether this version of the application is still supported.
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/motion/tween.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/event_manager.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"

namespace assets {

using analytics::BIManager, analytics::CommonGameEventType;

constexpr const char* MinSupportRoute = "minSupportAppVer";
constexpr const char* AppVersionWaitKey = "CheckAppVersionWaitTime";
constexpr const char* StoreKey = "google";

AppUpdateResult VersionManager::EvalMinSupportAppVer(TextView json, int localVersionCode) {
    auto textOf = [](const Json& value) { return value.AsText(value.ToText()); };
    Json config = Json::Parse(json);
    // A number that is missing or can't be read counts as 0, which makes every local version from
    // 0 up the newest.
    int remoteVersionCode = ParseInt(textOf(config[StoreKey])).value_or(0);
    // The value of "force" is turned into text and parsed once more, as it has an entry for each
    // store itself. With "google" at 120 and forced, a local 119 gives Force and 120 gives Newest;
    // unforced, 119 gives Suggested.
    bool isForced = ParseBool(textOf(Json::Parse(textOf(config["force"]))[StoreKey])).value_or(false);
    DebugUtil::Log("localVersionCode : {0}   remoteVersionCode : {1}", localVersionCode, remoteVersionCode);
    if (localVersionCode >= remoteVersionCode) return AppUpdateResult::Newest;
    return isForced ? AppUpdateResult::Force : AppUpdateResult::Suggested;
}

void VersionManager::CheckAppVersion(Function<void(AppUpdateResult)> callback, float nextWaitTimeWhenForce) {
    if (!IsAppVersionCheckDue()) return callback(versionStatus);
    // The answer and the timer below both end here. The callback is swapped out before it runs, so
    // that whichever comes second finds none left; this needs copies of Function to share their
    // captures, and an empty one to be callable.
    Function<void(AppUpdateResult)> once = [callback](AppUpdateResult result) mutable {
        std::exchange(callback, nullptr)(result);
    };
    // Read before the request goes out, so this check waits as long as the last answered one
    // decided. After a Force that is nextWaitTimeWhenForce, after other answers 0. A failed
    // request leaves the kept time as it was.
    float waitSeconds = Engine::Current().preferences.GetFloat(AppVersionWaitKey);
    AskForMinSupportAppVer(once, [this, nextWaitTimeWhenForce] {
        bool isForced = versionStatus == AppUpdateResult::Force;
        Engine::Current().preferences.SetFloat(AppVersionWaitKey, isForced ? nextWaitTimeWhenForce : 0);
    });
    // When the time is up, the caller gets the status known so far, and the request goes on.
    // Unscaled time keeps a paused game from holding this up.
    CallAfter(waitSeconds, [self = Ref(this), once] { once(self->versionStatus); }).Unscaled();
}

void VersionManager::CheckAppVersionSync(Function<void(AppUpdateResult)> callback) {
    if (!IsAppVersionCheckDue()) return callback(versionStatus);
    // No timer here: the callback waits for the server's answer or for the failure.
    AskForMinSupportAppVer(callback);
}

void VersionManager::ApplyMinSupportAppVer(TextView json) {
    BeginAppVersionCheck();
    TakeMinSupportAppVer(json);
}

bool VersionManager::IsAppVersionCheckDue() const { return !OfflineMode && !IsFresh(lastCheckAppVersionTime); }

void VersionManager::BeginAppVersionCheck() {
    // Stamped at the start and not at the answer, so a check that fails counts as a recent one
    // too.
    lastCheckAppVersionTime = static_cast<float>(Engine::Current().clock.gameTime);
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::CheckUpdateStart);
}

void VersionManager::AskForMinSupportAppVer(Function<void(AppUpdateResult)> callback, Function<void()> onAnswer) {
    DebugUtil::Log("Start CheckAppVersion");
    BeginAppVersionCheck();
    CGetConfig request;
    request.route = MinSupportRoute;
    APIManager::Instance().Send<CGetConfig, SGetConfig>(
        request,
        [self = Ref(this), callback, onAnswer](const SGetConfig& answer) {
            // The order matters: the status is set first, then onAnswer reads it to choose the
            // next wait, and the caller comes last.
            self->TakeMinSupportAppVer(answer.config ? answer.config->json : Text());
            onAnswer();
            callback(self->versionStatus);
        },
        [self = Ref(this), callback](ErrorCode code, const Text& text, const Maybe<SGetConfig>&) {
            DebugUtil::Log("check version get config failed with errno = {0} errmsg = {1}", NameOf(code), text);
            // A server that can't be reached must not lock the player out, so a failure overrides
            // even an earlier Force.
            self->versionStatus = AppUpdateResult::Newest;
            BIManager::Instance().SendCommonGameEvent(CommonGameEventType::CheckUpdateFailure, {NameOf(code), text});
            callback(AppUpdateResult::Newest);
        });
}

void VersionManager::TakeMinSupportAppVer(TextView json) {
    // Set before the event goes out, so that listeners who ask the manager see the new status.
    versionStatus = EvalMinSupportAppVer(json, VelmoraNativeBridge::GetVersionCode());
    constexpr auto finish = CheckUpdateEvent::CheckUpdateEventType::CHECK_UPDATE_EVENT_TYPE_FINISH;
    EventManager::Instance().Trigger<CheckUpdateEvent>().Data(finish, versionStatus).Trigger();
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::CheckUpdateSuccess, {NameOf(versionStatus)});
}

}  // namespace assets
