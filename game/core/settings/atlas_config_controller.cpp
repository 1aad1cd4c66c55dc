/*
 * Looks up an atlas's paths by its bare name and, for a build, fills that table from the exported
 * files. Each file found is cut down to its path below Export/ without the ending, then entered in
 * the row of its name, so the high and standard variants meet in one row.
 */
#include "game/core/settings/atlas_config_controller.h"

#include "engine/base/files.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/core/settings/kept_settings.h"

RECORD(core::AtlasPathNode)
RECORD(core::AtlasConfigController)

namespace core {

constexpr TextView AtlasFileEnding = ".spriteatlas", AtlasExportFolder = "Export/";

// Without a slash, rfind gives npos, and npos + 1 is 0, so the whole path is the name.
static TextView BehindLastSlash(TextView path) { return path.substr(path.rfind('/') + 1); }

static void EnterAtlasPath(List<AtlasPathNode>& nodes, TextView path) {
    TextView name = BehindLastSlash(path);
    AtlasPathNode* node = std::ranges::find(nodes, Text(name), &AtlasPathNode::AtlasName);
    if (node == nodes.end()) node = &nodes.emplace_back(AtlasPathNode{name});
    if (Contains(path, "/Sd/")) {
        node->SdPath = path;
        return;
    }
    node->HdPath = path;
    // Outside an Hd folder the standard variant is taken to lie beside the high one: "Ui/Food"
    // gives "Ui/Food.SD", while "Ui/Hd/Food" leaves SdPath to the file in Sd.
    if (!Contains(path, "/Hd/")) node->SdPath = node->HdPath + ".SD";
}

AtlasConfigController& AtlasConfigController::Instance() { return KeptSettings<AtlasConfigController>(); }

const AtlasPathNode* AtlasConfigController::GetAtlasPath(TextView atlasName) const {
    TextView name = BehindLastSlash(atlasName);
    for (const AtlasPathNode& node : AtlasPathNodeList)
        if (node.AtlasName == name) return &node;
    return nullptr;
}

void AtlasConfigController::ParseAtlasPath(TextView path) {
    for (const FileEntry& file : Engine::Current().files.ListAll(Text(DataFolder) + path)) {
        TextView found = file.path;
        size_t exported = found.find(AtlasExportFolder);
        if (file.isFolder || exported == TextView::npos) continue;
        // Files with .SD in their name get no row, as EnterAtlasPath derives that path from the
        // high one.
        if (!EndsWith(found, AtlasFileEnding) || Contains(BehindLastSlash(found), ".SD")) continue;
        DebugUtil::Log("{0}", found);
        found.remove_suffix(AtlasFileEnding.size());
        EnterAtlasPath(AtlasPathNodeList, found.substr(exported + AtlasExportFolder.size()));
    }
}

}  // namespace core
