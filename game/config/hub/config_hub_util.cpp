/*
 * Holds the small helpers that the hub, its modules and the caches share: log lines with a common
 * prefix, the choice of the platform's version, the storage key and the cut for debug windows.
 */
#include "game/config/hub/config_hub_util.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/core/device/device_helper.h"
#include "game/net/messages/common.h"

namespace config {

RECORD(MetaData)

int MetaData::Version() const { return ConfigHubUtil::GetCurrentVersion(VersionIOS, VersionAndroid); }
Text MetaData::ToText() const {
    return Format("(ios<{0}> android<{1}> group<{2}>)", VersionIOS, VersionAndroid, GroupId);
}

namespace ConfigHubUtil {

constexpr int LongestDebugText = 200;

void L(TextView log) { DebugUtil::Log("ConfigHub -> {0}", log); }
void E(TextView log) { DebugUtil::LogError("ConfigHub -> {0}", log); }

// Any platform but iOS counts by the Android number: with 12 and 15, iOS gets 12 and all others
// 15.
int GetCurrentVersion(int versionIOS, int versionAndroid) {
    return DeviceHelper::GetPlatform() == Platform::Ios ? versionIOS : versionAndroid;
}

Text GetCacheModuleKey(TextView guid) { return Format("ConfigHub_{0}", guid); }

// A text of exactly 200 is returned whole; from 201 on it is cut to 200 and three dots follow.
Text DebugString(const Text& text) {
    return text.Length() > LongestDebugText ? Format("{0}...", Cut(text, 0, LongestDebugText)) : Text(text.View());
}

}  // namespace ConfigHubUtil

}  // namespace config
