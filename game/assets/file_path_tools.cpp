#include "game/assets/file_path_tools.h"

#include "engine/base/pattern.h"
#include "engine/scene/engine.h"
#include "game/assets/asset_config_controller.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"

namespace assets::FilePathTools {

static Files& Disk() { return Engine::Current().files; }

// -- Places -----------------------------------------------------------------------------------------------------------

Text AssetBundleDownloadPath() { return ConfigurationController::Instance().ResServerURL() + targetName; }

Text AssetBundleLoadPath() {
    return AssetConfigController::Instance().UseAssetBundle ? persistentDataPath_Platform_ForWWWLoad : DataFolder;
}

Text GetBundleLoadPath(TextView relativePath) { return PathBelow(persistentDataPath_Platform, relativePath); }

bool IsFileExists(TextView relativePath) {
    std::optional<FileEntry> found = Disk().Find(GetBundleLoadPath(relativePath));
    return found && !found->isFolder;
}

Text GetAssetEditorPath(TextView path) { return Text("Assets/Export/") + path; }
Text GetRelativePath(TextView fullPath) { return ReplaceFirst(NormalizePath(fullPath), DataFolder, "Assets"); }

// -- The parts of a path ----------------------------------------------------------------------------------------------

Text NormalizePath(TextView path) { return Replace(path, "\\", "/"); }

Text NormalizeDirectory(TextView path) {
    Text folder = NormalizePath(path);
    return folder.IsEmpty() || EndsWith(folder, "/") ? folder : folder + "/";
}

Text GetDirectoryName(TextView path) { return Contains(path, "/") ? path.substr(0, path.rfind('/')) : ""; }
Text GetDirectoryPath(TextView path) { return path.substr(0, path.rfind('/') + 1); }
Text GetFileName(TextView path) { return path.substr(path.rfind('/') + 1); }
Text GetFileExtension(TextView name) { return Contains(name, ".") ? name.substr(name.rfind('.')) : ""; }

// -- Files and folders ------------------------------------------------------------------------------------------------

FileResult CreateFolder(TextView path) { return Disk().CreateFolder(path); }
FileResult CreateFolderByFilePath(TextView path) { return CreateFolder(GetDirectoryName(NormalizePath(path))); }
FileResult CreateDirectory(TextView filePath) {
    return filePath.empty() ? FileResult() : CreateFolderByFilePath(filePath);
}

FileResult CopyFile(TextView fromFilePath, TextView toFilePath) {
    Bytes content;
    FileResult read = Disk().Read(fromFilePath, content);
    return read ? Disk().Write(toFilePath, content) : read;
}

FileResult CopyDirectory(TextView sourceDirectory, TextView targetDirectory) {
    if (!Disk().Exists(sourceDirectory)) return {FileResult::Missing};
    if (FileResult made = CreateFolder(targetDirectory); !made) return made;
    for (const FileEntry& entry : Disk().List(sourceDirectory)) {
        Text target = PathBelow(targetDirectory, GetFileName(entry.path));
        FileResult copied = entry.isFolder ? CopyDirectory(entry.path, target) : CopyFile(entry.path, target);
        if (!copied) return copied;
    }
    return {};
}

bool DeleteDirectory(TextView path, bool recursive) {
    std::optional<FileEntry> found = Disk().Find(path);
    if (!found || !found->isFolder) return true;
    bool mayGo = recursive || Disk().List(path).empty();
    if (mayGo && Disk().Delete(path)) return true;
    DebugUtil::LogWarning("Delete directory failed : {0}\n{1}", path, mayGo ? "it can't be deleted" : "it isn't empty");
    return false;
}

List<Text> GetFiles(TextView path) {
    List<Text> all, own;
    for (const FileEntry& entry : Disk().List(path)) {
        if (entry.isFolder)
            for (const Text& file : GetFiles(entry.path)) all.push_back(file);
        else if (GetFileExtension(entry.path) != ".meta")
            own.push_back(entry.path);
    }
    all.insert(all.end(), own.begin(), own.end());
    return all;
}

// -- Searching --------------------------------------------------------------------------------------------------------

static List<Text> Select(const List<Text>& entries, TextView expression, bool inWholePath) {
    Pattern pattern(expression, LetterCase::Any);
    List<Text> selected;
    for (const Text& entry : entries) {
        Text path = NormalizePath(entry);
        if (pattern.IsIn(inWholePath ? path : GetFileName(TrimEnd(path, "/")))) selected.push_back(path);
    }
    return selected;
}

List<Text> SelectEntries(const List<Text>& entries, TextView selectPattern) {
    return Select(entries, selectPattern, false);
}

List<Text> SelectEntriesEx(const List<Text>& entries, TextView selectFullPattern) {
    return Select(entries, selectFullPattern, true);
}

enum class Sought { FileNames, FolderNames, FolderPaths };

static List<Text> Search(TextView folder, TextView expression, SearchOption option, Sought sought) {
    bool wantsFolders = sought != Sought::FileNames;
    try {
        if (!Disk().Exists(folder)) throw Error("there is no such folder");
        List<Text> entries;
        bool isDeep = option == SearchOption::AllDirectories;
        for (const FileEntry& entry : isDeep ? Disk().ListAll(folder) : Disk().List(folder))
            if (entry.isFolder == wantsFolders) entries.push_back(entry.path);
        return Select(entries, expression, sought == Sought::FolderPaths);
    } catch (const Error& error) {
        DebugUtil::LogWarning("Get {0} failed from : {1}\n{2}", wantsFolders ? "directories" : "files", folder,
                              error.Message());
        return {};
    }
}

List<Text> GetFiles(TextView path, TextView regexPattern, SearchOption searchOption) {
    return Search(path, regexPattern, searchOption, Sought::FileNames);
}

List<Text> GetDirectories(TextView path, TextView regexPattern, SearchOption searchOption) {
    return Search(path, regexPattern, searchOption, Sought::FolderNames);
}

List<Text> GetDirectoriesEx(TextView path, TextView regexPatternPath, SearchOption searchOption) {
    return Search(path, regexPatternPath, searchOption, Sought::FolderPaths);
}

}  // namespace assets::FilePathTools
