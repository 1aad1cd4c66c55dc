// Assets that come as a package: packed in bundles, some shipped with the game, the others fetched when they are
// needed. A plain folder is a package too; it has everything and fetches nothing.
//
//     Package package("Main", files, http);
//     package.Start();
//     Assets::Current().AddSource(package.Source());
//
//     Downloader download = package.Fetch({"xmas"});
//     download.Begin();
//     bool arrived = co_await download.End();
#pragma once

#include "engine/assets/assets.h"
#include "engine/base/files.h"
#include "engine/base/list.h"
#include "engine/scene/task.h"

namespace engine {

class Download;
class Http;
class PackageContent;

struct BundleFile {
    Text name;
    Text checksum;  // MD5, in lower-case hex
    int64_t size = 0;
    Text path;  // where it lies, once it is there
};

// What the game says about a package in bundles. Below each root the package has a folder of its own name.
struct PackageHost {
    Text builtInRoot = BuiltInFolder;
    Text sandboxRoot = PersistentFolder;
    Function<bool(TextView file, TextView checksum)> isBuiltIn;
    Function<Text(TextView file)> remoteAddress;
    Function<std::unique_ptr<ByteStream>(const BundleFile& bundle)> openBundle;  // for enciphered ones
};

struct DownloadLimits {
    int filesAtOnce = 2;
    int retries = 3;   // for each file
    int timeout = 30;  // seconds without a single byte
};

struct PackageAnswer {
    Text version;
    Text error;  // none: it went well
    explicit operator bool() const { return error.IsNone(); }
};

// Fetches the missing files of some bundles, from Begin until this object goes. What has arrived stays, and half a file
// is continued by the next download.
class Downloader {
public:
    int FileCount() const;
    int64_t TotalBytes() const;
    int64_t CurrentBytes() const;

    void Begin();
    void Pause();
    void Resume();

    // Called whenever bytes have arrived.
    void OnProgress(Function<void(int64_t total, int64_t current)> listener);
    // Done when all files are there, with true, or when one of them can't be had.
    Task<bool> End() const;
    // Why it failed.
    Text Error() const;

private:
    friend class Package;
    explicit Downloader(std::shared_ptr<Download> download);
    std::shared_ptr<Download> download;
};

class Package {
public:
    Package(TextView name, Files& files, Http& http);

    // Use a plain folder as it is now.
    void Start(TextView folder = BuiltInFolder);
    // Use bundles, by the latest manifest that was fetched or the shipped one. False when there is none: see Error.
    bool Start(PackageHost host);
    bool IsReady() const;
    Text Error() const;  // why it isn't
    Text Version() const;

    // Which version the server has now.
    Task<PackageAnswer> AskRemoteVersion(int timeout = 30);
    // Fetch the manifest of a version and go by it from now on, also after a restart.
    Task<PackageAnswer> UpdateManifest(TextView version, int timeout = 30);

    // Addresses are paths with extension, in any case.
    bool Knows(TextView address) const;
    bool NeedsDownload(TextView address) const;
    bool HasTag(TextView tag) const;

    // All that carries one of these tags, or what one address needs.
    Downloader Fetch(const List<Text>& tags, DownloadLimits limits = {});
    Downloader FetchAddress(TextView address, DownloadLimits limits = {});

    // The assets that are here, for Assets to load from.
    std::unique_ptr<AssetSource> Source() const;

private:
    std::shared_ptr<PackageContent> content;
};

}  // namespace engine
