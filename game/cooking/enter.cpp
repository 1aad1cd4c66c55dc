// How this room is tied into those below it.
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/start/boost_model.h"
#include "game/store/buy_prop_notice_controller.h"

namespace cooking {

static Task<> WarmEffectsUp(int mapId) {
    co_await GameItemPool::Instance().TryInitAsync();
    GameItemPool::Instance().PrewarmAnimatorGame(mapId);
}

void EnterFeature() {
    PreloadLevelEffects.Enter(WarmEffectsUp);
    IsBoostGivenByEvent.Enter(IsBoostFreeByEvent);
    IsRetryScreenShown.Enter([] { return GameStaticMemberManager::Instance().IsRetryUINow; });
    BuyPropNoticeController::PauseLevel.Enter([](bool paused) {
        GameEventDispatcher::Instance().Dispatch(paused ? GameEventConst::C_GamePause : GameEventConst::C_GameResume);
    });
}

}  // namespace cooking
