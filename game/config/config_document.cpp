/*
 * Reads a shipped JSON document, letting a remote text under its key go first. ReadConfig
 * registers the shipped text with ChangeableConfig and tries the answer if it differs; should that
 * fail, it reads the shipped text instead. Errors raised by parsing or by the holder's own reader
 * both end here, as a line in the log and a result.
 */
#include "game/config/config_document.h"

#include "game/assets/resources_manager.h"
#include "game/config/changeable_config.h"
#include "game/core/debug_util.h"

namespace config {

void ConfigDocument::RaiseNoRow(TextView member) { throw Error(Format("\"{0}\" has no row", member)); }

static bool ReadDocumentText(TextView name, TextView text, bool isRemote,
                             const Function<void(const ConfigDocument&)>& read) {
    try {
        read(ConfigDocument(text, isRemote));
        return true;
    } catch (const Error& error) {
        DebugUtil::LogError("{0} is of no use: {1}", name, error.Message());
        return false;
    }
}

ConfigReading ReadConfig(TextView path, TextView remoteKey, const Function<void(const ConfigDocument&)>& read) {
    Text shipped = LoadConfigText(path);
    // Without a shipped text the remote one isn't even looked up.
    if (shipped.IsEmpty()) return ConfigReading::Missing;

    Text wanted = ChangeableConfig::Instance().AddChangeableConfig(remoteKey, shipped);
    // With an empty key the answer is none, and without a remote value it equals the shipped text;
    // in both cases the shipped document is read just once.
    bool isChanged = !wanted.IsNone() && wanted != shipped;
    if (isChanged && ReadDocumentText(Format("The remote config \"{0}\"", remoteKey), wanted, true, read))
        return ConfigReading::Done;
    return ReadDocumentText(path, shipped, false, read) ? ConfigReading::Done : ConfigReading::Unreadable;
}

ConfigReading ReadConfig(TextView path, const Function<void(const ConfigDocument&)>& read) {
    return ReadConfig(path, {}, read);
}

Text LoadConfigText(TextView path, bool addToCache) {
    if (!Assets::Current().HasFile(AssetPath(path) + ".json")) return {};
    auto& resources = assets::ResourcesManager::Instance();
    Ref<TextAsset> asset = resources.LoadResource<TextAsset>(path, false, addToCache);
    if (!asset) return {};
    Text text = asset->content;
    // The text is taken out before the asset is unloaded.
    if (!addToCache) Assets::Current().Unload(asset);
    return text;
}

void LogRepeatedRow(TextView rowType, const Text& key) {
    DebugUtil::LogError("Two rows of {0} have the key {1}; the first one counts", rowType, key);
}

}  // namespace config
