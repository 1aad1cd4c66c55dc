// Every variant that the server has sent, by module and group, enciphered among the preferences. The log calls this
// "cacheL1".
#pragma once

#include "game/config/hub/config_hub_util.h"

namespace config {

struct CacheGroup {
    config::MetaData MetaData;
    Text JsonData;

    Text GetString(bool withJson) const;
};

struct CacheModule {
    Text Guid;
    int GroupIdSpecified{};  // the group that the server last named for this player
    Map<int, CacheGroup> Groups;

    Text GetString(bool withJson) const;
};

class GroupCaches {
public:
    // None also for one that can't be read.
    CacheModule* Find(TextView guid);
    // The variant of a group, or with NoGroup of the one that the server named. One below the least version takes the
    // module's whole cache with it.
    const CacheGroup* Variant(TextView guid, int leastVersion, int groupId);
    // Answers whether it was stored: not if it is empty, too old for the module, or older than the one at hand.
    bool Store(TextView guid, int leastVersion, const CacheGroup& variant, bool isSpecified);
    void Clear(TextView guid, TextView reason);

private:
    Map<Text, CacheModule> cacheModules;
};

}  // namespace config
