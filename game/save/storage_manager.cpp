/*
 * Keeps one record for each root and a document that finds them by name, and carries that document
 * between memory, the preferences and the server. Init makes the roots and reads the stored JSON
 * over their defaults. From then on each change raises the counter in saveChanges, and Frame
 * writes once the counter is ahead of lastSavedLocalVersion or a write is asked for. Uploads and
 * conflicts are left to ProfileSync, which Frame steps. A reset empties the roots in place,
 * because features keep references to them.
 */
#include "game/save/storage_manager.h"

#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/base/value_access.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/net/messages/profile.h"
#include "game/save/player_refresh.h"
#include "game/save/profile_sync.h"
#include "game/save/storage_common.h"
#include "game/save/stored_save.h"

namespace save {

constexpr TextView RunOnceKey = "RunOnce";
constexpr float RefreshIntervalMax = 64;  // seconds; the wait doubles up to here

// Hands the lists and maps of a record to a new one of its type. What they hold stays where it is in memory.
static void MoveContainers(const RecordType& type, char* from, char* to) {
    // A nested record lies inside its parent, so its offset is added on both sides before going
    // down into it. Lists and maps are swapped as a whole and need no further descent.
    for (const RecordField& field : type) {
        const ValueType& member = *field.type;
        if (member.kind == ValueKind::Record) MoveContainers(member.record(), from + field.offset, to + field.offset);
        if (field.isSaved && (member.kind == ValueKind::List || member.kind == ValueKind::Map))
            ValueAccess::Swap(member, from + field.offset, to + field.offset);
    }
}

static bool FillDocument(TextView text, Map<Text, AnyValue>& document) {
    Text error;
    if (FillJson(text, document, {}, &error)) return true;
    DebugUtil::LogError("A save can't be read: {0}", error);
    return false;
}

// The header only declares ProfileSync, and unique_ptr needs the complete type to delete it, so
// constructor and destructor are defined here.
StorageManager::StorageManager() : sync(std::make_unique<ProfileSync>(*this)) {}
StorageManager::~StorageManager() = default;

void StorageManager::Init(const SaveRoots& types) {
    if (inited) return;
    // A type that is listed twice, or is already there from an earlier Init, keeps its first
    // record.
    for (const RecordType* type : types)
        if (!document.contains(type->name)) document.Add(type->name, roots.emplace_back(type->name));
    inited = true;
    ReadFromLocal();
}

// After this Frame and WriteToDisk do nothing until Reload or Init, but the roots stay and can
// still be fetched.
void StorageManager::Release() {
    if (!inited) return;
    SaveToLocal();
    inited = false;
}

void StorageManager::Reload() {
    if (inited) return;
    inited = true;
    // Reading only fills in what the stored text holds, so values from before have to go first.
    Clear();
    ReadFromLocal();
}

// Compares the address of the type description, so T has to be exactly the type of a root; a
// record nested in one isn't found.
void* StorageManager::Root(const ValueType& type) {
    const NewRecord* end = roots.data() + roots.size();
    for (const NewRecord* root = roots.data(); root != end; ++root)
        if (root->type == &type) return root->place;
    throw Error(Format("The save has no root {0}: StorageManager::Init comes first", type.record().name));
}

// The document names the player's accounts, so the log gets only its length.
void StorageManager::ReadFromLocal() {
    // ReadStored gives none for a missing text as well as for an unreadable one. Asking for the
    // key tells them apart, as only an unreadable save is put aside.
    bool hasDocument = Engine::Current().preferences.Has(StorageKey);
    Text json = ReadStored(StorageKey);
    if (!hasDocument) {
        DebugUtil::Log("No local storage data can read! ");
    } else if (FromJson(json)) {
        DebugUtil::Log(" read storage json from local : {0} bytes", json.Bytes());
    } else {
        PutStoredSaveAside();
    }

    auto read = [](TextView key, TextView found, TextView missing) {
        std::optional<uint64_t> version = ReadStoredVersion(key);
        DebugUtil::Log(version ? found : missing, version.value_or(0));
        return version;
    };
    constexpr TextView NoRemoteVersion = "No remote storage version can read! ";
    auto local = read(LocalVersionKey, " read local version : {0}", "No local storage version can read! ");
    SetRemoteVersionACK(read(RemoteVersionAckKey, " read remote version : {0}", NoRemoteVersion).value_or(0));
    SetRemoteVersionSYN(read(RemoteVersionLocalKey, " read last upload version : {0}", NoRemoteVersion).value_or(0));

    // A document whose version is lost must still be ahead of the server's, or it would never be uploaded.
    bool isVersionLost = hasDocument && Engine::Current().preferences.Has(LocalVersionKey);
    // With 7 confirmed and 9 sent, an unreadable local version becomes 10. After
    // PutStoredSaveAside the key is gone, and counting starts at 0.
    lastSavedLocalVersion = local.value_or(isVersionLost ? std::max(remoteVersionACK, remoteVersionSYN) + 1 : 0);
    // Sets the counter level with lastSavedLocalVersion and drops pending requests, so that
    // loading alone causes no write.
    saveChanges = {.version = lastSavedLocalVersion};
}

void StorageManager::SaveToLocal() {
    if (roots.empty()) return;  // an empty document would replace the stored one
    // Taken before the stamp, because setting UpdatedAt raises the counter. Without putting it
    // back, each write would leave a new change behind, and Frame would write again after every
    // interval.
    uint64_t version = LocalVersion();
    GetStorage<StorageCommon>().UpdatedAt = Engine::Current().wallClock.UtcMs();
    SetLocalVersion(version);  // the stamp is no change

    Utils::SaveToLocal(StorageKey, WriteJson(document));
    WriteStoredVersion(LocalVersionKey, version);
    WriteStoredVersion(RemoteVersionAckKey, remoteVersionACK);
    WriteStoredVersion(RemoteVersionLocalKey, remoteVersionSYN);
    lastSavedLocalVersion = version;
}

Text StorageManager::ToJson() { return WriteJson(document, JsonNone::Null); }

bool StorageManager::FromJson(TextView text) { return FillDocument(text, document); }

// Features may still point into the lists and maps, so what those held is kept for the run.
void StorageManager::Clear() {
    // Each reset adds one record per root to retired, and nothing here removes them, so memory
    // grows a little with every Clear.
    for (NewRecord& root : roots) {
        const RecordType& type = root.type->record();
        MoveContainers(type, static_cast<char*>(root.place), static_cast<char*>(retired.emplace_back(type.name).place));
        ClearSaved(root);
    }
}

// Tried on new records first, so that an unreadable text costs nothing.
bool StorageManager::Replace(TextView text) {
    std::vector<NewRecord> trialRoots;
    Map<Text, AnyValue> trial;
    for (const Text& name : document.Keys()) trial.Add(name, trialRoots.emplace_back(name));
    if (!FillDocument(text, trial)) return false;
    // The text passed the trial, so the roots can be emptied now. Without this, whatever the text
    // leaves out would keep its old value.
    Clear();
    return FromJson(text);
}

void StorageManager::ClearAll() {
    // This also deletes the mark of RunOnce, so its callback will run again.
    Engine::Current().preferences.DeleteAll();
    Clear();
    net::Profile empty;
    // Has to follow Clear, so that the profile handed to the sync holds the emptied document and
    // not the old one.
    empty.json = ToJson();
    empty.force = true;
    sync->OnServerProfileConfict(empty, {});
}

bool StorageManager::RunOnce(const Function<void()>& callback) {
    if (Engine::Current().preferences.Has(RunOnceKey)) return false;
    callback();
    // Set after the callback, so that one which raises an error is tried again next time.
    Engine::Current().preferences.SetText(RunOnceKey, "True");
    return true;
}

void StorageManager::GetOrCreateProfile(Function<void(bool)> callback) { sync->GetOrCreateProfile(callback); }
void StorageManager::UploadProfile() { sync->UploadProfile(); }
bool StorageManager::ResolveProfileConfict(const net::Profile& serverProfile, bool useServer) {
    return sync->ResolveProfileConfict(serverProfile, useServer);
}
void StorageManager::ResolveProfileConfictWithServer() { sync->ResolveProfileConfictWithServer(); }

void StorageManager::SetRemoteVersionACK(uint64_t version) {
    remoteVersionACK = version;
    DebugUtil::Log("[storage] changed remote_verion_ack to {0}", version);
    WriteStoredVersion(RemoteVersionAckKey, version);
}

void StorageManager::SetRemoteVersionSYN(uint64_t version) {
    remoteVersionSYN = version;
    DebugUtil::Log("[storage] changed remote_verion_syn to {0}", version);
    WriteStoredVersion(RemoteVersionLocalKey, version);
}

void StorageManager::SetLocalInterval(float seconds) {
    if (seconds > 0) localInterval = seconds;
}

void StorageManager::SetRemoteInterval(float seconds) {
    if (seconds > 0) remoteInterval = seconds;
}

// Counts unscaled time: what is set while a level stands still wants writing too.
void StorageManager::Frame() {
    if (!inited) return;
    float seconds = Engine::Current().clock.unscaledFrameTime;

    localTickTime += seconds;
    // The time runs on while nothing changes, so after a quiet spell longer than localInterval a
    // change is written in the next frame. During steady changes the writes are localInterval
    // apart.
    if (SyncForce || (localTickTime > localInterval && lastSavedLocalVersion < LocalVersion())) {
        localTickTime = 0;
        SyncForce = false;
        SaveToLocal();
    }

    sync->Step(seconds);

    refreshTick += seconds;
    if (refreshTick > refreshInterval) {
        refreshTick = 0;
        // The waits are 1, 2, 4 and so on up to 64 seconds, so the refreshes come about 1, 3, 7,
        // 15, 31, 63 and 127 seconds after the start, then every 64.
        if (refreshInterval < RefreshIntervalMax) refreshInterval *= 2;
        UpdateStorageCommon(GetStorage<StorageCommon>());
    }
}

void StorageManager::AppPaused(bool paused) {
    if (paused) WriteToDisk();
}

void StorageManager::Destroyed() { WriteToDisk(); }

void StorageManager::WriteToDisk() {
    if (!inited) return;
    SaveToLocal();
    // A paused app may be ended without another frame, so this can't wait for the usual write at
    // the end of one.
    if (!Engine::Current().preferences.WriteNow()) DebugUtil::LogError("The save could not be written to the disk");
}

}  // namespace save
