/*
 * Pauses the running play while the player changes music, sound and vibration, goes on or quits
 * the level. OnOpenWindow pauses the play and keeps it in pausedPlay, and OnCloseWindow resumes
 * that same one. The exit button serves twice: its first press only turns the window into a
 * question through ShowConfirm, and the second one leaves. isDone stops presses on the ways out
 * once one of them has been taken.
 */
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"

#include "game/config/texts/localization_manager.h"
#include "game/framework/audio_logic_manager.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/second_game/framework/audio_tool.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/services/brenvik_text.h"
#include "game/services/common_set_model.h"
#include "game/sorting_puzzle/control/play_one_host.h"

namespace sorting_puzzle {

void TessartPauseController::Open(Ref<TessartPlayOneHost> host) {
    // While the window is open a second call does nothing, and its host is dropped.
    if (!IsOpen()) BrenvikQv6Layer::Open<TessartPauseController>("Tessart/TessartPause", Data{host});
}

void TessartPauseController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &TessartPauseController::OnLeave, false);
    BindEvent(view.goOn, &TessartPauseController::OnLeave, false);
    BindEvent(view.exit, &TessartPauseController::OnExit);
    BindEvent(view.music, &TessartPauseController::OnMusic, false);
    BindEvent(view.sound, &TessartPauseController::OnSound, false);
    BindEvent(view.vibration, &TessartPauseController::OnVibration);
}

void TessartPauseController::OnOpenWindow(const UIWindowData& data) {
    host = data.Get<Data>().Host;
    isDone = false;
    view.title->text = LevelTitle();
    ShowConfirm(false);
    RefreshSwitches();
    if ((pausedPlay = PlayOne::GetCurrentActive())) pausedPlay->Pause();
}

void TessartPauseController::OnCloseWindow(bool) {
    // pausedPlay is emptied before Resume, so a second close can't resume it again. It is null
    // when no play was active on opening.
    if (pausedPlay) std::exchange(pausedPlay, nullptr)->Resume();
}

// The switches make room for the warning and the button to go on. Each opening calls this with
// false, so an unanswered question doesn't last into the next one.
void TessartPauseController::ShowConfirm(bool confirms) {
    isConfirming = confirms;
    view.switches->SetActive(!confirms);
    view.warning.node->SetActive(confirms);
    view.goOn.node->SetActive(confirms);
    view.exitText->text = BrenvikText::Localize(confirms ? "Brenvik_Tessart_Quit" : "Brenvik_Tessart_QuitLevelBtn");
    view.warning->text = QuitWarning("Brenvik_Tessart_QuitLevelWarn");
}

Text TessartPauseController::QuitWarning(TextView costsALife) {
    return BrenvikItem::IsLiveInfinite() ? LocalizationManager::Instance().GetLocalizedString("&key.UI_qv_exit_text1")
                                         : BrenvikText::Localize(costsALife);
}

void TessartPauseController::RefreshSwitches() {
    view.musicOff->SetActive(CommonSetModel::Instance().MusicClose());
    view.soundOff->SetActive(CommonSetModel::Instance().SoundClose());
    // Music and sound are kept as "closed", vibration as "active": hence the one negation.
    view.vibrationOff->SetActive(!BrenvikVibration::Active());
}

void TessartPauseController::OnMusic() {
    CommonSetModel::Instance().SetMusicClose(!CommonSetModel::Instance().MusicClose());
    RefreshSwitches();
}

void TessartPauseController::OnSound() {
    CommonSetModel::Instance().SetSoundClose(!CommonSetModel::Instance().SoundClose());
    RefreshSwitches();
}

void TessartPauseController::OnVibration() {
    BrenvikVibration::SetActive(!BrenvikVibration::Active());
    // Comes after the change, so that it runs under the new setting.
    BrenvikVibration::Trigger();
    RefreshSwitches();
}

void TessartPauseController::OnExit() {
    if (isDone) return;
    if (!isConfirming) return LetHastyTapsPass(this), ShowConfirm(true);
    // Taken out of the member before Finish() ends the window. Without a host the way leads
    // straight home.
    Ref<TessartPlayOneHost> level = host;
    Finish();
    level ? level->QuitLevel() : BrenvikEntryModel::BackToBrenvikHome();
}

void TessartPauseController::OnLeave() {
    // isDone is set before the animation starts, so a press on exit while it plays is dropped.
    if (std::exchange(isDone, true)) return;
    AudioLogicManager::Instance().PlaySound("sxf_ui_common_close");
    PlayDisappearAnim();
}

}  // namespace sorting_puzzle
