// The root of the save for live events: one map for each kind, from an event's key ("Activity_" and its id) to its
// record. An event's model adds its record on first use; live/ended_events.h tells how long those of past events stay.
//
// What the records share:
// - Times are milliseconds unless they are called InSeconds. EndTime mirrors the event's end by the server's clock, and
//   IsCheckEnd or IsCheckEndTime tells that this end was dealt with.
// - Members that end in Day count whole days of the device's clock since 1970: on which a window last opened by
//   itself, or (SendShowEntryBIDay) on which the showing of the event's entry was last reported.
// - IsFirstOpenHelp and its like become true at the first showing.
#pragma once

#include "game/save/events/competition_records.h"
#include "game/save/events/lottery_records.h"
#include "game/save/events/merge_records.h"
#include "game/save/events/pass_records.h"
#include "game/save/events/season_records.h"
#include "game/save/events/shop_records.h"

namespace save {

struct StorageActivity {
    SavedMap<Text, StorageCookExpressCompete2021Activity> ActivityExpressCompete2021;  // by the bare id
    SavedMap<Text, StorageCookContinuousPassActivity> ActivityContinuousPass;
    SavedMap<Text, StorageCookMergeActivity> ActivityMerge;
    SavedMap<Text, StorageCookFoodAdventureActivity> ActivityFoodAdventure;
    SavedMap<Text, StorageCookDecorationShopActivity> ActivityDecorationShop;
    SavedMap<Text, StorageCookExclusiveDecorationActivity> ActivityExclusiveDecoration;
    SavedMap<Text, StorageCookStepBundleActivity> ActivityStepBundle;
    SavedMap<Text, StorageCookUpgradeBundleActivity> ActivityUpgradeBundle;
    SavedMap<Text, StorageCookHalloweenActivity> ActivityHalloween;
    SavedMap<Text, StorageCookChristmasActivity> ActivityChristmas;
    SavedMap<Text, StorageCookBattlePassActivity> ActivityBattlePass;
    SavedMap<Text, StorageCookEasterDayActivity> ActivityEasterDay;
    SavedMap<Text, StorageCookSpringDayActivity> ActivitySpringDay;
    SavedMap<Text, StorageCookSummerDayActivity> ActivitySummerDay;
    SavedMap<Text, StorageCookNoDieChallengeActivity> ActivityNoDieChallenge;
    SavedMap<Text, StorageCookEndlessActivity> ActivityEndless;
    SavedMap<Text, StorageCookPiggyBankActivity> ActivityPiggyBank;
    SavedMap<Text, StorageCookRouletteDrawActivity> ActivityRouletteDraw;
    SavedMap<Text, StorageCookRouletteDrawNewActivity> ActivityRouletteDrawNew;
    SavedMap<Text, StorageCookSpecialBundleActivity> ActivitySpecialBundle;
    SavedMap<Text, StorageCookWinStreakActivity> ActivityWinStreak;
    SavedMap<Text, StorageCookMysteryBoxActivity> ActivityMysteryBox;
    SavedMap<Text, StorageCookCollectionRankActivity> ActivityCollectionRank;
    SavedMap<Text, StorageCookComboMasterActivity> ActivityComboMaster;
    SavedMap<Text, StorageCookHalloweenCandyActivity> ActivityHalloweenCandy;
    SavedMap<Text, StorageCookThanksGivingActivity> ActivityThanksGiving;
    SavedMap<Text, StorageCookLevelRushActivity> ActivityLevelRush;
    SavedMap<Text, StorageCookDailyLoginMissionActivity> ActivityDailyLoginMission;
    SavedMap<Text, StorageCookMagicHatActivity> ActivityMagicHat;
};

}  // namespace save
