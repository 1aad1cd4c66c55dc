// The roulette: wins pay its coins, and coins pay its spins but for the first. A slot that is won climbs to its next
// tier; the big reward begins the row of weights anew.
#pragma once

#include "game/events/roulette/roulette_configs.h"
#include "game/events/roulette/wheel_event.h"
#include "game/save/events/lottery_records.h"

namespace events::roulette {

class RouletteDrawActivityModel : public Singleton<RouletteDrawActivityModel>, public WheelEvent {
public:
    using Slot = RouletteDrawActivityRewardConfig;
    // A slot that has yet to show how it climbed to that tier, counted from 0.
    struct Upgrade {
        int slotId, tier;
    };

    bool IsActivityOpened() override { return ActivityEntity::IsActivityOpened() && MeetsConditions(Config()); }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/RouletteDraw" + SubActivityType; }
    static TextView GetAtlas() { return "RouletteDrawAtlas"; }
    StorageCookRouletteDrawActivity& GetStorageActivityData();
    // For the developer.
    void Reset();

    // These answer 0, or do nothing, while it is closed.
    ResourceId GetResourceId();
    int GetCoinNum();
    int GetAddNum(bool isAd);
    void AddLevelWinRewards();
    int GetCostNum();
    bool CanSpin();
    // None also when it can't be paid. The save is written before it answers.
    std::optional<Spin> OnSpin() override;

    bool IsBoostWheel() const { return Config() && RouletteDrawType(Config()->Type) == RouletteDrawType::Boost; }
    List<const Slot*> GetCurrentRewards(bool isUIModel);
    // How often it was won.
    int GetRewardCount(const Slot& slot) { return GetStorageActivityData().RewardStage.Get(slot.Id); }
    // The one that it pays next.
    int TierOf(const Slot& slot) { return std::min<int>(GetRewardCount(slot), slot.RewardList().size() - 1); }
    std::optional<Upgrade> CanPlayUpgradeAnimation();
    // That one has been shown.
    void RefreshUpgradeAnimationState();

    // Once a day.
    void SendShowEntryBI();

private:
    static const RouletteDrawActivityConfig* Config() {
        return RouletteDrawActivityConfigManager::Instance().GetActivityConfig();
    }
    bool InitConfigs(TextView configJson) override {
        return RouletteDrawActivityConfigManager::Instance().InitConfigs(configJson);
    }
    int DrawSlot(const List<const Slot*>& slots);
    RewardSet RewardsOf(const Slot& slot);
    Text GetBIRewardString(const Slot& slot);
    void CountWinOf(const Slot& slot);
};

inline RouletteDrawActivityModel& Roulette() { return RouletteDrawActivityModel::Instance(); }

}  // namespace events::roulette
