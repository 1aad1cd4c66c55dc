/*
 * Applies RECORD to the general rows. Underscores in a type name stay in the file name:
 * TableGlobal_Config_Number is read from global_config_number.
 */
#include "game/config/tables/global_tables.h"

#include "engine/base/record.h"

namespace config {

RECORD(TableGlobal_Config_Number)
RECORD(TableGlobal_Config_String)
RECORD(TableGlobalItem)
RECORD(TableCooking_Room)
RECORD(TablePlayerHead)
RECORD(TableLoadingTransitionConfig)
RECORD(TableGlobal_Popup)
RECORD(TableEventButtonSort)
RECORD(TablePushNotification)
RECORD(TableIDFAConfig)
RECORD(TableGlobal_Debug)

}  // namespace config
