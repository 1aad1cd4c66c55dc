/*
 * Settles the save and picks the first screen. A new save gets its starting goods, an old one may
 * be marked for an update reward, and then the progress models start on the result. Last, the
 * launch plan may run a step of its own and name a level to jump into; without a level the
 * decoration state follows.
 */
#include "game/launch/state_login.h"

#include "engine/base/random.h"
#include "engine/outside/device.h"
#include "game/assets/hot_patch_manager.h"
#include "game/assets/version_manager.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/global_config_keys.h"
#include "game/config/global_config_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/framework/user_data_moudule.h"
#include "game/launch/launch_plan.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace launch {

static void WelcomeNewPlayer() {
    GetStorage<StorageGlobal>().BeginnerSignIn.IsOpened = true;
    // Keeps the next login from giving the starting goods again.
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
    progress::EnergyModel::Instance().AddEnergy(tables.GlobalConfig.MaxUserEnergy, reason);
    for (const BoostConfig& boost : tables.BoostConfigs)
        store::StoreUIModel::Instance().AddBoost(boost.Id, boost.InitAmount, reason, true);
}

// An old player who meets this version for the first time is owed its reward.
static void CheckFirstInstall() {
    StorageUpgradeReward& update = GetStorage<StorageGlobal>().UpgradeReward;
    int version = Outside<HostDevice>().Facts().versionCode;
    // Read before Set records the version, or it would look known at once. A save from version 1
    // that opens in version 2 gets false here and, if it has received none yet, a pending reward;
    // at the next login version 2 is known.
    bool isVersionKnown = update.NewUserCheckOnce.Get(version);
    update.NewUserCheckOnce.Set(version, true);
    if (!GetStorage<StorageGlobal>().CommonData.IsOldPlayer) return WelcomeNewPlayer();
    if (!isVersionKnown && !update.RewardReceivedDic.Get(version)) update.PendingUpgradeReward = true;
    VersionManager::Instance().EndProtect();
}

static void JumpToLevel(const TinyGameFsmParam& wanted, std::optional<uint64_t> seed) {
    BookWinsBefore(wanted.LevelID);
    // Seeded before the level is entered, so that what is drawn from the shared generator from
    // then on repeats with the same seed.
    if (seed) SharedRandom() = Random(*seed);
    cooking::GameBIManager::Instance().EnterLevel(wanted.LevelID, false);
    progress::CookingDataUtils::SwitchToCooking(wanted);
}

void StateLogin::EnterFinish() {
    Guarded("the patches could not be loaded", HotPatchManager::Init);
    CheckFirstInstall();
    progress::ClientMgr::Instance().Init();
    progress::ClientMgr::Instance().InitWorldModels();

    LaunchPlan& plan = LaunchPlan::Instance();
    // Taken out of the plan before it runs, so that a second login doesn't repeat it. It follows
    // CheckFirstInstall, so what the tour gives its player comes on top of the starting goods.
    std::exchange(plan.WhenLoggedIn, {})();
    if (auto level = std::exchange(plan.Level, std::nullopt)) return JumpToLevel(*level, plan.Seed);
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, framework::FsmParamDecoration());
}

}  // namespace launch
