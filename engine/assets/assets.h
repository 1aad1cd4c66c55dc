// Everything that the game loads by path: templates, sprites, sounds, texts. Paths ignore case; "\" and doubled slashes
// count as one "/". What is missing is none, with one line in the log, and never stops the game.
//
//     Ref<Template> shop = Assets::Current().Load<Template>("shop/shop_window");
#pragma once

#include <optional>
#include <vector>

#include "engine/base/bytes.h"
#include "engine/base/function.h"
#include "engine/base/text.h"
#include "engine/scene/object.h"

namespace engine {

// An asset stays loaded for as long as a Ref points to it, or to a part of it. Only one that is unloaded by name goes
// under its users: their Refs are none then, and the next load reads it again.
class Asset : public Object {
public:
    const Text& Path() const { return path; }
    // Set when this one is a part of another asset, as a sprite is of its atlas: they are loaded and unloaded together.
    Ref<Object> whole;
    // A newer one has arrived, which the next load answers.
    bool IsReplaced() const { return isReplaced || (whole && static_cast<Asset&>(*whole).isReplaced); }

private:
    friend class Assets;
    Text path;
    bool isReplaced = false;
};

// Where files come from: the built-in resources, the downloaded package.
class AssetSource {
public:
    virtual ~AssetSource() = default;
    // A file by its path with extension, in lower case; none when the source doesn't have it.
    virtual std::optional<Bytes> Read(TextView path) = 0;
    virtual bool Has(TextView path) = 0;
    // All files whose path begins like this, in order.
    virtual std::vector<Text> List(TextView prefix) = 0;
    // How long a load with a callback waits for the asset of this path.
    virtual int DelayMs(TextView) { return 0; }
};

class Assets;

// What the loader of one kind of asset gets.
struct AssetRequest {
    Assets& assets;
    Text path;  // as asked for, put right, in lower case
    // The file of that path: with the first of these extensions that exists, or exactly as it stands when it has one of
    // them already.
    std::optional<Bytes> ReadFile(std::initializer_list<const char*> extensions) const;
};

// A kind of asset, known from its definition on: static const AssetKind textKind(TextAsset::AssetType, &ReadText);
struct AssetKind {
    // Load answers null when the asset is missing, and logs why. FindPart is asked first, for kinds that may lie in
    // another asset.
    AssetKind(const char* type, Asset* (*load)(const AssetRequest& request),
              Ref<Asset> (*findPart)(Assets& assets, TextView path) = nullptr);
};

class Assets {
public:
    Assets();
    ~Assets();
    static Assets& Current();

    // Sources are asked in the order in which they were added. Null, as of a bundle that is missing, adds nothing.
    AssetSource* AddSource(std::unique_ptr<AssetSource> source);
    // What was shipped is asked after all others. It outlives the assets.
    void SetBuiltIn(AssetSource* source);
    // What was loaded from it stays, unless UnloadFrom is called first.
    void RemoveSource(AssetSource* source);
    void UnloadFrom(AssetSource* source);

    template <class T>
    Ref<T> Load(TextView path) {
        return static_cast<T*>(Load(T::AssetType, path).Get());
    }
    Ref<Asset> Load(const char* type, TextView path);
    // The callback comes exactly once, possibly before the call returns.
    template <class T>
    void Load(TextView path, Function<void(Ref<T>)> loaded) {
        WhenThere(path, [this, path = Text(path), loaded] { loaded(Load<T>(path)); });
    }

    // An asset made while the game runs, as a sprite of a downloaded picture.
    template <class T>
    Ref<T> Keep(std::unique_ptr<T> made) {
        Ref<T> kept = made.get();
        KeepAs(T::AssetType, std::move(made));
        return kept;
    }

    void Unload(Ref<Asset> asset);
    void UnloadBelow(TextView prefix);
    // All that no Ref points to, everywhere or below a path.
    void UnloadUnused(TextView prefix = {});
    // The files whose paths begin like this have changed: the next load reads them anew. Who has the old keeps it.
    void ReplaceBelow(TextView prefix);

    std::optional<Bytes> ReadFile(TextView path) const;
    bool HasFile(TextView path) const;
    std::vector<Text> ListFiles(TextView prefix) const;

private:
    void WhenThere(TextView path, Function<void()> load);
    void KeepAs(const char* type, std::unique_ptr<Asset> made);
    struct Loaded;
    std::unique_ptr<Loaded> loaded;
};

// "UI\\Shop//Window" is "ui/shop/window".
Text AssetPath(TextView path);

// The files below one folder of the disk, as it was when the source was made.
std::unique_ptr<AssetSource> FolderSource(class Files& files, TextView folder);
// Several folders as one; of two files with one path, the later folder's counts.
std::unique_ptr<AssetSource> FolderSource(class Files& files, std::initializer_list<TextView> folders);
// Files in memory, for tests: path and content in turn.
std::unique_ptr<AssetSource> MemorySource(std::initializer_list<std::pair<const char*, const char*>> files);

// A text file, as text and as bytes.
class TextAsset : public Asset {
public:
    static constexpr const char* AssetType = "Text";
    Bytes content;
};

}  // namespace engine
