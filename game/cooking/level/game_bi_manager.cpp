/*
 * Begins a play's analytics record afresh, with the continue offers back at zero; a retry counts
 * as an entry just as a first start does.
 */
#include "game/cooking/level/game_bi_manager.h"

#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_static_member_manager.h"

namespace cooking {

void GameBIManager::EnterLevel(int levelId, bool isRetry) {
    LevelInfo = {};
    LevelInfo.enterMode = isRetry ? "retry" : "entry";
    GameStaticMemberManager::Instance().SecondChanceBoostTime = 0;
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    GameHelper::AddLevelEnterTime(levelId);
}

}  // namespace cooking
