/*
 * Connects the puzzle's controller with the game around it: lives, coins, level progress, reports,
 * ads and windows. The controller's callbacks drive it: a loaded level starts a new attempt, a win
 * is booked at once, and the outcome opens windows once the board is at rest. A loss leads to an
 * offer to continue, which either resumes the board or ends in defeat. The attempt, with its
 * hasEnded flag, is the state shared by all these paths and keeps a level from being charged
 * twice. The choice made by SelectContinue must stand before the offer, its price or Revive is
 * used.
 */
#include "game/sorting_puzzle/control/play_one_host.h"

#include "engine/scene/engine.h"
#include "game/ads/ad_logic_manager.h"
#include "game/config/table_manager.h"
#include "game/core/debug_util.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/bridge/game_play_bridge.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/brenvik_env.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_res.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/second_game/store/store_window.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/sorting_puzzle/control/tessart_data.h"
#include "game/sorting_puzzle/display/tessart_hud.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"
#include "game/sorting_puzzle/windows/tessart_fail_controller.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"
#include "game/sorting_puzzle/windows/tessart_revive_controller.h"
#include "game/sorting_puzzle/windows/tessart_win_controller.h"

namespace sorting_puzzle {
namespace {

void TakeALife(const Text& reason) {
    // While lives are unlimited, a defeat takes none.
    if (!BrenvikItem::IsLiveInfinite()) BrenvikItem::Cost(BrenvikItem::Life, 1, reason);
}

void GiveCoins(int coins, const Text& reason) {
    if (coins <= 0) return;
    BrenvikItem::Add(BrenvikItem::Coin, coins, reason);
    BrenvikCurrency::NotifyCurrencyChanged(BrenvikItem::Coin);
}

// Who has watched the video that multiplies a win is spared the ad.
void BackToLobby() {
    BrenvikEntryModel::BackToBrenvikHome([hasWatched = PlayOne::IsPlayStarMultiplyAds()] {
        if (!hasWatched) GamePlayBridge::Instance().TryShowInterstitial();
    });
}

}  // namespace

TessartPlayOneHost::TessartPlayOneHost(Ref<GameController> controller, Ref<TessartHud> hud)
    : ctrl(controller), hud(hud) {
    ctrl->LevelLoaded.Add(this, &TessartPlayOneHost::OnLevelLoaded);
    ctrl->Won.Add(this, &TessartPlayOneHost::OnWon);
    ctrl->Outcome.Add(this, &TessartPlayOneHost::OnOutcome);
    ctrl->BoosterUsed.Add(this, &TessartPlayOneHost::OnBoosterUsed);
    PlayOne::SetHost(this);
}

// For a level that was begun and never ended. The report carries no counts and no time, because
// the attempt that held them is gone.
void TessartPlayOneHost::ChargeAbandonedLevelOnce() {
    if (!BrenvikEnv::IsLevelAbandoned()) return;
    TessartBi::LevelEnd(BrenvikEnv::GetCurrentMainLevel(), TessartBi::EndKind::Abandoned, FailReason::None, {}, {}, 0);
    // Read before SetLevelEnd closes the level that the debt belongs to.
    bool owesALife = BrenvikEnv::OwesALife();
    BrenvikEnv::SetLevelEnd();
    if (owesALife) TakeALife("Tessart_Abandon");
}

// --- what the second game asks ---------------------------------------------------------------------------------------

int TessartPlayOneHost::WinCoins() const { return TessartData::WinCoins(LevelId()); }

IPlayOneLevel TessartPlayOneHost::Level() const {
    return {.Id = LevelId(),
            .LevelIndex = LevelId(),
            .Difficulty = 1,
            .RewardIds = {BrenvikItem::Coin},
            .RewardCnts = {WinCoins()}};
}

int TessartPlayOneHost::FailCount() const { return BrenvikEnv::GetFailedTimes(); }

// Reads the rules and not the told outcome, so it says Succeed or Failed while the board is still
// finishing its animations.
PlayOneStatus TessartPlayOneHost::CurrentStatus() const {
    if (!ctrl->Runtime()) return PlayOneStatus::UnStart;
    if (ctrl->Runtime()->Status == PlayStatus::Playing) return PlayOneStatus::Playing;
    return ctrl->Runtime()->Status == PlayStatus::Won ? PlayOneStatus::Succeed : PlayOneStatus::Failed;
}

List<IdCount> TessartPlayOneHost::Rewards() const {
    // OnWon saves the result and the next loaded level clears it; in between the rewards can be
    // read here, otherwise the list is empty.
    return PlayOne::TryGetCachedPlayOneResult().value_or(GameEvent::PlayOneResult()).Rewards;
}

PlayOneFailProgress TessartPlayOneHost::GetFailProgress() const {
    const BoardRuntime* board = ctrl->Runtime();
    if (!board || board->TrucksCompleted == 0) return {};
    // Bays that still hold blocks count as work left. With 3 trucks completed and 5 such bays, the
    // progress is 3 / (3 + 5) = 0.375. Without a completed truck the function has already
    // returned, so the sum is never zero.
    int unfinished = std::ranges::count_if(board->Bays, [](const BayRuntime& bay) { return !bay.Cells.empty(); });
    return {static_cast<float>(board->TrucksCompleted) / (board->TrucksCompleted + unfinished)};
}

// Follows the continue that was selected last, so it has a meaning only after SelectContinue.
eAdvertiseRe TessartPlayOneHost::ReviveAdType() const {
    return IsOrderSlot() ? eAdvertiseRe::PlayOneAddBox : eAdvertiseRe::PlayOneReviveSpace;
}

bool TessartPlayOneHost::IsAdsEnabled(eAdvertiseRe adType) const {
    return GamePlayBridge::Instance().ShouldShowRv(adType);
}

void TessartPlayOneHost::Exit() {
    // Does nothing during play. Leaving a running level goes through QuitLevel, which books the
    // defeat first.
    if (CurrentStatus() != PlayOneStatus::Playing) BackToLobby();
}

// Slides to the next level, so OnLevelLoaded comes only when it has arrived. Restart loads
// directly and gets it at once.
void TessartPlayOneHost::NextLevel() { ctrl->SwitchLevel(BrenvikEnv::GetCurrentMainLevel()); }

void TessartPlayOneHost::Restart() {
    BrenvikEnv::TryAgain();
    ctrl->LoadLevel(LevelId());
}

// --- a level's course ------------------------------------------------------------------------------------------------

// A level that slides in on the way out to the lobby is not begun: the next start would charge it as abandoned.
void TessartPlayOneHost::OnLevelLoaded() {
    if (attempt.hasEnded && BrenvikEntryModel::IsSwitching()) return;
    // Replaces the whole attempt, which clears hasEnded, the number of continues and the revive
    // counts. From here on a defeat costs a life again.
    attempt = {.startTime = Engine::Current().clock.realTime};
    PlayOne::ClearPlayOneResult();
    PlayOne::SetIsPlayStarMultiplyAds(false);
    AdLogicManager::Instance().ClearBrenvikCacheCount();
    BrenvikEnv::SetLevelBegin(BrenvikItem::IsLiveInfinite());
    // Counts attempts from 1: after two failures this start is reported as the third.
    TessartBi::LevelStart(LevelId(), FailCount() + 1);
    TessartObstacleIntro::TryShow(*ctrl);
}

void TessartPlayOneHost::OnBoosterUsed(BoosterKind kind, bool onRevive) {
    // Adds one only for a use on a revive; the flag counts as 0 or 1.
    attempt.reviveByBooster += onRevive;
    TessartBi::BoosterUse(LevelId(), kind, onRevive);
}

// The coins are paid with the progress, so that no kill comes between them. The window only shows them.
void TessartPlayOneHost::OnWon() {
    int level = LevelId();
    // Sets hasEnded while the board is still showing the win, so quitting before the outcome costs
    // no life.
    ReportEnd(TessartBi::EndKind::Win);
    BrenvikEnv::SetLevelEnd();
    GiveCoins(WinCoins(), "LevelReward");
    // A replay of an earlier level pays its coins but leaves progress alone: with the main level
    // at 12, a win on level 9 skips this block.
    if (level >= BrenvikEnv::GetCurrentMainLevel()) {
        BrenvikEnv::SetCurrentMainLevel(level);
        BrenvikEnv::CountLevelProgress();
        TessartBi::PassLevelFirstTime(level);
    }
    // Kept for Rewards, which hands it on until the next level has loaded.
    PlayOne::SavePlayOneResult({.Rewards = {{.Id = BrenvikItem::Coin, .Count = WinCoins()}}});
}

// The board has run on behind the pause window, and perhaps on the way out to the lobby.
void TessartPlayOneHost::OnOutcome(PlayStatus status) {
    if (BrenvikEntryModel::IsSwitching()) return;
    UIManager::CloseWindow<TessartPauseController>();
    if (status == PlayStatus::Lost) AfterShopping(this, &TessartPlayOneHost::OnLost);
    if (status != PlayStatus::Won) return;
    // Levels up to this number go straight on to the next one, without a win window.
    bool hasWindow = LevelId() > NoSettleUpToLevel;
    if (!hasWindow) AudioTool::PlaySound(BrenvikResPath::SfxLevelWin);  // else the window plays it
    AfterShopping(this, hasWindow ? &TessartPlayOneHost::ShowWin : &TessartPlayOneHost::NextLevel);
}

// The board runs on behind the store and its offers, but nothing opens above a player who is buying.
Task<> TessartPlayOneHost::AfterShopping(Ref<TessartPlayOneHost> self, void (TessartPlayOneHost::*next)()) {
    // Looks again in each frame, so going from the store to an offer, or back, keeps the wait
    // going.
    while (UIManager::GetOpenedWindow<BrenvikStoreUIController>() ||
           UIManager::GetOpenedWindow<BrenvikBuyPropNoticeController>())
        co_await NextFrame();
    // The host may be gone after the wait, so the reference is checked before the member is
    // called.
    if (self) (self.Get()->*next)();
}

void TessartPlayOneHost::ShowWin() { TessartWinController::Open(); }

// A place more on the belt if that helps, first for a booster; else an order more; else nothing.
void TessartPlayOneHost::OnLost() {
    // The help is checked first because SelectContinue changes the offer and its price row. A kind
    // without a row in the table is passed over, and the order slot is tried next.
    if (ctrl->ReviveWouldHelp() && SelectContinue(ContinueKind::Revive)) {
        bool hasBooster = ctrl->CanUseBoosterIgnoringStatus(BoosterKind::BeltCapacity) &&
                          TessartBoosters::Count(BoosterKind::BeltCapacity) >= 1;
        // Without a booster, or without a display to show the bar, the usual offer for coins or an
        // ad opens directly.
        if (!hasBooster || !hud) return OfferContinue();
        Ref<TessartPlayOneHost> self = this;
        // Using the booster goes past Revive, so attempt.continues stays the same and the next
        // offer doesn't move to a later price row. If the booster doesn't bring play back, the
        // usual offer follows.
        return hud->ShowNeedSpaceBar([self] { self->ctrl->ReviveWithBooster() ? void() : self->OfferContinue(); },
                                     [self] { self->OfferContinue(); });
    }
    // Remembered because Revive opens this slot later, after the player has accepted. It is
    // negative when no slot would help.
    rescueSlot = ctrl->RescuingOrderSlot();
    if (rescueSlot >= 0 && SelectContinue(ContinueKind::OrderSlot))
        OfferContinue();
    else
        ConfirmFailure();
}

// Its price is that of the last row that has come into force. False when there is none.
bool TessartPlayOneHost::SelectContinue(ContinueKind kind) {
    // nth is the continue now on offer. With rows for times 1, 3 and 5, the fourth continue takes
    // the row for 3. The comparison finds the highest fitting row in whatever order the table has
    // them.
    int reason = static_cast<int>(kind), nth = attempt.continues + 1;
    reviveRow.reset();
    for (const TableLPReviveConfig& row :
         TableManager::Instance().GetTable<TableLPReviveConfig>(TableManager::GlobalTables))
        if (row.reason == reason && row.reviveTime <= nth && (!reviveRow || row.reviveTime > reviveRow->reviveTime))
            reviveRow = row;
    if (!reviveRow)
        DebugUtil::LogError("[Tessart] LPReviveConfig 没有 reason={0}、第 {1} 次的配置，不出这种救法", reason, nth);
    // Set even if no row was found, so callers must go by the answer before they open an offer.
    offered = kind;
    return reviveRow.has_value();
}

void TessartPlayOneHost::OfferContinue() {
    TessartReviveController::Open(IsOrderSlot());
    TessartBi::RelivePop(LevelId(), GetRevivePrice(), attempt.continues + 1, IsOrderSlot(), Fail());
}

// Coins for a continue that doesn't help are given back.
bool TessartPlayOneHost::Revive(PlayOneReviveMode mode) {
    bool byCoin = mode == PlayOneReviveMode::Coin;
    Text reason = IsOrderSlot() ? "Tessart_OrderSlot" : "Tessart_Revive";
    // Checked before any coin is taken, so a late press after the level has ended costs nothing.
    if (!IsOverSpace() || attempt.hasEnded) return false;
    // A price of zero skips the payment. A refused payment returns before the board is touched,
    // and the level stays lost.
    if (byCoin && GetRevivePrice() > 0 && !BrenvikItem::Cost(BrenvikItem::Coin, GetRevivePrice(), reason)) return false;
    // The board says whether play really goes on. If it is still lost, coins are returned and the
    // level ends here, since the controller tells no second outcome that could do it.
    if (!(IsOrderSlot() ? ctrl->ContinueWithOrderSlot(rescueSlot) : ctrl->Revive())) {
        DebugUtil::LogError("[Tessart] {0} 之后仍判负（{1}），直接进失败页", IsOrderSlot() ? "OrderSlot" : "Revive",
                            TessartBi::FailName(Fail()));
        if (byCoin) GiveCoins(GetRevivePrice(), reason);
        ConfirmFailure();
        return false;
    }
    // Raised only after a success, so the next loss looks up the price of the following continue.
    // The price reported below is still the one of this continue, because the row changes only in
    // SelectContinue.
    ++attempt.continues;
    // Continues by an order slot count towards the price but not as revives by coin or ad.
    if (!IsOrderSlot()) ++(byCoin ? attempt.reviveByCoin : attempt.reviveByAd);
    TessartBi::ReliveSuccess(LevelId(), !byCoin, GetRevivePrice(), attempt.continues, IsOrderSlot());
    return true;
}

// Asks once more before the defeat is booked. Cancelling opens the same offer again: kind, slot
// and price row are unchanged.
void TessartPlayOneHost::GiveUp() {
    Ref<TessartPlayOneHost> self = this;
    BrenvikNoticePopup::Show({.Desc = TessartPauseController::QuitWarning("Brenvik_Tessart_LoseLife"),
                              .ConfirmText = BrenvikText::Localize("Brenvik_Tessart_GiveUp"),
                              .CancelText = BrenvikText::Localize("Brenvik_Tessart_KeepPlaying"),
                              .ShowCancel = true,
                              .ShowClose = false,
                              .OnConfirm = [self] { self->ConfirmFailure(); },
                              .OnCancel = [self] { self->OfferContinue(); },
                              .FavoursCancel = true});
}

// The window opens even if the level had ended already; only the booking is skipped then.
void TessartPlayOneHost::ConfirmFailure() {
    EndInDefeat(TessartBi::EndKind::Fail);
    TessartFailController::Open();
}

// Books the defeat before leaving, so the lobby already shows the level as ended and isn't left
// with one to charge later.
void TessartPlayOneHost::QuitLevel() {
    EndInDefeat(TessartBi::EndKind::Quit);
    BackToLobby();
}

// A level that has ended already, as between a win and the next one, costs nothing more.
void TessartPlayOneHost::EndInDefeat(TessartBi::EndKind kind) {
    if (attempt.hasEnded) return;
    // The report goes first, while the attempt and the board still hold this level's numbers. It
    // also sets hasEnded, so a second call stops at the check above.
    ReportEnd(kind);
    BrenvikEnv::SetLevelEnd();
    BrenvikEnv::CountFailedTimes();
    TakeALife("Tessart_Fail");
}

void TessartPlayOneHost::ReportEnd(TessartBi::EndKind kind) {
    attempt.hasEnded = true;
    // Gives the revives as coin, ad, booster: one by coin and two by booster reads "1,0,2". The
    // booster list comes from the controller, whose counts last until the next load. The time is
    // held at 0 or above because a negative number can't be turned into an unsigned one; fractions
    // are cut, so 90.7 becomes 90.
    TessartBi::LevelEnd(LevelId(), kind, Fail(),
                        Format("{0},{1},{2}", attempt.reviveByCoin, attempt.reviveByAd, attempt.reviveByBooster),
                        TessartBi::BoosterList([&](BoosterKind booster) { return ctrl->BoostersUsed(booster); }),
                        static_cast<uint64_t>(std::max(Engine::Current().clock.realTime - attempt.startTime, 0.0)));
}

}  // namespace sorting_puzzle
