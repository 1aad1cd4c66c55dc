// The endpoints of this build, by the request's name: all of them, unless its settings name one further group.
#pragma once

#include "game/core/singletons.h"
#include "game/net/wire/endpoints.h"

namespace net {

class APIConfig : public Singleton<APIConfig> {
public:
    APIConfig();
    static const Map<Text, APIEntry>& APIEntries() { return Instance().entries; }

private:
    Map<Text, APIEntry> entries;
};

}  // namespace net
