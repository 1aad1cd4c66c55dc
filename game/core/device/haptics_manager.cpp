/*
 * Turns requests to vibrate into calls on the host device. The HapticsManager functions share one
 * State, which holds an on/off switch and a handler that is made on demand. A request has to pass
 * both the switch and the handler's Avaiable, which Init sets from the device's answer and Release
 * clears.
 */
#include "game/core/device/haptics_manager.h"

#include "engine/base/numbers.h"
#include "engine/outside/device.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace core {

constexpr int UsualVibrationMs = 500, UnknownEffectMs = 200;

// In the order of HapticTypes.
constexpr HapticPulse PulsesOfTypes[] = {HapticPulse::Selection, HapticPulse::Success, HapticPulse::Warning,
                                         HapticPulse::Failure,   HapticPulse::Light,   HapticPulse::Medium,
                                         HapticPulse::Heavy};

void HapticsBase::Vibrate(int64_t) { Outside<HostDevice>().Vibrate(UsualVibrationMs); }

bool HapticsAndroid::Init() {
    // A repeated Init stops here; the device is asked again only after a Release.
    if (!HapticsBase::Init()) return true;
    Avaiable = IsHapticsSupported = Outside<HostDevice>().CanVibrate();
    if (!Avaiable) DebugUtil::LogWarning("cannot init haptics:{0}", "the device has no vibrator");
    return true;
}

bool HapticsAndroid::Release() {
    // IsHapticsSupported keeps its value, as does the manager's switch.
    if (HapticsBase::Release()) Avaiable = false;
    return true;
}

void HapticsAndroid::Vibrate(int64_t milliseconds) {
    if (Avaiable) Outside<HostDevice>().Vibrate(ToInt(milliseconds));
}

void HapticsAndroid::Haptics(HapticTypes type) {
    // None has to leave here: the table has no entry for it, so the check below would take it for
    // an unknown effect and vibrate for 200 ms.
    if (!Avaiable || type == HapticTypes::None) return;
    size_t index = static_cast<size_t>(type);
    if (index >= std::size(PulsesOfTypes)) return Vibrate(UnknownEffectMs);
    Outside<HostDevice>().Vibrate(PulsesOfTypes[index]);
}

namespace HapticsManager {

namespace {

struct State : Singleton<State> {
    bool active = false;
    std::optional<HapticsAndroid> handler;
};

}  // namespace

void Init() {
    // Overrides an earlier SetActive(false), so vibration that should stay off must be switched
    // off after Init.
    SetActive(true);
    Handler().Init();
}

void Release() { Handler().Release(); }
bool Active() { return State::Instance().active; }
void SetActive(bool on) { State::Instance().active = on; }

void Vibrate(int64_t milliseconds) {
    if (Active()) Handler().Vibrate(milliseconds);
}

void Haptics(HapticTypes type) {
    if (Active()) Handler().Haptics(type);
}

HapticsBase& Handler() {
    std::optional<HapticsAndroid>& handler = State::Instance().handler;
    return handler ? *handler : handler.emplace();
}

// The handler is tested first, since Handler() would make one just to answer the question.
bool Avaiable() { return State::Instance().handler && Handler().Avaiable; }
bool IsHapticsSupported() { return State::Instance().handler && Handler().IsHapticsSupported; }

}  // namespace HapticsManager

}  // namespace core
