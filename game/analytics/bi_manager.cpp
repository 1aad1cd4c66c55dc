/*
 * Collects analytics events in a queue, keeps a copy of it in the preferences and uploads it in
 * batches. SendEvent only queues; Update, called through the TimerManager, decides when to write
 * the backup and when to send. The queue is guarded by queueLock, and eventQueueDirty tells that
 * the backup no longer matches it. Uploads run as routines that hold their own batch and retry
 * with growing waits. Beside this, TickSession notes the time at intervals and queues an event
 * when a session has ended.
 */
#include "game/analytics/bi_manager.h"

#include "engine/base/calendar.h"
#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/analytics/loaded_save.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/core/timers/timer_manager.h"
#include "game/net/api_manager.h"
#include "game/save/storage_common.h"

RECORD(analytics::BIManager::SessionState)

namespace analytics {

constexpr const char* SESSION_STATE_KEY = "session_state";
constexpr uint64_t SESSION_INTERVAL = 30 * MinuteMs, MAX_SESSION_LENGTH = 6 * HourMs;

BIManager::BIManager() {
    TimerManager::Instance().AddDelegate(this, &BIManager::Update);
    ManagerBehaviour& application = ManagerBehaviour::Instance();
    application.AddApplicationFocusDelegate(
        this, [this](bool focus) { SendApplicationEvent(CommonGameEventType::ApplicationFocus, "focus", focus); });
    application.AddApplicationPauseDelegate(this, [this](bool pause) {
        SendApplicationEvent(CommonGameEventType::ApplicationPause, "pause", pause);
        if (pause) LocalBackupImmediately();  // the system may end the game while it is away
    });
    APIManager::Instance().exceptionCaught.Add(this, [this](const Error& error, TextView request) {
        SendException(std::make_exception_ptr(error), 0, request);
    });
    AddShippedRoutes();
    // Loading replaces the whole queue, so it must come before TickSession, which may put the
    // first event in it. The stored session must be read before that tick too, or the tick would
    // overwrite it.
    LoadFromLocal();
    LoadSession();
    TickSession();
}

void BIManager::SendEvent(const Message& message) {
    SendEvent(message.Name(), message.Encode());
    // The listeners hear of a message after it has been queued, and outside the lock.
    onSendEvent(message);
}

void BIManager::SendEvent(TextView payloadType, Bytes payload) {
    BiEvent event;
    event.payloadType = payloadType;
    event.payload = std::move(payload);
    std::lock_guard lock(queueLock);
    // A full queue gives up its oldest events, so the new one always gets in. The lock is held to
    // the end, so that EventQueued works on the event in its place while no other thread can move
    // it.
    for (; eventQueue.size() >= MAX_QUEUE_SIZE; eventQueue.pop_front())
        DebugUtil::LogWarning("local bi queue full, removing old events");
    EventQueued(eventQueue.emplace_back(std::move(event)));
    eventQueueDirty = true;
}

void BIManager::Update(float deltaTime) {
    if ((sessionTimer += deltaTime) >= SESSION_CHECK_INTERVAL) {
        sessionTimer = 0;
        TickSession();
    }
    // The timer runs on while nothing has changed, so the first event after a long quiet is backed
    // up at the next update.
    if ((localBackupTimer += deltaTime) > LOCAL_BACKUP_INTERVAL && eventQueueDirty) LocalBackupImmediately();
    // The timer is reset only when a batch leaves. If sending isn't possible when the interval
    // ends, it is tried again at each update and goes out as soon as it can.
    if ((eventSendTimer += deltaTime) > EVENT_SENT_INTERVAL && CanSendBatch()) {
        eventSendTimer = 0;
        StartUpload(std::make_shared<CSendEvents>(TakeBatch()), 0);
    }
}

// --- the backup ------------------------------------------------------------------------------------------------------

// The mark is cleared first, so that an event which comes in between sets it again.
void BIManager::LocalBackupImmediately() {
    eventQueueDirty = false;
    localBackupTimer = 0;
    SaveToLocal();
}

void BIManager::SaveToLocal() {
    CSendEvents backup;
    {
        // The lock covers only the copying. Encoding and writing come after it, so that threads
        // which send events don't wait for them.
        std::lock_guard lock(queueLock);
        backup.biEvents.insert(backup.biEvents.end(), eventQueue.begin(), eventQueue.end());
    }
    Preferences& preferences = Engine::Current().preferences;
    // With an empty queue the key is deleted, so that events already sent don't come back at the
    // next start.
    if (backup.biEvents.empty())
        preferences.Delete(LOCAL_BI_LOG_KEY);
    else
        preferences.SetText(LOCAL_BI_LOG_KEY, Base64(backup.Encode()));
}

void BIManager::LoadFromLocal() {
    Preferences& preferences = Engine::Current().preferences;
    std::optional<Bytes> bytes = FromBase64(preferences.GetText(LOCAL_BI_LOG_KEY));
    Maybe<CSendEvents> backup = bytes ? Decode<CSendEvents>(*bytes) : nullptr;
    // Deleted before the result is looked at, so that an unreadable backup isn't met again at each
    // start.
    preferences.Delete(LOCAL_BI_LOG_KEY);
    if (!backup) return DebugUtil::LogError("The backup of analytics events can't be read, and is dropped");
    if (backup->biEvents.empty()) return;
    eventQueue.assign(backup->biEvents.begin(), backup->biEvents.end());
    // They are nowhere else now: the very next frame writes them again.
    eventQueueDirty = true;
    localBackupTimer = 2 * LOCAL_BACKUP_INTERVAL;
}

// --- uploading -------------------------------------------------------------------------------------------------------

bool BIManager::CanSendBatch() {
    // The lock is held for this statement only and is free again before the other questions are
    // asked. Until they are answered with yes, the events stay in the queue.
    if (std::lock_guard lock(queueLock); eventQueue.empty()) return false;
    const APIManager& api = APIManager::Instance();
    return api.HasNetwork() && api.Inited() && IfLoaded<StorageCommon>();
}

CSendEvents BIManager::TakeBatch() {
    CSendEvents batch;
    {
        std::lock_guard lock(queueLock);
        for (; !eventQueue.empty() && batch.biEvents.size() < BATCH_SIZE; eventQueue.pop_front())
            batch.biEvents.push_back(std::move(eventQueue.front()));
    }
    // The batch is already its own here, so the headers are added without the lock. They are
    // filled in when the events leave the queue, not when they were recorded.
    for (BiEvent& event : batch.biEvents) AddHeader(event);
    // The backup still holds the events just taken. Without this mark a restart could load them
    // and send them a second time.
    eventQueueDirty = true;
    return batch;
}

void BIManager::StartUpload(std::shared_ptr<CSendEvents> batch, int retryCount) {
    ManagerBehaviour::Instance().Start(sendEventsWithRetry(batch, retryCount));
}

// Waiting for the network uses up no retry.
Routine BIManager::sendEventsWithRetry(std::shared_ptr<CSendEvents> batch, int retryCount) {
    // A first try goes out at once. Retry 1 waits 2 s and retry 3 waits 8 s. If there is no
    // network the count becomes at least 1, so that each further round waits instead of looping
    // without a pause.
    for (;; retryCount = std::max(retryCount, 1)) {
        if (retryCount > 0) co_await Seconds(float(1 << retryCount));
        if (APIManager::Instance().HasNetwork()) break;
    }
    // Set for each try, so it tells when this try was sent and not when the batch was made.
    batch->sentAt = DeviceHelper::CurrentTimeMillis();
    APIManager::Instance().Send<CSendEvents, SSendEvents>(
        *batch, [this](const SSendEvents&) { LocalBackupImmediately(); },
        [this, batch, retryCount](ErrorCode, const Text&, const auto&) {
            // A failed try starts a new routine with the same batch, which the shared pointer
            // keeps alive between them. After SEND_MAX_RETRY the batch is given up.
            if (retryCount < SEND_MAX_RETRY) StartUpload(batch, retryCount + 1);
        });
}

// --- sessions --------------------------------------------------------------------------------------------------------

void BIManager::LoadSession() {
    Text stored = Engine::Current().preferences.GetText(SESSION_STATE_KEY), error;
    if (!stored.IsEmpty() && !FillJson(stored, sessionState, {}, &error))
        DebugUtil::LogError("The stored session can't be read: {0}", error);
}

// The differences are unsigned: a clock that was set back ends the session too.
void BIManager::TickSession() {
    auto& [start, lastTick] = sessionState;
    uint64_t now = DeviceHelper::CurrentTimeMillis();
    // After a last tick at 10:00, one at 10:31 ends the session, while one at 10:20 goes on with
    // it. A session longer than six hours is cut even if the ticks never stopped.
    if (now - lastTick > SESSION_INTERVAL || lastTick - start > MAX_SESSION_LENGTH) {
        BiEventCommon::SessionEvent ended;
        ended.sessionStartTime = std::exchange(start, now);
        // The session ends at the last tick and not now, so the time away isn't counted in it.
        ended.sessionEndTime = lastTick;
        SendCommonEvent(ended);
    }
    lastTick = now;
    // Stored at each tick, so that the next start can close a session which the game didn't live
    // to end.
    Engine::Current().preferences.SetText(SESSION_STATE_KEY, ToJson(sessionState));
}

}  // namespace analytics
