/*
 * Shows a won level, pays it, and leads home by way of the restaurant's box. Open builds the
 * window from the unpaid win, saves, and then gives the window the paid win, which now also holds
 * the box and the challenge's standings. Continue sends the icons flying to their bars, and the
 * first bar to finish or a timer calls Leave. From there the way goes through ShowBox to
 * OnResultSaved. Pendants reach the open window through the static methods, which do nothing or
 * return an empty answer when there is none.
 */
#include "game/cooking/results/win/level_win_ui_controller.h"

#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/results/event_panels.h"
#include "game/cooking/results/result_reports.h"
#include "game/cooking/results/win/extra_model_exp_progress_bar.h"
#include "game/cooking/results/win/level_star_progress_bar_controller.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/extra_mode_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/hasty_taps.h"
#include "game/ui/res_util.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr int IconsOfWinFlight = 3;
constexpr float SecondsToSeeCoinsLand = 1.1f, SecondsToSeeExperienceGrow = 3;
constexpr const char* WinLeavesState = "LevelWinUI_disappear";

void LevelWinUIController::Open(Ref<cooking::LevelCollection> level, const ComboMasterActivityChestConfig* chest) {
    const InLevelEvents& events = InLevelEvents::Instance();
    // A season or a pass that claims the restaurant opens its own window, and nothing below runs,
    // the saving of the win included.
    if (Ref season = events.SeasonDayOf(level->MapId)) return season->OpenWinWindow(*level);
    if (Ref pass = events.ContinuousPassOf(level->MapId)) return pass->OpenSuccessWindow(*level);
    LevelWin win(*level);
    Ref<LevelWinUIController> window;
    // A window that fails to open must not keep the win from being paid. The player is then sent
    // straight home.
    bool isShown = Guarded("the win window", [&] {
        window = UIManager::OpenWindow<LevelWinUIController>("Cooking/LevelFinish/LevelWinUI");
        window->Chest = chest;
        window->Init(level, win);
    });
    win.SaveResult();
    isShown ? window->OnPaid(win) : GoHome(win.HomeParam(true));
}

void LevelWinUIController::Close() {
    if (Ref open = UIManager::GetOpenedWindow<LevelWinUIController>()) open->CloseWindowWithinUIMgr(false);
}

void LevelWinUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
    view.Bind(node);
    node->Add<GivesWayToDescriptions>()->nodes = {view.root};
    BindEvent(view.continueButton, &LevelWinUIController::OnClickCompletedButton);
    BindEvent(view.videoButton, &LevelWinUIController::OnClickRVButton);
}

// Bars, rows and pendants read what there is before the win is paid; the bars count up when its icons land.
void LevelWinUIController::Init(Ref<cooking::LevelCollection> level, const LevelWin& unpaid) {
    LevelCollection = level;
    // A copy of the unpaid win: coins, keys and gems are known, but the box and the challenge's
    // standings are still empty until OnPaid.
    win = unpaid;
    ShowLevel();
    level->IsExtraMode() ? ShowChallengeRewards() : ShowLevelRewards();
    // Guarded on its own, so that a failing event costs only its display, and the window still
    // opens with its rewards.
    Guarded("the events on the win window", [this] {
        AddEventBars();
        ShowEventRows();
        if (!ActivityBuffModel::Instance().IsActivityRestaurant(LevelCollection->MapId)) AddPendants();
        AdjuseVideoPositionType();
    });

    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_victory");
    level->GameUICtr->ResetComboUI();
    ReportFirstLevelWon(level->LevelId);
    if (!win->IsCompletedReunlockLevel) ReportMilestoneWon(level->LevelId);
}

void LevelWinUIController::OnPaid(const LevelWin& paid) {
    win = paid;
    // There is a bar only for a challenge, and it can show its standings only now that the win is
    // saved.
    if (challengeBar) challengeBar->SetData(LevelCollection->MapId, win->Before, win->After);
    Guarded("the streaks on the win window", [this] { ShowComboResultThenStrips(); });
}

// Both functions are taken by value, since the routine outlives the caller's line and would be
// left with dangling references after its first wait.
static Routine CallOnceFree(Function<bool()> isBusy, Function<void()> call) {
    while (isBusy()) co_await NextFrame();
    call();
}

// They wait for the pendants and what those show in place of the buttons. The combo's result would cover that, and a
// strip's description hides the window, which would end a pendant's animation with the buttons still away.
void LevelWinUIController::ShowComboResultThenStrips() {
    // Buttons hidden through RefreshNodeState(false) count as busy too, so a pendant that hides
    // them has to show them again before the streaks can follow.
    auto isBusy = [this] { return IsPendantAnimating() || !view.buttons->IsActive(); };
    Start(CallOnceFree(isBusy, [this] {
        Function<void()> openStrips =
            OwnedCall(this, [this] { Start(OpenStartPanels(view.bars, LevelCollection->LevelId, Chest, 0)); });
        Ref<ComboMasterInLevel> master = InLevelEvents::Instance().ComboMaster.IfOpen();
        if (!master || !master->TryOpenReward(*LevelCollection, Chest, openStrips)) openStrips();
    }));
}

// --- for pendants ----------------------------------------------------------------------------------------------------

bool LevelWinUIController::IsClickContinue() {
    Ref open = UIManager::GetOpenedWindow<LevelWinUIController>();
    return open && open->areButtonsUsed;
}

