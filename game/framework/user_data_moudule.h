// The player's purse: every feature reads and changes currencies and items here.
//
//     if (UserDataMoudule::CostRes(ResourceId::Gem, price, {ItemChangeReason::BuyBoost})) ...
//
// It raises no event, whatever its last argument says: who wants the bars to count raises a ResChangeEvent. Lives and
// boosts have owners of their own, so grant what a table names with CommonUtils::AddReward (rewards.h).
//
// It also opens the town's saved records, and keeps the marks of levels and guides that the debug tools move.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/proceeds.h"
#include "game/framework/module_manager.h"
#include "game/save/deco/storage_decoration.h"

namespace framework {

class UserDataMoudule : public ModuleBase {
public:
    // Balances. They need the save alone, so they work in tests without the application.

    static int GetRes(ResourceId resourceId);
    static bool CanAford(ResourceId resourceId, int num) { return GetRes(resourceId) >= num; }
    // The flags for events have no effect: balances tell of their changes by themselves.

    // Less than 1 is ignored. Unlimited lives and tickets are seconds, which go to their timers.
    static void AddRes(ResourceId resourceId, int amount, const ItemChangeReasonArgs& args, bool disEvent = false);
    // False, and nothing is spent, for less than 1 or more than there is.
    static bool CostRes(ResourceId resourceId, int amount, const ItemChangeReasonArgs& args, bool disEvent = false);
    // Analytics hear nothing of it.
    static void SetRes(ResourceId resourceId, int amount, bool dispathEvent = false);

    // The reason with the resource's name in front of its details, where analytics expect that.
    ItemChangeReasonArgs ItemChangeReasonAddInfo(ItemChangeReasonArgs args, ResourceId resourceId) const;
    // The town has no levels of experience, so there is nothing to earn.
    List<Proceeds> AddHomeExp(int /*exp*/, const ItemChangeReasonArgs&) { return {}; }

    // The town's records are made when they are first asked for. Null, with an error in the log, for a new stage, node
    // or item that the tables don't know.

    static StorageWorld& GetStorageWorld(int worldId);
    static StorageArea& GetStorageArea(int worldId, int areaId);
    static StorageStage* GetStorageStage(int worldId, int areaId, int stageId);
    static StorageNode* GetStorageNode(int worldId, int areaId, int stageId, int nodeId);
    static StorageItem* GetStorageItem(int worldId, int areaId, int stageId, int nodeId, int itemId);

    static StorageWorld& GetStorageWorld(SavedMap<int, StorageWorld>& worldMap, int worldId);
    static StorageArea& GetStorageArea(StorageWorld& world, int areaId);
    static StorageStage* GetStorageStage(StorageArea& area, int stageId);
    static StorageNode* GetStorageNode(StorageStage& stage, int nodeId);
    static StorageItem* GetStorageItem(StorageNode& node, int itemId);

    // Progress by map, with ids that count up by one. The game itself goes by game/config/cooking/level_ids.h.

    static constexpr int NoLevelPassed = 1000000, NoLevelUnlocked = 1000001;

    int GetMaxUnlockMapId() const;
    int GetMaxUnlockLevelId() const;
    // Unlocks the map's first level if it has no next one.
    int GetNextLevelId(int mapId);
    void UnlockFirstLevel(int mapId);
    void PassLevel(int mapId, int levelId);
    // Tells the server that an invited player has come far enough, until it has answered once.
    static void ReportInviteFinished(int highestLevelId);
    int GetMaxPassedLevelId() const;
    int GetMaxPassedLevelId(int mapId) const;
    void SetMaxPassedLevelId(int mapId, int levelId);

    // Only the level that was failed last is remembered.

    int GetFailedLevelCount(int levelId) const;
    void SetFailedLevelCount(int levelId, int count);
    bool IsFailedLevelNoticed(int levelId) const;
    void SetFailedLevelNoticed(int levelId, bool noticed);

    // Guides report every time: it is BiUtil that drops what may be sent only once.
    bool IsSentGuideBI(int /*biEventType*/) const { return false; }
    void SetSentGuideBI(int biEventType, bool sent);
};

}  // namespace framework
