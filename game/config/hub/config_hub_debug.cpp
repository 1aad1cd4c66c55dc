// What the debug menu asks of the hub.
#include "game/config/hub/config_hub_manager.h"
#include "game/config/hub/config_manager_base.h"

namespace config {

// Writes a line for each module, numbered from 0 along the map, such as "0 - [guid]:cached". The
// callback supplies only the part after the bracket, so the three lists share one layout and one
// numbering, which is the numbering that ModuleAt takes.
static Text ListHubModules(const Map<Text, ConfigManagerBase*>& modules,
                           const Function<Text(ConfigManagerBase&)>& describe) {
    Text list = "Modules:\n";
    int index = 0;
    for (const auto& [guid, module] : modules)
        list = Format("{0}{1} - [{2}]{3}\n", list, index++, guid, describe(*module));
    return list;
}

// With three modules 0 to 2 are valid, and -1 or 3 gives null, which the callers take as a wish
// for all modules.
ConfigManagerBase* ConfigHubManager::ModuleAt(int index) const {
    return index >= 0 && index < modules.size() ? modules.Get(modules.Keys()[index]) : nullptr;
}

// The "ok" means only that the request went out. The answer comes later, through OnRemoteResponse.
Text ConfigHubManager::DebugCacheGetRemote() {
    RequestAll();
    return "ok";
}

Text ConfigHubManager::DebugGroupList() const {
    return ListHubModules(modules, [](ConfigManagerBase& module) {
        return Format(":{0}", module.MetaData ? module.MetaData->ToText() : "");
    });
}

// With cacheStatus false the caches aren't consulted at all, so nothing is read from the
// preferences for a plain list of names.
Text ConfigHubManager::DebugCacheL1List(bool cacheStatus) {
    return ListHubModules(modules, [&](ConfigManagerBase& module) {
        return Text(!cacheStatus ? "" : caches.Find(module.Guid) ? ":cached" : ":null");
    });
}

// The log gets the whole cache with its JSON, while the returned text is shortened for the window.
Text ConfigHubManager::DebugCacheL1Get(int index) {
    ConfigManagerBase* module = ModuleAt(index);
    if (!module) return DebugCacheL1List(true);
    const CacheModule* cache = caches.Find(module->Guid);
    if (!cache) return Format("[{0}] - null", module->Guid);
    Text whole = cache->GetString(true);
    ConfigHubUtil::L(whole);
    return ConfigHubUtil::DebugString(whole);
}

// Removes the variants from memory and from the preferences, but reloads no module: each goes on
// with the document it has until its next load.
Text ConfigHubManager::DebugCacheL1ClearAll() {
    for (const auto& [guid, module] : modules) caches.Clear(guid, "debug clear all");
    return "L1 all cleared";
}

Text ConfigHubManager::DebugCacheL1Clear(int index) {
    ConfigManagerBase* module = ModuleAt(index);
    if (!module) return DebugCacheL1ClearAll();
    caches.Clear(module->Guid, Format("debug clear {0}", index));
    return Format("[{0}] cleared!", module->Guid);
}

// Even looking can change the save, since GetCacheString goes through GetCache, which removes a
// pin that is too old or has run out.
Text ConfigHubManager::DebugCacheL2Get(int index) {
    ConfigManagerBase* module = ModuleAt(index);
    return module ? module->GetCacheString() : DebugCacheL1List(false);
}

Text ConfigHubManager::DebugCacheL2Clear(int index) {
    if (ConfigManagerBase* module = ModuleAt(index)) return module->DebugCacheClear();
    Text results = "";
    for (const auto& [guid, module] : modules) results = Format("{0}{1}\n", results, module->DebugCacheClear());
    return results;
}

}  // namespace config
