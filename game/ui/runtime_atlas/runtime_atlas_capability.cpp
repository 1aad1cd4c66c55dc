/*
 * Decides whether textures may be copied on this device, from two marks in the preferences and an
 * answer kept for the run. Guard sets the first mark around copies, and Disable sets the lasting
 * one.
 */
#include "game/ui/runtime_atlas/runtime_atlas_capability.h"

#include "engine/base/preferences.h"
#include "engine/draw/texture_page.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"

namespace ui {

static void MarkCopying(bool isCopying) {
    Engine::Current().preferences.SetInt(RuntimeAtlasCapability::PREF_IN_PROGRESS, isCopying);
}

static bool HaveCopiesNeverFailed() {
    const Preferences& preferences = Engine::Current().preferences;
    // Looked at first, so that a device already switched off is only logged and not disabled anew.
    if (preferences.GetInt(RuntimeAtlasCapability::PREF_DISABLED) != 0)
        DebugUtil::Log("RuntimeAtlas-- GPU图集已被永久禁用");
    else if (preferences.GetInt(RuntimeAtlasCapability::PREF_IN_PROGRESS) != 0)
        RuntimeAtlasCapability::Disable("上次打图集未正常结束");
    else
        return true;
    return false;
}

bool RuntimeAtlasCapability::Supported() {
    RuntimeAtlasCapability& state = Instance();
    // Comes before the kept answer and leaves it alone, so the flag can be turned on and off
    // during a run.
    if (state.ForceDisable) return false;
    if (!state.supported) state.supported = HaveCopiesNeverFailed();
    return *state.supported;
}

void RuntimeAtlasCapability::Disable(TextView reason) {
    DebugUtil::LogError("RuntimeAtlas-- 禁用GPU图集: {0} | {1} | {2}", reason, DeviceHelper::GetDeviceModel(),
                        GraphicsApiName());
    // The kept answer changes too, or Supported would go on saying yes until the next start.
    Instance().supported = false;
    Engine::Current().preferences.SetInt(PREF_DISABLED, 1);
    MarkCopying(false);
}

void RuntimeAtlasCapability::ResetDisableFlag() {
    // Makes the next Supported read the preferences again.
    Instance().supported.reset();
    Preferences& preferences = Engine::Current().preferences;
    preferences.Delete(PREF_DISABLED);
    preferences.Delete(PREF_IN_PROGRESS);
}

// The mark must be there when the driver takes the game down in this very call.
RuntimeAtlasCapability::Guard::Guard() {
    MarkCopying(true);
    Engine::Current().preferences.WriteNow(SafeCopies::OutlivesDeath);
}
RuntimeAtlasCapability::Guard::~Guard() { MarkCopying(false); }

}  // namespace ui
