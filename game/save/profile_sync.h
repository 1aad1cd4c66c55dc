// The half of StorageManager that keeps the server's copy of the save, the profile, in step. Three versions tell where
// things stand: the local one, the last one sent (SYN) and the last one confirmed (ACK). A profile on the server that
// is neither of the last two was written by another device: that is a conflict, and uploads wait until it is resolved.
#pragma once

#include "game/save/storage_manager.h"

namespace save {

class ProfileSync {
public:
    using Callback = Function<void(bool)>;

    explicit ProfileSync(StorageManager& storage);
    ~ProfileSync();

    // Once a frame: starts the fetch or the upload that is due.
    void Step(float seconds);

    void GetOrCreateProfile(Callback callback);
    void UploadProfile();
    void OnServerProfileConfict(const net::Profile& serverProfile, Callback callback);
    bool ResolveProfileConfict(const net::Profile& serverProfile, bool useServer);
    void ResolveProfileConfictWithServer();

private:
    bool IsUploadDue() const;
    void CreateProfile(Callback callback);
    net::Profile LocalProfile();
    bool TakeServerProfile(const net::Profile& serverProfile);
    void KeepLocalSave(uint64_t serverVersion);

    StorageManager& storage;
    float remoteTickTime = 0;
    bool syncLock = false;  // a request is on its way
    List<Callback> waitingFetches;

    bool inConflict = false;
    std::unique_ptr<net::Profile> inConflictProfile;
    Callback conflictResolvedCallback;
};

}  // namespace save
