/*
 * Runs the screen of a level: it sets up its parts for each attempt, watches for the end, and
 * decides who may pause. Init must come first, since it picks the bar whose clock, target and
 * combo the other methods use. ShowLevelTarget then leads through the target window and the buff
 * notices to StartGame. From there Tick has the level judged until it runs out or is accomplished,
 * and both ways end in EndGame. Most calls from the level are only handed on to the part
 * concerned.
 */
#include "game/cooking/screens/game_ui_controller.h"

#include "game/account/windows/choose_progress_controller.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/game_guide_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/screens/accomplish_hint_controller.h"
#include "game/cooking/screens/boost_icons.h"
#include "game/cooking/screens/combo_bars.h"
#include "game/cooking/screens/effect_flights.h"
#include "game/cooking/screens/event_widgets.h"
#include "game/cooking/screens/fail_warnings.h"
#include "game/cooking/screens/food_boost_buttons.h"
#include "game/cooking/screens/level_clock.h"
#include "game/cooking/screens/level_end_rule.h"
#include "game/cooking/screens/level_pause_base_controller.h"
#include "game/cooking/screens/level_target_controller.h"
#include "game/cooking/screens/score_flights.h"
#include "game/cooking/screens/target_bar.h"
#include "game/core/device/device.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/my_main.h"
#include "game/progress/extra_mode_manager.h"
#include "game/store/store_ui_model.h"
#include "game/ui/animation_utils.h"
#include "game/ui/notice_controller.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr int VeryFirstLevelId = 1011;
constexpr int LevelsWithoutPauseButton[] = {VeryFirstLevelId, 1021, 1031};

// --- opening and closing ---------------------------------------------------------------------------------------------

Ref<GameUIController> GameUIController::Open() {
    return UIManager::OpenWindow<GameUIController>("Cooking/GameUI/GameUI");
}

void GameUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = fadesOut = false;
    view.Bind(node);
    // These parts serve both bars and are added once; clock, target and combo belong to a bar and
    // come from ChooseBar. EventWidgets and FoodBoostButtons look for EffectFlights on their own
    // node, so it has to be this one.
    flights = node->Add<EffectFlights>();
    eventWidgets = node->Add<EventWidgets>();
    scoreFlights = node->Add<ScoreFlights>();
    foodBoosts = node->Add<FoodBoostButtons>();
    boostIcons = view.buff->Add<BoostIcons>();
    // OnClickPauseBtn plays the click itself after its checks, so a refused tap stays silent.
    BindEvent(view.pause, &GameUIController::OnClickPauseBtn, /*playAudio=*/false);
    BindEvent(view.debug, &GameUIController::OnClickDebug);
}

void GameUIController::OnOpenWindow(const UIWindowData&) {
    // Either purchase can change how many boosts there are, so both renew the counts on the
    // buttons.
    for (const EventName& bought : {EventEnum::REFRESH_BOOST_STORE, EventEnum::REFRESH_PURCHASE_STORE})
        EventDispatcher::Instance().AddEventListener(bought, this, &GameUIController::RefreshFoodBoostUI);
}

void GameUIController::OnCloseWindow(bool) {
    flights->Reset();
    EventDispatcher::Instance().RemoveEventListeners(this);
}

void GameUIController::Enabled() { Device::Instance().AddBackButtonCallback(this, &GameUIController::OnBackKey); }

void GameUIController::Disabled() {
    // Existing may give null, so a screen that is disabled after the device has gone has nothing
    // to take back.
    if (Device* device = Device::Existing()) device->RemoveBackButtonCallback(this, &GameUIController::OnBackKey);
}

// --- the start of an attempt -----------------------------------------------------------------------------------------

void GameUIController::Init(Ref<cooking::LevelCollection> levelCollection) {
    LevelCollection = levelCollection;
    // A FinishWithTarget of the last attempt may still be waiting, and would end the new one if it
    // ran on.
    StopRoutines();
    flights->Reset();
    hasAppeared = isFinishing = IsGameEnd = false;

    PlayTopUIAnimation("normal");
    // Has to precede the calls of Init below, as it sets clock, target and combo.
    ChooseBar();
    view.timeUp->SetActive(false);
    // Hides only the button. The back key can still lead to OnClickPauseBtn in these levels.
    view.pause->node->SetActive(std::ranges::count(LevelsWithoutPauseButton, LevelCollection->CopyConfig.LevelId) == 0);
    view.debug->node->SetActive(CanShowDebugUI());

    clock->Init(LevelCollection);
    target->Init(LevelCollection);
    combo->Init(LevelCollection);
    scoreFlights->Init(LevelCollection, target);
    foodBoosts->Init(LevelCollection);
    boostIcons->Init(LevelCollection);
    eventWidgets->Init(LevelCollection, boostIcons);
    // Comes last: it goes through the combo bars and the event widgets, which need their level by
    // then.
    ResetComboUI();
}

