#include "game/progress/client_mgr.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

void ClientMgr::Init() { MainCurrentLevelId = CommonUtils::GetCurrentLevelId(); }

int ClientMgr::MainMaxLevel() const { return GetStorage<StorageCook>().MaxLevel; }

int ClientMgr::MainLastFightLevelId() const { return GetStorage<StorageCook>().LastLevel; }

void ClientMgr::SetMainLastFightLevelId(int levelId) { GetStorage<StorageCook>().LastLevel = levelId; }

void ClientMgr::FinishLevel(int levelId) {
    CommonUtils::LevelPassed(levelId);
    GetStorage<StorageCook>().MaxLevel = std::max(MainMaxLevel(), levelId);
    MainCurrentLevelId = CommonUtils::GetCurrentLevelId();
}

void ClientMgr::UnlockRoundByLevelId(int levelId, int keyCount) {
    StorageCook& cook = GetStorage<StorageCook>();
    int roundId = CommonUtils::GetRoundIdByLevelId(levelId);
    if (roundId <= cook.MaxUnlockRoundId || KeyModel::PlayerKeys() < keyCount) return;
    KeyModel::Instance().CostKey(keyCount);
    cook.MaxUnlockRoundId = roundId;
    int mapId = CommonUtils::GetMapIdByRoundId(roundId);
    if (!cook.UpgradeData.MapUnlockOrder.Contains(mapId)) cook.UpgradeData.MapUnlockOrder.Add(mapId);
}

void ClientMgr::RefreshLevelFailedCount(bool isWin) {
    levelFailedCounts[PlayLevelId] = isWin ? 0 : GetLevelFaliedCount() + 1;
}

}  // namespace progress
