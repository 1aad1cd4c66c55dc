/*
 * Prepares another try at a level that was played: the model its start is shown from, and the
 * check that the player can pay. The check takes nothing, so it can be made more than once.
 */
#include "game/cooking/results/loss/another_try.h"

#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/level_collection.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/common_windows.h"

namespace cooking {

std::shared_ptr<LevelStartModel> StartModelOfPlayed(const LevelCollection& level) {
    // The played copy of a main level has what buffs and the difficulty made of this one attempt.
    const CopyConfig* row = level.IsExtraMode() ? nullptr : CommonUtils::GetLevelCfgByLevelId(level.LevelId);
    const LevelModel* listed = ClientMgr::Instance().GetLevelMode(level.LevelId);
    // Stands in with the id -1 when the client manager does not list the level, so the start model
    // always has something to copy.
    LevelModel unlisted(-1);
    return std::make_shared<LevelStartModel>(listed ? *listed : unlisted, row ? *row : level.CopyConfig);
}

bool CheckCanPayForTry(const LevelCollection& level) {
    // A challenge is paid for with its plays and never looks at the lives. Each refusal tells the
    // player why before it returns false.
    if (level.IsExtraMode()) {
        if (ExtraModeManager::Instance().PlaysLeft(level.MapId) > 0) return true;
        CommonUtils::ShowCommonTip("&key.UI_qv_challengemode_no_plays");
        return false;
    }
    if (!EnergyModel::Instance().IsEnergyEmpty()) return true;
    EnergyNoticeController::Open();
    return false;
}

}  // namespace cooking
