/*
 * Lets a launch begin elsewhere than at home. Hurry only sets flags for others to read, while the
 * two Book functions change the player's progress itself and so need a save that is already in
 * place.
 */
#include "game/launch/launch_plan.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/deco/debug_building.h"
#include "game/deco/town_ids.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/teaching.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/intro/cg_video_manager.h"

namespace launch {

void LaunchPlan::Hurry() {
    IsHurried = Teaching::Instance().IsOff = true;
    AsksServer = false;
}

static void SkipWelcome() {
    CGVideoManager::MarkSeen();
    GetStorage<StorageGlobal>().Guide.WorldIntroFinished.Set(TownIds::FirstWorld, true);
}

void BookWinsBefore(int levelId) {
    ClientMgr& client = ClientMgr::Instance();
    // The unlock goes first, for the keys to pay and the world to enter are both worked out from
    // MainMaxRoundId after it.
    client.DebugUnlockLevel(levelId, SubLevelCount);
    KeyModel::Instance().CostKey(client.GetRealCostTotalKeys(client.MainMaxRoundId()), {});
    client.SetWorldIdMax(CommonUtils::GetWorldIdByRoundId(client.MainMaxRoundId()));
    client.EnterWorld(client.WorldIdMax());
    // A start at the very first level keeps its welcome.
    if (levelId > CommonUtils::FirstLevelId) SkipWelcome();
    DebugBuildTownBefore(CommonUtils::GetMapIdByLevelId(levelId));
}

void BookTownKeysBefore(int levelId) {
    int mapId = CommonUtils::GetMapIdByLevelId(levelId);
    // Only lower ids of the same map count: with levels 11, 12 and 13, a levelId of 13 books what
    // 11 and 12 give.
    for (const CopyConfig& level : MapConfigManager::Instance().MapConfigDict.at(mapId)->CopyConfigs())
        if (level.LevelId < levelId && level.UnlockFragment > 0)
            UserDataMoudule::AddRes(CookingDataUtils::GetResourceId(mapId), level.UnlockFragment,
                                    {ItemChangeReason::Debug}, true);
}

}  // namespace launch
