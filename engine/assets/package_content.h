// What a package has and where: shared by the package, its downloads and those who read its assets.
#pragma once

#include <map>
#include <unordered_map>
#include <unordered_set>

#include "engine/assets/package_manifest.h"
#include "engine/assets/packages.h"

namespace engine {

class BundleFetch;
struct HttpAnswer;

// Why an answer brought no file. Never none: a status like 304 is no success, but has no error of its own.
Text WhyNoFile(const HttpAnswer& answer);

class PackageContent {
public:
    PackageContent(TextView name, Files& files, Http& http) : name(name), files(files), http(http) {}

    const Text name;
    Files& files;
    Http& http;
    PackageHost host;
    Text error;

    // A plain folder, or none.
    std::unique_ptr<AssetSource> folder;

    // -- By the manifest --
    // None when the bytes are no whole manifest of this package.
    Maybe<PackageManifest> ReadManifest(std::optional<Bytes> sealed) const;
    void Use(PackageManifest manifest);
    const Text& Version() const { return manifest.version; }
    bool IsReady() const { return folder || manifest.format; }
    const BundleEntry* BundleWith(TextView address) const;  // null for an unknown address
    bool HasTag(TextView tag) const { return tags.count(Text(tag)); }
    // The bundles of these tags or of an address, with all that they need, as far as they are not here.
    std::vector<BundleFile> MissingFor(const List<Text>& tags) const;
    std::vector<BundleFile> MissingFor(TextView address) const;
    std::vector<Text> List(TextView prefix) const;

    // -- The files --
    Text ManifestFolder() const { return host.sandboxRoot + "/" + name + "/ManifestFiles"; }
    Text BundleFolder() const { return host.sandboxRoot + "/" + name + "/BundleFiles"; }
    BundleFile Locate(const BundleEntry& bundle) const;  // without a path when it is not here
    void FindFetched();
    void NoteFetched(const Text& file);
    std::unordered_set<Text> fetched;

    std::optional<Bytes> Read(TextView address);

    // Files on their way, each of them once, however many want it.
    std::unordered_map<Text, std::weak_ptr<BundleFetch>> fetches;

private:
    std::vector<int> WithNeeds(const std::vector<int>& wanted) const;
    std::vector<BundleFile> Missing(const std::vector<int>& wanted) const;
    AssetSource* Open(const BundleEntry& bundle);
    // What was loaded under its addresses is out of date, once the bundle is here.
    void ReplaceAssetsOf(const BundleEntry& bundle) const;
    void Forget(const BundleEntry& bundle);

    PackageManifest manifest;
    std::map<Text, int> bundleOf;
    std::unordered_map<Text, std::vector<int>> tags;
    std::vector<std::pair<Text, std::unique_ptr<AssetSource>>> open;  // the latest last
};

}  // namespace engine
