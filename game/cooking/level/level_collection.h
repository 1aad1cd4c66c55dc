// All that one play of a level needs: its rows, the player's upgrades and boosts, its score sheet and its live objects.
// The level's play object makes it and enters the live objects; everything else reads the level through it.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/config/cooking/customer_rows.h"
#include "game/config/cooking/map_config_set.h"
#include "game/config/cooking/play_rows.h"
#include "game/config/cooking/world_rows.h"
#include "game/cooking/level/level_result.h"

namespace live {
enum class EActivityType;
}

namespace cooking {

class ComboManager;
class CustomerManager;
class DeskController;
class GameUIController;
class MyTinyGame;

class LevelCollection : public Object {
public:
    // An empty one, to be filled by hand.
    LevelCollection() = default;
    // Gathers the level and, if it is playable, pays for the boosts.
    explicit LevelCollection(int levelId, List<BoostTypeEnum> boostIds = {}, bool extralMode = false,
                             int activityLevelId = 0, live::EActivityType activityType = {});
    LevelCollection(const LevelCollection&) = delete;

    // False where the tables lack the level, its timeline or its restaurant, or its event brings no rows.
    bool IsPlayable() const { return isPlayable; }

    // A retry calls these two in this order: the level's row is copied anew, then the score sheet is replaced.
    void ResetLevelConfig(bool extralMode);
    void ResetByGame(List<BoostTypeEnum> boosts);

    // The row with that id; beyond the table the last one, before it null.
    const ComboConfig* GetComboConfig(int comboCount) const;
    const ComboConfig* GetLastComboConfig() const;
    // Null without such a row.
    const BoostConfig* GetBoostConfig(BoostTypeEnum boost) const;
    int GetUpgradeLevel(int upgradeId) const;
    int GetRemoteMapId() const;
    // For what is spent or bought in this level.
    ItemChangeReasonArgs Reason() const;
    ItemChangeReasonArgs Reason(ItemChangeReason reason) const;

    bool IsExtraMode() const { return isExtraMode; }
    bool IsActivityRestaurant() const;
    // The level's customers come from its event's tables.
    bool IsUseActivityTimeline() const;
    // The level goes by the player's main progress and kitchen, whatever event it counts for.
    bool IsMainKitchen() const;
    // Its target and its customers are the restaurant's own.
    bool UsesMapRows() const;
    bool IsHaveFreeBoost(BoostTypeEnum boost) const;
    // How many items of that event this play has collected.
    int GetCurrentActivityCount(live::EActivityType type) const;

    Ref<DeskController> DeskCtr;
    Ref<CustomerManager> CustomerMgr;
    Ref<MyTinyGame> SceneFsmGame;
    Ref<GameUIController> GameUICtr;
    Ref<ComboManager> ComboMgr;

    int LevelId = 0, MapId = 0, WorldId = 0;
    int CurrentUnlockLevelId = 0, MaxLevelId = 0;  // how far the player had come when the level was built

    // The play's own copies: buffs and the difficulty change them, never the tables.
    config::CopyConfig CopyConfig;
    config::TimelineConfig TimelineConfig;
    List<CustomerTypeConfig> CustomerTypeConfigs;
    List<ComboConfig> ComboConfigs;
    List<BoostConfig> BoostConfigs;

    const config::MapConfigSet* MapConfigSet = nullptr;
    const config::WorldConfig* WorldConfig = nullptr;
    const config::WorldMapConfig* WorldMapConfig = nullptr;

    Map<int, int> FoodLevels, AreaLevels;  // of their upgrades, by id
    List<BoostTypeEnum> BoostIds;          // chosen by the player
    List<BoostTypeEnum> WinStreakBoosts;   // granted by events

    cooking::LevelResult LevelResult;
    uint32_t ComboBreakTimes = 0;

    bool StartTimeoutAfterFirstCustomerShowOrder = false;  // until then the clock stands
    bool PlayStartTimeoutAnimation = false;                // the screen has shown that it runs
    int AddTime = 0;  // seconds of a buff that are in CopyConfig.TimeOut, but not on the clock yet

    // The event that owns the level, and its id there.
    live::EActivityType ActivityType{};
    int ActivityLevelId = 0;
    bool LevelRushActived = false;

    // Both by the name of a collecting event's type.
    Map<Text, bool> IsCollectionActivity;             // it was open when the level was prepared
    Map<Text, Map<int, int>> ShapeShiftingCustomers;  // the arrivals that come in costume, and how often each did

private:
    std::optional<config::CopyConfig> GetLevelConfig(bool extralMode) const;
    const config::TimelineConfig* GetTimelineConfig() const;
    void GatherSharedRows();
    void GenerateManualConfig();
    void PrepareActivity();

    bool isExtraMode = false;
    bool isPlayable = false;
};

}  // namespace cooking
