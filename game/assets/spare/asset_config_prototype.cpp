/*
 * Turns the folder patterns of each group into the list of bundles that really exist on disk and
 * writes it into an AssetConfigController. Modify goes through the groups, and AddBundlesOf finds
 * the folders for one pattern and adds a bundle for each to a map keyed by path, where a later
 * pattern replaces an earlier one.
 */
#include "game/assets/spare/asset_config_prototype.h"

#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::AssetConfigPrototype)

namespace assets {

namespace {

constexpr TextView EscapedSlash = "\\/";

// The data folder is the project's "Assets".
Text ExportRoot() { return Text(DataFolder) + "/Export/"; }

// An escaped slash marks a pattern that is matched against the whole path at any depth; others
// match just the names directly in their base folder. For ui/a\/.* the base is ui/, since the
// escaped slash is removed before the folder is taken.
bool IsForWholePaths(const BundleState& pattern) { return IndexOf(pattern.Path, EscapedSlash) > 0; }

// The folder in which a pattern looks, with a final "/".
Text BaseFolderOf(const BundleState& pattern) {
    Text path = IsForWholePaths(pattern) ? Replace(pattern.Path, EscapedSlash, "") : pattern.Path;
    return ExportRoot() + FilePathTools::GetDirectoryPath(path);
}

List<Text> FoldersMatching(const BundleState& pattern) {
    using namespace FilePathTools;
    Text base = BaseFolderOf(pattern);
    if (IsForWholePaths(pattern))
        return GetDirectoriesEx(base, "^" + ExportRoot() + pattern.Path + "$", SearchOption::AllDirectories);
    return GetDirectories(base, "^" + GetFileName(pattern.Path) + "$", SearchOption::TopDirectoryOnly);
}

bool HoldsVisibleFiles(TextView folder) {
    return !FilePathTools::GetFiles(folder, "^[^.]", FilePathTools::SearchOption::TopDirectoryOnly).empty();
}

void AddBundlesOf(const BundleState& pattern, const List<Text>& leftOut, Map<Text, BundleState>& bundles) {
    for (const Text& folder : FoldersMatching(pattern)) {
        BundleState bundle = pattern;
        bundle.Path = ReplaceFirst(folder, ExportRoot(), "");
        if (leftOut.Contains(bundle.Path) || !HoldsVisibleFiles(folder)) continue;
        Text belowBase = ReplaceFirst(folder, BaseFolderOf(pattern), "");
        // With the base ui/ and the folder ui/Icons, {0} becomes icons.
        bundle.PathOutside = Replace(pattern.PathOutside, "{0}", ToLower(belowBase));
        bundles[bundle.Path] = bundle;
    }
}

}  // namespace

AssetConfigPrototype& AssetConfigPrototype::Instance() { return KeptSettings<AssetConfigPrototype>(); }

void AssetConfigPrototype::Modify(AssetConfigController& config, bool includeOutside) const {
    for (int i = 0; i < Groups.size(); ++i) {
        Map<Text, BundleState> bundles;
        // Outside bundles that config already has are carried over here, because the assignment
        // below replaces the whole group. Groups are paired by index, so config needs at least as
        // many as this prototype.
        if (!includeOutside)
            for (const BundleState& bundle : config.Groups[i].GetOutsideBundles()) bundles[bundle.Path] = bundle;
        // Shipped patterns come last, so that they win a folder which both kinds match.
        for (bool isShipped : {false, true})
            for (const BundleState& pattern : Groups[i].Paths)
                if (pattern.InInitialPacket == isShipped && (includeOutside || !pattern.FromOutside))
                    AddBundlesOf(pattern, config.ActivityResPaths, bundles);

        List<Text> paths = bundles.Keys();
        std::sort(paths.begin(), paths.end());
        BundleGroup& group = config.Groups[i] = Groups[i];
        // The copied group still holds the patterns, which give way to the bundles found, in
        // sorted order.
        group.Paths.clear();
        for (const Text& path : paths) group.Paths.push_back(bundles.at(path));
    }
}

}  // namespace assets
