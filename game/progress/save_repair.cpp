/*
 * Compares the stored key total with the keys that the level results bear out, and repairs the
 * save if they differ. CheckCookStorage decides and sets a flag so that a judged save isn't
 * checked again. RepairCookStorage completes the earlier rounds, recounts, and then rewrites the
 * totals, the highest round and the unlock order.
 */
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/core/debug_util.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

// Covers the worlds in worldModels, not just the current one, and leaves out rounds with a
// negative id.
List<RoundModel*> ClientMgr::RoundsUpTo(int maxRoundId) const {
    List<RoundModel*> rounds;
    for (const auto& [worldId, world] : worldModels)
        for (RoundModel* round : world->Rounds)
            if (round->StaticData->Id >= 0 && round->StaticData->Id <= maxRoundId) rounds.push_back(round);
    return rounds;
}

int ClientMgr::GetRealCollectedTotalKeys(int maxRoundId) const {
    int keys = 0;
    for (const RoundModel* round : RoundsUpTo(maxRoundId)) keys += round->GetCollectedKeys();
    return keys;
}

int ClientMgr::GetRealCostTotalKeys(int maxRoundId) const {
    int keys = 0;
    for (const RoundModel* round : RoundsUpTo(maxRoundId)) keys += round->KeysCost();
    return keys;
}

// Who has come past a round must have won its keys.
static void ForceFinishRoundWhenCheckCookStorage(const RoundModel& round) {
    // A restaurant that the save has no entry for is left alone.
    if (!GetStorage<StorageCook>().FindMap(round.StaticData->MapId)) return;
    for (const LevelModel* level : round.Levels)
        for (const CopyConfig* subLevel : level->SubLevelsLeftToKey()) {
            DebugUtil::Log("修复存档：强制完成levelId = {0}", subLevel->LevelId);
            CommonUtils::LevelPassed(subLevel->LevelId);
        }
}

// The old order is discarded: restaurants are recorded again by rising id, and ids without a table
// row are skipped.
static void RebuildMapUnlockOrder(int lastMapId) {
    DebugUtil::Log("修复存档：重置存档MapUnlockOrder");
    GetStorage<StorageCook>().UpgradeData.MapUnlockOrder.Clear();
    for (int mapId = 1; mapId <= lastMapId; ++mapId)
        if (WorldConfigManager::Instance().GetWorldMapConfig(mapId)) ClientMgr::RecordMapAsOpened(mapId);
}

bool ClientMgr::CheckCookStorage() {
    StorageCook& cook = GetStorage<StorageCook>();
    if (cook.IsCheckCookingStorage) return false;
    // A save that is further than this version's tables can't be judged by them.
    if (MainMaxLevel() > 0 && !CommonUtils::GetRoundIdAndConfigByLevelId(MainMaxLevel())) return false;

    int maxRoundId = CommonUtils::GetRoundIdWithLevelId(MainMaxLevel());
    int keys = GetRealCollectedTotalKeys(maxRoundId);
    bool differs = keys != cook.TotalFragmentCount;
    if (differs) RepairCookStorage(maxRoundId, keys);
    // Set whether or not a repair was needed. The return above for a level without a table row
    // leaves it unset, so such a save is looked at again next time.
    cook.IsCheckCookingStorage = true;
    return differs;
}

void ClientMgr::RepairCookStorage(int maxRoundId, int keysBefore) {
    // Stops one short of the highest round, which the player may still be in the middle of; that
    // one is counted but not completed.
    for (const RoundModel* round : RoundsUpTo(maxRoundId - 1)) ForceFinishRoundWhenCheckCookStorage(*round);
    // Has to follow the completion above, which can raise the number of keys won.
    int keys = GetRealCollectedTotalKeys(maxRoundId), cost = GetRealCostTotalKeys(maxRoundId);
    // 40 keys won and 33 spent leave 7 in hand; 30 won and 33 spent leave 0 instead of a negative
    // count.
    int inHand = std::max(0, keys - cost);

    StorageCook& cook = GetStorage<StorageCook>();
    DebugUtil::Log("修复存档：realTotalKeysBeforeFixed = {0}， realTotalKeysAfterFixed = {1}", keysBefore, keys);
    DebugUtil::Log("修复存档：realCostKeys = {0}， realTotalKeys = {1}", cost, keys);
    DebugUtil::Log("修复存档：重置TotalFragmentCount = {0}为 {1}", int{cook.TotalFragmentCount}, keys);
    cook.TotalFragmentCount = keys;
    DebugUtil::Log("修复存档：重置FragmentCount = {0}为 {1}", int{cook.FragmentCount}, inHand);
    cook.FragmentCount = inHand;
    if (maxRoundId != MainMaxRoundId()) {
        DebugUtil::Log("修复存档：重置存档MaxUnlockRoundId = {0}为 {1}", MainMaxRoundId(), maxRoundId);
        SetMainMaxRoundId(maxRoundId);
    }
    if (int mapId = CommonUtils::GetMapIdByLevelId(MainMaxLevel()); mapId >= 2) RebuildMapUnlockOrder(mapId);
    // Comes last, so that the refresh meets a save whose totals, round and unlock order already
    // agree.
    RefreshWorldModel();
}

}  // namespace progress
