// The names of the tables within the configuration documents. Equal names belong to different documents.
#pragma once

namespace config::ConfigConst {

// The game document.
constexpr const char* C_GlobalTableName = "global";
// ConfigDocument matches such names exactly, case included. A member that isn't found gives Rows
// an empty list and no error, so a changed value has to go together with its document.
constexpr const char* C_RewardMapTableName = "rewards";
constexpr const char* C_RecommendLevelTableName = "recommendedlevel";
constexpr const char* C_NewChefTableName = "newchef";
constexpr const char* C_HourlyBonusTableName = "hourlybonus";
constexpr const char* C_HourlyBonusPriceTableName = "hourlybonusprice";
constexpr const char* C_BoostTableName = "boosts";
constexpr const char* C_AchievementTableName = "achievement";
constexpr const char* C_RoundTableName = "rounds";
constexpr const char* C_TutorialTableName = "tutorial";
constexpr const char* C_HelpTableName = "help";
constexpr const char* C_BonusTableName = "bonus";
// The text ends in "config", as that of C_NPCATTRTableName does, while the other tables of this
// group do without. The name of a constant doesn't tell its text.
constexpr const char* C_ComboTableName = "comboconfig";
constexpr const char* C_BonusLimitTableName = "bonuslimit";
constexpr const char* C_CustomerTableName = "customer";
constexpr const char* C_TaskTableName = "task";
constexpr const char* C_TaskBonusTableName = "taskbonus";
// The spelling is part of the key: correcting it here alone would make the lookup miss a member
// that is written this way.
constexpr const char* C_FragementTableName = "fragement";
constexpr const char* C_SpeedUp = "speedup";
constexpr const char* C_NPCATTRTableName = "npcattrconfig";

// The adjusting of levels.
constexpr const char* C_DifficultyTableName = "difficulty";
// AdjustLevelConfigManager reads this table together with difficulty and shuffle from one
// document, and takes the user groups beside them by C_UserGroupTableName.
constexpr const char* C_StandardTableName = "standard";
constexpr const char* C_ShuffleTableName = "shuffle";
constexpr const char* C_PointTableName = "point";

// The buffs that a video earns.
constexpr const char* C_VideoRandomBuffTableName = "videorandombuff";

// The files of a restaurant.
constexpr const char* C_LevelTableName = "level";
// Constant and text are spelled differently here, and only the text has to match the document. The
// same goes for C_ExtralTimelineTableName.
constexpr const char* C_ExtralLevelTableName = "extralevel";
constexpr const char* C_FoodTableName = "food";
constexpr const char* C_DecorationTableName = "decorationbindconfigs";
constexpr const char* C_TimelineTableName = "timeline";
constexpr const char* C_ExtralTimelineTableName = "extraleveltimeline";
// The tray, dish and cook tables say "area" where their constants say Region, but the unlock table
// does say "region"; a text built from a common pattern would miss one of them.
constexpr const char* C_TrayRegionTableName = "trayareaconfigs";
constexpr const char* C_DishRegionTableName = "dishareaconfigs";
constexpr const char* C_CookRegionTableName = "cookareaconfigs";
constexpr const char* C_UnlockRegionTableName = "regionunlock";
constexpr const char* C_FormulaTableName = "formula";
constexpr const char* C_UpgradeTableName = "upgrade";

// The cooking fund.
constexpr const char* C_CookingFundNormalTableName = "normalconfig";
constexpr const char* C_CookingFundTabTableName = "tabconfig";
constexpr const char* C_CookingFundSaleScoreTableName = "salescoreconfig";

// What many live events have.
constexpr const char* C_ActivityTableName = "activityconfig";
constexpr const char* C_I18nTableName = "i18n";
// Not for live events alone: AdjustLevelConfigManager reads its groups by this constant too, so a
// change here also reaches the adjusting of levels.
constexpr const char* C_UserGroupTableName = "usergroup";

// Single live events and sales.
constexpr const char* C_ActivityMergeHelpTableName = "mergehelp";
constexpr const char* C_LevelRushRewardTableName = "activityreward";
// The same text as C_LevelTableName, just as the next one equals C_TimelineTableName. Nothing in
// the text tells such tables apart; the document at hand and the row type given to Rows decide
// what is read.
constexpr const char* C_NoDieChallengeLevelTableName = "level";
constexpr const char* C_NoDieChallengeTimeLineTableName = "timeline";
constexpr const char* C_NoDieChallengeUpgradeTableName = "activityupgrade";
constexpr const char* C_NoDieChallengeMilestoneTableName = "milestones";
constexpr const char* C_SpringDayBuffTableName = "buff";
constexpr const char* C_SpringDayBuffTypeTableName = "bufftype";
// The summer and Halloween events use the text "reward" as well. With a constant for each, one
// event's table can be renamed without touching the others.
constexpr const char* C_SpringDayRewardTableName = "reward";
constexpr const char* C_SpringDayTicktTableName = "ticket";
constexpr const char* C_SummerDayShopTableName = "shop";
constexpr const char* C_SummerDayRewardTableName = "reward";
constexpr const char* C_BattlePassActivityLevelTableName = "activitylevel";
constexpr const char* C_BattlePassActivityTicketTableName = "ticket";
constexpr const char* C_BattlePassActivityBundleTableName = "bundle";
// Shares its text with C_LevelRushRewardTableName, and differs from the plain "reward" of the
// seasonal events.
constexpr const char* C_RouletteDrawActivityRewardTableName = "activityreward";
constexpr const char* C_SaleTableName = "config";
constexpr const char* C_SaleUITableName = "uiconfig";
constexpr const char* C_RobotTableName = "robot";
constexpr const char* C_RobotBehaviorTableName = "robotbehavior";
constexpr const char* C_HalloweenCandyStageTableName = "stage";
constexpr const char* C_HalloweenCandyLevelProbabilityTableName = "levelprobability";
constexpr const char* C_HalloweenShopTableName = "shop";
constexpr const char* C_HalloweenRewardTableName = "reward";
constexpr const char* C_HalloweenBundleTableName = "bundle";
constexpr const char* C_UpgradeBundleUserGroupTableName = "usergroup";
// The text is "bundleconfig" here, while the battle pass, Halloween and food adventure tables are
// called "bundle", so their constants can't be swapped for this one.
constexpr const char* C_UpgradeBundleBundleTableName = "bundleconfig";
constexpr const char* C_MagicHatRandomTableName = "randomconfig";
constexpr const char* C_MagicHatBuffTableName = "buff";
constexpr const char* C_ChristmasTaskTableName = "taskconfig";
constexpr const char* C_FoodAdventurePositionRewardTableName = "positionreward";
constexpr const char* C_FoodAdventureLapRewardTableName = "lapreward";
constexpr const char* C_FoodAdventureBundleTableName = "bundle";

}  // namespace config::ConfigConst
