/*
 * Sorts the device into weak or not when the component is created, then sets the frame rate, the
 * atlases and the halving of sprites to match. The verdict lives in one shared flag that
 * MatchQuality raises but doesn't lower, so a second call keeps the low-power settings.
 */
#include "game/assets/spare/quality_manager.h"

#include "engine/draw/display.h"
#include "engine/outside/device.h"
#include "engine/scene/application.h"
#include "game/assets/resources_manager.h"
#include "game/core/debug_util.h"

namespace assets {

namespace {

constexpr int LeastMegahertz = 1250, LeastMegabytes = 1200;
constexpr int LowPowerFrameRate = 30, FullPowerFrameRate = 60;

struct LowPowerMode : Singleton<LowPowerMode> {
    bool isOn = false;
};

// A fact of 0 means unknown and doesn't count against the phone: 0 MHz with 1100 MB is weak by its
// memory, 0 with 0 is not.
bool IsWeakPhone(const DeviceFacts& facts) {
    auto isKnownToBeBelow = [](int value, int least) { return value != 0 && value < least; };
    return facts.isPhone && (isKnownToBeBelow(facts.processorMegahertz, LeastMegahertz) ||
                             isKnownToBeBelow(facts.memoryMegabytes, LeastMegabytes));
}

}  // namespace

bool QualityManager::IsLowPowerDevice() { return LowPowerMode::Instance().isOn; }

void QualityManager::MatchQuality() {
    if (IsWeakPhone(Outside<HostDevice>().Facts())) {
        DebugUtil::LogWarning("This phone is weak: the low-definition mode was chosen");
        LowPowerMode::Instance().isOn = true;
    }
    Application::Current().targetFrameRate = IsLowPowerDevice() ? LowPowerFrameRate : FullPowerFrameRate;
    assets::ResourcesManager::Instance().useSdAtlas = Display::Current().halvesSprites = IsLowPowerDevice();
}

}  // namespace assets
