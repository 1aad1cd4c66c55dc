/*
 * Brings the player home and takes him away again. PreEnterAsync runs behind the curtain: it
 * stores the parameter, asks the servers for data, fetches files, enters the restaurants' world
 * and loads the town. Arrive then lifts the curtain and decides whether an introduction, a story
 * or nothing comes before the home screen, which may bring an ad, an event or popups. Exit hides
 * all of it and notes the town for the way back. Since much of this waits, each longer step keeps
 * the value of exits from its start and gives up when Exit has raised it.
 */
#include "game/home/state_decoration.h"

#include "engine/base/format.h"
#include "engine/outside/device.h"
#include "engine/ui/input.h"
#include "game/account/account_manager.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/ads/ad_logic_manager.h"
#include "game/assets/op_utils.h"
#include "game/assets/resources_manager.h"
#include "game/config/cooking/level_ids.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/global_config_manager.h"
#include "game/config/user_group_manager.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/core/debug_util.h"
#include "game/core/scene/hierarchy.h"
#include "game/core/utils/string_utils.h"
#include "game/deco/deco_manager.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/arrival_hooks.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_model.h"
#include "game/net/login_state.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/progress/energy_utils.h"
#include "game/progress/restaurant_model_manager.h"
#include "game/progress/upgrades/fc_upgrade_manager.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/services/intro/cg_video_manager.h"
#include "game/services/story_sub_system.h"
#include "game/store/personal_offers/remove_ad_controller.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "game/ui/popup_manager.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/ui_root.h"

