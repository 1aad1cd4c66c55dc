/*
 * Starts services in two steps: Init creates or loads what others build on, and Start applies
 * settings or switches to offline mode. The classes hold hardly any state of their own and pass
 * the work on to singletons, so what counts here is the order of the calls.
 */
#include "game/launch/start_up_systems.h"

#include "engine/ui/input.h"
#include "game/account/account_manager.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/plugins/sdk.h"
#include "game/assets/download_manager.h"
#include "game/assets/resources_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/table_manager.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/component_subject.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/core/utils/utils.h"
#include "game/framework/systems/network_sub_system.h"
#include "game/live/ended_events.h"
#include "game/save/storage_manager.h"
#include "game/services/set_model.h"

namespace launch {

void SDKManagerPack::Init() {
    node = SceneObjectFactory::Create("framework::SDKManagerPack");
    // The loader may already exist, and then it is kept instead of adding a second one.
    if (!ResourcesManager::Existing()) node->Add<ResourcesManager>();
    node->Add<ComponentSubject>();
    TableManager::Instance().InitLocation(TableManager::GlobalTables);
    analytics::SDK::GetInstance().Initialize(false);
    BIManager::Instance();
    // The answer may come long after Init has returned, so the callback holds a Ref instead of a
    // bare this.
    Utils::GetADIDByPlatformAsync([self = Ref(this)](const Text& id, bool trackingEnabled, const Text& error) {
        self->GetID(id, trackingEnabled, error);
    });
    DownloadManager::Instance().SetMaxDownloadsCount(1);
}

void SDKManagerPack::Start() {
    if (!NetworkSubSystem::Instance().UseNetwork()) VersionManager::Instance().StartOfflineMode();
}

void SDKManagerPack::Release() { SceneObjectFactory::Destroy(node); }

void SDKManagerPack::GetID(const Text& advertisingId, bool trackingEnabled, const Text& error) {
    // Stored whatever the error says; the error itself goes only to the log.
    AdvertisingId = advertisingId;
    DebugUtil::Log("advertisingId {0} {1} {2}", advertisingId, trackingEnabled, error);
}

void GameSettingSubSystem::Start() { Input::Current().multiTouch = true; }

void StorageSubSystem::Init() {
    StorageManager::Instance().Init(GameRoots());
    live::ForgetEndedEvents();
}

void CookingSubSystem::Start() {
    LocalizationManager::Instance().MatchLanguage();
    // AccountSubSystem calls the same Init, so it has to bear a second call when both subsystems
    // run.
    account::AccountManager::Instance().Init();
    services::SetModel::Instance().Init();
    IsInit = true;
    // Switched off last, so that the steps above still run under the loader's earlier setting.
    ResourcesManager::Instance().alwaysCache = false;
}

void AccountSubSystem::Init() { account::AccountManager::Instance().Init(); }

}  // namespace launch
