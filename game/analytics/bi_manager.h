// The queue of all analytics events. The game's own come through BiUtil; those that any game has are sent from here:
//
//     BIManager::Instance().SendCommonGameEvent(CommonGameEventType::LoginFailure, {NameOf(code), text});
//
// The queue is mirrored in a preference every two seconds, and every sixteen its oldest events leave for the server
// with a header of who sends them. Of a batch that is on its way there is no copy.
//
// Events may be sent from any thread, once the main thread has asked for the queue. All else is for the main thread.
#pragma once

#include <deque>

#include "game/analytics/routes.h"
#include "game/core/hook.h"
#include "game/net/messages/bi.h"

namespace analytics {

// Sees each event as it is queued. Only tests (tests/support/reports.h) and the campaign robot enter it.
inline Hook<void(const BiEvent&)> EventQueued;

class BIManager : public Singleton<BIManager> {
public:
    static constexpr int BATCH_SIZE = 128, MAX_QUEUE_SIZE = 4096, SEND_MAX_RETRY = 5;
    static constexpr float LOCAL_BACKUP_INTERVAL = 2, EVENT_SENT_INTERVAL = 16, SESSION_CHECK_INTERVAL = 30;
    static constexpr const char* LOCAL_BI_LOG_KEY = "local_bi";

    // Takes over what the last run left unsent, and goes on with its session or reports it.
    BIManager();

    // The queue: bi_manager.cpp. When it is full, the oldest event makes room.

    void SendEvent(const Message& message);
    void SendEvent(TextView payloadType, Bytes payload);
    // For the moments at which the game may not come back, as before an ad.
    void LocalBackupImmediately();

    // Common events: common_senders.cpp.

    // Any record that a BiEventCommon has a place for; another raises an error.
    void SendCommonEvent(const Message& message);
    void SendCommonGameEvent(CommonGameEventType commonGameEventType, const List<Text>& args = {});
    void SendCommonOpsEvent(TextView eventType, TextView eventId, CommonOpsEventAction eventAction,
                            const List<Text>& args = {});
    void SendCommonMonetizationAdEvent(CommonMonetizationAdEventType eventType, TextView placement,
                                       CommonMonetizationAdEventFailedReason reason = {}, const List<Text>& args = {});
    void SendCommonMonetizationAdEvent(CommonMonetizationAdEventType eventType,
                                       CommonMonetizationAdEventPlacement placement,
                                       CommonMonetizationAdEventFailedReason reason = {}, const List<Text>& args = {});
    void SendCommonMonetizationIAPEvent(CommonMonetizationIAPEventType eventType, TextView placement,
                                        CommonMonetizationIAPEventFailedReason reason, TextView productId,
                                        TextView transactionId, const List<Text>& args = {});
    void SendDebugEvent(const Map<Text, Text>& infos);
    // At most eleven in ten seconds of the clock; the rest is dropped.
    void SendErrorEvent(const BiEventCommon::ErrorEvent& errorEvent);
    // Logs and reports it, and up to four that are nested in it. The protocol is the request during which it arose.
    void SendException(const std::exception_ptr& exception, int depth = 0, TextView protocol = {});

    // The header: common_header.cpp.

    // None until the save is read.
    Maybe<BiEvent::Common> getCommon();
    // The map is not copied, and must last.
    void SetUserGroupDic(const Map<Text, Text>* userGroup) { userGroupDic = userGroup; }
    using ProtoMapFieldFillerFunc = Function<void(Map<Text, Text>& extras)>;
    void SetCommonExtraFiller(ProtoMapFieldFillerFunc filler);

    // Outside services: routes.cpp. Names count in any case, with or without underscores; one without a route is
    // ignored.

    void ThirdPartyTrack(const Text& eventName, const List<AnalyticsParameter>& parameters);
    void onThirdPartyTracking(const Text& gameEventType);
    // Reports a purchase once the player's total has reached the threshold, in his first days. Amounts are US cents.
    void TrackIAPLTV(const Text& eventName, int64_t revenue, uint64_t threshold, uint32_t day);
    // Raises an error for a name that has one.
    void AddThirdPartyTrackingConfig(TextView gameEvent, const ThirdPartyTrackingConfig& config);
    const ThirdPartyTrackingConfig* GetThirdPartyTrackingConfig(TextView gameEvent) const;

    // Times of the device's clock.
    struct SessionState {
        uint64_t sessionStartTime = 0, lastTickTime = 0;
    };

private:
    void Update(float deltaTime);
    void LoadFromLocal();
    void SaveToLocal();
    bool CanSendBatch();
    CSendEvents TakeBatch();
    void AddHeader(BiEvent& event);
    void StartUpload(std::shared_ptr<CSendEvents> batch, int retryCount);
    Routine sendEventsWithRetry(std::shared_ptr<CSendEvents> batch, int retryCount);

    void LoadSession();
    void TickSession();
    void SendApplicationEvent(CommonGameEventType type, const char* name, bool value);

    void AddShippedRoutes();
    void onSendEvent(const Message& message);

    std::mutex queueLock;  // also guards the two numbers of the error window
    std::deque<BiEvent> eventQueue;
    std::atomic<bool> eventQueueDirty = false;
    float sessionTimer = 0, localBackupTimer = 0, eventSendTimer = 0;
    uint64_t errorEventSlidingWindow = 0, errorEventCountInWindow = 0;
    SessionState sessionState;

    uint64_t sequence = 0;
    const Map<Text, Text>* userGroupDic = nullptr;
    ProtoMapFieldFillerFunc extraCommonFiller;
    Map<Text, ThirdPartyTrackingConfig> thirdPartyTrackingConfigs;
};

}  // namespace analytics
