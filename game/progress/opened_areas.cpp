/*
 * Derives from the decoration save which restaurants, rounds and toggle tabs the player has
 * reached. GetUnlockMapIds turns opened areas into map ids, GetUnlockToggleMapIds narrows them to
 * one tab, and the queries on restaurants and rounds build on that list. A second group checks the
 * cooking results to tell whether a restaurant, or the area in progress, is finished.
 */
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/progress_hooks.h"
#include "game/save/deco/storage_decoration.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

constexpr int AreaLocked = 0, AreaComplete = 3;  // of StorageArea::State
constexpr int AreaThatLeadsToNextWorld = 109;    // its restaurant shows only once it is built

// Empty for an area that the tables don't have, so callers can loop over the result without a
// test.
static List<int> MapsOfArea(int areaId) {
    const TableAreas* area = DecorationConfigManager::Instance().GetAreaConfig(areaId);
    return area ? area->mapIds : List<int>();
}

// Goes through all worlds in the save. An area counts from the moment it leaves AreaLocked, not
// when it is complete, except for the one that leads to the next world. An id may appear twice if
// two areas name it.
List<int> ClientMgr::GetUnlockMapIds() const {
    List<int> mapIds;
    for (const auto& [worldId, world] : GetStorage<StorageDecoration>().WorldMap)
        for (const auto& [areaId, area] : world.AreasData) {
            if (area.State == AreaLocked || (areaId == AreaThatLeadsToNextWorld && area.State != AreaComplete))
                continue;
            for (int mapId : MapsOfArea(areaId)) mapIds.push_back(mapId);
        }
    return mapIds;
}

// The result follows the order of the world tables, not of the save, and holds an id once.
List<int> ClientMgr::GetUnlockToggleMapIds(int toggleType) const {
    List<int> opened = GetUnlockMapIds(), mapIds;
    for (const WorldConfig& world : WorldConfigManager::Instance().WorldConfigs)
        for (const auto& [mapId, map] : world.MapConfigMap)
            if (map->ToggleType == toggleType && opened.Contains(mapId) && !mapIds.Contains(mapId))
                mapIds.push_back(mapId);
    return mapIds;
}

List<RestaurantModel*> ClientMgr::GetRestaurantOfUnlockArea(int toggleType) const {
    List<RestaurantModel*> restaurants;
    for (int mapId : GetUnlockToggleMapIds(toggleType))
        if (RestaurantModel* restaurant = GetRestaurantModel(mapId)) restaurants.push_back(restaurant);
    return restaurants;
}

// Looks in the current world model alone, so restaurants of other worlds add nothing. Challenge
// rounds are left out.
List<RoundModel*> ClientMgr::GetRoundOfUnlockArea(int toggleType) const {
    List<RoundModel*> rounds;
    for (int mapId : GetUnlockToggleMapIds(toggleType))
        for (RoundModel* round : worldModel->Rounds)
            if (round->StaticData->MapId == mapId && !round->StaticData->IsExtraMode()) rounds.push_back(round);
    return rounds;
}

// True while a restaurant in the opened areas is still locked, that is, while there is something
// left to unlock.
bool ClientMgr::HasUnlockRestaurants(int toggleType) const {
    return std::ranges::any_of(GetRestaurantOfUnlockArea(toggleType), &RestaurantModel::IsLocked);
}

// As with the restaurants, true means that something is left: a round that is Locked or
// NextUnlock.
bool ClientMgr::HasUnlockRounds(int toggleType) const {
    return std::ranges::any_of(GetRoundOfUnlockArea(toggleType),
                               [](const RoundModel* round) { return round->ThisRoundState != RoundState::Unlock; });
}

bool ClientMgr::HasUnlockRestaurantOrRound(int toggleType) const {
    return HasUnlockRestaurants(toggleType) || HasUnlockRounds(toggleType);
}

int ClientMgr::GetNextUnlockRoundMapId(int toggleType) const {
    for (const RoundModel* round : GetRoundOfUnlockArea(toggleType))
        if (round->ThisRoundState == RoundState::NextUnlock) return round->StaticData->MapId;
    return -1;
}

bool ClientMgr::IsNextUnlockRoundInCurrentMap(int toggleType) const {
    return GetNextUnlockRoundMapId(toggleType) == CookingDataUtils::GetCurrentMapId();
}

// The highest id wins, whatever the order of Rounds; -1 if the current restaurant has no ordinary
// round in this world.
int ClientMgr::GetCurrentMapLastRoundId() const {
    int last = -1;
    for (const RoundModel* round : worldModel->Rounds)
        if (round->StaticData->MapId == CookingDataUtils::GetCurrentMapId() && !round->StaticData->IsExtraMode())
            last = std::max(last, round->StaticData->Id);
    return last;
}

// For a key level the result of its key sub-level is enough, unless all are asked for. A level
// without a key needs a result for each sub-level in either case.
static bool IsFinishedLevel(const LevelModel& level, bool checkAllSubLevel) {
    if (level.IsKeyLevel && !checkAllSubLevel) return CommonUtils::HasLevelResult(level.KeyLevelId);
    return std::ranges::all_of(level.SubLevels, CommonUtils::HasLevelResult, &CopyConfig::LevelId);
}

bool ClientMgr::IsFinishedRestaurant(int mapId, bool checkAllSubLevel) const {
    List<const RoundConfig*> rounds = RowsWhere(GameConfigManager::Instance().RoundConfigs,
                                                [&](const RoundConfig& round) { return round.MapId == mapId; });
    // A restaurant without rounds, or one that the cooking save has no entry for, is not finished;
    // without this test the loop could fall through to true.
    if (rounds.empty() || !GetStorage<StorageCook>().FindMap(mapId)) return false;
    for (const RoundConfig* round : rounds) {
        if (round->IsExtraMode()) continue;
        for (const LevelModel* level : GetLevelsWithRoundId(round->Id))
            if (!IsFinishedLevel(*level, checkAllSubLevel)) return false;
    }
    return true;
}

// Of the first area with restaurants that is open and not finished.
static List<int> MapsOfCurrentArea() {
    const StorageDecoration& town = GetStorage<StorageDecoration>();
    // A town on the screen goes before the saved one. A saved id of 0 becomes 1.
    int worldId = ShownTownId() != 0 ? ShownTownId() : std::max<int>(town.CurrentWorldId, 1);
    const TableWorlds* world = DecorationConfigManager::Instance().GetWorldConfig(worldId);
    const StorageWorld* saved = town.WorldMap.Find(worldId);
    if (!world || !saved) return {};
    for (int areaId : world->areaIds) {
        const StorageArea* area = saved->AreasData.Find(areaId);
        // An area without a save entry is treated like a locked one.
        if (!area || area->State == AreaLocked || area->State == AreaComplete) continue;
        if (List<int> mapIds = MapsOfArea(areaId); !mapIds.empty()) return mapIds;
    }
    return {};
}

// Tests just the last restaurant of the area, and asks for key sub-levels where a level has a key.
// False if no area is in progress.
bool ClientMgr::IsCollectedCurrentAreaKeys() const {
    List<int> mapIds = MapsOfCurrentArea();
    return !mapIds.empty() && IsFinishedRestaurant(mapIds.back(), false);
}

}  // namespace progress
