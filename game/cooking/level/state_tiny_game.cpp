/*
 * Takes the player into a cooking level and out again, passing each frame on to the play object in
 * between. Entering loads the resources, builds the level and leaves taps blocked until
 * EnterFinish frees them. If any of that throws, the player goes to the login state with a notice.
 * Exit undoes the input and canvas settings made on entry.
 */
#include "game/cooking/level/state_tiny_game.h"

#include "engine/ui/input.h"
#include "game/analytics/bi_util.h"
#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"
#include "game/progress/cooking_data_utils.h"
#include "game/ui/common_windows.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"

namespace cooking {

static Ref<MyTinyGame> ThePlayObject() { return MyMain::myGame().GetTinyGame(); }

// By way of the login, which needs no curtain: one may be up already.
static void GoHomeWithoutLevel() {
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_level_cannot_start")});
}

Task<bool> StateTinyGame::PreEnterAsync(AnyFsmParam param) {
    Input::Current().multiTouch = true;
    UIRoot::Instance().SwitchCanvasScaler(true);
    try {
        // Inside the try, so that a wrong kind of parameter ends the same way as a level that
        // can't be built.
        const TinyGameFsmParam& wanted = param.Expect<TinyGameFsmParam>();
        if (wanted.LevelID == CommonUtils::FirstLevelId)
            analytics::BiUtil::SendGameEvent(GameEventType::GameEventFteLoadingProgressLevel);
        co_await progress::CookingDataUtils::PreloadResourcesAsync(wanted.LevelID);
        // The level is built only once its resources have been loaded.
        co_await ThePlayObject()->Enter(wanted);
    } catch (...) {
        LogCaught("a level could not be started");
        GoHomeWithoutLevel();
        // False reports that the state was not entered. The change to the login has been asked for
        // by then.
        co_return false;
    }
    ThePlayObject()->PuaseTouch(true);
    co_return true;
}

void StateTinyGame::EnterFinish() {
    // While the guide has its mask up, taps stay blocked, and this state does not free them later.
    if (!MyMain::myGame().GameGuideMgr->HasMask()) ThePlayObject()->PuaseTouch(false);
}

void StateTinyGame::Update(float deltaTime) { ThePlayObject()->Update(deltaTime); }

void StateTinyGame::Exit() {
    // Windows go first, while the level they may show still stands. The caches are unloaded only
    // after the level has been torn down.
    UIManager::Instance().ClearAllWindows();
    ThePlayObject()->Exit();
    Input::Current().multiTouch = false;
    UIRoot::Instance().SwitchCanvasScaler(false);
    ResourcesManager::Instance().UnLoadAllCache();
    assets::OpUtils::UnloadSpriteAtlas("UILevelResultAtlas");
}

void StateTinyGame::PlayBgMusic() {
    Guarded("the level's music could not be played", [] { ThePlayObject()->PlayMapMusic(); });
}

}  // namespace cooking
