// What the game tells others about the device that it runs on: the server, the analytics, the support form.
#pragma once

#include "engine/base/enum.h"
#include "game/rooms.h"

namespace net {
enum class Platform : int32_t;  // game/net/messages/common.h
}

namespace core::DeviceHelper {

ENUM(NetworkStatus, Unknown, NoNetwork, Cellular, Wifi)

// Fixed for the life of the save: one that is restored on another device brings its id along.
Text GetDeviceId();
Text GetDeviceModel();
Text GetDeviceType();
Text GetCPU();
// In megabytes; 0 when the device doesn't tell.
int64_t GetTotalMemory();

// Both are the system's whole description.
Text GetOSName();
Text GetOSVersion();
// The numbers in it; on a phone the first is the API level. 0 where there is none.
struct OSVersion {
    int main = 0, secondary = 0;
};
OSVersion& GetOSVersionNumbers();

// All three are the English name of the system's language.
Text GetLanguage();
Text GetRegion();
Text GetCountry();
Text GetTimezone();
// Since 1970-01-01 00:00 UTC.
uint64_t CurrentTimeMillis();

Text GetAppVersion();
net::Platform GetPlatform();
Text GetPlatformString();
// "Saffron/Google/1.0.0"
Text GetUserAgent();
NetworkStatus GetNetworkStatus();

// "1334 x 750 @ 60Hz", as it was when first asked.
Text GetResolution();
// Width by height, now.
float GetScreenWHRate();
// As a tablet is: no more than one and a half times as wide as high.
bool IsWideScreenDevice();

// A failure is logged, and the caller is not told.
void ScheduleLocalNotification(int id, const Text& title, const Text& message, int seconds);
void CancelNotification(int id);

// The same on every device that the game is built for.
inline bool IsNative() { return true; }
inline bool IsIOSOrAndroid() { return true; }
inline bool IsFullScreenIOS() { return false; }
inline bool IsFullScreenIOS_Portrait() { return false; }
inline Text GetSchemeParams() { return ""; }
inline Text GetLocalIp() { return "0.0.0.0"; }

}  // namespace core::DeviceHelper
