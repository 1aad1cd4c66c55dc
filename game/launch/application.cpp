// What the application is made of, each list in the order in which it starts.
#include "game/framework/my_game.h"

#include "game/account/face_book_sub_system.h"
#include "game/assets/background_task_manager.h"
#include "game/assets/custom_download_subsystem.h"
#include "game/avatar/state_dress.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/level/state_tiny_game.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/core/routine_manager.h"
#include "game/deco/deco_manager.h"
#include "game/deco/decoration_sub_system.h"
#include "game/deco/state_chapter_map.h"
#include "game/framework/debug_hooks.h"
#include "game/framework/downloads/download_recorder.h"
#include "game/framework/modules/job_module.h"
#include "game/framework/modules/server_push_module.h"
#include "game/framework/modules/world_moudule.h"
#include "game/framework/scene/render_texture_factory.h"
#include "game/framework/scene/scene_object_pool_manager.h"
#include "game/framework/small_states.h"
#include "game/framework/systems/game_pause_manager.h"
#include "game/framework/systems/network_sub_system.h"
#include "game/framework/systems/notification_subsystem.h"
#include "game/framework/systems/profiler_system.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/state_decoration.h"
#include "game/home/world_guide/world_guide_manager.h"
#include "game/launch/start/state_launch.h"
#include "game/launch/start/state_login.h"
#include "game/launch/start_up_systems.h"
#include "game/launch/state_curtain.h"
#include "game/live/state_activity.h"
#include "game/merge/ads/merge_ad_sub_system.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/model/merge_user_data.h"
#include "game/merge/screens/state_merge_game.h"
#include "game/progress/downloads/level_res_visiter.h"
#include "game/second_game/bridge/state_brenvik_home.h"
#include "game/services/common_set_model.h"
#include "game/services/popup_sub_system.h"
#include "game/services/story_sub_system.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/ui/client_helper.h"

namespace framework {

// The curtain goes to the base as an object at construction, before OnInit has registered
// anything, which is why InitFsm does not list it.
MyGame::MyGame() : Game(std::make_unique<launch::StateCurtain>()) {}

// Each call makes a new game, so a caller that wants to go on with the same one must keep the
// returned Ref.
Ref<cooking::MyTinyGame> MyGame::MakeTinyGame() { return Make<cooking::MyTinyGame>(); }

// The change to Launch comes last: by then the systems and modules are there, and InitFsm has
// registered the state that it asks for. A step moved below it would come too late for whatever
// the launch state uses as it starts.
void MyGame::OnInit() {
    InitSubSystems();
    InitFsm();
    DecorationMgr = Make<deco::DecoManager>();
    ModuleMgr.RegisterAllMoudule();
    Fsm.ChangeState(FsmStateType::Launch);
}

void MyGame::InitSubSystems() {
    // Systems start in the order of these lines, so one that needs another at its start must stand
    // below it. The gameplay group can count on the framework group in the same way.
    SubSystemManager& systems = subSystemManager;
    systems.AddGroup("Framework");
    systems.AddSubSystem<ProfilerSystem>();
    systems.AddSubSystem<RoutineManager>();
    systems.AddSubSystem<launch::RecycleSystem>();
    systems.AddSubSystem<launch::SDKManagerPack>();
    systems.AddSubSystem<RenderTextureFactory>();

    systems.AddGroup("Gameplay");
    systems.AddSubSystem<launch::GameSettingSubSystem>();
    systems.AddSubSystem<GamePauseManager>();
    systems.AddSubSystem<launch::StorageSubSystem>();
    systems.AddSubSystem<launch::CookingSubSystem>();
    systems.AddSubSystem<launch::AccountSubSystem>();
    systems.AddSubSystem<NetworkSubSystem>();
    systems.AddSubSystem<NotificationSubsystem>();
    systems.AddSubSystem<account::FaceBookSubSystem>();
    systems.AddSubSystem<DownloadRecorder>();
    systems.AddSubSystem<CustomDownloadSubsystem>();
    systems.AddSubSystem<services::StorySubSystem>();
    systems.AddSubSystem<progress::LevelResVisiter>();
    systems.AddSubSystem<deco::DecorationSubSystem>();
    systems.AddSubSystem<services::PopupSubSystem>();
    systems.AddSubSystem<guide::GuideSubSystem>();
    systems.AddSubSystem<merge::MergeGuideSubSystem>();
    systems.AddSubSystem<merge::MergeUserData>();
    systems.AddSubSystem<merge::MergeAdSubSystem>();
}

void MyGame::InitFsm() {
    auto add = [this](std::unique_ptr<IFsmState> state) {
        // The type is read before the pointer is moved. Inside one call the order of evaluating
        // arguments is not fixed, so state->Type() written beside std::move(state) could meet a
        // pointer that is already empty. Each state is filed under the type that it names itself,
        // so a new one needs a type of its own.
        FsmStateType type = state->Type();
        Fsm.RigsterState(type, std::move(state));
    };
    add(std::make_unique<launch::StateLaunch>());
    add(std::make_unique<launch::StateLogin>());
    add(std::make_unique<home::StateDecoration>());
    add(std::make_unique<cooking::StateTinyGame>());
    add(std::make_unique<avatar::StateDress>());
    add(std::make_unique<live::StateActivity>());
    add(std::make_unique<StateCG>());
    add(std::make_unique<deco::StateChapterMap>());
    add(std::make_unique<StateTransition>());
    add(std::make_unique<merge::StateMergeGame>());
    add(std::make_unique<sorting_puzzle::StateTessart>());
    add(std::make_unique<second_game::StateBrenvikHome>());
}

void ModuleManager::RegisterAllMoudule() {
    RegisterModule<UserDataMoudule>();
    // The hooks get the manager itself, so what they register stands after the user data and
    // before the world.
    DebugHooks::RegisterDebugModule(*this);
    RegisterModule<WorldMoudule>();
    RegisterModule<JobModule>();
    RegisterModule<ServerPushModule>();
}

void MyGame::InitManagers() {
    // The pool is a singleton and this is just its address, while the managers below are made
    // here. Until this method has run they are unset, and OnUpdate tests those that it calls for
    // that reason.
    ObjectPoolMgr = &SceneObjectPoolManager::Instance();
    BackgroundTaskMgr = Make<BackgroundTaskManager>();
    ClientHelper = Make<ui::ClientHelper>();
    WorldGuideMgr = Make<home::WorldGuideManager>();
    GameGuideMgr = Make<cooking::GameGuideManager>();
    WorldGuideQv3 = Make<cooking::WorldGuideManagerQV3>();
    services::CommonSetModel::Instance().Init();
}

// There are two rhythms here. Decoration and the two cooking guides run in each frame, while the
// modules and the world guide wait until enough time has gathered.
void MyGame::OnUpdate(float deltaTime) {
    if (DecorationMgr) DecorationMgr->Update(deltaTime);
    if (GameGuideMgr) GameGuideMgr->Update();
    if (WorldGuideQv3) WorldGuideQv3->Update();

    elapsed += deltaTime;
    if (elapsed < UPDATE_INTERVAL) return;
    // The modules get the whole time gathered, not the nominal interval. If the interval were 0.1
    // s and frames took 0.04 s, the third frame would pass on 0.12 s and the count would restart
    // from 0, so no time is lost though nothing is carried over. Resetting the count before this
    // call would hand them 0.
    ModuleMgr.Update(elapsed);
    if (WorldGuideMgr) WorldGuideMgr->Update();
    elapsed = 0;
}

}  // namespace framework
