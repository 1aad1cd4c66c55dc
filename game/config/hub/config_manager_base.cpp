/*
 * Manages a module's pin, the entry in the save that holds it to one group. Every reader comes
 * through GetCache, which first removes a pin that is too old for the build or has run out, so the
 * others see a valid pin or none. ProcessCache writes pins, and the hub asks for the group at each
 * load. A pin holds only versions, group and times, not the document, which has to come from the
 * hub's caches or the shipped document.
 */
#include "game/config/hub/config_manager_base.h"

#include "game/config/hub/config_hub_manager.h"
#include "game/core/utils/utils.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace config {

static auto& HubPins() { return GetStorage<StorageCommon>().ConfigHub; }

// May be called again, as a registered module isn't entered twice. Registration doesn't load
// anything; that is left to the hub's Init.
void ConfigManagerBase::Init() {
    ConfigHubManager& hub = ConfigHubManager::Instance();
    if (!hub.IsRegistered(*this)) hub.Register(*this);

    const StorageConfigHub* pin = GetCache();
    // A pin whose group is neither in the caches nor in the shipped document could not be loaded,
    // so it goes. The reason is put together before ClearCache removes the entry that it reads.
    if (pin && !hub.CacheExist(Guid, pin->UserGroup) && !HasGroup(pin->UserGroup))
        ClearCache(Format("the group({0}) is not available, remove it.", int{pin->UserGroup}));
}

void ConfigManagerBase::Release() {
    ConfigHubManager& hub = ConfigHubManager::Instance();
    if (hub.IsRegistered(*this)) hub.Unregister(*this);
}

// Takes the least versions themselves, so a pin made from it just passes the version check in
// GetCache.
MetaData ConfigManagerBase::GetMetaDataDefault() const {
    return {VersionMinIOS, VersionMinAndroid, ConfigHubUtil::DefaultGroupId};
}

// -- The pin ----------------------------------------------------------------------------------------------------------

// One that no longer holds is removed here.
const StorageConfigHub* ConfigManagerBase::GetCache(bool log) {
    const StorageConfigHub* pin = HubPins().Find(Guid);
    if (!pin) return nullptr;
    int version = ConfigHubUtil::GetCurrentVersion(pin->VersionIOS, pin->VersionAndroid);
    if (version < LeastVersion()) {
        ClearCache(Format("version out of date, remove it.(v{0} < v{1})", version, LeastVersion()));
        return nullptr;
    }
    // Times are in milliseconds. A pin made at 5000 for 1000 still holds at 6000 and is removed at
    // 6001; a negative duration skips this test.
    if (pin->Duration > 0 && Utils::GetTimeStamp() - pin->CreateTime > pin->Duration) {
        ClearCache("version out of time, remove it.");
        return nullptr;
    }
    // GetCacheString calls GetCache again, but without the flag, so the logging doesn't recurse.
    if (log) ConfigHubUtil::L(Format("load cacheL2:{0}", GetCacheString()));
    return pin;
}

int ConfigManagerBase::GetCacheGroupId(bool log) {
    const StorageConfigHub* pin = GetCache(log);
    return pin ? int{pin->UserGroup} : ConfigHubUtil::NoGroup;
}

int64_t ConfigManagerBase::GetCacheCreateTime() {
    const StorageConfigHub* pin = GetCache();
    return pin ? int64_t{pin->CreateTime} : -1;
}

std::optional<MetaData> ConfigManagerBase::GetMetaDataCached() {
    const StorageConfigHub* pin = GetCache(true);
    if (!pin) return std::nullopt;
    return config::MetaData{pin->VersionIOS, pin->VersionAndroid, pin->UserGroup};
}

// Without a pin, or with nothing named by the server, there is nothing to compare, and the answer
// is false.
bool ConfigManagerBase::IsGroupIdChanged(bool log) {
    int pinned = GetCacheGroupId(), specified = ConfigHubManager::Instance().GetGroupIdSpecified(Guid);
    if (pinned < 0 || specified < 0) return false;
    if (log) ConfigHubUtil::L(Format("IsGroupIdChanged:groupIdCached({0})/groupIdRemote({1})", pinned, specified));
    return pinned != specified;
}

// An expired pin is removed by this first look and so counts as none, which lets UseCache pin the
// module afresh. UseCache also needs MetaData, so before the first load it does nothing.
void ConfigManagerBase::ProcessCache(CacheOperate operation, int64_t cacheDuration) {
    bool isPinned = GetCache();
    if (operation == CacheOperate::UseCache && cacheDuration != 0 && !isPinned && MetaData)
        Pin(*MetaData, cacheDuration);
    if (operation != CacheOperate::UpdateCache) return;

    if (isPinned) ClearCache("remove cache when update it manually.");
    // An update with duration 0 ends here: the old pin is gone, but the module keeps its loaded
    // document until the next load.
    if (cacheDuration == 0) return;
    ConfigHubManager& hub = ConfigHubManager::Instance();
    // Without a variant from the server the module is pinned to the shipped document's group, 0.
    // The pin must be written before LoadConfig, which reads it to choose the variant.
    Pin(hub.GetMetaDataCached(Guid).value_or(GetMetaDataDefault()), cacheDuration);
    hub.LoadConfig(Guid);
}

void ConfigManagerBase::Pin(config::MetaData variant, int64_t duration) {
    StorageConfigHub& pin = HubPins().Add(Guid);
    pin.Module = Guid;
    pin.VersionIOS = variant.VersionIOS;
    pin.VersionAndroid = variant.VersionAndroid;
    pin.UserGroup = variant.GroupId;
    pin.CreateTime = Utils::GetTimeStamp();
    pin.Duration = duration;
    // Logged last, because GetCacheString checks the pin again: with the version or the times not
    // yet set it could be removed on the spot.
    ConfigHubUtil::L(Format("save cacheL2:{0}", GetCacheString()));
}

// Pointers that GetCache gave out must not be used after this. The returned line is what the debug
// menu shows.
Text ConfigManagerBase::ClearCache(TextView reason) {
    if (!HubPins().contains(Guid)) return Format("the cacheL2 of {0} is not exist", Guid);
    HubPins().Remove(Guid);
    Text line = Format("remove cacheL2:[{0}] - {1}", Guid, reason);
    ConfigHubUtil::L(line);
    return line;
}

// -- For the log ------------------------------------------------------------------------------------------------------

Text ConfigManagerBase::ModuleInfo(int versionIOS, int versionAndroid, TextView timeLeft) {
    return Format("[{0} - version<i({1})/a({2})> group<current({3})/remote({4})/cache({5})>{6}]", Guid, versionIOS,
                  versionAndroid, MetaData ? MetaData->GroupId : ConfigHubUtil::NoGroup,
                  ConfigHubManager::Instance().GetGroupIdSpecified(Guid), GetCacheGroupId(),
                  timeLeft.empty() ? "" : Format(" left<{0}>", timeLeft));
}

// Only for a module that has loaded something, as value() throws without MetaData.
Text ConfigManagerBase::GetModuleString() {
    return ModuleInfo(MetaData.value().VersionIOS, MetaData.value().VersionAndroid, "");
}

Text ConfigManagerBase::GetCacheString() {
    const StorageConfigHub* pin = GetCache();
    if (!pin) return "cache:[null]";
    // The time left is in milliseconds: a pin for 5000 that was made 2000 ago shows 3000.
    Text left = pin->Duration < 0 ? "permanent" : ToText(pin->Duration - (Utils::GetTimeStamp() - pin->CreateTime));
    return Format("cache:{0}", ModuleInfo(pin->VersionIOS, pin->VersionAndroid, left));
}

}  // namespace config
