/*
 * Gathers the save's eight top-level records into one SaveRoots, by address. A new top-level
 * record has to be added to this list, with its header, to be among the roots.
 */
#include "game/save/deco/storage_decoration.h"
#include "game/save/events/storage_activity.h"
#include "game/save/second_game/storage_brenvik.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace save {

SaveRoots GameRoots() {
    return {&RecordOf<StorageCommon>(),  &RecordOf<StorageGlobal>(),        &RecordOf<StorageDecoration>(),
            &RecordOf<StorageCook>(),    &RecordOf<StorageActivity>(),      &RecordOf<StorageCurrency>(),
            &RecordOf<StorageBrenvik>(), &RecordOf<StorageBrenvikSetting>()};
}

}  // namespace save
