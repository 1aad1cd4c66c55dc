/*
 * Joins three parties: the registered modules, the variants kept in GroupCaches and the answers of
 * the server. Each load asks the module for its pin, lets the caches pick the variant and hands it
 * to InitConfig. An answer is stored variant by variant, reloads the modules whose variant was
 * taken, and is then announced by two events. A general request is followed by a second one for
 * pinned groups that are still absent, so modules must be registered before Init or a request can
 * reach them.
 */
#include "game/config/hub/config_hub_manager.h"

#include "game/config/hub/config_manager_base.h"
#include "game/config/user_group_config_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/events/event_enum.h"
#include "game/core/events/sdk_events.h"
#include "game/net/login_state.h"

namespace config {

// The map keeps a bare pointer, so a module has to be unregistered before it is destroyed.
void ConfigHubManager::Register(ConfigManagerBase& module) {
    if (!modules.Add(module.Guid, &module))
        ConfigHubUtil::E(Format("register {0} to config hub repeated.", module.Guid));
}

// Takes only the pointer out. The variants kept for the guid stay in the caches and serve the
// module again if it is registered later.
void ConfigHubManager::Unregister(ConfigManagerBase& module) {
    if (!IsRegistered(module))
        return ConfigHubUtil::E(Format("unregister {0} from config hub cannot be found.", module.Guid));
    modules.erase(module.Guid);
}

bool ConfigHubManager::IsRegistered(const ConfigManagerBase& module) const { return modules.contains(module.Guid); }

// -- Loading ----------------------------------------------------------------------------------------------------------

void ConfigHubManager::Init() {
    // What is at hand is loaded first, so that each module has a document before the server
    // answers, or if it doesn't.
    for (const auto& [guid, module] : modules) Load(*module, true);
    // Before the login it could only fail.
    if (LoginState::Status() != LoginStatus::LOGOUT) RequestAll();
}

void ConfigHubManager::LoadConfig(TextView guid) {
    if (ConfigManagerBase* module = modules.Get(guid)) Load(*module, true);
}

// The log flag also goes to the pin. OnRemoteResponse passes false, because Store has just written
// the same variant to the log.
void ConfigHubManager::Load(ConfigManagerBase& module, bool log) {
    // Without a pin the group is -1, and Variant then takes the one that the server named last.
    // Asking for the pin also drops one that has run out, so its end takes effect at the next
    // load.
    const CacheGroup* variant = caches.Variant(module.Guid, module.LeastVersion(), module.GetCacheGroupId(log));
    if (!variant) return module.InitConfig(std::nullopt, {});
    if (log) ConfigHubUtil::L(Format("load cacheL1:[{0}] - {1}", module.Guid, variant->GetString(true)));
    module.InitConfig(variant->MetaData, variant->JsonData);
}

// -- Asking the server ------------------------------------------------------------------------------------------------

void ConfigHubManager::OnLoginSuccess() {
    if (AutoSync) RequestAll();
}

// Sends only the guids, so the server chooses the groups. That is why the answer is passed on with
// true: its groups become the specified ones.
void ConfigHubManager::RequestAll() {
    UserGroupConfigManager::Instance().Request(modules.Keys(), [this](bool, const SGetSegmentationConfig* answer) {
        if (answer) OnRemoteResponse(*answer, true);
    });
}

// Sends guid and group together, so the answer holds variants that this side chose. It is passed
// on with false, or a pinned group would be taken for the one that the server named.
void ConfigHubManager::CheckRemoteConfig() {
    Map<Text, uint32_t> missing;
    for (const auto& [guid, module] : modules) {
        int pinned = module->GetCacheGroupId();
        if (pinned >= 0 && !CacheExist(guid, pinned)) missing[guid] = uint32_t(pinned);
    }
    UserGroupConfigManager::Instance().Request(missing, [this](bool, const SGetSegmentationConfig* answer) {
        if (answer) OnRemoteResponse(*answer, false);
    });
}

// An entry without a version or without a registered module is skipped, and the rest of the answer
// still counts.
void ConfigHubManager::OnRemoteResponse(const SGetSegmentationConfig& answer, bool isRemoteSpecify) {
    for (const auto& [guid, group] : answer.groupIdData) {
        const ConfigVersionCode* version = answer.versionCode.Find(guid);
        if (!version) continue;
        ConfigManagerBase* module = modules.Get(guid);
        if (!module) {
            ConfigHubUtil::E(Format("the {0} is unregister when initial from server.", guid));
            continue;
        }
        CacheGroup variant{{int(version->iosVersion), int(version->androidVersion), int(group)},
                           answer.configData.Get(guid)};
        // Load chooses anew and needn't take the variant just stored. If the module is pinned to
        // 100 and the server names 200, then 200 is kept for later and 100 is loaded again.
        if (caches.Store(guid, module->LeastVersion(), variant, isRemoteSpecify)) Load(*module, false);
    }
    // Listeners hear of each answer, even if no variant in it was stored.
    EventManager::Instance().Trigger<ConfigHubUpdatedEvent>().Trigger();
    EventDispatcher::Instance().DispatchEvent(EventEnum::OnConfigHubUpdated);
    // Only the general answer leads to the second request. The answer to that one arrives with
    // false, which ends the chain.
    if (isRemoteSpecify) CheckRemoteConfig();
}

// -- What is at hand --------------------------------------------------------------------------------------------------

Map<Text, Text> ConfigHubManager::GetStatusInfo() const {
    Map<Text, Text> groups;
    for (const auto& [guid, module] : modules)
        if (module->MetaData) groups[guid] = ToText(module->MetaData->GroupId);
    return groups;
}

int ConfigHubManager::GetGroupIdSpecified(TextView guid) {
    const CacheModule* cache = caches.Find(guid);
    return cache ? cache->GroupIdSpecified : ConfigHubUtil::NoGroup;
}

// The pin plays no part here: this is the variant that a module would get without one, and what
// ProcessCache pins it to on an update.
std::optional<MetaData> ConfigHubManager::GetMetaDataCached(TextView guid) {
    const CacheModule* cache = modules.contains(guid) ? caches.Find(guid) : nullptr;
    const CacheGroup* variant = cache ? cache->Groups.Find(cache->GroupIdSpecified) : nullptr;
    return variant ? std::optional(variant->MetaData) : std::nullopt;
}

bool ConfigHubManager::CacheExist(TextView guid, int groupId) {
    const CacheModule* cache = caches.Find(guid);
    return cache && cache->Groups.contains(groupId);
}

}  // namespace config
