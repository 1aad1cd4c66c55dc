/*
 * Decides whether a restaurant download may begin and tells the player when there is no network.
 */
#include "game/home/restaurants/restaurant_download.h"

#include "engine/outside/device.h"
#include "game/assets/version_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/ui/common_windows.h"

namespace home {

bool CanDownloadRestaurant() {
    VersionManager& versions = VersionManager::Instance();
    // Asking has an effect: protection ends even if the answer turns out to be false.
    if (versions.ProtectMode) versions.EndProtect();
    // Offline mode refuses even when the device has a network.
    return Outside<HostDevice>().Reach() != Reachability::None && !versions.OfflineMode;
}

void TellOfNoNetwork() {
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedString("&key.UI_no_internet_tips")});
}

}  // namespace home
