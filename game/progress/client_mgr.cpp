/*
 * Keeps the player's place in StorageCook and the world models in step with it. Init reads and
 * mends the save, and InitWorldModels then builds a model for each configured world; until that
 * has run, the look-ups for levels, rounds and restaurants answer null. A win goes to the save
 * first, and the models are read from it again afterwards. The setters decide which ids may count
 * as main progress, so other code should go through them.
 */
#include "game/progress/client_mgr.h"

#include "game/config/cooking/find_row.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

using CommonUtils::GetMapIdByLevelId;

// --- start-up and worlds ---------------------------------------------------------------------------------------------

void ClientMgr::Init() {
    ExtraModeManager::Instance().ClearLastRunningMapId();  // another player's
    ReadStorage();
    FixMaxUnlockRoundId();
}

void ClientMgr::ReadStorage() {
    // A save that names no world yet starts in world 1.
    CurrWorldId = std::max<int>(GetStorage<StorageCook>().LastWorldId, 1);
    if (CommonUtils::GetCurrentLevelId() < 1) SetMainMaxLevel(CommonUtils::FirstLevelId);
    // Asked again rather than reused, because the line before may just have set the first level.
    MainCurrentLevelId = CommonUtils::GetCurrentLevelId();
}

// The rounds were once numbered otherwise. Where the old number doesn't name a main round, the keys tell.
void ClientMgr::FixMaxUnlockRoundId() {
    StorageCook& cook = GetStorage<StorageCook>();
    if (cook.IsFixedMaxUnlockRoundId) return;
    // Set before the work, so the conversion is tried once per save even when it returns early.
    cook.IsFixedMaxUnlockRoundId = true;

    const List<RoundConfig>& rounds = GameConfigManager::Instance().RoundConfigs;
    const RoundConfig* saved = FindRow(rounds, &RoundConfig::OldId, MainMaxRoundId());
    if (!saved) return;
    // The old number names a main round, so only its id has to be translated.
    if (saved->IsMain()) return SetMainMaxRoundId(saved->Id);
    int keys = 0;
    for (const RoundConfig& round : rounds) {
        if (!round.IsMain()) continue;
        keys += round.UnlockFragmentCount;
        // With main rounds costing 3, 5 and 4 keys and a total of 8, the sum reaches 8 at the
        // second round, which is taken. A total above 12 reaches no round and leaves the saved
        // number alone.
        if (keys >= cook.TotalFragmentCount) return SetMainMaxRoundId(round.Id);
    }
}

void ClientMgr::InitWorldModels() {
    // Destroys the models, so plain pointers got from GetWorldModel must not be kept across this
    // call.
    worldModels.clear();
    for (const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs)
        worldModels[world.WorldId] = std::make_unique<progress::WorldModel>(world);
    // A save from a later version may stand in a world that this one lacks. It is left as it is.
    if (!worldModels.contains(CurrWorldId) && !worldModels.empty()) CurrWorldId = worldModels.back().key;
    // Set again each time, since the old model is gone; null if no worlds are configured.
    worldModel = GetWorldModel(CurrWorldId);
}

void ClientMgr::EnterWorld(int worldId) {
    CurrWorldId = worldId;
    // Saved before the models are built: should InitWorldModels fall back to another world, only
    // CurrWorldId changes and the save keeps this id.
    GetStorage<StorageCook>().LastWorldId = worldId;
    InitWorldModels();
}

void ClientMgr::ExitWorld() {
    if (RestaurantModelManager) RestaurantModelManager->Destroy();
    RestaurantModelManager = nullptr;
}

// The map keeps ownership; the caller only borrows the pointer.
WorldModel* ClientMgr::GetWorldModel(int worldId) const {
    const auto* world = worldModels.Find(worldId);
    return world ? world->get() : nullptr;
}

void ClientMgr::RefreshWorldModel() {
    if (worldModel) worldModel->UpdateFromStorage();
}

int ClientMgr::WorldIdMax() const { return std::max<int>(GetStorage<StorageCook>().MaxWorld, 1); }

void ClientMgr::SetWorldIdMax(int worldId) { GetStorage<StorageCook>().MaxWorld = worldId; }

bool ClientMgr::IsNextWorldUnlocked() const {
    // Relies on world ids that follow one another. The first restaurant of the next world decides
    // whether it counts as open.
    const WorldConfig* next = WorldConfigManager::Instance().GetWorldConfig(CurrWorldId + 1);
    return next && !next->MapConfigs.empty() && IsMapOpened(next->MapConfigs[0].MapId);
}

