/*
 * Shows what a won level has brought: first the verdict on the spoon, then the slider growing from
 * the count before the win to the present one, then the chest if there is one. Open decides
 * whether there is anything to show, Show fills the window and starts Play, and Play either closes
 * it or goes on to OpenChest, after which the claim button closes it. A tap or the back key sets
 * isSkipped, which Play reads while it waits. The caller's `next` runs on closing.
 */
#include "game/events/combo_master/combo_master_reward_controller.h"

#include "game/cooking/level/level_collection.h"
#include "game/events/combo_master/combo_master_reports.h"
#include "game/events/combo_master/combo_master_widgets.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"

namespace events::combo_master {

constexpr float VerdictSeconds = 1.1f, SpoonBarSeconds = 5 / 6.0f, AfterBarSeconds = 0.5f;
constexpr float LidSeconds = 0.4f, RewardPopSeconds = 0.15f;

bool ComboMasterRewardController::Open(Function<void()> next, LevelCollection& level, const Chest* chest) {
    if (!Master().IsActivityOpened() || !Master().IsActivityLevel(level.LevelId, chest)) return false;
    // Asked only without a chest: the win that opens the last chest must still be shown.
    if (!chest && Master().DoesAllChestOpened()) return false;
    if (chest) ReportChestShown(*chest);
    Ref window = OpenOfMaster<ComboMasterRewardController>("ComboMasterReward");
    window->next = next;
    window->Show(level, chest);
    return true;
}

void ComboMasterRewardController::PrivateAwake() {
    isPlayDefaultOpenAudio = false;
    view.Bind(node);
    BindEvent(view.skip, [this] { isSkipped = true; }, false);
    BindEvent(view.claim, &ComboMasterRewardController::Disappear);
}

void ComboMasterRewardController::Show(LevelCollection& level, const Chest* chest) {
    Ref sign = view.sign->Add<ComboMasterInGameSignController>();
    sign->Init(level.LevelId, chest);
    // Silent, because Play sounds the activation itself when there is a spoon.
    sign->OnAddCombo(level.ComboMgr->MaxComboRecord, false);

    bool hasSpoon = Master().GotNewSpoon();
    view.title->SetTerm(hasSpoon ? "UI_combomaster_success" : "UI_combomaster_fail");
    view.spoon->SetActive(hasSpoon);
    view.missed->SetActive(!hasSpoon);
    int goal = Master().GetTargetSpoon(chest);
    // A goal of 0 leaves the slider empty instead of dividing by zero. With 1 spoon before the win
    // and a goal of 2 it starts at 0.5, and Play then fills it to 1.
    view.slider->SetValue(goal ? float(Master().SpoonCountBeforeWin()) / goal : 0);
    view.count->text = Format("{0}/{1}", Master().SpoonCountBeforeWin(), goal);
    if (chest) ShowRewards(view.rewards, chest->Rewards());
    // The chest becomes a plain bool here: its rewards are already laid out, so the routine needs
    // no pointer across its waits.
    Start(Play(goal, chest));
}

Routine ComboMasterRewardController::Play(int goal, bool hasChest) {
    AudioLogicManager& audio = AudioLogicManager::Instance();
    bool hasSpoon = Master().GotNewSpoon();
    Text state = hasSpoon ? "ComboMasterReward_appear" : "ComboMasterReward_fail";
    view.animator->Play(state);
    if (hasSpoon) audio.PlaySound("sfx_combomaster_activated");
    int verdictSound = audio.PlaySound(hasSpoon ? "sfx_combomaster_success" : "sfx_combomaster_fail");
    Seconds verdict(VerdictSeconds);
    // A skip cuts short only this wait of up to 1.1 seconds. The filling of the slider and the
    // pauses after it run in full.
    co_await Until([&] { return isSkipped || verdict.IsOver(); });
    if (isSkipped) audio.StopSoundById(verdictSound);

    view.animator->Play(state + "_showup");
    view.count->text = Format("{0}/{1}", Master().GetPlayerSpoonCount(), goal);
    if (hasSpoon && goal) co_await FillTo(view.slider, float(Master().GetPlayerSpoonCount()) / goal, SpoonBarSeconds);
    co_await Seconds(AfterBarSeconds);
    // With a chest the window stays open until the player claims; without one it closes by itself.
    if (hasChest)
        co_await OpenChest();
    else
        Disappear();
}

Routine ComboMasterRewardController::OpenChest() {
    view.result->SetActive(false);
    view.opening->SetActive(true);
    view.title->SetTerm("UI_combomaster_chest");
    view.animator->Play("ComboMasterReward_open");
    AudioLogicManager::Instance().PlaySound("sfx_combomaster_openbox");
    co_await Seconds(LidSeconds);
    // Counts from 1, so four children give three pops, 0.15 seconds apart.
    for (int shown = 1; shown < view.rewards->ChildCount(); ++shown) {
        AudioLogicManager::Instance().PlaySound("sfx_combomaster_pop");
        co_await Seconds(RewardPopSeconds);
    }
}

bool ComboMasterRewardController::OnBack() {
    // Once the chest is on show there is nothing left to skip, so the back key gets its usual
    // meaning.
    if (view.opening->IsActive()) return UIWindowController::OnBack();
    isSkipped = true;
    return true;
}

// The field is emptied before the callback runs, so whatever it sets off finds no `next` here to
// run again.
void ComboMasterRewardController::OnCloseWindow(bool) { std::exchange(next, {})(); }

}  // namespace events::combo_master
