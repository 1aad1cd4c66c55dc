#include "game/launch/launch_plan.h"

#include "game/config/cooking/level_ids.h"
#include "game/deco/debug_building.h"
#include "game/deco/town_ids.h"
#include "game/guide/teaching.h"
#include "game/progress/client_mgr.h"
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
    client.DebugUnlockLevel(levelId, SubLevelCount);
    KeyModel::Instance().CostKey(client.GetRealCostTotalKeys(client.MainMaxRoundId()), {});
    client.SetWorldIdMax(CommonUtils::GetWorldIdByRoundId(client.MainMaxRoundId()));
    client.EnterWorld(client.WorldIdMax());
    if (levelId > CommonUtils::FirstLevelId) SkipWelcome();
    DebugBuildTownBefore(CommonUtils::GetMapIdByLevelId(levelId));
}

}  // namespace launch
