/*
 * Serves the assets of a package, either from a plain folder or from bundles that a manifest
 * describes. Package and the sources it hands to Assets share one PackageContent, so a new
 * manifest or a newly fetched bundle shows in both at once. Starting or updating passes a checked
 * manifest to Use, which builds the lookups by address and tag. A read then goes from address to
 * bundle entry, from there to a file on disk, and on to an opened bundle. What has no file counts
 * as missing, and a fetched bundle that proves damaged becomes missing again.
 */
#include "engine/assets/packages.h"

#include <chrono>

#include "engine/assets/bundle.h"
#include "engine/assets/package_content.h"
#include "engine/base/ciphers.h"
#include "engine/base/format.h"
#include "engine/base/http.h"
#include "engine/base/log.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

constexpr int ManifestFormat = 1;
// The length of the MD5 digest that WriteManifest in package_maker.cpp puts in front.
constexpr size_t SealSize = 16;
// 2^36 bytes are 64 GiB; an int64_t holds the sum of nearly 2^27 bundles of that size.
constexpr int64_t LargestBundle = int64_t(1) << 36;  // so that no sum of sizes overflows
constexpr size_t MostOpenBundles = 32;               // each holds a file of the system open

// A name from outside that must be that of a file in one certain folder.
bool IsFileName(TextView name) {
    // Both kinds of slash are refused, and so is what PathBelow makes no path of. Only whether
    // there is a path counts here, not the folder it is in.
    return name.find_first_of("/\\") == TextView::npos && !PathBelow(PersistentFolder, name).IsNone();
}

// Shares ownership of the content, so it keeps working after the Package it came from is gone.
class PackageSource final : public AssetSource {
public:
    explicit PackageSource(std::shared_ptr<PackageContent> content) : content(std::move(content)) {}
    std::optional<Bytes> Read(TextView path) override { return content->Read(path); }
    bool Has(TextView path) override {
        if (content->folder) return content->folder->Has(path);
        const BundleEntry* bundle = content->BundleWith(path);
        // Being in the manifest isn't enough: the bundle's file must be here as well. It isn't
        // opened for this, so damage shows only on reading.
        return bundle && !content->Locate(*bundle).path.IsNone();
    }
    std::vector<Text> List(TextView prefix) override {
        if (content->folder) return content->folder->List(prefix);
        std::vector<Text> paths = content->List(prefix);
        std::erase_if(paths, [&](const Text& path) { return !Has(path); });
        return paths;
    }

private:
    std::shared_ptr<PackageContent> content;
};

}  // namespace

Text WhyNoFile(const HttpAnswer& answer) {
    return answer.error.IsEmpty() ? Format("HTTP status {0}", answer.status) : answer.error;
}

// -- Content ----------------------------------------------------------------------------------------------------------

Maybe<PackageManifest> PackageContent::ReadManifest(std::optional<Bytes> sealed) const {
    if (!sealed || sealed->size() < SealSize) return {};
    BytesView packed = BytesView(*sealed).substr(SealSize);
    // Checked before decoding, so a file that was cut short never gets as far as Decode.
    if (BytesView(*sealed).substr(0, SealSize) != Md5(packed)) return {};
    Maybe<PackageManifest> read = Decode<PackageManifest>(packed);
    if (!read || read->format != ManifestFormat || read->package != name) return {};
    int count = read->bundles.size();
    // WithNeeds uses these indices without checking them, and file names become paths, so one bad
    // entry rejects the whole manifest.
    for (const BundleEntry& bundle : read->bundles) {
        if (!IsFileName(bundle.file) || bundle.size < 0 || bundle.size > LargestBundle) return {};
        for (int other : bundle.needs)
            if (other < 0 || other >= count) return {};
    }
    return read;
}

