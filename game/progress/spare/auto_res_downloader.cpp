/*
 * Feeds the file downloader with the files of maps and rooms. A timed routine calls UpdateQueue,
 * which works out the map ids around the current level; each id passes Record, and its file list
 * then goes through Queue into the downloader. The list of records is what keeps the repeated
 * passes from adding the same files again.
 */
#include "game/progress/spare/auto_res_downloader.h"

#include "game/config/cooking/level_ids.h"
#include "game/core/debug_util.h"
#include "game/core/utils/data_utils.h"
#include "game/framework/systems/network_sub_system.h"
#include "game/progress/client_mgr.h"

namespace progress {

Routine AutoResDownloader::UpdateQueueWorker() {
    // The reference is tested again after each wait, so the routine ends once the object is gone.
    for (Ref self(this); self;) {
        if (NetworkSubSystem::Instance().UseNetwork()) UpdateQueue();
        co_await Seconds(updateWaitingQueueInterval);
    }
}

void AutoResDownloader::UpdateQueue() {
    int current = CommonUtils::GetMapIdByLevelId(progress::ClientMgr::Instance().MainCurrentLevelId);
    for (int map = current; map <= current + preDownloadTinyGameCount; ++map)
        if (DataUtils::IsIdValid(map)) TryTinyGameEnterQueue(map);
    // Runs after the maps ahead and stops at the first invalid id: from map 3 the order is 3, 4,
    // 2, 1, if those are valid and 0 is not.
    for (int map = current - 1; DataUtils::IsIdValid(map); --map) TryTinyGameEnterQueue(map);
}

void AutoResDownloader::TryTinyGameEnterQueue(int mapId) {
    // Recorded before the files are asked for, so a map that lacks nothing is not looked at again
    // either.
    if (!Record({ResouceScope::TinyGameLevel, mapId})) return;
    if (Queue(LevelResVisiter::Instance().GetCookingNeedDownloadRes(mapId, true)))
        DebugUtil::Log("AutoResDownloader._TryTinyGameEnterQueue, group id = {0}", mapId);
}

void AutoResDownloader::TryRoomEnterQueue(int roomId) {
    if (!Record({ResouceScope::RoomLevel, roomId})) return;
    if (Queue(LevelResVisiter::Instance().GetRoomNeedDownloadRes(roomId, true)))
        DebugUtil::Log("AutoResDownloader._TryRoomEnterQueue, room id = {0}", roomId);
}

bool AutoResDownloader::Record(ScopeInfo scope) {
    // The scope is part of the comparison, so room 3 and map 3 do not shut each other out.
    if (records.Contains(scope)) return false;
    records.push_back(scope);
    return true;
}

bool AutoResDownloader::Queue(const List<LevelResVisiter::FileInfo>& files) {
    for (const LevelResVisiter::FileInfo& file : files) {
        DebugUtil::Log("AutoResDownloader, waiting queue enter: file name = {0}, md5 = {1}", file.key, file.md5);
        downloader.AddDownloadRes(file);
    }
    return !files.empty();
}

}  // namespace progress
