/*
 * Applies RECORD to each struct of the competition header, with robots, racers and daily rewards
 * ahead of the records whose maps or lists hold them.
 */
#include "game/save/events/competition_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookCollectionRankActivityRobot)
RECORD(StorageCookCollectionRankActivity)
RECORD(StorageCookExpressCompete2021PlayerData)
RECORD(StorageCookExpressCompete2021Activity)
RECORD(StorageCookLevelRushActivity)
RECORD(StorageCookWinStreakActivity)
RECORD(StorageCookComboMasterActivity)
RECORD(StorageCookNoDieChallengeActivity)
RECORD(StorageCookEndlessDailyReward)
RECORD(StorageCookEndlessActivity)

}  // namespace save
