/*
 * Brings the game from a cold start to the login. PreEnterAsync readies the package, loads the
 * config tables and then starts the managers, strictly one step after another, since the steps
 * meet in shared singletons and hand no results on. Once EnterFinish has marked the state as
 * ready, Update hands over to the login state, unless the launch plan holds it back.
 */
#include "game/launch/state_launch.h"

#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/account/ui_network_error_controller.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/version_manager.h"
#include "game/config/conflict_dialog_manager.h"
#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/cf_config_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/config/cooking/world_config_manager.h"
#include "game/config/texts/locale_config_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/framework/my_main.h"
#include "game/framework/red_point_center.h"
#include "game/launch/launch_plan.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace launch {

constexpr int InstallRetrySeconds = 3;

static Task<> StartPackage() {
    VersionManager& versions = VersionManager::Instance();
    bool isInstalled = co_await ZupRes::InitAsync(versions.OfflineMode || versions.ProtectMode);
    if (!ZupRes::Ready()) account::UINetworkErrorController::Open();
    if (isInstalled) co_return;
    // There is no limit on the tries: as long as the download fails, the start waits here, and the
    // configs that come after it aren't loaded.
    while (!isInstalled) {
        account::UINetworkErrorController::Open();  // again, if the player has pressed its button
        co_await RealSeconds(InstallRetrySeconds);
        isInstalled = co_await ZupRes::RetryInstallDownload();
    }
    UIManager::CloseWindow<account::UINetworkErrorController>();
}

// Only the map configs are awaited. The locale configs start when those are done, the others
// before them.
static Task<> LoadConfigs() {
    LocalizationManager::Instance().MatchLanguage();
    CFConfigManager::Instance().InitConfigs();
    GameConfigManager::Instance().InitConfigs();
    WorldConfigManager::Instance().InitConfigs();
    ConflictDialogManager::Instance().InitConfigs();
    AdjustLevelConfigManager::Instance().InitConfigs();
    NPCConfigManager::Instance().InitConfigs();
    cooking::AvatarConfig::Init();
    co_await MapConfigManager::Instance().InitConfigs();
    LocaleConfigManager::Instance().InitConfigs();
}

Task<bool> StateLaunch::PreEnterAsync(AnyFsmParam) {
    HostDevice& device = Outside<HostDevice>();
    LocalizationManager::Instance().MatchLanguage();
    LocaleConfigManager::Instance().LoadBakLocale();
    GetStorage<StorageGlobal>().LastLoginVersion = device.Facts().versionCode;
    // Has to precede StartPackage, which reads OfflineMode as soon as it starts.
    if (device.Reach() == Reachability::None) VersionManager::Instance().StartOfflineMode();
    co_await StartPackage();
    co_await LoadConfigs();
    account::AccountManager::Instance().Init();
    LocalizationManager::Instance().CheckLanguage();
    RedPointCenter::Instance().Init();
    VelmoraNativeBridge::InitSound("Export/Audios/Sound");
    MyMain::myGame().InitManagers();
    co_return true;
}

// In a frame, so that the application's subsystems have started.
void StateLaunch::Update(float) {
    // The tour sets StopsBeforeLogin to hold the game here while it prepares its plan, and clears
    // it when it travels on, so the flag is asked anew in each update.
    if (isReady && !LaunchPlan::Instance().StopsBeforeLogin) MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
}

}  // namespace launch