void GameUIController::ChooseBar() {
    bool isChallenge = LevelCollection->IsExtraMode();
    view.normalBar->SetActive(!isChallenge);
    view.challengeBar->SetActive(isChallenge);
    if (isChallenge) progress::ExtraModeManager::Instance().ResetLevelContent(LevelCollection->MapId);

    Ref<Node> bar = isChallenge ? view.challengeBar : view.normalBar;
    // A bar keeps its components from one attempt to the next, so they are added only the first
    // time it is used.
    clock = bar->GetOrAdd<LevelClock>();
    target = bar->GetOrAdd<TargetBar>();
    combo = bar->Find("Combo")->GetOrAdd<ComboBars>();
}

void GameUIController::PlayTopUIAnimation(TextView state) { view.animator->Play(state); }

// Starts a chain in which each step calls the next: the target window, the buff notices, then
// StartGame. The level is paused before the window opens and stays so until StartGame resumes it.
void GameUIController::ShowLevelTarget() { Start(OpenLevelTarget()); }

Routine GameUIController::OpenLevelTarget() {
    co_await EndOfFrame();
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    LevelTargetController::Open(LevelCollection, OwnedCall(this, &GameUIController::ShowBuffNotices));
}

void GameUIController::ShowBuffNotices() {
    InLevelEvents::Instance().ShowBuffNotices(*LevelCollection, OwnedCall(this, &GameUIController::StartGame));
}

void GameUIController::StartGame() {
    GameEventDispatcher& bus = GameEventDispatcher::Instance();
    bus.Dispatch(GameEventConst::C_GameResume);
    // True only for the first start after Init. If StartGame runs again in the same attempt, the
    // event isn't sent twice.
    if (!std::exchange(hasAppeared, true)) bus.Dispatch(GameEventConst::C_TopGameUIAppear);
    clock->ShowAddedTime();
    MyMain::myGame().GameGuideMgr->OnGameEvent(
        GuideGameEvent(GameGuideEventTypeEnum::LevelStart, LevelCollection->LevelId));
}

// --- its end ---------------------------------------------------------------------------------------------------------

void GameUIController::Tick(float) {
    // Which save to keep is asked unbidden, and takes its time to answer.
    Ref question = UIManager::GetOpenedWindow<ChooseProgressController>();
    // Repeated each tick while the question is open. That does no harm, since a level that is
    // paused already isn't paused again.
    if (question && question->IsWindowOpened()) AppPaused(true);
    // Without the second condition, a level that is accomplished would start FinishWithTarget anew
    // on each tick.
    if (!IsPause && !isFinishing) RefreshRemainCount();
}

void GameUIController::RefreshRemainCount() {
    int remaining = clock->Refresh();
    // Something left again, such as time added after it had run out, puts an ended level back into
    // play, and the verdict below counts once more.
    if (remaining > 0) IsGameEnd = false;
    LevelVerdict verdict = JudgeLevel({.remaining = remaining,
                                       .isSuccess = LevelCollection->LevelResult.IsLevelSuccess(),
                                       .isFoodFlying = LevelCollection->DeskCtr->IfHasFoodFlying(),
                                       .isBarMoving = target->IsMoving(),
                                       .isBarFull = target->IsFull()});
    // With 0 remaining the verdict can stay the same for many ticks; IsGameEnd lets only the first
    // of them send the end.
    if (IsGameEnd || verdict == LevelVerdict::GoesOn) return;

    MyMain::myGame().GameGuideMgr->OnGuideEnded();
    if (verdict == LevelVerdict::RanOut) EndGame();
    if (verdict == LevelVerdict::Accomplished) Start(FinishWithTarget());
}

Routine GameUIController::FinishWithTarget() {
    // Stays true until the next Init, so the level isn't judged again while the bar, the hint and
    // the end follow one another.
    isFinishing = true;
    co_await target->PlayFinish();
    // A level doesn't end behind its pause window.
    while (IsPause) co_await NextFrame();
    PlayTopUIAnimation("disappear");
    // The hint gets EndGame as its callback, so an accomplished level ends only after it, while
    // one that ran out ends at once.
    AccomplishHintController::Open(LevelCollection, OwnedCall(this, &GameUIController::EndGame));
}

