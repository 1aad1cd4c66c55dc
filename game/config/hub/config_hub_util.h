// What the hub and its modules share.
#pragma once

#include "game/rooms.h"

namespace config {

// One variant of a module's document.
struct MetaData {
    int VersionIOS{}, VersionAndroid{}, GroupId{};

    // The one that counts in this build.
    int Version() const;
    // "(ios<1> android<1> group<100>)"
    Text ToText() const;
};

namespace ConfigHubUtil {

constexpr int DefaultGroupId = 0;  // of the shipped document
constexpr int NoGroup = -1;

// A line and an error for the log.
void L(TextView log);
void E(TextView log);

int GetCurrentVersion(int versionIOS, int versionAndroid);
Text GetCacheModuleKey(TextView guid);
// Cut to what a debug window can show.
Text DebugString(const Text& text);

}  // namespace ConfigHubUtil

}  // namespace config
