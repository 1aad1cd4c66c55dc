/*
 * Holds what devices share: asking for the advertising id, deciding which addresses may be opened,
 * and turning haptic pulses into vibration steps. A concrete device overrides the hooks Launch,
 * AskAdvertisingId and VibrateInSteps.
 */
#include "engine/outside/device.h"

#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

constexpr TextView StorePageAddress = "market://details?id=";
constexpr VibrationStep LightBuzz{20, 40}, MediumBuzz{40, 120}, HeavyBuzz{80, 255}, BuzzPause{20, 0};

Task<AdvertisingIdentity> HostDevice::AdvertisingId() {
    // The task itself is kept, so callers who ask while the answer is still pending share one
    // request.
    if (!advertisingId) advertisingId = AskAdvertisingId();
    return *advertisingId;
}

Task<AdvertisingIdentity> HostDevice::AskAdvertisingId() {
    return AnswerNextFrame(AdvertisingIdentity{.error = "this device has no advertising id"});
}

// Addresses come from servers and push messages, and the system would open files and programs just as well.
static bool IsSafeToOpen(TextView address) {
    // As unsigned char, the bytes of UTF-8 letters count as above 127; where char is signed they
    // would be negative and refused as control characters.
    if (std::ranges::any_of(address, [](unsigned char letter) { return letter < ' '; })) return false;
    // Lowered for the comparison only: the address is launched as it was written.
    Text lower = ToLower(address);
    return StartsWith(lower, "https://") || StartsWith(lower, StorePageAddress);
}

bool HostDevice::OpenAddress(TextView address) {
    if (IsSafeToOpen(address)) return Launch(address);
    LogWarning("An address was not opened: it is neither https nor a store link");
    return false;
}

bool HostDevice::OpenStorePage(TextView packageId) { return OpenAddress(Text(StorePageAddress) + packageId); }

static List<VibrationStep> StepsOfPulse(HapticPulse pulse) {
    switch (pulse) {
        case HapticPulse::Selection:
        case HapticPulse::Light:
            return {LightBuzz};
        case HapticPulse::Medium:
            return {MediumBuzz};
        case HapticPulse::Heavy:
            return {HeavyBuzz};
        case HapticPulse::Success:
            // 20 ms weak, 20 ms of silence, 80 ms strong: 120 ms in all.
            return {LightBuzz, BuzzPause, HeavyBuzz};
        case HapticPulse::Warning:
            return {HeavyBuzz, BuzzPause, MediumBuzz};
        case HapticPulse::Failure:
            return {MediumBuzz, BuzzPause, MediumBuzz, BuzzPause, HeavyBuzz, BuzzPause, LightBuzz};
    }
    return {};
}

void HostDevice::Vibrate(HapticPulse pulse) { VibrateInSteps(StepsOfPulse(pulse)); }

}  // namespace engine
