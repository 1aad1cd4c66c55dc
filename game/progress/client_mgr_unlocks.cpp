/*
 * Opens new rounds, restaurants and worlds in exchange for keys. An unlock spends the keys and
 * raises the highest round in PayForRound; SettleUnlock then refreshes the restaurant, saves, and
 * brings the client's own data and models up to date. MapUnlockOrder in the cooking save remembers
 * which maps were opened, and in what order.
 */
#include "game/analytics/bi_util.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

static void ReportRoundUnlocked(int roundId) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventUnlockRound, ToText(roundId));
}

// Goes by the lowest Id, so the order of the config table doesn't matter. Null for a map without
// rounds.
static const RoundConfig* FirstRoundOfMap(int mapId) {
    const RoundConfig* first = nullptr;
    for (const RoundConfig& round : GameConfigManager::Instance().RoundConfigs)
        if (round.MapId == mapId && (!first || round.Id < first->Id)) first = &round;
    return first;
}

// Opens the round's restaurant. Its id if it begins with this round, else -1.
static int CheckNewRestaurant(int roundId) {
    int mapId = CommonUtils::GetMapIdByRoundId(roundId);
    ClientMgr::RecordMapAsOpened(mapId);
    return FirstRoundOfMap(mapId)->Id == roundId ? mapId : -1;
}

bool ClientMgr::IsMapOpened(int mapId) { return GetStorage<StorageCook>().UpgradeData.MapUnlockOrder.Contains(mapId); }

void ClientMgr::RecordMapAsOpened(int mapId) {
    if (!IsMapOpened(mapId)) GetStorage<StorageCook>().UpgradeData.MapUnlockOrder.Add(mapId);
}

// Checks nothing itself; callers compare the player's keys first.
void ClientMgr::PayForRound(int roundId, int levelId, int keyCount) {
    KeyModel::Instance().CostKey(keyCount, {ItemChangeReason::UnlockRound, ToText(roundId), ToText(levelId)});
    SetMainMaxRoundId(roundId);
}

void ClientMgr::SettleUnlock(int restaurantId, int roundId) {
    CookingDataUtils::TryUnlockRestaurant(restaurantId);
    StorageManager::Instance().SaveToLocal();
    ReadStorage();
    RefreshWorldModel();
    ReportRoundUnlocked(roundId);
}

// Returns -1 both for a refusal and for a round that opens no new restaurant. With a highest round
// of 5, a level of round 5 or below is refused and costs nothing.
int ClientMgr::UnlockRoundByLevelId(int levelId, int keyCount, bool checkNewRestaurant) {
    int roundId = CommonUtils::GetRoundIdByLevelId(levelId);
    if (roundId <= MainMaxRoundId() || KeyModel::PlayerKeys() < keyCount) return -1;
    PayForRound(roundId, levelId, keyCount);
    int restaurantId = checkNewRestaurant ? CheckNewRestaurant(roundId) : -1;
    SettleUnlock(restaurantId, roundId);
    return restaurantId;
}

void ClientMgr::UnlockNewRestaurant(int mapId) {
    if (IsMapOpened(mapId)) return;
    // Recorded before the price is checked, so the map counts as opened even if the keys don't
    // suffice for its first round.
    RecordMapAsOpened(mapId);
    const RoundConfig* round = FirstRoundOfMap(mapId);
    List<LevelModel*> levels = round ? GetLevelsWithRoundId(round->Id) : List<LevelModel*>();
    if (levels.empty() || KeyModel::PlayerKeys() < levels[0]->KeysCost()) return;
    PayForRound(round->Id, levels[0]->LevelId(), levels[0]->KeysCost());
    SettleUnlock(mapId, MainMaxRoundId());
}

void ClientMgr::UnlockNewWorld(int nextWorldId) {
    const WorldConfig* world = WorldConfigManager::Instance().GetWorldConfig(nextWorldId);
    if (!world || world->MapConfigs.empty()) return;
    SetWorldIdMax(nextWorldId);
    RecordMapAsOpened(world->MapConfigs[0].MapId);
    int levelId = CommonUtils::GetFirstLevelIdInRound(CommonUtils::GetFirstRoundIdInWorld(nextWorldId));
    // With all keys in hand as the price, the key check passes and a new round takes every one of
    // them. The map was recorded above, so no new restaurant is looked for.
    UnlockRoundByLevelId(levelId, KeyModel::PlayerKeys(), false);
    progress::WorldModel* model = GetWorldModel(nextWorldId);
    if (model && !model->Restaurants.empty()) model->Restaurants[0]->SaveOpenAnimationPlayed(true);
    // SettleUnlock saved before the animation flag was set, and not at all if the round was
    // refused, so this save is still needed.
    StorageManager::Instance().SaveToLocal();
}

}  // namespace progress
