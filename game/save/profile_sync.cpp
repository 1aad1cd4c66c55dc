/*
 * Fetches, creates and uploads the profile, one request at a time, and settles conflicts with the
 * server's copy. Step drives it: a waiting fetch goes first, then an upload if one is due.
 * syncLock is taken before a request is sent and released in its answer, except that a fetch or
 * upload that finds no profile on the server hands the held lock on to CreateProfile. A
 * conflicting answer goes to OnServerProfileConfict, which either corrects SYN or ACK, takes a
 * forced profile, or sets inConflict; that holds back IsUploadDue until ResolveProfileConfict
 * clears it.
 */
#include "game/save/profile_sync.h"

#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/net/api_manager.h"
#include "game/net/login_state.h"
#include "game/net/messages/profile.h"
#include "game/save/save_news.h"
#include "game/save/storage_common.h"

namespace save {

// The digests of the saves, by version. Any of them may have arrived, also if the game ended before the answer came.
constexpr TextView UnansweredUploadsKey = "UnansweredUploads";
constexpr int MostUnansweredUploads = 100;

// A failed read is not reported; the map is returned as ReadJson left it.
static Map<uint64_t, Text> UnansweredUploads() {
    Map<uint64_t, Text> uploads;
    (void)ReadJson(Engine::Current().preferences.GetText(UnansweredUploadsKey), uploads);
    return uploads;
}

static void RememberUpload(const net::Profile& sent) {
    Map<uint64_t, Text> uploads = UnansweredUploads();
    uploads[sent.version] = Hex(Md5(sent.json));
    // A resend under the same version replaces its digest. Only a new version makes the map grow,
    // and the 101st entry pushes out the first.
    if (uploads.size() > MostUnansweredUploads) uploads.erase(uploads.begin()->key);
    Engine::Current().preferences.SetText(UnansweredUploadsKey, ToJson(uploads));
}

// The version picks the digest and the content must match it, so another device's save that
// happens to have the same version is not recognised here.
static bool IsAnUpload(const net::Profile& serverProfile) {
    Text noted = UnansweredUploads().Get(serverProfile.version);
    // Earlier builds noted the standard library's hash.
    return noted == Hex(Md5(serverProfile.json)) || noted == ToText(std::hash<TextView>()(serverProfile.json));
}

// Each argument becomes a text of its own in the details, in the order given; without arguments
// the list is empty.
template <class... Args>
static void ReportSyncStep(SaveStep step, const Args&... args) {
    SaveNews::StepTaken(step, {Format("{0}", args)...});
}

// Without the server's profile there is nothing to compare: that is an error like any other.
template <class Answer>
static bool IsConflict(ErrorCode code, const Maybe<Answer>& answer) {
    return code == ErrorCode::ProfileVersionConflictionError && answer && answer->profile;
}

ProfileSync::ProfileSync(StorageManager& storage) : storage(storage) {}
ProfileSync::~ProfileSync() = default;

void ProfileSync::Step(float seconds) {
    // The fetch takes syncLock, which makes IsUploadDue false further down, so no upload starts
    // beside it. The callback is copied before its entry is removed.
    if (!syncLock && !waitingFetches.empty()) {
        Callback callback = waitingFetches.front();
        waitingFetches.RemoveAt(0);
        GetOrCreateProfile(callback);
    }

    // Time goes on counting while an upload is held back by the lock, a conflict or a missing
    // login, so an overdue one starts in the first frame that allows it. SyncForceRemote likewise
    // stays set until then.
    remoteTickTime += seconds;
    if (!IsUploadDue()) return;
    storage.SyncForceRemote = false;
    remoteTickTime = 0;
    UploadProfile();
}

bool ProfileSync::IsUploadDue() const {
    if (remoteTickTime <= storage.RemoteInterval() && !storage.SyncForceRemote) return false;
    // Nothing is due once the server has confirmed the current version: with ACK 7 and local 7
    // there is no upload, with local 8 there is.
    if (syncLock || inConflict || storage.RemoteVersionACK() >= storage.LocalVersion()) return false;
    return LoginState::HasLogin() && net::APIManager::Instance().HasNetwork();
}

net::Profile ProfileSync::LocalProfile() {
    net::Profile profile;
    profile.json = storage.ToJson();
    profile.version = storage.LocalVersion();
    return profile;
}

// Without a login the callback gets false at once. During another request it is queued, and Step
// calls this method again with it later.
void ProfileSync::GetOrCreateProfile(Callback callback) {
    if (!LoginState::HasLogin()) return callback(false);
    if (syncLock) {
        waitingFetches.push_back(callback);
        return;
    }

    // The profile in a successful answer is not used; a server profile is taken over only by way
    // of a conflict. The lock is released before the callback runs, so that the callback can start
    // the next request.
    auto fetched = [this, callback](const net::SGetProfile&) {
        ReportSyncStep(SaveStep::ProfileGetSucess);
        syncLock = false;
        callback(true);
        EventManager::Instance().Trigger<ProfileFetchedEvent>().Trigger();
    };
    auto failed = [this, callback](ErrorCode code, const Text& text, const Maybe<net::SGetProfile>& answer) {
        ReportSyncStep(SaveStep::ProfileGetFailure, NameOf(code), text);
        if (code == ErrorCode::ProfileNotExistsError) {
            SaveNews::SignedUp();
            return CreateProfile(callback);
        }
        syncLock = false;
        // The callback is passed on, and may be answered only when the player's conflict has been
        // resolved.
        if (IsConflict(code, answer)) return OnServerProfileConfict(*answer->profile, callback);
        callback(false);
    };

    syncLock = true;
    net::CGetProfile request;
    request.oldVersion = storage.RemoteVersionACK();
    ReportSyncStep(SaveStep::ProfileGetStart);
    net::APIManager::Instance().Send<net::CGetProfile, net::SGetProfile>(request, fetched, failed);
}

// The caller holds the lock.
void ProfileSync::CreateProfile(Callback callback) {
    // The version is captured when sending, because the save may change before the answer. If 5
    // was sent and the local version is 6 by then, ACK becomes 5 and the upload of 6 remains due.
    auto created = [this, callback, sentVersion = storage.LocalVersion()](const net::SCreateProfile&) {
        ReportSyncStep(SaveStep::ProfileCreateSuccess);
        syncLock = false;
        DebugUtil::Log("create profile success");
        storage.SetRemoteVersionACK(sentVersion);
        callback(true);
        EventManager::Instance().Trigger<ProfileCreatedEvent>().Trigger();
    };
    auto failed = [this, callback](ErrorCode code, const Text& text, const Maybe<net::SCreateProfile>&) {
        ReportSyncStep(SaveStep::ProfileCreateFailure, NameOf(code), text);
        syncLock = false;
        // Another device was sooner, and its profile must not pass for this one's.
        if (code == ErrorCode::ProfileExistsError) storage.SetRemoteVersionSYN(storage.RemoteVersionACK());
        DebugUtil::LogError("create profile failed errno = {0} errmsg = {1}", NameOf(code), text);
        callback(false);
    };

    // Should the answer be lost, the profile is known again by this version, and does not replace the newer save.
    storage.SetRemoteVersionSYN(storage.LocalVersion());
    net::CCreateProfile request;
    request.profile = LocalProfile();
    ReportSyncStep(SaveStep::ProfileCreateStart);
    net::APIManager::Instance().Send<net::CCreateProfile, net::SCreateProfile>(request, created, failed);
}

void ProfileSync::UploadProfile() {
    if (!LoginState::HasLogin() || syncLock) return;

    syncLock = true;
    // While an earlier upload is unconfirmed, SYN keeps its version, so that the server's copy can
    // still be recognised by it. With ACK 5, SYN 7 and local 9, SYN stays 7, and version 9 is
    // known by its digest alone.
    bool isOneUnconfirmed = storage.RemoteVersionACK() < storage.RemoteVersionSYN();
    if (!isOneUnconfirmed) storage.SetRemoteVersionSYN(storage.LocalVersion());
    net::CUpdateProfile request;
    request.profile = LocalProfile();
    request.oldVersion = storage.RemoteVersionACK();
    DebugUtil::Log("start upload profile : {0} bytes, version {1}", request.profile->json.Bytes(),
                   request.profile->version);

    auto uploaded = [this](const net::SUpdateProfile& answer) {
        uint64_t version = answer.profile ? answer.profile->version : 0;
        DebugUtil::Log("upload profile successs, version  = {0}", version);
        // ACK only moves forward here; an answer without a profile counts as version 0 and leaves
        // it alone. After a confirmed upload the noted digests have served their purpose.
        if (storage.RemoteVersionACK() < version) storage.SetRemoteVersionACK(version);
        Engine::Current().preferences.Delete(UnansweredUploadsKey);
        syncLock = false;
    };
    auto failed = [this, isOneUnconfirmed, sent = request.profile->json](ErrorCode code, const Text& text,
                                                                         const Maybe<net::SUpdateProfile>& answer) {
        DebugUtil::Log("upload profile error {0}   {1}", NameOf(code), text);
        if (code == ErrorCode::ProfileNotExistsError) {
            return CreateProfile(
                [](bool done) { DebugUtil::Log("create profile when upload not exists result: {0}", done); });
        }
        syncLock = false;
        if (!IsConflict(code, answer)) return;
        // Another device's may have the version of this one by chance, and must not pass for it.
        if (!isOneUnconfirmed && answer->profile->json != sent) storage.SetRemoteVersionSYN(storage.RemoteVersionACK());
        OnServerProfileConfict(*answer->profile, {});
    };
    // Noted before the request goes out, so that no upload is under way without its digest.
    RememberUpload(*request.profile);
    net::APIManager::Instance().Send<net::CUpdateProfile, net::SUpdateProfile>(request, uploaded, failed);
    // Writing a large save as well would be too much for this frame; its request is still being packed in the next.
    if (request.EncodedSize() > APIManager::LargestBodyWithinAFrame)
        storage.SyncForce = true;
    else
        storage.SaveToLocal();
}

void ProfileSync::OnServerProfileConfict(const net::Profile& serverProfile, Callback callback) {
    uint64_t server = serverProfile.version, ack = storage.RemoteVersionACK(), syn = storage.RemoteVersionSYN();
    uint64_t local = storage.LocalVersion();
    DebugUtil::LogWarning(
        "profile conflict: remote_version={0} remote_version_ack={1} remote_version_local={2}, local_version={3} "
        "force={4}",
        server, ack, syn, local, serverProfile.force);

    // The server holds what this device sent: only an upload or its answer was lost.
    bool isOwn = server == ack || server == syn || IsAnUpload(serverProfile);
    if (!serverProfile.force && isOwn) {
        // With ACK 5 and SYN 7, a server at 5 never got the upload, and SYN returns to 5. A server
        // at 7 got it but the answer was lost, and ACK becomes 7.
        if (server == ack)
            storage.SetRemoteVersionSYN(server);
        else
            storage.SetRemoteVersionACK(server);
        return callback(true);
    }

    // An upload's conflict comes without a callback and must not displace one that is already
    // waiting.
    if (callback) conflictResolvedCallback = callback;
    // A forced profile is taken at once, even if this device sent it, and no ProfileConflictEvent
    // is triggered.
    if (serverProfile.force) {
        ResolveProfileConfict(serverProfile, true);
        return;
    }
    inConflictProfile = std::make_unique<net::Profile>(serverProfile);
    inConflict = true;
    EventManager::Instance().Trigger<ProfileConflictEvent>().Data(serverProfile).Trigger();
    ReportSyncStep(SaveStep::ProfileConflict, server, ack, syn, local, serverProfile.force);
}

bool ProfileSync::ResolveProfileConfict(const net::Profile& serverProfile, bool useServer) {
    if (!useServer) {
        KeepLocalSave(serverProfile.version);
    } else if (!TakeServerProfile(serverProfile)) {
        // If the profile can't be taken, inConflict keeps its value, so an open conflict goes on
        // blocking uploads. The member is emptied before the call, so that the callback runs once
        // and may lead to a new one being stored.
        std::exchange(conflictResolvedCallback, {})(false);
        return false;
    }
    inConflict = false;
    storage.SaveToLocal();
    EventManager::Instance().Trigger<ProfileResolvedEvent>().Data(useServer).Trigger();
    ReportSyncStep(SaveStep::ProfileConflictResolved, useServer);
    std::exchange(conflictResolvedCallback, {})(true);
    return true;
}

void ProfileSync::ResolveProfileConfictWithServer() {
    // A copy is passed, so that the reference stays valid whatever handlers do to the member.
    // After a failure the profile is kept for another attempt.
    if (inConflictProfile && ResolveProfileConfict(net::Profile(*inConflictProfile), true)) inConflictProfile.reset();
}

bool ProfileSync::TakeServerProfile(const net::Profile& serverProfile) {
    StorageCommon& common = storage.GetStorage<StorageCommon>();
    // Read before Replace, which puts the profile's contents in place of the save's.
    Text pushToken = common.FirebaseInstanceId;
    if (!storage.Replace(serverProfile.json)) return false;

    // Reached only after a successful replacement. The local version may go down: with local 12
    // and server 9, all three become 9 and no upload is due.
    storage.SetRemoteVersionACK(serverProfile.version);
    storage.SetRemoteVersionSYN(serverProfile.version);
    storage.SetLocalVersion(serverProfile.version);
    if (!pushToken.IsEmpty()) common.FirebaseInstanceId = pushToken;

    // Handlers are told whether the new save has no player id.
    bool clear = common.PlayerId == 0;
    EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(clear).Trigger();
    ReportSyncStep(SaveStep::ProfileReplaced, clear);
    return true;
}

// Ahead of the server's version, the local save goes up with the next upload.
void ProfileSync::KeepLocalSave(uint64_t serverVersion) {
    // With local 8 and server 10, ACK and SYN become 10 and local 11, which makes an upload due; a
    // local 15 stays 15. The next request then names 10 as its old version.
    storage.SetRemoteVersionACK(serverVersion);
    storage.SetRemoteVersionSYN(serverVersion);
    storage.SetLocalVersion(std::max(storage.LocalVersion(), serverVersion + 1));
}

}  // namespace save
