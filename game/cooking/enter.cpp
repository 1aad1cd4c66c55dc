// How this room is tied into those below it.
#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/guide/guide_hooks.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/start/boost_model.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/store/buy_prop_notice_controller.h"

namespace cooking {

static Task<> WarmEffectsUp(int mapId) {
    co_await GameItemPool::Instance().TryInitAsync();
    GameItemPool::Instance().PrewarmAnimatorGame(mapId);
}

static bool HasBoughtUpgrade() {
    std::shared_ptr<UpgradeShopModel> shop = ClientMgr::Instance().UpgradeShopModel;
    return shop && std::ranges::any_of(shop->ShopItemList, [](const auto& item) { return item->Level > 0; });
}

static void StartLevelForGuide(int levelId) {
    TinyGameFsmParam level;
    level.LevelID = levelId;
    ClientMgr::Instance().EneterUpgradeShop(CommonUtils::GetMapIdByLevelId(levelId));
    CookingDataUtils::SwitchToCooking(level);
}

void EnterFeature() {
    GuideHooks::HasBoughtUpgrade.Enter(HasBoughtUpgrade);
    GuideHooks::StartLevel.Enter(StartLevelForGuide);
    PreloadLevelEffects.Enter(WarmEffectsUp);
    IsBoostGivenByEvent.Enter(IsBoostFreeByEvent);
    IsRetryScreenShown.Enter([] { return GameStaticMemberManager::Instance().IsRetryUINow; });
    BuyPropNoticeController::PauseLevel.Enter([](bool paused) {
        GameEventDispatcher::Instance().Dispatch(paused ? GameEventConst::C_GamePause : GameEventConst::C_GameResume);
    });
}

}  // namespace cooking
