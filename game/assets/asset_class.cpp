/*
 * Works out which files may hold an asset, from its path and the name of its class. Suffixes looks
 * the class up in a table, FilesOf joins each extension to the path, and IsAtHand looks for the
 * results among the current assets.
 */
#include "game/assets/asset_class.h"

#include "engine/base/strings.h"
#include "engine/draw/atlas.h"

namespace assets {

constexpr std::pair<TextView, TextView> SuffixesByClass[] = {
    {"AnimatorController", ".xml"},
    {"Atlas", ".atlas"},
    {"AudioClip", ".ogg"},
    {"Clip", ".xml"},
    {"Font", ".font"},
    {"FontMaterial", ".fontmaterial"},
    {"Material", ".xml"},
    {"Skeleton", ".xml"},
    {"Sprite", ".png .jpg"},
    {"Template", ".xml"},
    {"Text", ".txt .json .xml .bytes .csv"},
};

List<Text> AssetClass::Suffixes() const {
    for (auto [type, suffixes] : SuffixesByClass)
        if (type == name) return Split(suffixes, " ");
    return {};
}

List<Text> AssetClass::FilesOf(TextView asked) const {
    Text path = AssetPath(asked);
    List<Text> files;
    for (const Text& suffix : Suffixes()) {
        // A path that brings its own extension is the only candidate, and those gathered before
        // are dropped.
        if (EndsWith(path, suffix)) return {path};
        files.push_back(path + suffix);
    }
    if (files.empty()) return {path};
    size_t slash = path.View().rfind('/');
    // A sprite may also lie in its folder's atlas: "ui/shop/coin" adds "sprites/ui/shop.atlas"
    // last.
    if (TextView(name) == Sprite::AssetType && slash != TextView::npos)
        files.push_back(Text("sprites/") + path.View().substr(0, slash) + ".atlas");
    return files;
}

bool AssetClass::IsAtHand(TextView path) const {
    return std::ranges::any_of(FilesOf(path), [](const Text& file) { return Assets::Current().HasFile(file); });
}

}  // namespace assets
