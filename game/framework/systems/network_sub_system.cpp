/*
 * Decides at the start whether the network is usable, and if not, keeps trying until it is. The
 * watch needs two proofs: the API manager must report a network, and the remote version file must
 * load. Only the callback of that load raises the flag, which also ends the watch.
 */
#include "game/framework/systems/network_sub_system.h"

#include "engine/outside/device.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/routine_manager.h"
#include "game/net/api_manager.h"

namespace framework {

constexpr float NetworkWatchSeconds = 3;

void NetworkSubSystem::Init() {
    APIManager::Instance();
    useNetwork = Outside<HostDevice>().Reach() != Reachability::None;
    DebugUtil::Log("use network : {0}", useNetwork);
    if (!useNetwork) RoutineManager::Instance().StartRoutine(WatchForNetwork());
}

Routine NetworkSubSystem::WatchForNetwork() {
    while (!useNetwork) {
        // Waits before the first try as well, since Init has just found no network.
        co_await Seconds(NetworkWatchSeconds);
        if (!APIManager::Instance().HasNetwork()) continue;
        // A routine of its own, so that an error in it doesn't end the watch.
        co_await RoutineManager::Instance().StartRoutine(
            LoadVersionFile([this](bool success) { OnVersionFileLoaded(success); }));
    }
}

Routine NetworkSubSystem::LoadVersionFile(Function<void(bool)> onComplete) {
    return VersionManager::Instance().LoadRemoteVersionFile(onComplete);
}

void NetworkSubSystem::OnVersionFileLoaded(bool success) {
    DebugUtil::Log(" {0}, Online LoadVersionFile result : {1}", "NetworkSubSystem", success);
    // A failed load leaves the flag as it was, so the watch tries again after the next wait.
    if (success) useNetwork = true;
}

}  // namespace framework
