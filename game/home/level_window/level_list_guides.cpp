// What follows the opening of the level list: the flight of a key that was just won, then the first-time tutorials.
#include "engine/assets/template.h"
#include "engine/ui/pointer.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/my_main.h"
#include "game/home/level_window/boost_guider.h"
#include "game/home/level_window/level_list_controller.h"
#include "game/home/level_window/level_start_panels.h"
#include "game/home/level_window/level_window_reports.h"
#include "game/progress/client_mgr.h"
#include "game/progress/start/restaurant_utils.h"

namespace home {

constexpr float KeyPauseSeconds = 0.1f, KeyLegSeconds = 25.0f / 60;
// Frame counts for Scroll2Cell, read as sixtieths of a second: FlyKey waits FramesBack / 60.0f,
// about 0.17 s, for the scroll back.
constexpr int FramesToKeyBox = 30, FramesBack = 10;
// Rows of the table of tutorial texts.
constexpr int SayPlayAgain = 401, SayPickStarLevel = 501, SayPlayForStar = 502;

static bool IsStepOpen(GuideStepEnum step) { return !MyMain::myGame().WorldGuideQv3->IsFinished(step); }

// The steps that lead to the first three levels bear their ids.
static bool LeadsTo(GuideStepEnum step, const LevelModel& level, LevelState state = LevelState::Normal) {
    // The state tells two uses of one step apart: for E_Select_1031 StartGuiderTouchCell asks for
    // the key box, while GuideToPlayOf asks for the level once it is Normal.
    return level.LevelId() == int(step) && level.LevelState == state && IsStepOpen(step);
}

// Holds for the configured level alone, once it is passed and the one after it is unlocked. Ids
// are taken to run on: with a setting of 1012, level 1013 must be open.
static bool IsGuiderCollectFrag(const LevelModel& level) {
    int passed = GameConfigManager::Instance().GlobalConfig.SelectStar2LevelPassLevel;
    return level.IsTargetLevelModel(passed) && CommonUtils::IsPassedLevel(passed) &&
           CommonUtils::IsLevelUnlocked(passed + 1) && IsStepOpen(GuideStepEnum::E_CollectFrag);
}

void LevelListController::StartGuider() { guideChain = Start(StartKeyAnimation()); }

// One chain, in which each part starts after the one before it returns: the key flies, any
// unlocking ends, then the tutorials of cells, upgrades and boosts are tried in that order.
Routine LevelListController::StartKeyAnimation() {
    co_await EndOfFrame();
    // Taking the entry out of ClientMgr makes its reward count once; a list opened later without a
    // new entry gets -1 as completedLevel.
    std::shared_ptr<FsmParamDecoration> entry = std::exchange(ClientMgr::Instance().EnterWorldParm, nullptr);
    completedLevel = entry && entry->RewardFragment >= 1 ? entry->RewardCompletedLevelId : -1;
    Ref<LevelCellController> from, box;
    for (Ref<LevelCellController> cell : LevelCellControllers) {
        if (!cell->HoldsLevel()) continue;
        if (!from && cell->LevelModel->IsTargetLevelModel(completedLevel)) from = cell;
        if (!box && cell->LevelModel->LevelState == LevelState::KeyBox) box = cell;
    }
    if (from && box) co_await FlyKey(from, box);

    // No tutorial can be touched while keys open something.
    co_await NextFrame();
    while (roundSequence.IsRunning()) co_await NextFrame();
    // Cells may be added while a co_await is pending, so size() is read anew each time and no
    // iterator is held.
    for (int i = 0; i < LevelCellControllers.size(); ++i) co_await StartGuiderTouchCell(LevelCellControllers[i]);
    co_await FCUpgradeGuider::Instance().StartGuiderForce(completedLevel);
    co_await BoostGuider::StartGuider(state1, SelectedCell());
}

// The list jumps to the won level, the key plays there for one leg, then moves to the box for
// another while the list scrolls along. With the pause that is 0.1 + 0.42 + 0.42, about 0.93 s
// under the lock.
Routine LevelListController::FlyKey(Ref<LevelCellController> from, Ref<LevelCellController> box) {
    TouchLock lock(this);
    Scroll2Cell(from->LevelModel, 0);
    co_await Seconds(KeyPauseSeconds);

    Ref<Node> key = CreateFromTemplate("Prefabs/UI/Cooking/Common/Key", flightLayer);
    Vec3 start = from->GetUnlockedKeyPosition();
    key->SetPosition({start.x, start.y, flightLayer->Position().z});
    Ref collector = key->Add<LevelCollectKeyController>();
    collector->Init(box);
    key->Get<Animator>()->PlayThen("Key_collect", collector, &LevelCollectKeyController::OnKeyCollected);
    // Set for the end of the second leg, 50 frames or about 0.83 s. A change to the legs below
    // must keep to this time, or the key vanishes on its way.
    CallAfter(key, 2 * KeyLegSeconds, &Node::Destroy);
    co_await Seconds(KeyLegSeconds);
    Scroll2Cell(box->LevelModel, FramesToKeyBox);
    MoveTo(key, box->node->Position(), KeyLegSeconds).Ease(Ease::QuadIn);
    co_await Seconds(KeyLegSeconds);

    // The lock ends before the list scrolls on; the routine still waits for that scroll, so no
    // tutorial starts in the midst of it.
    lock.Release();
    // A box that cannot open yet sends the list back to the selected cell; with none selected it
    // stays at the box.
    Ref<LevelCellController> next = box->CanKeyBoxOpen ? box : SelectedCell();
    if (!next) co_return;
    Scroll2Cell(next->LevelModel, FramesBack);
    co_await Seconds(FramesBack / 60.0f);
}

Routine LevelListController::StartGuiderTouchCell(Ref<LevelCellController> cell) {
    using enum GuideStepEnum;
    if (!cell->HoldsLevel()) co_return;
    const LevelModel& level = *cell->LevelModel;
    // At most one step per cell: the first branch that fits wins, and E_None means that none did.
    WorldGuideDataQV3 step{.step = E_None, .isSave = false};
    if (LeadsTo(E_Select_1011, level)) {
        step.step = E_Select_1011;
    } else if (LeadsTo(E_Select_1021, level)) {
        step.step = E_Select_1021;
        ReportTutorial(GameEventType::GameEventFteHighlightEntry21);
    } else if (LeadsTo(E_Select_1031, level, LevelState::KeyBox) && RestaurantUtils::CanPayFor(level)) {
        step.step = E_Select_1031;
    } else if (IsGuiderCollectFrag(level)) {
        // The braces replace the whole struct, so isSave must be given again here or it would fall
        // back to the default of its type.
        step = {.step = E_CollectFrag, .tutorialId = SayPickStarLevel, .isSave = false};
    } else if (IsStepOpen(E_ReUnlockLv) &&
               level.LevelId() == CommonUtils::GetFirstReunlockLevel(ClientMgr::Instance().CurrWorldId)) {
        step = {.step = E_ReUnlockLv, .tutorialId = SayPlayAgain};
    } else if (IsStepOpen(E_UnlockNewRestaurant) && !IsBelonged2CurrentRestaurant(level) && cell->CanKeyBoxOpen) {
        step.step = E_UnlockNewRestaurant;
        ReportTutorial(GameEventType::GameEventFteUnlockMapStart);
    }
    if (step.step != E_None) co_await StartGuiderScroll2Cell(cell, step);
}

Routine LevelListController::StartGuiderScroll2Cell(Ref<LevelCellController> cell, WorldGuideDataQV3 step) {
    co_await EndOfFrame();
    Scroll2Cell(cell->LevelModel, 0);
    // The scroll is given a frame to take effect before the cell's node is handed over as the
    // target.
    co_await EndOfFrame();
    step.target = cell->node;
    step.callbackInside = cell->ClickAction();
    step.subStep = 1;
    MyMain::myGame().WorldGuideQv3->TryShowGuide(step);
}

struct GuideToPlay {
    GuideStepEnum step;
    // Goes on from the subStep 1 of StartGuiderScroll2Cell: E_Select_1031 is 1 at the key box, 2
    // at the new cell and 3 at the play button.
    int subStep;
    bool isSave;
    std::optional<GameEventType> whenShown{}, whenTapped{};
    int tutorialId = -1;
};

static std::optional<GuideToPlay> GuideToPlayOf(const LevelModel& level) {
    using enum GuideStepEnum;
    using Report = GameEventType;
    if (LeadsTo(E_Select_1011, level)) return {{E_Select_1011, 1, true}};
    if (LeadsTo(E_Select_1021, level))
        return {{E_Select_1021, 2, false, Report::GameEventFteHighlightPlayEntry21, Report::GameEventFteTapPlay21}};
    if (LeadsTo(E_Select_1031, level))
        return {{E_Select_1031, 3, false, Report::GameEventFteHighlightPlayEntry31, Report::GameEventFteTapPlay31}};
    if (IsGuiderCollectFrag(level))
        return {{E_CollectFrag, 2, true, Report::GameEventFteTapTier2112, std::nullopt, SayPlayForStar}};
    return std::nullopt;
}

Routine LevelListController::StartGuiderGotoPlay(Ref<LevelModel> model) {
    std::optional<GuideToPlay> guide = GuideToPlayOf(*model);
    if (!guide) co_return;
    co_await EndOfFrame();
    // The panel may have gone during the frame that was waited for.
    if (!state1->IsLive()) co_return;
    ReportTutorial(guide->whenShown);
    // Action and report are held by value, since the tap comes after this routine has ended.
    auto play = [action = state1->PlayAction(), report = guide->whenTapped] {
        action();
        ReportTutorial(report);
    };
    MyMain::myGame().WorldGuideQv3->TryShowGuide({.step = guide->step,
                                                  .target = state1->PlayButton()->node,
                                                  .callbackInside = play,
                                                  .tutorialId = guide->tutorialId,
                                                  .isSave = guide->isSave,
                                                  .subStep = guide->subStep});
}

}  // namespace home
