/*
 * Runs the track's window from opening to closing. Each opening draws the boxes and, with a
 * network, the lanes, and then claims the point rewards. After that it takes one path: it plays
 * the granted boxes open, starts the guide while the race is open, or turns to the rank reward
 * once it is not. The boxes must be drawn before the claim, because the animation finds its boxes
 * by comparing the two moments.
 */
#include "game/events/race/windows/race_main_window.h"

#include "game/core/utils/utils.h"
#include "game/events/race/race_reports.h"
#include "game/events/race/windows/race_guide.h"
#include "game/events/race/windows/race_lane.h"
#include "game/events/race/windows/race_notices.h"
#include "game/framework/audio_logic_manager.h"
#include "game/net/api_manager.h"
#include "game/ui/animation_utils.h"
#include "game/ui/rewards/common_get_reward_controller.h"

namespace events::race {

using RaceWindow = ExpressCompeteRankingListMainUIController;

constexpr int PlacesOnThePodium = 3;
constexpr const char* GiftOpensState = "GiftCell1_Complete";

void RaceWindow::OpenMainUI() {
    Saved<bool>& hasSeenRules = Race().GetExpressCompete2021Storage().IsFirstOpenHelp;
    if (*hasSeenRules) return void(OpenOfRace<RaceWindow>("ExpressCompeteRankingListMainUI"));
    // Set before the rules open, since leaving them calls this method again. With the flag still
    // false, the player would get the rules once more instead of the track.
    hasSeenRules = true;
    ExpressCompeteHelpController::Open();
}

void RaceWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.ok, [this] {
        Close();
        if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
    });
    BindEvent(view.help, [this] {
        Close();
        ExpressCompeteHelpController::Open();
    });
    // Kept as it was when the window was made. OnOpenWindow picks its path by it, and IsOver
    // reports the end as soon as the race's state differs from it.
    currentActivityState = Race().CurrentState();
    CountDown(Race());
    EverySecond();
}

void RaceWindow::OnOpenWindow(const UIWindowData&) {
    bool isOnline = APIManager::Instance().HasNetwork();
    view.lanes->SetActive(isOnline);
    view.noNetwork->SetActive(!isOnline);
    // Comes before the claim below, so that boxes about to be granted are still entered in
    // closedGifts and can be played open.
    ShowGifts();
    if (isOnline) ShowLanes();

    // The id is read before the claim, while the reward is still due. The claim itself is made on
    // every opening, whichever branch follows and even without a network.
    int dueId = Race().TryGetScoreRewardID();
    List<UIItemData> granted = Race().GetScoreReward();
    if (currentActivityState == ActivityState::Open && dueId > 0) {
        Start(PlayAnimationGitfBox(dueId, granted));
    } else if (!isOnline) {
        return;  // there are no lanes to explain, and no rank
    } else if (currentActivityState == ActivityState::Open) {
        Start(ExplainOnceItStandsStill());
    } else {
        TryGetRankReward();
    }
}

// It begins to open only when it is seen, which may be late.
Routine RaceWindow::ExplainOnceItStandsStill() {
    co_await Until([this] { return WindowAnimator()->NormalisedTime() >= 1; });
    // The player may have closed the window during the wait, and then there is nothing left to
    // explain.
    if (IsWindowOpened()) ExpressCompeteGuideController::Instance().Init(view.guide, node->LocalScale().x);
}

void RaceWindow::OnCloseWindow(bool) { ExpressCompeteGuideController::Instance().Hide(); }

// --- the lanes -------------------------------------------------------------------------------------------------------

