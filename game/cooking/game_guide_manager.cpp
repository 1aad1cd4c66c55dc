/*
 * Chooses, runs and ends the tutorials of a level, driven by the level's events and by calls to
 * Update. OnGameEvent hands an event to the running step, or else looks for a group that the event
 * may start; InitNewGuide then gathers that group's steps and RunStep begins the first. Update
 * moves on when a step reports that it is finished, and past the last one OnGuideEnded saves,
 * reports and lets the held end actions follow. The tap rules read currentGuideGroup, so nothing
 * is restricted while it is null.
 */
#include "game/cooking/game_guide_manager.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/desk/desk_controller.h"
#include "game/cooking/guide/game_guide_step_executor.h"
#include "game/cooking/guide/tutorial_reports.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/core/settings/small_food_helper.h"
#include "game/framework/my_main.h"
#include "game/guide/guide_widgets.h"
#include "game/guide/teaching.h"
#include "game/guide/ui_guide_portrait_controller.h"

namespace cooking {

static bool IsFailure(const GuideGameEvent& event) {
    return event.GuideEventType == GameGuideEventTypeEnum::LevelFailed;
}

GameGuideManager::GameGuideManager() : widgets(std::make_unique<GuideWidgets>()) {
    EventDispatcher::Instance().AddEventListener(this, &GameGuideManager::OnGameEvent);
}

// Defined here, where GuideWidgets is a complete type: the header only declares it, and the
// unique_ptr could not delete it there.
GameGuideManager::~GameGuideManager() = default;

bool GameGuideManager::HasMask() const { return widgets->mask && widgets->mask->IsShow(); }
bool GameGuideManager::HoldsPlayer() const { return IsRunning && !widgets->IsAside(); }

bool DoesTutorialHoldPlayer() {
    const MyGame& game = MyMain::myGame();
    return UIGuidePortraitController::HoldsPlayer() || (game.GameGuideMgr && game.GameGuideMgr->HoldsPlayer()) ||
           (game.WorldGuideQv3 && game.WorldGuideQv3->HoldsPlayer());
}

void GameGuideManager::ResetSpecialGuide(int currentLevelId) {
    if (Teaching::Instance().IsOff || CommonUtils::IsReunlockLevel(currentLevelId)) return;
    // Clearing the saved state is what lets MayStart accept the group again in Normal mode. A
    // TriggerValue1 that is no number matches no level, since an empty optional equals no int.
    for (const GameGuideGroup& group : GameGuideConfigManager::Instance().GuideGroups)
        if (group.Id == ComboGuideGroupId && ParseInt(group.TriggerValue1) == currentLevelId)
            GameHelper::SaveGameGuide(group.Id, false);
}

// --- choosing --------------------------------------------------------------------------------------------------------

static bool FitsTriggerValue(const GameGuideGroup& group, const GuideGameEvent& event) {
    using enum GameGuideEventTypeEnum;
    std::optional<int> wanted = ParseInt(group.TriggerValue1);
    if (event.GuideEventType == LevelStart) {
        // With TriggerValue1 "1050", side 0 fits level 1050, side 1 fits 1051 and up, side -1 fits
        // 1049 and down. An empty side counts as 0, and a side such as 2 fits nothing.
        int side = ParseInt(group.TriggerValue2).value_or(0);
        if (!wanted) return false;
        return side < 0    ? event.ParamId < *wanted
               : side == 1 ? event.ParamId > *wanted
                           : side == 0 && event.ParamId == *wanted;
    }
    constexpr GameGuideEventTypeEnum Triggers[] = {LevelFailed,   AreaWorkStart,    FoodBurn, DropFood,
                                                   GuideFinished, PopLevelFailedUI, NoTime,   NoCustomer};
    // Types outside this list start nothing, whatever the table says. A value that is neither
    // empty nor a number fits no event.
    return std::ranges::count(Triggers, event.GuideEventType) > 0 &&
           (group.TriggerValue1.IsEmpty() || wanted == event.ParamId);
}

bool GameGuideManager::MayStart(const GameGuideGroup& group, const GuideGameEvent& event) const {
    using enum GameGuideEventTypeEnum;
    // This must stand before the test for Ignore, so that a failure can start its tutorial in each
    // mode, finished before or not.
    if (mode == GameGuideActionType::Unlimit || IsFailure(event)) return true;
    if (mode == GameGuideActionType::Ignore) return false;
    // NoTime and NoCustomer are saved as finished like others, but that doesn't keep them from
    // starting again.
    return event.GuideEventType == NoTime || event.GuideEventType == NoCustomer ||
           !GameHelper::GetGameGuideState(group.Id);
}

bool GameGuideManager::FitsLevel(const GameGuideGroup& group, const GuideGameEvent& event) const {
    // Needs a level: OnGameEvent asks only after isInPlay has found one.
    const CopyConfig& row = level->CopyConfig;
    auto forbids = [&](FailedType mishap) {
        // A level that forbids All forbids each single mishap too.
        return row.MatchFailedType(mishap) || row.MatchFailedType(FailedType::All);
    };
    if (group.FailedType > 0 && !forbids(FailedType(group.FailedType))) return false;
    if (group.PassType > 0 && row.LevelPassType != LevelPassType(group.PassType)) return false;
    // It would teach what loses that level.
    return event.GuideEventType != GameGuideEventTypeEnum::FoodBurn ||
           (!forbids(FailedType::Scorch) && !forbids(FailedType::Throw));
}

// These may start a tutorial even when the game has already ended; other events come too late by
// then.
static bool ExplainsLoss(const GuideGameEvent& event) {
    using enum GameGuideEventTypeEnum;
    return IsFailure(event) || event.GuideEventType == NoTime || event.GuideEventType == NoCustomer;
}

void GameGuideManager::OnGameEvent(const GuideGameEvent& event) {
    if (guideStepExecutor) {
        // The step sees the failure as well, but its end action and the level's end must still
        // follow, so a copy waits for OnGuideEnded.
        if (IsFailure(event)) heldFailures.push_back(event);
        return guideStepExecutor->OnGameEvent(event.GuideEventType, event.ParamId);
    }
    // An event may have waited in the queue while its level ended, or was torn down.
    Ref<MyTinyGame> play = MyMain::myGame().GetTinyGame();
    bool isInPlay =
        level && level->GameUICtr && level->CustomerMgr && (ExplainsLoss(event) || !play || !play->HasEnded());
    if (!Teaching::Instance().IsOff && isInPlay) {
        for (const GameGuideGroup& group : GameGuideConfigManager::Instance().GuideGroups) {
            if (GameGuideEventTypeEnum(group.TriggerType) != event.GuideEventType) continue;
            // Returning from here holds back EndAction and the level's end until OnGuideEnded
            // takes them up again.
            if (MayStart(group, event) && FitsTriggerValue(group, event) && FitsLevel(group, event))
                return InitNewGuide(group, event);
        }
    }
    event.EndAction();
    EndLevelAfter(event);
}

void GameGuideManager::EndLevelAfter(const GuideGameEvent& event) const {
    if (!IsFailure(event)) return;
    Ref<MyTinyGame> play = MyMain::myGame().GetTinyGame();
    // The callers run the end action first, so if that leaves the game paused, it isn't ended
    // here.
    if (play && !play->IsPause) GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

// --- running ---------------------------------------------------------------------------------------------------------

void GameGuideManager::InitNewGuide(const GameGuideGroup& group, const GuideGameEvent& event) {
    widgets->CreateOnce([this](GameGuideTouchMaskEnum result, Vec2 pos) { OnTouchMaskEvent(result, pos); });
    // A copy, because the steps read the event and OnGuideEnded runs its end action long after
    // this call has returned.
    triggerEventData.emplace(event);
    // This and currentGuideSteps point into the lists of GameGuideConfigManager, which must not be
    // filled anew while a tutorial runs.
    currentGuideGroup = &group;
    CurrentGuideId = group.Id;
    currentGuideSteps.clear();
    for (const GameGuideStep& step : GameGuideConfigManager::Instance().GuideSteps)
        if (step.GroupId == group.Id) currentGuideSteps.push_back(&step);
    // Rows with ids 3, 1, 2 run as 1, 2, 3; rows with equal ids keep the table's order.
    std::ranges::stable_sort(currentGuideSteps, {}, &GameGuideStep::StepId);
    currentStepId = 0;
    // Set before RunStep: a group without steps goes straight to OnGuideEnded, which does nothing
    // unless this is true.
    IsRunning = true;
    RunStep();
}

void GameGuideManager::RunStep() {
    if (currentStepId >= currentGuideSteps.size()) return OnGuideEnded();
    widgets->StepAside(false);
    auto step = std::make_shared<GameGuideStepExecutor>(*currentGuideSteps[currentStepId], *level, *triggerEventData);
    // Stored before the step begins, so that events set off by its actions reach it. The local
    // pointer keeps it alive should one of them lead to Reset.
    guideStepExecutor = step;
    step->OnStepBegan(*widgets);
}

// Steps that only act follow each other within a frame: the mask doesn't flicker, and no guest slips in between.
void GameGuideManager::Update() {
    // After the last step, Reset clears the executor, and that ends the loop.
    while (guideStepExecutor && guideStepExecutor->IsFinished()) {
        guideStepExecutor->OnStepEnded();
        ++currentStepId;
        RunStep();
    }
    // Asked anew at each call, so the tutorial comes back by itself once nothing covers the level.
    if (IsRunning && level && level->GameUICtr) widgets->StepAside(IsCovered(*level->GameUICtr->node));
}

// A tap anywhere in the hole means what lies in its middle: no neighbour gets it, and none falls between two stations.
void GameGuideManager::OnTouchMaskEvent(GameGuideTouchMaskEnum result, Vec2) {
    if (!guideStepExecutor) return;
    // The step only notes that it is finished. The mask moves on in Update, so the centre read
    // below still belongs to this step's hole.
    guideStepExecutor->OnTouchMaskEvent(result);
    if (result != GameGuideTouchMaskEnum::Within) return;
    Vec3 meant = widgets->mask->node->ToWorld().Point(widgets->mask->Center());
    // Desk and screen both get the point, each in its own node's space, as the hole may lie over a
    // station or over a button.
    level->DeskCtr->CheckClickEvent(level->DeskCtr->ResponseRoot->FromWorld().Point(meant).XY(), true);
    level->GameUICtr->CheckClickEvent(level->GameUICtr->node->FromWorld().Point(meant).XY());
}

// --- ending ----------------------------------------------------------------------------------------------------------

void GameGuideManager::OnGuideEnded() {
    if (!IsRunning || !level) return;
    if (!triggerEventData) return Reset();
    const GameGuideGroup& group = *currentGuideGroup;
    // Copies, since Reset clears both originals; group stays valid because it lies in the config
    // table.
    GuideGameEvent trigger = *triggerEventData;
    List<GuideGameEvent> failures = heldFailures;
    // Comes before all that follows: an event sent below may start the next tutorial, and a later
    // Reset would wipe it out.
    Reset();

    trigger.EndAction();
    if (!IsFailure(trigger)) GameHelper::SaveGameGuide(group.Id, true);
    // This chains tutorials: a group with TriggerType 34 and TriggerValue1 "7" can start when
    // group 7 ends.
    EventDispatcher::Instance().DispatchEvent(GuideGameEvent(GameGuideEventTypeEnum::GuideFinished, group.Id));
    ReportLevelTutorialEnded(group.Id);
    for (const GuideGameEvent& failure : failures) failure.EndAction();
    // Called once for all failures, as the level has only one end.
    EndLevelAfter(failures.empty() ? trigger : failures.front());
    if (group.IsNeedResetTime) level->SceneFsmGame->ResetSceneTotalElapseTime();
}

void GameGuideManager::Reset() {
    // The switches go back only if a tutorial was running, so a Reset without one leaves the desk
    // as it is.
    if (std::exchange(IsRunning, false) && level && level->DeskCtr) {
        level->DeskCtr->SetAllowClickDesk(true);
        level->DeskCtr->SetAllowDoubleClickDesk(true);
        SmallFoodHelper::Instance().AutomaticGetSmallFoodSwitch = true;
    }
    guideStepExecutor = nullptr;
    widgets->Hide();
    triggerEventData.reset();
    heldFailures.clear();
    currentGuideGroup = nullptr;
    CurrentGuideId = currentStepId = 0;
}

// --- what the player may do ------------------------------------------------------------------------------------------

bool GameGuideManager::IsAreaIdInBlackList(int areaId) const {
    return currentGuideGroup && currentGuideGroup->BlackAreaList.Contains(areaId);
}

std::optional<int> GameGuideManager::OnlyFoodOf(int areaId) const {
    if (!currentGuideGroup) return std::nullopt;
    const GameGuideGroup& group = *currentGuideGroup;
    // The lists pair up by index, and an area beyond the shorter one has no rule: areas 11, 12, 13
    // with foods 101, 103 leave 13 free.
    for (int i = 0; i < std::min(group.AreaList.size(), group.FoodList.size()); ++i)
        if (group.AreaList[i] == areaId) return group.FoodList[i];
    return std::nullopt;
}

bool GameGuideManager::CheckIfCanProvideFood(int areaId, int foodId) const {
    // Without a rule the food is compared with itself, so it passes.
    return OnlyFoodOf(areaId).value_or(foodId) == foodId;
}

bool GameGuideManager::CheckIfCanAddChildFood(int areaId, int childFoodId) const {
    // The rule names a finished dish, so a part passes if it is one of that dish's ingredients.
    // Without a rule or a known dish, each part passes.
    std::optional<int> dishId = OnlyFoodOf(areaId);
    const FoodConfig* dish = dishId ? level->MapConfigSet->GetFoodConfigByFoodId(*dishId) : nullptr;
    return !dish || dish->Ingredients.Contains(childFoodId);
}

}  // namespace cooking
