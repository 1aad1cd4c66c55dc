/*
 * Shows the climb around a level: the start window before it, then success, failure or the offer
 * of another try. StageResultWindow does the common part: it takes the level from the window data,
 * places the climber at the stage being played and lets the subclass begin. Success moves him one
 * stage up, failure back to the first, and the offer leaves him standing until the player decides.
 * Leaving after success or failure sets the flag that reopens the mountain at home; a bought try
 * resets the level in place.
 */
#include "game/events/continuous_pass/level_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/net/messages/purchase_events.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/ui/doors.h"
#include "game/ui/hasty_taps.h"

namespace events::continuous_pass {

// Five stages have four gaps, so a stage is a quarter of the slider: index 2 stands at 0.5 and
// index 4 at 1. Index 5, past the last, would give 1.25, which is why the callers cap it at 1.
constexpr float ShareOfAStage = 1.0f / (PassLevels - 1), UntilTheClimberMoves = 1, ClimbSeconds = 0.5f;

// --- the way ---------------------------------------------------------------------------------------------------------

void StageChain::Created() {
    view.Bind(node);
    OnClick(view.box, this, [this] { TellWhatIsInTheBox(view.box.node); });
}

void StageChain::Show(int index) {
    view.slider->SetValue(std::min(1.0f, index * ShareOfAStage));
    ShowDots(view.dots, index, index);
}

// The dots keep their old state until the slider has arrived; the closing Show then brings them in
// line. For an index of 5 the box plays its clip as the climber sets off.
Routine StageChain::MoveTo(int index) {
    co_await Seconds(UntilTheClimberMoves);
    if (index >= PassLevels) view.box.Its<Animator>()->Play("Finish");
    co_await FillTo(view.slider, std::min(1.0f, index * ShareOfAStage), ClimbSeconds);
    Show(index);
}

// --- before ----------------------------------------------------------------------------------------------------------

void ContinuousPassStartController::Open() {
    // The guide step ends even if the window does not open, so a closed event or a lacking level
    // can't leave the player stuck in it.
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::ContinuousPassButton);
    if (Climb().IsActivityOpened() && Climb().GetShouldPlayLevel())
        OpenOfClimb<ContinuousPassStartController>("UIContinuousEmigratedStart");
}

void ContinuousPassStartController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, &ContinuousPassStartController::Close);
    int next = Climb().GetCurIndex(false);
    view.title->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_ContinuousPass_start_title", next + 1);
    view.chain->Show(next);

    // Targets, boosts and play button share this one model, so it has to exist before they are
    // refreshed. The button is also given the boost row, which must therefore come before it.
    model = std::make_shared<LevelStartModel>(*Climb().GetShouldPlayLevel());
    ClientMgr::Instance().EneterUpgradeShop(Climb().ActivityConfig()->BindMapId);
    levelTargets.emplace(view.targets).Refresh(*model);
    levelBoosts.emplace(view.boosts).Refresh(model, false);
    playButton.emplace(view.play).Refresh(*model, &*levelBoosts);
    // Boosts may be bought while this window is open; the row is filled again from the same model.
    for (const EventName& name : {EventEnum::REFRESH_BOOST_STORE, EventEnum::REFRESH_PURCHASE_STORE})
        EventDispatcher::Instance().AddEventListener(name, this, [this] { levelBoosts->Refresh(model, false); });
    CountDown(Climb());
}

// --- after -----------------------------------------------------------------------------------------------------------

static void PlayOutcome(TextView sound) {
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound(sound);
}

void StageResultWindow::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.button, &StageResultWindow::OnButton);
    LetHastyTapsPass(this);
}

// The level is stored first because Begin uses it. The index is that of the level being played,
// since the save holds 0 meanwhile and would put the climber at the bottom.
void StageResultWindow::OnOpenWindow(const UIWindowData& data) {
    level = data.Get<Ref<LevelCollection>>();
    view.chain->Show(Climb().GetCurIndex(true));
    Begin();
}

void ContinuousPassSuccessController::Begin() {
    level->LevelResult.ReportEnd(false);  // and no events: for others its levels don't count
    PlayOutcome("sxf_ui_cooking_victory");
    // The window starts at the played stage and moves to the next: after a win at index 2 the
    // slider goes from 0.5 to 0.75.
    Start(view.chain->MoveTo(Climb().GetCurIndex(true) + 1));
}

// A window that is not open, or no longer, swallows the call, so a second tap can't send the
// player home twice. The flag is set before leaving, as the arrival at home reads it.
bool ContinuousPassSuccessController::OnBack() {
    if (!IsWindowOpened()) return true;
    Disappear();
    ClientMgr::Instance().AutoOpenContinuousPassMainUI = true;
    FsmParamDecoration home = HomeParamOf(*level);
    home.Success = true;
    home.RewardCompletedLevelId = level->LevelId;
    GoHome(home);
    return true;
}

// The climber slides from the lost stage down to the first, where the next attempt starts.
void ContinuousPassFailedController::Begin() {
    PlayOutcome("sxf_ui_cooking_fail");
    Start(view.chain->MoveTo(0));
}

bool ContinuousPassFailedController::OnBack() {
    if (!IsWindowOpened()) return true;
    Disappear();
    ClientMgr::Instance().AutoOpenContinuousPassMainUI = true;
    LeaveLostLevel(*level);
    return true;
}

void ContinuousPassNoticeController::Begin() {
    // The model's price for the stage being played, the same one that OnButton checks against the
    // player's gems.
    GetItem<Label>("Root/ContinueButton/DiamondGroup/Text")->text = ToText(Climb().CostNum());
    BindEvent("Root/CloseButton", [this] { OnBack(); });
}

// The level takes a life when it begins again: without one the gems would be spent for nothing.
void ContinuousPassNoticeController::OnButton() {
    // The checks run before anything is spent: window open, event still of use, a life left,
    // enough gems. With too few gems the store opens and this window stays, so that the player can
    // tap again afterwards.
    if (!IsWindowOpened()) return;
    if (!Climb().IsWinOfUse()) return void(OnBack());  // the event has ended meanwhile
    if (EnergyModel::Instance().IsEnergyEmpty()) return EnergyNoticeController::Open();
    if (!UserDataMoudule::CanAford(ResourceId::Gem, Climb().CostNum()))
        return Doors::Store({MonetizationIAPEventPlacement::PlacementLevelFail, "level", OpenStoreSource::Level,
                             ItemEffectType::Diamond, ToText(level->LevelId)});
    Disappear();
    // Without its events: he goes on as if he had not lost.
    level->LevelResult.ReportEnd(false);
    // The lost attempt is reported as ended before the new one is reported as entered. Replay then
    // takes the gems, relying on the check above, and the reset goes out last, with an empty list
    // of boosts.
    GameBIManager::Instance().EnterLevel(level->LevelId, true);
    Climb().Replay();
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameReset, List<BoostTypeEnum>());
}

// Declining the offer is not yet the way home: the failed window follows, with the same level
// handed on, and leads out of it.
bool ContinuousPassNoticeController::OnBack() {
    if (!IsWindowOpened()) return true;
    Disappear();
    OpenOfClimb<ContinuousPassFailedController>("UIContinuousEmigratedFailed", level);
    return true;
}

}  // namespace events::continuous_pass
