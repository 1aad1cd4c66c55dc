#pragma once

#include "game/config/cooking/level_ids.h"
#include "game/progress/client_mgr.h"

namespace home {

// How a sub-level is named to the player: "12-3". One of another world goes by its place in its restaurant.
inline Text LevelNumberText(int levelId) {
    const LevelModel* level = ClientMgr::Instance().GetLevelMode(levelId);
    return Format("{0}-{1}", level ? level->Idx : levelId % 1000 / 10, CommonUtils::GetSubLevelFromLevelId(levelId));
}

}  // namespace home
