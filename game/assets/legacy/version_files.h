// Reads the version file from each of its three places. One that is missing or damaged is none.
#pragma once

#include "engine/base/boxed.h"
#include "game/assets/legacy/version_info.h"

namespace assets::VersionFiles {

constexpr const char* PackagedPath = "versionfile/Version";
constexpr const char* LocalName = "Version.txt";  // in the download folder

Text PackagedText();
Boxed<VersionInfo> Packaged();
Boxed<VersionInfo> Local();

struct Fetched {
    Boxed<VersionInfo> version;
    Text error;  // a line for the log, when there is no version
};
Task<Fetched> FetchRemote();

}  // namespace assets::VersionFiles
