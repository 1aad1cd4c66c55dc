// Downloads whole groups of the version file: the bundles that the server has changed and that aren't here yet. In
// package mode no group has anything to download.
#pragma once

#include "engine/base/enum.h"
#include "game/core/singletons.h"

namespace assets {

ENUM(DownloadResultCode, Success, Downloading, AlreadyDownload, VersionFileLoadFailed, InProtectMode, InOfflineMode,
     DownloadError)
using ResultCallBack = Function<void(DownloadResultCode)>;

enum class GroupTaskStatus { None, Downloading, Finished };

struct GroupTask {
    Text GroupName;
    GroupTaskStatus Status = GroupTaskStatus::None;  // None again after a failure
    Map<Text, Text> FileDict;                        // the changed bundles, with their MD5
    Map<Text, Text> WaitFileDict;                    // those of them that are still to come
    float DownloadProgress = 0;

    // One of the changed bundles is missing; or all are there, and some are old.
    bool CheckFileEmpty() const;
    bool CheckFileUpdate() const { return !CheckFileEmpty() && !WaitFileDict.empty(); }
};

class AssetManager : public Manager<AssetManager> {
    COMPONENT(AssetManager)
public:
    // How the names of an atlas's two variants end.
    static constexpr const char* HD_RES_END_STRING = "hd.ab";
    static constexpr const char* SD_RES_END_STRING = "sd.ab";

    // Says whether the version file can be used, and loads it the first time.
    void LoadVersionFile(ResultCallBack cb);
    bool VersionFileLoadFinished() const { return versionFileLoadFinished; }

    // Made on first request, and kept for the run.
    std::shared_ptr<GroupTask> GetGroupTask(const Text& groupName);
    // One failed bundle ends the rest of its group.
    void DownloadGroup(const Text& groupName, ResultCallBack cb);
    // Answers the groups that had something to download. `cb` gets one code for all, and none if there are none.
    List<std::shared_ptr<GroupTask>> DownloadGroupList(const List<Text>& groupNameList, ResultCallBack cb);

private:
    bool versionFileLoadFinished = false;
    Map<Text, std::shared_ptr<GroupTask>> groupTasks;
};

}  // namespace assets
