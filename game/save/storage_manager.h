// The player's save. Features fetch their root and set its members; the save writes itself, within a second or in the
// next frame, and follows to the server while the player is logged in.
//
//     StorageCook& cook = GetStorage<StorageCook>();
//     cook.MaxLevel = 1012;
//
// A reference to a record holds for the whole run. One to a record within a list or a map holds until a feature removes
// it; once a server profile has replaced the save, it is no longer part of the save and wants fetching again.
#pragma once

#include "engine/base/record.h"
#include "game/core/singletons.h"

namespace net {
struct Profile;
}

namespace save {

class ProfileSync;

using SaveRoots = std::vector<const RecordType*>;
// The roots of the game, in the order of the document.
SaveRoots GameRoots();

class StorageManager : public Manager<StorageManager> {
    COMPONENT(StorageManager)
public:
    StorageManager();
    ~StorageManager() override;

    // Makes the roots and reads the local save over their defaults, once. An unreadable save is put aside.
    void Init(const SaveRoots& types = GameRoots());
    bool Inited() const { return inited; }
    // Release writes the save and lets it rest; Reload reads it anew.
    void Release();
    void Reload();

    // Raises an error for what is no root, and before Init.
    template <class T>
    T& GetStorage() {
        return *static_cast<T*>(Root(valueType<T>));
    }

    // Writes now; the disk has it at the end of the frame.
    void SaveToLocal();
    // The document as the server gets it: what is none stands there as null.
    Text ToJson();
    // Fills the roots, without a reset and without reporting a change. False if it can't be read: then nothing changed.
    bool FromJson(TextView text);
    // Forgets the save and every other preference of the game.
    void ClearAll();
    // Calls it once in an installation, and says whether that was now.
    bool RunOnce(const Function<void()>& callback);

    // After a login: compares versions with the server, and gives it the save if it has none. The callback learns
    // whether the two are in step; in a conflict, once that is resolved.
    void GetOrCreateProfile(Function<void(bool)> callback = {});
    // Does nothing while logged out, or while a request is on its way.
    void UploadProfile();
    // The answer to a ProfileConflictEvent. False if the server's profile was chosen and can't be read: then the local
    // save stays, and so does the conflict.
    bool ResolveProfileConfict(const net::Profile& serverProfile, bool useServer);
    void ResolveProfileConfictWithServer();

    // One more with every change. Whoever changes a record past its saved members calls ReportChange.
    uint64_t LocalVersion() const { return saveChanges.version; }
    void SetLocalVersion(uint64_t version) { saveChanges.version = version; }
    // The newest version that the server has confirmed, and the one last sent to it. Setting stores them at once.
    uint64_t RemoteVersionACK() const { return remoteVersionACK; }
    uint64_t RemoteVersionSYN() const { return remoteVersionSYN; }
    void SetRemoteVersionACK(uint64_t version);
    void SetRemoteVersionSYN(uint64_t version);

    // Asks for a write in the next frame, and for an upload as soon as one can start.
    bool& SyncForce = saveChanges.writeNow;
    bool& SyncForceRemote = saveChanges.uploadNow;

    // The least seconds between writes, and between uploads. What is not above 0 is ignored.
    float LocalInterval() const { return localInterval; }
    float RemoteInterval() const { return remoteInterval; }
    void SetLocalInterval(float seconds);
    void SetRemoteInterval(float seconds);

    void Frame() override;
    void AppPaused(bool paused) override;
    void Destroyed() override;

private:
    friend class ProfileSync;

    void* Root(const ValueType& type);
    void ReadFromLocal();
    void Clear();
    bool Replace(TextView text);
    void WriteToDisk();

    std::vector<NewRecord> roots;
    Map<Text, AnyValue> document;
    std::vector<NewRecord> retired;  // what lists and maps held before a reset
    std::unique_ptr<ProfileSync> sync;
    bool inited = false;

    uint64_t lastSavedLocalVersion = 0, remoteVersionACK = 0, remoteVersionSYN = 0;
    float localInterval = 1, remoteInterval = 30, refreshInterval = 1;
    float localTickTime = 0, refreshTick = 0;
};

template <class T>
T& GetStorage() {
    return StorageManager::Instance().GetStorage<T>();
}

}  // namespace save
