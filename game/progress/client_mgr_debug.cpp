/*
 * Lets developers jump ahead by writing wins, keys and open rounds into the save as play would.
 * The methods that finish or unlock levels share PassAndRaiseMaxLevel, which leaves the models
 * alone, and refresh the current world's model once at the end. Those that look levels up in that
 * model need it to be built and reach only its world, whereas DebugUnlockLevel goes through the
 * tables of all maps.
 */
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

// From this id on, DebugUnlockLevel opens rounds without those numbered below it.
constexpr int FirstRoundOfSecondNumbering = 10001;

void ClientMgr::ClearCookingData() {
    ClearSaved(GetStorage<StorageCook>());
    // Keys are held as resources, so they are set to zero on their own besides the StorageCook
    // data.
    UserDataMoudule::SetRes(ResourceId::Key, 0);
    UserDataMoudule::SetRes(ResourceId::NewKey, 0);
}

// Does the bookkeeping of FinishLevel without its report and refresh, so that it can run in a
// loop.
static void PassAndRaiseMaxLevel(int levelId) {
    ClientMgr& client = ClientMgr::Instance();
    CommonUtils::LevelPassed(levelId);
    client.SetMainMaxLevel(std::max(client.MainMaxLevel(), levelId));
    client.MainCurrentLevelId = CommonUtils::GetCurrentLevelId();
}

static void WinWithKeys(const CopyConfig& subLevel) {
    PassAndRaiseMaxLevel(subLevel.LevelId);
    KeyModel& keys = KeyModel::Instance();
    // The level index is noted only if AddKey says yes.
    if (keys.AddKey(subLevel.UnlockFragment, {}, ResourceId::Key)) keys.KeyFlyLevelIdx = subLevel.Idx;
}

void ClientMgr::DebugFinishLevel(int levelId) {
    PassAndRaiseMaxLevel(levelId);
    RefreshWorldModel();
}

void ClientMgr::DedebugFinishLevels(const List<LevelModel*>& levels) {
    for (const LevelModel* level : levels)
        for (const CopyConfig* subLevel : level->SubLevelsLeftToKey()) WinWithKeys(*subLevel);
    RefreshWorldModel();
}

void ClientMgr::DebugFinishRound(int roundId) {
    const RoundModel* round = GetRoundModel(roundId);
    if (!round) return;
    // The restaurant is opened first, then the round at its own price, and only then are its
    // levels won.
    RecordMapAsOpened(round->StaticData->MapId);
    UnlockRoundByLevelId(round->LevelIds.start, round->KeysCost(), true);
    DedebugFinishLevels(round->Levels);
}

void ClientMgr::DebugFinishMap(int mapId) {
    RecordMapAsOpened(mapId);
    // Needs a built world model, and the map has to belong to the current world.
    DedebugFinishLevels(worldModel->GetLevelsOfMap(mapId));
}

void ClientMgr::DebugFinishLevelsWhenUnlockLevel(int targetLevel) {
    const LevelModel* target = GetLevelMode(targetLevel);
    if (!target) return;
    // For target 1023 in a level that starts at 1021, this wins 1021 and 1022 unless they have a
    // result. The range below then covers the levels up to 1020.
    for (const CopyConfig* subLevel : target->SubLevels)
        if (subLevel->LevelId < targetLevel && !CommonUtils::HasLevelResult(subLevel->LevelId)) WinWithKeys(*subLevel);
    DedebugFinishLevels(worldModel->GetLevelsInRange({0, target->FirstLevelId - 1}));
}

void ClientMgr::DebugUnlockLevel(int levelId, int starNum) {
    int lastRound = CommonUtils::DebugGetRoundIdByLevelId(levelId);
    // Round 10005 starts the loop at 10001, while round 12 starts it at 0, so the two numberings
    // don't mix.
    int firstRound = lastRound >= FirstRoundOfSecondNumbering ? FirstRoundOfSecondNumbering : 0;
    SetMainMaxRoundId(lastRound);
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs) {
        if (!round.IsMain() || round.Id < firstRound || round.Id > lastRound) continue;
        RecordMapAsOpened(round.MapId);
        CookingDataUtils::TryUnlockRestaurant(round.MapId);
    }
    int keys = 0;
    for (const auto& map : MapConfigManager::Instance().MapConfigSets)
        for (const CopyConfig& level : map->CopyConfigs()) {
            // With starNum 2, sub-levels 1 and 2 of the earlier levels are passed and 3 is left
            // out. The target level itself is never passed.
            if (level.LevelId >= levelId || CommonUtils::GetSubLevelFromLevelId(level.LevelId) > starNum) continue;
            PassAndRaiseMaxLevel(level.LevelId);
            // Counts one for each passed sub-level that has a key, and the sum is added in one go
            // after the loop.
            keys += level.UnlockFragment > 0;
        }
    KeyModel::Instance().Debug_AddKey(keys);
    RefreshWorldModel();
    ResetCookingFundBaseScore();
}

void ClientMgr::DebugUpgradeAllFoodAndCooker(int mapId, int level) {
    // Every upgrade row of the map gets the same level, and the map must be in the table.
    for (const UpgradeConfig& row : MapConfigManager::Instance().MapConfigDict.at(mapId)->UpgradeConfigs())
        FCUpgradeManager::Instance().SetUpgradeItemLevel(mapId, row.Id, level);
}

}  // namespace progress
