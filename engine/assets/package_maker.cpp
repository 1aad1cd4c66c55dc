/*
 * Packs a source folder into bundle files and a sealed manifest that lists them. Make drives the
 * work: the rules are read, each source file goes to one rule, and each rule becomes the bytes of
 * a bundle and its manifest entry. If the recipe has shipping, some files are also copied
 * unpacked, and at the end the bundles that belong to the build are read back from the target
 * folder and copied. The helpers throw Error on failure, and MakePackage runs them under Guarded
 * to get its result.
 */
#include "engine/assets/package_maker.h"

#include <pugixml.hpp>
#include <unordered_set>

#include "engine/assets/bundle.h"
#include "engine/assets/package_manifest.h"
#include "engine/base/ciphers.h"
#include "engine/base/error.h"
#include "engine/base/strings.h"

namespace engine {

namespace {

constexpr const char* RulesFile = "package.xml";

struct BundleRule {
    Text folder;            // "" takes what no other rule does
    List<Text> beginnings;  // of the paths that it takes
    List<Text> tags, needs;
    std::vector<std::pair<Text, Bytes>> files;
};

// The position of a rule in `bundles` becomes the index of its bundle in the manifest, so the
// order must not change once EntryFor has used it.
struct Rules {
    std::vector<BundleRule> bundles;
    List<Text> plain, named;
};

List<Text> Words(pugi::xml_attribute attribute) { return Split(attribute.value(), ";", EmptyPieces::Drop); }

// Lowered once here, because RuleFor compares bytes with paths from AssetPath and does no folding
// of its own.
List<Text> Beginnings(pugi::xml_attribute attribute) {
    List<Text> beginnings = Words(attribute);
    for (Text& beginning : beginnings) beginning = ToLower(beginning);
    return beginnings;
}

// Without a rules file only the catch-all rule remains, and everything lands in one bundle. A
// rules file that doesn't parse throws instead, so that a typing error doesn't pass for having no
// rules.
Rules ReadRules(Files& files, TextView folder) {
    Rules rules;
    BundleRule rest;
    if (std::optional<Bytes> text = files.Read(PathBelow(folder, RulesFile))) {
        pugi::xml_document document;
        pugi::xml_parse_result result = document.load_buffer(text->data(), text->size());
        if (!result) throw Error(Format("{0}: {1}", RulesFile, result.description()));
        pugi::xml_node package = document.child("package");
        // Tags on the outermost element belong to the catch-all bundle.
        rest.tags = Words(package.attribute("tags"));
        for (pugi::xml_node node : package.children("bundle")) {
            BundleRule& rule = rules.bundles.emplace_back();
            rule.folder = AssetPath(node.attribute("folder").value());
            rule.beginnings = Beginnings(node.attribute("with"));
            // The slash keeps neighbours apart: "maps/1/" doesn't take "maps/12/a.png", which
            // "maps/1" would.
            rule.beginnings.push_back(rule.folder + "/");
            rule.tags = Words(node.attribute("tags"));
            rule.needs = Words(node.attribute("needs"));
        }
        for (pugi::xml_node node : package.children("plain")) {
            for (const Text& beginning : Beginnings(node.attribute("files"))) rules.plain.push_back(beginning);
            for (const Text& beginning : Beginnings(node.attribute("named"))) rules.named.push_back(beginning);
        }
    }
    // The catch-all rule must be last: RuleFor falls back on the last rule, and Make drops that
    // one when it stays empty.
    rules.bundles.push_back(rest);
    return rules;
}

// The longest matching beginning wins, and at equal length the earlier rule. With "maps/" and
// "maps/12/", the path "maps/12/a.png" matches 5 and 8 bytes and goes to the second. The result
// points into the vector, which must not grow while it is in use.
BundleRule& RuleFor(TextView path, std::vector<BundleRule>& rules) {
    BundleRule* best = &rules.back();
    size_t longest = 0;
    for (BundleRule& rule : rules)
        for (const Text& beginning : rule.beginnings)
            if (path.starts_with(beginning) && beginning.Bytes() > longest) best = &rule, longest = beginning.Bytes();
    return *best;
}

void Write(Files& files, TextView folder, TextView name, BytesView content) {
    if (!files.Write(PathBelow(folder, name), content)) throw Error(Format("{0} can't be written", name));
}

// The version comes last: who reads it finds the rest.
void WriteManifest(Files& files, TextView folder, const PackageManifest& manifest) {
    Bytes packed = manifest.Encode();
    // The digest goes in front of the encoded manifest; PackageContent::ReadManifest cuts it off
    // again and compares.
    Write(files, folder, Format("{0}_{1}.manifest", manifest.package, manifest.version), Md5(packed) + packed);
    Write(files, folder, manifest.package + ".version", manifest.version);
}

// Takes the bundles with the tag or with none, then adds what they need.
List<int> ShippedBundles(const PackageManifest& manifest, const Text& tag) {
    List<int> shipped;
    for (int i = 0; i < std::ssize(manifest.bundles); ++i) {
        const auto& tags = manifest.bundles[i].tags;
        if (tags.empty() || std::ranges::count(tags, tag) > 0) shipped.push_back(i);
    }
    // The list grows while it is walked, so needs of needs are followed too. If 0 is chosen, 0
    // needs 2 and 2 needs 0, the list goes from {0} to {0, 2} and stops, since 0 is already in it.
    for (int i = 0; i < std::ssize(shipped); ++i)
        for (int needed : manifest.bundles[shipped[i]].needs)
            if (!shipped.Contains(needed)) shipped.push_back(needed);
    return shipped;
}

// Needs recipe.shipping to be set and the bundles to be in the target folder already. The copies
// are made from those files, so they are enciphered where the originals are and fit the checksums.
void Ship(Files& files, const PackageRecipe& recipe, const PackageManifest& manifest) {
    const PackageRecipe::Shipping& shipping = *recipe.shipping;
    Text list = Format("#version\t{0}\n", recipe.version);
    for (int index : ShippedBundles(manifest, shipping.tag)) {
        const BundleEntry& bundle = manifest.bundles[index];
        std::optional<Bytes> content = files.Read(PathBelow(recipe.target, bundle.file));
        if (!content) throw Error(Format("{0} can't be read", bundle.file));
        Write(files, shipping.folder, bundle.file, *content);
        list = list + Format("{0}\t{1}\n", bundle.file, bundle.checksum);
    }
    // The whole manifest goes along, including entries of bundles that weren't copied; it is how
    // the game knows what it can still fetch.
    WriteManifest(files, shipping.folder, manifest);
    if (!files.Write(shipping.list, list.View())) throw Error(Format("{0} can't be written", shipping.list));
}

bool BeginsWithOneOf(TextView path, const List<Text>& beginnings) {
    return std::ranges::any_of(beginnings, [&](const Text& beginning) { return StartsWith(path, beginning); });
}

// What may be the name of a sprite: "food/burger".
void FindNames(BytesView text, std::unordered_set<std::string>& names) {
    // The cast matters: isalnum is undefined for negative values, which bytes above 127 have where
    // char is signed.
    auto isPart = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '/'; };
    // Walks from run to run of name characters and keeps those with a slash. From
    // `image="food/burger"` come "image", which is dropped, and "food/burger". If the text starts
    // with another character, the first run is empty and is dropped as well.
    for (auto start = text.begin(); start != text.end();) {
        auto end = std::find_if_not(start, text.end(), isPart);
        if (std::find(start, end, '/') != end) names.emplace(start, end);
        start = std::find_if(end, text.end(), isPart);
    }
}

// `name` keeps the spelling of the source folder for writing; `path` is the AssetPath form for
// comparing.
struct PlainFile {
    Text name, path;
    Bytes content;
};

void WritePlain(Files& files, TextView folder, const std::vector<PlainFile>& plain, const List<Text>& named) {
    std::unordered_set<std::string> names;
    std::unordered_set<Text> pictures;
    for (const PlainFile& file : plain)
        if (EndsWith(file.path, ".xml")) FindNames(file.content, names);
    // use(atlas, folder, "food/")
    auto forEachAtlas = [&](auto use) {
        for (const PlainFile& file : plain) {
            if (!EndsWith(file.path, ".atlas") || !BeginsWithOneOf(file.path, named)) continue;
            pugi::xml_document atlas;
            atlas.load_buffer(file.content.data(), file.content.size());
            TextView stem = file.path.View().substr(0, file.path.View().rfind('.'));
            // For "sprites/food.atlas" the stem is "sprites/food" and this gives 8: the place is
            // "sprites/" and the title "food/". Without a slash npos + 1 wraps to 0, so the place
            // is empty and the title is the whole stem.
            size_t title = stem.rfind('/') + 1;
            use(atlas.child("atlas"), stem.substr(0, title), std::string(stem.substr(title)) + "/");
        }
    };
    // Aliases go first through all atlases, because the names they add are looked up in the next
    // pass. The target is added without this atlas's title, so it may lie in another atlas.
    forEachAtlas([&](pugi::xml_node atlas, TextView, const std::string& title) {
        for (pugi::xml_node alias : atlas.children("alias"))
            if (names.contains(title + alias.attribute("name").value())) names.insert(alias.attribute("is").value());
    });
    forEachAtlas([&](pugi::xml_node atlas, TextView place, const std::string& title) {
        for (pugi::xml_node sprite : atlas.children("sprite"))
            if (names.contains(title + sprite.attribute("name").value()))
                pictures.insert(AssetPath(Text(place) + sprite.attribute("file").value()));
    });
    // A path that matches both lists counts as named: unless it is an atlas, it is written only if
    // a used sprite shows it.
    for (const PlainFile& file : plain)
        if (EndsWith(file.path, ".atlas") || !BeginsWithOneOf(file.path, named) || pictures.contains(file.path))
            Write(files, folder, file.name, file.content);
}

Bytes PackRule(const BundleRule& rule, const PackageRecipe& recipe) {
    if (rule.files.empty()) throw Error(Format("there is nothing in the folder {0}", rule.folder));
    Bytes bundle = PackBundle(rule.files);
    return recipe.encipher ? recipe.encipher(std::move(bundle)) : bundle;
}

// The checksum is taken after enciphering, so it fits the file as stored. Part of it goes into the
// name: the folder "maps/12" gives "maps-12_", twelve hex digits and ".bundle", and changed
// content gets a new name.
BundleEntry EntryFor(const BundleRule& rule, const std::vector<BundleRule>& rules, const Bytes& bundle) {
    BundleEntry entry;
    entry.checksum = Hex(Md5(bundle));
    Text title = rule.folder.IsEmpty() ? Text("rest") : Replace(rule.folder, "/", "-");
    entry.file = Format("{0}_{1}.bundle", title, Cut(entry.checksum, 0, 12));
    entry.size = static_cast<int64_t>(bundle.size());
    entry.tags = rule.tags;
    for (const auto& [path, content] : rule.files) entry.assets.push_back(path);
    for (const Text& folder : rule.needs) {
        auto needed = std::ranges::find(rules, AssetPath(folder), &BundleRule::folder);
        if (needed == rules.end()) throw Error(Format("no bundle for the folder {0}", folder));
        entry.needs.push_back(static_cast<int>(needed - rules.begin()));
    }
    return entry;
}

void Make(Files& files, const PackageRecipe& recipe) {
    auto [rules, plain, named] = ReadRules(files, recipe.source);
    std::vector<PlainFile> plainFiles;
    for (const FileEntry& entry : files.ListAll(recipe.source)) {
        // Cuts off the source folder and one slash, so recipe.source must come without a slash at
        // its end.
        Text name = entry.path.View().substr(recipe.source.Bytes() + 1), path = AssetPath(name);
        if (entry.isFolder || path == RulesFile) continue;
        std::optional<Bytes> content = files.Read(entry.path);
        if (!content) throw Error(Format("{0} can't be read", entry.path));
        // Plain files are packed as well, so this copy must be made before the content is moved
        // into its rule.
        if (recipe.shipping && (BeginsWithOneOf(path, plain) || BeginsWithOneOf(path, named)))
            plainFiles.push_back({name, path, *content});
        RuleFor(path, rules).files.push_back({path, std::move(*content)});
    }
    if (recipe.shipping) WritePlain(files, recipe.shipping->plain, plainFiles, named);
    // Only the last rule can go, so the indices of the others stay as they are.
    if (rules.back().files.empty()) rules.pop_back();
    if (rules.empty()) throw Error("there is nothing to pack");

    PackageManifest manifest;
    // Must equal ManifestFormat in packages.cpp, or ReadManifest turns the manifest down.
    manifest.format = 1;
    manifest.package = recipe.name;
    manifest.version = recipe.version;
    for (const BundleRule& rule : rules) {
        Bytes bundle = PackRule(rule, recipe);
        manifest.bundles.push_back(EntryFor(rule, rules, bundle));
        Write(files, recipe.target, manifest.bundles.back().file, bundle);
    }
    WriteManifest(files, recipe.target, manifest);
    if (recipe.shipping) Ship(files, recipe, manifest);
}

}  // namespace

bool MakePackage(Files& files, const PackageRecipe& recipe) {
    return Guarded(Format("package {0}", recipe.name), [&] { Make(files, recipe); });
}

// The layout is the mark, the size of the index as eight hex digits, the index, then the contents
// end to end in index order. A file's place follows from the sizes before it: after files of 3 and
// 5 bytes the third starts at 8.
Bytes PackBundle(const std::vector<std::pair<Text, Bytes>>& files) {
    BundleIndex index;
    Bytes contents;
    for (const auto& [path, content] : files) {
        BundledFile& file = index.files.emplace_back();
        file.path = AssetPath(path);
        file.size = static_cast<int64_t>(content.size());
        file.checksum = Md5(content);
        contents += content;
    }
    Bytes packedIndex = index.Encode();
    // Eight digits and the closing zero; an index of 300 bytes gives "0000012c".
    char size[9];
    std::snprintf(size, sizeof size, "%08zx", packedIndex.size());
    return Bytes(BundleMark) + size + packedIndex + contents;
}

}  // namespace engine