namespace home {

// Time between EnterWorld and the end of loading, 0.3 seconds, so the curtain stays down a little
// longer than the loading itself takes.
constexpr int TownSettlingMs = 300;

// --- the atlases of the home's windows -------------------------------------------------------------------------------

constexpr const char* HomeAtlases[] = {"MapUIAtlas",         "UIStoryNpc",     "CookingFundAtlas",
                                       "UpgradeCommonAtlas", "StoryListAtlas", "UIRewardAtlas"};

// A build may lack some of them.
static void preloadRes() {
    // Below medium quality nothing is loaded ahead, neither the home's atlases nor the battle pass
    // sprite.
    if (QualityMgr::Instance().Level < QualityMgr::QualityLevel::Medium) return;
    ResourcesManager& resources = ResourcesManager::Instance();
    for (const char* atlas : HomeAtlases) resources.LoadSpriteAtlasVariant(atlas, false, true);
    resources.LoadSpriteAtlasVariant("GachaView", false, true);
    // An empty name means that there is no pass atlas to fetch, and the stage icon must not be
    // asked for.
    if (Text pass = ArrivalHooks::BattlePassAtlas(); !pass.IsEmpty())
        resources.GetSpriteVariant(pass, Format("UI_BattlePass{0}_icon_stage_4", ArrivalHooks::BattlePassTypeNum()));
}

// Runs at every quality level, so it also names atlases that preloadRes has skipped. The pass
// atlas is asked for anew here, and an empty name is passed over as it is there.
static void unloadRes() {
    for (const char* atlas : HomeAtlases) OpUtils::UnloadSpriteAtlas(atlas);
    if (Text pass = ArrivalHooks::BattlePassAtlas(); !pass.IsEmpty()) OpUtils::UnloadSpriteAtlas(pass);
    Assets::Current().UnloadUnused();
}

// --- before the curtain lifts ----------------------------------------------------------------------------------------

Task<bool> StateDecoration::PreEnterAsync(AnyFsmParam param) {
    ArrivalHooks::CheckDeleteAccount();
    // Has to be stored before the loading starts, since loadWorldAsync, EnterRestaurants and
    // WorldToShow all read the member and not the argument.
    StateParam = param.Expect<FsmParamDecoration>();
    int playedMap = CommonUtils::GetMapIdByLevelId(StateParam.FromCookingLevel);
    // Only a level that was played and not won in an activity's restaurant is remembered. A login
    // or a win leaves the former ActivityLevelId in place.
    if (!StateParam.FromLogin && !StateParam.Success && CookingDataUtils::IsActivityRestaurant(playedMap))
        ClientMgr::Instance().ActivityLevelId = StateParam.FromCookingLevel;

    if (LoginState::HasLogin()) UserGroupManager::Instance().RequestAllDataFromServer();
    const Text& system = Outside<HostDevice>().Facts().system;
    GetStorage<StorageGlobal>().OsVersion = system;
    DebugUtil::Log("operatingSystem:{0}", system);
    ActivityModel::Instance().RequestActivityInfosFromServer();
    // Allowed only while the player is at home. Exit turns it off again.
    Input::Current().multiTouch = true;

    bool isLoaded = co_await loadWorldAsync();
    // Runs whether or not the town could be loaded. The result is passed on unchanged afterwards.
    ArrivalHooks::CheckUnReceivedSpringReward();
    co_return isLoaded;
}

Task<bool> StateDecoration::loadWorldAsync() {
    using Loading = UILoadingController;
    // Compared after each wait. If this entry starts with exits at 3 and Exit runs during the
    // download, exits is 4, and the rest must not build a town for a state that has been left.
    int entry = exits;
    // Shared between the loading window, which reads it, and the progress callbacks, which write
    // it. Each holds its own reference, so the data lives as long as the last of them, even if
    // this task has already ended.
    auto sample = std::make_shared<Loading::LoadingData>();
    if (StateParam.FromLogin) Loading::Show([sample] { return *sample; });

    Loading::SetStep(Loading::LoadingStep::DownloadRes);
    DownloadStatus files = co_await AssetCheckManager::Instance().DownloadLevelRequiredResAsync(
        [sample](float fraction, const Text& sizes) { *sample = {fraction, sizes}; });
    // Who comes back from a level finds the town as he left it. What a new area lacks can be fetched there.
    bool isBlocked = StateParam.FromLogin && files.DownloadRequired && !files.DownloadSuccess;
    // A failed download stops only a login. After a level the same failure lets the loading go on.
    if (entry != exits || isBlocked) co_return false;

    Loading::SetStep(Loading::LoadingStep::InitScene);
    *sample = {};
    // Follows the download step, so that the atlases are looked for only after the files have been
    // fetched.
    preloadRes();
    EnterRestaurants();
    FCUpgradeManager::Instance().OnGameResReady();
    EnergyUtils::OnGameResReady();

    Ref<DecoManager> town = DecoManager::Current();
    // Chosen once and kept, so that the world that is loaded, unlocked and entered is the same
    // one, whatever changes during the wait.
    int worldId = WorldToShow();
    co_await town->LoadWorldGraphic(worldId, [sample](float fraction) { sample->progress = fraction; });
    if (entry != exits) co_return false;
    // Before it is shown, so that the camera finds what there is to build.
    if (Ref<DecoWorld> world = DecoWorld::WorldLib().Get(worldId); world && worldId > TownIds::FirstWorld)
        world->TryUnlock();
    town->EnterWorld(worldId, StateParam.FromLogin, true);
    co_await Milliseconds(TownSettlingMs);
    // The last wait needs the check too: a state left during the settling time reports false.
    co_return entry == exits;
}

// Prepares the cooking side for the town. The world must be entered before WorldModel is read,
// because the restaurant manager is given that model and then builds itself from it in initWorld.
void StateDecoration::EnterRestaurants() const {
    ClientMgr& client = ClientMgr::Instance();
    // A copy, so later changes to StateParam don't reach whoever holds the parameter.
    client.EnterWorldParm = std::make_shared<FsmParamDecoration>(StateParam);
    bool namesWorld = WorldConfigManager::Instance().GetWorldConfig(StateParam.WorldId);
    // A WorldId without a config keeps the world that the client is already in.
    client.EnterWorld(namesWorld ? StateParam.WorldId : client.CurrWorldId);
    // When the storage check returns true the world is entered a second time, by the id that is
    // current after the check, so that the model handed on below comes from that last entry.
    if (client.CheckCookStorage()) client.EnterWorld(client.CurrWorldId);
    // Added on the first entry and found again on later ones, so there is one manager on the world
    // root, which gets a new model each time.
    client.RestaurantModelManager = UIRoot::Instance().worldRoot->GetOrAdd<RestaurantModelManager>();
    client.RestaurantModelManager->WorldModel = client.WorldModel();
    client.RestaurantModelManager->initWorld();
}

// A level leads back to the town that it was started from.
int StateDecoration::WorldToShow() const {
    // After level 1031 with lastWorldId 2, the wanted town is 2. When the state has not been left
    // before, lastWorldId is still 0, and the next line falls back to the town manager's current
    // world.
    int wanted = StateParam.FromCookingLevel >= 1 ? lastWorldId : StateParam.DecoWorldId;
    if (wanted < 1) wanted = DecoManager::Current()->GetCurrentWorldId();
    // A save from a later version may name a world that this one lacks.
    return DecoWorld::WorldLib().contains(wanted) ? wanted : TownIds::FirstWorld;
}

// --- arriving --------------------------------------------------------------------------------------------------------

static void checkAreaUnlock() {
    for (const auto& [areaId, area] : DecoWorld::AreaLib()) area->TryFinish();
}

// Queues the thanks for linked accounts, at most once for each kind, as the stored flags show.
// Both kinds pay the same configured list, so a player who has linked both gets it twice.
static void checkToSendFacebookReward() {
    using Thanks = FacebookAndUserReturnRewardController;
    List<UIItemData> rewards = StringUtils::StringToAwards(
        GlobalConfigManager::Instance().GetGlobalStringConfig(GlobalStringConfigKey::facebook_bind_reward));
    StorageSocialBind& bound = GetStorage<StorageGlobal>().SocialBind;
    if (AccountManager::Instance().HasBindFacebook() && !bound.FacebookBindRewardReceived) {
        // Marked as received before the reward is queued, so that a second run finds it done.
        bound.FacebookBindRewardReceived = true;
        bound.FacebookFirstBindPendingReward = false;
        Thanks::AddReward(Thanks::RewardType::FacebookBindReward, rewards);
    }
    if (AccountManager::Instance().HasBindApple() && !bound.AppleBindRewardReceived) {
        bound.AppleBindRewardReceived = true;
        bound.AppleFirstBindPendingReward = false;
        Thanks::AddReward(Thanks::RewardType::AppleBindReward, rewards);
    }
}

// Started by EnterFinish, which doesn't wait for it. So everything after the first wait, and every
// callback handed out here, has to reckon with a state that was left meanwhile.
Task<> StateDecoration::Arrive() {
    int entry = exits;
    UILoadingController::Hide(true);
    if (StateParam.FromLogin) checkAreaUnlock();
    Assets::Current().UnloadUnused();
    co_await CGVideoManager::Instance().TryStartCG(checkToSendFacebookReward);
    if (entry != exits) co_return;
    PlayBgMusic();

    // A level id of -1 means that the player doesn't come from a level. Popups are checked after a
    // login or a level, but not after other ways home.
    bool isCheckingPopup = StateParam.FromLogin || StateParam.FromCookingLevel != -1;
    // The callbacks run later, so they carry a copy of this function with the entry number in it.
    // One that comes after Exit does nothing and can't open the home screen over another state.
    auto showHome = [this, entry](bool playedStory, bool withPopups) {
        if (entry == exits) showWorldMainUI(playedStory, withPopups);
    };
    // After the introduction the home screen comes without popups, unless a won level has brought it already.
    Ref<DecoWorld> world = DecoManager::Current()->CurrentWorld;
    bool isIntroducing = world && world->TryWorldIntroduceCameraAnimation([showHome] {
        if (!HomeScreen::Opened()) showHome(true, false);
    });
    // Three ways lead to the home screen. After a win it waits for the story trigger to call back,
    // even if an introduction is running. Without a win it waits for the introduction, or opens at
    // once when there is none.
    if (StateParam.Success)
        StorySubSystem::Trigger(StoryTrigger::FinishCooking, ToText(StateParam.FromCookingLevel),
                                [=](bool playedStory) { showHome(playedStory, isCheckingPopup); });
    else if (!isIntroducing)
        showHome(false, isCheckingPopup);

    UIRoot::Instance().mWorldUIRoot->SetActive(true);
}

// True only when an ad was both allowed and started. When it ends, the offer to remove ads may
// open, whatever result the ad reports.
static bool TryShowLevelFinishInterstitial() {
    return AdLogicManager::CanShowIntersitial(IntersitialPosition::LevelFinish) &&
           AdLogicManager::TryShowInterstitial(IntersitialPosition::LevelFinish, [](bool) {
               if (RemoveAdModel::Instance().TryAutoOpen()) RemoveAdController::Open();
           });
}

void StateDecoration::showWorldMainUI(bool playedStory, bool isCheckingPopup) const {
    // The order of the conditions matters, as the last one shows the ad. It is reached only after
    // a win that no story has followed, so a story and an ad never come together.
    bool hadInterstitial = !playedStory && StateParam.Success && TryShowLevelFinishInterstitial();
    UIWorldMainController::Open({StateParam.ClickUpgradeWhenCookingFailed, StateParam.FromCookingLevel,
                                 StateParam.Success, StateParam.FromLogin});
    // For the activity's restaurant its event takes the place of the popup check, even when popups
    // were asked for.
    if (StateParam.MapId == ActivityBuffModel::Instance().ActivityRestaurantId)
        ShowEventOfRestaurant();
    else if (isCheckingPopup)
        PopupManager::Instance().StartPopupChecking(playedStory, hadInterstitial, StateParam.FromLogin);
}

void StateDecoration::ShowEventOfRestaurant() const {
    ArrivalHooks::ShowSpringDayMain();
    // The map is shown after a loss as well. Only the guide needs both the shown map and a win.
    if (ArrivalHooks::ShowSummerDayMap() && StateParam.Success)
        GuideSubSystem::Instance().Trigger(GuideTrigger::BackHomeFromCooking, ToText(StateParam.FromCookingLevel));
}

void StateDecoration::PlayBgMusic() { DecoManager::PlayBgMusic(); }

// --- leaving ---------------------------------------------------------------------------------------------------------

void StateDecoration::Exit() {
    // Comes first, so that whatever the following lines set off already sees this entry as over.
    ++exits;
    Ref<DecoManager> town = DecoManager::Current();
    // Without a current world the former value stays, and WorldToShow can still use it.
    if (town->CurrentWorld) lastWorldId = town->CurrentWorld->Id;
    PopupManager::Instance().FinishCurrentStage(true);
    UIManager::Instance().ClearAllWindows();
    town->EndPreviewNode();
    town->EnableUpdate = false;
    if (town->CurrentWorld) CommonUtils::SetVisible(town->CurrentWorld->SceneObject(), false);
    Input::Current().multiTouch = false;
    // After the windows are cleared, since these are the atlases that they draw with.
    unloadRes();
    UIRoot::Instance().mWorldUIRoot->SetActive(false);
}

}  // namespace home
