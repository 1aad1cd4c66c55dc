// Where bundles lie, on the device and on the server, and small tools for paths and folders. Paths of files are the
// engine's (engine/base/files.h).
#pragma once

#include "engine/base/files.h"
#include "engine/base/strings.h"
#include "game/rooms.h"

namespace assets::FilePathTools {

// Places

constexpr const char* targetName = "android";
constexpr const char* downLoadPath = "persistent/DownLoad/";
constexpr const char* persistentDataPath_Platform = "persistent/DownLoad/android";  // downloaded bundles
constexpr const char* persistentDataPath_Platform_ForWWWLoad = "file:///persistent/DownLoad/android";
constexpr const char* streamingAssetsPath_Platform = "built-in/assetpack";  // shipped bundles
constexpr const char* streamingAssetsPath_Platform_ForWWWLoad = streamingAssetsPath_Platform;

// The address below which the content server has this platform's files.
Text AssetBundleDownloadPath();
Text AssetBundleLoadPath();
// A file of the download folder. None for a name that leads out of it, which every operation on files refuses.
Text GetBundleLoadPath(TextView relativePath);
bool IsFileExists(TextView relativePath);
// Paths as the authoring project knows them: "Assets/…".
Text GetAssetEditorPath(TextView path);
Text GetRelativePath(TextView fullPath);

// The parts of a path

// With "/" for "\"; the second ends with "/" unless it is empty.
Text NormalizePath(TextView path);
Text NormalizeDirectory(TextView path);
// Of "a/b.c" these are "a", "a/", "b.c" and ".c". A part that isn't there is "".
Text GetDirectoryName(TextView path);
Text GetDirectoryPath(TextView path);
Text GetFileName(TextView path);
Text GetFileExtension(TextView name);
using engine::ReplaceFirst;

// Files and folders

FileResult CreateFolder(TextView path);
// The folder that is to hold this file.
FileResult CreateFolderByFilePath(TextView path);
FileResult CreateDirectory(TextView filePath);
// Both overwrite what is there, and stop at the first failure.
FileResult CopyFile(TextView fromFilePath, TextView toFilePath);
FileResult CopyDirectory(TextView sourceDirectory, TextView targetDirectory);
// True also when there is no such folder. Without `recursive` only an empty one goes.
bool DeleteDirectory(TextView path, bool recursive);

// All files below a folder but the ".meta" ones: those of its sub-folders first.
List<Text> GetFiles(TextView path);

// Those whose name the pattern is found in, in any case; with Ex it is sought in the whole path. A missing folder or a
// malformed pattern gives a warning and nothing.
enum class SearchOption { TopDirectoryOnly, AllDirectories };
List<Text> GetFiles(TextView path, TextView regexPattern, SearchOption searchOption);
List<Text> GetDirectories(TextView path, TextView regexPattern, SearchOption searchOption);
List<Text> GetDirectoriesEx(TextView path, TextView regexPatternPath, SearchOption searchOption);
// The same choice among paths that are at hand.
List<Text> SelectEntries(const List<Text>& entries, TextView selectPattern);
List<Text> SelectEntriesEx(const List<Text>& entries, TextView selectFullPattern);

}  // namespace assets::FilePathTools