// Pointers from BundleWith end here, since they point into the manifest that is replaced.
void PackageContent::Use(PackageManifest latest) {
    // Gathered before the old manifest is overwritten. At the first call it stays empty, so every
    // bundle counts as changed.
    std::unordered_set<Text> unchanged;
    for (const BundleEntry& bundle : manifest.bundles) unchanged.insert(bundle.checksum);
    manifest = std::move(latest);
    bundleOf.clear();
    tags.clear();
    for (int i = 0; i < manifest.bundles.size(); ++i) {
        // emplace keeps the first entry, so an asset listed in two bundles is read from the
        // earlier one.
        for (const Text& asset : manifest.bundles[i].assets) bundleOf.emplace(asset, i);
        for (const Text& tag : manifest.bundles[i].tags) tags[tag].push_back(i);
        if (!unchanged.contains(manifest.bundles[i].checksum)) ReplaceAssetsOf(manifest.bundles[i]);
    }
}

void PackageContent::NoteFetched(const Text& file) {
    // Must come first: ReplaceAssetsOf asks Locate, which finds a fetched bundle only by this set.
    fetched.insert(file);
    for (const BundleEntry& bundle : manifest.bundles)
        if (bundle.file == file) ReplaceAssetsOf(bundle);
}

void PackageContent::ReplaceAssetsOf(const BundleEntry& bundle) const {
    if (Locate(bundle).path.IsNone()) return;
    // The extension is cut off, "ui/a.png" to "ui/a". An address without a dot stays whole,
    // because rfind then gives npos.
    for (TextView address : bundle.assets) Assets::Current().ReplaceBelow(address.substr(0, address.rfind('.')));
}

const BundleEntry* PackageContent::BundleWith(TextView address) const {
    auto found = bundleOf.find(AssetPath(address));
    return found == bundleOf.end() ? nullptr : &manifest.bundles[found->second];
}

// The map is sorted, so all matches stand together from lower_bound on and the first mismatch ends
// the search. The prefix isn't passed through AssetPath and must be spelled as in the manifest.
std::vector<Text> PackageContent::List(TextView prefix) const {
    std::vector<Text> found;
    for (auto asset = bundleOf.lower_bound(Text(prefix)); asset != bundleOf.end(); ++asset) {
        if (!asset->first.View().starts_with(prefix)) break;
        found.push_back(asset->first);
    }
    return found;
}

// Along chains of any length. Bundles that need each other end here, with a word in the log.
std::vector<int> PackageContent::WithNeeds(const std::vector<int>& wanted) const {
    // A depth-first walk with its own stack in place of recursion. Open means that a bundle is
    // still on the stack, so meeting it again is a circle; Closed means that its needs are done.
    // If 0 needs 1 and 2, and 1 needs 2, the result is 0, 1, 2, each once.
    enum Stage : char { Unseen, Open, Closed };
    std::vector<Stage> stages(size_t(manifest.bundles.size()));
    std::vector<std::pair<int, int>> open;  // each needed by the one before; with how many of its needs were followed
    std::vector<int> found;
    auto enter = [&](int bundle) {
        Stage& stage = stages[size_t(bundle)];
        if (stage == Open)
            LogOnce(LogLevel::Warning, Format("bundles that need each other: {0}", manifest.bundles[bundle].file));
        if (stage != Unseen) return;
        stage = Open;
        found.push_back(bundle);
        open.emplace_back(bundle, 0);
    };
    for (int bundle : wanted) {
        enter(bundle);
        while (!open.empty()) {
            auto& [last, followed] = open.back();
            // Written engine::List, because plain List means the member function here.
            const engine::List<int>& needs = manifest.bundles[last].needs;
            if (followed < needs.size()) {
                // The count goes up before the call, and must: enter may grow `open`, after which
                // `last` and `followed` refer to nothing.
                enter(needs[followed++]);
            } else {
                stages[size_t(last)] = Closed;
                open.pop_back();
            }
        }
    }
    return found;
}

// Needs are followed through bundles that are already here too, so a missing need of a present
// bundle is found.
std::vector<BundleFile> PackageContent::Missing(const std::vector<int>& wanted) const {
    std::vector<BundleFile> missing;
    for (int bundle : WithNeeds(wanted))
        if (BundleFile file = Locate(manifest.bundles[bundle]); file.path.IsNone()) missing.push_back(file);
    return missing;
}

