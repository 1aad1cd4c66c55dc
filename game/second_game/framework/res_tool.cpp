/*
 * Brings resource paths into one spelling and passes them on to the host's loader or to the
 * assets. Loading and unloading both go through Normalize, so that they name the same thing.
 */
#include "game/second_game/framework/res_tool.h"

#include "engine/assets/assets.h"
#include "engine/base/strings.h"

namespace second_game {

static bool BeginsInAnyCase(TextView path, TextView start) {
    // Unsigned, because tolower is undefined for negative chars.
    auto isSame = [](unsigned char a, unsigned char b) { return std::tolower(a) == std::tolower(b); };
    return std::ranges::equal(path.substr(0, start.size()), start, isSame);
}

bool BrenvikBundles::Owns(TextView path) {
    return std::ranges::any_of(Roots, [&](TextView root) {
        // The slash must follow the root directly: "brenvik/UI" is owned, "Brenvik2/UI" is not.
        return path.size() > root.size() && path[root.size()] == '/' && BeginsInAnyCase(path, root);
    });
}

void BrenvikBundles::ReleaseUnder(TextView prefix) { Assets::Current().UnloadUnused(prefix); }

Ref<Sprite> ResTool::GetSprite(TextView atlasName, TextView spriteName) {
    if (atlasName.empty() || spriteName.empty()) return nullptr;
    return ResourcesManager::Instance().GetSpriteVariant(atlasName, spriteName);
}

void ResTool::UnloadBundle(TextView bundlePath) {
    if (bundlePath.empty()) return;
    Text path = Normalize(bundlePath);
    ResourcesManager::Instance().ReleaseRes(path);
    // With the added slash a root itself counts as owned, too.
    if (BrenvikBundles::Owns(path + "/")) BrenvikBundles::ReleaseUnder(path);
}

Text ResTool::AmongSounds(TextView path) {
    constexpr TextView Folder = "Audio/";
    return BeginsInAnyCase(path, Folder) ? Text("Audios/") + path.substr(Folder.size()) : Text(path);
}

Text ResTool::Normalize(TextView path) {
    // Backslashes go first, since they may leave double slashes behind.
    Text even = Replace(path, "\\", "/");
    while (Contains(even, "//")) even = Replace(even, "//", "/");
    TextView rest = even;
    for (TextView folder : {"Assets/Bundle/", "Assets/Export/"})
        if (BeginsInAnyCase(rest, folder)) rest.remove_prefix(folder.size());
    // Only a dot after the last slash begins an extension: "a/b.png" becomes "a/b", but "a.b/c"
    // stays.
    size_t last = rest.find_last_of("./");
    return last != TextView::npos && rest[last] == '.' ? rest.substr(0, last) : rest;
}

}  // namespace second_game
