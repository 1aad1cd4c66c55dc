/*
 * Picks the curtain that covers a change of state, and handles the dialog for a change that
 * failed. ParaFor turns the new state and its parameter into a kind of curtain and a theme, and
 * Show passes them to the transition controller. OfferRetry and WithdrawRetry belong together: the
 * second finds the first one's dialog by its text.
 */
#include "game/launch/state_curtain.h"

#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/events/activity_buff_model_base.h"
#include "game/cooking/level/in_level_events.h"
#include "game/deco/deco_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/ui/common_windows.h"

namespace launch {

constexpr int WorldWithOwnCurtain = 2;

// Summer is asked first and wins when both days are open.
static UIType CurtainThemeOfOpenDay() {
    if (InLevelEvents::Instance().SummerDay.IfOpen()) return UIType::SummerDay;
    if (InLevelEvents::Instance().SpringDay.IfOpen()) return UIType::SpringDay;
    return UIType::Normal;
}

static UIType CurtainThemeOfMap(int mapId) {
    return cooking::ActivityBuffModel::Instance().IsActivityRestaurant(mapId) ? CurtainThemeOfOpenDay()
                                                                              : UIType::Normal;
}

static LoadingTransitionPara CurtainToTown(const framework::FsmParamDecoration& param) {
    Ref<deco::DecoWorld> world = MyMain::myGame().DecorationMgr->CurrentWorld;
    int worldId = world ? world->Id : 0;
    // World 2 keeps its own theme even on an open day. Elsewhere, and also with no world, where
    // the id is 0, the map of the parameter decides.
    UIType theme = worldId == WorldWithOwnCurtain ? UIType::World2 : CurtainThemeOfMap(param.MapId);
    return {.LoadingType = LoadingType::Decoration, .uiType = theme, .worldId = worldId};
}

// The day's buff in the parameter is asked before the map, because the map alone can't tell yet.
// Without the buff, the map that belongs to the level decides as it does for the town.
static LoadingTransitionPara CurtainToLevel(const framework::TinyGameFsmParam& param) {
    int mapId = CommonUtils::GetMapIdByLevelId(param.LevelID);
    // The event's restaurant is known only once a level of it has begun, which is behind this curtain.
    UIType theme = cooking::SeasonDayBuffOf(param) ? CurtainThemeOfOpenDay() : CurtainThemeOfMap(mapId);
    return {.LoadingType = LoadingType::Cooking, .MapId = mapId, .uiType = theme};
}

LoadingTransitionPara StateCurtain::ParaFor(FsmStateType newState, const AnyFsmParam& param) {
    // The parameter must hold the type that belongs to the state, so whoever asks for Decoration
    // or Cooking has to pass the matching one. For the other states it isn't looked at.
    if (newState == FsmStateType::Decoration) return CurtainToTown(param.Expect<framework::FsmParamDecoration>());
    if (newState == FsmStateType::Cooking) return CurtainToLevel(param.Expect<framework::TinyGameFsmParam>());
    return {.LoadingType = LoadingType::Dress};
}

void StateCurtain::Show(FsmStateType newState, const AnyFsmParam& param, Function<void()> shown) {
    // The progress reads full from the start, so the curtain has no loading of its own to wait
    // for.
    LoadingTransitionController::Show(ParaFor(newState, param), [] { return 1.0f; }, shown);
}

static Text FailureText() { return LocalizationManager::Instance().GetLocalizedString("&key.UI_state_failed_text"); }

// The retry hangs on the closing of the window and not on the OK button's callback. With the close
// button and the back key off, the player can close it only by that button.
void StateCurtain::OfferRetry(Function<void()> retry) {
    Text retryLabel = LocalizationManager::Instance().GetLocalizedString("&key.UI_BUTTON_Retry");
    CommonUtils::OpenCommonConfirmWindow({.DescString = FailureText(),
                                          .OKButtonText = retryLabel,
                                          .HasCloseButton = false,
                                          .CloseCallback = retry,
                                          .IsLockSystemBack = true});
}

// Another question may have taken over the dialog.
void StateCurtain::WithdrawRetry() {
    Ref<NoticeController> shown = UIManager::GetOpenedWindow<NoticeController>();
    // Both sides take the text from FailureText, so they match. A dialog with another text belongs
    // to someone else and stays open.
    if (shown && shown->Data.DescString == FailureText()) UIManager::CloseWindow<NoticeController>();
}

}  // namespace launch
