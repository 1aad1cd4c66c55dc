/*
 * Runs one login attempt and then sets the game up on the save that is in storage. StartAutoLogin
 * gives the attempt a number; the account's answer and the timeout both lead to Finish, which lets
 * the first of them through to OnLoginSuccess and turns the other away. From there the order
 * matters: first-time gifts, then the models, then the worlds, and at the end either a jump into
 * the planned level or the launch route.
 */
#include "game/launch/start/login_flow.h"

#include "engine/base/random.h"
#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/account/windows/choose_progress_controller.h"
#include "game/assets/hot_patch_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/core/debug_util.h"
#include "game/deco/deco_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/red_point_center.h"
#include "game/framework/start_hooks.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/teaching.h"
#include "game/launch/launch_plan.h"
#include "game/launch/start/launch_reports.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace launch {

constexpr int LoginWatchMs = 500;

// CheckFirstInstall comes here while IsOldPlayer is still false. Setting the flag in the same pass
// is what keeps the gifts to one time per save.
static void WelcomeNewPlayer() {
    GetStorage<StorageGlobal>().BeginnerSignIn.IsOpened = true;
    GetStorage<StorageGlobal>().CommonData.IsOldPlayer = true;
    GetStorage<StorageCook>().IsCheckCookingStorage = true;
    GetStorage<StorageCook>().IsFixedMaxUnlockRoundId = true;

    ItemChangeReasonArgs reason{ItemChangeReason::CreateProfile};
    auto give = [&](ResourceId id, TextView setting) {
        UserDataMoudule::AddRes(id, GlobalConfigManager::Instance().GetGlobalNumberConfig(setting), reason, true);
    };
    give(ResourceId::Gem, GlobalNumberConfigKey::new_user_diamond);
    give(ResourceId::RedGem, GlobalNumberConfigKey::new_user_crystal);
    give(ResourceId::Coin, GlobalNumberConfigKey::new_user_coin);
    const GameConfigManager& tables = GameConfigManager::Instance();
    EnergyModel::Instance().AddEnergy(tables.GlobalConfig.MaxUserEnergy, reason);
    for (const BoostConfig& boost : tables.BoostConfigs)
        StoreUIModel::Instance().AddBoost(boost.Id, boost.InitAmount, reason, true);
    StartHooks::MarkCFNewPlayer();
}

// An old player who meets this version for the first time is owed its reward.
static void CheckFirstInstall() {
    StorageUpgradeReward& update = GetStorage<StorageGlobal>().UpgradeReward;
    int version = Outside<HostDevice>().Facts().versionCode;
    // Has to be read before the next line marks the version, or each version would look known and
    // no upgrade reward would become pending. The mark is also set for a new player, so the
    // version he began with is not counted as an upgrade later.
    bool isVersionKnown = update.NewUserCheckOnce.Get(version);
    update.NewUserCheckOnce.Set(version, true);
    if (!GetStorage<StorageGlobal>().CommonData.IsOldPlayer) return WelcomeNewPlayer();
    if (!isVersionKnown && !update.RewardReceivedDic.Get(version)) update.PendingUpgradeReward = true;
    VersionManager::Instance().EndProtect();
}

static void InitUserData() {
    ClientMgr::Instance().Init();
    RedPointCenter::Instance().Init();
    StartHooks::InitLanguageModel();
    ClientMgr::Instance().InitWorldModels();
}

// The shared generator is seeded just before the level is entered, so that the same seed gives the
// level the same draws. Without a seed it goes on from its present state.
static void JumpToLevel(const TinyGameFsmParam& wanted, std::optional<uint64_t> seed) {
    BookWinsBefore(wanted.LevelID);
    if (seed) SharedRandom() = Random(*seed);
    GameBIManager::Instance().EnterLevel(wanted.LevelID, false);
    CookingDataUtils::SwitchToCooking(wanted);
}

