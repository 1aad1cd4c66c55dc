#include "game/launch/state_launch.h"

#include "engine/outside/device.h"
#include "game/account/account_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/texts/localization_manager.h"
#include "game/framework/my_main.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace launch {

Task<bool> StateLaunch::PreEnterAsync(AnyFsmParam) {
    HostDevice& device = Outside<HostDevice>();
    LocalizationManager::Instance().MatchLanguage();
    GetStorage<StorageGlobal>().LastLoginVersion = device.Facts().versionCode;
    if (device.Reach() == Reachability::None) VersionManager::Instance().StartOfflineMode();
    account::AccountManager::Instance().Init();
    VelmoraNativeBridge::InitSound("Export/Audios/Sound");
    MyMain::myGame().InitManagers();
    co_return true;
}

}  // namespace launch
