/*
 * Finds the JSON text of a row type and parses it. GetTable in the header asks GetTextAsset for
 * the text, then DeSerialize hands it to ReadRows, which fills the list or raises the parse error.
 */
#include "game/config/table_manager.h"

#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/config/config_document.h"

namespace config {

static Text TestConfigFolder() { return PathBelow(PersistentFolder, "TestConfig"); }

static bool IsFolderOnDisk(TextView path) {
    std::optional<FileEntry> entry = Engine::Current().files.Find(path);
    return entry && entry->isFolder;
}

static Text LoadTableText(const RecordType& type, TextView shippedFolder, TextView testFolder) {
    // Lower case comes first, since the pattern is in lower case: TableStory_Role becomes
    // story_role.
    Text name = Replace(ToLower(type.name), "table", "");
    if (!Engine::Current().isDevelopment || !IsFolderOnDisk(testFolder))
        return LoadConfigText(shippedFolder + ("/" + name), true);

    // Once the test folder is in use, a table absent from it raises an error instead of falling
    // back to the shipped file.
    Text path = PathBelow(testFolder, name + ".json");
    std::optional<Bytes> content = Engine::Current().files.Read(path);
    if (!content) throw Error("The table " + path + " is missing");
    return *content;
}

Text TableManager::GetTextAsset(const RecordType& type) const {
    return LoadTableText(type, location, TestConfigFolder());
}

Text TableManager::GetTextAsset(const RecordType& type, TextView tableLocation) const {
    // The given location serves as both folders, so TestConfig plays no part in this call.
    return LoadTableText(type, tableLocation, tableLocation);
}

bool TableManager::CheckDebugConfigDirExists() const { return IsFolderOnDisk(TestConfigFolder()); }

void TableManager::ReadRows(TextView json, AnyValue rows) {
    Text error;
    if (!ReadTable(json, rows, {}, &error)) RaiseJson(error);
}

}  // namespace config
