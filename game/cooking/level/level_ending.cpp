/*
 * Records a lost attempt and leads on from the end of a level, either into a retry or to the home
 * screen. A retry keeps the play object and resets it by an event sent behind the curtain. The
 * ways home report the result first, then pass the level's ids to GoHome, which changes the state.
 */
#include "game/cooking/level/level_ending.h"

#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/ui/loading_transition_controller.h"

namespace cooking {

void NoteOutcome(bool success) {
    ClientMgr::Instance().IsLastLevelSuccess = success;
    ClientMgr::Instance().IsFinishLevelJustNow = true;
}

void SaveLoss(const LevelCollection& level) {
    ClientMgr::Instance().RefreshLevelFailedCount(false);
    AdjustLevelManager::Instance().Lose();
    const InLevelEvents& events = InLevelEvents::Instance();
    if (Ref adventure = events.FoodAdventure.OpenOrNot()) adventure->Init();
    events.TellStreaks(level.MapId, &StreakInLevel::ResetSaveWinCount);
    Ref hat = events.MagicHat.OpenOrNot();
    // On a map with a continuous pass the hat isn't told of the exit, even while it is open.
    if (hat && !events.ContinuousPassOf(level.MapId)) hat->OnGameExit();
}

static UIType CurtainThemeOf(const LevelCollection& level) {
    const InLevelEvents& events = InLevelEvents::Instance();
    if (!events.SeasonDayOf(level.MapId)) return UIType::Normal;
    // Spring is asked first, so it wins if both seasons are open; summer is the fallback.
    return events.SpringDay.IfOpen() ? UIType::SpringDay : UIType::SummerDay;
}

void RetryLevel(LevelCollection& level, List<BoostTypeEnum> boosts) {
    GameBIManager::Instance().EnterLevel(level.LevelId, true);

    Ref<MyTinyGame> play = level.SceneFsmGame;
    play->PuaseTouch(true);
    LoadingTransitionPara curtain{
        .LoadingType = LoadingType::Cooking, .MapId = level.MapId, .uiType = CurtainThemeOf(level)};
    // Touch comes back when the curtain has gone, not when the reset is done. The callbacks hold
    // the play and the boosts by value, because they may run after this function has returned.
    LoadingTransitionController::Show(curtain, {}, [play, boosts] {
        GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, boosts);
        play->PuaseTouch(true);
        LoadingTransitionController::Hide([play] { play->PuaseTouch(false); });
    });
}

void QuitLevel(LevelCollection& level) {
    SaveLoss(level);
    // Has to come before SendEvent, which would otherwise report a win.
    level.LevelResult.IsSuccess = false;  // the target may have been reached already
    level.LevelResult.SendEvent(true);
    GoHome(HomeParamOf(level));
}

void LeaveLostLevel(LevelCollection& level, bool toUpgrades) {
    level.LevelResult.SendEvent(false);
    // Set before the state changes, so that the home screen finds the outcome on arrival. The loss
    // itself isn't counted here; that takes SaveLoss.
    NoteOutcome(false);
    FsmParamDecoration param = HomeParamOf(level);
    param.ClickUpgradeWhenCookingFailed = toUpgrades;
    GoHome(param);
}

FsmParamDecoration HomeParamOf(const LevelCollection& level) {
    FsmParamDecoration param;
    param.WorldId = level.WorldId;
    param.MapId = level.MapId;
    param.FromCookingLevel = level.LevelId;
    return param;
}

void GoHome(const FsmParamDecoration& param) {
    MyMain::myGame().GameGuideMgr->Reset();
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
}

}  // namespace cooking
