// Where the player stands: world, restaurant, round and level. Every win is booked here, and keys open rounds,
// restaurants and worlds here. It holds the models of the worlds (models/world_model.h).
//
//     ClientMgr& client = ClientMgr::Instance();
//     client.FinishLevel(1021);
//     client.UnlockRoundByLevelId(1031, client.GetLevelMode(1031)->KeysCost(), true);
//
// Nothing fails aloud: what is refused changes nothing, and look-ups answer null or -1.
#pragma once

#include <memory>

#include "game/core/singletons.h"
#include "game/progress/models/world_model.h"

namespace framework {
struct FsmParamDecoration;
}

namespace progress {

class RestaurantModelManager;
class UpgradeShopModel;

// Tells of something once.
class ReadOnceFlag {
public:
    void operator=(bool value) { isSet = value; }
    bool Take() { return std::exchange(isSet, false); }
    bool Peek() const { return isSet; }

private:
    bool isSet = false;
};

class ClientMgr : public Manager<ClientMgr> {
    COMPONENT(ClientMgr)
public:
    // Start-up and worlds

    int CurrWorldId = 1;
    // What the town was last entered with, until the home screen has shown it.
    std::shared_ptr<FsmParamDecoration> EnterWorldParm;
    // Set by the home; it ends with ExitWorld.
    Ref<progress::RestaurantModelManager> RestaurantModelManager;

    // After the login: reads the save. InitWorldModels follows.
    void Init();
    void InitWorldModels();
    // Builds all models anew.
    void EnterWorld(int worldId);
    void ExitWorld();

    // The current one; none before they are built.
    Ref<progress::WorldModel> WorldModel() const { return worldModel; }
    progress::WorldModel* GetWorldModel(int worldId) const;
    const Map<int, std::unique_ptr<progress::WorldModel>>& WorldModels() const { return worldModels; }

    // The highest open world.
    int WorldIdMax() const;
    void SetWorldIdMax(int worldId);
    bool IsNextWorldUnlocked() const;

    // Levels. "Main" leaves out events and challenges: the setters ignore those.

    int MainCurrentLevelId = 1;  // the first sub-level of the level after the highest passed one

    // The highest passed level.
    int MainMaxLevel() const;
    void SetMainMaxLevel(int levelId);
    // The level that was played last, which may be a challenge.
    int MainLastFightLevelId() const;
    void SetMainLastFightLevelId(int levelId);
    // The highest open round.
    int MainMaxRoundId() const;
    void SetMainMaxRoundId(int roundId);

    // Books a win. With a callback it calls that, and leaves the models as they are.
    void FinishLevel(int levelId, const Function<void()>& callback = {});

    // Unlocking (client_mgr_unlocks.cpp)

    static bool IsMapOpened(int mapId);
    static void RecordMapAsOpened(int mapId);
    // Pays the keys for the round of that level, unless it is open already or they lack. With `checkNewRestaurant` it
    // also opens the round's restaurant, and answers its id if this is its first round; otherwise -1.
    int UnlockRoundByLevelId(int levelId, int keyCount, bool checkNewRestaurant);
    // Opens it in any case, and its first round if the keys suffice.
    void UnlockNewRestaurant(int mapId);
    // Its first round takes every key in hand. The caller moves the player there.
    void UnlockNewWorld(int nextWorldId);

    // Look-ups in the current world

    List<LevelModel*> GetLevelsWithRoundId(int roundId) const;
    // By the id of any of its sub-levels.
    LevelModel* GetLevelMode(int levelId) const;
    // By its place in the world.
    LevelModel* GetMainLevelMode(int idx) const;
    RoundModel* GetRoundModel(int roundId) const;
    RestaurantModel* GetRestaurantModel(int mapId) const;

    // What the open areas of the town hold, for one tab of the restaurant list (opened_areas.cpp)

    // Of all tabs; a map that two areas list comes twice.
    List<int> GetUnlockMapIds() const;
    List<int> GetUnlockToggleMapIds(int toggleType) const;
    List<RestaurantModel*> GetRestaurantOfUnlockArea(int toggleType) const;
    List<RoundModel*> GetRoundOfUnlockArea(int toggleType) const;
    // Whether any is still to be unlocked.
    bool HasUnlockRestaurants(int toggleType) const;
    bool HasUnlockRounds(int toggleType) const;
    bool HasUnlockRestaurantOrRound(int toggleType) const;
    int GetNextUnlockRoundMapId(int toggleType) const;
    bool IsNextUnlockRoundInCurrentMap(int toggleType) const;
    int GetCurrentMapLastRoundId() const;
    // Every level has given its key; with `checkAllSubLevel`, and for a level without a key, all its stars.
    bool IsFinishedRestaurant(int mapId, bool checkAllSubLevel) const;
    // The last restaurant of the area that is being built is finished.
    bool IsCollectedCurrentAreaKeys() const;

    // The level that is played, and how the last one ended. None of this is saved.

    int PlayLevelId = 0;
    int ActivityLevelId = -1;  // the level of an event restaurant that was just lost
    ReadOnceFlag IsFinishLevelJustNow, IsLastLevelSuccess, IsDoubleCoin, IsBackFromUpgrade;

    // Both of the level that is played: its losses in a row.
    void RefreshLevelFailedCount(bool isWin);
    int GetLevelFaliedCount() const { return levelFailedCounts.Get(PlayLevelId); }

    // What the home screen is to do when it opens next

    bool AutoOpenCookingStart = false;  // press Play, unless there is a StartMapId
    int StartMapId = 0;
    bool AutoLevel = false;
    bool AutoOpenContinuousPassMainUI = false;

    // Upgrades

    // Of the restaurant whose upgrades were asked for last.
    std::shared_ptr<progress::UpgradeShopModel> UpgradeShopModel;
    // Comes before any view of a restaurant's upgrades.
    void EneterUpgradeShop(int mapId);
    // True when an upgrade has finished, which a notice says then.
    bool TryShowUpgradeFinishedNotice();

    // The one repair of a save whose keys don't fit its levels (save_repair.cpp). Rounds of all worlds count.

    // True when it has changed something: then the world wants entering again.
    bool CheckCookStorage();
    int GetRealCollectedTotalKeys(int maxRoundId) const;
    int GetRealCostTotalKeys(int maxRoundId) const;

    // For developers (client_mgr_debug.cpp). Levels are finished up to their key.

    void ClearCookingData();
    void DebugFinishLevel(int levelId);
    void DedebugFinishLevels(const List<LevelModel*>& levels);
    void DebugFinishRound(int roundId);
    void DebugFinishMap(int mapId);
    void DebugFinishLevelsWhenUnlockLevel(int targetLevel);
    // Opens all that leads to this level, and passes what lies before it with so many stars.
    void DebugUnlockLevel(int levelId, int starNum);
    void DebugUpgradeAllFoodAndCooker(int mapId, int level);

private:
    void ReadStorage();
    void FixMaxUnlockRoundId();
    void RefreshWorldModel();
    void PayForRound(int roundId, int levelId, int keyCount);
    void SettleUnlock(int restaurantId, int roundId);
    List<RoundModel*> RoundsUpTo(int maxRoundId) const;
    void RepairCookStorage(int maxRoundId, int keysBefore);

    Map<int, std::unique_ptr<progress::WorldModel>> worldModels;
    Ref<progress::WorldModel> worldModel;
    Map<int, int> levelFailedCounts;
};

}  // namespace progress
