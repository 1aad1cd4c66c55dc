/*
 * Flattens the endpoint groups that the build's settings admit into one map, where a later entry
 * replaces an earlier one of the same request.
 */
#include "game/net/api_config.h"

#include "game/core/settings/configuration_controller.h"

namespace net {

APIConfig::APIConfig() {
    const Text& chosen = ConfigurationController::Instance().APIConfigClassName();
    for (const EndpointGroup& group : EndpointGroups()) {
        if (!group.name.empty() && !chosen.IsEmpty() && chosen != group.name) continue;
        for (const APIEntry& entry : group.entries) entries[entry.request] = entry;
    }
}

}  // namespace net
