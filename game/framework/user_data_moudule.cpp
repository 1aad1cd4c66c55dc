/*
 * Gives access to the player's saved data: resource balances, decoration records, level progress
 * and a few marks. It keeps no copies here; each call goes to the storages, so a change is visible
 * to the next reader at once. Balance changes made by adding or spending pass through one helper,
 * which also reports them. Decoration lookups descend from world to item and create records on the
 * way, with the deeper levels checked against the configuration. Passing a level updates the
 * progress first and then may report a finished invitation.
 */
#include "game/framework/user_data_moudule.h"

#include "game/analytics/bi_util.h"
#include "game/analytics/reported_items.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/math_util.h"
#include "game/framework/reward_owners.h"
#include "game/net/api_manager.h"
#include "game/net/messages/account.h"
#include "game/net/messages/item_changes.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace framework {

// Exclusive bound: ItemChangeReasonAddInfo treats ids up to 99 as boosts.
constexpr int BoostIdsEnd = 100;

// --- balances --------------------------------------------------------------------------------------------------------

static SavedMap<int, StorageSafeCount>& Balances() { return GetStorage<StorageCurrency>().UserResourceDic; }

static void ChangeBalance(ResourceId resourceId, int change, const ItemChangeReasonArgs& args) {
    // The new balance is worked out once, so the value saved and the value reported are the same.
    int balance = MathUtil::SaturatedSum(UserDataMoudule::GetRes(resourceId), change);
    UserDataMoudule::SetRes(resourceId, balance);
    analytics::BiUtil::SendItemChangeEvent(ConvertResourceIdToBiItem(resourceId), change, balance, args);
}

int UserDataMoudule::GetRes(ResourceId resourceId) {
    // Uses Find, so that merely asking for a balance adds no entry to the save; a resource without
    // one counts as 0.
    const StorageSafeCount* balance = Balances().Find(int(resourceId));
    return balance ? balance->GetValue() : 0;
}

void UserDataMoudule::AddRes(ResourceId resourceId, int amount, const ItemChangeReasonArgs& args, bool) {
    // Zero and negative amounts are dropped, so adding can't be used to take something away.
    if (amount < 1) return;
    const RewardOwner* owner = RewardOwners::Instance().Find(resourceId);
    // Such an owner takes over the whole grant: neither the balance nor the event below is touched
    // here.
    if (owner && owner->takesAddRes) return owner->grant(resourceId, amount, args);
    ChangeBalance(resourceId, amount, args);
}

bool UserDataMoudule::CostRes(ResourceId resourceId, int amount, const ItemChangeReasonArgs& args, bool) {
    DebugUtil::Log("扣费:{0} 数量:{1}", NameOf(resourceId), amount);
    // Refusing amounts below 1 matters for the negation that follows: a cost of -5 would otherwise
    // add 5. The log line above is written for refused costs too.
    if (amount < 1 || !CanAford(resourceId, amount)) return false;
    ChangeBalance(resourceId, -amount, args);
    return true;
}

void UserDataMoudule::SetRes(ResourceId resourceId, int amount, bool) {
    // Overwrites the balance without an analytics event; ChangeBalance sends that itself after
    // calling this.
    Balances().GetOrAdd(int(resourceId)).SetValue(amount);
}

ItemChangeReasonArgs UserDataMoudule::ItemChangeReasonAddInfo(ItemChangeReasonArgs args, ResourceId resourceId) const {
    if (ConvertResourceIdToBiItem(resourceId) == Item::Fragment) args.data1 = NameOf(resourceId);
    if (int(resourceId) < BoostIdsEnd && args.reason == ItemChangeReason::Iap) {
        // Moves the values back by one to free data1 for the name, starting from the end so that
        // none is overwritten early: a, b, c becomes name, a, b, and c is dropped.
        args.data3 = args.data2;
        args.data2 = args.data1;
        args.data1 = NameOf(resourceId);
    }
    return args;
}

// --- the town's records ----------------------------------------------------------------------------------------------

StorageWorld& UserDataMoudule::GetStorageWorld(int worldId) {
    return GetStorageWorld(GetStorage<StorageDecoration>().WorldMap, worldId);
}

StorageArea& UserDataMoudule::GetStorageArea(int worldId, int areaId) {
    return GetStorageArea(GetStorageWorld(worldId), areaId);
}

