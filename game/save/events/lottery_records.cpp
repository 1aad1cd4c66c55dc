/*
 * Applies RECORD to the piggy bank, box, roulette and hat structs; both roulettes share one type
 * for upgrade data.
 */
#include "game/save/events/lottery_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCookPiggyBankData)
RECORD(StorageCookPiggyBankActivity)
RECORD(StorageCookMysteryBoxActivity)
RECORD(StorageCookRouletteDrawRewardUpgradeData)
RECORD(StorageCookRouletteDrawActivity)
RECORD(StorageCookRouletteDrawNewActivity)
RECORD(StorageCookMagicHatActivity)

}  // namespace save
