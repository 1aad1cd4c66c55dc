#include "game/launch/launch_plan.h"

#include "game/config/cooking/level_ids.h"
#include "game/deco/debug_building.h"
#include "game/progress/client_mgr.h"
#include "game/progress/key_model.h"

namespace launch {

void BookWinsBefore(int levelId) {
    ClientMgr& client = ClientMgr::Instance();
    client.DebugUnlockLevel(levelId, SubLevelCount);
    KeyModel::Instance().CostKey(client.GetRealCostTotalKeys(client.MainMaxRoundId()), {});
    client.SetWorldIdMax(CommonUtils::GetWorldIdByRoundId(client.MainMaxRoundId()));
    client.EnterWorld(client.WorldIdMax());
    DebugBuildTownBefore(CommonUtils::GetMapIdByLevelId(levelId));
}

}  // namespace launch
