// A module of the config hub. It may be pinned to one group for a while, whatever the server says meanwhile: the pin
// lies in the save, and the log calls it "cacheL2".
#pragma once

#include <optional>

#include "game/config/hub/config_hub_util.h"

namespace save {
struct StorageConfigHub;
}

namespace config {

enum class CacheOperate {
    None,
    UseCache,     // keep the group in use for so long, unless it is pinned already
    UpdateCache,  // pin it anew to the group that the server named last, and load that
};

class ConfigManagerBase {
public:
    const Text Guid;
    const int VersionMinIOS, VersionMinAndroid;  // older variants are of no use to this build

    std::optional<config::MetaData> MetaData;  // of what is loaded
    bool IsRemote = false, IsLoaded = false;

    // Enters it in the hub, and takes it out.
    void Init();
    void Release();

    // Loads a variant; without one, or if that is of no use, the shipped document.
    virtual void InitConfig(std::optional<config::MetaData> metaData, Text jsonData) = 0;
    int LeastVersion() const { return ConfigHubUtil::GetCurrentVersion(VersionMinIOS, VersionMinAndroid); }

    // Of the pin; -1 without one.
    int GetCacheGroupId(bool log = false);
    int64_t GetCacheCreateTime();
    // The server has named another group than the pinned one.
    bool IsGroupIdChanged(bool log = false);

    Text GetCacheString();
    Text DebugCacheClear() { return ClearCache("from debug"); }

protected:
    ConfigManagerBase(Text guid, int versionMinIOS, int versionMinAndroid)
        : Guid(guid), VersionMinIOS(versionMinIOS), VersionMinAndroid(versionMinAndroid) {}
    ~ConfigManagerBase() = default;

    // Whether the shipped document knows the group.
    virtual bool HasGroup(int groupId) = 0;
    config::MetaData GetMetaDataDefault() const;
    std::optional<config::MetaData> GetMetaDataCached();
    // The duration is in milliseconds: 0 pins nothing, and below 0 for ever.
    void ProcessCache(CacheOperate operation, int64_t cacheDuration);
    Text GetModuleString();

private:
    const StorageConfigHub* GetCache(bool log = false);
    void Pin(config::MetaData variant, int64_t duration);
    Text ClearCache(TextView reason);
    Text ModuleInfo(int versionIOS, int versionAndroid, TextView timeLeft);
};

}  // namespace config