// --- levels ----------------------------------------------------------------------------------------------------------

int ClientMgr::MainMaxLevel() const { return GetStorage<StorageCook>().MaxLevel; }

// Doesn't compare with the present value, so a lower id lowers the record. Callers that only mean
// to raise it pass the maximum, as FinishLevel does.
void ClientMgr::SetMainMaxLevel(int levelId) {
    int mapId = GetMapIdByLevelId(levelId);
    if (CookingDataUtils::IsActivityRestaurant(mapId)) return;
    if (!ExtraModeManager::Instance().IsExtraModeLevel(mapId, levelId)) GetStorage<StorageCook>().MaxLevel = levelId;
}

int ClientMgr::MainLastFightLevelId() const { return GetStorage<StorageCook>().LastLevel; }

void ClientMgr::SetMainLastFightLevelId(int levelId) {
    // Only event restaurants are left out here; a challenge is recorded as the last level played.
    if (!CookingDataUtils::IsActivityRestaurant(GetMapIdByLevelId(levelId)))
        GetStorage<StorageCook>().LastLevel = levelId;
}

int ClientMgr::MainMaxRoundId() const { return GetStorage<StorageCook>().MaxUnlockRoundId; }

void ClientMgr::SetMainMaxRoundId(int roundId) {
    const RoundConfig* round = GameConfigManager::Instance().GetRoundConfigById(roundId);
    // An unknown round, or one that isn't main, changes nothing.
    if (round && round->IsMain()) GetStorage<StorageCook>().MaxUnlockRoundId = roundId;
}

void ClientMgr::FinishLevel(int levelId, const Function<void()>& callback) {
    // The result is recorded before the current level is asked for again below, so that
    // MainCurrentLevelId reflects this win.
    CommonUtils::LevelPassed(levelId);
    // Replaying 1005 when 1021 is the highest keeps 1021.
    SetMainMaxLevel(std::max(MainMaxLevel(), levelId));
    UserDataMoudule::ReportInviteFinished(MainMaxLevel());
    MainCurrentLevelId = CommonUtils::GetCurrentLevelId();
    if (callback)
        callback();
    else
        RefreshWorldModel();
}

void ClientMgr::RefreshLevelFailedCount(bool isWin) {
    // Two losses count 2, and a win drops the entry, so the next loss starts at 1. PlayLevelId
    // must still name the level that has just ended.
    if (isWin)
        levelFailedCounts.erase(PlayLevelId);
    else
        ++levelFailedCounts[PlayLevelId];
}

// --- look-ups --------------------------------------------------------------------------------------------------------

List<LevelModel*> ClientMgr::GetLevelsWithRoundId(int roundId) const {
    const RoundModel* round = GetRoundModel(roundId);
    // A round that was found implies a worldModel, so it needs no check of its own.
    return round ? worldModel->GetLevelsInRange(round->LevelIds) : List<LevelModel*>();
}

LevelModel* ClientMgr::GetLevelMode(int levelId) const {
    return worldModel ? worldModel->GetLevelWithSubLevel(levelId) : nullptr;
}

LevelModel* ClientMgr::GetMainLevelMode(int idx) const {
    if (!worldModel) return nullptr;
    auto found = std::ranges::find(worldModel->MainLevels, idx, &LevelModel::Idx);
    return found == worldModel->MainLevels.end() ? nullptr : *found;
}

RoundModel* ClientMgr::GetRoundModel(int roundId) const {
    return worldModel ? worldModel->GetRoundModelById(roundId) : nullptr;
}

RestaurantModel* ClientMgr::GetRestaurantModel(int mapId) const {
    return worldModel ? worldModel->GetRestaurantModelById(mapId) : nullptr;
}

// --- upgrades --------------------------------------------------------------------------------------------------------

void ClientMgr::EneterUpgradeShop(int mapId) {
    // The map must be in MapConfigDict: unlike the look-ups above, this has no answer for an
    // unknown id.
    const MapConfigSet& map = *MapConfigManager::Instance().MapConfigDict.at(mapId);
    // Replaces the shared model; whoever still holds the earlier one keeps it alive.
    UpgradeShopModel = std::make_shared<progress::UpgradeShopModel>(map.UpgradeConfigs(), mapId);
}

bool ClientMgr::TryShowUpgradeFinishedNotice() { return TryShowFinishedUpgrades(); }

}  // namespace progress
