// A piggy bank: wins drop gems into it, and when it is full the player breaks it, the first for free and the others for
// money. It ends for him with the last one that he may buy. There are two such events; the second closes the first.
#pragma once

#include "game/events/piggy_bank/piggy_bank_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/lottery_records.h"

namespace events::piggy_bank {

// A piggy's look.
ENUM(PiggyBankState, Normal, Better, Best)
// Why the main window opens.
ENUM(PiggyBankSource, ClickButton, AutoShow, FullToShow)

class PiggyBank : public ActivityEntity {
public:
    const bool IsSecondVariant;
    PiggyBankActivityConfigManager Configs;
    // From a claim's flight until the next piggy has been shown.
    bool IsAutoOpenPiggyNewLevel = false;

    // Null while both are closed.
    static PiggyBank* Opened();

    bool IsActivityOpened() override;
    Text GetResFolder() const override;
    StorageCookPiggyBankActivity& GetStorageActivityData();
    // For the developer.
    void Reset();

    // The present piggy's; null where the config has none.
    const PiggyBankActivityConfig* GetPiggyBankActivityConfig();
    // Only while there is a present piggy.
    StorageCookPiggyBankData& GetPiggyBankData();
    int GetCurrentPiggyReward();
    int GetDropPiggyReward();
    int GetNeedDiamond();
    bool IsFull() { return GetPiggyBankActivityConfig() && GetNeedDiamond() == 0; }
    // How many have been broken.
    int GetPiggyBankLevelState() { return GetStorageActivityData().Deep; }
    PiggyBankState GetPiggyBankState();

    // For a won level.
    void AddDiamond();
    // True once for each piggy, when it is full: its window is to open.
    bool TryShowPiggyPopWhenFull();
    // Breaks a full piggy and moves on. It pays only the free one: the store pays the others.
    void RereshPiggy();

protected:
    explicit PiggyBank(bool isSecondVariant) : IsSecondVariant(isSecondVariant) {}
    ~PiggyBank() = default;

private:
    bool InitConfigs(TextView configJson) override { return Configs.InitConfigs(configJson); }
    const PiggyBankActivityConfig* EntryOfPlayersGroup();
    bool BreakFree(const PiggyBankActivityConfig& piggy);
    bool BreakPaid(const PiggyBankActivityConfig& piggy);
};

class PiggyBank2ActivityModel : public Singleton<PiggyBank2ActivityModel>, public PiggyBank {
public:
    PiggyBank2ActivityModel() : PiggyBank(true) {}
};

class PiggyBankActivityModel : public Singleton<PiggyBankActivityModel>, public PiggyBank {
public:
    PiggyBankActivityModel() : PiggyBank(false) {}
    bool IsActivityOpened() override {
        return !PiggyBank2ActivityModel::Instance().IsActivityOpened() && PiggyBank::IsActivityOpened();
    }
};

}  // namespace events::piggy_bank
