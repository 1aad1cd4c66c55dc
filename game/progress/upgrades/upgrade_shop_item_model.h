// One dish or cooker of a kitchen, and every way to raise it by a level. The row of a level holds the price and the
// time of the step to the next.
//
// Its fields are as of the last Refresh: an action changes the save and raises an event, and who hears that refreshes.
// Every action pays first, and does nothing when the payment is refused.
#pragma once

#include "game/config/cooking/kitchen_rows.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"

namespace progress {

// WillUnlock: its level is passed, but the player hasn't seen it being unpacked.
enum class UpgradeShopItemState { Locked, WillUnlock, Unlock };
enum class LackResReason { None, Diamond, Coin };

class UpgradeShopItemModel {
public:
    // Its three rows, by level.
    UpgradeShopItemModel(List<const UpgradeConfig*> configs, int mapid);
    UpgradeShopItemModel(int mapid, int id);
    void Refresh();

    const UpgradeConfig* StaticData = nullptr;  // the row of its level
    List<const UpgradeConfig*> Configs;
    UpgradeState FCUpgradeState = UpgradeState::Ready;
    int CostCoin = 0, CostDiamond = 0;
    int Mapid = 0, Level = 0;
    int CookerExp = 0;  // gathered toward the next level
    UpgradeShopItemState ItemState = UpgradeShopItemState::Locked;
    int ID = 0;
    int UpgradeTime = 0;  // seconds; below 1 the step is taken at once
    int UnlockLevelId = 0;
    int CoinGemExchangeRate = 1;  // coins a gem
    int InstantTime = 0;          // seconds that a video skips altogether
    int RecommendPriority = 0;    // 0: never recommended

    bool IsMaxLevel() const { return Level >= UpgradeConfig::MaxLevel; }
    // At the top level, that one's row.
    const UpgradeConfig& GetNextConfig() const { return *Configs[std::min(Level + 1, UpgradeConfig::MaxLevel)]; }
    bool IsIntroduced() const;
    void SaveIntroduced();

    // --- badges ---
    bool CanShowUpgrading();
    // With `forceShow`, also before it is unpacked.
    bool CanShowLevelUp(bool forceShow);
    bool CanShowRecommend();

    // --- for coins and gems ---
    bool HasEnoughCoinAndDiamond() const;
    LackResReason CanReadyUpgrade() const;
    // Takes the step at once, or starts its timer.
    void ReadyUpgrade();
    int GetLackCoins() const;
    // The gems that buy the lacking coins; and those with the step's own.
    int GetNeedDiamonds() const;
    int GetTotalCostDiamonds() const { return GetNeedDiamonds() + CostDiamond; }
    // Buys the lacking coins and upgrades; false when the gems don't suffice.
    bool CanBuyCoinWithDiamond();
    // At once, for this price.
    void Upgrade(int costCoin, int costDiamond);

    // --- while its timer runs ---
    int64_t LeftAutoUpgradeTime() const;  // milliseconds
    int SpeedNeedDiamond() const;
    bool CanSpeed() const;
    // Finishes it, and answers the gems that were paid.
    int SpeedUpgrade();
    bool CanInstantSpeedWithRV() const;
    // After a video: finishes it, or halves what is left.
    void SpeedUpgradeWithRV();

    // --- for experience ---
    bool HasEnoughExp() const;
    bool CanUseExp2LevelUp() const { return ItemState == UpgradeShopItemState::Unlock && HasEnoughExp(); }
    void UpgradeWithCookerExp();
    // Gems in place of what is missing; more than anybody has when nothing is.
    int GetUpgradeDiamondCount() const;
    // False when they don't suffice.
    bool UpgradeWithDiamond();

    void AddLevel();
    void SaveLevel(int level) const;

private:
    // Whether the save still stands where the fields say, without a timer.
    bool IsReadyForStep();
    int SecondsLeft() const { return int(LeftAutoUpgradeTime() / 1000); }
    void FinishTimer();
    void RiseByExperience();
    void RaiseUpgradeEvent() const;
};

}  // namespace progress
