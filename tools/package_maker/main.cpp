// package_maker FOLDER TARGET NAME VERSION [BUILT_IN]: packs a folder for the content server, see
// engine/assets/package_maker.h. The bundles are enciphered with the secret in the folder's
// Settings/AssetConfigController.json, if it has one. BUILT_IN is the content folder of a build that ships bundles: it
// gets those that an installation needs, and their list.
#include <cstdio>

#include "engine/assets/package_maker.h"
#include "engine/base/json.h"
#include "game/assets/package/buildin_shipping.h"
#include "game/assets/package/bundle_keys.h"

using namespace engine;

int main(int count, char** arguments) {
    if (count != 5 && count != 6) {
        std::fprintf(stderr, "usage: package_maker FOLDER TARGET NAME VERSION [BUILT_IN]\n");
        return 2;
    }
    Text source = arguments[1], target = arguments[2], builtIn = count == 6 ? arguments[5] : target;
    std::unique_ptr<Files> files =
        MachineFiles({.persistent = target, .temporary = builtIn, .data = source, .builtIn = source});
    PackageRecipe recipe{arguments[3], arguments[4], DataFolder, PersistentFolder, {}};
    Bytes settings = files->Read(PathBelow(DataFolder, "Settings/AssetConfigController.json")).value_or("");
    if (Text secret = Json::Parse(settings)["EnhancedEncryptionSecret"].AsText(); !secret.IsEmpty())
        recipe.encipher = [secret](Bytes bundle) { return assets::BundleKeys::Enciphered(secret, std::move(bundle)); };
    // Files counts a build's own folder as read-only, so it stands in the place of the temporary one.
    if (count == 6) recipe.shipping = assets::BuildinShipping(TemporaryFolder, recipe.name);
    try {
        return MakePackage(*files, recipe) ? 0 : 1;
    } catch (const Error& error) {
        std::fprintf(stderr, "%s\n", error.Message().Chars());
        return 1;
    }
}
