// The root of the save that holds the progress in the restaurants. Times are milliseconds of the device clock unless a
// line says otherwise; where a key is a text, it is an id in decimal digits.
// Members marked unused stay, so that every save has the same keys.
#pragma once

#include "engine/base/saved_containers.h"
#include "game/rooms.h"

namespace save {

struct StorageRestaurantStory {
    SavedList<int> ReadRestaurantStoryIds;
};

struct StorageTimelineState {
    SavedNow<int> PlayerTier;  // 1 to 8
    SavedNow<int> LevelId;
    SavedNow<int> FailCount;
};

struct StorageTimelineLevelData {
    SavedNow<int> LevelId;
    SavedNow<int> LevelPassType;
    SavedNow<int> LevelFailType;
    SavedNow<int> LevelPassValue;
    SavedNow<int> Timeout;
    SavedNow<int> CustomerCount;
    SavedNow<int> FoodCount;
    SavedNow<float> Spawn;
    SavedNow<int> Patience;
    SavedNow<Text> Timeline;
};

struct StorageTimeline {
    SavedMap<int, StorageTimelineState> States;          // unused
    SavedMap<int, StorageTimelineLevelData> LevelDatas;  // unused
};

// Of the level that was failed last.
struct StorageFailedLevelInfo {
    SavedNow<int> LevelId;
    SavedNow<int> FailedNumber;
    SavedNow<bool> PopedNotice;
};

// The difficulty that follows the player.
struct StorageCookAdjustLevel {
    SavedNow<int> AdjustLevelMode;  // -1 to 3
    SavedNow<int> WinStreakLevels;
    SavedNow<int> LoseStreakLevels;
};

struct StorageCookLevelResult {
    Saved<bool> Success;
    Saved<int> Score;               // unused
    Saved<int> BonusDiamond;        // unused
    Saved<bool> FragmentCollected;  // unused
};

// The kitchen and the levels of one map.
struct StorageCookUpgradeData {
    Saved<int> Mapid;                                     // unused
    SavedMap<Text, int> UpgradeLevels;                    // by item, 0 to 2
    SavedMap<Text, bool> NewUpgradeIntroduce;             // by item
    SavedMap<Text, bool> FinishLevelStars;                // unused
    SavedMap<Text, int> UpgradingLevels;                  // unused
    SavedMap<Text, StorageCookLevelResult> LevelResults;  // a level without one is not passed
    SavedMap<Text, int> LevelEnterTime;                   // how often each level was started
    SavedMap<Text, int> FoodCount;                        // unused
    Saved<bool> Usable;                                   // unused
    SavedMap<Text, bool> FoodGuide;                       // unused
    SavedMap<Text, int> CookerExps;                       // by item
    Saved<int> RewardProgress;                            // index of the next progress reward
};

struct StorageCookUpgrade {
    SavedMap<Text, StorageCookUpgradeData> MapUpgradeData;  // by map
    SavedList<int> MapUnlockOrder;                          // map ids
};

// An upgrade that takes time.
struct StorageCookUpgradeShopItem {
    SavedNow<int> Level;
    SavedNow<bool> PlayedAnimationOfUnlock;
    SavedNow<int> UpgradeState;           // 0 idle, 1 running, 2 at the top level
    SavedNow<uint64_t> StartUpgradeTime;  // server time; 0 while none runs
    SavedNow<bool> ShowUpgrade2Level1FinishedPopup;
    SavedNow<bool> ShowUpgrade2Level2FinishedPopup;
    SavedNow<int> MapId;
    SavedNow<int> UpgradeId;
};

struct StorageCookUpgradeShop {
    SavedMap<int, StorageCookUpgradeShopItem> Items;  // by upgrade
};

struct StorageRestaurantData {
    Saved<int> WorldId;  // unused
    Saved<int> MapId;    // unused
    Saved<bool> IsOpenAnimationPlayed;
};

// What a generated challenge has in place of its level's limit and target.
struct StorageExtraModeLevelData {
    Saved<int> OutTime;  // seconds
    Saved<int> PassNumber;
};

// The challenges of finished restaurants, by map.
struct StorageExtraMode {
    SavedMap<int, int> MapInfo;                             // challenges won
    SavedMap<int, int> CurrentLevelIdDic;                   // today's level
    SavedMap<int, int> LastRandomTimeDic;                   // the day of the year on which it was drawn
    SavedMap<int, StorageExtraModeLevelData> LevelDataDic;  // by level, not by map
    SavedMap<int, int> CurrentExpDic;
    SavedMap<int, int> CurrentUsedTime;  // plays started today
    SavedMap<int, int> CurrentLevelDic;
    SavedMap<int, Map<int, bool>> UnlockAnimationDic;  // kind to "may still play"; a change within needs ReportChange
    Saved<int> CurrentDateTimestamp;                   // the local midnight before the counted plays, seconds
};

struct StorageCook {
    Saved<bool> TripleClick;                 // throwing away takes three taps, not two
    SavedNow<bool> IsCheckCookingStorage;    // the one repair of the key counts has run
    SavedNow<bool> IsFixedMaxUnlockRoundId;  // the one renumbering of rounds has run
    SavedNow<int> SendShowMysteryBoxActivityIconBIDay;
    StorageRestaurantStory RestaurantStory;
    StorageTimeline Timeline;
    Saved<int> FragmentCount;                       // keys held
    SavedMap<int, int> MaxPassedLevelId;            // by map
    Saved<int> TotalFragmentCount;                  // keys ever collected
    SavedMap<Text, bool> CookingFundRewards;        // claimed, by "map_stage_track": 0 is gold, 1 free
    SavedMap<Text, int> CookingFundBasedScore;      // by map
    SavedMap<Text, int> CookingFundPurchasedScore;  // by map
    SavedMap<Text, bool> CookingFundTickets;        // by map
    SavedNow<int64_t> CookingFundStartTime;
    StorageFailedLevelInfo FailedLevelInfo;
    StorageCookAdjustLevel AdjustLevelData;
    SavedMap<int, StorageCookUpgradeShop> UpgradeShop;  // by map
    SavedNow<int64_t> BuyEnergyBundleBuyTime;
    SavedNow<int64_t> BuyEnergyBundleBuyCount;  // on the day of the last purchase
    SavedNow<int> MoreGuestBundleRandomItemId;
    SavedNow<int64_t> MoreGuestBundleLastRandomTime;
    StorageCookUpgrade UpgradeData;
    SavedMap<Text, int> BoostsData{{.writeNow = true}};  // owned, by boost
    SavedMap<Text, int> BoostsBuyData;                   // times bought
    SavedMap<Text, int> BoostsFromIAPData;               // received for real money
    SavedList<Text> ReunlockLevelIds;                    // passed levels that are open for replay
    SavedList<int> GuiderStepArray;                      // finished steps of the second world tutorial
    Saved<int> HourlyBonusLevel;
    Saved<int64_t> HourlyBonusTime;  // when the next can be claimed
    SavedNow<int> LastWorldId;       // below 2 means 1
    Saved<int> MaxUnlockRoundId;
    Saved<int64_t> LastAcceptEnergyTime;  // lives from friends
    Saved<int> LastAcceptEnergyCount;
    Saved<int> LastLevel;                                    // played last, in a regular restaurant
    Saved<int> MaxLevel;                                     // 0: no progress
    SavedNow<int> MaxWorld;                                  // below 2 means 1
    SavedMap<int, int> LevelProgressDic;                     // map to the level to play next
    SavedMap<Text, bool> WorldGuideData;                     // finished
    SavedMap<Text, bool> WorldGuideResumeData;               // begun and not finished
    SavedMap<Text, bool> GameGuideData{{.writeNow = true}};  // finished
    SavedMap<Text, bool> NewWorldBounds;                     // the world's welcome was closed
    SavedMap<Text, int> WorldProgressReward;                 // world to the highest star reward claimed
    SavedMap<int, StorageRestaurantData> RestaurantData;     // by map + world * 10000
    Saved<bool> IsHideMapTab;
    StorageExtraMode ExtraMode;

    // Null for a restaurant that was never played.
    StorageCookUpgradeData* FindMap(int mapId) const;
};

}  // namespace save
