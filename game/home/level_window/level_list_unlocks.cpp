// Keys open the next round, or the next restaurant, before the player's eyes. A round is paid before it is shown, and a
// restaurant after its lock has opened; whenever either is cut short, the next list that is built goes on from the
// save.
#include "engine/ui/pointer.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/core/debug_util.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/my_main.h"
#include "game/home/level_window/level_list_controller.h"
#include "game/home/level_window/level_window_reports.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/extra_mode_manager.h"
#include "game/progress/start/restaurant_utils.h"

namespace home {

// A plain wait beside the "opens" clip, whose end nothing here asks for: a change to the length of
// one needs a change to the other.
constexpr float LockOpeningSeconds = 1.4f;
constexpr float SecondsBetweenNewCells = 0.15f;

// Nothing happens unless the level can be paid for. A round of this restaurant is unlocked at
// once, and OnUnlockNewRound shows it; for another restaurant only the sequence starts here, and
// StartUnlockNewRestaurant unlocks it after the lock has opened.
void LevelListController::TryUnlockNewRound(LevelModel& levelModel) {
    if (!RestaurantUtils::CanPayFor(levelModel)) return;
    if (IsBelonged2CurrentRestaurant(levelModel)) {
        AudioLogicManager::Instance().PlaySound("sfx_ui_levels_unlocklevels");
        return RestaurantUtils::UnlockRoundOf(levelModel);
    }
    const RestaurantModel* next = ClientMgr::Instance().GetRestaurantModel(levelModel.MapId());
    if (!next || !ClientMgr::Instance().HasUnlockRestaurants(next->StaticData->ToggleType)) return;
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_unlocklevels");
    ReportRestaurantKeyBox(levelModel);
    if (ClientMgr::Instance().GetUnlockToggleMapIds(next->StaticData->ToggleType).Contains(levelModel.MapId()))
        roundSequence = Start(StartUnlockNewRestaurant(&levelModel));
}

// Shared by rounds and restaurants. It leaves the key count hidden, so a list that stays needs
// RefreshKeyView afterwards.
Routine LevelListController::OpenLock() {
    view.keyCount->SetActive(false);
    view.opensLevels->SetActive(false);
    view.opensRestaurant->SetActive(false);
    view.opening->SetActive(true);
    view.lock->Play("opens");
    co_await EndOfFrame();  // the window may yet scroll to the chosen level
    Scroll2Key(0);
    co_await Seconds(LockOpeningSeconds);
    view.message->SetActive(false);
}

Routine LevelListController::StartUnlockNewRestaurant(Ref<LevelModel> levelModel) {
    TouchLock lock(this);
    // Set only while the lock opens. A routine stopped in that time leaves it set, with the
    // restaurant still to be unlocked.
    restaurantBeingOpened = levelModel;
    co_await OpenLock();
    restaurantBeingOpened = nullptr;
    EventDispatcher::Instance().DispatchEvent(EventEnum::CLOSE_LEVEL_PROPERY_WINDOW);
    RestaurantUtils::UnlockRestaurantOf(*levelModel);
    roundSequence = {};                                    // showing the new restaurant would stop this very routine
    ExtraModeManager::Instance().ClearLastRunningMapId();  // or the window would stay with the last challenge
    CookingDataUtils::OpenCookingStart(-1);
}

// Cells cover the front of levelModels, so the first model without a cell must be the level just
// unlocked: with 10 cells that is levelModels[10]. A mismatch, or no such model, is logged and
// changes nothing.
void LevelListController::OnUnlockNewRound(const UnlockNewRoundEvent& unlock) {
    int cells = LevelCellControllers.size();
    Ref<LevelModel> first = cells < levelModels.size() ? levelModels[cells] : nullptr;
    if (!first || first->LevelId() != unlock.levelId)
        return DebugUtil::LogError("OnUnlockNewRound: {0} != {1}", unlock.levelId,
                                   first ? ToText(first->LevelId()) : "");
    parm.targetLevelModel = first;
    DeselectCells();
    // A list that is not live does not start the sequence; the level is kept in unseenLevel
    // instead.
    if (IsLive())
        roundSequence = Start(StartGuiderUnlockNewRound(first));
    else
        unseenLevel = first;
}

Routine LevelListController::StartGuiderUnlockNewRound(Ref<LevelModel> unlocked) {
    TouchLock lock(this);
    HidePanels();
    view.newLevels->SetActive(true);
    co_await OpenLock();
    co_await DropNewCells();
    // Left to the end of the routine, the lock would also cover the tutorial, whose cell has to be
    // tapped.
    lock.Release();
    RefreshKeyView();
    co_await StartGuiderAfterUnlockNewRound(unlocked);
}

// Drops cells up to the next key box. If four centres lie in view, those four come with a sound
// and 0.15 s apart, the fifth costs one frame to be found outside, and the rest are made at once
// in silence.
Routine LevelListController::DropNewCells() {
    Ref<Node> viewport = view.scroll->Viewport();
    bool isInSight = true;  // what comes below that needs no waiting for
    for (int i = LevelCellControllers.size(); i < levelModels.size(); ++i) {
        if (levelModels[i]->LevelState == LevelState::KeyBox) break;
        Ref<LevelCellController> cell = CreateLevelCell(levelModels[i]);
        cell->PlayAppearAnimation();
        if (!isInSight) continue;
        // The new cell needs a frame to get its place before its centre can be measured.
        co_await NextFrame();
        isInSight = viewport->LocalRect().Contains(viewport->FromWorld().Point(cell->node->WorldCentre()).XY());
        if (!isInSight) continue;
        AudioLogicManager::Instance().PlaySound("sfx_ui_levels_newlevels");
        co_await Seconds(SecondsBetweenNewCells);
    }
}

Routine LevelListController::StartGuiderAfterUnlockNewRound(Ref<LevelModel> unlocked) {
    constexpr GuideStepEnum Step = GuideStepEnum::E_Select_1031;
    WorldGuideManagerQV3& guide = *MyMain::myGame().WorldGuideQv3;
    bool isTaught = unlocked->LevelId() == int(Step) && unlocked->LevelState == LevelState::Normal;
    // The same win may start the tutorial of upgrades, which has no other chance.
    if (isTaught && !guide.IsFinished(Step) && !FCUpgradeGuider::Instance().IsForceGuideDue(completedLevel)) {
        ReportTutorial(GameEventType::GameEventFteTapUnlockRound);
        co_await EndOfFrame();
        ReportTutorial(GameEventType::GameEventFteHighlightEntry31);
        Ref<LevelCellController> cell = CellOf(unlocked);
        // If the guide is not shown, control falls through to Focus, so the new level is still
        // brought forward.
        if (guide.TryShowGuide({.step = Step,
                                .target = cell->node,
                                .callbackInside = cell->ClickAction(),
                                .isSave = false,
                                .subStep = 2}))
            co_return;
    }
    Focus(unlocked, true);
}

}  // namespace home
