// A level of the puzzle as the second game sees it, and all that follows a win or a loss: progress, coins, lives,
// continues, windows and reports. It is the host of the level facade PlayOne for as long as it lasts.
#pragma once

#include "game/config/tables/challenge_tables.h"
#include "game/second_game/level/play_one.h"
#include "game/sorting_puzzle/control/game_controller.h"
#include "game/sorting_puzzle/control/tessart_bi.h"

namespace sorting_puzzle {

class TessartHud;

class TessartPlayOneHost final : public Object, public IPlayOneHost {
public:
    static constexpr int NoSettleUpToLevel = 2;  // the first wins have no window

    TessartPlayOneHost(Ref<GameController> controller, Ref<TessartHud> hud);

    // For a level that an earlier run has left while it was played.
    static void ChargeAbandonedLevelOnce();
    int WinCoins() const;
    void QuitLevel();

    IPlayOneLevel Level() const override;
    int LevelId() const override { return ctrl->LevelId; }
    int FailCount() const override;
    PlayOneStatus CurrentStatus() const override;
    List<IdCount> Rewards() const override;

    // The board runs on behind windows.
    void Pause() override {}
    void Resume() override {}
    void Exit() override;  // not while it is played
    void NextLevel() override;
    void Restart() override;
    void GiveUp() override;

    PlayOneFailProgress GetFailProgress() const override;
    bool IsOverSpace() const override { return CurrentStatus() == PlayOneStatus::Failed; }
    int ReviveCount() const override { return attempt.continues; }
    int GetRevivePrice() const override { return reviveRow ? reviveRow->reviveCost : 0; }
    eAdvertiseRe ReviveAdType() const override;
    bool Revive(PlayOneReviveMode mode) override;
    bool IsAdsEnabled(eAdvertiseRe adType) const override;

private:
    // Their numbers are the reasons of the price table.
    enum class ContinueKind { Revive = 1, OrderSlot };
    // From a level's start to its end.
    struct Attempt {
        double startTime = 0;
        int continues = 0;
        int reviveByCoin = 0, reviveByAd = 0, reviveByBooster = 0;
        bool hasEnded = false;
    };

    void OnLevelLoaded();
    void OnBoosterUsed(BoosterKind kind, bool onRevive);
    void OnWon();
    void OnOutcome(PlayStatus status);
    static Task<> AfterShopping(Ref<TessartPlayOneHost> self, void (TessartPlayOneHost::*next)());
    void ShowWin();
    void OnLost();
    bool SelectContinue(ContinueKind kind);
    void OfferContinue();
    void ConfirmFailure();
    void EndInDefeat(TessartBi::EndKind kind);
    void ReportEnd(TessartBi::EndKind kind);
    FailReason Fail() const { return ctrl->Runtime() ? ctrl->Runtime()->Fail : FailReason::None; }
    bool IsOrderSlot() const { return offered == ContinueKind::OrderSlot; }

    Ref<GameController> ctrl;
    Ref<TessartHud> hud;
    Attempt attempt;
    ContinueKind offered = ContinueKind::Revive;
    int rescueSlot = -1;
    std::optional<TableLPReviveConfig> reviveRow;
};

}  // namespace sorting_puzzle
