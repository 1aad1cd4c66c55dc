/*
 * Answers questions about the device from several sources: the engine's device facts, the native
 * bridge, the display, the wall clock, the network manager and the save. The OS version numbers
 * and the resolution are kept in ReadOnce from the first time either is asked for. Notification
 * calls go to the host device through a wrapper that turns errors into warnings.
 */
#include "game/core/device/device_helper.h"

#include "engine/base/numbers.h"
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/display.h"
#include "engine/outside/device.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/singletons.h"
#include "game/net/api_manager.h"
#include "game/net/messages/common.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace core::DeviceHelper {

namespace {

constexpr float WidestTablet = 1.5f;

const DeviceFacts& Facts() { return Outside<HostDevice>().Facts(); }

OSVersion ReadOSVersion() {
    // The phone pattern takes the digits after "API-"; the other takes the first run that begins
    // with a digit.
    Pattern version(Facts().isPhone ? R"(API-([\d|.]*))" : R"([^\d]*([\d|.]*))", LetterCase::Any);
    List<Text> found = version.FindAll(Facts().system);
    if (found.empty()) return {};
    List<Text> numbers = Split(found[0], ".", EmptyPieces::Drop);
    // Both entries are read below, whatever was found: "29" becomes "29" and "", which gives 29
    // and 0, while "10.0.19045" loses its third part and gives 10 and 0.
    numbers.resize(2);
    return {ParseInt(numbers[0]).value_or(0), ParseInt(numbers[1]).value_or(0)};
}

Text ReadResolution() {
    Vec2 size = Display::Current().Size();
    return Format("{0} x {1} @ {2}Hz", size.x, size.y, Facts().refreshRate);
}

// Both members are filled when the instance is made, so asking for the OS version also fixes the
// resolution that GetResolution gives later.
struct ReadOnce : Singleton<ReadOnce> {
    OSVersion osVersion = ReadOSVersion();
    Text resolution = ReadResolution();
};

// An exception that is not an Error still reaches the caller.
void WarnIfItFails(const Function<void()>& call) {
    try {
        call();
    } catch (const Error& error) {
        DebugUtil::LogWarning("{0}", error.Message());
    }
}

}  // namespace

Text GetDeviceId() {
    save::StorageManager& storage = save::StorageManager::Instance();
    // Before the storage is ready the device's own id is answered and not saved, so an early
    // caller can get a different id from a later one.
    if (!storage.Inited()) return Facts().uniqueId;
    auto& savedId = storage.GetStorage<save::StorageCommon>().DeviceId;
    // savedId refers into the storage, so this assignment fills the save itself.
    if (Text(savedId).IsEmpty()) savedId = Facts().uniqueId;
    return savedId;
}

Text GetDeviceModel() { return Facts().model; }
// Can start the native side, since the bridge is made on demand.
Text GetDeviceType() { return VelmoraNativeBridge::getDeviceType(); }
Text GetCPU() { return Facts().processor; }
int64_t GetTotalMemory() { return Facts().memoryMegabytes; }

Text GetOSName() { return Facts().system; }
Text GetOSVersion() { return GetOSName(); }
OSVersion& GetOSVersionNumbers() { return ReadOnce::Instance().osVersion; }

Text GetLanguage() { return Facts().language; }
Text GetRegion() { return GetLanguage(); }
Text GetCountry() { return GetLanguage(); }

Text GetTimezone() {
    Text name = Engine::Current().wallClock.ZoneName();
    return name.IsEmpty() ? "UNKNOWN" : name;
}

uint64_t CurrentTimeMillis() { return Engine::Current().wallClock.UtcMs(); }

Text GetAppVersion() { return Facts().versionName; }
net::Platform GetPlatform() { return net::Platform::Google; }
Text GetPlatformString() { return engine::NameOf(GetPlatform()); }
Text GetUserAgent() { return Format("{0}/{1}/{2}", Facts().productName, GetPlatformString(), GetAppVersion()); }

NetworkStatus GetNetworkStatus() {
    switch (net::APIManager::Instance().GetNetworkStatus()) {
        case Reachability::None:
            return NetworkStatus::NoNetwork;
        case Reachability::Carrier:
            return NetworkStatus::Cellular;
        case Reachability::LocalNetwork:
            return NetworkStatus::Wifi;
    }
    return NetworkStatus::Unknown;
}

Text GetResolution() { return ReadOnce::Instance().resolution; }

float GetScreenWHRate() {
    Vec2 size = Display::Current().Size();
    return size.x / size.y;
}

// 1024 x 768 gives 1.33 and passes; 1334 x 750 gives 1.78 and doesn't. Exactly 1.5 still passes.
bool IsWideScreenDevice() { return GetScreenWHRate() <= WidestTablet; }

void ScheduleLocalNotification(int id, const Text& title, const Text& message, int seconds) {
    WarnIfItFails([&] { Outside<HostDevice>().ScheduleNotification(id, title, message, seconds); });
}

void CancelNotification(int id) {
    WarnIfItFails([id] { Outside<HostDevice>().CancelNotification(id); });
}

}  // namespace core::DeviceHelper