// Unknown tags add nothing. A bundle with two of the wanted tags is collected twice here, but
// WithNeeds keeps it once.
std::vector<BundleFile> PackageContent::MissingFor(const engine::List<Text>& wanted) const {
    std::vector<int> bundles;
    for (const Text& tag : wanted)
        if (auto found = tags.find(tag); found != tags.end())
            bundles.insert(bundles.end(), found->second.begin(), found->second.end());
    return Missing(bundles);
}

std::vector<BundleFile> PackageContent::MissingFor(TextView address) const {
    auto found = bundleOf.find(AssetPath(address));
    return found == bundleOf.end() ? std::vector<BundleFile>() : Missing({found->second});
}

// A fetched copy goes before a shipped one. host.isBuiltIn is called without a test, so the host
// has to set it.
BundleFile PackageContent::Locate(const BundleEntry& bundle) const {
    BundleFile file{bundle.file, bundle.checksum, bundle.size, {}};
    if (fetched.count(bundle.file))
        file.path = PathBelow(BundleFolder(), bundle.file);
    else if (host.isBuiltIn(bundle.file, bundle.checksum))
        file.path = PathBelow(host.builtInRoot + "/" + name, bundle.file);
    return file;
}

void PackageContent::FindFetched() {
    for (const FileEntry& entry : files.List(BundleFolder()))
        fetched.insert(entry.path.View().substr(BundleFolder().Bytes() + 1));
}

std::optional<Bytes> PackageContent::Read(TextView address) {
    if (folder) return folder->Read(address);
    const BundleEntry* bundle = BundleWith(address);
    AssetSource* source = bundle ? Open(*bundle) : nullptr;
    if (!source) return std::nullopt;
    // The source belongs to `open`, and Forget destroys it, so it must not be used after that.
    std::optional<Bytes> content = source->Read(AssetPath(address));
    if (!content) Forget(*bundle);
    return content;
}

// A damaged file that was fetched goes, so that it is fetched again.
void PackageContent::Forget(const BundleEntry& bundle) {
    // Closed before it is deleted, since some systems don't delete a file that is still open.
    std::erase_if(open, [&](auto& entry) { return entry.first == bundle.file; });
    // erase gives 1 only for a fetched file; a shipped one is closed but stays on disk.
    if (fetched.erase(bundle.file)) files.Delete(PathBelow(BundleFolder(), bundle.file));
}

// Keeps the bundles used last open, the oldest in front. The pointer is good only until a later
// call closes that bundle.
AssetSource* PackageContent::Open(const BundleEntry& bundle) {
    auto present = std::find_if(open.begin(), open.end(), [&](auto& entry) { return entry.first == bundle.file; });
    if (present != open.end()) {
        // Moves the one found to the end and keeps the order of the rest: using b turns a, b, c
        // into a, c, b.
        std::rotate(present, present + 1, open.end());
        return open.back().second.get();
    }
    BundleFile file = Locate(bundle);
    if (file.path.IsNone()) return nullptr;
    std::unique_ptr<AssetSource> source = OpenBundle(host.openBundle ? host.openBundle(file) : files.Open(file.path));
    if (!source) {
        LogError(Format("no whole bundle: {0}", file.path));
        Forget(bundle);
        return nullptr;
    }
    if (open.size() == MostOpenBundles) open.erase(open.begin());
    return open.emplace_back(bundle.file, std::move(source)).second.get();
}

// -- Package ----------------------------------------------------------------------------------------------------------

Package::Package(TextView name, Files& files, Http& http)
    : content(std::make_shared<PackageContent>(name, files, http)) {}

void Package::Start(TextView folder) { content->folder = FolderSource(content->files, folder); }

