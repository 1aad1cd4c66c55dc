// package_maker FOLDER TARGET NAME VERSION: packs a folder, see engine/assets/package_maker.h. The bundles
// are enciphered with the secret in the folder's Settings/AssetConfigController.json, if it has one.
#include <cstdio>

#include "engine/assets/package_maker.h"
#include "engine/base/json.h"
#include "game/assets/package/bundle_keys.h"

using namespace engine;

int main(int count, char** arguments) {
    if (count != 5) {
        std::fprintf(stderr, "usage: package_maker FOLDER TARGET NAME VERSION\n");
        return 2;
    }
    Text source = arguments[1], target = arguments[2];
    std::unique_ptr<Files> files =
        MachineFiles({.persistent = target, .temporary = target, .data = source, .builtIn = source});
    PackageRecipe recipe{arguments[3], arguments[4], DataFolder, PersistentFolder, {}};
    Bytes settings = files->Read(PathBelow(DataFolder, "Settings/AssetConfigController.json")).value_or("");
    if (Text secret = Json::Parse(settings)["EnhancedEncryptionSecret"].AsText(); !secret.IsEmpty())
        recipe.encipher = [secret](Bytes bundle) { return assets::BundleKeys::Enciphered(secret, std::move(bundle)); };
    try {
        return MakePackage(*files, recipe) ? 0 : 1;
    } catch (const Error& error) {
        std::fprintf(stderr, "%s\n", error.Message().Chars());
        return 1;
    }
}
