#include "game/cooking/game_guide_manager.h"

#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/framework/my_main.h"

namespace cooking {

void GameGuideManager::OnGameEvent(const GuideGameEvent& event) {
    if (event.EndAction) event.EndAction();
    if (event.GuideEventType != GameGuideEventTypeEnum::LevelFailed) return;
    Ref<MyTinyGame> play = MyMain::myGame().GetTinyGame();
    if (play && !play->IsPause) GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

}  // namespace cooking
