/*
 * Answers questions about the bundles that the application was built with. Each query walks a
 * group's Paths and sorts them by two flags, whether a bundle ships and whether it comes from the
 * library. The lists returned are copies, and the settings object itself is the one that
 * KeptSettings holds.
 */
#include "game/assets/asset_config_controller.h"

#include "engine/base/log.h"
#include "engine/base/strings.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::BundleState)
RECORD(assets::BundleGroup)
RECORD(assets::AssetConfigController)

namespace assets {

List<Text> BundleGroup::GetInInitialPacketPaths(bool inside) const {
    List<Text> paths;
    // The flags are opposites: with `inside` true, bundles pass whose FromOutside is false.
    for (const BundleState& bundle : Paths)
        if (bundle.InInitialPacket && bundle.FromOutside != inside) paths.push_back(ToLower(bundle.Path));
    return paths;
}

List<Text> BundleGroup::GetInInitialPacketPaths() const {
    List<Text> paths = GetInInitialPacketPaths(true);
    for (const Text& path : GetInInitialPacketPaths(false)) paths.push_back(path);
    return paths;
}

List<Text> BundleGroup::GetBundlePaths(bool inside) const {
    List<Text> paths;
    for (const BundleState& bundle : Paths)
        if (bundle.FromOutside != inside) paths.push_back(bundle.Path);
    return paths;
}

List<BundleState> BundleGroup::GetOutsideBundles() const {
    List<BundleState> bundles = Paths;
    bundles.RemoveIf([](const BundleState& bundle) { return !bundle.FromOutside; });
    return bundles;
}

List<BundleState> BundleGroup::GetInInitialPacketOutsideBundles() const {
    List<BundleState> bundles = GetOutsideBundles();
    bundles.RemoveIf([](const BundleState& bundle) { return !bundle.InInitialPacket; });
    return bundles;
}

bool BundleGroup::IsInInitialPacket(TextView path) const {
    constexpr TextView extension = ".ab";
    if (path.size() < extension.size()) return false;
    // "ui/shop.ab" becomes "ui/shop" and matches a Path of "UI/Shop". A bundle that is not in this
    // group gives false.
    path.remove_suffix(extension.size());
    for (const BundleState& bundle : Paths)
        if (ToLower(bundle.Path) == path) return bundle.InInitialPacket;
    return false;
}

const BundleState* BundleGroup::GetBundleByPathOutside(TextView path) const {
    for (const BundleState& bundle : Paths)
        if (ToLower(bundle.PathOutside) + ".ab" == path) return &bundle;
    return nullptr;
}

void PretreatmentStreamDelegate::ExecutePretreatment() { LogError("PretreatmentStreamDelegate.ExecutePretreatment"); }

AssetConfigController& AssetConfigController::Instance() { return KeptSettings<AssetConfigController>(); }

bool AssetConfigController::IsPathsNoRepetition() const {
    Map<Text, bool> seen;
    for (const BundleGroup& group : Groups)
        for (const BundleState& bundle : group.Paths)
            if (!seen.Add(bundle.Path, true)) return false;
    return true;
}

}  // namespace assets
