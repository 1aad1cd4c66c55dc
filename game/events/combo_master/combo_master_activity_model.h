// The combo master: a level that is won with a combo as long as its target earns a spoon, and spoons open chests. The
// target rises from chest to chest.
#pragma once

#include "game/core/ui_item_data.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace cooking {

struct ComboMasterActivityChestConfig {
    int Id{};
    int SpoonTarget{};  // rising from row to row
    List<int> RewardType;
    List<int> RewardCount;

    // The pairs that both lists have, of ids that the table of items knows.
    List<UIItemData> Rewards() const;
};

}  // namespace cooking

namespace events::combo_master {

using Chest = ComboMasterActivityChestConfig;

struct ComboMasterActivityLevelConfig {
    int LevelId{};
    List<int> ComboCount;  // by the chest that is worked toward; below 0 the level doesn't count then
};

struct ComboMasterActivityConfig {
    int PlayerMinLevel{};
};

class ComboMasterActivityConfigManager : public Singleton<ComboMasterActivityConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    List<Chest> ChestConfigs;
    Map<int, ComboMasterActivityLevelConfig> LevelConfigDict;
    int PlayerMinLevel = 0;
};

class ComboMasterActivityModel : public ActivityEntityBaseModel<ComboMasterActivityModel> {
    COMPONENT(ComboMasterActivityModel)
public:
    // After its end too, for the rest of a level in which it was shown.
    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "ComboMaster" + SubActivityType; }
    StorageCookComboMasterActivity& GetStorageActivityData();

    // Levels. With a chest these answer for the stage that the last win has completed.

    void OnEnterLevel(bool hasBeforeGameDisplay) { isCurrentLevelActivityOpened = hasBeforeGameDisplay; }
    void OnLevelStart() { gotNewSpoon = false; }
    bool IsActivityLevel(int levelId, const Chest* target = nullptr);
    // 0 for none.
    int GetTargetComboCount(int levelId, const Chest* target = nullptr);
    bool DoesMeetTarget(int levelId, int comboCount);
    // After a win: one spoon at most, and one chest, which is granted and answered. It is there until the next win.
    const Chest* SaveSpoonCount(int levelId, int comboCount);
    bool GotNewSpoon() const { return gotNewSpoon; }

    // Chests

    const Chest* GetChestConfig(int index) const;
    // It, or one behind it.
    bool IsChestOpened(int index);
    bool DoesAllChestOpened();
    uint32_t GetPlayerSpoonCount() { return GetStorageActivityData().SpoonCount; }
    uint32_t GetMaxSpoonCount() const;
    float GetTotalProgress();
    // Without a chest: of the one that is worked toward, or else of the last.
    int GetTargetSpoon(const Chest* chest);
    // The count before the spoon that the last win has earned, if it has.
    uint32_t SpoonCountBeforeWin() { return GetPlayerSpoonCount() - (gotNewSpoon ? 1 : 0); }

    uint32_t GetRound4BI() const;
    int GetStage4BI(int levelId);
    // Whether the announcement is due, which it is once in a run.
    bool TakeNotice() { return IsActivityOpened() && !DoesAllChestOpened() && !std::exchange(poped, true); }

private:
    bool InitConfigs(TextView configJson) override;
    bool IsReached(const Chest& chest) { return int64_t(GetPlayerSpoonCount()) >= chest.SpoonTarget; }
    // The place of the first chest that is not reached, or -1.
    int Stage();
    const Chest* GetRewardChestConfig();
    void ClaimRewardChest(const Chest& chest);

    std::optional<Chest> wonChest;
    bool isCurrentLevelActivityOpened = false, gotNewSpoon = false, poped = false;
};

inline ComboMasterActivityModel& Master() { return ComboMasterActivityModel::Instance(); }

}  // namespace events::combo_master