void RaceWindow::ShowLanes() {
    List<ExpressCompete2021PlayerEntry> racers = Race().LookAtTrack();
    uint64_t maxScore = 0;
    for (const auto& racer : racers) maxScore = std::max(maxScore, racer.m_Score);
    // Before anybody has moved, the first lanes show what there is to win.
    bool isAtStart = Race().IsFirstOpenMain || maxScore == 0;

    // Rows are looked up by name, from __TargetPositionRank1 on, until one is missing, so the
    // prefab sets the number of lanes. Rows beyond the last racer are hidden.
    for (int lane = 0; Ref<Node> row = view.lanes->Find(Format("__TargetPositionRank{0}", lane + 1)); ++lane) {
        row->SetActive(lane < racers.size());
        if (lane >= racers.size()) continue;
        const ExpressCompete2021PlayerEntry& racer = racers[lane];
        // A rank earns a box only with points, so a racer at 0 gets boxRank 0 and an empty verge.
        // At the start the first three lanes are the exception and show the boxes of ranks 1, 2
        // and 3.
        int boxRank = racer.m_Score > 0 ? racer.m_RankIndex : 0;
        if (isAtStart && lane < PlacesOnThePodium) boxRank = lane + 1;
        row->Add<ExpressCompeteCellController>()->UpdateData(racer, maxScore, boxRank);
    }
}

// --- the boxes -------------------------------------------------------------------------------------------------------

void RaceWindow::GiftView::ShowOpened() const {
    animator->Play("GiftCell1_Opened");
    box->SetActive(false);
    tick->SetActive(true);
}

void RaceWindow::ShowGifts() {
    // At least 1, because the slider's value and the places of the boxes are divided by it.
    float most = float(std::max<uint64_t>(Race().GetMaxScoreReward(), 1));
    view.slider->SetValue(float(Race().GetCurrTurnTotalScore()) / most);
    List<ExpressCompete2021RewardConfig> rows = RaceTables().ScoreRewards();
    for (int i = 0; i < std::ssize(view.gifts); ++i) {
        const GiftView& gift = *view.gifts[i];
        gift.Root()->SetActive(i < rows.size());
        if (i >= rows.size()) continue;
        // Places the box along the slider, with 0 as its middle. For a width of 400 and a highest
        // level of 1000, the box for 250 points stands at 400 * (0.25 - 0.5) = -100, and the one
        // for 1000 at the right end, 200.
        gift.Root()->SetLocalPosition({view.slider.node->Width() * (rows[i].RewardLevel / most - 0.5f), 0});
        gift.need->text = Utils::FormatNumber(rows[i].RewardLevel);
        // Boxes already granted are shown open at once. The others are kept as pointers into this
        // window's own view, for PlayAnimationGitfBox to go through after the claim.
        if (Race().HasScoreReward(rows[i].Id))
            gift.ShowOpened();
        else
            closedGifts[rows[i].Id] = &gift;
        BindEvent(gift.button,
                  [id = rows[i].Id, place = gift.tipPlace.node] { ExpressCompeteTipsController::Open(id, place); });
    }
}

static void ShowRaceRewards(const List<UIItemData>& granted) {
    CommonGetRewardController::Open(granted, RewardSource::ExpressCompete2021ActivityModel);
}

// Opens the boxes that the claim has just granted, which may be several: those that ShowGifts
// found closed and whose reward the race now has. The items are taken by value, since the routine
// runs on after OnOpenWindow has returned.
Routine RaceWindow::PlayAnimationGitfBox(int rewardId, List<UIItemData> granted) {
    // Held until the routine ends, so OnBack swallows the back key during the animation and until
    // the rewards have been shown.
    TouchLock lock(this);
    List<const GiftView*> opening;
    for (auto [id, gift] : closedGifts)
        if (Race().HasScoreReward(id)) opening.push_back(gift);
    AudioLogicManager::Instance().PlaySound("sfx_endless_box_open");
    for (const GiftView* gift : opening) gift->animator->Play(GiftOpensState);
    // All the boxes play the same state from the same moment, so the length taken from the first
    // cell serves for all of them.
    co_await RealSeconds(CommonUtils::GetAnimTime(view.gifts[0]->animator, GiftOpensState));
    for (const GiftView* gift : opening) gift->ShowOpened();
    ReportScoreRewardShown(rewardId);
    ShowRaceRewards(granted);
}

void RaceWindow::TryGetRankReward() {
    view.schedule->SetActive(false);
    view.buttons->SetActive(false);
    view.over->SetActive(true);
    // The window shows that the race is over even when no reward is due. Only the claim and the
    // reward window are left out.
    if (!Race().IsRankRewardDue()) return;
    List<UIItemData> granted = Race().GetRankReward();
    ReportRankRewardShown(Race().GetCurRank());
    ShowRaceRewards(granted);
}

}  // namespace events::race
