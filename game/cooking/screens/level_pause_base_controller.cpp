/*
 * Opens the pause window that suits the level's map, fills it and ties its buttons to the shared
 * settings and the exit. The level is held and released by events alone: Init raises the pause
 * event once the window is filled, and OnClickClose raises the resume event. Button binding
 * happens in InitUI, apart from Init, because it needs no level.
 */
#include "game/cooking/screens/level_pause_base_controller.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/screens/exit_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/live/activity_type.h"
#include "game/services/common_set_model.h"
#include "game/ui/ui_manager.h"

namespace cooking {

using live::EActivityType;
using services::CommonSetModel;

// Each is named after the class of its window.
static Text PauseWindowPath(const LevelCollection& level) {
    // An event's restaurant uses its own window, spring before summer. If neither day is open it
    // falls through to the common one.
    if (ActivityBuffModel::Instance().IsActivityRestaurant(level.MapId)) {
        const InLevelEvents& events = InLevelEvents::Instance();
        if (Ref spring = events.SpringDay.IfOpen()) return spring->GetUIPath() + "/SpringDayPause";
        if (Ref summer = events.SummerDay.IfOpen()) return summer->GetUIPath() + "/SummerDayPause";
    }
    return "Cooking/Common/Pause";
}

void LevelPauseBaseController::Open(Ref<cooking::LevelCollection> lc) {
    Ref<UIWindow> window = UIManager::OPEN_WINDOW_WITH_PATH(PauseWindowPath(*lc));
    // Init is reached only if the opened window derives from this class; otherwise no pause event
    // is raised here.
    if (auto* pause = As<LevelPauseBaseController>(window.Get())) pause->Init(lc);
}

void LevelPauseBaseController::InitUI() {
    view.Bind(Root());
    BindEvent(view.continueButton, &LevelPauseBaseController::OnClickContinue);
    BindEvent(view.exitButton, &LevelPauseBaseController::OnClickExit);
    BindEvent(view.musicButton, &LevelPauseBaseController::OnClickMusic);
    BindEvent(view.soundButton, &LevelPauseBaseController::OnClickSound);
    ShowSwitches();
}

void LevelPauseBaseController::Init(Ref<cooking::LevelCollection> lc) {
    // Must be set before PauseTitle, which reads it.
    LevelCollection = lc;
    view.title->SetText(PauseTitle());
    view.exitButton.node->SetActive(!lc->IsExtraMode());
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
}

// The first match wins, so a continuous pass keeps the level title even in an endless event. On
// the activity timeline, level 7 gives the localized prefix followed by "7".
Text LevelPauseBaseController::PauseTitle() const {
    if (InLevelEvents::Instance().ContinuousPassOf(LevelCollection->MapId)) return LevelTitle();
    if (LevelCollection->ActivityType == EActivityType::OPS_EVENT_TYPE_ENDLESS)
        return Localized("&key.UI_activity_title_tournament");
    if (LevelCollection->IsUseActivityTimeline())
        return Localized("&key.UI_levelstart_level_empty") + ToText(LevelCollection->ActivityLevelId);
    return LevelTitle();
}

void LevelPauseBaseController::OnClickClose() {
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameResume);
}

void LevelPauseBaseController::OnClickMusic() {
    CommonSetModel::Instance().SetMusicClose(!CommonSetModel::Instance().MusicClose());
    ShowSwitches();
}

void LevelPauseBaseController::OnClickSound() {
    CommonSetModel::Instance().SetSoundClose(!CommonSetModel::Instance().SoundClose());
    ShowSwitches();
}

// Reads the settings afresh instead of keeping a copy, so the icons match them after each toggle
// and on opening. The "off" node shows while the sound or music is closed.
void LevelPauseBaseController::ShowSwitches() {
    view.musicOff->SetActive(CommonSetModel::Instance().MusicClose());
    view.soundOff->SetActive(CommonSetModel::Instance().SoundClose());
}

void LevelPauseBaseController::OnClickExit() {
    // The activity check runs first, so it gets its call even outside the main kitchen; either
    // condition stops the exit here.
    if (!ActivityUtils::OnClickExitInPause(*LevelCollection) || !LevelCollection->IsMainKitchen()) return;
    // Captures the level rather than this window, so a warning can call it later without needing
    // the window.
    auto confirm = [level = LevelCollection] { ExitController::Open(level); };
    // A true result means that a warning is open and will call `confirm` if the player gives up;
    // otherwise it is called at once. Calling it in both cases would ask twice. Going back has an
    // empty action.
    if (!LevelCollection->GameUICtr->TryWaringBeforeFailing({}, confirm, "quit")) confirm();
}

}  // namespace cooking
