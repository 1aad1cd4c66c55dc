#include "game/cooking/level/level_ending.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/key_model.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/res_util.h"

namespace cooking {

using progress::ClientMgr;
using progress::CookingDataUtils;

static void NoteOutcome(bool success) {
    ClientMgr::Instance().IsLastLevelSuccess = success;
    ClientMgr::Instance().IsFinishLevelJustNow = true;
}

// --- a win -----------------------------------------------------------------------------------------------------------

// Before the level is marked as passed. False when this win doesn't reach the next box.
static bool AddBoxReward(const LevelCollection& level) {
    int box = CookingDataUtils::GetMapRewardProgressIndex(level.MapId);
    List<int> targets = level.WorldMapConfig->RewardProgressList();
    if (box >= targets.size() || CookingDataUtils::GetFinishedLevelCount(level.MapId) + 1 != targets[box]) return false;
    for (auto [id, count] : level.WorldMapConfig->GetRewardData(box))
        CommonUtils::AddReward(id, count, {ItemChangeReason::PassLevel, ToText(level.LevelId), "normal"}, false);
    return true;
}

// A round costs the keys that the one before it gives.
static void UnlockNextRound(int wonLevelId) {
    const RoundConfig* round = CommonUtils::GetRoundIdAndConfigByLevelId(wonLevelId);
    if (!round || round->NextRoundId < 0) return;
    ClientMgr::Instance().UnlockRoundByLevelId(CommonUtils::GetFirstLevelIdInRound(round->NextRoundId),
                                               round->UnlockFragmentCount, true);
}

WinRewards SaveWin(LevelCollection& level) {
    LevelResult& result = level.LevelResult;
    result.SendEvent(false);
    ActivityUtils::SaveResult(level);

    WinRewards rewards{.coins = result.RewardCoins};
    if (!level.IsExtraMode() && !CommonUtils::IsPassedLevel(level.LevelId))
        rewards = {result.RewardCoins, result.RewardFragment, AddBoxReward(level)};
    ClientMgr::Instance().FinishLevel(level.LevelId);

    ItemChangeReasonArgs reason{ItemChangeReason::PassLevel, ToText(level.LevelId)};
    UserDataMoudule::AddRes(ResourceId::Coin, rewards.coins, reason);
    ResourceId key = ResUtil::ConvertKeyType(level.WorldMapConfig->ResourceId);
    if (progress::KeyModel::Instance().AddKey(rewards.keys, reason, key)) UnlockNextRound(level.LevelId);
    NoteOutcome(true);
    return rewards;
}

// --- a loss ----------------------------------------------------------------------------------------------------------

void SaveLoss(const LevelCollection& level) {
    ClientMgr::Instance().RefreshLevelFailedCount(false);
    AdjustLevelManager::Instance().Lose();
    if (Ref<FoodAdventureInLevel> adventure = InLevelEvents::Instance().FoodAdventure.OpenOrNot()) adventure->Init();
    InLevelEvents::Instance().TellStreaks(level.MapId, &StreakInLevel::ResetSaveWinCount);
}

void RetryLevel(LevelCollection& level) {
    List<BoostTypeEnum> boosts = InLevelEvents::Instance().FreeBoosts();
    GameBIManager::Instance().EnterLevel(level.LevelId, true);

    Ref<MyTinyGame> play = level.SceneFsmGame;
    play->PuaseTouch(true);
    LoadingTransitionController::Show({.LoadingType = LoadingType::Cooking, .MapId = level.MapId}, {}, [play, boosts] {
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, boosts);
        play->PuaseTouch(true);
        LoadingTransitionController::Hide([play] { play->PuaseTouch(false); });
    });
}

void QuitLevel(LevelCollection& level) {
    SaveLoss(level);
    level.LevelResult.IsSuccess = false;  // the target may have been reached already
    level.LevelResult.SendEvent(true);
    GoHome(level, false);
}

void LeaveLostLevel(LevelCollection& level) {
    level.LevelResult.SendEvent(false);
    NoteOutcome(false);
    GoHome(level, false);
}

void GoHome(const LevelCollection& level, bool success) {
    framework::FsmParamDecoration param;
    param.WorldId = level.WorldId;
    param.MapId = level.MapId;
    param.FromCookingLevel = level.LevelId;
    param.Success = success;
    MyMain::myGame().GameGuideMgr->Reset();
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
}

}  // namespace cooking
