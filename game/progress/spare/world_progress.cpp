/*
 * Counts the passed sub-levels of a world when the object is built, each under its own star
 * number, and measures each count against totalLevelAmount. No method updates the counts
 * afterwards, whereas claimed rewards are looked up on each call.
 */
#include "game/progress/spare/world_progress.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/progress/client_mgr.h"

namespace progress {

WorldProgress::WorldProgress(const WorldConfig& world)
    : worldID(world.WorldId),
      isUnlock(world.WorldId <= ClientMgr::Instance().WorldIdMax()),
      totalLevelAmount(world.MaxLevelAmount) {
    for (const WorldMapConfig& map : world.MapConfigs)
        for (const CopyConfig& row : MapConfigManager::Instance().MapConfigDict.at(map.MapId)->CopyConfigs()) {
            if (!CommonUtils::IsPassedLevel(row.LevelId)) continue;
            int star = CommonUtils::GetSubLevelFromLevelId(row.LevelId);
            oneStarAmount += star == 1;
            twoStarAmount += star == 2;
            threeStarAmount += star == 3;
        }
}

bool WorldProgress::IsFull(int step) const {
    return (step == 1 ? oneStarAmount : step == 2 ? twoStarAmount : threeStarAmount) >= totalLevelAmount;
}

int WorldProgress::GetCurrStarStep() const {
    // With 20 levels, counts of 20, 15 and 4 and the first reward claimed, step 1 is passed over
    // and 2 is returned as not full. With the first reward unclaimed it returns 1.
    for (int step = 1; step <= SubLevelCount; ++step)
        if (!IsFull(step) || !CommonUtils::HasClaimedWorldProgressReward(worldID, step)) return step;
    return -1;
}

bool WorldProgress::CanCliamReward() const {
    // The -1 must be sorted out before IsFull, which takes any step other than 1 and 2 for the
    // third.
    int step = GetCurrStarStep();
    return step > 0 && IsFull(step);
}

}  // namespace progress
