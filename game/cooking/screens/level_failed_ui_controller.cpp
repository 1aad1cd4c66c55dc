/*
 * Records a lost level, shows why it was lost, and leads on to a retry or out of the level. Open
 * creates the window and Init fills it; both buttons work on the level that Init stored, so Init
 * must come before any click. The back key takes the same path as the close button.
 */
#include "game/cooking/screens/level_failed_ui_controller.h"

#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_ending.h"
#include "game/cooking/screens/game_ui_controller.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/bars/life_number.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/ui/ui_manager.h"

namespace cooking {

void LevelFailedUIController::Open(Ref<cooking::LevelCollection> levelCollection) {
    UIManager::OpenWindow<LevelFailedUIController>("Cooking/LevelFinish/LevelFailedUI")->Init(levelCollection);
}

void LevelFailedUIController::Close() { UIManager::CloseWindow<LevelFailedUIController>(); }

void LevelFailedUIController::PrivateAwake() {
    isPlayDefaultOpenAudio = false;
    view.Bind(node);
    view.lives->Add<LifeNumber>();
    BindEvent(view.retry, &LevelFailedUIController::OnClickRetry);
    BindEvent(view.close, &LevelFailedUIController::OnClickClose);
}

// A broken rule outranks the other reasons, even in a timed level. Without one, a limit above 0
// means that time ran out, and no limit means that the customers did.
static TextView LossReasonKey(const LevelCollection& level) {
    if (level.LevelResult.TriggeredFailedType != FailedType::Non) return "UI_level_failed_rule";
    return level.CopyConfig.TimeOut > 0 ? "UI_level_failed_time" : "UI_level_failed_guests";
}

void LevelFailedUIController::Init(Ref<cooking::LevelCollection> levelCollection) {
    LevelCollection = levelCollection;
    // Saved on opening, so the loss is booked whichever button follows.
    SaveLoss(*levelCollection);
    view.title->SetText(levelCollection->IsExtraMode() ? Localized("&key.UI_qv_challengemode_modename") : LevelTitle());
    view.reason->SetTerm(LossReasonKey(*levelCollection));
    ShowLoss(*view.loss);
    levelCollection->GameUICtr->ResetComboUI();
    AudioLogicManager::Instance().StopAllMusic();
    AudioLogicManager::Instance().PlaySound("sxf_ui_cooking_fail");
}

// The result is sent on each click, before lives are checked. With no lives the window stays open
// beneath the energy notice, so retry can be clicked again.
void LevelFailedUIController::OnClickRetry() {
    LevelCollection->LevelResult.SendEvent(false);
    bool lacksLives = progress::EnergyModel::Instance().IsEnergyEmpty();
    // Written on both paths, so a retry with lives clears a true left by an earlier click.
    GameStaticMemberManager::Instance().IsRetryUINow = lacksLives;
    if (lacksLives) return progress::EnergyNoticeController::Open();
    Disappear();
    RetryLevel(*LevelCollection);
}

void LevelFailedUIController::OnClickClose() {
    Disappear();
    LeaveLostLevel(*LevelCollection);
}

bool LevelFailedUIController::OnBack() {
    OnClickClose();
    return true;
}

}  // namespace cooking
