// package_maker FOLDER TARGET NAME VERSION [BUILT_IN]: packs a folder for the content server, see
// engine/assets/package_maker.h. The bundles are enciphered with the secret in the folder's
// Settings/AssetConfigController.json, if it has one. BUILT_IN is the content folder of a build that ships bundles: it
// gets those that an installation needs, their list, and settings that name the folders to be fetched.
#include <cstdio>

#include "engine/assets/package_maker.h"
#include "engine/assets/package_manifest.h"
#include "engine/base/json.h"
#include "engine/base/strings.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/package/buildin_shipping.h"
#include "game/assets/package/bundle_keys.h"

using namespace engine;
using assets::AssetConfigController, assets::BundleGroup;

static Text SettingsFile() { return Text(AssetConfigController::Path) + ".json"; }

// The game asks for a folder's tag only if its settings have that folder.
static void NameFetchedFolders(Files& files, const PackageRecipe& recipe, AssetConfigController settings) {
    constexpr size_t SealSize = 16;
    Text file = PathBelow(recipe.target, Format("{0}_{1}.manifest", recipe.name, recipe.version));
    PackageManifest manifest = *Decode<PackageManifest>(files.Read(file).value().substr(SealSize));
    BundleGroup fetched{.GroupName = recipe.name};
    for (const BundleEntry& bundle : manifest.bundles)
        for (const Text& tag : bundle.tags)
            if (StartsWith(tag, assets::ZupRes::PathTagStart))
                fetched.Paths.push_back({.Path = ReplaceFirst(tag, assets::ZupRes::PathTagStart, "")});
    settings.Groups = {fetched};
    if (!files.Write(PathBelow(recipe.shipping->plain, SettingsFile()), ToJson(settings).View()))
        throw Error("The settings can't be written");
}

int main(int count, char** arguments) {
    if (count != 5 && count != 6) {
        std::fprintf(stderr, "usage: package_maker FOLDER TARGET NAME VERSION [BUILT_IN]\n");
        return 2;
    }
    Text source = arguments[1], target = arguments[2], builtIn = count == 6 ? arguments[5] : target;
    std::unique_ptr<Files> files =
        MachineFiles({.persistent = target, .temporary = builtIn, .data = source, .builtIn = source});
    PackageRecipe recipe{arguments[3], arguments[4], DataFolder, PersistentFolder, {}, {}};
    try {
        std::optional<Bytes> text = files->Read(PathBelow(DataFolder, SettingsFile()));
        AssetConfigController settings = text ? FromJson<AssetConfigController>(*text) : AssetConfigController();
        if (Text secret = settings.EnhancedEncryptionSecret; !secret.IsEmpty())
            recipe.encipher = [secret](Bytes bundle) {
                return assets::BundleKeys::Enciphered(secret, std::move(bundle));
            };
        // Files counts a build's own folder as read-only, so it stands in the place of the temporary one.
        if (count == 6) recipe.shipping = assets::BuildinShipping(TemporaryFolder, recipe.name);
        if (!MakePackage(*files, recipe)) return 1;
        if (recipe.shipping) NameFetchedFolders(*files, recipe, settings);
        return 0;
    } catch (const Error& error) {
        std::fprintf(stderr, "%s\n", error.Message().Chars());
        return 1;
    }
}
