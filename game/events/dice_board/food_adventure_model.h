// The dice board: some customers bring its coins, and coins pay the rolls but for the first. The cell on which the
// piece lands pays, and so do whole laps. Coins that are left at its end are gone.
#pragma once

#include "game/events/dice_board/food_adventure_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/shop_records.h"
#include "game/store/product_kinds.h"

namespace events::dice_board {

constexpr ResourceId DiceCoin = ResourceId::FoodAdventureCoin;

// What it names has been granted.
struct RollResult {
    int StartPosition = 0;  // the cell that the piece leaves
    int DiceNum = 0;
    std::optional<FoodAdventureLapRewardConfig> LapReward{};

    int Landing() const { return (StartPosition + DiceNum) % TotalPoints; }
};

class FoodAdventureModel : public Singleton<FoodAdventureModel>, public ActivityEntity {
public:
    int OutputCoinNum = 0;  // earned in the running level
    int DiceRandomNum = 0;  // for the developer: in place of every throw

    static const FoodAdventureAcitivityConfig* ActivityConfig() { return BoardConfig().GetActivityConfig(); }
    bool IsActivityOpened() override { return ActivityEntity::IsActivityOpened() && MeetsConditions(ActivityConfig()); }
    Text GetResFolder() const override { return "Prefabs/UI/Activities/FoodAdventure" + SubActivityType; }
    static TextView GetAtlas() { return "FoodAdventureAtlas"; }
    StorageCookFoodAdventureActivity& GetStorageActivityData();
    // Once a day.
    void SendShowEntryBI();
    // Takes the coins of events that have ended.
    void Clear();
    // For the developer.
    void Reset();

    // In a level, of customers by their index. Init forgets what it has earned, and AddCoin pays that.
    void Init();
    bool CanShowCoin(int customerIndex);
    void OnOrderFinish(int customerIndex);
    void AddCoin();

    // The board. Laps count only from the next Refresh, so a roll across the start is paid as the board had shown it.
    int CoinNum() const;
    bool CanRoll() { return !GetStorageActivityData().IsFree || CoinNum() >= ActivityConfig()->RollCost; }
    // Only if it can. The save is written before it answers.
    RollResult Roll();
    void Refresh();
    int CurrentLap() { return GetStorageActivityData().Lap; }
    // The box that the player is heading for, or the last one.
    const FoodAdventureLapRewardConfig& PlayingLapConfig();
    bool IsClaimedLapReward(int lap) { return GetStorageActivityData().ClaimedLapList.Contains(lap); }
    // In boxes, after so many more laps.
    float GetProgress(int neeAdd);

    // Null without bundles.
    const FoodAdventureBundleConfig* CurrentBundleConfig();
    void Purchase(RewardSource source);
    // What that row of the shop sells, to be kept with its payment.
    static Text RewardOfBundle(int shopId);
    // None where neither the note nor the config tells.
    std::optional<RewardSet> PurchasedSuccessfully(int shopId, const Text& note);

private:
    bool InitConfigs(TextView configJson) override { return BoardConfig().InitConfigs(configJson); }
    bool IsDisplayTime();
    bool ClaimLapRewards(const FoodAdventureLapRewardConfig& box);

    int currentCustomerIndex = 0;  // since the last who brought a coin
    List<int> showCoinList;
};

inline FoodAdventureModel& Board() { return FoodAdventureModel::Instance(); }

}  // namespace events::dice_board
