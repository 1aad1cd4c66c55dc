#include "game/progress/client_mgr.h"

#include "game/config/cooking/level_progress.h"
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

void ClientMgr::RefreshLevelFailedCount(bool isWin) {
    levelFailedCounts[PlayLevelId] = isWin ? 0 : GetLevelFaliedCount() + 1;
}

}  // namespace progress
