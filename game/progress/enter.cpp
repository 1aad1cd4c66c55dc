// How this room is tied into those below it.
#include "engine/base/calendar.h"
#include "game/account/face_book_sub_system.h"
#include "game/framework/reward_owners.h"
#include "game/live/live_hooks.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/downloads/asset_check_manager.h"
#include "game/progress/energy_model.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/ui/doors.h"

namespace progress {

// The lives may go beyond the maximum, and an amount below 1 is refused by AddEnergy without a
// word here.
static void GrantLives(ResourceId, int amount, const ItemChangeReasonArgs& reason) {
    EnergyModel::Instance().AddEnergy(amount, reason);
}

static void GrantUnlimitedLives(ResourceId, int seconds, const ItemChangeReasonArgs& reason) {
    // The amount comes in seconds and the model wants milliseconds. The test is needed here
    // because SetEnergyUnlimitedTime has none, and a negative amount would shorten the time left.
    if (seconds > 0) EnergyModel::Instance().SetEnergyUnlimitedTime(seconds * SecondMs, reason);
}

// One function serves several boosts, since the id tells the model which of them to extend.
static void GrantUnlimitedBoost(ResourceId id, int seconds, const ItemChangeReasonArgs& reason) {
    UnlimitBuffModel::Instance().SetUnlimitedBuffTime(id, seconds * SecondMs, reason);
}

static void EnterEventDownloads() {
    // The manager is looked up inside each function, so when the hook is used and not when it is
    // entered.
    LiveHooks::GetMapResNeedToDownload.Enter(
        [](int mapId) { return AssetCheckManager::Instance().GetMapResNeedToDownload(mapId); });
    LiveHooks::GetActivityDecoResNeedToDownload.Enter(
        [](EActivityType kind) { return AssetCheckManager::Instance().GetActivityDecoResNeedToDownload(kind); });
    LiveHooks::DownloadFiles.Enter([](const LiveHooks::NeedSet& files, Function<void(bool)> onFinish, bool urgent) {
        return AssetCheckManager::Instance().DownloadFiles(files, onFinish, urgent);
    });
}

void EnterFeature() {
    FaceBookSubSystem::BackToLogin.Enter(&CookingDataUtils::BackToLogin);
    EnterEventDownloads();
    RewardOwners& owners = RewardOwners::Instance();
    owners.Enter(ResourceId::Energy,
                 {GrantLives, [](ResourceId) -> int64_t { return EnergyModel::Instance().EnergyNumber(); }});
    // Granted in seconds, but the amount owned is told in milliseconds.
    owners.Enter(ResourceId::Energy_Infinity,
                 {GrantUnlimitedLives, [](ResourceId) { return EnergyModel::Instance().EnergyUnlimitedLeftTime(); },
                  /*takesAddRes=*/true});
    // These boosts share one pair of functions, which receive the id to tell them apart.
    owners.Enter(
        ResourceId::SupperCook_Unlimite, ResourceId::AutoServe_Unlimite,
        {GrantUnlimitedBoost, [](ResourceId id) { return UnlimitBuffModel::Instance().UnlimitedBuffLeftTime(id); }});
    Doors::LevelWindow.Enter([](int mapId) { CookingDataUtils::OpenCookingStart(mapId); });
}

}  // namespace progress
