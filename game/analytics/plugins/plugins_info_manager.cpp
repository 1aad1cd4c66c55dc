/*
 * Turns the enciphered plugin configuration into one record per plugin, kept by name, and back
 * into a file. LoadPluginConfig deciphers and parses the text, then ReadPlugin runs for each known
 * record type and fills its members through Fields(). The constructor keeps the result, and
 * lookups go through Find. SaveToResourceJson writes from the same Fields(), so both directions
 * share one set of names.
 */
#include "game/analytics/plugins/plugins_info_manager.h"

#include "engine/assets/assets.h"
#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/core/debug_util.h"

RECORD(analytics::KVPair)
RECORD(analytics::PluginJsonConfig)
RECORD(analytics::SDKJsonConfig)

namespace analytics {

constexpr const char* PluginsConfigPath = "PluginsConfig";

// --- the records -----------------------------------------------------------------------------------------------------

Map<Text, AnyValue> PluginsInfoBase::With(Map<Text, AnyValue> fields, TextView names, const List<AnyValue>& members) {
    // Names and members pair up by position: "appId, appKey" gives appId the first member and
    // appKey the second. Keep both lists in the same order and of the same length.
    int index = 0;
    for (const Text& name : Split(names, ",")) fields[Trim(name)] = members[index++];
    return fields;
}

static Text FirstValueOf(const List<KVPair>& pairs, TextView key) {
    // The first of several equal keys wins, and an unknown key gives an empty text.
    for (const KVPair& pair : pairs)
        if (pair.key == key) return pair.value;
    return "";
}

Text AdjustConfigInfo::GetValue(TextView key) const { return FirstValueOf(events, key); }
Text AdjustConfigInfo::GetTrackerToken(TextView name) const { return FirstValueOf(trackers, name); }

// --- reading and writing ---------------------------------------------------------------------------------------------

static void ReadPlugin(const Json& plugins, std::unique_ptr<PluginsInfoBase> info, PluginConfigInfo& into) {
    Text name = info->pluginName, error;
    const Json& record = plugins[name];
    // A plugin without a record stays out of the map, which is how UsePlugin comes to answer false
    // for it.
    if (record.IsNone()) return;
    // Each value refers to a member of info, so reading into it fills the record. A field that is
    // absent or null keeps the member's default.
    for (const auto& [field, value] : info->Fields()) {
        bool isGiven = !record[field].IsNone() && record[field].GetKind() != Json::Kind::Null;
        if (isGiven && !ReadJson(record[field].ToText(), value, {}, &error))
            throw Error(Format("{0}.{1} of the plugin configuration: {2}", name, field, error));
    }
    into.map.Add(name, std::move(info));
}

template <class... Infos>
static void ReadPlugins(const Json& plugins, PluginConfigInfo& into) {
    (ReadPlugin(plugins, std::make_unique<Infos>(), into), ...);
}

std::unique_ptr<PluginConfigInfo> PluginsInfoManager::LoadPluginConfig(bool autoDecrypt) {
    Assets& assets = Assets::Current();
    if (!assets.HasFile(AssetPath(PluginsConfigPath) + ".txt")) {
        DebugUtil::LogError("the PluginConfig.txt file is not exist!!");
        return nullptr;
    }
    Text text = assets.Load<TextAsset>(PluginsConfigPath)->content;
    Json document = Json::Parse(autoDecrypt ? EncryptDecrypt::Decrypt(text) : text);
    if (document.GetKind() != Json::Kind::Object) throw Error("The plugin configuration is no JSON object");

    auto config = std::make_unique<PluginConfigInfo>();
    const Json& plugins = document["m_Map"];
    // An object without m_Map counts as a configuration with no plugins: the caller gets an empty
    // map, not null.
    if (plugins.GetKind() != Json::Kind::Object) return config;
    // A record type has to be in this list to be read; entries for other names in the file are
    // passed over silently.
    ReadPlugins<AdmobConfigInfo, AdjustConfigInfo, AdColonyConfigInfo, AudienceConfigInfo, FirebaseConfigInfo,
                FacebookConfigInfo, ChartboostConfigInfo, IronSourceConfigInfo, EngineAdsConfigInfo,
                OneSignalConfigInfo, AppLovinConfigInfo, MAXConfigInfo, TapjoyConfigInfo, APTPluginInfo, APSConfigInfo>(
        plugins, *config);
    DebugUtil::Log("Load PluginConfig.txt from Resources Complete!");
    return config;
}

bool PluginsInfoManager::SaveToResourceJson(const PluginConfigInfo& info, TextView dataFolder) {
    Map<Text, Map<Text, Map<Text, AnyValue>>> document;
    // Puts m_Map into the file even when there are no plugins to write.
    document["m_Map"].MakePresent();
    for (const auto& [name, record] : info.map) document["m_Map"][name] = record->Fields();
    Text path = Format("{0}/Resources/{1}.txt", dataFolder, PluginsConfigPath);
    return bool(Engine::Current().files.Write(path, EncryptDecrypt::Encrypt(ToJson(document))));
}

// --- the holder ------------------------------------------------------------------------------------------------------

PluginsInfoManager::PluginsInfoManager() : configInfo(LoadPluginConfig(true)) {
    if (!configInfo) DebugUtil::LogWarning("Load Plugin Config Failed!!");
}

const PluginsInfoBase* PluginsInfoManager::Find(TextView pluginName) const {
    // UsePlugin covers both a missing configuration and an unknown name, so at() finds its entry
    // here.
    if (UsePlugin(pluginName)) return configInfo->map.at(pluginName).get();
    DebugUtil::LogError("Don't contain the plugin config : {0}", pluginName);
    return nullptr;
}

}  // namespace analytics
