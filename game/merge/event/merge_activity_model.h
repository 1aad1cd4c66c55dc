// The live event that opens the merge game. Won levels pay its tickets, the machine takes them, and each task pays
// items or a building. Its record holds the whole save of the merge game.
#pragma once

#include "game/live/activity_entity.h"
#include "game/live/activity_type.h"
#include "game/merge/tables/merge_rows.h"
#include "game/save/events/merge_records.h"

namespace merge {

struct MergeActivityConfig {
    int Id{};
    List<int> OpenType, OpenTypeParam;
    int EventCoinId{};
    int LevelProduce{};  // tickets for a win
    int ProduceCost{};   // of a tap on the machine
    int ProductNum{};    // items for that
    int RVReward{};
};

struct MergeActivityHelpConfig {
    int Id{};
    List<int> Output;  // one row of items in the help
};

struct MergeActivityBundleConfig {
    int Id{}, ShopId{};
    int BuyNum{};  // in one event
    Text Discount, Reward;

    List<core::UIItemData> RewardList() const;
};

class MergeActivityConfigManager : public Singleton<MergeActivityConfigManager> {
public:
    // Also fills the merge game's tables. False for a broken config.
    bool InitConfigs(TextView configJson);

    const MergeActivityConfig* GetActivityConfig() const;
    const MergeActivityBundleConfig* GetBundleConfig() const;

    List<MergeActivityConfig> ActivityConfigs;
    List<MergeActivityHelpConfig> HelpConfigs;
    List<MergeActivityBundleConfig> BundleConfigs;
};

class MergeActivityModel : public ActivityEntityBaseModel<MergeActivityModel> {
    COMPONENT(MergeActivityModel)
public:
    static List<EActivityType> Kinds() {
        return {EActivityType::OPS_EVENT_TYPE_MERGE, EActivityType::OPS_EVENT_TYPE_MERGE_2};
    }

    int Debug_Output = 0;  // unless it is 0, every tap produces this item

    void InitFromServerData(const ResActivity& entry) override;
    bool IsActivityOpened() override;
    // Null until a config has come.
    const MergeActivityConfig* ActivityConfig() const;
    StorageCookMergeActivity& GetStorageActivityData();
    Text GetResFolder() const override;
    Text GetAtlas() const;
    void SendShowEntryBI();

    // --- tickets ---
    int LevelProduce() const { return ActivityConfig() ? ActivityConfig()->LevelProduce : 0; }
    void AddEventCoin();
    // The first tap of an event is free.
    bool CanPlayMerge();
    void CostEventCoin();
    bool CanShowRedPoint();
    // An event that has ended takes the tickets with it, once.
    void Clear();

    // --- a task's reward: granted first, and shown when its box opens ---
    void AddReward(const MergeTask& taskConfig);
    // For a building the main window closes instead of `onClose` running, and the town shows it off.
    void OpenReward(const MergeTask& taskConfig, Function<void()> onClose);

    // --- the bundle ---
    bool CanShowBundle();
    void Purchase(int shopId);
    // What that row of the shop sells, to be kept with its payment.
    static Text RewardOfBundle(int shopId);
    // None, and nothing is counted, where neither the note nor the config tells.
    std::optional<Map<ResourceId, int>> PurchasedSuccessfully(int shopId, const Text& note);

    // For the developer: this event begins anew.
    void Reset();

private:
    bool InitConfigs(TextView configJson) override;
    bool IsSecondKind() const { return ActivityType == EActivityType::OPS_EVENT_TYPE_MERGE_2; }
    void StartGame();
};

inline MergeActivityModel& Activity() { return MergeActivityModel::Instance(); }
// Of the event that runs now. Ask again at each use: the next event has records of its own.
inline StorageKD4Home& MergeHome() { return Activity().GetStorageActivityData().Home; }
inline StorageKD4Game& MergeGame() { return Activity().GetStorageActivityData().Merge; }

}  // namespace merge
