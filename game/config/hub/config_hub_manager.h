// Documents of which the server keeps one variant for each group of players. The hub asks for the player's, keeps
// every variant that it gets, and hands each module the one that it must use: that of the group it is pinned to, else
// that of the group which the server named last, else none, and then the module reads its shipped document.
//
//     AdConfigManager::Instance().Init();       // each module, once the save is read
//     ConfigHubManager::Instance().Init();
#pragma once

#include <optional>

#include "game/config/hub/group_caches.h"
#include "game/core/singletons.h"

namespace net {
struct SGetSegmentationConfig;
}

namespace config {

class ConfigManagerBase;

class ConfigHubManager : public Singleton<ConfigHubManager> {
public:
    bool AutoSync = false;  // every login asks the server again

    void Register(ConfigManagerBase& module);
    void Unregister(ConfigManagerBase& module);
    bool IsRegistered(const ConfigManagerBase& module) const;

    // Loads all modules from what is at hand, then asks the server.
    void Init();
    void LoadConfig(TextView guid);
    void OnLoginSuccess();
    // Asks for the pinned groups whose variants are not at hand.
    void CheckRemoteConfig();

    // The group that each module has loaded, for analytics.
    Map<Text, Text> GetStatusInfo() const;
    // The group that the server named last, and its variant; NoGroup and none if it has sent nothing.
    int GetGroupIdSpecified(TextView guid);
    std::optional<MetaData> GetMetaDataCached(TextView guid);
    bool CacheExist(TextView guid, int groupId);

    // For the debug menu. Modules count in the order in which they were registered; any other index means all of them.
    Text DebugCacheGetRemote();
    Text DebugGroupList() const;
    Text DebugCacheL1List(bool cacheStatus);
    Text DebugCacheL1Get(int index);
    Text DebugCacheL1ClearAll();
    Text DebugCacheL1Clear(int index);
    Text DebugCacheL2Get(int index);
    Text DebugCacheL2Clear(int index);

private:
    void Load(ConfigManagerBase& module, bool log);
    void RequestAll();
    void OnRemoteResponse(const SGetSegmentationConfig& answer, bool isRemoteSpecify);
    ConfigManagerBase* ModuleAt(int index) const;

    Map<Text, ConfigManagerBase*> modules;
    GroupCaches caches;
};

}  // namespace config