void LoginFlow::StartAutoLogin() {
    LoginFlow& flow = Instance();
    // A new number also makes an older attempt void: its late answer and its running watch no
    // longer match seq.
    int attempt = ++flow.seq;
    ReportLoginScreen();
    ReportPlayTapped();
    if (!LaunchPlan::Instance().AsksServer) return flow.Finish(attempt);
    // The result is ignored on purpose, since a failed login goes on with the local save. If the
    // answer comes before the watch starts, seq has already moved on and the watch ends at its
    // first look.
    AccountManager::Instance().Login([&flow, attempt](bool) { flow.Finish(attempt); });
    flow.checkTimeoutAsync(attempt);
}

// It counts its looks: who puts the game away meanwhile would else come back to a login that has no time left, and play
// on without his progress.
Task<> LoginFlow::checkTimeoutAsync(int attempt) {
    // 30 seconds at 500 ms a look make 30000 / 500 = 60 looks.
    constexpr int MostLooks = int(LoginTimeoutSeconds * 1000) / LoginWatchMs;
    for (int looks = 0; looks < MostLooks; ++looks) {
        co_await Milliseconds(LoginWatchMs);
        if (attempt != seq) co_return;
        // While the choice is open the count keeps going back. The loop's step then makes it 1, so
        // after the last look that saw the window 59 looks are left, or 29.5 seconds.
        if (ChooseProgressController::IsOpenWindow()) looks = 0;
    }
    // The number can still be current although the game has left the login state by another way.
    // Finishing then would set up the game a second time under the player.
    if (MyMain::myGame().Fsm.CurrentType() != FsmStateType::Login) co_return;
    DebugUtil::LogError("login timeout, enter game with local storage");
    Finish(attempt);
}

// The first attempt has number 1: the answer finds seq at 1, raises it to 2 and goes on, and a
// timeout that arrives later with 1 is turned away. An attempt finished here never counts as a
// first binding, hence the two false flags.
void LoginFlow::Finish(int attempt) {
    if (attempt != seq) return;
    ++seq;
    OnLoginSuccess(false, false);
}

void LoginFlow::OnLoginSuccess(bool firstFacebook, bool firstApple) {
    Guarded("the patches could not be loaded", HotPatchManager::Init);
    StorageSocialBind& bindRewards = GetStorage<StorageGlobal>().SocialBind;
    // A reward that has been received is not made pending again, so binding the account anew
    // doesn't pay twice.
    if (firstFacebook && !bindRewards.FacebookBindRewardReceived) bindRewards.FacebookFirstBindPendingReward = true;
    if (firstApple && !bindRewards.AppleBindRewardReceived) bindRewards.AppleFirstBindPendingReward = true;
    ReportGameLoading();

    // Must be taken before CheckFirstInstall, which turns IsOldPlayer on for a new player; read
    // later, it would always be false.
    bool wasNewInstall = !GetStorage<StorageGlobal>().CommonData.IsOldPlayer;
    CheckFirstInstall();
    InitUserData();
    ReportSocialLogin();
    LaunchPlan& plan = LaunchPlan::Instance();
    if (plan.IsHurried && Teaching::Instance().IsOff)
        GetStorage<StorageGlobal>().Guide.WorldIntroFinished.Set(TownIds::FirstWorld, true);
    std::exchange(plan.WhenLoggedIn, {})();
    MyMain::myGame().DecorationMgr->LoadWorlds();
    // The level is taken out of the plan, so only the first login jumps into it. When the game
    // comes back to the login later, it leaves by the launch route below.
    if (auto level = std::exchange(plan.Level, std::nullopt)) return JumpToLevel(*level, plan.Seed);

    FsmParamDecoration arrival;
    arrival.FromLogin = true;
    // Read from the save and not from the arguments, so that a reward left pending by an earlier
    // login is still announced.
    arrival.FirstBindRewardPendingFacebook = bindRewards.FacebookFirstBindPendingReward;
    arrival.FirstBindRewardPendingApple = bindRewards.AppleFirstBindPendingReward;
    // In a hurry nobody waits for the server to say where a new player begins.
    StartHooks::LaunchRoute(arrival, wasNewInstall && !plan.IsHurried);
}

}  // namespace launch
