/*
 * Runs the button that begins a level. Refresh ties it to a level and a row of boosts; a tap then
 * starts that level or, when no lives are left, opens the energy notice. A start gathers the id,
 * the chosen boosts and the video buff into one parameter, and hands it on once the windows are
 * cleared. Refresh must come before the first tap, which reads what it stored.
 */
#include "game/cooking/start/level_play_button.h"

#include "game/analytics/bi_util.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/start/level_start_hooks.h"
#include "game/cooking/world_guide_manager_qv3.h"
#include "game/framework/my_main.h"
#include "game/framework/tiny_game_fsm_param.h"
#include "game/guide/guide_sub_system.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/energy_model.h"
#include "game/progress/energy_notice_controller.h"
#include "game/ui/ui_manager.h"

namespace cooking {

static void ReportLevelEntry(int levelId) {
    BiUtil::SendGameEvent(GameEventType::GameEventLevelEntryPlay, ToText(levelId));
    GameBIManager::Instance().EnterLevel(levelId, false);
}

// The steps that lead to these two levels bear their ids, and end with Play.
static void FinishGuideToLevel(int levelId) {
    GuideStepEnum step = GuideStepEnum(levelId);
    if (step == GuideStepEnum::E_Select_1021 || step == GuideStepEnum::E_Select_1031)
        MyMain::myGame().WorldGuideQv3->SaveStep(step);
}

void ShowPriceInLives(const Node& life) {
    life.Find("Unlimited")->SetActive(EnergyModel::Instance().IsEnergyUnlimited());
}

LevelPlayButton::LevelPlayButton(Ref<Button> button) : PlayButton(button) {
    OnClick(button, this, &LevelPlayButton::OnBtnPlay);
}

void LevelPlayButton::Refresh(const LevelStartModel& model, Ref<LevelBoosts> boostRow) {
    levelId = model.Row->LevelId;
    boosts = boostRow;
    // A tap that started a level has left the button off.
    PlayButton->interactable = true;
    if (Ref<Node> eventMarks = PlayButton->node->Find("ActivityNode")) eventMarks->DestroyChildren();
    if (Ref<Node> life = PlayButton->node->Find("Life")) ShowPriceInLives(*life);
    // A tutorial can point only at a button that is on screen, so a hidden one isn't registered.
    if (PlayButton->node->IsActiveInHierarchy())
        GuideSubSystem::Instance().RegisterTarget(GuideTargetType::StartCookingButton, PlayButton->node);
}

void LevelPlayButton::SetUsable(bool isUsable) {
    PlayButton->interactable = isUsable;
    if (videoButton) videoButton->interactable = isUsable;
}

void LevelPlayButton::OnBtnPlay() {
    GuideSubSystem::Instance().FinishCurrent(GuideTargetType::StartCookingButton);
    FinishGuideToLevel(levelId);
    bool hasLife = !EnergyModel::Instance().IsEnergyEmpty();
    // Turned off before the start, so that a second tap can't begin the level twice. Without a
    // life the button stays usable, and the player can try again after the notice.
    SetUsable(!hasLife);
    hasLife ? StartLevel() : EnergyNoticeController::Open();
}

void LevelPlayButton::StartLevel() {
    TinyGameFsmParam level;
    level.LevelID = levelId;
    // Read at the tap, so the choice as it stands now is what counts.
    level.BoostIds = WithEventBoosts(boosts->SelectedBoosts);
    level.ActivedVideoBuff = activedVideoBuff;
    PlayForCollectionRank(level);
    LevelStartHooks::Instance().Entered(levelId);
    GameStaticMemberManager::Instance().IsRetryUINow = false;
    UIManager::Instance().ClearAllWindows();
    // Takes the id from the local parameter, which holds whatever clearing the windows did to this
    // button.
    ReportLevelEntry(level.LevelID);
    CookingDataUtils::SwitchToCooking(level);
}

}  // namespace cooking