void LevelWinUIController::RefreshNodeState(bool show) {
    Ref open = UIManager::GetOpenedWindow<LevelWinUIController>();
    if (!open) return;
    const LevelWinView& view = open->view;
    // The root stays active, so what a pendant has put under it remains visible while these parts
    // are away.
    for (Ref<Node> part : List<Ref<Node>>{view.title, view.paper, view.rewards, view.buttons}) part->SetActive(show);
}

Ref<Node> LevelWinUIController::GetLevelRushGiftBoxParentNode() {
    Ref open = UIManager::GetOpenedWindow<LevelWinUIController>();
    return open ? Ref<Node>(open->view.root) : nullptr;
}

void LevelWinUIController::SetLevelRushRewards(const Map<ResourceId, int>& dict) {
    // Kept until the way home, where they are added to the box's rewards.
    if (Ref open = UIManager::GetOpenedWindow<LevelWinUIController>()) open->levelRushRewards = dict;
}

bool LevelWinUIController::IsPendantAnimating() const {
    // Without pendants the answer is no, and nothing holds up the continue button.
    return std::ranges::any_of(pendantMotions, [](const Function<bool()>& isAnimating) { return isAnimating(); });
}

// --- the way home ----------------------------------------------------------------------------------------------------

bool LevelWinUIController::OnBack() {
    if (view.continueButton->interactable) OnClickCompletedButton();
    return true;
}

void LevelWinUIController::OnClickCompletedButton() {
    // The order matters: while a pendant is animating, the press isn't noted and the button can be
    // used again later. Once it is noted, a second press ends here.
    if (IsPendantAnimating() || std::exchange(isContinuePressed, true)) return;
    // Set before the icons fly, so that pendants asking IsClickContinue already hear of the press.
    areButtonsUsed = true;
    view.continueButton->interactable = view.videoButton->interactable = false;
    FlyRewards();
    Start(LeaveSoon());
    ReportWinLeft(LevelCollection->LevelId);
    ReportWayHome();
}

// The bars stay, and go on counting beside the box. The first that has counted up leads on, if nothing has before.
Routine LevelWinUIController::LeaveSoon() {
    // The timer makes sure that the window leaves even when no bar reports an end. A challenge
    // gets 3 seconds and not 1.1, because its experience bar starts only when the icons have
    // landed.
    co_await SecondsOrTap(challengeBar ? SecondsToSeeExperienceGrow : SecondsToSeeCoinsLand);
    Leave();
}

void LevelWinUIController::FlyRewards() {
    auto fly = [this](ResourceId id, const WinRewardView& row, int leftOut = 0) {
        ResUtil::FlyToResBar(HostKind(), id, IconsOfWinFlight, row.icon.node, {}, leftOut);
    };
    if (!challengeBar) {
        // Without coins there is no count to wait for, so the window leaves at once; keys and
        // event icons are still sent off.
        if (LevelCollection->LevelResult.RewardCoins < 1)
            Leave();
        else
            fly(ResourceId::Coin, *view.coins, win->Box.RewardDict.Get(ResourceId::Coin));
        if (win->Keys > 0) fly(win->KeyKind, win->KeyKind == ResourceId::NewKey ? *view.newKeys : *view.keys);
    }
    for (const auto& [name, row] : eventRows) row.reward.fly(row.icon);
    if (!challengeBar) return;

    fly(ResourceId::GachaCoin, *view.gachaCoins);
    // Read after the win was paid, so a win that reaches the top level shows the full bar in place
    // of the motion.
    bool isAtTop = ExtraModeManager::Instance().IsReachMaxLevel(LevelCollection->MapId);
    ExtraModeManager::Instance().FlyToResBar(
        HostKind(), view.experience->icon.node, challengeBar->Icon(), IconsOfWinFlight, view.experience->icon->sprite,
        OwnedCall(this, [this, isAtTop] { challengeBar->UpdateData(true, isAtTop); }));
}

void LevelWinUIController::OnNumberAnimationEnd() {
    // A bar may finish counting for other reasons before the press; that must not close the
    // window.
    if (isContinuePressed) Leave();
}

void LevelWinUIController::Leave() {
    // The timer, the bars and a win without coins can all arrive here, and only the first may play
    // the exit and open the box.
    if (std::exchange(isLeaving, true)) return;
    view.animator->Play(WinLeavesState);
    CallAfter(this, CommonUtils::GetAnimTime(view.animator, WinLeavesState), &LevelWinUIController::ShowBox);
}

void LevelWinUIController::ShowBox() {
    // A target of 0 means that this win brought no box nearer, as on a replay or in a challenge.
    if (win->Box.TargetFinishedLevelNum < 1) return OnResultSaved();
    LevelStarProgressBarController::Open(LevelCollection, win->Box, OwnedCall(this, [this] { OnResultSaved(); }));
}

void LevelWinUIController::OnResultSaved() {
    FsmParamDecoration param = win->HomeParam(true);
    param.RewardFragment = win->Keys;
    param.IsNewKeyLevel = win->Keys > 0 && win->KeyKind == ResourceId::NewKey;
    param.LevelCompletedBoxRewardDict = win->Box.RewardDict;
    // Added to the box's own amounts: 50 coins from the box and 20 from the pendant go home as 70.
    // The sum is made in the parameters, and the win itself stays as it was.
    for (auto [id, count] : levelRushRewards) param.LevelCompletedBoxRewardDict[id] += count;
    Disappear();
    GoHome(param);
}

}  // namespace cooking
