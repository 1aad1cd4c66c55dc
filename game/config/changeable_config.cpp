#include "game/config/changeable_config.h"

#include "engine/outside/remote_settings.h"
#include "game/core/debug_util.h"

namespace config {

Text ChangeableConfig::AddChangeableConfig(TextView key, const Text& value) {
    if (key.empty() || value.IsEmpty()) return {};
    defaults[key] = value;
    return GetRemoteStringValue(key);
}

Text ChangeableConfig::GetRemoteStringValue(TextView key) const {
    if (key.empty()) {
        DebugUtil::LogWarning("ChangeableConfig: key must not be null or empty");
        return {};
    }
    Text remote = Outside<RemoteSettings>().TextOf(key);
    return remote.IsEmpty() ? defaults.Get(key) : remote;
}

}  // namespace config
