/*
 * Checks the board for producers with something left, stopping at the first, and shortens key
 * names.
 */
#include "game/merge/spare/kd_client_manager.h"

#include "engine/base/strings.h"
#include "game/merge/model/merge_manager.h"

namespace merge {

bool KDClientManager::IsMergeBoardClick() {
    for (int index = 0; index < BoardModel().GetBoardCount(); ++index)
        if (BoardModel().GetLeftProductCount(index) > 0) return true;
    return false;
}

// For example, "level_up_1" becomes "levelup1".
Text AppConst::ConvertBiNameKey(TextView key) { return Replace(key, "_", ""); }

}  // namespace merge
