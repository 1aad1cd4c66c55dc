// Whether run-time atlases may be built on this device. Some drivers fail at copying textures, and some take the game
// down with them: so a mark lies on the disk while copies run, and one that is found at the next start, like a copy
// that failed, switches the atlases off for good.
#pragma once

#include "game/core/singletons.h"

namespace ui {

class RuntimeAtlasCapability : public Singleton<RuntimeAtlasCapability> {
public:
    static constexpr const char* PREF_IN_PROGRESS = "RuntimeAtlas.GpuCopyInProgress";
    static constexpr const char* PREF_DISABLED = "RuntimeAtlas.GpuCopyDisabled";

    bool ForceDisable = false;  // for this run

    // Found out once a run.
    static bool Supported();
    static void Disable(TextView reason);
    static void ResetDisableFlag();

    // The mark is there as long as one of these is. Its beginning and its end each take a write to the disk.
    struct Guard {
        Guard();
        Guard(const Guard&) = delete;
        ~Guard();
    };

private:
    std::optional<bool> supported;
};

}  // namespace ui
