/*
 * Ends a level of the challenge, whether won, lost or given up, and leads the player back to the
 * map. The won and lost windows share ShowResult, which silences the level and draws its block.
 * Giving up first passes through the quit warning, whose stored actions decide what opens next:
 * the failed window after the offer to go on, or a second warning after the pause. Progress is
 * settled before the map is entered, because the map draws itself from the model.
 */
#include "game/events/no_die/challenge_results.h"

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/cooking/screens/pause_controller.h"
#include "game/events/no_die/map/challenge_course.h"
#include "game/events/no_die/map/challenge_notices.h"
#include "game/events/no_die/no_die_reports.h"
#include "game/framework/audio_logic_manager.h"

namespace events::no_die {

constexpr float SecondsBeforeHop = 0.85f;

// Returns the course so that the won window can make the chick hop; the failed window ignores it
// and the chick stays put.
static Ref<NoDieChallengeCourseController> ShowResult(UIWindow& window, LevelCollection& level, TextView sound) {
    level.GameUICtr->ResetComboUI();
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound(sound);
    window.FindObj("Root/Title/Text")->Get<Label>()->text = ChallengeLevelTitle(level.ActivityLevelId);
    return NoDieChallengeCourseController::Show(window.FindObj("Root/BG/Course"), level.ActivityLevelId);
}

// --- won -------------------------------------------------------------------------------------------------------------

void NoDieChallengeLevelCompletedUIController::Open(cooking::LevelCollection& won) {
    OpenOfChallenge<NoDieChallengeLevelCompletedUIController>("NoDieChallengeLevelCompletedUI", Ref(&won));
}

void NoDieChallengeLevelCompletedUIController::PrivateAwake() {
    BindEvent("Root/PlayButton", [this] { OnBack(); });
}

void NoDieChallengeLevelCompletedUIController::OnOpenWindow(const UIWindowData& data) {
    LevelCollection = data.Get<Ref<cooking::LevelCollection>>();
    // A win is sent as soon as its window opens, whereas the failed window sends the loss when the
    // player leaves it.
    LevelCollection->LevelResult.SendEvent(false);
    Ref course = ShowResult(*this, *LevelCollection, "sxf_ui_cooking_victory");
    // The chick first rests on the level just won, then hops after 0.85 seconds.
    CallAfter(course, SecondsBeforeHop, &NoDieChallengeCourseController::JumpAni).Unscaled();
}

bool NoDieChallengeLevelCompletedUIController::OnBack() {
    // An egg number of 0 means that no egg follows this level. The reward window opens only for an
    // egg that has rewards; otherwise the map opens and offers the next level.
    int egg = Challenge().EggOfLevel(LevelCollection->ActivityLevelId);
    NoteOutcome(true);
    Disappear();
    if (egg > 0 && !Challenge().RewardsOfEgg(egg).empty())
        NoDieChallengeRewardController::Open(egg, nullptr);
    else
        EnterChallengeMap(true);
    return true;
}

// --- lost ------------------------------------------------------------------------------------------------------------

void NoDieChallengeLevelFailedUIController::Open(cooking::LevelCollection& lost) {
    OpenOfChallenge<NoDieChallengeLevelFailedUIController>("NoDieChallengeLevelFailedUI", Ref(&lost));
}

void NoDieChallengeLevelFailedUIController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.exit, [this] { OnBack(); });
}

void NoDieChallengeLevelFailedUIController::OnOpenWindow(const UIWindowData& data) {
    LevelCollection = data.Get<Ref<cooking::LevelCollection>>();
    ShowResult(*this, *LevelCollection, "sxf_ui_cooking_fail");
    ShowLoss(*view.loss);
    // Has to follow ShowLoss, as it replaces the pass node there: a combo-coins target is shown as
    // a plain coin target.
    if (LevelCollection->LevelResult.PassType == LevelPassType::Combocoins)
        SetPassNode(view.loss->pass, LevelPassType::Coin);
}

bool NoDieChallengeLevelFailedUIController::OnBack() {
    // Leaving this window costs the block: progress returns to the checkpoint before the map is
    // entered. The map is told not to open the start window.
    Challenge().ForceBackToCheckPoint(LevelCollection->ActivityLevelId);
    ReportQuitAnswered(LevelCollection->ActivityLevelId, true);
    NoteOutcome(false);
    LevelCollection->LevelResult.SendEvent(false);
    Disappear();
    EnterChallengeMap(false);
    return true;
}

// --- given up --------------------------------------------------------------------------------------------------------

static void AskWhetherToExit(Ref<LevelCollection> level) {
    // Kept in the warning and run after this function has returned, so it holds its own reference
    // to the level.
    auto exit = [level] {
        UIManager::CloseWindow<PauseController>();
        level->LevelResult.IsSuccess = false;  // the target may have been reached already
        level->LevelResult.SendEvent(true);
        EnterChallengeMap(false);
    };
    OpenOfChallenge<NoDieChallengeExitController>("NoDieChallengeExit", FailWarning{level, {}, exit});
}

// From the pause, giving up asks a second time through AskWhetherToExit. From the offer to go on,
// turning back reopens that offer, and giving up opens the failed window. The actions capture the
// level rather than the local warning, which is gone by the time they run.
void NoDieChallengeQuitController::Open(LevelCollection& level, bool isFromPause) {
    FailWarning warning{.level = &level};
    if (isFromPause) {
        warning.closeWarningAction = [level = warning.level] { AskWhetherToExit(level); };
    } else {
        warning.openLastWindowAction = [level = warning.level] { MoreguestController::Open(level); };
        warning.closeWarningAction = [level = warning.level] { NoDieChallengeLevelFailedUIController::Open(*level); };
    }
    OpenOfChallenge<NoDieChallengeQuitController>("NoDieChallengeQuit", warning);
}

void NoDieChallengeQuitController::ShowStake() {
    int levelId = warning.level->ActivityLevelId;
    FindObj("Root/Title/Text")->Get<Label>()->text = ChallengeLevelTitle(levelId);
    NoDieChallengeCourseController::Show(view.scene->Find("BG/Course"), levelId);
    ReportQuitAsked(levelId);
}

// Only reports the answer; where it leads is decided by the actions stored in Open.
void NoDieChallengeQuitController::OnAnswered(bool givesUp) {
    ReportQuitAnswered(warning.level->ActivityLevelId, givesUp);
}

void NoDieChallengeExitController::PrivateAwake() {
    LeaveWarningWindow::PrivateAwake();
    // Has to come after the base PrivateAwake. Clearing drops whatever was hung on the corner
    // before, so that a tap there runs OnBack and nothing else.
    view.close->clicked.Clear();
    BindEvent(view.close, [this] { OnBack(); });
}

void NoDieChallengeExitController::ShowStake() { ReportExitAsked(warning.level->ActivityLevelId); }

void NoDieChallengeExitController::OnAnswered(bool givesUp) {
    ReportExitAnswered(warning.level->ActivityLevelId, givesUp);
}

}  // namespace events::no_die
