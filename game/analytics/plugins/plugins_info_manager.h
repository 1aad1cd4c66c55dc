// Which outside services a build has, and their keys. They stand enciphered in content/PluginsConfig.txt, which
// tools/plugins_config.sh shows and writes.
//
//     if (const auto* mediation = PluginsInfoManager::Instance().GetPluginConfig<MAXConfigInfo>(Constants::MAX)) ...
#pragma once

#include <memory>

#include "game/analytics/plugins/plugin_infos.h"
#include "game/core/singletons.h"

namespace analytics {

struct PluginConfigInfo {
    Map<Text, std::unique_ptr<PluginsInfoBase>> map;  // by the plugin's name
};

// Its first use loads the configuration, and raises an error if that doesn't decipher or parse.
class PluginsInfoManager : public Singleton<PluginsInfoManager> {
public:
    PluginsInfoManager();

    // False for all in a build without a configuration.
    bool UsePlugin(TextView pluginName) const { return configInfo && configInfo->map.contains(pluginName); }
    // Null if it is of another type, and, with an error in the log, if there is none.
    template <class T>
    const T* GetPluginConfig(TextView pluginName) const {
        return dynamic_cast<const T*>(Find(pluginName));
    }

    // Null if the build has none.
    static std::unique_ptr<PluginConfigInfo> LoadPluginConfig(bool autoDecrypt);
    // Writes it, enciphered, to Resources/PluginsConfig.txt in that folder; false if that failed.
    static bool SaveToResourceJson(const PluginConfigInfo& info, TextView dataFolder);

private:
    const PluginsInfoBase* Find(TextView pluginName) const;
    std::unique_ptr<PluginConfigInfo> configInfo;
};

}  // namespace analytics
