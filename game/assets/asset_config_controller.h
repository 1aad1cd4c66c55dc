// What the application was built with: the version of its resources, its bundles by group, and their secret. The values
// stand in content/Settings/AssetConfigController.json.
#pragma once

#include "engine/base/record.h"
#include "game/rooms.h"

namespace assets {

struct BundleState {
    Text Path;               // below the export root, without ".ab"
    bool InInitialPacket{};  // it ships inside the application
    bool FromOutside{};      // it comes from the public library, where it is known by the next three
    Text NameOutside, GroupOutside, PathOutside;
};

struct BundleGroup {
    Text GroupName;  // its key in the version file
    Text Version;
    int GroupIndex{};
    List<BundleState> Paths;
    bool UpdateWholeAB{};

    // `inside` chooses between the game's own bundles and the library's. The first answers in lower case.
    List<Text> GetInInitialPacketPaths(bool inside) const;
    List<Text> GetBundlePaths(bool inside) const;
    // All that ship, the game's own first.
    List<Text> GetInInitialPacketPaths() const;
    List<BundleState> GetOutsideBundles() const;
    List<BundleState> GetInInitialPacketOutsideBundles() const;
    // These two take a bundle's name: in lower case, with ".ab".
    bool IsInInitialPacket(TextView path) const;
    const BundleState* GetBundleByPathOutside(TextView path) const;
};

// A step of the project's own before its bundles are packed.
class PretreatmentStreamDelegate {
public:
    virtual ~PretreatmentStreamDelegate() = default;
    virtual void ExecutePretreatment();
};

struct AssetConfigController {
    static constexpr const char* Path = "Settings/AssetConfigController";

    Text RootVersion = "v1_0_0";  // names the resources' folder on the server
    Text IOSRootVersion = "v1_0_0";
    Text VersionCode = "1";
    Text IOSVersionCode = "1";
    bool UseAssetBundle = false;
    bool CopyBundleToDownloadPath = false;  // bundles are copied from the application, and not downloaded
    bool ResPubLibraryUseAssetBundle = true;
    List<BundleGroup> Groups;
    List<Text> ActivityResPaths;  // the folders of live events, which belong to no group
    Text EnhancedEncryptionSecret = "";

    Computed fromHere;
    PretreatmentStreamDelegate* ProjectPretreatmentDelegate = nullptr;

    static AssetConfigController& Instance();

    // The prototype is expanded by the packing tools (AssetConfigPrototype::Modify), never by the running game.
    void ApplyPrototype() {}
    bool LocalMode() const { return CopyBundleToDownloadPath; }
    bool BundleMode() const { return !CopyBundleToDownloadPath || UseAssetBundle; }
    bool IsPathsNoRepetition() const;
};

}  // namespace assets
