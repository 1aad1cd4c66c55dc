/*
 * Runs a level in its kitchen, from entering through retries to leaving. Enter collects the
 * level's data, builds desk, screen, customers and combo around it, preloads, starts listening to
 * the level's events and takes the price last. Update then drives the parts while isInit is set
 * and IsPause is not. A retry resets the same objects in place, and TearDown takes them apart,
 * whether the level ran or failed while it was built.
 */
#include "game/cooking/level/my_tiny_game.h"

#include "engine/assets/template.h"
#include "game/assets/path_manager.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/combo_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_item_pool.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/level_price.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/robot/robot_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_root.h"

namespace cooking {

constexpr float MapMusicVolume = 0.5f;

static Ref<DeskController> CreateDesk(int remoteMapId) {
    // The number is used twice: map 12 is looked up under the prefix as Map12/map12.
    Text path = Format("{0}Map{1}/map{1}", PathManager::CookingTemplatePrefix, remoteMapId);
    Ref<Template> map = ResourcesManager::Instance().LoadResource<Template>(path);
    // Thrown out of Build and Init to Enter, which refunds the boosts and tears down.
    if (!map) throw Error("the kitchen " + path + " is missing");
    return map->Create(UIRoot::Instance().mRoot)->Add<DeskController>();
}

// --- entering --------------------------------------------------------------------------------------------------------

Task<> MyTinyGame::Enter(TinyGameFsmParam enterGameParm) {
    param = std::move(enterGameParm);
    progress::ClientMgr& client = progress::ClientMgr::Instance();
    client.IsLastLevelSuccess = false;
    client.IsDoubleCoin = false;
    LevelHooks::Instance().AttemptBegins();
    ActivityBuffModel::Instance().AddActivityBuff(param);
    // Dropped before Init, so that a failure ahead of Gather cannot refund the boosts of the level
    // played before.
    level = nullptr;
    try {
        // A failure in here refunds the boosts, takes down what was built and goes on to the
        // caller. Boosts are refunded first, while the sheet that knows them is at hand.
        co_await Init();
    } catch (...) {
        if (level) level->LevelResult.RefundBoosts();
        TearDown();
        throw;
    }
    ParseWinStreakBI();
    progress::ExtraModeManager::Instance().ClearLastRunningMapId();
    // Paid only once the level stands, so a start that fails costs no life, ticket or challenge
    // use.
    LevelPrice::PayEntry(*level);
}

Task<> MyTinyGame::Init() {
    LevelHooks::Instance().Entering();
    GameItemPool::Instance().TryInitFoodAdventure();
    AdjustLevelManager::Instance().Clear();
    SetSpeedRatio(1);
    AvatarConfig::ResetRandomNames();
    Gather();
    Build();
    // The game may run on while this waits. isInit is still false, so Update does not tick the
    // parts yet.
    co_await GameItemPool::Instance().PreloadGame(level.get());
    customers->SeatWhoWaitsAlready();

    if (!level->WorldMapConfig->MapMusic.IsEmpty()) PlayMapMusic();
    robotController = std::make_shared<RobotController>();
    robotController->Init(level.get());
    // The handlers use the level, the customers and the combo, so listening begins only when all
    // of them exist.
    Listen();
    SendBiEvent();
    MyMain::myGame().GameGuideMgr->InitGameGuideManager(level.get());
    MyMain::myGame().GameGuideMgr->ResetSpecialGuide(level->LevelId);

    SceneTotalElapseTime = 0;
    IsPause = hasEnded = false;
    // Set after the clock and the flags are reset, because from here on Update, Pause and Resume
    // act on the level.
    isInit = true;
    level->GameUICtr->ShowLevelTarget();
}

void MyTinyGame::Gather() {
    progress::ClientMgr::Instance().PlayLevelId = param.LevelID;
    level = std::make_shared<LevelCollection>(param.LevelID, param.BoostIds, param.ExtralMode, param.ActivityLevelId,
                                              param.ActivityType);
    // The level is already assigned when this throws, so Enter can still refund the boosts it
    // took.
    if (!level->IsPlayable()) throw Error(Format("the tables have no level {0} to play", param.LevelID));

    if (level->IsMainKitchen()) progress::ClientMgr::Instance().SetMainLastFightLevelId(param.LevelID);
    if (level->IsUseActivityTimeline())
        MyMain::myGame().GameGuideMgr->SetGameGuideActionType(GameGuideActionType::Ignore);
    LevelHooks::Instance().Gathered(*level);
    ApplyEventBuffs();
}

// Each is entered before it is set up, so that a failure finds all that there is to tear down.
void MyTinyGame::Build() {
    level->SceneFsmGame = this;
    level->DeskCtr = CreateDesk(level->GetRemoteMapId());
    level->GameUICtr = GameUIController::Open();
    level->DeskCtr->Init(level.get());

    customers = std::make_shared<CustomerManager>();
    // The level gets a plain pointer, while this object owns the manager; the same goes for the
    // combo below.
    level->CustomerMgr = customers.get();
    customers->Init(*level);

    combo = std::make_shared<ComboManager>();
    level->ComboMgr = combo.get();
    combo->Init(level.get());

    GameUIController& screen = *level->GameUICtr;
    // Connected ahead of the screen's Init, which comes last and is handed a level whose desk,
    // customers and combo are in place.
    combo->CountChanged.Add(&screen, &GameUIController::SetComboCount);
    combo->TimeLeftChanged.Add(&screen, &GameUIController::SetComboProgressValue);
    screen.Init(level.get());
}

void MyTinyGame::ApplyEventBuffs() {
    // The buff has to be applied first, because InitActivityBuff asks which boosts are active and
    // copies the answers into the sheet.
    ActivityBuffModel::Instance().ActivedBuff(*level);
    level->LevelResult.InitActivityBuff();
}

void MyTinyGame::Listen() {
    GameEventDispatcher& bus = GameEventDispatcher::Instance();
    // All are registered under this object, so the one RemoveListeners call in TearDown drops them
    // together.
    bus.AddListener(GameEventConst::C_TopGameUIAppear, this, &MyTinyGame::OnTopUIAppear);
    bus.AddListener(GameEventConst::C_GameEnd, this, &MyTinyGame::OnGameEnd);
    bus.AddListener(GameEventConst::C_Combo, this, &MyTinyGame::OnCombo);
    bus.AddListener(GameEventConst::C_OrderFinish, this, &MyTinyGame::OnOrderFinish);
    bus.AddListener(GameEventConst::C_ProvideFood, this, &MyTinyGame::OnProvideFood);
    bus.AddListener(GameEventConst::C_GamePause, this, &MyTinyGame::Pause);
    bus.AddListener(GameEventConst::C_GameResume, this, &MyTinyGame::Resume);
    bus.AddListener(GameEventConst::C_UseBoost, this, &MyTinyGame::OnUseBoost);
    bus.AddListener(GameEventConst::C_UseVideoBoost, this, &MyTinyGame::OnUseVideoBoost);
    bus.AddListener(GameEventConst::C_OrderHalfDone, this, &MyTinyGame::OnOrderHalfDone);
    bus.AddListener(GameEventConst::C_GameReset, this, &MyTinyGame::OnGameReset);
}

void MyTinyGame::PlayMapMusic() const {
    AudioLogicManager::Instance().PlayMusic(GameHelper::GetGameBgmPathByMapId(Level()->MapId), true, MapMusicVolume);
}

// --- running ---------------------------------------------------------------------------------------------------------

Ref<LevelCollection> MyTinyGame::Level() const { return level.get(); }

void MyTinyGame::Update(float deltaTime) {
    if (!isInit || IsPause) return;
    // One scaled step serves the clock and all the parts, which keeps them in step: 0.02 seconds
    // at a ratio of 1.5 become 0.03 for each.
    float dt = gameSpeedRatio * deltaTime;
    SceneTotalElapseTime += dt;
    level->DeskCtr->Tick(dt);
    customers->Tick(dt);
    level->GameUICtr->Tick(dt);
    combo->Tick(dt);
    robotController->Tick(dt);
}

void MyTinyGame::PuaseTouch(bool pause) {
    // Blocks clicks on the desk only; time and customers go on.
    if (isInit) level->DeskCtr->SetAllowClickDesk(!pause);
}

void MyTinyGame::Pause() {
    // Saved before the test, so the streak is kept even when no level is running.
    SaveWinStreakBI();
    if (!isInit) return;
    IsPause = true;
    level->DeskCtr->Pause();
    customers->Pause();
    if (level->GameUICtr) level->GameUICtr->Pause();
    combo->Pause();
}

void MyTinyGame::Resume() {
    // Once hasEnded is set, a resume event cannot set the level going again; only a new attempt
    // clears it.
    if (!isInit || hasEnded) return;
    IsPause = false;
    level->DeskCtr->Resume();
    customers->Resume();
    if (level->GameUICtr) level->GameUICtr->Resume();
    combo->Resume();
}

void MyTinyGame::OnTopUIAppear() { level->GameUICtr->PlayTopUIAnimation("appear"); }

// --- retrying and leaving --------------------------------------------------------------------------------------------

void MyTinyGame::OnGameReset(const List<BoostTypeEnum>& boosts) {
    List<BoostTypeEnum> chosen = boosts;  // they may be those of the window that is closed here
    LevelHooks::Instance().AttemptBegins();
    SetSpeedRatio(1);
    LevelFailedUIController::Close();
    // Holds the old attempt still while its parts are reset one by one; the Resume near the end
    // releases them.
    Pause();
    AvatarConfig::ResetRandomNames();
    progress::ClientMgr::Instance().SetMainLastFightLevelId(level->LevelId);

    // The config is renewed before the level and the parts that depend on it are reset.
    level->ResetLevelConfig(param.ExtralMode);
    level->ResetByGame(std::move(chosen));
    level->DeskCtr->ResetByGame();
    customers->ResetByGame();
    customers->SeatWhoWaitsAlready();
    combo->ResetByGame();
    // Applied after the level's reset, so the grants land on the new attempt, and before the
    // screen is reset.
    ApplyEventBuffs();
    level->GameUICtr->ResetByGame();
    SceneTotalElapseTime = 0;

    if (!level->WorldMapConfig->MapMusic.IsEmpty()) PlayMapMusic();
    SendBiEvent();
    MyMain::myGame().GameGuideMgr->ResetSpecialGuide(level->LevelId);
    LevelPrice::PayRetry(*level);

    // Has to come before Resume, which returns at once while hasEnded is set and would leave the
    // level paused.
    hasEnded = false;
    Resume();
    level->GameUICtr->ShowLevelTarget();
}

void MyTinyGame::Exit() {
    // A second call, or one after a failed start, finds isInit false and does nothing.
    if (!isInit) return;
    TearDown();
    // TearDown keeps the level itself, which is still needed here and for the hook below.
    InLevelEvents::Instance().TellStreaks(level->MapId, &StreakInLevel::ResetSaveWinCount);
    LevelHooks::Instance().Left(*level);
}

// Also of a level that is half built. Its tweens and routines end with those who own them.
void MyTinyGame::TearDown() {
    // Cleared first, so that updates or pauses arriving during the teardown no longer touch the
    // parts.
    isInit = false;
    GameEventDispatcher::Instance().RemoveListeners(this);
    UIManager::CloseWindow<GameUIController>();
    UIManager::CloseWindow<LevelWinUIController>();
    UIManager::CloseWindow<LevelFailedUIController>();
    UIManager::CloseWindow<PauseController>();
    // Either may be missing: a start can fail before the level exists or before its desk is made.
    if (level && level->DeskCtr) level->DeskCtr->TearDown();
    if (robotController) robotController->Exit();
    robotController = nullptr;
    customers = nullptr;

    // Undoes the Ignore that Gather sets for levels on an activity timeline, so it does not last
    // beyond this level.
    MyMain::myGame().GameGuideMgr->SetGameGuideActionType(GameGuideActionType::Normal);
    MyMain::myGame().GameGuideMgr->OnGuideEnded();
    GameItemPool::Instance().ResetPrewarmAnimatorGame();
}

}  // namespace cooking
