/*
 * Takes the game from a cold start to the login in one coroutine. Each Restart raises latestRun
 * and starts a sequence with that number; a sequence that finds a newer number after a wait gives
 * up, so that two runs don't work on the same state. The steps raise ToProgress, and Update,
 * called once a frame, lets the shown progress follow it. StartServices sets hasEnded as its last
 * act, and only then can Update change to the login. A hurried launch plan leaves out the pauses,
 * the loading window and the consent question.
 */
#include "game/launch/start/launching.h"

#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/account/privacy_model.h"
#include "game/account/windows/ui_loading_controller.h"
#include "game/account/windows/ui_network_error_controller.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/resources_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/conflict_dialog_manager.h"
#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/cf_config_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/config/hub/ad_config_manager.h"
#include "game/config/hub/config_hub_manager.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/guide/game_guide_config_manager.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/events/app_events.h"
#include "game/framework/my_main.h"
#include "game/framework/red_point_center.h"
#include "game/framework/start_hooks.h"
#include "game/launch/launch_plan.h"
#include "game/launch/start/first_run.h"
#include "game/launch/start/launch_reports.h"
#include "game/launch/start/save_notices.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/services/gm_setting_model.h"
#include "game/ui/quality_mgr.h"

namespace launch {

constexpr int InstallRetrySeconds = 3;
constexpr float FullProgress = 100;

static bool IsHurried() { return LaunchPlan::Instance().IsHurried; }

// Pauses that only pace the launch, so a hurried one skips them. Callers still compare run numbers
// afterwards, since a Restart can come during the pause.
static Task<> Breathe(int milliseconds) {
    if (!IsHurried()) co_await Milliseconds(milliseconds);
}

// The store learns every product of both games, by how it is owned.
static void InitIAP() {
    constexpr int SecondGame = 2;
    List<Text> byPurchaseType[3];
    for (const TableShop& row : GameConfigManager::Instance().AllShopConfigs) {
        // The type is used as an index into three lists, so a row whose type is not 0, 1 or 2 is
        // left out instead of reaching past them.
        if (row.purchaseType < 0 || row.purchaseType >= std::ssize(byPurchaseType)) continue;
        byPurchaseType[row.purchaseType].push_back(
            row.game == SecondGame ? StartHooks::ToStoreProductId(row.product_id, 0) : row.product_id);
    }
    StartHooks::InitIAP(byPurchaseType[0], byPurchaseType[1], byPurchaseType[2]);
}

// It asks the server after every login.
static void StartConfigHub() {
    AdConfigManager::Instance().Init();
    ConfigHubManager::Instance().AutoSync = true;
    ConfigHubManager::Instance().Init();
}

Launching::Launching() {
    EventDispatcher& bus = EventDispatcher::Instance();
    bus.AddEventListener(PrivacyAcceptedEvent::Name, this, [] { PrivacyModel::Instance().SetPrivacyAgreed(true); });
    // A refusal only brings the question back; it is not taken as an answer that lets the launch
    // go on.
    bus.AddEventListener(PrivacyRefusedEvent::Name, this, [] { PrivacyModel::Instance().TryToShowPrivacyAsync(); });
}

void Launching::Restart() { startLaunchSequence(++latestRun); }

Task<> Launching::startLaunchSequence(int run) {
    ReportLaunchStep(1);
    Prepare();
    bool isBack = co_await RescueLostSave();
    if (run != latestRun) co_return;
    // The rescued save has to be seen by the steps already done, so everything begins again under
    // a new number. This run ends here.
    if (isBack) co_return Restart();
    co_await PrivacyModel::Instance().TryToShowPrivacyAsync();
    if (run != latestRun) co_return;
    ToProgress += 10;

    ReportLaunchStep(2);
    co_await FirstRunAppCheckAsync();
    co_await Breathe(300);
    if (run != latestRun) co_return;

    ReportLaunchStep(3);
    ToProgress += 20;
    co_await Breathe(500);
    ReportAppLaunched();
    // A failed download ends the run with hasEnded still false, so Update stays on the loading
    // screen until a Restart gets through.
    if (!co_await ResVersionUpdateAsync()) co_return;
    co_await StartPackage(run);
    if (run != latestRun) co_return;

    ReportLaunchStep(4);
    co_await Breathe(300);
    // Both lines test the number, because a Restart may come during the pause or while the tables
    // load.
    if (run == latestRun) co_await LoadConfigs(run);
    if (run == latestRun) StartServices();
}

void Launching::Prepare() {
    // All three go back together: with hasEnded left over from an earlier run, Update would treat
    // this one as finished.
    ToProgress = progress = 0;
    hasEnded = false;
    HostDevice& device = Outside<HostDevice>();
    LocalizationManager::Instance().MatchLanguage();
    LocaleConfigManager::Instance().LoadBakLocale();
    GetStorage<StorageGlobal>().LastLoginVersion = device.Facts().versionCode;
    // Settled before the resource update and the package start, which both ask for OfflineMode.
    if (device.Reach() == Reachability::None) VersionManager::Instance().StartOfflineMode();

    if (IsHurried()) return PrivacyModel::Instance().SetPrivacyAgreed(true);
    // The window gets a function to ask and not a number, so it follows Update by itself: progress
    // 45 is shown as 0.45. The function holds this object, which must live as long as it is
    // called.
    UILoadingController::Show([this] { return UILoadingController::LoadingData{progress / FullProgress}; });
    UILoadingController::SetStep(UILoadingController::LoadingStep::Launching);
}

Task<> Launching::StartPackage(int run) {
    VersionManager& versions = VersionManager::Instance();
    bool isInstalled = co_await ZupRes::InitAsync(versions.OfflineMode || versions.ProtectMode);
    // The package has started once, for all runs. Who has pressed Retry wants it tried now.
    if (!isInstalled && run > 1) isInstalled = co_await ZupRes::RetryInstallDownload();
    // Tested before the window is opened, so that an outdated run shows no error over the newer
    // one.
    if (run != latestRun) co_return;
    if (!isInstalled || !ZupRes::Ready()) UINetworkErrorController::Open();
    if (isInstalled) co_return;
    // Tries again every 3 seconds, without a limit, until the package is installed or a newer run
    // takes over.
    while (!isInstalled) {
        co_await RealSeconds(InstallRetrySeconds);
        if (run != latestRun) co_return;
        isInstalled = co_await ZupRes::RetryInstallDownload();
    }
    UIManager::CloseWindow<UINetworkErrorController>();
}

// Loads the tables one after another; only the map tables are awaited, and they report their
// shares of the bar as they go.
Task<> Launching::LoadConfigs(int run) {
    LocalizationManager::Instance().MatchLanguage();
    CFConfigManager::Instance().InitConfigs();
    GameConfigManager::Instance().InitConfigs();
    WorldConfigManager::Instance().InitConfigs();
    ConflictDialogManager::Instance().InitConfigs();
    AdjustLevelConfigManager::Instance().InitConfigs();
    StartHooks::InitFAQConfigs();
    StartHooks::InitVideoRandomBuffConfigs();
    NPCConfigManager::Instance().InitConfigs();
    AvatarConfig::Init();

    // A share may arrive after a Restart has set ToProgress back to 0. That of an outdated run
    // counts as 0, or the new bar would run ahead.
    auto addProgress = [this, run](float share) { ToProgress += run == latestRun ? share : 0; };
    bool isSlowDevice = !IsHurried() && QualityMgr::Instance().Level <= QualityMgr::QualityLevel::Medium;
    co_await MapConfigManager::Instance().InitConfigs(addProgress, isSlowDevice);

    LocaleConfigManager::Instance().InitConfigs();
    StartHooks::InitDollConfigs();
    StartHooks::InitSurnameConfigs();
    DecorationConfigManager::Instance().InitConfigs(false);
    GameGuideConfigManager::Instance().InitConfigs();
}

// All within one frame, so the bar sees only the sum.
void Launching::StartServices() {
    bool asksServer = LaunchPlan::Instance().AsksServer;
    ReportLaunchStep(5);
    InitIAP();
    ReportLaunchStep(6);
    StartConfigHub();
    AccountManager::Instance().Init();
    ReportLaunchStep(7);
    // The flag is captured by value, so the callback can also come after this method has returned.
    LocalizationManager::Instance().CheckLanguage([asksServer] {
        if (asksServer) GMSettingModel::Instance().Fetch();
    });
    ReportLaunchStep(8);
    if (asksServer) StartHooks::GetUpdateInfo();
    ReportLaunchStep(9);
    RedPointCenter::Instance().Init();
    VelmoraNativeBridge::InitSound("Export/Audios/Sound");

    ReportLaunchStep(10);
    // A Restart comes through here again, and the managers made by an earlier run are kept.
    if (!MyMain::myGame().ObjectPoolMgr) MyMain::myGame().InitManagers();
    ResourcesManager::Instance().GetSpriteVariant("CommonGameAtlas", "Common_Button_Green_3");  // for its atlas
    StartHooks::InitAdLogic();
    ReportLaunchStep(11);
    // Set and not added, so the bar can fill whatever the shares came to. hasEnded follows when
    // all services have been started.
    ToProgress = FullProgress;
    hasEnded = true;
}

// The bar moves a tenth of the gap each frame, but at least 0.1, or 0.02 when the gap is under
// 0.5. A gap of 30 gives a step of 3, one of 0.8 gives 0.1, and one of 0.1 gives 0.02. Once the
// run has ended it moves 2 a frame, so from 40 it is full after 30 frames.
void Launching::Update() {
    float gap = ToProgress - progress;
    if (gap > 0) {
        float step = hasEnded ? 2 : std::max(gap * 0.1f, gap < 0.5f ? 0.02f : 0.1f);
        progress = IsHurried() ? ToProgress : std::min(progress + step, FullProgress);
    }
    // A plan that stops before the login keeps the game here with a full bar.
    if (hasEnded && progress >= FullProgress && !LaunchPlan::Instance().StopsBeforeLogin)
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
}

}  // namespace launch
