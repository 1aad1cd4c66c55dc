/*
 * Finds assets by path and type, loads each on first request and answers from a map afterwards.
 * Kinds register their loaders through AssetKind objects. Load puts the path right, looks in the
 * map, then asks the kind's findPart and last its load, which reads files through AssetRequest
 * from the added sources and then the built-in one. The map owns the assets and a Ref doesn't, so
 * an asset lives until its entry goes. ReplaceBelow moves old assets to other names, which frees
 * their paths for a new load.
 */
#include "engine/assets/assets.h"

#include <map>
#include <unordered_set>

#include "engine/base/error.h"
#include "engine/base/files.h"
#include "engine/base/format.h"
#include "engine/base/log.h"
#include "engine/base/threads.h"

namespace engine {

namespace {

struct AssetLoader {
    Asset* (*load)(const AssetRequest& request);
    Ref<Asset> (*findPart)(Assets& assets, TextView path);
};

// Lives in a function so that it exists when the first AssetKind registers: such objects are built
// at startup, in no fixed order between source files. It is never destroyed. The keys are views,
// so the type names must stay alive, as literals do.
std::unordered_map<TextView, AssetLoader>& AssetKinds() {
    static auto* kinds = new std::unordered_map<TextView, AssetLoader>;
    return *kinds;
}

Assets* currentAssets = nullptr;

}  // namespace

// A second kind with the same type name replaces the first.
AssetKind::AssetKind(const char* type, Asset* (*load)(const AssetRequest& request),
                     Ref<Asset> (*findPart)(Assets& assets, TextView path)) {
    AssetKinds()[type] = {load, findPart};
}

// Writes over its own copy while it reads the argument, which works as the result is never longer.
// "/UI//Shop/" becomes "ui/shop/": a slash at the start or after another is dropped, but one at
// the end stays, so the prefix "shop/" doesn't match "shopping/". Only A to Z are lowered.
Text AssetPath(TextView path) {
    std::string clean(path);
    char *start = clean.data(), *end = start;
    for (char c : path) {
        if (c == '\\') c = '/';
        if (c == '/' && (end == start || end[-1] == '/')) continue;
        *end++ = c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
    }
    return TextView(start, end);
}

struct Assets::Loaded {
    std::vector<std::unique_ptr<AssetSource>> sources;
    // With the path first in the key, all types of one path and all paths with one prefix lie side
    // by side, and lower_bound with an empty type finds the first of them. The type is a view and
    // must outlive its entry.
    std::map<std::pair<Text, TextView>, std::unique_ptr<Asset>> assets;  // by path and type
    AssetSource* builtIn = nullptr;
    int made = 0;
};

Assets::Assets() : loaded(std::make_unique<Loaded>()) { currentAssets = this; }
Assets::~Assets() { currentAssets = nullptr; }

Assets& Assets::Current() {
    if (!currentAssets) throw Error("there are no assets without an engine");
    return *currentAssets;
}

AssetSource* Assets::AddSource(std::unique_ptr<AssetSource> source) {
    return source ? loaded->sources.emplace_back(std::move(source)).get() : nullptr;
}

void Assets::SetBuiltIn(AssetSource* source) { loaded->builtIn = source; }

// Destroys the source. UnloadFrom still asks it for its files, so that call has to come before
// this one.
void Assets::RemoveSource(AssetSource* source) {
    std::erase_if(loaded->sources, [&](const auto& one) { return one.get() == source; });
}

void Assets::UnloadFrom(AssetSource* source) {
    if (!source) return;
    // Assets may be loaded with or without extension, so both spellings go: the file
    // "shop/sign.png" drops the entries "shop/sign.png" and "shop/sign", of whatever type.
    for (const Text& file : source->List("")) {
        TextView path = file, stem = path.substr(0, path.rfind('.'));
        std::erase_if(loaded->assets,
                      [&](const auto& entry) { return entry.first.first == path || entry.first.first == stem; });
    }
}

Ref<Asset> Assets::Load(const char* type, TextView asked) {
    Text path = AssetPath(asked);
    if (path.IsEmpty()) return nullptr;
    auto present = loaded->assets.find({path, type});
    if (present != loaded->assets.end()) return present->second.get();

    auto kind = AssetKinds().find(type);
    if (kind == AssetKinds().end()) {
        LogOnce(LogLevel::Error, Format("nobody knows how to load a \"{0}\" ({1})", type, asked));
        return nullptr;
    }
    // A part isn't entered in the map, so findPart is asked again at each load. It gets the path
    // as the caller wrote it, while the part is given the one put right.
    if (kind->second.findPart)
        if (Ref<Asset> part = kind->second.findPart(*this, asked)) {
            part->path = path;
            return part;
        }
    std::unique_ptr<Asset> asset(kind->second.load({*this, path}));
    if (!asset) {
        LogOnce(LogLevel::Warning, Format("missing: {0} \"{1}\"", type, asked));
        return nullptr;
    }
    asset->path = path;
    // Entered only after the loader is done, so a failed load leaves no entry and is tried again
    // next time. The key takes the registered type name, since the caller's pointer may not live
    // as long as the entry.
    return (loaded->assets[{path, kind->first}] = std::move(asset)).get();
}

void Assets::WhenThere(TextView path, Function<void()> load) {
    // The slowest source decides: delays of 0, 200 and 50 ms make the callback wait 200. Without a
    // delay it runs before this method returns.
    int delay = loaded->builtIn ? loaded->builtIn->DelayMs(AssetPath(path)) : 0;
    for (const auto& source : loaded->sources) delay = std::max(delay, source->DelayMs(AssetPath(path)));
    if (delay > 0) {
        OneShot(delay, std::move(load));
    } else {
        Guarded("an asset's callback failed", load);
    }
}

void Assets::KeepAs(const char* type, std::unique_ptr<Asset> made) {
    // The counter goes up first, so the names are "made/1", "made/2" and so on. The asset carries
    // the name as its path because Unload looks for its entry by that.
    made->path = Format("made/{0}", ++loaded->made);
    loaded->assets[{made->path, type}] = std::move(made);
}

void Assets::Unload(Ref<Asset> asset) {
    if (!asset) return;
    auto entry = loaded->assets.lower_bound({asset->path, {}});
    // Several types can share the path, so the entry is picked by identity. An asset that the map
    // doesn't hold, such as a part, matches nothing and stays.
    for (; entry != loaded->assets.end() && entry->first.first == asset->path; ++entry)
        if (asset == Ref<Asset>(entry->second.get())) return void(loaded->assets.erase(entry));
}

void Assets::UnloadBelow(TextView prefix) {
    Text start = AssetPath(prefix);
    std::erase_if(loaded->assets, [&](const auto& entry) { return entry.first.first.View().starts_with(start); });
}

// What goes may have been the last to hold another, as a template holds its sprites.
void Assets::UnloadUnused(TextView prefix) {
    Text start = AssetPath(prefix);
    std::unordered_set<const Object*> used;
    auto isUnused = [&](const auto& entry) {
        return entry.first.first.View().starts_with(start) && !used.contains(entry.second.get());
    };
    // Each round collects anew what is held, then erases the rest. For a template that nobody
    // holds, with two sprites held by it alone, round one erases the template, round two the
    // sprites, and round three finds nothing and ends.
    do {
        used.clear();
        VisitHeldObjects(
            [](void* self, Object* held) {
                // A held part counts for its whole, so an atlas stays while one of its sprites is
                // in use.
                Object* whole = static_cast<Asset*>(held)->whole.Get();
                static_cast<decltype(used)*>(self)->insert(whole ? whole : held);
            },
            &used);
    } while (std::erase_if(loaded->assets, isUnused) > 0);
}

void Assets::ReplaceBelow(TextView prefix) {
    Text start = AssetPath(prefix);
    auto entry = loaded->assets.lower_bound({start, {}});
    std::vector<decltype(loaded->assets)::node_type> replaced;
    // All are taken out before the first is put back: KeepAs inserts into the same map, and with
    // an empty prefix this loop would meet its own "made/" entries again.
    while (entry != loaded->assets.end() && entry->first.first.View().starts_with(start))
        replaced.push_back(loaded->assets.extract(entry++));
    for (auto& old : replaced) {
        old.mapped()->isReplaced = true;
        // The same object goes on under a new name, so Refs to it stay valid. UnloadUnused can
        // erase it once nobody holds it.
        KeepAs(old.key().second.data(), std::move(old.mapped()));
    }
}

// The first source that has the file wins. The path is passed on as it is, so it must already have
// the form that AssetPath gives.
std::optional<Bytes> Assets::ReadFile(TextView path) const {
    for (const auto& source : loaded->sources)
        if (std::optional<Bytes> content = source->Read(path)) return content;
    return loaded->builtIn ? loaded->builtIn->Read(path) : std::nullopt;
}

bool Assets::HasFile(TextView path) const {
    if (loaded->builtIn && loaded->builtIn->Has(path)) return true;
    return std::any_of(loaded->sources.begin(), loaded->sources.end(),
                       [&](const auto& source) { return source->Has(path); });
}

std::vector<Text> Assets::ListFiles(TextView prefix) const {
    std::vector<Text> all;
    if (loaded->builtIn) all = loaded->builtIn->List(AssetPath(prefix));
    for (const auto& source : loaded->sources) {
        std::vector<Text> some = source->List(AssetPath(prefix));
        all.insert(all.end(), some.begin(), some.end());
    }
    // A file that several sources have comes up several times; sorting puts the equal paths side
    // by side, as std::unique needs.
    std::sort(all.begin(), all.end());
    all.erase(std::unique(all.begin(), all.end()), all.end());
    return all;
}

// With "txt" and "json", the path "notes/a.txt" is read just so, and nothing else is tried if it
// is missing. "notes/a" tries "notes/a.txt" in all sources before "notes/a.json" in the first, so
// the order of extensions outranks that of the sources.
std::optional<Bytes> AssetRequest::ReadFile(std::initializer_list<const char*> extensions) const {
    for (const char* extension : extensions)
        if (path.View().ends_with(Text(".") + extension)) return assets.ReadFile(path);
    for (const char* extension : extensions)
        if (std::optional<Bytes> content = assets.ReadFile(path + "." + extension)) return content;
    return std::nullopt;
}

// --- sources ---------------------------------------------------------------------------------------------------------

namespace {

class FilesOfFolder final : public AssetSource {
public:
    FilesOfFolder(Files& files, std::initializer_list<TextView> folders) : files(files) {
        // The folder's own name is cut off and AssetPath drops the slash that is left:
        // "data/UI/Shop.PNG" in "data" becomes "ui/shop.png". The disk's spelling is kept for
        // reading, as file systems may tell upper from lower case.
        for (TextView folder : folders)
            for (const FileEntry& entry : files.ListAll(folder))
                if (!entry.isFolder) real[AssetPath(entry.path.View().substr(folder.size()))] = entry.path;
    }
    std::optional<Bytes> Read(TextView path) override {
        auto found = real.find(Text(path));
        return found == real.end() ? std::nullopt : files.Read(found->second);
    }
    bool Has(TextView path) override { return real.count(Text(path)); }
    std::vector<Text> List(TextView prefix) override {
        std::vector<Text> found;
        for (const auto& [path, file] : real)
            if (path.View().starts_with(prefix)) found.push_back(path);
        return found;
    }

private:
    // Must outlive the source, which reads through it on each request.
    Files& files;
    std::map<Text, Text> real;  // the path as assets know it, and as the disk does
};

class FilesInMemory final : public AssetSource {
public:
    std::map<Text, Bytes> content;
    std::optional<Bytes> Read(TextView path) override {
        auto found = content.find(Text(path));
        return found == content.end() ? std::nullopt : std::optional<Bytes>(found->second);
    }
    bool Has(TextView path) override { return content.count(Text(path)); }
    std::vector<Text> List(TextView prefix) override {
        std::vector<Text> found;
        for (const auto& [path, bytes] : content)
            if (path.View().starts_with(prefix)) found.push_back(path);
        return found;
    }
};

// The caller owns the result: Assets::Load puts it into a unique_ptr at once.
Asset* ReadTextAsset(const AssetRequest& request) {
    std::optional<Bytes> content = request.ReadFile({"txt", "json", "xml", "bytes", "csv"});
    if (!content) return nullptr;
    auto* text = new TextAsset;
    text->content = std::move(*content);
    return text;
}
const AssetKind textAssets(TextAsset::AssetType, &ReadTextAsset);

}  // namespace

std::unique_ptr<AssetSource> FolderSource(Files& files, TextView folder) { return FolderSource(files, {folder}); }

std::unique_ptr<AssetSource> FolderSource(Files& files, std::initializer_list<TextView> folders) {
    return std::make_unique<FilesOfFolder>(files, folders);
}

std::unique_ptr<AssetSource> MemorySource(std::initializer_list<std::pair<const char*, const char*>> files) {
    auto source = std::make_unique<FilesInMemory>();
    for (const auto& [path, content] : files) source->content[AssetPath(path)] = content;
    return source;
}

}  // namespace engine