void GameUIController::EndGame() {
    IsGameEnd = true;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

bool GameUIController::TryWaringBeforeFailing(Function<void()> openLastWindowAction,
                                              Function<void()> closeWarningAction, TextView failOrQuit) {
    // The braces fill FailWarning in the order of its fields, so a field put between these would
    // shift the rest.
    return TryOpenFailWarning({LevelCollection, openLastWindowAction, closeWarningAction, failOrQuit});
}

// --- pausing ---------------------------------------------------------------------------------------------------------

void GameUIController::OnClickPauseBtn() {
    // Pauses don't nest: whoever holds the level already would let it run behind the pause window.
    if (!LevelCollection || IsPause || IsGameEnd || UIManager::GetOpenedWindow<AccomplishHintController>()) return;
    // A tutorial or a payment under way also refuses the pause. As with the checks above, the
    // player sees and hears nothing of it.
    if (MyMain::myGame().GameGuideMgr->IsRunning || store::StoreUIModel::Instance().IsPaying) return;

    PlayClickSound();
    CommonUtils::DoScale(view.pause->node);
    // Events are asked first, and a false from them keeps the pause window closed.
    if (ActivityUtils::OnClickPause(*LevelCollection)) LevelPauseBaseController::Open(LevelCollection);
}

// The key goes to the first that claims it: the question about saves or a locked notice swallows
// it, then a tutorial that holds the player, then an open window by way of Back. Only if none
// takes it does it act as the pause button.
void GameUIController::OnBackKey() {
    if (ChooseProgressController::IsOpenWindow() || NoticeController::IsLockSystemBack()) return;
    if (!DoesTutorialHoldPlayer() && !UIManager::Instance().Back()) OnClickPauseBtn();
}

// Acts only on the way out; on the return the pause window stays until the player closes it. The
// very first level is never paused this way.
void GameUIController::AppPaused(bool paused) {
    if (!paused || !LevelCollection || LevelCollection->LevelId == VeryFirstLevelId) return;
    // The level may have no running game yet, so the pointer is tested before its pause is asked
    // for.
    if (LevelCollection->SceneFsmGame && !LevelCollection->SceneFsmGame->IsPause) OnClickPauseBtn();
}

void GameUIController::OnClickDebug() { OpenLevelDebugMenu(*LevelCollection); }

// --- handed on -------------------------------------------------------------------------------------------------------

void GameUIController::OnPrivideFood(Ref<Customer> customer) { scoreFlights->OnProvideFood(*customer); }

void GameUIController::OnCombo(Ref<Customer> customer, int comboCount) { scoreFlights->OnCombo(*customer, comboCount); }

void GameUIController::OnOrderFinish(Ref<Customer> customer) {
    scoreFlights->OnOrderFinish(*customer);
    eventWidgets->OnOrderFinish(*customer);
}

void GameUIController::SetProgressValue(int value) { target->SetProgressValue(value); }

// The bars get the count itself, while the event widgets read their number from the level's
// ComboMgr. That has to be up to date before this call.
void GameUIController::SetComboCount(int count) {
    combo->SetCount(count);
    eventWidgets->OnComboChanged();
}

void GameUIController::SetComboProgressValue(float percent) { combo->SetProgress(percent); }

void GameUIController::ResetComboUI() {
    SetComboCount(0);
    SetComboProgressValue(0);
}

void GameUIController::RefreshFoodBoostUI() { foodBoosts->RefreshCounts(); }
void GameUIController::RefreshBoostIconVisible() { boostIcons->Refresh(); }
void GameUIController::CheckClickEvent(Vec2 localPos) { foodBoosts->CheckClickEvent(localPos); }

void GameUIController::FlySmallFoodEffect(Ref<Node> goal, Function<void()> landed) {
    foodBoosts->FlySmallFood(goal, landed);
}

void GameUIController::FlyBigFoodEffect(Function<void()> played) { foodBoosts->ShowBigFood(played); }

void GameUIController::FlyFoodAdventrueEffect(Ref<Node> source, Function<void()> landed) {
    eventWidgets->FlyFoodAdventureCoin(source, landed);
}

// These nodes belong to the bar that Init chose or to its parts. Ask only after Init, and anew for
// each attempt, as a challenge uses another bar.
Ref<Label> GameUIController::ProgressText() const { return target->ProgressText(); }
Ref<Node> GameUIController::FlyGoalTS() const { return target->FlyGoal(); }
Ref<Node> GameUIController::GameTimeIconTs() const { return clock->TimeIcon(); }
Ref<Node> GameUIController::CustomerTS() const { return clock->CustomerIcon(); }
Ref<Node> GameUIController::ComboRootTs() const { return combo->node; }
// Gives the text of the first bar, also while another one shows.
Ref<Node> GameUIController::ComboCountTS() const { return combo->ComboUIs[0].ComboCountText->node; }
Ref<Node> GameUIController::SmallFoodTS() const { return foodBoosts->SmallFood(); }
Ref<Node> GameUIController::BigFoodTS() const { return foodBoosts->BigFood(); }

}  // namespace cooking
