// Knows which version of the game's files is in use. It knows only the built-in ones, and never leaves the offline mode
// yet.
#pragma once

#include "engine/base/function.h"
#include "engine/scene/routine.h"
#include "game/core/singletons.h"

namespace assets {

class VersionManager : public Manager<VersionManager> {
    COMPONENT(VersionManager)
public:
    bool OfflineMode = false;
    bool ProtectMode = false;  // updates of files are held back

    void StartOfflineMode() { OfflineMode = true; }
    void EndProtect() { ProtectMode = OfflineMode = false; }
    // Packages bring their own versions, so there is nothing to load and the answer is true at once.
    Routine LoadRemoteVersionFile(Function<void(bool)> onComplete) {
        onComplete(true);
        co_return;
    }
    void LoadVersionFile(Function<void(bool)> onComplete) { onComplete(true); }
    void RefreshRemoteToLocal(const List<Text>& /*files*/) {}
};

}  // namespace assets