bool Package::Start(PackageHost host) {
    content->host = std::move(host);
    // Before any manifest is used, because Use asks Locate which bundles are here.
    content->FindFetched();
    // The fetched manifest is tried first. If it is absent or damaged, the shipped one takes its
    // place.
    for (const Text& folder : {content->ManifestFolder(), content->host.builtInRoot + "/" + content->name}) {
        std::optional<Bytes> version = content->files.Read(PathBelow(folder, content->name + ".version"));
        if (!version) continue;
        // Trimmed, as the version file may end in a line break that would spoil the name.
        Text file = PathBelow(folder, content->name + "_" + Trim(*version) + ".manifest");
        if (Maybe<PackageManifest> manifest = content->ReadManifest(content->files.Read(file))) {
            content->Use(*manifest);
            return true;
        }
        LogError(Format("no whole manifest: {0}", file));
    }
    content->error = Format("package {0} has no manifest", content->name);
    return false;
}

bool Package::IsReady() const { return content->IsReady(); }
Text Package::Error() const { return content->error; }
Text Package::Version() const { return content->Version(); }

// Ask for a small file; what takes it says what is wrong with it, or none.
static Task<PackageAnswer> FetchSmallFile(PackageContent& content, TextView file, int timeout,
                                          Function<PackageAnswer(const Bytes& bytes)> take) {
    // The callback holds a copy, so the task can still be finished after this function has
    // returned.
    TaskSource<PackageAnswer> answer;
    // No cache on the way may answer with what was true yesterday.
    int64_t now = std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1);
    HttpRequest request{.address = Format("{0}?time={1}", content.host.remoteAddress(file), now)};
    request.connectTimeout = request.timeout = timeout;
    content.http.Send(std::move(request), [answer, take](const HttpAnswer& received) {
        answer.Finish(received.IsSuccess() ? take(received.body) : PackageAnswer{{}, WhyNoFile(received)});
    });
    return answer.GetTask();
}

// A task that is already finished, so callers can await a plain folder just like a server.
static Task<PackageAnswer> Answered(PackageAnswer answer) {
    TaskSource<PackageAnswer> source;
    source.Finish(std::move(answer));
    return source.GetTask();
}

Task<PackageAnswer> Package::AskRemoteVersion(int timeout) {
    if (content->folder) return Answered({Version(), {}});
    return FetchSmallFile(*content, content->name + ".version", timeout, [](const Bytes& bytes) {
        Text version = Trim(bytes);
        // The version becomes part of a file name in UpdateManifest, so a page of text sent in its
        // place is refused here.
        return IsFileName(version) ? PackageAnswer{version, {}} : PackageAnswer{{}, "the version is no name"};
    });
}

Task<PackageAnswer> Package::UpdateManifest(TextView version, int timeout) {
    if (content->folder) return Answered({Version(), {}});
    Text file = content->name + "_" + version + ".manifest";
    if (!IsFileName(file)) return Answered({{}, "the version is no name"});
    // The callback may run long after this call: it shares the content and copies the version,
    // whose view may be gone by then.
    return FetchSmallFile(
        *content, file, timeout, [content = content, file, version = Text(version)](const Bytes& bytes) {
            Maybe<PackageManifest> manifest = content->ReadManifest(bytes);
            if (!manifest || manifest->version != version) return PackageAnswer{{}, "no whole manifest"};
            // The version comes last: it says that the manifest is there.
            bool isKept =
                content->files.Write(PathBelow(content->ManifestFolder(), file), bytes) &&
                content->files.Write(PathBelow(content->ManifestFolder(), content->name + ".version"), version);
            // The new manifest is used only once both files are written. Otherwise the old one
            // stays in force, and the running game doesn't go by a version that a restart wouldn't
            // find.
            if (!isKept) return PackageAnswer{{}, "the manifest can't be written"};
            content->Use(*manifest);
            return PackageAnswer{version, {}};
        });
}

bool Package::Knows(TextView address) const {
    return content->folder ? content->folder->Has(AssetPath(address)) : content->BundleWith(address) != nullptr;
}
// Also false for an address that the manifest doesn't have; Knows tells the two apart.
bool Package::NeedsDownload(TextView address) const { return !content->MissingFor(address).empty(); }
bool Package::HasTag(TextView tag) const { return content->HasTag(tag); }

std::unique_ptr<AssetSource> Package::Source() const { return std::make_unique<PackageSource>(content); }

}  // namespace engine
