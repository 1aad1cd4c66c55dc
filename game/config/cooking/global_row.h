// The one row of numbers that hold for the whole restaurant game. "Level" means a level id.
#pragma once

#include "game/rooms.h"

namespace config {

struct GlobalConfig {
    int MaxUserEnergy{};
    int EnergyRefillTime{};  // seconds
    int EnergyRefillAmount{};
    int CoinInitialAmount{};
    int GemInitialAmount{};
    int EnergyGemPrice{};
    int DailyBonusUnlockLevel{};
    int LikeUsUnlockLevel{};
    int AchievementUnlockLevel{};
    int DailyTaskUnlockLevel{};
    int FacebookLoginUnlockLevel{};
    int FBFriendEnergyDailyClaimLimitation{};
    int GameVersion{};
    int InviteRewardDiamond{};
    int InviteRewardLevel{};
    int AnouncementUnlockLevel{};
    int SeverActivityDataFetchCD{};  // seconds for which fetched events and sales hold
    int ExpChangeGemArgu{};          // gems for a missing point of cooker experience
    int GalleryPassLevel{};
    int UpgradeLastFailedLevel{};      // ends the upgrade guide
    int UpgradeForceStartPassLevel{};  // starts it
    int SelectStar2LevelPassLevel{};   // starts the guide to keys
    int FSMaxUserEnergy{};
    int FSEnergyRefillTime{};
    int FSEnergyRefillAmount{};
    int FSEnergyGemPrice{};
    int BuildingCoinInitialAmount{};
    int CandyInitialAmount{};
    int SystemUnlockCondition{};
    int ShopUnlockCondition{};  // the decoration node that opens the store
    int DailyTaskUnlockCondition{};
    int MainUINewbieGuide{};
};

}  // namespace config