// Worlds and areas are created for whatever id is given, but a stage must be configured. A null
// result can therefore still leave a new world and area in the save.
StorageStage* UserDataMoudule::GetStorageStage(int worldId, int areaId, int stageId) {
    return GetStorageStage(GetStorageArea(worldId, areaId), stageId);
}

StorageNode* UserDataMoudule::GetStorageNode(int worldId, int areaId, int stageId, int nodeId) {
    StorageStage* stage = GetStorageStage(worldId, areaId, stageId);
    // Null from one level ends the descent, so the caller gets null for a missing parent as well
    // as for a missing node.
    return stage ? GetStorageNode(*stage, nodeId) : nullptr;
}

StorageItem* UserDataMoudule::GetStorageItem(int worldId, int areaId, int stageId, int nodeId, int itemId) {
    StorageNode* node = GetStorageNode(worldId, areaId, stageId, nodeId);
    return node ? GetStorageItem(*node, itemId) : nullptr;
}

StorageWorld& UserDataMoudule::GetStorageWorld(SavedMap<int, StorageWorld>& worldMap, int worldId) {
    return worldMap.GetOrAdd(worldId);
}

StorageArea& UserDataMoudule::GetStorageArea(StorageWorld& world, int areaId) {
    return world.AreasData.GetOrAdd(areaId);
}

StorageStage* UserDataMoudule::GetStorageStage(StorageArea& area, int stageId) {
    // A saved record is returned without asking the configuration, so it stays reachable even if
    // its row is gone. The lookups of nodes and items keep the same order.
    if (StorageStage* stage = area.StagesData.Find(stageId)) return stage;
    if (config::DecorationConfigManager::Instance().GetStageConfig(stageId)) return &area.StagesData.Add(stageId);
    DebugUtil::LogError("GetStorageStage Config Error: {0}", stageId);
    return nullptr;
}

StorageNode* UserDataMoudule::GetStorageNode(StorageStage& stage, int nodeId) {
    if (StorageNode* node = stage.NodesData.Find(nodeId)) return node;
    const TableNodes* row = config::DecorationConfigManager::Instance().GetNodeConfig(nodeId);
    if (!row) {
        DebugUtil::LogError("GetStorageNode Config Error: {0}", nodeId);
        return nullptr;
    }
    // A new node is given its id and the configured default item, so it has a current item before
    // the player chooses one.
    StorageNode& node = stage.NodesData.Add(nodeId);
    node.Id = nodeId;
    node.CurrentItemId = row->defaultItem;
    return &node;
}

StorageItem* UserDataMoudule::GetStorageItem(StorageNode& node, int itemId) {
    if (StorageItem* item = node.ItemsData.Find(itemId)) return item;
    if (config::DecorationConfigManager::Instance().GetItemConfig(itemId)) return &node.ItemsData.Add(itemId);
    DebugUtil::LogError("GetStorageItem Config Error: {0}", itemId);
    return nullptr;
}

// --- progress by map -------------------------------------------------------------------------------------------------

static int HighestLevelOf(const SavedMap<int, int>& levelsByMap, int ifEmpty) {
    // The fallback applies to an empty map only; otherwise the search starts at 0. Levels 12 and
    // 30 on two maps give 30.
    if (levelsByMap.empty()) return ifEmpty;
    int highest = 0;
    for (const auto& [mapId, levelId] : levelsByMap) highest = std::max(highest, levelId);
    return highest;
}

void UserDataMoudule::ReportInviteFinished(int highestLevelId) {
    bool isFarEnough = highestLevelId >= GameConfigManager::Instance().GlobalConfig.InviteRewardLevel;
    // Stops players who haven't reached the reward level, and those whose report has already been
    // accepted.
    if (!isFarEnough || GetStorage<StorageGlobal>().IsSentBeInvited) return;
    CInviteFinished request;
    request.inviteCode = GetStorage<StorageCommon>().InviteCode;
    APIManager::Instance().Send<CInviteFinished, SInviteFinished>(
        request,
        [](const SInviteFinished&) {
            DebugUtil::Log("CInviteFinished sent success !");
            // Set only when the server has answered with success, so after a failure the next
            // passed level can send the report again.
            GetStorage<StorageGlobal>().IsSentBeInvited = true;
        },
        [](ErrorCode code, const Text& text, const Maybe<SInviteFinished>& answer) {
            DebugUtil::Log("CInviteFinished sent failed ! {0} {1} {2}", NameOf(code), text,
                           answer ? answer->ToText() : "");
        });
}

