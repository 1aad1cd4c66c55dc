/*
 * Keeps the server's variants in memory and, as JSON for each module, among the preferences. Find
 * reads a module's entry on first use, Variant picks a group from it and checks the version, and
 * Store adds to it and writes the whole entry back. Memory and preferences must change together,
 * which is why both Store and Clear touch the two.
 */
#include "game/config/hub/group_caches.h"

#include "engine/base/json.h"
#include "engine/base/preferences.h"
#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/core/utils/utils.h"

namespace config {

RECORD(CacheGroup)
RECORD(CacheModule)

Text CacheGroup::GetString(bool withJson) const {
    return Format("{0} {1}", MetaData.ToText(), withJson ? Format("json:\n{0}", JsonData) : "");
}

Text CacheModule::GetString(bool withJson) const {
    Text text = Format("[{0}]\n", Guid);
    for (const auto& [id, variant] : Groups) text = Format("{0}{1}\n", text, variant.GetString(withJson));
    return text;
}

CacheModule* GroupCaches::Find(TextView guid) {
    if (CacheModule* known = cacheModules.Find(guid)) return known;
    Text stored = Utils::ReadFromLocal(ConfigHubUtil::GetCacheModuleKey(guid));
    CacheModule cache;
    // A failure isn't remembered, so the next call reads the preferences again.
    if (stored.IsEmpty() || !ReadJson(stored, cache)) return nullptr;
    return &(cacheModules[guid] = std::move(cache));
}

const CacheGroup* GroupCaches::Variant(TextView guid, int leastVersion, int groupId) {
    const CacheModule* cache = Find(guid);
    const CacheGroup* variant = cache ? cache->Groups.Find(groupId < 0 ? cache->GroupIdSpecified : groupId) : nullptr;
    if (!variant || variant->MetaData.Version() >= leastVersion) return variant;
    // The line is put together before Clear frees the variant that it names. With least version 5,
    // a variant of version 4 costs the module its other groups too.
    Clear(guid, Format("version out of date.(v{0} < v{1})", variant->MetaData.Version(), leastVersion));
    return nullptr;
}

bool GroupCaches::Store(TextView guid, int leastVersion, const CacheGroup& variant, bool isSpecified) {
    const MetaData& fresh = variant.MetaData;
    if (variant.JsonData.IsEmpty() || fresh.Version() < leastVersion) return false;
    // This also brings the stored entry into memory. Without it, the line that fetches the cache
    // below could start an empty one and the save would overwrite the other groups. An equal
    // version replaces the one at hand.
    const CacheGroup* atHand = Variant(guid, leastVersion, fresh.GroupId);
    if (atHand && atHand->MetaData.Version() > fresh.Version()) return false;

    CacheModule& cache = cacheModules[guid];
    cache.Guid = guid;
    cache.Groups[fresh.GroupId] = variant;
    if (isSpecified) cache.GroupIdSpecified = fresh.GroupId;
    Utils::SaveToLocal(ConfigHubUtil::GetCacheModuleKey(guid), ToJson(cache));
    ConfigHubUtil::L(Format("save cacheL1:[{0}] - groupIdSpecified:{1}, group:{2}", guid, cache.GroupIdSpecified,
                            variant.GetString(true)));
    return true;
}

// If only the copy in memory went, the next Find would bring the entry back from the preferences.
void GroupCaches::Clear(TextView guid, TextView reason) {
    cacheModules.erase(guid);
    Engine::Current().preferences.Delete(ConfigHubUtil::GetCacheModuleKey(guid));
    ConfigHubUtil::L(Format("remove cacheL1:[{0}] - {1}", guid, reason));
}

}  // namespace config
