/*
 * One RECORD for each player struct; they are all flat, holding values, lists and maps but no
 * other record.
 */
#include "game/save/meta/player_records.h"

#include "engine/base/record.h"

namespace save {

RECORD(StorageCommonData)
RECORD(StorageSocialBind)
RECORD(StorageRateUs)
RECORD(StorageLikeUs)
RECORD(StorageMail)
RECORD(StorageGuide)
RECORD(StorageDialog)
RECORD(StorageExtensionData)
RECORD(StorageUserGroup)

}  // namespace save
