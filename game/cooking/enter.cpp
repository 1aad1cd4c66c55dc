// How this room is tied into those below it.
#include "game/ads/ad_logic_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/cooking/video_buff/video_random_buff_model.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/framework/my_main.h"
#include "game/framework/start_hooks.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/guide/guide_hooks.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_notice_controller.h"
#include "game/progress/progress_hooks.h"
#include "game/progress/start/boost_model.h"
#include "game/progress/upgrades/upgrade_shop_model.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/shop/shop_hooks.h"
#include "game/ui/popup_manager.h"

namespace cooking {

static Task<> WarmEffectsUp(int mapId) {
    // Prewarming has to wait for this, since it draws on the pool that is being set up here.
    co_await GameItemPool::Instance().TryInitAsync();
    GameItemPool::Instance().PrewarmAnimatorGame(mapId);
}

static bool HasBoughtUpgrade() {
    std::shared_ptr<UpgradeShopModel> shop = ClientMgr::Instance().UpgradeShopModel;
    // One item above level 0 is enough. Without a shop model, or with an empty list, the answer is
    // false.
    return shop && std::ranges::any_of(shop->ShopItemList, [](const auto& item) { return item->Level > 0; });
}

// Only the level's id is filled in, so the rest of the parameter keeps its defaults. The upgrade
// shop is entered for the map that the level belongs to, and the entry is reported, before the
// switch to cooking.
static void StartLevelForGuide(int levelId) {
    TinyGameFsmParam level;
    level.LevelID = levelId;
    ClientMgr::Instance().EneterUpgradeShop(CommonUtils::GetMapIdByLevelId(levelId));
    GameBIManager::Instance().EnterLevel(levelId, false);
    CookingDataUtils::SwitchToCooking(level);
}

// The first two hooks share one flag, On_E_BoostStore: the shop reads it to learn whether the
// guide is on, and clears it when the guide ends. Showing the guide does not set it here.
static void EnterFreeBoostGuide() {
    constexpr int SayFreeBoost = 201, SubStepOfBuying = 3;
    ShopHooks::IsBoostGuideOn.Enter([] { return MyMain::myGame().WorldGuideQv3->On_E_BoostStore; });
    ShopHooks::EndBoostGuide.Enter([] { MyMain::myGame().WorldGuideQv3->On_E_BoostStore = false; });
    ShopHooks::ShowBoostGuide.Enter([](Ref<Node> button, Function<void()> takeBoost) {
        // The shop hands in both the button to point at and what a tap inside it does, so the
        // guide needs no knowledge of the shop.
        MyMain::myGame().WorldGuideQv3->TryShowGuide({.step = GuideStepEnum::E_BoostStore,
                                                      .target = button,
                                                      .callbackInside = takeBoost,
                                                      .tutorialId = SayFreeBoost,
                                                      .hasCircle = true,
                                                      .subStep = SubStepOfBuying});
    });
}

static void EnterVideos() {
    StartHooks::InitVideoRandomBuffConfigs.Enter([] { VideoRandomBuffConfigManager::Instance().InitConfigs(); });
    PopupManager::TryOpenUnlimitedLife.Enter(&VideoRandomBuffModel::TryOpenUnlimitedLife);
    // Hung on the start of an attempt, not of a level: a retry also clears the counts of these
    // positions.
    LevelHooks::Instance().AttemptBegins.Add(&LevelHooks::Instance(), [] {
        using enum VideoPosition;
        AdLogicManager::Instance().ClearCacheCount(
            {SecondChance, LevelFailItem, ExtralModeSecondChance, ExtralModeLevelFailItem, ReStartGameRandomBuff});
    });
}

static bool IsLevelRunning() {
    MyGame& game = MyMain::myGame();
    // The null test must come before IsPause is read, as the game is dereferenced there. A paused
    // level counts as not running.
    return game.IsInTinyGame() && game.GetTinyGame() && !game.GetTinyGame()->IsPause;
}

// The lambdas entered here capture nothing and look their singletons up when they are called. Keep
// it so: a manager fetched here instead would have to exist already when the room is tied in, and
// a stored reference could go stale.
void EnterFeature() {
    ShopHooks::IsLevelRunning.Enter(IsLevelRunning);
    EnterFreeBoostGuide();
    EnterVideos();
    // Clears the flag on entering a level, so that one left set earlier doesn't carry over into
    // it.
    LevelHooks::Instance().Entering.Add(&LevelHooks::Instance(),
                                        [] { LuckyBundleModel::Instance().IsShowingWindow = false; });
    GuideHooks::HasBoughtUpgrade.Enter(HasBoughtUpgrade);
    GuideHooks::StartLevel.Enter(StartLevelForGuide);
    PreloadLevelEffects.Enter(WarmEffectsUp);
    IsBoostGivenByEvent.Enter(IsBoostFreeByEvent);
    IsRetryScreenShown.Enter([] { return GameStaticMemberManager::Instance().IsRetryUINow; });
    // One hook serves both directions: true dispatches C_GamePause and false C_GameResume, so a
    // caller that pauses must call again with false.
    BuyPropNoticeController::PauseLevel.Enter([](bool paused) {
        GameEventDispatcher::Instance().Dispatch(paused ? GameEventConst::C_GamePause : GameEventConst::C_GameResume);
    });
}

}  // namespace cooking