int UserDataMoudule::GetMaxUnlockMapId() const {
    // Map 1 counts as unlocked even when no progress is saved.
    int highest = 1;
    for (int mapId : GetStorage<StorageCook>().LevelProgressDic.Keys()) highest = std::max(highest, mapId);
    return highest;
}

int UserDataMoudule::GetMaxUnlockLevelId() const {
    // This table holds the next level to play on each map, so the result is one that is open, not
    // one that has been passed.
    return HighestLevelOf(GetStorage<StorageCook>().LevelProgressDic, NoLevelUnlocked);
}

int UserDataMoudule::GetNextLevelId(int mapId) {
    // Gives an untouched map its first level before the lookup. The error below is thus left for a
    // map that is not configured or has no levels.
    UnlockFirstLevel(mapId);
    if (const int* next = GetStorage<StorageCook>().LevelProgressDic.Find(mapId)) return *next;
    DebugUtil::LogError("### GetNextLevelId Error:{0} ###", mapId);
    return NoLevelUnlocked;
}

void UserDataMoudule::UnlockFirstLevel(int mapId) {
    SavedMap<int, int>& nextLevels = GetStorage<StorageCook>().LevelProgressDic;
    // Progress that exists is left alone, which lets GetNextLevelId call this each time.
    if (nextLevels.contains(mapId)) return;
    const MapConfigSet* map = MapConfigManager::Instance().MapConfigDict.Get(mapId);
    if (map && !map->CopyConfigs().empty()) nextLevels.Add(mapId, map->CopyConfigs()[0].LevelId);
}

void UserDataMoudule::PassLevel(int mapId, int levelId) {
    // The table names the level to play next: passing 7 stores 8.
    GetStorage<StorageCook>().LevelProgressDic.Set(mapId, levelId + 1);
    // The record only rises here: passing 5 again after 7 leaves it at 7.
    if (GetMaxPassedLevelId(mapId) < levelId) SetMaxPassedLevelId(mapId, levelId);
    // Comes after the record is updated, because the report compares the highest level passed on
    // all maps, this one included.
    ReportInviteFinished(GetMaxPassedLevelId());
}

int UserDataMoudule::GetMaxPassedLevelId() const {
    return HighestLevelOf(GetStorage<StorageCook>().MaxPassedLevelId, NoLevelPassed);
}

int UserDataMoudule::GetMaxPassedLevelId(int mapId) const {
    // A map without a record answers NoLevelPassed, which PassLevel compares with the level just
    // passed.
    return GetStorage<StorageCook>().MaxPassedLevelId.Get(mapId, NoLevelPassed);
}

void UserDataMoudule::SetMaxPassedLevelId(int mapId, int levelId) {
    GetStorage<StorageCook>().MaxPassedLevelId.Set(mapId, levelId);
}

// --- marks -----------------------------------------------------------------------------------------------------------

static StorageFailedLevelInfo& LastFailure() { return GetStorage<StorageCook>().FailedLevelInfo; }

int UserDataMoudule::GetFailedLevelCount(int levelId) const {
    // The save remembers the failures of a single level, so the others answer 0.
    return LastFailure().LevelId == levelId ? int(LastFailure().FailedNumber) : 0;
}

void UserDataMoudule::SetFailedLevelCount(int levelId, int count) {
    // Moves the record to the new level and clears its notice before the count is written. With
    // level 12 failed 3 times, a count of 1 for level 13 leaves 13, 1 and no notice, and level 12
    // answers 0 again.
    if (LastFailure().LevelId != levelId) SetFailedLevelNoticed(levelId, false);
    LastFailure().FailedNumber = count;
}

bool UserDataMoudule::IsFailedLevelNoticed(int levelId) const {
    return LastFailure().LevelId == levelId && LastFailure().PopedNotice;
}

void UserDataMoudule::SetFailedLevelNoticed(int levelId, bool noticed) {
    LastFailure().LevelId = levelId;
    LastFailure().PopedNotice = noticed;
}

void UserDataMoudule::SetSentGuideBI(int biEventType, bool sent) {
    SavedMap<int, int>& marks = GetStorage<StorageGlobal>().BiEvents;
    // A mark is the presence of its key: clearing one removes the entry and doesn't store a 0.
    if (sent)
        marks.Set(biEventType, 1);
    else if (marks.contains(biEventType))
        marks.Remove(biEventType);
}

}  // namespace framework
