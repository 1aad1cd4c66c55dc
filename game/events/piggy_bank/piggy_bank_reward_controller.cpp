/*
 * Breaks a full piggy, shows its halves and its gems, and then brings on the next one. The bank
 * moves on before the first window opens, so that window works with the look and the amount taken
 * beforehand. Closing it sends the gems home and, at the end of the flight, raises
 * IsAutoOpenPiggyNewLevel. The end of the count in the main room then calls the second Open, which
 * lowers the flag, shows the new piggy and passes on to the main window.
 */
#include "game/events/piggy_bank/piggy_bank_reward_controller.h"

#include "engine/motion/clip_events.h"
#include "game/core/utils/utils.h"
#include "game/framework/audio_logic_manager.h"
#include "game/ui/res_util.h"

namespace events::piggy_bank {

constexpr int GemsThatFlyHome = 3;

void PiggyBankRewardController::BreakAndShow(PiggyBank& bank) {
    if (!bank.IsFull()) return;
    const PiggyBankActivityConfig* piggy = bank.GetPiggyBankActivityConfig();
    // Taken before the break, which changes the bank's answer. The config pointer still leads to
    // the broken piggy's row.
    PiggyBankState look = bank.GetPiggyBankState();
    bank.RereshPiggy();
    // A free piggy that is still present was not broken, as when no group fits. A paid one isn't
    // tested this way, since the last one follows itself.
    if (piggy->IsFreePiggy() && bank.GetPiggyBankActivityConfig() == piggy) return;
    Guarded("showing a broken piggy", [&] {
        Ref window = UIManager::OpenWindow<PiggyBankRewardController>(bank.GetUIPath() + "/PiggyBankReward");
        window->bank = &bank;
        window->look = look;
        window->Show(piggy->RewardUp);
    });
}

void PiggyBankRewardController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.claim, [this] { OnBack(); });
}

void PiggyBankRewardController::Show(int gems) {
    view.amount->text = Utils::TimesText(gems);
    // Drawn as full whatever the bank holds, which is already the next piggy's share.
    view.piggy->Show(*bank, look, 1);
    view.left->sprite = PiggySprite(*bank, look, "_left");
    view.right->sprite = PiggySprite(*bank, look, "_right");
    view.animator->Play(Format("{0}Open", NameOf(look)));
    AudioLogicManager::Instance().PlaySound("sfx_ui_piggybank_getReward");
}

bool PiggyBankRewardController::OnBack() {
    Close();
    // The bank and the look are copied, since the window is closed before the gems land. After a
    // Best piggy no finer look can follow, so the flag stays down.
    ResUtil::FlyToResBar(ResHostUI::MainUI, ResourceId::Gem, GemsThatFlyHome, view.piggy.node,
                         [bank = bank, look = look] { bank->IsAutoOpenPiggyNewLevel = look != PiggyBankState::Best; });
    return true;
}

// --- the next piggy --------------------------------------------------------------------------------------------------

void PiggyBankRewardGetNewLevelController::Open(PiggyBank& bank) {
    // The flag is lowered even when nothing opens, so one claim brings at most one such window.
    if (!std::exchange(bank.IsAutoOpenPiggyNewLevel, false) || !bank.IsActivityOpened()) return;
    // Who taps while the gems still fly has already met it there.
    if (OpenedWindow<PiggyBankMainController>()) return;
    Ref window =
        UIManager::OpenWindow<PiggyBankRewardGetNewLevelController>(bank.GetUIPath() + "/PiggyBankRewardGetNewLevel");
    window->bank = &bank;
    window->GetItem<PiggyBankStateView>("Root/Piggy")->Show(bank, bank.GetPiggyBankState(), 0);
    HearClipEvent(window.Get(), "StateFinished", &PiggyBankRewardGetNewLevelController::OnBack);
    // At least one piggy has been broken by now, so the look is Better or Best.
    window->node->Get<Animator>()->Play(bank.GetPiggyBankState() == PiggyBankState::Better ? "Better" : "Best");
    AudioLogicManager::Instance().PlaySound("sfx_ui_piggybank_newPiggy");
}

// Reached by the end of the clip as well as by going back, so both lead to the main window.
bool PiggyBankRewardGetNewLevelController::OnBack() {
    Close();
    PiggyBankMainController::Open(*bank, PiggyBankSource::AutoShow);
    return true;
}

}  // namespace events::piggy_bank
